/*
 * Lists the app's sounds, each with its audio file, the setting that mutes it and, for in-game
 * effects, a category. Callers can take a sound by its id from `Sounds`, or let `GetRandomSound`
 * pick one of a category so that repeated events vary. Three small builders fix the muting type,
 * so an entry names only what differs.
 */
import { type CodeOf, named } from '@/domain/named';

/** Which of the player's two mute switches silences a sound. */
export const MutingType = { Nav: 'MuteNav', Music: 'Music', InGame: 'MuteInGame' } as const;
/**
 * The union of the values, not of the keys: 'MuteNav' fits, 'Nav' does not.
 */
export type MutingType = (typeof MutingType)[keyof typeof MutingType];

/**
 * The codes have a gap after 4, so they cannot serve as positions in a list.
 */
export const SoundCategories = named({
  Success: 0,
  Failure: 1,
  Putt: 2,
  GolfballInHole: 3,
  TimeOut: 4,
  UpNext: 7,
  Alert: 8,
  PurchaseSuccess: 9,
});
export type SoundCategories = CodeOf<typeof SoundCategories>;

/**
 * Each key equals its value, which is why the type below can be taken from the keys and still fit
 * the values.
 */
export const SoundId = {
  Alert: 'Alert',
  PurchaseSuccess: 'PurchaseSuccess',
  UpNext: 'UpNext',
  Putt: 'Putt',
  PuttLight: 'PuttLight',
  PuttMedium: 'PuttMedium',
  PuttHeavy: 'PuttHeavy',
  GoalTada: 'GoalTada',
  GoalChime: 'GoalChime',
  GoalJackpot: 'GoalJackpot',
  BallInHole: 'BallInHole',
  BallInHole2: 'BallInHole2',
  BallInHole3: 'BallInHole3',
  FailureShort: 'FailureShort',
  FailureMedium: 'FailureMedium',
  PuuuuTrill: 'PuuuuTrill',
  FailureNegative: 'FailureNegative',
  Timeout: 'Timeout',
  BrowsingMusic: 'BrowsingMusic',
  WaitingForMatch: 'WaitingForMatch',
  ChangeSubTab: 'ChangeSubTab',
  TabClick: 'TabClick',
  RoundStart: 'RoundStart',
  MatchmakingStart: 'MatchmakingStart',
  MatchmakingSwoosh: 'MatchmakingSwoosh',
  MatchStarting: 'MatchStarting',
  ClaimReward: 'ClaimReward',
  InGameMusic: 'InGameMusic',
} as const;
export type SoundId = keyof typeof SoundId;

/**
 * `source` is the number React Native gives for a required asset. Without a `category` a sound can
 * be had only by its id.
 */
export type Sound = { id: SoundId; source: number; category?: SoundCategories; mutingType: MutingType };

/**
 * The only builder that sets a category, so navigation sounds and music never come out of
 * `GetRandomSound`.
 */
const inGame = (id: SoundId, category: SoundCategories, source: number): Sound => ({
  id,
  source,
  category,
  mutingType: MutingType.InGame,
});
const nav = (id: SoundId, source: number): Sound => ({ id, source, mutingType: MutingType.Nav });
const music = (id: SoundId, source: number): Sound => ({ id, source, mutingType: MutingType.Music });

const { Success, Failure, Putt, GolfballInHole, TimeOut, UpNext, Alert, PurchaseSuccess } = SoundCategories;

/**
 * The Record type makes the compiler ask for an entry for every `SoundId`. It does not check that
 * the id passed to a builder matches the key, so keep the two alike. The paths must stay literal
 * strings, because Metro resolves them when it bundles.
 */
export const Sounds: Readonly<Record<SoundId, Sound>> = {
  Alert: inGame('Alert', Alert, require('../assets/sounds/alert.m4a')),
  PurchaseSuccess: inGame(
    'PurchaseSuccess',
    PurchaseSuccess,
    require('../assets/sounds/purchase_success.m4a'),
  ),
  UpNext: inGame('UpNext', UpNext, require('../assets/sounds/up_next.m4a')),
  Putt: inGame('Putt', Putt, require('../assets/sounds/putt_original.m4a')),
  PuttLight: inGame('PuttLight', Putt, require('../assets/sounds/putt_light.m4a')),
  PuttMedium: inGame('PuttMedium', Putt, require('../assets/sounds/putt_medium.m4a')),
  PuttHeavy: inGame('PuttHeavy', Putt, require('../assets/sounds/putt_heavy.m4a')),
  GoalTada: inGame('GoalTada', Success, require('../assets/sounds/goal_tada.m4a')),
  GoalChime: inGame('GoalChime', Success, require('../assets/sounds/goal_chime.m4a')),
  GoalJackpot: inGame('GoalJackpot', Success, require('../assets/sounds/goal_jackpot.m4a')),
  BallInHole: inGame('BallInHole', GolfballInHole, require('../assets/sounds/golfball_original.m4a')),
  BallInHole2: inGame('BallInHole2', GolfballInHole, require('../assets/sounds/golfball_2.m4a')),
  BallInHole3: inGame('BallInHole3', GolfballInHole, require('../assets/sounds/golfball_3.m4a')),
  FailureShort: inGame('FailureShort', Failure, require('../assets/sounds/result_bad_short.m4a')),
  FailureMedium: inGame('FailureMedium', Failure, require('../assets/sounds/result_bad_1.m4a')),
  PuuuuTrill: inGame('PuuuuTrill', Failure, require('../assets/sounds/result_bad_2.m4a')),
  FailureNegative: inGame('FailureNegative', Failure, require('../assets/sounds/result_bad_negative.m4a')),
  Timeout: inGame('Timeout', TimeOut, require('../assets/sounds/result_bad_out_of_time.m4a')),
  BrowsingMusic: music('BrowsingMusic', require('../assets/sounds/browsing_music.m4a')),
  WaitingForMatch: music('WaitingForMatch', require('../assets/sounds/waiting_for_match.m4a')),
  ChangeSubTab: nav('ChangeSubTab', require('../assets/sounds/change_subtab.m4a')),
  TabClick: nav('TabClick', require('../assets/sounds/tab_click.m4a')),
  RoundStart: nav('RoundStart', require('../assets/sounds/round_start.m4a')),
  MatchmakingStart: nav('MatchmakingStart', require('../assets/sounds/matchmaking_start.m4a')),
  MatchmakingSwoosh: nav('MatchmakingSwoosh', require('../assets/sounds/opponent_found.m4a')),
  MatchStarting: nav('MatchStarting', require('../assets/sounds/match_starting.m4a')),
  ClaimReward: nav('ClaimReward', require('../assets/sounds/claim_reward.m4a')),
  InGameMusic: music('InGameMusic', require('../assets/sounds/in_game_music.m4a')),
};

/** One of a category's sounds; its first and its last come half as often as the others. */
export function GetRandomSound(category: SoundCategories): Sound {
  // Compared strictly, so category 0 does not match sounds whose category is undefined.
  const sounds = Object.values(Sounds).filter((sound) => sound.category === category);
  // With three sounds the random number is stretched to 0 up to 2 and rounded: below 0.5 gives the
  // first, from 0.5 to 1.5 the second, the rest the third, so 25, 50 and 25 percent. A category
  // with one sound always gives index 0.
  const sound = sounds[Math.round(Math.random() * (sounds.length - 1))];
  // With no match the list is empty, and whatever index comes out finds nothing.
  if (!sound) throw new Error(`No sound has the category ${category}`);
  return sound;
}
