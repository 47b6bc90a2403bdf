import { Image } from 'expo-image';
import { useCallback, useRef, useState } from 'react';
import { appConfigAtom, iceServersAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { EndpointConfig } from '@/domain/EndpointConfig';
import { isLessThanVersion } from '@/domain/utils/version';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { AppConfigAPI } from '@/services/AppConfigAPI';
import { errorRecord } from '@/services/errorRecord';

const log = new ZbqLogger('CommonRootContext');
const CONFIG_LIFETIME_MS = 3_600_000;

/** Keeps the server's app configuration fresh, and tells when this build is too old for it. */
export function useServerConfig() {
  const [isUpdateForced, setIsUpdateForced] = useState(false);
  const lastSuccess = useRef<number>(undefined);

  const checkAppConfig = useCallback(async () => {
    const now = Date.now();
    if (lastSuccess.current !== undefined && now - lastSuccess.current < CONFIG_LIFETIME_MS) return;
    try {
      const { data } = await AppConfigAPI.getByVersion(EndpointConfig.SERVER_CONFIG_VERSION);
      if (!data) return;
      lastSuccess.current = now;
      appStore.set(appConfigAtom, data);
      appStore.set(iceServersAtom, data.iceServers ?? EndpointConfig.ICE_SERVERS);
      if (data.forceUpdateMinVersion) {
        setIsUpdateForced(isLessThanVersion(device.appVersion, data.forceUpdateMinVersion));
      }
      if (data.imageURLs?.length) Image.prefetch(data.imageURLs).catch(() => {});
    } catch (error) {
      log.error('getting the app configuration failed', errorRecord(error));
    }
  }, []);

  return { isUpdateForced, checkAppConfig };
}
