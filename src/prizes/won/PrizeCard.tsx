/*
 * Draws one prize as a card with a caption, the prize's name and a picture that sticks out at the
 * top; a bonus ball adds a lightning mark. The parent's `fromResultScreen` decides whether the
 * caption tells how the prize was won or where and when. The picture is placed absolutely and
 * takes no room in the layout, so the card's margins and padding have to keep it free.
 */
import { useAtomValue } from 'jotai';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { PrizePicture } from '../PrizePicture';
import { isBonusBall, originCaption, resultCaption, type ShownPrize } from './captions';

const lightning = require('@/assets/lightning.png');

type Props = {
  prize: ShownPrize;
  /**
   * Only zero matters: the first card gets a margin above it.
   */
  index: number;
  /**
   * Left out, the caption tells the prize's origin and date.
   */
  fromResultScreen?: boolean;
  /**
   * Read only on the result screen. The default of 0 means that no hole is named, since
   * resultCaption names one only when there are several.
   */
  totalHoles?: number;
  customStyle?: StyleProp<ViewStyle>;
};

/** One won prize: its picture looks out over the card's edge. */
export function PrizeCard({ prize, index, fromResultScreen, totalHoles = 0, customStyle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  // `customStyle` comes last and so wins over the card's own styles.
  return (
    <View style={[styles.card, index === 0 && styles.first, customStyle]}>
      {isBonusBall(prize) && <Image source={lightning} aria-hidden style={styles.bonusBall} />}
      <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.caption}>
        {fromResultScreen
          ? resultCaption(texts, prize, totalHoles)
          : originCaption(texts, prize, languageCode)}
      </MyText>
      <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.name}>
        {prize.prizeAwarded?.name}
      </MyText>
      <PrizePicture prize={prize.prizeAwarded ?? {}} style={styles.picture} />
    </View>
  );
}

const centred = { color: MyColors.white, textAlign: 'center' } as const;
/**
 * The picture is 100 high and starts 60 above the card, so 40 of it lie inside; the padding of 35
 * and the caption's margin of 6 put the text at 41, just below. The bottom margin of 90 leaves 30
 * free above the next card's picture. Change these numbers together.
 */
const styles = StyleSheet.create({
  card: {
    width: '85%',
    alignSelf: 'center',
    marginBottom: 90,
    paddingTop: 35,
    paddingBottom: 12,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: '#ca6c00',
  },
  first: { marginTop: 60 },
  picture: { position: 'absolute', top: -60, alignSelf: 'center', width: 140, height: 100 },
  bonusBall: { position: 'absolute', top: 6, left: 6, width: 25, height: 25 },
  caption: { ...centred, marginTop: 6, fontSize: ThemeFontSizes.Medium },
  name: { ...centred, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
