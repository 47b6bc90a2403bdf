import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MultiLineTitleButton, TextButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { SocialLink } from './SocialLink';

type Props = {
  title?: string;
  mainText?: string;
  /** In place of the puzzled mascot. */
  image?: ReactNode;
  buttonText?: string;
  onButtonPress?: () => void;
  button2Text?: string;
  onButton2Press?: () => void;
  /** The game is not played in this country: its channels take the main button's place. */
  forbiddenCountry?: boolean;
};

/** A whole page that says why the game can't go on. */
export function CommonErrorWarningView({
  title,
  mainText,
  image,
  buttonText,
  onButtonPress,
  button2Text,
  onButton2Press,
  forbiddenCountry = false,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      {!!title && (
        <MyText accessibilityRole="header" style={styles.title}>
          {title}
        </MyText>
      )}
      <View style={styles.picture}>{image ?? <PuzzledMascotArt height={200} />}</View>
      {!!mainText && <MyText style={styles.text}>{mainText}</MyText>}
      {forbiddenCountry ? (
        <>
          <MyText style={styles.text}>{texts[ServerTextKey.FORBIDDEN_COUNTRY_TEXT]}</MyText>
          <View style={styles.channels}>
            <SocialLink />
          </View>
        </>
      ) : (
        <MultiLineTitleButton title={buttonText} onPress={onButtonPress} />
      )}
      {!!button2Text && (
        <TextButton title={button2Text} onPress={onButton2Press} containerStyle={styles.second} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MyColors.orange },
  content: { flexGrow: 1, justifyContent: 'center', padding: 24 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  picture: { alignItems: 'center', marginVertical: 20 },
  text: { marginBottom: 24, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  channels: { flexDirection: 'row', justifyContent: 'space-evenly', width: '100%' },
  second: { marginTop: 10 },
});
