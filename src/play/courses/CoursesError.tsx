/*
 * Fills the page with a mascot, a title, an explanation and a button that calls onRetry. It keeps
 * no state and loads nothing itself, so the owner must start the new attempt and take this view
 * away.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GreenButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';

/** In place of the courses when not even their tabs could be loaded. */
export function CoursesError({ onRetry }: { onRetry: () => void }) {
  // A title of 'Oh' and one of 'Oh!' both end up as 'Oh!'. Only a single mark at the very end is
  // removed before one is added.
  const texts = useAtomValue(serverTextDictAtom);
  // The server's text may bring its own mark.
  const title = `${texts[ServerTextKey.UH_OH].replace(/!$/, '')}!`;
  // The alert role lets screen readers treat the whole block as an urgent message.
  return (
    <View accessibilityRole="alert" style={styles.page}>
      <PuzzledMascotArt width={180} height={180} />
      <MyText accessibilityRole="header" style={styles.title}>
        {title}
      </MyText>
      <MyText style={styles.text}>{texts[ServerTextKey.GET_COURSE_LIST_ERROR_TXT]}</MyText>
      <GreenButton title={texts[ServerTextKey.RETRY]} onPress={onRetry} containerStyle={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  button: { maxWidth: 260, marginTop: 12 },
});
