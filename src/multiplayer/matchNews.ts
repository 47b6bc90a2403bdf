import { AppEventBus, MultiplayerHubEventType } from '@/domain/AppEventBus';
import type { MultiplayerHubEvents } from '@/domain/records/hubs';

const KEPT = [
  'broadcastMatchUpdateV2',
  'broadcastMatchCancelledv2',
  'broadcastMatchRequestDeclined',
] as const;

type MatchNews = {
  [Kind in (typeof KEPT)[number]]: { kind: Kind; payload: MultiplayerHubEvents[Kind] };
}[(typeof KEPT)[number]];

let kept: MatchNews[] = [];
let ends: (() => void)[] = [];

/**
 * Matchmaking takes a moment to open, and an opponent may be found, or decline, by then. Call this before the match is
 * asked for: matchmaking takes what the hub has told since.
 */
export function keepMatchNews() {
  takeMatchNews();
  ends = KEPT.map((kind) =>
    AppEventBus.on(MultiplayerHubEventType[kind], (payload) => {
      kept.push({ kind, payload } as MatchNews);
    }),
  );
}

/** What was heard meanwhile, oldest first. From here on the caller listens for itself. */
export function takeMatchNews() {
  const news = kept;
  for (const end of ends) end();
  [kept, ends] = [[], []];
  return news;
}
