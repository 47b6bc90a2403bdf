/*
 * Gets the device's push token, stores it and sends it to the server together with the player and
 * the device. Both ways in, with a token at hand or by asking the platform, check the permission
 * first and then share the same storing step. Failures are logged and go no further.
 */
import { useEffect, useMemo } from 'react';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { push } from '@/platform/push';
import { DeviceInfoHelpers } from './DeviceInfoHelpers';
import { errorRecord } from './errorRecord';
import { PushTokenAPI } from './PushTokenAPI';
import { StorageHelper } from './storage';

const log = new ZbqLogger('useRegisterPushToken');
const APPLE_TOKEN_RETRY_MS = 500;

/**
 * Gives an iOS token one spelling, ABCD becoming abcd; elsewhere the case is kept.
 */
const spell = (token: string) => (device.os === 'ios' ? token.toLowerCase() : token);

/**
 * Stores before it sends, so a failed request still leaves the token in the store.
 */
async function storeAndSend(token: string) {
  StorageHelper.setPushToken(token);
  // Without a player the token waits in the store for the sign-in.
  const userId = StorageHelper.getUser()?.id;
  if (!userId) return;
  const { deviceId } = await DeviceInfoHelpers.getDeviceInfo();
  const lastUpdateDate = new Date().toISOString();
  await PushTokenAPI.upsert({ token, userId, os: device.os, deviceId, lastUpdateDate });
}

/** Registers a token that the caller already has. Never rejects. */
export async function registerPushToken(token: string) {
  try {
    if (await push.isAuthorized()) await storeAndSend(spell(token));
  } catch (error) {
    log.error('Error registering push token', errorRecord(error));
  }
}

/** Neither operation rejects. */
export function useRegisterPushToken() {
  // A mutable object, not state: a call already under way sees the change after its pause, and no
  // render is caused.
  const life = useMemo(() => ({ ended: false }), []);
  useEffect(() => {
    // React may run an effect again after its cleanup with the same memoized object, which would
    // otherwise stay ended.
    life.ended = false;
    return () => {
      life.ended = true;
    };
  }, [life]);

  return useMemo(
    () => ({
      registerPushToken,
      /** With `retry`, Apple's token gets a second chance: it comes some time after the start. */
      async getPushTokenAndRegister(retry = false) {
        try {
          if (!(await push.isAuthorized())) {
            log.warn('Not authorized');
            return;
          }
          let token = await push.token();
          if (!token && retry && device.os === 'ios') {
            await timeout(APPLE_TOKEN_RETRY_MS);
            if (life.ended) return;
            token = await push.token();
          }
          if (token) await storeAndSend(spell(token));
        } catch (error) {
          log.error('Error getting/registering push token', errorRecord(error));
        }
      },
    }),
    [life],
  );
}
