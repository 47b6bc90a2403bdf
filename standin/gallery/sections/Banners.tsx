/*
 * Shows the app's titles, cards, corner banners and highlight with fixed sample texts. The
 * components hold no state of their own; they differ only in the props they pass, so each variant
 * can be compared with its neighbour. Gallery renders each export under its name.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { DiagonalBanner } from '@/ui/DiagonalBanner';
import { GoldTitleFullWidth } from '@/ui/GoldTitleFullWidth';
import { HighlightShape } from '@/ui/HighlightShape';
import { MyText } from '@/ui/MyText';
import { RibbonBanner } from '@/ui/RibbonBanner';
import { ShadowRectangle } from '@/ui/ShadowRectangle';

/**
 * The ribbons need the screen's width as a number. The hook supplies it and renders again when the
 * window is resized, so they follow the browser's width. The second ribbon has a taller body, 80
 * against 60, to hold its subtitle.
 */
export function Titles() {
  const { width } = useWindowDimensions();
  return (
    <View style={styles.fullWidth}>
      <GoldTitleFullWidth title="You won!" />
      <GoldTitleFullWidth title="New badge earned" />
      <View style={styles.ribbon}>
        <RibbonBanner screenWidth={width} bodyHeight={60} title="Daily rewards" />
      </View>
      <View style={styles.ribbon}>
        <RibbonBanner
          screenWidth={width}
          bodyHeight={80}
          title="Token shop"
          subtitle="Everything you need to play"
        />
      </View>
    </View>
  );
}

/**
 * Covers the three states of isSelected: left out, true and false. Leaving it out is a case of its
 * own, since a component can tell undefined from false.
 */
export function Cards() {
  return (
    <View style={styles.cards}>
      <ShadowRectangle shapeWidth={340} shapeHeight={130}>
        <MyText style={styles.text}>A card</MyText>
      </ShadowRectangle>
      <ShadowRectangle shapeWidth={160} shapeHeight={130} isSelected>
        <MyText style={styles.text}>Selected</MyText>
      </ShadowRectangle>
      <ShadowRectangle shapeWidth={160} shapeHeight={130} isSelected={false}>
        <MyText style={styles.text}>Not selected</MyText>
      </ShadowRectangle>
    </View>
  );
}

/**
 * Two banners use the default corner and two the left one. The first sets its own shine colour and
 * a delay of 1500, while the last turns the shine on and leaves both at their defaults.
 */
export function CornerBanners() {
  return (
    <View style={styles.cards}>
      <View style={styles.tile}>
        <DiagonalBanner
          bannerText="Bonus ball"
          backgroundColor="#E5AA22"
          showShine
          shineColor="rgba(251, 209, 96, 0.5)"
          shineAnimationDelay={1500}
        />
      </View>
      <View style={styles.tile}>
        <DiagonalBanner bannerText="Streaming" backgroundColor="#aa003a" />
      </View>
      <View style={styles.tile}>
        <DiagonalBanner bannerText="New" backgroundColor="#E5AA22" leftCorner maxFontSize={14} />
      </View>
      <View style={styles.tile}>
        <DiagonalBanner
          bannerText="Ends soon"
          backgroundColor="#EA5455"
          leftCorner
          maxFontSize={14}
          showShine
        />
      </View>
    </View>
  );
}

/**
 * The highlight comes after the text, so it is painted over it. Its x and y of 10 equal the
 * container's padding, so its corner lines up with that of the text; change one together with the
 * other.
 */
export function Highlight() {
  return (
    <View style={styles.covered}>
      <MyText style={styles.text}>Only this stays bright</MyText>
      <HighlightShape x={10} y={10} width={180} height={40} />
    </View>
  );
}

/**
 * The negative margin pulls a block 16 past its parent's content on both sides. Tiles clip their
 * overflow, which cuts off whatever part of a banner reaches past the rounded corner.
 */
const styles = StyleSheet.create({
  fullWidth: { marginHorizontal: -16 },
  ribbon: { height: 100 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  text: { color: MyColors.white, padding: 10 },
  tile: { width: 160, height: 90, borderRadius: 10, overflow: 'hidden', backgroundColor: MyColors.hillGreen },
  covered: { height: 120, padding: 10, backgroundColor: MyColors.green },
});
