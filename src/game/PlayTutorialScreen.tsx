/*
 * Runs the tutorial round and handles its two ways out. A retry raises the counter used as key, so
 * React mounts a new round with fresh state. Leaving replaces this screen, so going back does not
 * return to it.
 */
import { StackActions } from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { NavScreenKeys } from '@/domain/NavScreenKeys';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import type { ScreenProps } from '@/shell/screens';
import { TutorialRound } from './tutorial/TutorialRound';

/** A new player's first putt, which cannot fail: a film that the real controls run on. */
export function PlayTutorialScreen({ navigation }: ScreenProps<'PlayTutorialScreen'>) {
  const [attempt, setAttempt] = useState(0);
  // Runs once per mount of the screen, so a retry is not tracked as another start.
  useEffect(() => {
    trackEvent(AnalyticEventName.GamePlay_Tutorial_Start);
  }, []);
  return (
    <>
      <StatusBar style="light" />
      <TutorialRound
        key={attempt}
        onRetry={() => setAttempt(attempt + 1)}
        onLeave={() => navigation.dispatch(StackActions.replace(NavScreenKeys.ModeSelectScreen))}
      />
    </>
  );
}
