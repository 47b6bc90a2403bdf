import { Canvas, type CanvasRef } from '@shopify/react-native-skia';
import { type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { rememberCanvas } from '@/platform/rememberCanvas';

type Props = {
  /** What a screen reader says; a drawing without a label is decoration and stays silent. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  /** Ordinary text over the pixels. */
  words?: ReactNode;
  children: ReactNode;
};

/** A canvas that fills its box. Its content is pixels only, so the label stands for it. */
export function Drawing({ label, style, words, children }: Props) {
  const canvas = useRef<CanvasRef>(null);
  useEffect(() => rememberCanvas(canvas.current), []);
  const spoken = label
    ? ({ accessible: true, accessibilityRole: 'image', accessibilityLabel: label } as const)
    : ({ 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const);
  return (
    <View {...spoken} style={[styles.box, style]}>
      <Canvas ref={canvas} style={styles.canvas}>
        {children}
      </Canvas>
      {words}
    </View>
  );
}

const styles = StyleSheet.create({
  // Touches belong to whatever holds the drawing.
  box: { pointerEvents: 'none' },
  canvas: { flex: 1 },
});
