/*
 * Lays a dark, nearly opaque layer with a text and a white spinner over the parent. It holds no
 * state: the parent shows it by rendering it and hides it by leaving it out.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { MySpinner } from './MySpinner';
import { MyText } from './MyText';

type Props = {
  loadingText?: string;
  borderRadius?: number;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Covers its parent while something is busy, taps included. */
export function LoadingOverlayView({
  loadingText = '',
  borderRadius = 10,
  containerStyle,
  textStyle,
}: Props) {
  // `containerStyle` comes last, so a radius in it wins over `borderRadius`.
  return (
    <View accessibilityLiveRegion="polite" style={[styles.layer, { borderRadius }, containerStyle]}>
      <MyText style={[styles.text, textStyle]}>{loadingText}</MyText>
      <MySpinner color={MyColors.white} />
    </View>
  );
}

/**
 * `absoluteFill` takes the layer out of the layout, so showing it does not move its siblings.
 */
const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  text: { fontSize: 30, color: MyColors.white, textAlign: 'center' },
});
