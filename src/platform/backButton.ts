import { BackHandler } from 'react-native';

export type BackButton = {
  /** The newest handler is asked first; true consumes the press. Returns its end. */
  onPress(handler: () => boolean): () => void;
  /** What a press does that no screen wants. On phones the navigation library sees to that. */
  onUnhandled(handler: () => boolean): () => void;
};

export const backButton: BackButton = {
  onPress(handler) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
    return () => subscription.remove();
  },
  onUnhandled: () => () => {},
};
