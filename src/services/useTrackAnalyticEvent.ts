/*
 * Sends an event, with a description of the player and the device's ids, to the app's own API, or
 * to the platform's analytics when the configuration says so. The ids are gathered before that
 * choice, so a failing lookup loses the event on either route.
 */
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { idfaAaidAtom, userDataStateAtom } from '@/domain/atoms/user';
import { AppPlatformLocal } from '@/domain/LocalEnums';
import { removeEmptyProperties } from '@/domain/utils/objects';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { analytics } from '@/platform/analytics';
import { attribution } from '@/platform/attribution';
import { device } from '@/platform/device';
import type { AnalyticEventName } from './AnalyticEventName';
import { AnalyticsAPI } from './AnalyticsAPI';
import { errorRecord } from './errorRecord';
import { describeUser } from './identifyUser';
import { StorageHelper } from './storage';

const log = new ZbqLogger('useTrackAnalyticEvent');

/** Never rejects: an event that cannot be sent is lost. */
export async function trackEvent(eventName: AnalyticEventName, properties: Record<string, unknown> = {}) {
  try {
    const gaInstanceId = await analytics.instanceId();
    // The stored user stands in until the data state has been fetched; before any sign-in both may
    // be missing.
    const user = appStore.get(userDataStateAtom)?.user ?? StorageHelper.getUser();
    const adjustDeviceId = await attribution.deviceId();
    const advertisingId = appStore.get(idfaAaidAtom) ?? undefined;
    const payload = removeEmptyProperties(properties);

    // Only an explicit true diverts events; while no configuration is there, they go to the API.
    if (appStore.get(appConfigAtom)?.disableApiAnalyticsEventTracking === true) {
      await analytics.track(eventName, payload);
      return;
    }
    const isIos = device.os === 'ios';
    // The one advertising id is sent as idfa on iOS and as aaid elsewhere, never as both.
    await AnalyticsAPI.track({
      eventName,
      payload,
      gaUserProperties: describeUser(user),
      appPlatform: isIos ? AppPlatformLocal.iOS : AppPlatformLocal.Android,
      gaInstanceId: gaInstanceId ?? undefined,
      idfa: isIos ? advertisingId : undefined,
      aaid: isIos ? undefined : advertisingId,
      adjustDeviceId: adjustDeviceId || undefined,
    });
  } catch (error) {
    log.warn('Failed to track event', eventName, errorRecord(error));
  }
}

/**
 * One shared object, so the hook's result stays the same between renders and can stand in
 * dependency lists.
 */
const tracker = { trackEvent };
export const useTrackAnalyticEvent = () => tracker;
