import { useEffect } from 'react';
import { device } from '@/platform/device';
import { engagement } from '@/platform/engagement';
import { links } from '@/platform/links';
import { push } from '@/platform/push';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { registerPushToken, useRegisterPushToken } from '@/services/useRegisterPushToken';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { pendingDeepLink } from './deepLinks';

const trackTap = (deepLinkUrl: unknown) =>
  trackEvent(AnalyticEventName.PushNotification_Tapped, { deepLinkUrl });

async function recordLaunchUrl() {
  const url = await links.initialUrl().catch(() => null);
  if (!url) return;
  pendingDeepLink.record(url);
  void trackTap(url);
}

/** Keeps the device's push token registered, and the links of tapped messages for the start-up screen. */
export function usePushLinks() {
  const { getPushTokenAndRegister } = useRegisterPushToken();
  useEffect(() => {
    void getPushTokenAndRegister(true);
    // On iOS the messaging service tells the link of a message that opened the app as a tap.
    if (device.os === 'android') void recordLaunchUrl();

    const stopTaps = engagement.onPushTapped((payload) => {
      if (device.os === 'ios') {
        pendingDeepLink.record(typeof payload.wzrk_dl === 'string' ? payload.wzrk_dl : '');
      }
      void trackTap(payload.wzrk_dl);
    });
    const stopRefreshes = push.onTokenRefresh(async (refreshed) => {
      const token = device.os === 'ios' ? await push.token().catch(() => null) : refreshed;
      if (token) void registerPushToken(token);
    });
    return () => {
      stopRefreshes();
      stopTaps();
    };
  }, [getPushTokenAndRegister]);
}
