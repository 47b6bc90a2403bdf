import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MultiLineTitleButton, TextButton } from '@/ui/Buttons';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';

type Props = Omit<ComponentProps<typeof MyModal>, 'children'> & {
  mainText?: string;
  /** In place of the puzzled mascot. */
  image?: ReactNode;
  buttonText?: string;
  onButtonPress?: () => void;
  button2Text?: string;
  onButton2Press?: () => void;
};

/** Stands in the player's way until the cause is gone. */
export function CommonErrorModal({
  title,
  mainText,
  image,
  buttonText,
  onButtonPress,
  button2Text,
  onButton2Press,
  ...modal
}: Props) {
  return (
    <MyModal {...modal}>
      <View style={styles.body}>
        {!!title && (
          <MyText accessibilityRole="header" style={styles.title}>
            {title}
          </MyText>
        )}
        <View style={styles.picture}>{image ?? <PuzzledMascotArt height={180} />}</View>
        {!!mainText && <MyText style={styles.text}>{mainText}</MyText>}
        <MultiLineTitleButton title={buttonText} onPress={onButtonPress} />
        {!!button2Text && <TextButton title={button2Text} onPress={onButton2Press} />}
      </View>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  body: { padding: 20 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  picture: { alignItems: 'center', marginVertical: 15 },
  text: { marginBottom: 20, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
