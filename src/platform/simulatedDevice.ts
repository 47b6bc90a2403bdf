// Web adapters: `simulated.record('sound.play', id)` notes a call that has no answer, and
// `await simulated.call('share.open', url)` notes it and rejects when the page asked for a failure.
import { buildSettings } from './buildSettings';
import type {
  DeviceAppState,
  DeviceOs,
  NetworkState,
  PermissionName,
  StoreProduct,
  StorePurchase,
} from './deviceTypes';

export type SimulatedPermission = 'granted' | 'denied' | 'blocked' | 'undetermined';
export type StoreOutcome = 'purchased' | 'pending' | 'cancelled' | 'failed';
/** "abandoned": something was chosen in the sheet, and cancelled there. */
export type ShareOutcome = 'closed' | 'abandoned';
export type AdOutcome = 'earned' | 'closed' | 'failed';

type Facts = {
  os: DeviceOs;
  locale: string;
  region: string;
  timeZone: string;
  appVersion: string;
  buildNumber: string;
};

type Events = {
  appState: DeviceAppState;
  network: undefined;
  push: Readonly<Record<string, unknown>>;
  keyboard: number;
  adLoaded: boolean;
  purchase: StorePurchase;
};

/** What later loads of the tab still know. */
type Script = {
  facts: Partial<Facts>;
  network: Partial<NetworkState>;
  permissions: Partial<Record<PermissionName, SimulatedPermission>>;
  launchUrl?: string;
  /** Without a list the shop sells whatever it is asked for. */
  products?: StoreProduct[];
  purchases: StorePurchase[];
  storeOutcomes: StoreOutcome[];
  adLoaded: boolean;
  adOutcomes: AdOutcome[];
  shareOutcomes: ShareOutcome[];
  failures: Record<string, number>;
};

type BackHandler = () => boolean;
type Call = { at: number; name: string; args: unknown[] };

const STORAGE_KEY = 'simulated-device';
const freshScript = (): Script => ({
  facts: {},
  network: {},
  permissions: {},
  purchases: [],
  storeOutcomes: [],
  adLoaded: false,
  adOutcomes: [],
  shareOutcomes: [],
  failures: {},
});

const tabStorage = () =>
  buildSettings.standin && typeof sessionStorage !== 'undefined' ? sessionStorage : undefined;

function loadScript(): Script {
  const saved = tabStorage()?.getItem(STORAGE_KEY);
  return saved ? { ...freshScript(), ...JSON.parse(saved) } : freshScript();
}

let script = loadScript();
const save = () => tabStorage()?.setItem(STORAGE_KEY, JSON.stringify(script));

// A link opens the app once: the load after this one starts without it.
const launchUrl = script.launchUrl;
script.launchUrl = undefined;
save();

let calls: Call[] = [];
let appState: DeviceAppState | undefined;
const listeners: { [E in keyof Events]: Set<(value: Events[E]) => void> } = {
  appState: new Set(),
  network: new Set(),
  push: new Set(),
  keyboard: new Set(),
  adLoaded: new Set(),
  purchase: new Set(),
};
let backHandlers: BackHandler[] = [];
let unhandledBack: BackHandler | undefined;

function emit<E extends keyof Events>(event: E, value: Events[E]) {
  for (const listener of [...listeners[event]]) listener(value);
}

function record(name: string, ...args: unknown[]) {
  if (buildSettings.standin) calls.push({ at: Date.now(), name, args });
}

/** Whether the page wants this call to fail; each answer "yes" uses up one wish. */
function takeFailure(name: string) {
  const left = script.failures[name] ?? 0;
  if (left <= 0) return false;
  script.failures[name] = left - 1;
  save();
  return true;
}

/** What the web halves of the adapters use. */
export const simulated = {
  record,
  takeFailure,
  async call(name: string, ...args: unknown[]) {
    record(name, ...args);
    if (takeFailure(name)) throw new Error(`${name} failed`);
  },
  on<E extends keyof Events>(event: E, listener: (value: Events[E]) => void) {
    listeners[event].add(listener);
    return () => {
      listeners[event].delete(listener);
    };
  },
  onBack(handler: BackHandler) {
    backHandlers = [handler, ...backHandlers];
    return () => {
      backHandlers = backHandlers.filter((other) => other !== handler);
    };
  },
  onUnhandledBack(handler: BackHandler) {
    unhandledBack = handler;
    return () => {
      if (unhandledBack === handler) unhandledBack = undefined;
    };
  },
  hideKeyboard: () => emit('keyboard', 0),
  launchUrl,
  facts: () => script.facts,
  /** Undefined until the page says something; the browser's own state counts till then. */
  appState: () => appState,
  network: () => script.network,
  permission: (name: PermissionName) => script.permissions[name],
  setPermission(name: PermissionName, value: SimulatedPermission) {
    script.permissions[name] = value;
    save();
  },
  products: () => script.products,
  purchases: () => script.purchases,
  setPurchases(purchases: StorePurchase[]) {
    script.purchases = purchases;
    save();
  },
  nextStoreOutcome(): StoreOutcome {
    const outcome = script.storeOutcomes.shift() ?? 'purchased';
    save();
    return outcome;
  },
  adLoaded: () => script.adLoaded,
  /** Uses up the loaded advertisement and tells how showing it ends. */
  takeAd(): AdOutcome {
    script.adLoaded = false;
    const outcome = script.adOutcomes.shift() ?? 'earned';
    save();
    return outcome;
  },
  nextShareOutcome(): ShareOutcome {
    const outcome = script.shareOutcomes.shift() ?? 'closed';
    save();
    return outcome;
  },
};

/**
 * Android gives the press to the dialog on top and to nobody else, not even while it slides in; in browsers, Escape
 * reaches the same handler. Dialogs stand beside the app's own root.
 */
function pressBackInDialog() {
  if (typeof document === 'undefined' || !document.querySelector('body > :not(#root) [aria-modal="true"]'))
    return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

/** What tests and the browser's console use, as `window.simulatedDevice`. */
export const simulatedDevice = {
  set(facts: Partial<Facts>) {
    Object.assign(script.facts, facts);
    save();
  },
  appState(state: DeviceAppState) {
    appState = state;
    emit('appState', state);
  },
  /** What is left out follows from `connected`. */
  network(state: Partial<NetworkState>) {
    script.network = state;
    save();
    emit('network', undefined);
  },
  permission: simulated.setPermission,
  launch({ url, push }: { url?: string; push?: Record<string, unknown> }) {
    script.launchUrl = url ?? script.launchUrl;
    save();
    if (push) emit('push', push);
  },
  store: {
    get products(): StoreProduct[] | undefined {
      return script.products;
    },
    set products(products: StoreProduct[] | undefined) {
      script.products = products;
      save();
    },
    get purchases(): StorePurchase[] {
      return script.purchases;
    },
    set purchases(purchases: StorePurchase[]) {
      simulated.setPurchases(purchases);
    },
    next(outcome: StoreOutcome) {
      script.storeOutcomes.push(outcome);
      save();
    },
    /** The slow payments go through. */
    pay() {
      const isPending = ({ state }: StorePurchase) => state === 'pending';
      const paid = script.purchases.filter(isPending).map((purchase) => ({
        ...purchase,
        state: 'purchased' as const,
        transactionId: `paid-${purchase.key}`,
      }));
      simulated.setPurchases([...script.purchases.filter((purchase) => !isPending(purchase)), ...paid]);
      for (const purchase of paid) emit('purchase', purchase);
    },
  },
  ads: {
    get loaded() {
      return script.adLoaded;
    },
    set loaded(loaded: boolean) {
      script.adLoaded = loaded;
      save();
      emit('adLoaded', loaded);
    },
    next(outcome: AdOutcome) {
      script.adOutcomes.push(outcome);
      save();
    },
  },
  share: {
    next(outcome: ShareOutcome) {
      script.shareOutcomes.push(outcome);
      save();
    },
  },
  calls: (name?: string) => calls.filter((call) => name === undefined || call.name === name),
  fail(name: string, times = 1) {
    script.failures[name] = times;
    save();
  },
  back: () =>
    pressBackInDialog() || backHandlers.some((handler) => handler()) || (unhandledBack?.() ?? false),
  keyboard: (height: number) => emit('keyboard', height),
  /** Forgets what was scripted and recorded, here and for later loads. */
  reset() {
    const wasAway = appState !== undefined && appState !== 'active';
    script = freshScript();
    calls = [];
    appState = undefined;
    tabStorage()?.removeItem(STORAGE_KEY);
    if (wasAway) emit('appState', 'active');
    emit('network', undefined);
  },
};

export type SimulatedDevice = typeof simulatedDevice;

declare global {
  interface Window {
    /** Only in builds for the stand-in. */
    simulatedDevice: SimulatedDevice;
  }
}

if (buildSettings.standin && typeof window !== 'undefined') window.simulatedDevice = simulatedDevice;
