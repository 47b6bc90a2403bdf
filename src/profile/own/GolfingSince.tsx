/*
 * Draws one line made of a translated label and the joining date, written in the player's
 * language. Both texts and language are read from atoms, so a change of either redraws the line.
 */
import { useAtomValue } from 'jotai';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

/** The day on which a player joined. */
export function GolfingSince({ date, style }: { date: string; style?: StyleProp<TextStyle> }) {
  const texts = useAtomValue(serverTextDictAtom);
  const language = useAtomValue(userLanguageCodeAtom);
  // The caller's style comes last and so wins over the colour and size set here; PlayerCard uses
  // it to centre the line.
  return (
    <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1.2} style={[styles.line, style]}>
      {`${capitalizeEachWord(texts[ServerTextKey.GOLFING_SINCE])} ${formatDate(date, 'LL', language)}`}
    </MyText>
  );
}

const styles = StyleSheet.create({ line: { color: MyColors.white, fontSize: ThemeFontSizes.Medium } });
