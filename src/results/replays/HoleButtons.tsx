/*
 * Offers one button per hole to choose whose replay is shown, with a heart for those saved. A few
 * holes share the width of a row evenly; more of them get a fixed width in a strip that scrolls
 * sideways. The strip follows the selection: when the selected hole changes from outside and its
 * button is out of sight, it is scrolled into view. For that the component keeps track of the
 * strip's offset and visible width.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserRoundHoleResult } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/** More than these do not fit side by side. */
const MOST_IN_A_ROW = 5;

type Props = {
  holes: readonly UserRoundHoleResult[];
  /**
   * The selection belongs to the parent; a tap only reports through onPick and marks nothing here.
   */
  selectedHoleId?: string;
  isSaved: (holeId: unknown) => boolean;
  onPick: (holeId: string) => void;
};

export function HoleButtons({ holes, selectedHoleId, isSaved, onPick }: Props) {
  const window = useWindowDimensions();
  const strip = useRef<ScrollView>(null);
  // A ref and not a state, since scrolling need not render anything; the effect reads it when it
  // runs.
  const offset = useRef(0);
  // Stays 0 until the strip is laid out, and the effect waits for that. As a state, its change
  // runs the effect again, so that a hole selected from the start is brought into view.
  const [visibleWidth, setVisibleWidth] = useState(0);
  const scrolls = holes.length > MOST_IN_A_ROW;
  // A window 390 wide gives 0.185 * 360 = 66.6 per button. About 5.4 of them fit into those 360,
  // and the one cut off hints that there is more to scroll.
  const width = 0.185 * (window.width - 30);
  // It is -1 when no hole matches, and the strip then stays put.
  const selectedIndex = holes.findIndex(({ holeId }) => holeId === selectedHoleId);

  // A button counts as in sight only if it is there in full. With buttons of 66.6, a strip of 360
  // and no offset, index 4 ends at 333 and stays, while index 5 ends at 399.6 and makes the strip
  // jump to 333. A hole tapped in full view thus never moves the strip.
  useEffect(() => {
    const left = selectedIndex * width;
    const isInSight = left >= offset.current && left + width <= offset.current + visibleWidth;
    if (scrolls && visibleWidth > 0 && selectedIndex >= 0 && !isInSight)
      strip.current?.scrollTo({ x: left, animated: false });
  }, [scrolls, selectedIndex, visibleWidth, width]);

  // A hole may lack its id: its number then serves as the key, and a tap on it does nothing.
  const buttons = holes.map((hole) => (
    <HoleButton
      key={hole.holeId ?? hole.holeNumber}
      holeNumber={hole.holeNumber}
      isSelected={hole.holeId === selectedHoleId}
      isSaved={isSaved(hole.holeId)}
      width={scrolls ? width : undefined}
      onPress={() => hole.holeId && onPick(hole.holeId)}
    />
  ));
  if (!scrolls) return <View style={styles.row}>{buttons}</View>;
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      style={styles.strip}
      onLayout={({ nativeEvent }) => setVisibleWidth(nativeEvent.layout.width)}
      onScroll={({ nativeEvent }) => {
        offset.current = nativeEvent.contentOffset.x;
      }}
    >
      {buttons}
    </ScrollView>
  );
}

type ButtonProps = {
  holeNumber?: number | null;
  isSelected: boolean;
  isSaved: boolean;
  /**
   * Given in the scrolling strip only; without it the button takes an equal share of the row.
   */
  width?: number;
  onPress: () => void;
};

function HoleButton({ holeNumber, isSelected, isSaved, width, onPress }: ButtonProps) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={`${texts[ServerTextKey.HOLE]} ${holeNumber}`}
      accessibilityState={{ selected: isSelected }}
      style={[styles.cell, width ? { width } : styles.share]}
      onPress={onPress}
    >
      <View style={[styles.button, isSelected && styles.selected]}>
        <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.text}>
          {texts[ServerTextKey.HOLE]}
        </MyText>
        <View style={styles.line}>
          <FontAwesome
            name={isSaved ? 'heart' : 'heart-o'}
            size={12}
            color={isSaved ? MyColors.red : MyColors.white}
          />
          <MyText maxScale={1} style={[styles.text, styles.number]}>{`#${holeNumber}`}</MyText>
        </View>
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignSelf: 'stretch' },
  strip: { flexGrow: 0, alignSelf: 'stretch' },
  cell: { padding: 3 },
  share: { flex: 1 },
  button: {
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 2,
    borderWidth: 2,
    borderRadius: 10,
    borderColor: 'transparent',
    backgroundColor: '#FFFFFF22',
  },
  selected: { borderColor: MyColors.white, backgroundColor: '#FFFFFF55' },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Small },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  number: { fontFamily: MY_FONT_FAMILY_BOLD },
});
