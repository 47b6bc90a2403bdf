import type { GreenPicture, SignallingMessage, VideoSettings } from './HoleView';

/** What a description or a candidate is sent with, as the signalling hub wants it. */
export type Relay =
  | { kind: 'description'; message: { peerId: string; channel: string; session_description: unknown } }
  | { kind: 'candidate'; message: { peerId: string; channel: string; ice_candidate: unknown } };

export type FilmSettings = Pick<VideoSettings, 'stall' | 'timeCode'>;

/** From the backend to the process that films the greens; a camera bears the id of its seat at the hub. */
export type ToStudio =
  | { kind: 'look'; camera: string; picture: GreenPicture }
  | ({ kind: 'settings'; camera: string } & FilmSettings)
  | { kind: 'signal'; camera: string; signal: SignallingMessage }
  | { kind: 'leave'; camera: string };

/** And back. */
export type FromStudio = { camera: string; relay: Relay };
