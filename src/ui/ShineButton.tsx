/*
 * Wraps `TextButtonBase` and gives it a moving band as backdrop; props not named here pass through
 * to it untouched.
 */
import { StyleSheet } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { MoveSideways } from './MoveSideways';
import { ParallelogramShapeSkia } from './ParallelogramShapeSkia';
import { TextButtonBase, type TextButtonProps } from './TextButtonBase';

type Props = TextButtonProps & {
  backgroundColor?: string;
  /** Time of one sweep in ms. */
  speed?: number;
  /**
   * Where the sweep begins and ends, handed to `MoveSideways` as they are.
   */
  startPos?: number;
  endPos?: number;
  auto?: boolean;
  shineWidth?: number;
  shineHeight?: number;
  shineColor?: string;
};

/** A flat button with a band of light sweeping under its text. */
export function ShineButton({
  containerStyle,
  backgroundColor = MyColors.green,
  speed = 1700,
  startPos = -40,
  endPos = 100,
  auto = true,
  shineWidth = 40,
  shineHeight = 40,
  shineColor,
  ...button
}: Props) {
  // The caller's `containerStyle` comes first, so the clipping and the `backgroundColor` prop win
  // over it. A disabled button gets `false` as its backdrop and so has no band.
  return (
    <TextButtonBase
      {...button}
      containerStyle={[containerStyle, styles.clipped, { backgroundColor }]}
      backdrop={
        !button.disabled && (
          <MoveSideways {...{ speed, startPos, endPos, auto }} style={styles.band}>
            <ParallelogramShapeSkia {...{ shineWidth, shineHeight, shineColor }} />
          </MoveSideways>
        )
      }
    />
  );
}

/**
 * The band is taken out of the layout and by default starts at -40, so the button has to clip it.
 */
const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  band: { position: 'absolute' },
});
