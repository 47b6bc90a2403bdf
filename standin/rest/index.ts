import { createRouter } from '../server/router';
import { chatRoutes } from './chat';
import { courseRoutes } from './courses';
import { leaderboardRoutes } from './leaderboards';
import { multiplayerRoutes } from './matches';
import { peopleRoutes } from './people';
import { pictureRoutes } from './pictures';
import { prizeRoutes } from './prizes';
import { roundRoutes } from './rounds';
import { sessionRoutes } from './session';
import { statusRoutes } from './status';

// To add an endpoint, write a line in a table of this folder, and name a new table here:
//
//   'GET /user-friends/friends/:userId': ({ backend, params }) => friendsOf(backend.world, params.userId),
//
// What a handler returns is sent as JSON with status 200; nothing returned is an empty body. `new Reply(status,
// body)` sends another status, and `throw new Problem(400, message, errorCode)` an error as the client expects it.
// `userId` is who asks: a route needs a bearer token unless its handler is wrapped in `open`. Take values from
// `body` with the readers of server/input.ts. Records live in `backend.world` (world/World.ts), where a new kind
// is one more member; balances change through world/wallet.ts, so that all screens agree.
export const route = createRouter(
  statusRoutes,
  sessionRoutes,
  courseRoutes,
  roundRoutes,
  peopleRoutes,
  leaderboardRoutes,
  prizeRoutes,
  multiplayerRoutes,
  chatRoutes,
  pictureRoutes,
);
