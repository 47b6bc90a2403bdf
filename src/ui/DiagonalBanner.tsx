import { Group, Line, Path, Text, vec } from '@shopify/react-native-skia';
import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_EXTRA_BOLD } from '@/domain/Theme';
import { drawable, familyWriting, matchCanvasFont, widthOf } from './canvasFonts';
import { Drawing } from './Drawing';
import { fillRoom } from './fitText';
import { MoveDiagonal } from './MoveDiagonal';
import { polygon } from './polygon';
import { SystemWords } from './SystemWords';
import { useLocalizedFontFamily } from './useLocalizedFontFamily';

const BASE_FONT_SIZE = 11;

type Props = {
  /** Side of the square that the banner lies in. */
  size?: number;
  bannerText: string;
  backgroundColor?: string;
  textColor?: string;
  strokeColor?: string;
  /** Top left instead of top right. */
  leftCorner?: boolean;
  /** How far a short text may grow. */
  maxFontSize?: number;
  showShine?: boolean;
  shineColor?: string;
  /** Duration of a sweep and pause before it, in ms. */
  shineAnimationSpeed?: number;
  shineAnimationDelay?: number;
};

/** A band across a card's corner with a short text along it. */
export function DiagonalBanner({
  size: s = 58,
  bannerText,
  backgroundColor = 'green',
  textColor = 'white',
  strokeColor = 'white',
  leftCorner = false,
  maxFontSize,
  showShine = false,
  shineColor = 'rgba(255, 255, 255, 0.25)',
  shineAnimationSpeed,
  shineAnimationDelay,
}: Props) {
  const wished = useLocalizedFontFamily()(MY_FONT_FAMILY_EXTRA_BOLD);
  const fontFamily = familyWriting(bannerText, wished) ?? wished;
  const widthAtBase = widthOf(bannerText, matchCanvasFont({ fontFamily, fontSize: BASE_FONT_SIZE }));
  const fontSize = fillRoom(widthAtBase, s / Math.SQRT2, BASE_FONT_SIZE, maxFontSize);
  const font = matchCanvasFont({ fontFamily, fontSize });

  const half = s / 2;
  const diagonal = s * Math.SQRT2;
  const textX = leftCorner
    ? Math.floor(0.1 * diagonal) - widthOf(bannerText, font) / 2
    : (diagonal - widthOf(bannerText, font)) / 2 + Math.floor(0.1 * diagonal);
  const band = leftCorner
    ? polygon([half, 0], [s, 0], [0, s], [0, half])
    : polygon([0, 0], [half, 0], [s, half], [s, s]);
  const gleam = leftCorner
    ? polygon([0, half], [0, s], [s / 4, s / 1.35], [s / 4, s / 4])
    : polygon([0, 0], [half, 0], [s / 1.35, s / 4], [s / 4, s / 4]);
  // The band's middle line.
  const turned = { left: s * (leftCorner ? 0.375 : 0.625) - half, top: 0.375 * s - 10, width: s };
  return (
    <View style={[styles.box, leftCorner ? styles.left : styles.right, { width: s, height: s }]}>
      <Drawing
        label={bannerText}
        style={StyleSheet.absoluteFill}
        words={
          <View style={[styles.words, turned, { transform: [{ rotate: leftCorner ? '-45deg' : '45deg' }] }]}>
            <SystemWords text={bannerText} font={font} x={half} y={14} room={0.8 * s} color={textColor} />
          </View>
        }
      >
        <Path path={band} color={backgroundColor} />
        <Group clip={band}>
          <Group transform={[{ rotate: leftCorner ? -0.78 : 0.78 }]} origin={vec(half, 0)}>
            <Text
              text={drawable(bannerText, font)}
              font={font}
              x={textX}
              y={diagonal / 6}
              color={textColor}
            />
          </Group>
        </Group>
        <Line
          p1={leftCorner ? vec(half - 0.35, 0) : vec(half + 0.5, 0)}
          p2={leftCorner ? vec(0, half - 0.35) : vec(s, half - 0.5)}
          color={strokeColor}
          strokeWidth={1}
        />
        <Line
          p1={vec(leftCorner ? s : 0, 0)}
          p2={vec(leftCorner ? 0 : s, s)}
          color={strokeColor}
          strokeWidth={1}
        />
      </Drawing>
      {showShine && (
        <MoveDiagonal
          speed={shineAnimationSpeed}
          delay={shineAnimationDelay}
          startPosX={-s}
          endPosX={s}
          startPosY={leftCorner ? s : -s}
          endPosY={leftCorner ? -s : s}
          style={StyleSheet.absoluteFill}
        >
          <Drawing style={{ width: s, height: s }}>
            <Path path={gleam} color={shineColor} />
          </Drawing>
        </MoveDiagonal>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  words: { position: 'absolute', height: 20 },
  box: { position: 'absolute', top: 0, overflow: 'hidden', pointerEvents: 'none' },
  left: { left: 0 },
  // Half a point outwards: the card's edge must not show beside the band.
  right: { right: -0.5 },
});
