import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';

export type ErrorMessageProps = {
  title?: string;
  mainText?: string;
  /** In place of the puzzled mascot. */
  image?: ReactNode;
};

/** What is wrong, in words and with a face. */
export function ErrorMessage({
  title,
  mainText,
  image,
  mascotHeight,
}: ErrorMessageProps & { mascotHeight: number }) {
  return (
    <>
      {!!title && (
        <MyText accessibilityRole="header" style={styles.title}>
          {title}
        </MyText>
      )}
      <View style={styles.picture}>{image ?? <PuzzledMascotArt height={mascotHeight} />}</View>
      {!!mainText && <ErrorText>{mainText}</ErrorText>}
    </>
  );
}

export const ErrorText = ({ children }: { children: string }) => (
  <MyText style={styles.text}>{children}</MyText>
);

const styles = StyleSheet.create({
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  picture: { alignItems: 'center', marginVertical: 20 },
  text: { marginBottom: 24, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
