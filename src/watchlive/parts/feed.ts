import { NodePlayerStatusTypes } from '@/platform/NodePlayerStatusTypes';
import type { FeedState } from '../watch/watchLiveReducer';

const { Connection_Success, Buffering, Buffered_Playing, Dimensions_Received } = NodePlayerStatusTypes;
const GOOD: readonly NodePlayerStatusTypes[] = [
  Connection_Success,
  Buffering,
  Buffered_Playing,
  Dimensions_Received,
];

/** What a code of the player makes of the picture; `waiting` is read once a picture was lost. */
export function nextFeed(feed: FeedState, code: NodePlayerStatusTypes, waiting: string): FeedState {
  const isGood = GOOD.includes(code);
  if (isGood === feed.connected) return feed;
  if (!isGood) return { ...feed, connected: false, message: waiting };
  return { initialized: true, connected: true, message: feed.initialized ? feed.message : '' };
}
