import type { PuttResultTypeLocal } from '@/domain/LocalEnums';

/** A place in the video picture: fractions of its width and height, from the upper left corner. */
export type Point = { x: number; y: number };

export type GreenLayout = {
  holeId: string;
  holeNumber: number;
  courseName: string;
  /** Where the robot puts the ball. */
  tee: Point;
  cup: Point;
  /** How the green leans sideways: above 0 the ball drifts to the right. */
  slope: number;
};

/** What the camera over a green sees at this moment. */
export type GreenPicture = {
  layout: GreenLayout;
  /** On the green's own board. Without one there is no board: the app lays its own there. */
  playerName?: string;
  /** Where the robot points, from -100 (far right) over 0 (straight up) to 100 (far left). */
  aim: number;
  /** From 0 to 100. */
  force: number;
  /** Present from the swing, a moment before the ball starts, until the next ball is on the tee. Times are those of Date.now(). */
  putt?: { startedAt: number; path: readonly (Point & { atMs: number })[] };
  result?: { type: PuttResultTypeLocal; points: number };
};

export type VideoSettings = {
  /** Who makes the offer when a phone and a hole's computer meet. */
  offerFrom: 'client' | 'hole';
  /** The picture stands still. */
  stall: boolean;
  /** False: no simulated hole, so that a test can play its computer. */
  simulated: boolean;
  /** Every frame tells when it was drawn. */
  timeCode: boolean;
};

export type SignallingMessage = { method: string; payload: unknown };

/** A place at the signalling hub, taken from inside this process. */
export type SignallingSeat = {
  peerId: string;
  join(channel: string): void;
  leave(channel: string): void;
  /** To `peerId` as in the hub's own messages; the receiver finds the sender's id there instead. */
  relaySessionDescription(message: { peerId: string; channel: string; session_description: unknown }): void;
  relayIceCandidate(message: { peerId: string; channel: string; ice_candidate: unknown }): void;
  close(): void;
};

export type HoleVideoHost = {
  /** Cheap enough to be asked for every frame. None for a channel that no green has. */
  look(channel: string): GreenPicture | undefined;
  settings(channel: string): VideoSettings;
  /** Takes a seat as a hole's computer; `receive` gets what a hub client would be sent. */
  sit(receive: (message: SignallingMessage) => void): SignallingSeat;
};

/** The simulated computers of all holes. */
export type HoleVideo = {
  /** Phones came to a green's channel or left it: with none left, nothing needs to be drawn. */
  viewersChanged(channel: string, phones: number): void;
  /** Leaves with the old peer and comes back as a new one. */
  replacePeer(channel: string): void;
  /** Settings may have changed: `simulated` decides whether a computer sits at the channel at all. */
  settingsChanged(channel: string): void;
  stop(): void;
};

export type StartHoleVideo = (host: HoleVideoHost) => HoleVideo;
