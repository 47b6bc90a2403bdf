import { startStandin } from '@standin/startStandin';
import { act } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type { UserDTO } from '@/domain/records/user';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';

jest.setTimeout(60_000);

/** The stand-in backend on a port of its own, with a player signed in to it, for tests over real sockets. */
export async function startLiveBackend() {
  const { backend, url, stop } = await startStandin();
  Object.assign(EndpointConfig, {
    API: url,
    SIGNALR: url,
    SIGNALING_SERVER: `${url}/hubs/webrtc-signalling`,
    ICE_SERVERS: [],
  });
  const userId = Object.keys(backend.world.users)[0] ?? '';
  StorageHelper.setToken(backend.tokens.issue(userId));

  type HubName = keyof typeof backend.hubs;
  return {
    backend,
    userId,
    async stop() {
      // A hub that a test left running would try to come back for minutes, and keep the run from ending.
      await HubConnectionManager.getInstance().stopAllConnections();
      await stop();
    },
    /** What a hub was asked to do, as `[method, ...arguments]` in order. */
    calls: (hub: HubName, since = 0) =>
      backend.log
        .since(since)
        .flatMap((entry) =>
          entry.kind === 'hub' && entry.hub === hub && entry.event === 'invoke'
            ? [[entry.method, ...(entry.args ?? [])]]
            : [],
        ),
    logLength: () => backend.log.since(0).length,
    push(hub: HubName, method: string, ...args: unknown[]) {
      for (const client of backend.hubs[hub].clients) client.push(method, args);
    },
  };
}

/** Signs the player in, changed as told, so that the backend and this phone know the same. */
export async function signInAs(
  { backend, userId }: Awaited<ReturnType<typeof startLiveBackend>>,
  fields: Partial<UserDTO> = {},
) {
  const user = backend.world.users[userId];
  if (!user) throw new Error('There is no player');
  Object.assign(user, fields);
  StorageHelper.setUser(user);
  act(() => setUser(user));
  await act(() => getUserDataState());
}
