import { setVideoCacheSizeAsync } from 'expo-video';
import { device } from './device';

const REPLAYS_BYTES = 100 * 1024 * 1024;

/** Readies what screens will need. */
export async function boot(): Promise<void> {
  // Android keeps replays, by itself up to a gigabyte. It refuses another limit once something plays.
  if (device.os === 'android') await setVideoCacheSizeAsync(REPLAYS_BYTES);
}
