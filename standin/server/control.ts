import type { Backend } from '../Backend';
import type { World } from '../world/World';
import type { Hub } from './Hub';
import { isRecord, number, record, text } from './input';
import { mergePatch } from './mergePatch';
import { createRouter, Problem, type Routes } from './router';

function hubOf(backend: Backend, name: unknown): Hub {
  const hub = Object.values(backend.hubs).find((one) => one.name === name);
  if (!hub) throw new Problem(400, `The hub must be one of ${Object.keys(backend.hubs).join(', ')}`);
  return hub;
}

/** The world with the users also where `dataStates` refers to them. */
function readState({ world }: Backend) {
  const dataStates = Object.entries(world.dataStates).map(([id, state]) => [
    id,
    { ...state, user: world.users[id] },
  ]);
  return { ...world, dataStates: Object.fromEntries(dataStates) };
}

/** Others see a player's name in another place, so a patch that gives only the one means both. */
function patchUser({ users }: World, id: string, change: unknown) {
  mergePatch(users, { [id]: change });
  const { username, userDisplay } = record(change);
  if (username && userDisplay === undefined) mergePatch(users, { [id]: { userDisplay: { id, username } } });
}

function patchState({ world }: Backend, patch: Record<string, unknown>) {
  const { users, dataStates, ...others } = patch;
  mergePatch(world, others);
  for (const [id, change] of Object.entries(record(users))) patchUser(world, id, change);
  for (const [id, change] of Object.entries(record(dataStates))) {
    if (!isRecord(change)) mergePatch(world.dataStates, { [id]: change });
    else {
      const { user, ...state } = change;
      mergePatch(world.dataStates, { [id]: state });
      if (isRecord(user)) patchUser(world, id, user);
    }
  }
  // All records of a kind may be removed at once; the kind itself stays.
  for (const kind of Object.keys(patch)) if (patch[kind] === null) mergePatch(world, { [kind]: {} });
  // Records patched in are found by their key, so they may leave out their id.
  for (const records of [world.users, world.courses, world.rounds, world.holes, world.notifications]) {
    for (const [id, item] of Object.entries(records)) item.id ??= id;
  }
}

const troubles = ({ backend, body }: { backend: Backend; body: unknown }) => {
  const change = record(body);
  const hub = hubOf(backend, change.hub);
  const { refuse, closeDelayMs, delayMs, rejectMethod, silent, drop } = change;
  if (typeof refuse === 'boolean' || typeof refuse === 'number') hub.troubles.refuse = refuse;
  if (closeDelayMs !== undefined) hub.troubles.closeDelayMs = number(closeDelayMs);
  if (delayMs !== undefined) hub.troubles.delayMs = number(delayMs);
  if (rejectMethod !== undefined) hub.troubles.rejectMethod = text(rejectMethod);
  if (silent !== undefined) hub.troubles.silent = silent === true;
  if (drop) hub.drop();
  return hub.troubles;
};

const routes: Routes = {
  'POST /_standin/reset': ({ backend, body }) => {
    const world = record(body).world ?? 'demo';
    if (world !== 'demo' && world !== 'empty')
      throw new Problem(400, 'The world is either "demo" or "empty"');
    backend.reset(world);
    return {};
  },
  'GET /_standin/log': ({ backend, query }) => backend.log.since(Number(query.get('since')) || 0),
  'GET /_standin/state': ({ backend }) => readState(backend),
  'PATCH /_standin/state': ({ backend, body }) => {
    if (!isRecord(body)) throw new Problem(400, 'The patch must be an object');
    patchState(backend, body);
    return readState(backend);
  },
  'POST /_standin/rules': ({ backend, body }) => backend.rules.add(body),
  'POST /_standin/release': ({ backend, body }) => backend.rules.release(text(record(body).id)),
  'DELETE /_standin/rules': ({ backend }) => {
    backend.rules.clear();
    return {};
  },
  'POST /_standin/push': ({ backend, body }) => {
    const { hub, method, args, userId, connectionId, group } = record(body);
    if (!text(method)) throw new Problem(400, 'The method is missing');
    const receivers = [...hubOf(backend, hub).clients].filter(
      (client) =>
        (userId == null || client.userId === userId) &&
        (connectionId == null || client.id === connectionId) &&
        (group == null || client.groups.has(text(group))),
    );
    for (const client of receivers) client.push(text(method), Array.isArray(args) ? args : []);
    return { sent: receivers.length };
  },
  'POST /_standin/hubs': troubles,
  'GET /_standin/connections': ({ backend }) =>
    Object.values(backend.hubs).flatMap((hub) =>
      [...hub.clients].map(({ id, userId, groups }) => ({
        hub: hub.name,
        connectionId: id,
        userId,
        groups: [...groups],
      })),
    ),
  'POST /_standin/clock': ({ backend, body }) => {
    backend.clock.offsetMs = number(record(body).offsetMs);
    return { now: backend.clock.iso() };
  },
  'POST /_standin/video': ({ backend, body }) => {
    const { channel, offerFrom, replacePeer, stall, simulated, timeCode } = record(body);
    if (!text(channel)) throw new Problem(400, 'The channel is missing');
    backend.signalling.change(text(channel), {
      ...((offerFrom === 'client' || offerFrom === 'hole') && { offerFrom }),
      ...(typeof stall === 'boolean' && { stall }),
      ...(typeof simulated === 'boolean' && { simulated }),
      ...(typeof timeCode === 'boolean' && { timeCode }),
    });
    if (replacePeer) backend.holeVideo?.replacePeer(text(channel));
    return backend.signalling.settingsOf(text(channel));
  },
  'POST /_standin/rival': ({ backend, body }) => {
    const { answer, starts, resignsAtHole } = record(body);
    const known = (['accept', 'decline', 'none'] as const).find((one) => one === answer);
    if (answer !== undefined && !known) throw new Problem(400, 'The answer is "accept", "decline" or "none"');
    backend.matches.planRival({
      answer: known,
      starts: starts === true,
      resignsAtHole: typeof resignsAtHole === 'number' ? resignsAtHole : undefined,
    });
    return {};
  },
  'POST /_standin/streams': ({ backend, body }) => {
    const { camera, drop } = record(body);
    if (drop !== true) throw new Problem(400, 'Running streams can only be dropped');
    return { dropped: backend.streams.drop(text(camera)) };
  },
  'POST /_standin/robots': ({ backend, body }) => {
    const { robotId, auto } = record(body);
    if (!text(robotId) || typeof auto !== 'boolean') throw new Problem(400, 'A robotId and auto are needed');
    backend.rounds.setAuto(text(robotId), auto);
    return {};
  },
};

export const controlRoute = createRouter(routes);
