import { createMMKV } from 'react-native-mmkv';

// Local storage, in the clear: the library refuses a key here.
export const kv = createMMKV({ id: 'app' });
