import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { device } from './device';

export type KeepAwake = {
  /** The screen stays on until the returned function is called, by every holder. */
  hold(): () => void;
};

/** The player of live streams lets an iPhone's screen sleep whenever one ends. */
const RENEWAL_MS = 10_000;

let holders = 0;
let renewal: ReturnType<typeof setInterval>;

// A screen that dims all the same is no reason to stop a round.
const hold = () => void activateKeepAwakeAsync().catch(() => {});
const release = () => void deactivateKeepAwake().catch(() => {});
/** The phone listens only to who holds first. */
function renew() {
  release();
  hold();
}

export const keepAwake: KeepAwake = {
  hold() {
    holders += 1;
    if (holders === 1) {
      hold();
      if (device.os === 'ios') renewal = setInterval(renew, RENEWAL_MS);
    }
    return () => {
      holders -= 1;
      if (holders > 0) return;
      clearInterval(renewal);
      release();
    };
  },
};
