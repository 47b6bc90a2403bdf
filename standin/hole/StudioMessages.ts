import type { GreenPicture, SignallingMessage } from './HoleView';

/** What a description or a candidate is sent with, as the signalling hub wants it. */
export type Relay =
  | { kind: 'description'; message: { peerId: string; channel: string; session_description: unknown } }
  | { kind: 'candidate'; message: { peerId: string; channel: string; ice_candidate: unknown } };

/** From the backend to the process that films the greens. */
export type ToStudio =
  | { kind: 'look'; channel: string; picture: GreenPicture }
  | { kind: 'stall'; channel: string; stall: boolean }
  | { kind: 'signal'; channel: string; signal: SignallingMessage }
  | { kind: 'leave'; channel: string };

/** And back. */
export type FromStudio = { channel: string; relay: Relay };
