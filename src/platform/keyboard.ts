import { Dimensions, type KeyboardMetrics, Keyboard as NativeKeyboard } from 'react-native';
import { device } from './device';

export type Keyboard = {
  /** Tells how much of the screen the keyboard covers whenever it comes or goes (0). Returns its end. */
  onChange(listener: (height: number) => void): () => void;
  dismiss(): void;
};

// iOS tells beforehand, so that screens can move along; Android only afterwards.
const events =
  device.os === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

// Android's own height leaves out the system's bar, which the keyboard covers, too.
const covered = ({ height, screenY }: KeyboardMetrics) =>
  device.os === 'ios' ? height : Dimensions.get('screen').height - screenY;

export const keyboard: Keyboard = {
  onChange(listener) {
    const shown = NativeKeyboard.addListener(events[0], (event) => listener(covered(event.endCoordinates)));
    const hidden = NativeKeyboard.addListener(events[1], () => listener(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  },
  dismiss: () => NativeKeyboard.dismiss(),
};
