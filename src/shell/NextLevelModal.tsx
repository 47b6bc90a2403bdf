/*
 * Shows in a fading dialog how much XP the player still lacks for the next level and which prizes
 * that level brings. The modal keeps no state: the caller holds the visibility and is told through
 * onFinish when the dialog or its panel asks to close. The level figures go on together to the
 * progress part, while the prizes go to a grid inside a scroll view, so a long list scrolls under
 * a progress part that stays put.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { DialogLayer } from '@/ui/DialogLayer';
import { LevelMeter } from '@/ui/LevelMeter';
import { LevelView } from '@/ui/LevelView';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';

const PER_ROW = 3;

type Props = {
  isVisible: boolean;
  onFinish: () => void;
  /**
   * Null or undefined means that the level isn't known; it is then handed on as it is, to the
   * badge and the meter alike.
   */
  userLevel?: number | null;
  /** Made within the level. */
  userMadeXP: number;
  /** What the level spans; never 0. */
  userNextLevelXP: number;
  /**
   * Null and undefined count as an empty list.
   */
  prizes?: Prize[] | null;
};

/** How far the next level is, and what it brings. */
export function NextLevelModal({ isVisible, onFinish, prizes, ...progress }: Props) {
  return (
    <DialogLayer visible={isVisible} animationType="fade" onRequestClose={onFinish}>
      <PanelLayer dim={0.5} onClose={onFinish} style={styles.panel}>
        <LinearGradient
          colors={['#36A964', MyColors.greenPressed, MyColors.greenPressed]}
          style={styles.face}
        >
          <LevelProgress {...progress} />
          <ScrollView showsVerticalScrollIndicator={false} style={styles.scroll}>
            <PrizeGrid prizes={prizes ?? []} />
          </ScrollView>
        </LinearGradient>
      </PanelLayer>
    </DialogLayer>
  );
}

/**
 * Picked from Props, so that the figures which the modal spreads into this part can't drift from
 * what its callers pass.
 */
type ProgressProps = Pick<Props, 'userLevel' | 'userMadeXP' | 'userNextLevelXP'>;

function LevelProgress({ userLevel, userMadeXP, userNextLevelXP }: ProgressProps) {
  const texts = useAtomValue(serverTextDictAtom);
  // Both figures count within the current level, not from the player's total: with 320 made of
  // 500, the line says 180.
  const missing = userNextLevelXP - userMadeXP;
  return (
    <View style={styles.top}>
      <LevelView width={130} height={110} levelValue={userLevel} borderWidth={10} hasLVLText />
      <View style={styles.progress}>
        <LevelMeter
          madeXP={userMadeXP}
          levelXP={userNextLevelXP}
          nextLevel={userLevel == null ? userLevel : userLevel + 1}
          style={styles.meter}
        />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.missing}>
          {`${missing} ${capitalizeEachWord(texts[ServerTextKey.MORE_TO_NEXT_LEVEL])}`}
        </MyText>
      </View>
    </View>
  );
}

function PrizeGrid({ prizes }: { prizes: Prize[] }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The plural needs at least two prizes; one prize and an empty list both take the singular
  // heading.
  const title = texts[prizes.length > 1 ? ServerTextKey.NEXT_LEVEL_PRIZES : ServerTextKey.NEXT_LEVEL_PRIZE];
  // Cuts the flat list into rows by rounding up: 7 prizes give 3 rows, from the slices 0 to 3, 3
  // to 6 and 6 to 9, the last of which holds one prize because slice stops at the list's end. No
  // filler is added, so that cell stretches over its whole row. An empty list gives no rows.
  const rows = Array.from({ length: Math.ceil(prizes.length / PER_ROW) }, (_row, i) =>
    prizes.slice(i * PER_ROW, (i + 1) * PER_ROW),
  );
  return (
    <View style={styles.prizes}>
      <MyText numberOfLines={1} adjustsFontSizeToFit accessibilityRole="header" style={styles.prizesTitle}>
        {capitalizeEachWord(title)}
      </MyText>
      <View style={styles.grid}>
        {rows.map((row, i) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: prizes have no id of their own and never change places
          <View key={i} style={styles.row}>
            {row.map((prize, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: as above
              <View key={column} style={styles.cell}>
                {!!prize.imageUrl && (
                  <Image source={{ uri: prize.imageUrl }} resizeMode="contain" style={styles.picture} />
                )}
                <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.prizeName}>
                  {prize.name}
                </MyText>
              </View>
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Without the const assertion, the alignment would widen to a plain string, which a text style
 * doesn't accept.
 */
const white = { color: MyColors.white, textAlign: 'center' } as const;
const shadow = {
  textShadowColor: MyColors.black,
  textShadowOffset: { width: 0.6, height: 0.6 },
  textShadowRadius: 1,
};
const styles = StyleSheet.create({
  panel: { maxHeight: '60%' },
  face: { flexShrink: 1, padding: 12, borderRadius: 15 },
  top: { flexDirection: 'row', alignItems: 'center' },
  progress: { flex: 1, alignItems: 'center' },
  // The bar's ends stand out on both sides.
  meter: { alignSelf: 'stretch', marginTop: 10, marginLeft: 16, marginRight: 26 },
  missing: {
    ...white,
    marginTop: 40,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  scroll: { flexGrow: 0, marginTop: 20 },
  prizes: { alignItems: 'center', padding: 10, borderRadius: 15, backgroundColor: '#309659' },
  prizesTitle: { ...white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.Large },
  grid: { width: '95%', marginTop: 8, borderRadius: 12, backgroundColor: '#36A964' },
  row: { flexDirection: 'row' },
  cell: { flex: 1, height: 130, alignItems: 'center', padding: 6 },
  picture: { flex: 1, width: '100%' },
  prizeName: {
    ...white,
    ...shadow,
    width: '100%',
    maxWidth: 100,
    marginTop: 4,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Small,
  },
});
