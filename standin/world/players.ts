import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { DeviceInfo, UserDisplay } from '@/domain/records/user';
import { DAY } from '../server/Clock';
import { text } from '../server/input';
import type { Tools } from './buildWorld';
import { guid } from './guid';
import { progressionAt } from './progression';
import type { StoredUser, World } from './World';

// Name, country, experience, text effect of the name.
const PLAYERS = [
  ['BirdieBea', 'US', 142, 'ShimmerGold'],
  ['Putterfly', 'CA', 118, 'PulseCyan'],
  ['GreenThumb', 'GB', 96, 'GreenGradient'],
  ['HoleInJuan', 'US', 81, 'BorderGradientVolcanic'],
  ['SandyTrap', 'AU', 64, 'None'],
  ['FairwayFay', 'DE', 52, 'PinkGradient'],
  ['LuckyLie', 'JP', 39, 'None'],
  ['MulliganMo', 'CA', 27, 'PurpleGradient'],
  ['TeaForTee', 'GB', 15, 'None'],
  ['WindyWedge', 'US', 6, 'None'],
] as const;

export const playerId = (name: (typeof PLAYERS)[number][0]) => guid(`user:${name}`);
export const playerNames = PLAYERS.map(([name]) => name);
export const playerIds = playerNames.map(playerId);

type NewUser = Partial<StoredUser> & { id: string; username: string };

function addUser(
  world: World,
  { clock }: Pick<Tools, 'clock'>,
  user: NewUser,
  balance = { tokens: 60, points: 250, totalXP: 0 },
) {
  const display: UserDisplay = { id: user.id, username: user.username };
  const stored: StoredUser = {
    usernameSetCount: 0,
    hasSelectedUsername: false,
    hasSelectedCountry: false,
    countryCode: 'US',
    verified: false,
    email: '',
    languageCode: 'en',
    locale: 'en-US',
    userRoles: [],
    completedTutorials: [],
    userDisplay: display,
    dateCreated: clock.iso(),
    isPrizeDrawTutorialComplete: false,
    guest: true,
    ...user,
  };
  world.users[user.id] = stored;
  world.dataStates[user.id] = {
    userPoints: balance.points,
    userCurrency: { currentTotal: balance.tokens },
    userLevel: progressionAt(world, balance.totalXP).currentLevel?.levelNumber ?? 1,
    totalXP: balance.totalXP,
  };
  world.freePlays[user.id] = {
    currentFreePlaysCount: 3,
    freeplayCapacity: 5,
    isEligibleForNextBonus: true,
    nextAwardDate: clock.iso(DAY / 6),
  };
  return stored;
}

const CROWD_SIZE = 140;

/** Of each holed putt. */
const USUAL_POINTS = 150;
/** Whom the experience of so many holed putts belongs to has played for a while. */
const joinedBefore = (totalXP: number) => -(totalXP + 30) * DAY;

/** They make the leaderboards long, with most of them above the players of the tests. */
function addCrowd(world: World, tools: Tools) {
  for (let i = 0; i < CROWD_SIZE; i++) {
    const username = `Golfer${100 + i}`;
    const totalXP = 633 - 4 * i;
    addUser(
      world,
      tools,
      {
        id: guid(`user:${username}`),
        username,
        hasSelectedUsername: true,
        usernameSetCount: 1,
        guest: false,
        dateCreated: tools.clock.iso(joinedBefore(totalXP)),
      },
      { tokens: 60, points: totalXP * USUAL_POINTS, totalXP },
    );
  }
}

/** A new device gets a new guest, who speaks the device's language. */
export function addGuest(world: World, tools: Pick<Tools, 'clock'>, id: string, device: Partial<DeviceInfo>) {
  const locale = text(device.languageCode) || 'en-US';
  const number = 1000 + (Number.parseInt(id.slice(0, 6), 16) % 9000);
  return addUser(world, tools, {
    id,
    username: `Guest${number}`,
    countryCode: text(device.countryCode) || 'US',
    languageCode: locale.slice(0, 2).toLowerCase(),
    locale,
  });
}

export function buildPlayers(world: World, tools: Tools) {
  const badges = Object.values(world.badges);
  PLAYERS.forEach(([username, countryCode, totalXP, textEffectType], i) => {
    const id = playerId(username);
    addUser(
      world,
      tools,
      {
        id,
        username,
        countryCode,
        usernameSetCount: 1,
        hasSelectedUsername: true,
        hasSelectedCountry: true,
        verified: true,
        userRoles: ['VerifiedUser'],
        email: `${username.toLowerCase()}@example.com`,
        completedTutorials: [UserTutorialEnumLocal.Gameplay, UserTutorialEnumLocal.PrizeDraw],
        isPrizeDrawTutorialComplete: true,
        guest: false,
        dateCreated: tools.clock.iso(joinedBefore(totalXP)),
        userToken: guid(`token:${username}`),
        userDisplay: {
          id,
          username,
          badge: badges.slice(0, 3)[i / 3] ?? null,
          cosmeticTypeAndCosmeticDataDict: {
            avatarImage: { id: guid(`avatar:${i}`), imageUrl: tools.picture('avatar', `avatar-${i}`) },
            textEffect: { id: guid(`effect:${textEffectType}`), textEffectType },
          },
        },
      },
      { tokens: 400 - 35 * i, points: totalXP * USUAL_POINTS, totalXP },
    );
  });
  addCrowd(world, tools);
}

const MOODS = ['Swift', 'Mellow', 'Sunny', 'Quiet', 'Bold', 'Merry', 'Nimble', 'Rusty', 'Cosy', 'Plucky'];
const SHOTS = ['Pitch', 'Chip', 'Slice', 'Hook'];

/** Somebody to compete with, who does nothing else; different for each group and number. */
export function addRival(world: World, tools: Tools, group: number, number: number) {
  const username = `${MOODS[number]}${SHOTS[group]}`;
  const id = guid(`user:${username}`);
  const imageUrl = tools.picture('avatar', `avatar-${group + number}`);
  const totalXP = 60 + 5 * group - 4 * number;
  addUser(
    world,
    tools,
    {
      id,
      username,
      usernameSetCount: 1,
      hasSelectedUsername: true,
      guest: false,
      dateCreated: tools.clock.iso(joinedBefore(totalXP)),
      userDisplay: { id, username, cosmeticTypeAndCosmeticDataDict: { avatarImage: { id, imageUrl } } },
    },
    { tokens: 0, points: totalXP * USUAL_POINTS, totalXP },
  );
  return id;
}
