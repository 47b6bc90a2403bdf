import { Fill, Group, Path, Text } from '@shopify/react-native-skia';
import { memo } from 'react';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { matchCanvasFont } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { fillRoom } from '@/ui/fitText';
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
  const inset = pressed ? 1.5 * STROKE : STROKE;
  if (direction === 'down') {
    const left = margin + 3 + inset;
    const base = height - inset;
    return `M${left} ${base}C${width / 4} ${inset} ${0.75 * width} ${inset} ${width - left} ${base}Z`;
  }
  const left = margin + inset;
  const deep = margin - inset;
  const bottom = height + inset;
  return `M${left} ${inset}C${deep} ${bottom} ${width - deep} ${bottom} ${width - left} ${inset}Z`;
}

/** A dome or a bowl with its label; together they fill the gauge. */
export const PowerControlShapes = memo(function PowerControlShapes(props: Props) {
  const { direction, pressed, width, height, margin, buttonText } = props;
  const font = { fontFamily: useLocalizedFontFamily()(MY_FONT_FAMILY_BOLD), fontStyle: 'italic' } as const;
  const fullWidth = matchCanvasFont({ ...font, fontSize: LABEL_SIZE }).getTextWidth(buttonText);
  const fontSize = fillRoom(fullWidth, width / 2, LABEL_SIZE, LABEL_SIZE);
  const shape = shapeOf(props);
  return (
    <Drawing style={{ width, height }}>
      <Group clip={shape}>
        <Fill color={pressed ? 'rgb(229,122,0)' : 'rgb(253,135,0)'} />
        <Text
          text={buttonText}
          font={matchCanvasFont({ ...font, fontSize })}
          x={(width - (fullWidth * fontSize) / LABEL_SIZE) / 2}
          y={direction === 'down' ? height - margin : 0.45 * height}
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
