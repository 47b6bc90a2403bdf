/*
 * Lists, names, hides and shares players' video replays, and finds one from a hole with an instant
 * win. The routes that change a replay first look it up by id and owner, so they only ever touch
 * the player's own.
 */
import { GeneralRewardTypeEnum } from '@/domain/LocalEnums';
import { record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import type { World } from '../world/World';
import { payReward } from './account';

/**
 * Somebody else's replay gets the same answer as one that does not exist.
 */
const ownReplay = (world: World, id: string | undefined, userId: string) => {
  const replay = world.replays[id ?? ''];
  return found(replay?.userId === userId ? replay : undefined, 'replay');
};

export const replaysRoutes: Routes = {
  'GET /user-video-replays/user/:userId': ({ backend, params }) =>
    Object.values(backend.world.replays).filter(
      (replay) => replay.userId === params.userId && replay.isSaved !== false,
    ),
  'PUT /user-video-replays/:replayId/save': ({ backend, params, body, userId }) => {
    const name = text(record(body).name);
    // Only whole words are matched, in any case, so a name with scrap in it passes.
    if (/\b(damn|crap)\b/i.test(name)) {
      throw new Problem(400, 'Please choose a kinder name.', 'UserVideoReplayService-SaveUserVideoReplay-3');
    }
    return Object.assign(ownReplay(backend.world, params.replayId, userId), { name, isSaved: true });
  },
  'PUT /user-video-replays/:replayId/remove': ({ backend, params, userId }) => {
    // The replay stays in the world and is only left out of the saved list.
    ownReplay(backend.world, params.replayId, userId).isSaved = false;
    return {};
  },
  'PUT /user-video-replays/:replayId/share': ({ backend: { world }, params, userId }) => {
    const replay = ownReplay(world, params.replayId, userId);
    // The flag limits the reward to the first share; sharing again changes nothing.
    if (!replay.hasBeenShared) payReward(world, userId, GeneralRewardTypeEnum.SharedReplay);
    replay.hasBeenShared = true;
    return {};
  },
  'GET /user-video-replays/latest-by-instant-wins': ({ backend: { world }, query }) => {
    // An unknown id gives undefined here, while a replay without a hole is compared as a string,
    // so the two never match.
    const holeIds = query.getAll('instantWinIds').map((id) => world.instantWins[id]?.holeId);
    const replays = Object.values(world.replays).filter((replay) => holeIds.includes(replay.holeId ?? ''));
    if (replays.length === 0) throw new Problem(404, 'Nobody has won here lately.');
    // Takes the last match in stored order and returns it as a list of one.
    return replays.reverse().slice(0, 1);
  },
};
