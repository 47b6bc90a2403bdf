/*
 * Turns named tap strengths into the haptics library's styles and passes vibrations on by
 * duration.
 */
import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';
import { Vibration } from 'react-native';

export type Haptics = {
  tap(strength: 'medium' | 'heavy' | 'rigid'): void;
  vibrate(durationMs: number): void;
};

const styles = {
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
  rigid: ImpactFeedbackStyle.Rigid,
};

export const haptics: Haptics = {
  // Nobody receives this promise, so a rejection has to end here.
  tap: (strength) => void impactAsync(styles[strength]).catch(() => {}), // some phones have no motor
  vibrate: (durationMs) => Vibration.vibrate(durationMs),
};
