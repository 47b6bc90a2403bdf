import { useCallback, useEffect, useRef } from 'react';
import { isPicturedAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { type ScreenshotOptions, screenshot } from '@/platform/screenshot';
import type { ShareContent } from '@/platform/share';
import { openShareSheet } from '@/ui/openShareSheet';

const log = new ZbqLogger('CommonRootContext');

export type ScreenshotShareOptions = {
  captureOptions?: ScreenshotOptions;
  shareOptions?: Partial<ShareContent>;
  /** Milliseconds for the screen to settle. */
  delay?: number;
  message?: string;
};

/** Shares a picture of the screen; of several wishes within the delay only the last counts. */
export function useScreenshotShare() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  return useCallback(
    ({ captureOptions, shareOptions, delay = 300, message }: ScreenshotShareOptions = {}) => {
      clearTimeout(timer.current);
      // Android draws each canvas whole over the picture, even where it is covered or cut off.
      appStore.set(isPicturedAtom, device.os === 'android');
      timer.current = setTimeout(async () => {
        try {
          // The words can go out without a picture.
          const imageUri = await screenshot
            .capture({ format: 'jpg', quality: 0.8, ...captureOptions })
            .catch((error) => void log.error('Oops, snapshot failed', error));
          appStore.set(isPicturedAtom, false);
          await openShareSheet({
            title: 'Travik Golf!',
            message: message || appStore.get(serverTextDictAtom)[ServerTextKey.CHECK_THIS_OUT],
            ...shareOptions,
            imageUri,
          });
        } catch (error) {
          log.error('Oops, sharing failed', error);
        }
      }, delay);
    },
    [],
  );
}
