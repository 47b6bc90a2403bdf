import { createRouter } from '../server/router';
import { accountRoutes } from './account';
import { chatRoutes } from './chat';
import { cosmeticsRoutes } from './cosmetics';
import { courseRoutes } from './courses';
import { friendsRoutes } from './friends';
import { inventoryRoutes } from './inventory';
import { leaderboardsRoutes } from './leaderboards';
import { leaguesRoutes } from './leagues';
import { matchesRoutes } from './matches';
import { notificationsRoutes } from './notifications';
import { pictureRoutes } from './pictures';
import { prizeDrawsRoutes } from './prizeDraws';
import { prizeShopRoutes } from './prizeShop';
import { productsRoutes } from './products';
import { progressRoutes } from './progress';
import { referralsRoutes } from './referrals';
import { replaysRoutes } from './replays';
import { rewardsRoutes } from './rewards';
import { roundRoutes } from './rounds';
import { sessionRoutes } from './session';
import { statusRoutes } from './status';
import { tournamentsRoutes } from './tournaments';
import { usersRoutes } from './users';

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
  accountRoutes,
  cosmeticsRoutes,
  friendsRoutes,
  inventoryRoutes,
  leaderboardsRoutes,
  leaguesRoutes,
  matchesRoutes,
  notificationsRoutes,
  prizeDrawsRoutes,
  prizeShopRoutes,
  productsRoutes,
  progressRoutes,
  referralsRoutes,
  replaysRoutes,
  rewardsRoutes,
  tournamentsRoutes,
  usersRoutes,
  statusRoutes,
  sessionRoutes,
  courseRoutes,
  roundRoutes,
  chatRoutes,
  pictureRoutes,
);
