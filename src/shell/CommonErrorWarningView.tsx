import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { MultiLineTitleButton, TextButton } from '@/ui/Buttons';
import { ErrorMessage, type ErrorMessageProps, ErrorText } from '@/ui/ErrorMessage';
import { SocialLink } from './SocialLink';

type Props = ErrorMessageProps & {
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
    <ScrollView alwaysBounceVertical={false} style={styles.page} contentContainerStyle={styles.content}>
      <ErrorMessage title={title} mainText={mainText} image={image} mascotHeight={200} />
      {forbiddenCountry ? (
        <>
          <ErrorText>{texts[ServerTextKey.FORBIDDEN_COUNTRY_TEXT]}</ErrorText>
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
  channels: { flexDirection: 'row', justifyContent: 'space-evenly', width: '100%' },
  second: { marginTop: 10 },
});
