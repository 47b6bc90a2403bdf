/*
 * Draws an orange arrow with a white edge and a title, scaled to a square box. The side picks two
 * corner lists: one becomes the stroked outline, the other the clip that cuts both the orange fill
 * and the title to shape. SystemWords and Text get the same title, font and baseline.
 */
import { CornerPathEffect, Fill, Group, Path, Text } from '@shopify/react-native-skia';
import { memo } from 'react';
import { MyColors } from '@/domain/Theme';
import { drawable } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { polygon } from '@/ui/polygon';
import { SystemWords } from '@/ui/SystemWords';
import { useTitleFont } from '@/ui/useTitleFont';

export type AimSide = 'left' | 'right';
type Corners = readonly (readonly [x: number, y: number])[];

/**
 * Fractions of the whole box. The left list is not an exact mirror of the right one, so a change
 * to one side has to be worked out separately for the other.
 */
const OUTLINES: Record<AimSide, Corners> = {
  right: [
    [0.49, 0.21],
    [0.49, 0.06],
    [0.9, 0.5],
    [0.49, 0.94],
    [0.49, 0.79],
    [0.15, 0.79],
    [0.15, 0.21],
  ],
  left: [
    [0.51, 0.21],
    [0.51, 0.06],
    [0.15, 0.5],
    [0.51, 0.94],
    [0.51, 0.79],
    [0.9, 0.79],
    [0.9, 0.21],
  ],
};
/** Fractions of the box within the outline. */
const FACES: Record<AimSide, Corners> = {
  right: [
    [0.5, 0.2],
    [0.5, 0.05],
    [0.9, 0.5],
    [0.5, 0.95],
    [0.5, 0.8],
    [0.14, 0.8],
    [0.14, 0.2],
  ],
  left: [
    [0.5, 0.2],
    [0.5, 0.05],
    [0.15, 0.5],
    [0.5, 0.95],
    [0.5, 0.8],
    [0.92, 0.8],
    [0.92, 0.2],
  ],
};

const TITLE_SIZE = 40;

type Props = { direction: AimSide; size: number; title: string };

export const AimControlArrow = memo(function AimControlArrow({ direction, size, title }: Props) {
  const edge = size / 25;
  const inner = size - 2 * edge;
  const font = useTitleFont(title, TITLE_SIZE, 0.55 * inner);
  // The shaft of the left arrow lies further right, so its title starts two edges later: at size
  // 100, x is 31 against 23.
  const x = inner / 4 + (direction === 'left' ? 2 * edge : 0);
  const y = (inner - edge) / 2 + font.getSize() / 2;
  const room = 0.55 * inner;
  const outline = polygon(...OUTLINES[direction].map(([x, y]) => [x * size, y * size] as const));
  // Here x and y are corner fractions and hide the title's x and y above. At size 100 the right
  // tip lands at 4 + 0.9 * 92 = 86.8, short of the outline's 90.
  const face = polygon(...FACES[direction].map(([x, y]) => [edge + x * inner, edge + y * inner] as const));
  return (
    <Drawing
      style={{ width: size, height: size }}
      words={
        <SystemWords text={title} font={font} x={x + room / 2} y={y} room={room} color={MyColors.white} />
      }
    >
      <Path path={outline} style="stroke" strokeWidth={edge + 2} color={MyColors.white}>
        <CornerPathEffect r={5} />
      </Path>
      <Group clip={face}>
        <Fill color={MyColors.orange} />
        <Text text={drawable(title, font)} font={font} x={x} y={y} color={MyColors.white} />
      </Group>
    </Drawing>
  );
});
