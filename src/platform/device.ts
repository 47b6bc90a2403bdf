import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import { getCalendars, getLocales } from 'expo-localization';
import { Platform } from 'react-native';
import type { DeviceOs } from './deviceTypes';

export type DeviceFacts = {
  readonly os: DeviceOs;
  readonly osVersion: string;
  /** Absent below Android. */
  readonly apiLevel?: number;
  readonly brand: string;
  readonly model: string;
  /** The board's name. */
  readonly designName: string;
  /** As its owner calls it. */
  readonly name: string;
  readonly isEmulator: boolean;

  readonly appId: string;
  readonly appVersion: string;
  readonly buildNumber: string;

  /** Language tag of the first preferred locale. */
  readonly locale?: string;
  readonly region: string;
  readonly timeZone: string;

  /** Stays the same as long as the app is installed. */
  id(): Promise<string>;
  /** Of the device's web view; empty when there is none. */
  userAgent(): Promise<string>;
};

const os: DeviceOs = Platform.OS === 'ios' ? 'ios' : 'android';

export const device: DeviceFacts = {
  os,
  osVersion: Device.osVersion ?? '',
  apiLevel: Device.platformApiLevel ?? undefined,
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  designName: Device.designName ?? '',
  name: Device.deviceName ?? '',
  isEmulator: !Device.isDevice,

  appId: Application.applicationId ?? '',
  appVersion: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',

  // The player may change these in the settings while the app runs.
  get locale() {
    return getLocales()[0]?.languageTag;
  },
  get region() {
    return getLocales()[0]?.regionCode ?? '';
  },
  get timeZone() {
    return getCalendars()[0]?.timeZone ?? '';
  },

  id: async () =>
    os === 'ios' ? ((await Application.getIosIdForVendorAsync()) ?? '') : Application.getAndroidId(),
  userAgent: async () => (await Constants.getWebViewUserAgentAsync()) ?? '',
};
