/*
 * Draws one cell of the cosmetics grid: a picture or a text effect sample above a band with the
 * name, plus marks for worn and not yet looked at. It holds no choice of its own; the parent says
 * which marks to show and what a press does. Text effects use the same layout with lower cells,
 * through extra styles that override the base ones.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { hasSquareLetters } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { TextEffectSample } from '@/ui/TextEffectSample';
import { usePop } from '@/ui/usePop';

/**
 * Decides the picture or sample here, the request in the card and the column layout in the tabs.
 */
export type ItemKind = 'badges' | 'avatar' | 'textEffect';

type Props = {
  cosmeticType: ItemKind;
  name?: string | null;
  /** The picture's address, or the name of the text effect. */
  displayData?: string | null;
  /** The player wears it now. */
  selected: boolean;
  /** The player has not looked at it yet. */
  showRedDotIndicatorItem: boolean;
  onPress: () => void;
};

export function CosmeticItem({
  cosmeticType,
  name,
  displayData,
  selected,
  showRedDotIndicatorItem,
  onPress,
}: Props) {
  // The style goes on the card alone. The red dot lies outside it, so it does not take part in the
  // pop.
  const { pop, popStyle } = usePop();
  const isEffect = cosmeticType === 'textEffect';
  // Two lines would break a single long word instead of shrinking it. Square letters may break anywhere.
  const isOneLine = !name?.trim().includes(' ') && !hasSquareLetters(name ?? '');
  // Take names without square letters: "Champion" has no space and gets one line in the large
  // size, while "Gold Cup" gets two lines in the medium size. Trimming first makes "Champion "
  // count as a single word.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name ?? ''}
      accessibilityState={{ selected }}
      style={[styles.cell, isEffect && styles.lowCell]}
      onPress={() => {
        // The animation is started before the parent's handler, which in the grid opens the card.
        pop();
        onPress();
      }}
    >
      <Animated.View style={[styles.card, popStyle]}>
        <View style={styles.face}>
          <View style={[styles.preview, isEffect && styles.sample]}>
            {isEffect ? (
              <TextEffectSample effect={displayData} fontSize={28} height={30} />
            ) : (
              <Image
                source={displayData}
                recyclingKey={displayData}
                contentFit="contain"
                style={styles.picture}
              />
            )}
          </View>
          <View style={[styles.band, isEffect && styles.highBand]}>
            <MyText
              maxScale={1}
              numberOfLines={isOneLine ? 1 : 2}
              adjustsFontSizeToFit
              style={[styles.name, !isOneLine && styles.longName]}
            >
              {name}
            </MyText>
          </View>
        </View>
        {selected && (
          <View style={styles.check}>
            <FontAwesome name="check" size={ThemeFontSizes.Small} color={MyColors.white} />
          </View>
        )}
      </Animated.View>
      {showRedDotIndicatorItem && <View style={[styles.dot, isEffect && styles.dotInward]} />}
    </Pressable>
  );
}

/**
 * A cell of 180 gives a card of 162, or 154 inside its borders; split 2 to 1, the band gets about
 * 51. A low cell of 135 leaves 113.5, and there the split of 2 to 1.6 keeps the band at about 50,
 * room for the same two lines. Change these heights and shares together.
 */
const styles = StyleSheet.create({
  cell: { width: '100%', height: 180, alignItems: 'center', justifyContent: 'center' },
  lowCell: { height: 135 },
  card: {
    width: '85%',
    height: '90%',
    borderWidth: 4,
    borderRadius: 14,
    borderColor: MyColors.greenBottomGradient,
    backgroundColor: '#80ac5f',
    boxShadow: '0 3px 5px rgba(0, 0, 0, 0.4)',
  },
  face: { flex: 1, borderRadius: 10, overflow: 'hidden' },
  preview: { flex: 2, alignItems: 'center', justifyContent: 'center' },
  sample: { paddingHorizontal: 8 },
  picture: { width: '95%', height: '95%' },
  band: { flex: 1, justifyContent: 'center', paddingHorizontal: 4, backgroundColor: MyColors.green },
  // Two lines fit below the sample, too.
  highBand: { flex: 1.6 },
  name: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  longName: { fontSize: ThemeFontSizes.Medium },
  check: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: 6,
    borderColor: MyColors.white,
    backgroundColor: MyColors.green,
  },
  dot: {
    position: 'absolute',
    top: -4,
    right: 8,
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: MyColors.redIndicator,
  },
  dotInward: { right: 12 },
});
