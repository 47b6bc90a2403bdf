import { type CaptureOptions, captureScreen } from 'react-native-view-shot';

export type ScreenshotOptions = Pick<CaptureOptions, 'format' | 'quality' | 'width' | 'height'>;

export type Screenshot = {
  /** Takes the whole screen and gives the address of the picture's file. */
  capture(options: ScreenshotOptions): Promise<string>;
};

export const screenshot: Screenshot = { capture: (options) => captureScreen(options) };
