import { HoleCountEnumLocal, MultiplayerTypeLocal, WatchCamProviderTypeLocal } from '@/domain/LocalEnums';
import type { Clock } from '../server/Clock';
import { buildBadgeOwners, buildBadges } from './badges';
import { buildBelongings } from './belongings';
import { buildCareers } from './careers';
import { buildCommunity, emptyCommunity } from './community';
import { buildCourses } from './courses';
import { buildLeagues, emptyLeagues } from './leagues';
import { buildPlayers } from './players';
import { buildPrizes, tokens } from './prizes';
import { buildRewards, emptyRewards } from './rewards';
import { buildTexts } from './texts';
import type { World } from './World';

/** What the builders need to date their records and to name the pictures that this backend draws. */
export type Tools = { clock: Clock; baseUrl: string; picture: (kind: string, name: string) => string };

export type WorldName = 'demo' | 'empty';

/** A world without people or courses, in which a new device can still sign in. */
function buildEmptyWorld({ picture, baseUrl, clock }: Tools): World {
  const progressionLevels = Array.from({ length: 50 }, (_, i) => [
    String(i + 1),
    {
      levelNumber: i + 1,
      // One unit of experience is one holed putt.
      totalXPNeeded: (i * (i + 3)) / 2,
      prizes: i ? [tokens(i % 5 === 0 ? 50 : 10, picture)] : [],
    },
  ]);
  return {
    ...emptyCommunity(),
    ...emptyRewards(),
    ...emptyLeagues(clock),
    vitalStats: { maintenanceMode: false, apiHealthy: true, dbHealthy: true, message: '' },
    appConfig: {
      iceServers: [],
      forceUpdateMinVersion: '1.0.0',
      requestTrackingPermission: false,
      useMAS: true,
      watchCamProviderType: WatchCamProviderTypeLocal.RTMP,
      // Browsers play no RTMP, but the same stream over HTTP.
      prefixUrlForRTMPStream: `${baseUrl}/live`,
      userReplaysEnabled: true,
      allowUserLanguageChange: true,
      showMultiplayer: true,
      allowedMultiplayerHoleCounts: [HoleCountEnumLocal.Two, HoleCountEnumLocal.Four],
      allowedMultiplayerTypes: [MultiplayerTypeLocal.PvP, MultiplayerTypeLocal.Friend],
      showTournamentRulesCourseSelect: true,
      showTournamentRulesCourseProfile: true,
      showTournamentRulesCourseInfo: true,
    },
    texts: buildTexts(),
    users: {},
    careers: {},
    dataStates: {},
    freePlays: {},
    inventories: {},
    notifications: {},
    courseTabs: {},
    courses: {},
    chats: {},
    courseCrowds: {},
    holes: {},
    instantWins: {},
    tournaments: {},
    robots: {},
    prizes: {},
    userPrizes: {},
    progressionLevels: Object.fromEntries(progressionLevels),
    rounds: {},
    roundResults: {},
    continueOffers: {},
    replays: {},
  };
}

export function buildWorld(name: WorldName, tools: Tools): World {
  const world = buildEmptyWorld(tools);
  if (name === 'empty') return world;
  buildBadges(world, tools);
  buildCommunity(world, tools);
  buildPrizes(world, tools);
  buildPlayers(world, tools);
  buildCourses(world, tools);
  buildRewards(world, tools);
  buildLeagues(world, tools);
  buildBelongings(world, tools);
  buildCareers(world, tools);
  buildBadgeOwners(world);
  return world;
}
