import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';
import { LogBox } from 'react-native';
import { analytics } from '@/platform/analytics';
import { crashReports } from '@/platform/crashReports';
import { engagement } from '@/platform/engagement';
import { liveAudio } from '@/platform/liveAudio';
import { setUserAgent } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { appUserAgent } from './appUserAgent';

export const hideSplashScreen = () => hideAsync().catch(() => {});

/** What runs once per process, before anything is drawn. */
export function startServices() {
  preventAutoHideAsync().catch(() => {});
  LogBox.ignoreAllLogs();
  // Else the first click stops the player's own music.
  liveAudio.ambient().catch(() => {});
  // Requests that are sent earlier go without it.
  void appUserAgent().then(setUserAgent);

  TokenHelper.pauseRenewal(true);
  crashReports.start();
  if (StorageHelper.getHasPreviousAuthSuccess()) analytics.setCollectionEnabled(true).catch(() => {});
  else engagement.setOptOut(true);
}
