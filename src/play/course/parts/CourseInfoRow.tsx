import { useAtomValue } from 'jotai';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { HoleViewModel } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

const slopes = require('../../../assets/slopes-no-text-compressed.png');
const flat = require('../../../assets/flat-slope-icon.png');

type Props = {
  index: number;
  hole: HoleViewModel;
  holeCount: number;
  isBottom: boolean;
  onPress: (hole: HoleViewModel) => void;
};

export function CourseInfoRow({ index, hole, holeCount, isBottom, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const preview = hole.previewAssetUrls?.[0];
  const hasSlopes = !!preview && !preview.includes('flat');
  const slopesWord = texts[ServerTextKey.SLOPES];
  return (
    <View style={[styles.row, !isBottom && styles.spaced]}>
      <MyText style={styles.head}>{`#${index + 1} - ${hole.displayName ?? ''}`}</MyText>
      <View style={styles.columns}>
        {holeCount > 1 && (
          <>
            <Figure
              value={hole.maxPoints}
              caption={`${texts[ServerTextKey.MAX]}\n${texts[ServerTextKey.POINTS]}`}
            />
            <Figure
              value={hole.maxTimeBonusPoints}
              caption={`${capitalizeEachWord(texts[ServerTextKey.MAX_TIME])}\n${texts[ServerTextKey.BONUS]}`}
            />
          </>
        )}
        {hasSlopes ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${texts[ServerTextKey.VIEW]} ${slopesWord}`}
            style={({ pressed }) => pressed && styles.pressed}
            onPress={() => onPress(hole)}
          >
            <Slopes source={slopes} caption={`${texts[ServerTextKey.VIEW]}\n${slopesWord}`} />
          </Pressable>
        ) : (
          <Slopes source={flat} caption={`${texts[ServerTextKey.NO]}\n${slopesWord}`} />
        )}
      </View>
      {!!hole.informationText && (
        <MyText style={styles.tip}>
          <MyText style={styles.tipWord}>{`${texts[ServerTextKey.TIP]}: `}</MyText>
          {hole.informationText}
        </MyText>
      )}
    </View>
  );
}

const Figure = ({ value, caption }: { value?: number | null; caption: string }) => (
  <View style={styles.column}>
    <MyText style={styles.value}>{numberWithCommas(value ?? 0)}</MyText>
    <MyText style={styles.caption}>{caption}</MyText>
  </View>
);

const Slopes = ({ source, caption }: { source: ImageSourcePropType; caption: string }) => (
  <View style={styles.column}>
    <Image source={source} resizeMode="contain" style={styles.picture} />
    <MyText style={styles.caption}>{caption}</MyText>
  </View>
);

const styles = StyleSheet.create({
  row: { padding: 10, borderWidth: 1, borderRadius: 8, borderColor: '#FFFFFF88' },
  spaced: { marginBottom: 10 },
  head: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  columns: { flexDirection: 'row', justifyContent: 'space-evenly', marginVertical: 10 },
  column: { alignItems: 'center', justifyContent: 'flex-end' },
  value: {
    marginBottom: 6,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
  },
  caption: { color: MyColors.white, fontSize: ThemeFontSizes.Tiny, textAlign: 'center' },
  picture: { width: 45, height: 45 },
  pressed: { transform: [{ scale: 0.94 }] },
  tip: {
    paddingTop: 8,
    borderTopWidth: 1,
    borderTopColor: '#FFFFFF55',
    color: MyColors.white,
    fontSize: ThemeFontSizes.Small,
  },
  tipWord: { fontFamily: MY_FONT_FAMILY_EXTRA_BOLD },
});
