import { createMMKV } from 'react-native-mmkv';
import { buildSettings } from './buildSettings';

/** What must survive a restart. Reads and writes are done when they return. */
export const kv = createMMKV({
  id: buildSettings.storeId,
  encryptionKey: buildSettings.storeKey,
});
