import {
  ChatGiftAnimationPositionLocal,
  ChatGiftAnimationTypeLocal,
  CosmeticTypeLocal,
  PredefinedChatMessageTypeLocal,
} from '@/domain/LocalEnums';
import type { ChatGift, PredefinedChatMessage } from '@/domain/records/chat';
import type { ChatGiftMessageView } from '@/domain/records/hubs';
import type { Badge, Cosmetic, Country, LanguageCode } from '@/domain/records/user';
import type { Tools } from './buildWorld';
import { guid } from './guid';
import { playerId, playerNames } from './players';
import type { Records, World } from './World';

type Friendship = { userId: string; friendUserId: string; befriendedDate: string };

export type StoredGift = ChatGift &
  Pick<ChatGiftMessageView, 'animationType' | 'animationPosition' | 'animationUrl'>;

/** What players are to each other, wear and say. */
export type Community = {
  countries: Records<Country>;
  languages: Records<LanguageCode>;
  /** `userId` follows `friendUserId`. */
  friendships: Records<Friendship>;
  badges: Records<Badge>;
  cosmetics: Records<Cosmetic>;
  /** What each player owns of the two. */
  wardrobes: Records<{ badgeIds: string[]; cosmeticIds: string[] }>;
  chatGifts: Records<StoredGift>;
  predefinedChatMessages: Records<PredefinedChatMessage>;
};

export const emptyCommunity = (): Community => ({
  countries: {},
  languages: {},
  friendships: {},
  badges: {},
  cosmetics: {},
  wardrobes: {},
  chatGifts: {},
  predefinedChatMessages: {},
});

export const friendshipId = (userId: string, friendUserId: string) => `${userId}:${friendUserId}`;

export function wardrobeOf(world: World, userId: string) {
  world.wardrobes[userId] ??= { badgeIds: [], cosmeticIds: [] };
  return world.wardrobes[userId];
}

const COUNTRIES = [
  ['US', 'United States', '🇺🇸'],
  ['CA', 'Canada', '🇨🇦'],
  ['GB', 'United Kingdom', '🇬🇧'],
  ['DE', 'Germany', '🇩🇪'],
  ['JP', 'Japan', '🇯🇵'],
  ['AU', 'Australia', '🇦🇺'],
] as const;

const LANGUAGES = [
  ['en', 'English'],
  ['de', 'German'],
] as const;

const EFFECTS = ['ShimmerGold', 'PulseCyan', 'GreenGradient', 'BorderGradientVolcanic'];
/** For sale only: nobody has these yet. */
const NEW_EFFECTS = ['PurpleGradient', 'PinkGradient'];
const AVATARS = ['Fox', 'Owl', 'Otter', 'Hedgehog'];

const { GenericA, GenericB, GenericC, GenericD, Specific, Unknown } = ChatGiftAnimationTypeLocal;
const { Left, Middle, Right, CenterLarge, Random } = ChatGiftAnimationPositionLocal;

// Name, price, picture, how and where it appears, what it does.
const GIFTS = [
  ['Applause', 1, 'applause', GenericA, Left, null],
  ['Lucky Cap', 2, 'cap', GenericB, Middle, null],
  ['Golden Ball', 5, 'golden-ball', GenericC, Right, 'Drops a golden ball beside the green'],
  ['High Notes', 3, 'headphones', GenericD, Left, null],
  ['Token Rain', 8, 'tokens', Unknown, Random, null],
  ['Fireworks', 20, 'fireworks', Specific, CenterLarge, 'Lights up the sky'],
  ['Sparkler', 10, 'points', Specific, Right, 'A small firework of your own'],
] as const;
const SUGGESTED = 2;

const CHAT_LINES = ['Nice putt!', 'So close!', 'Go for it!', 'What a green!', 'Good luck!'];

export function buildCommunity(world: World, { clock, picture, baseUrl }: Tools) {
  for (const [countryCode, countryName, countryFlagEmoji] of COUNTRIES) {
    world.countries[countryCode] = { countryCode, countryName, countryFlagEmoji };
  }
  for (const [twoCharLanguageCode, commonEnglishName] of LANGUAGES) {
    world.languages[twoCharLanguageCode] = { twoCharLanguageCode, commonEnglishName };
  }
  [...EFFECTS, ...NEW_EFFECTS].forEach((data) => {
    const id = guid(`effect:${data}`);
    const displayName = data.replace(/(?<=[a-z])(?=[A-Z])/g, ' ');
    world.cosmetics[id] = { id, displayName, cosmeticType: CosmeticTypeLocal.TextEffect, data };
  });
  AVATARS.forEach((displayName, i) => {
    const id = guid(`avatar:${i}`);
    const data = picture('avatar', `avatar-${i}`);
    world.cosmetics[id] = { id, displayName, cosmeticType: CosmeticTypeLocal.AvatarImage, data };
  });
  GIFTS.forEach(([giftName, tokenCost, image, animationType, animationPosition, does], i) => {
    const id = guid(`gift:${giftName}`);
    world.chatGifts[id] = {
      id,
      giftName,
      tokenCost,
      imgUrl: picture('gift', image),
      actionDisplayDescription: does,
      suggested: i < SUGGESTED,
      animationType,
      animationPosition,
      animationUrl: animationType === Specific ? `${baseUrl}/animations/fireworks.json` : '',
    };
  });
  CHAT_LINES.forEach((message, displayOrder) => {
    const id = guid(`chat:${message}`);
    world.predefinedChatMessages[id] = {
      id,
      type: PredefinedChatMessageTypeLocal.Text,
      message,
      displayOrder,
    };
  });

  const players = playerNames.map(playerId);
  players.forEach((userId, i) => {
    // Everyone follows the next two, so that each has friends and followers.
    for (const step of [1, 2]) {
      const friendUserId = players[(i + step) % players.length] ?? userId;
      const befriendedDate = clock.iso();
      world.friendships[friendshipId(userId, friendUserId)] = { userId, friendUserId, befriendedDate };
    }
    world.wardrobes[userId] = {
      badgeIds: [],
      cosmeticIds: Object.values(world.cosmetics).flatMap(({ id, data }) =>
        NEW_EFFECTS.includes(data ?? '') ? [] : [id],
      ),
    };
  });
}
