import { getDefaultStore } from 'jotai';

/** The one store of the app's state, for code outside components. Components use it without a provider. */
export const appStore = getDefaultStore();
