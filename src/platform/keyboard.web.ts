import { Keyboard as PageKeyboard } from 'react-native';
import type { Keyboard } from './keyboard';
import { simulated } from './simulatedDevice';

export const keyboard: Keyboard = {
  onChange: (listener) => simulated.on('keyboard', listener),
  dismiss() {
    simulated.record('keyboard.dismiss');
    PageKeyboard.dismiss();
    simulated.hideKeyboard();
  },
};
