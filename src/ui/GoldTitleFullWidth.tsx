import { LinearGradient, Shadow, Text, vec } from '@shopify/react-native-skia';
import { useWindowDimensions } from 'react-native';
import { drawable, widthOf } from './canvasFonts';
import { Drawing } from './Drawing';
import { SystemWords } from './SystemWords';
import { useTitleFont } from './useTitleFont';

/** One line of golden letters across the window. */
export function GoldTitleFullWidth({ title, fontSize = 65 }: { title: string; fontSize?: number }) {
  const window = useWindowDimensions();
  const font = useTitleFont(title, fontSize, Math.floor(window.width) - 10);
  return (
    <Drawing
      label={title}
      style={{ width: '100%', height: fontSize + 20 }}
      words={
        <SystemWords
          text={title}
          font={font}
          x={window.width / 2}
          y={fontSize}
          room={window.width - 10}
          color="#f5cf40"
        />
      }
    >
      <Text
        text={drawable(title, font)}
        font={font}
        x={(window.width - widthOf(title, font)) / 2}
        y={fontSize}
      >
        <LinearGradient start={vec(0, 0)} end={vec(0, fontSize)} colors={['#fff563', '#eaa51c']} />
        <Shadow dx={0} dy={1} blur={1} color="white" inner />
        <Shadow dx={0} dy={3} blur={0} color="#68300e" />
      </Text>
    </Drawing>
  );
}
