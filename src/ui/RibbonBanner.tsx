/*
 * Draws a ribbon from Skia paths and sets a title and an optional subtitle on it. Measures that
 * aren't given follow from the screen's width and the body's height, then fonts, outlines and
 * baselines are derived in turn. Each line of text goes out twice with the same font and baseline,
 * as Skia text and as SystemWords. Paths are painted from back to front: ends, body, outlines,
 * folds.
 */
import { Path, Text } from '@shopify/react-native-skia';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { hasSquareLetters } from '@/domain/utils/text';
import { drawable, widthOf } from './canvasFonts';
import { Drawing } from './Drawing';
import { polygon } from './polygon';
import { SystemWords } from './SystemWords';
import { useTitleFont } from './useTitleFont';

type Props = {
  screenWidth: number;
  /** Height of the ribbon's body. */
  bodyHeight: number;
  /** Left edge of the body. */
  x?: number;
  bannerBodyWidth?: number;
  /** How far the ends reach out. */
  bannerEndWidth?: number;
  /** Where the notches of the ends lie. */
  bannerEndHeight?: number;
  fillColor?: string;
  strokeColor?: string;
  textColor?: string;
  title: string;
  /**
   * Its presence also moves the title up and may make its letters smaller.
   */
  subtitle?: string;
  titleFontSize?: number;
  subtitleFontSize?: number;
  // Start of the baselines; centred on the screen without them.
  titleX?: number;
  /**
   * A 0 counts as not given, here and for the other three positions.
   */
  titleY?: number;
  subtitleX?: number;
  subtitleY?: number;
  canvasStyle?: StyleProp<ViewStyle>;
};

/** A ribbon with swallowtail ends and one or two lines of text. */
export function RibbonBanner({
  screenWidth,
  bodyHeight: height,
  x: left = 0.175 * screenWidth,
  bannerBodyWidth: width = 0.65 * screenWidth,
  bannerEndWidth: reach = 0.1 * screenWidth,
  bannerEndHeight: notch = 0.5 * height,
  fillColor = MyColors.red,
  strokeColor = MyColors.redPressed,
  textColor = MyColors.white,
  title,
  subtitle,
  titleFontSize = 28,
  subtitleFontSize = 28,
  titleX,
  titleY,
  subtitleX,
  subtitleY,
  canvasStyle = StyleSheet.absoluteFill,
}: Props) {
  // Keeps the text a little narrower than the body: a width of 243.75 leaves 238.
  const room = Math.floor(width) - 5;
  // Two lines of letters that are higher than Latin capitals must not touch.
  const fitted = (text: string | undefined, size: number) =>
    subtitle && hasSquareLetters(text) ? Math.min(size, 0.3 * height) : size;
  // With a subtitle and a body 80 high, square letters asked for at 28 are cut to 24; a lone title
  // keeps its size.
  const titleFont = useTitleFont(title, fitted(title, titleFontSize), room);
  const subtitleFont = useTitleFont(subtitle, fitted(subtitle, subtitleFontSize), room);

  const right = left + width;
  // Side -1 mirrors the shape to the left. The inner point lies 20 from the body, so the
  // swallowtail needs a reach above 20; on a screen 375 wide the default is 37.5, a cut of 17.5.
  const end = (edge: number, side: 1 | -1) =>
    polygon(
      [edge, 0.1 * notch],
      [edge + side * reach, 0.1 * notch],
      [edge + side * 20, notch],
      [edge + side * reach, height - 0.2 * notch],
      [edge, height - 0.2 * notch],
    );
  // The inset moves just the top and bottom edges. The outline uses 2, half its stroke of 4, to
  // stay within the body's height.
  const body = (inset: number) =>
    polygon([left, inset], [right, inset], [right, height - inset], [left, height - inset]);
  const ends = end(left, -1) + end(right, 1);
  // Slim triangles on both sides, 5 wide at the notch, that read as the ribbon's creases.
  const folds =
    polygon([left, 0], [left, height], [left - 5, notch]) +
    polygon([right, 0], [right, height], [right + 5, notch]);
  // Centres on the screen, which matches the body only if that is centred too, as by default.
  const centred = (width: number) => (screenWidth - width) / 2;
  // A lone title of 28 in a body of 80 sits at (80 - 8 - 28) / 2 + 28 = 50; with a subtitle it
  // moves to 32.
  const titleBaseline =
    titleY || (subtitle ? 0.4 * height : (height - 8 - titleFontSize) / 2 + titleFontSize);
  const subtitleBaseline = subtitleY || 0.8 * height;
  // Here x is the middle of the body, unlike the Skia texts, whose x is where they start.
  const words = { x: left + width / 2, room, color: textColor };
  return (
    <Drawing
      label={[title, subtitle].filter(Boolean).join(', ')}
      style={canvasStyle}
      words={
        <>
          <SystemWords {...words} text={title} font={titleFont} y={titleBaseline} />
          <SystemWords {...words} text={subtitle ?? ''} font={subtitleFont} y={subtitleBaseline} />
        </>
      }
    >
      <Path path={ends} color={fillColor} />
      <Path path={body(0)} color={fillColor} />
      <Path path={ends + body(2)} color={strokeColor} style="stroke" strokeWidth={4} />
      <Path path={folds} color={strokeColor} />
      <Text
        text={drawable(title, titleFont)}
        font={titleFont}
        color={textColor}
        x={titleX || centred(widthOf(title, titleFont))}
        y={titleBaseline}
      />
      {!!subtitle && (
        <Text
          text={drawable(subtitle, subtitleFont)}
          font={subtitleFont}
          color={textColor}
          x={subtitleX || centred(widthOf(subtitle, subtitleFont))}
          y={subtitleBaseline}
        />
      )}
    </Drawing>
  );
}
