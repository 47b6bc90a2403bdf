/*
 * Lays a dark layer over its parent, outlines one draw's card on it, and adds an arrow, a sentence
 * and a button for going on. The card's rectangle comes from usePlace, which takes the card's ref
 * and hands back a ref for this layer. Until there is a rectangle, and for as long as `loading` is
 * set, a plain veil stands in. The component holds no state of its own, so its parent decides when
 * it appears and what `onPress` leads to.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { lowerCase, upperCase } from '@/domain/utils/text';
import { Bounce } from '@/ui/Bounce';
import { GreenButton } from '@/ui/Buttons';
import { HighlightShape } from '@/ui/HighlightShape';
import { MyText } from '@/ui/MyText';
import { usePlace } from '@/ui/usePlace';
import { tutorialStyles } from '../draws/tutorial/parts';

type Props = {
  /** The draw in the list. */
  card: RefObject<View | null>;
  /**
   * Keeps the veil up even if the card's place is already known.
   */
  loading: boolean;
  /** The player holds several of the new tickets. */
  showPlural: boolean;
  onPress: () => void;
};

/** Over the whole Win screen: points at the draw that the player's first ticket is for. */
export function WinScreenTutorial({ card, loading, showPlural, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { within, place } = usePlace(card);
  // Both returns attach `within`, so the layer's ref is filled during the veil phase too, before
  // any place is known.
  if (loading || !place) return <View ref={within} style={[StyleSheet.absoluteFill, styles.veil]} />;

  // These numbers serve as offsets inside the layer. A card at x 20, y 200, 300 wide and 120 high
  // gets an outline from x 15, 310 wide, and the arrow's block starts at 200 + 120 + 6 = 326.
  const { x, y, width, height } = place;
  const ticket = lowerCase(texts[showPlural ? ServerTextKey.TICKETS : ServerTextKey.TICKET]);
  return (
    <View ref={within} style={StyleSheet.absoluteFill}>
      <HighlightShape x={x - 5} y={y} width={width + 10} height={height} />
      <View style={[styles.pointer, { top: y + height + 6 }]}>
        <Bounce>
          <FontAwesome name="arrow-up" size={70} color={MyColors.white} />
        </Bounce>
        <MyText numberOfLines={3} adjustsFontSizeToFit style={styles.text}>
          {fillText(texts[ServerTextKey.ENTER_TICKETS_TUTORIAL_TXT], ticket)}
        </MyText>
      </View>
      <GreenButton
        title={upperCase(texts[ServerTextKey.NEXT])}
        containerStyle={tutorialStyles.button}
        onPress={onPress}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  pointer: { position: 'absolute', right: 20, left: 20, alignItems: 'center', gap: 10 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 26, textAlign: 'center' },
});
