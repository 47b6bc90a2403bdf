/*
 * Draws two nested hexagons with Skia, the outer one as a border, and sets a level number in the
 * inner one. The digits are measured at a base size first, and `fitLevel` turns that width into
 * the final size, so the fonts have to be made in this order. The caption is drawn through
 * `drawable` and also handed to `SystemWords` with the same font and baseline, so both must move
 * together. Fills and strokes run their gradients in opposite directions.
 */
import { Fill, Group, LinearGradient, Path, type SkFont, Text, vec } from '@shopify/react-native-skia';
import { useAtomValue } from 'jotai';
import { memo, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { drawable, familyWriting, widthOf } from './canvasFonts';
import { Drawing } from './Drawing';
import { fitLevel, levelBaseSize, levelCaptionSize } from './levelFit';
import { hexagon } from './polygon';
import { SystemWords } from './SystemWords';
import { useLocalizedFontFamily } from './useLocalizedFontFamily';
import { useMemoizedMatchFont } from './useMemoizedMatchFont';

type Props = {
  width: number;
  height: number;
  /** Missing until the player's progress is known; the hexagon is empty till then. */
  levelValue?: number | null;
  borderWidth: number;
  topColor?: string;
  bottomColor?: string;
  /** Writes "LVL", in the player's language, above the number. */
  hasLVLText?: boolean;
};

// Phones of one maker draw the digits a little to the left.
const nudge = device.os === 'ios' ? 1 : 0;

/** A player's level in a hexagon. */
export const LevelView = memo(function LevelView({
  width,
  height,
  levelValue,
  borderWidth: b,
  topColor = '#ffe850',
  bottomColor = '#ffb000',
  hasLVLText = false,
}: Props) {
  // While a new level is on its way, the one before stays.
  const [lastLevel, setLastLevel] = useState<number>();
  // Set during render, so React renders again at once, before the old number can show. The
  // comparison ends this: once both are equal nothing more is set.
  if (typeof levelValue === 'number' && levelValue !== lastLevel) setLastLevel(levelValue);
  // `??` keeps a level of 0; only null and undefined fall back to the last level, and then to an
  // empty text.
  const digits = String(levelValue ?? lastLevel ?? '');

  // The caption and its font are worked out even without `hasLVLText`, since hooks must run in the
  // same order on every render.
  const caption = upperCase(useAtomValue(serverTextDictAtom)[ServerTextKey.LVL]);
  const fontFamily = useLocalizedFontFamily()(LuckiestGuy);
  const baseFont = useMemoizedMatchFont({ fontFamily, fontSize: levelBaseSize(height) });
  const digitsWidth = widthOf(digits, baseFont);
  const size = fitLevel({ digitsWidth, width, height, borderWidth: b, hasLVLText });
  const font = useMemoizedMatchFont({ fontFamily, fontSize: size });
  const captionSize = levelCaptionSize(height);
  const captionFont = useMemoizedMatchFont({
    fontFamily: familyWriting(caption, fontFamily) ?? fontFamily,
    fontSize: captionSize,
  });

  const [innerWidth, innerHeight] = [width - 2 * b, height - 2 * b];
  // This path is both clip and stroke. A stroke lies half on each side of its path, so the clip
  // leaves only the inner `b / 2` of it.
  const outer = hexagon(0, 0, width, height);
  const inner = hexagon(b, b, innerWidth, innerHeight);
  // Skia places text by its baseline, hence the added `size`. An inner height of 90 and a size of
  // 40 give 25 + 40 = 65; a caption of 16 moves that down by 8 to 73.
  const digitsBaseline = (innerHeight - size) / 2 + size + (hasLVLText ? captionSize / 2 : 0);
  return (
    <Drawing
      label={[hasLVLText && caption, digits].filter(Boolean).join(' ')}
      style={{ width, height }}
      words={
        hasLVLText && (
          <SystemWords
            text={caption}
            font={captionFont}
            x={width / 2}
            y={b + captionSize}
            room={width / 2}
            color={MyColors.white}
          />
        )
      }
    >
      <Group clip={outer}>
        <Fill>
          <LinearGradient start={vec(b, b)} end={vec(width, height)} colors={[bottomColor, topColor]} />
        </Fill>
        <Path path={outer} style="stroke" strokeWidth={b}>
          <LinearGradient start={vec(b, b)} end={vec(width, height)} colors={[topColor, bottomColor]} />
        </Path>
      </Group>
      <Group clip={inner}>
        <Fill>
          <LinearGradient
            start={vec(b, b)}
            end={vec(innerWidth, innerHeight)}
            colors={[topColor, bottomColor]}
          />
        </Fill>
        <Path path={inner} style="stroke" strokeWidth={b / 4} color={bottomColor} />
        <ShadowedText text={digits} font={font} centre={width / 2} y={digitsBaseline} />
        {hasLVLText && (
          <ShadowedText
            text={drawable(caption, captionFont)}
            font={captionFont}
            centre={width / 2}
            y={b + captionSize}
          />
        )}
      </Group>
    </Drawing>
  );
});

function ShadowedText({ text, font, centre, y }: { text: string; font: SkFont; centre: number; y: number }) {
  // Skia's x is the left edge of the text: a centre of 50 and a width of 30 give 35, or 36 with
  // the nudge.
  const x = centre - widthOf(text, font) / 2 + nudge;
  return (
    <>
      <Text text={text} font={font} x={x} y={y + 1} color={MyColors.black} />
      <Text text={text} font={font} x={x} y={y} color={MyColors.white} />
    </>
  );
}
