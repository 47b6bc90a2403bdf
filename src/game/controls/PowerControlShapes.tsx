/*
 * Draws one half of the force gauge as a closed curve with a flat side, filled orange and edged in
 * white, with its label inside. The label is measured at full size first, then the font size is
 * chosen for half the width, and the measured width is scaled to centre the text. The same curve
 * serves as clip for fill and text and as the path of the edge.
 */
import { Fill, Group, Path, Text } from '@shopify/react-native-skia';
import { memo } from 'react';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { drawable, familyWriting, matchCanvasFont, widthOf } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { fillRoom } from '@/ui/fitText';
import { SystemWords } from '@/ui/SystemWords';
import { useLocalizedFontFamily } from '@/ui/useLocalizedFontFamily';

const STROKE = 4;
const LABEL_SIZE = 24;

/** Less force above, more force below. */
export type ForceSide = 'down' | 'up';

type Props = {
  direction: ForceSide;
  pressed: boolean;
  width: number;
  height: number;
  /** From the gauge's edge to the button. */
  margin: number;
  buttonText: string;
};

function shapeOf({ direction, pressed, width, height, margin }: Props) {
  // The stroke is centred on the path, so the inset keeps it within the canvas; pressing raises it
  // from 4 to 6, which narrows the shape.
  const inset = pressed ? 1.5 * STROKE : STROKE;
  if (direction === 'down') {
    const left = margin + 3 + inset;
    const base = height - inset;
    // The curve stays below its control points. At width 170, height 68 and margin 15, unpressed,
    // it runs from (22, 64) to (148, 64) and peaks at y = 19, not at 4.
    return `M${left} ${base}C${width / 4} ${inset} ${0.75 * width} ${inset} ${width - left} ${base}Z`;
  }
  const left = margin + inset;
  const deep = margin - inset;
  // Lies below the canvas on purpose of the curve: at height 102 the control points are at 106,
  // but the bowl itself reaches down only to 80.5.
  const bottom = height + inset;
  return `M${left} ${inset}C${deep} ${bottom} ${width - deep} ${bottom} ${width - left} ${inset}Z`;
}

/** A dome or a bowl with its label; together they fill the gauge. */
export const PowerControlShapes = memo(function PowerControlShapes(props: Props) {
  const { direction, pressed, width, height, margin, buttonText } = props;
  const wished = useLocalizedFontFamily()(MY_FONT_FAMILY_BOLD);
  // The family found for this text comes first; the localized one is used if there is none.
  const style = { fontFamily: familyWriting(buttonText, wished) ?? wished, fontStyle: 'italic' } as const;
  const fullWidth = widthOf(buttonText, matchCanvasFont({ ...style, fontSize: LABEL_SIZE }));
  // Width grows in proportion to font size: a label 120 wide at 24 is 85 wide at 17, so at width
  // 170 it starts at x = 42.5.
  const fontSize = fillRoom(fullWidth, width / 2, LABEL_SIZE, LABEL_SIZE);
  const font = matchCanvasFont({ ...style, fontSize });
  const y = direction === 'down' ? height - margin : 0.45 * height;
  const shape = shapeOf(props);
  return (
    <Drawing
      style={{ width, height }}
      words={
        <SystemWords
          text={buttonText}
          font={font}
          x={width / 2}
          y={y}
          room={width / 2}
          color={MyColors.white}
        />
      }
    >
      <Group clip={shape}>
        <Fill color={pressed ? 'rgb(229,122,0)' : 'rgb(253,135,0)'} />
        <Text
          text={drawable(buttonText, font)}
          font={font}
          x={(width - (fullWidth * fontSize) / LABEL_SIZE) / 2}
          y={y}
          color={MyColors.white}
        />
      </Group>
      <Path
        path={shape}
        style="stroke"
        strokeWidth={STROKE}
        strokeCap="round"
        strokeJoin="round"
        color={MyColors.white}
      />
    </Drawing>
  );
});
