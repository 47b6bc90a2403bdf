/** @jest-environment node */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { EndpointConfig } from '@/domain/EndpointConfig';
import {
  CosmeticTypeLocal,
  ExtendRoundContinueDTOExtensionReasonLocal,
  GeneralRewardTypeEnum,
  GetProductsDTOSuggestionTypeLocal,
  HoleCountEnumLocal,
  IAARewardTypeLocal,
  LeaderboardFilterTypeEnumLocal,
  LeaderboardTypeLocal,
  MultiplayerConfigUserCountLocal,
  MultiplayerTypeLocal,
  NotificationTypeLocal,
  ProductTransactionTypeEnum,
  TimeFrameEnumLocal,
  UserChatBanDtoReasonLocal,
  UserTutorialEnumLocal,
} from '@/domain/LocalEnums';
import { AnalyticsAPI } from '@/services/AnalyticsAPI';
import { AppConfigAPI } from '@/services/AppConfigAPI';
import { AuthAPI } from '@/services/AuthAPI';
import { ChatGiftsAPI } from '@/services/ChatGiftsAPI';
import { ConsecutiveDayLoginRewardsAPI } from '@/services/ConsecutiveDayLoginRewardsAPI';
import { CountriesAPI } from '@/services/CountriesAPI';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { CoursesAPI } from '@/services/CoursesAPI';
import { CourseTabsAPI } from '@/services/CourseTabsAPI';
import { DevicesAPI } from '@/services/DevicesAPI';
import { EmailVerificationAPI } from '@/services/EmailVerificationAPI';
import { EventPromosAPI } from '@/services/EventPromosAPI';
import { FeedbackAPI } from '@/services/FeedbackAPI';
import type { FinalRequest } from '@/services/final';
import { GeneralRewardsAPI } from '@/services/GeneralRewardsAPI';
import { HealthCheckAPI } from '@/services/HealthCheckAPI';
import { IAARewardsAPI } from '@/services/IAARewardsAPI';
import { InventoryAPI } from '@/services/InventoryAPI';
import { IpAddressesAPI } from '@/services/IpAddressesAPI';
import { LanguageCodesAPI } from '@/services/LanguageCodesAPI';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { LeaguesAPI } from '@/services/LeaguesAPI';
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { MediaProvidersAPI } from '@/services/MediaProvidersAPI';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { MultiplayerMatchesAPI } from '@/services/MultiplayerMatchesAPI';
import { MultiplayerSummariesAPI } from '@/services/MultiplayerSummariesAPI';
import { NotificationAPI } from '@/services/NotificationAPI';
import { PendingProductsAPI } from '@/services/PendingProductsAPI';
import { PredefinedChatMessagesAPI } from '@/services/PredefinedChatMessagesAPI';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { ProductsAPI } from '@/services/ProductsAPI';
import { ProgressionLevelsAPI } from '@/services/ProgressionLevelsAPI';
import { PurchasablePrizesAPI } from '@/services/PurchasablePrizesAPI';
import { PushTokenAPI } from '@/services/PushTokenAPI';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { RoundContinuesAPI } from '@/services/RoundContinuesAPI';
import { RoundMetaDataAPI } from '@/services/RoundMetaDataAPI';
import { RoundsAPI } from '@/services/RoundsAPI';
import { ServerConfigAPI } from '@/services/ServerConfigAPI';
import { ServerTextAPI } from '@/services/ServerTextAPI';
import { StorageHelper } from '@/services/storage';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { UserAchievementsAPI } from '@/services/UserAchievementsAPI';
import { UserBadgesAPI } from '@/services/UserBadgesAPI';
import { UserChatBanAPI } from '@/services/UserChatBanAPI';
import { UserCosmeticsAPI } from '@/services/UserCosmeticsAPI';
import { UserDataStateAPI } from '@/services/UserDataStateAPI';
import { UserFriendsAPI } from '@/services/UserFriendsAPI';
import { UserIAARewardAPI } from '@/services/UserIAARewardAPI';
import { UserPrizeBoxesAPI } from '@/services/UserPrizeBoxesAPI';
import { UserPrizeDrawEntriesAPI } from '@/services/UserPrizeDrawEntriesAPI';
import { UserPrizesAPI } from '@/services/UserPrizesAPI';
import { UserProgressionsAPI } from '@/services/UserProgressionsAPI';
import { UserReferralsAPI } from '@/services/UserReferralsAPI';
import { UserRoundsAPI } from '@/services/UserRoundsAPI';
import { UsersAPI } from '@/services/UsersAPI';
import { UserVideoReplaysAPI } from '@/services/UserVideoReplaysAPI';
import { VitalStatsAPI } from '@/services/VitalStatsAPI';
import { channelOf } from '../round/Rounds';
import { startStandin } from '../startStandin';
import { courseId } from '../world/courses';
import { EMPTY_GUID, guid } from '../world/guid';
import { playerId } from '../world/players';
import { TICKET } from '../world/prizes';

/**
 * The ids are computed from readable names with the world's own helpers, so the table below can
 * write them into paths before any backend runs. A name changed in the world has to be changed
 * here too, or the calls ask for something that doesn't exist.
 */
const me = playerId('BirdieBea');
const friend = playerId('TeaForTee');
/**
 * The address that the login rows sign in with. Later rows send the token gained that way while
 * their paths name `me`, so address and id have to belong to the same user.
 */
const email = 'birdiebea@example.com';
const appName = 'VurezoVozo';
const meadow = courseId('Sunny Meadow');
const camera = guid('camera:Sunny Meadow');
const tab = guid('tab:Featured');
const tournament = guid('tournament:Champions Hill');
/**
 * The seed of this id contains another id, that of the first hole of the course. The replay set up
 * in beforeAll lies on the same hole, so the lookup of replays by instant win has something that
 * fits.
 */
const instantWin = guid(`instantwin:${guid('hole:Sunny Meadow:1')}`);
const channel = channelOf(guid('robot:Sunny Meadow'));
const gift = guid('gift:Applause');
const draw = guid('draw:Weekend Draw');
const badge = guid('badge:1');
const avatar = guid('avatar:1');
const watchedAd = guid('iaa:freeplay');

/**
 * These end up as plain numbers in the expected paths: Weekly as timeFrame=1, Global as
 * filterType=1, Friends as filterType=2, and CourseHoleInOnes as the 5 in the path of the latest
 * leader.
 */
const { Weekly } = TimeFrameEnumLocal;
const { Global, Friends } = LeaderboardFilterTypeEnumLocal;
const { CourseHoleInOnes } = LeaderboardTypeLocal;

const device = { deviceId: 'phone', publicIpAddress: '' };
/**
 * The constant assertion keeps 2 and the event name as literal types, which the typed parameter of
 * the service would otherwise not accept as plain number and string.
 */
const event = { eventName: 'Round_Started', payload: {}, gaUserProperties: {}, appPlatform: 2 } as const;
const pushToken = { token: 't', userId: me, os: 'ios', deviceId: 'phone', lastUpdateDate: '2026-01-01' };
/**
 * Sent unchanged by two rows, first to ask the price and then to start matchmaking. The same
 * object serves as argument and as expected body, so a service that altered or dropped a field on
 * the way would fail its row.
 */
const matchRequest = {
  config: {
    userCount: MultiplayerConfigUserCountLocal.TwoPlayers,
    holeCount: HoleCountEnumLocal.Two,
    multiplayerType: MultiplayerTypeLocal.PvP,
    isValid: true,
  },
  userId: me,
};
/**
 * The store id is the one that the product row looks up as well, and productId is derived from its
 * own seed. The whole object is expected on the wire, so a field added here is checked at once.
 */
const transaction = {
  appStoreProductId: 'tokens_50',
  productId: guid('product:50'),
  transactionReceipt: 'receipt',
  transactionId: 'order-1',
  transactionPlatform: 2,
  transactionType: ProductTransactionTypeEnum.InAppPurchase,
  localizedPrice: '$1.99',
  currency: 'USD',
  price: 1.99,
} as const;
/**
 * A range of twenty years around the present, so that the search for finished draws doesn't depend
 * on the day the tests run.
 */
const period = { startDate: '2020-01-01T00:00:00.000Z', endDate: '2040-01-01T00:00:00.000Z' };
const finishedDraws = { completedOnly: true, ...period };
const runningTournaments = { activeOnly: true, includeLeader: true } as const;
const start = { courseId: meadow, tournamentId: EMPTY_GUID };
/**
 * 'round' is not a generated id but the key under which beforeAll stores a finished round and its
 * offer. Rows that use this id rely on those entries.
 */
const extension = {
  roundId: 'round',
  extensionReason: ExtendRoundContinueDTOExtensionReasonLocal.TokenPurchase,
};
/**
 * The row that adds this friendship runs before the one that removes it with `formerFriend`, which
 * names the same pair. Swapping the rows would ask to remove a friendship that this table has not
 * yet made.
 */
const newFriend = {
  userId: me,
  friendUserId: friend,
  friendUsername: 'TeaForTee',
  befriendedDate: '2026-01-01',
};
const formerFriend = { friendUserId: friend, userId: me };
const newName = { newUsername: 'Bea', claimLastRound: false, claimReward: false };
const newAddress = { userId: me, emailAddress: email };
const emailCode = { token: '123456', emailAddress: email };
const feedback = { userId: me, comment: 'Great', rating: 5, lastRoundId: 'round' };
/**
 * The sender of this ban is `me`, who is given the Admin role at the end of beforeAll.
 */
const ban = {
  userId: friend,
  banExpire: '2026-01-01T00:00:00.000Z',
  reason: UserChatBanDtoReasonLocal.ManualBan,
  reasonPlainText: '',
};
/**
 * The gift, the course and the camera in the group name have to fit together: all of them come
 * from the same seeds as the constants above, and the camera is that of the same course.
 */
const chatGift = {
  chatGiftId: gift,
  courseId: meadow,
  userId: me,
  username: 'Bea',
  chatGroupName: `WatchCam:${camera}`,
};
const tickets = { userPrizeDrawTicketId: TICKET.id, quantity: 1, prizeDrawId: draw, userId: me };
/**
 * Only the prize boxes are left in. InventoryAPI turns the flags into the query in the order in
 * which they stand here, and the expected path is compared as one string, so reordering the fields
 * means changing the path too.
 */
const onlyBoxes = {
  excludeUserPrizeDrawTickets: true,
  excludeCourseTickets: true,
  excludePrizeBoxes: false,
  excludeBadges: true,
  excludeBoosts: true,
};
/**
 * The expected query carries these three in the same order, with the enum as its number:
 * suggestionType=1, tokensRequested=60, maxProductsCount=3.
 */
const products = {
  suggestionType: GetProductsDTOSuggestionTypeLocal.ClosestForRequestedTokens,
  tokensRequested: 60,
  maxProductsCount: 3,
};

// What each call puts on the wire: method, path with query, body. They run in this order, against one backend.
type Call = () => Promise<unknown> | FinalRequest<unknown>;

/**
 * Runs one service call to its end. Some services return a promise, others a FinalRequest that has
 * to be settled by its caller. The latter is recognised by its `settle` method and gets a callback
 * that answers false each time; a promise is returned untouched.
 */
const make = (call: Call) => {
  const request = call();
  return 'settle' in request ? request.settle(async () => false) : request;
};

/**
 * One row for each service operation: the call, then the method, path and body it has to put on
 * the wire. A row without a body expects null. Rows build on each other, so order matters: the
 * code is sent before it is verified, the round starts before its queue is joined, the friend is
 * added before being removed, and deleting the user comes last. Each key has to read exactly
 * `Service.operation`, since other tests look it up.
 */
const operations: Record<string, [call: Call, method: string, path: string, body?: unknown]> = {
  'AuthAPI.sendLoginVerificationCode': [
    () => AuthAPI.sendLoginVerificationCode({ emailAddress: email, appName }),
    'POST',
    '/auth/send-code',
    { emailAddress: email, appName },
  ],
  'AuthAPI.verifyLoginVerificationCode': [
    async () => {
      // This value has to equal the one in the expected body below, which is written out a second
      // time and not taken from here.
      const token = '123456';
      const { data } = await AuthAPI.verifyLoginVerificationCode({ emailAddress: email, token, appName });
      // The rows after this one depend on the stored token. If the answer carried none, this row
      // could still pass, but the next row that has to be authorised would go out without its
      // header and fail.
      if (data.auth) StorageHelper.setToken(data.auth);
    },
    'POST',
    '/auth/verify-code',
    { emailAddress: email, token: '123456', appName },
  ],
  'AuthAPI.auth': [() => AuthAPI.auth({ device, appName }), 'POST', '/auth/v2', { device, appName }],
  'HealthCheckAPI.get': [() => HealthCheckAPI.get(), 'GET', '/healthcheck'],
  'AppConfigAPI.getByVersion': [
    () => AppConfigAPI.getByVersion('2.8.0'),
    'GET',
    '/app-configs?version=2.8.0',
  ],
  'VitalStatsAPI.get': [() => VitalStatsAPI.get(), 'GET', '/vitalstats'],
  'IpAddressesAPI.get': [() => IpAddressesAPI.get(), 'GET', '/ip-addresses'],
  'DevicesAPI.upsert': [() => DevicesAPI.upsert(device), 'POST', '/devices', device],
  'AnalyticsAPI.track': [() => AnalyticsAPI.track(event), 'POST', '/analytics/track', event],
  'PushTokenAPI.upsert': [() => PushTokenAPI.upsert(pushToken), 'POST', '/pushtokens', pushToken],
  'MediaProvidersAPI.get': [() => MediaProvidersAPI.get(channel), 'GET', `/mediaproviders/${channel}`],
  'UserDataStateAPI.getUserDataState': [
    () => UserDataStateAPI.getUserDataState(me),
    'GET',
    `/user-data-states/${me}`,
  ],
  'ServerTextAPI.GetServerTextByLanguageCode': [
    () => ServerTextAPI.GetServerTextByLanguageCode('de'),
    'GET',
    '/server-text/app-version?languageCode=de',
  ],
  'ServerTextAPI.GetServerTextByDeviceLocale': [
    () => ServerTextAPI.GetServerTextByDeviceLocale(),
    'GET',
    '/server-text/app-version',
  ],

  'IAARewardsAPI.getAvailable': [
    () => IAARewardsAPI.getAvailable(IAARewardTypeLocal.GetFreePlays),
    'GET',
    '/iaa-rewards/available?type=3',
  ],
  'UserIAARewardAPI.start': [
    () => UserIAARewardAPI.start(watchedAd),
    'POST',
    `/user-iaa-rewards/start/${watchedAd}`,
  ],
  'UserIAARewardAPI.complete': [
    () => UserIAARewardAPI.complete(watchedAd),
    'POST',
    `/user-iaa-rewards/complete/${watchedAd}`,
  ],
  'ProductsAPI.getProductByPlatformAndAppStoreProductId': [
    () => ProductsAPI.getProductByPlatformAndAppStoreProductId('tokens_50'),
    'GET',
    '/products/2/tokens_50',
  ],
  'ProductsAPI.getSuggestedProductsByPlatformAndDTO': [
    () => ProductsAPI.getSuggestedProductsByPlatformAndDTO(products),
    'GET',
    '/products/v2/suggested/2?suggestionType=1&tokensRequested=60&maxProductsCount=3',
  ],
  'PendingProductsAPI.sendPendingTransaction': [
    () => PendingProductsAPI.sendPendingTransaction(transaction),
    'POST',
    '/pending-products',
    transaction,
  ],

  'CourseAggregateAPI.getCourseAggregatesByTabId': [
    () => CourseAggregateAPI.getCourseAggregatesByTabId(tab, 0, 40, new AbortController()),
    'GET',
    `/courses-aggregate/v3/by-tab-id?tabId=${tab}&startIndex=0&numCourses=40`,
  ],
  'CourseAggregateAPI.getByCourseId': [
    () => CourseAggregateAPI.getByCourseId(meadow),
    'GET',
    `/courses-aggregate/v2/course/${meadow}`,
  ],
  'CourseAggregateAPI.getByWatchCameraId': [
    () => CourseAggregateAPI.getByWatchCameraId(camera),
    'GET',
    `/courses-aggregate/watch-camera-id/${camera}`,
  ],
  'CoursesAPI.get': [() => CoursesAPI.get(meadow), 'GET', `/courses/course/${meadow}`],
  'CoursesAPI.getCourseWithHosts': [() => CoursesAPI.getCourseWithHosts(), 'GET', '/courses/with-hosts/'],
  'CourseTabsAPI.getActive': [() => CourseTabsAPI.getActive(), 'GET', '/course-tabs/active'],
  'RoundMetaDataAPI.GetByUserAndCourse': [
    () => RoundMetaDataAPI.GetByUserAndCourse(me, meadow),
    'GET',
    `/round-metadata/v2?userId=${me}&courseId=${meadow}`,
  ],
  'ServerConfigAPI.GetReservationNotificationQueuePosition': [
    () => ServerConfigAPI.GetReservationNotificationQueuePosition(),
    'GET',
    '/serverconfig/reserve-que-pos',
  ],
  'RoundsAPI.startRound': [
    () => RoundsAPI.startRound(start, StorageHelper.getToken()),
    'POST',
    '/rounds/start',
    start,
  ],
  'RoundAggregateAPI.get': [() => RoundAggregateAPI.get(me), 'GET', `/round-aggregates?userId=${me}`],
  'RoundsAPI.joinPriorityQueue': [
    async () => {
      // The id of the round is made by the backend when the round starts, so it has to be asked
      // for first. This row therefore sends two requests; the test looks at the last one, and the
      // expected body can only say that it is some string.
      const round = (await RoundAggregateAPI.get(me)).data?.id;
      // Settled here because `make` sees nothing but the promise of the surrounding async
      // function. That promise has no `settle`, so a FinalRequest returned as it is would be
      // handed on unsettled.
      return RoundsAPI.joinPriorityQueue(round).settle(async () => false);
    },
    'POST',
    '/rounds/join-priority-queue',
    expect.any(String),
  ],
  'RoundAggregateAPI.getByRoundAggregateId': [
    () => RoundAggregateAPI.getByRoundAggregateId('round'),
    'GET',
    '/round-aggregates/round',
  ],
  'UserRoundsAPI.getByUserIdAndRoundId': [
    () => UserRoundsAPI.getByUserIdAndRoundId(me, 'round'),
    'GET',
    `/user-rounds/${me}/round`,
  ],
  'RoundContinuesAPI.getRoundContinueOffer': [
    () => RoundContinuesAPI.getRoundContinueOffer('round'),
    'GET',
    '/round-continues/request/round',
  ],
  'RoundContinuesAPI.extendRoundContinueOffer': [
    () => RoundContinuesAPI.extendRoundContinueOffer(extension),
    'POST',
    '/round-continues/extend',
    extension,
  ],
  'RoundContinuesAPI.acceptRoundContinueOffer': [
    () => RoundContinuesAPI.acceptRoundContinueOffer('round'),
    'POST',
    '/round-continues/accept/round',
  ],
  'RoundContinuesAPI.refuseRoundContinueOffer': [
    () => RoundContinuesAPI.refuseRoundContinueOffer('round'),
    'DELETE',
    '/round-continues/round',
  ],

  'MatchRequestsAPI.getMatchPrice': [
    () => MatchRequestsAPI.getMatchPrice(matchRequest),
    'POST',
    '/match-requests/v2/price',
    matchRequest,
  ],
  'MatchRequestsAPI.startMatchmaking': [
    () => MatchRequestsAPI.startMatchmaking(matchRequest),
    'POST',
    '/match-requests/v2',
    matchRequest,
  ],
  'MatchRequestsAPI.getActiveMatchRequestsByUserId': [
    () => MatchRequestsAPI.getActiveMatchRequestsByUserId(me),
    'GET',
    `/match-requests/opponent-user-id/${me}`,
  ],
  'MatchRequestsAPI.declineMatchRequest': [
    () => MatchRequestsAPI.declineMatchRequest(friend),
    'DELETE',
    `/match-requests/decline/${friend}`,
  ],
  'MultiplayerMatchesAPI.getMultiplayerMatchesByRoundId': [
    () => MultiplayerMatchesAPI.getMultiplayerMatchesByRoundId('round'),
    'GET',
    '/multiplayer-matches/round-id/round',
  ],
  'MultiplayerSummariesAPI.getMultiplayerSummaryByUserAndRoundId': [
    () => MultiplayerSummariesAPI.getMultiplayerSummaryByUserAndRoundId(me, 'round'),
    'GET',
    `/multiplayer-summaries/${me}/round`,
  ],
  'MultiplayerAPI.cancelMatch': [() => MultiplayerAPI.cancelMatch(me), 'POST', `/multiplayer/cancel/${me}`],
  'LeaguesAPI.getOrderedLeagues': [() => LeaguesAPI.getOrderedLeagues(), 'GET', '/leagues/ordered-leagues'],
  'LeagueLeaderboardsAPI.getCurrentLeagueData': [
    () => LeagueLeaderboardsAPI.getCurrentLeagueData(me),
    'GET',
    `/league-leaderboards/league-leaders-DTO/user-id/${me}?isResultScreen=false`,
  ],
  'LeagueLeaderboardsAPI.earlyAdvance': [
    () => LeagueLeaderboardsAPI.earlyAdvance(),
    'POST',
    '/league-leaderboards/early-advance',
  ],
  'ChatGiftsAPI.getActiveChatGifts': [
    () => ChatGiftsAPI.getActiveChatGifts(meadow),
    'GET',
    `/chat-gifts/active?courseId=${meadow}`,
  ],
  'ChatGiftsAPI.purchaseChatGift': [
    () => ChatGiftsAPI.purchaseChatGift(chatGift),
    'POST',
    '/chat-gifts/purchase',
    chatGift,
  ],
  'PredefinedChatMessagesAPI.getAll': [
    () => PredefinedChatMessagesAPI.getAll(),
    'GET',
    '/predefined-chat-messages',
  ],
  'UserChatBanAPI.banUser': [() => UserChatBanAPI.banUser(ban), 'POST', '/user-chat-ban', ban],

  'UsersAPI.get': [() => UsersAPI.get(me), 'GET', `/users/${me}`],
  'UsersAPI.updateUsername': [
    () => UsersAPI.updateUsername(me, newName),
    'PUT',
    `/users/${me}/username`,
    newName,
  ],
  'UsersAPI.updateCountryCode': [
    () => UsersAPI.updateCountryCode(me, 'CA'),
    'PUT',
    `/users/${me}/countrycode?countryCode=CA`,
    {},
  ],
  'UsersAPI.updateLanguageCode': [
    () => UsersAPI.updateLanguageCode(me, 'de'),
    'PUT',
    `/users/${me}/languagecode?languageCode=de`,
    {},
  ],
  'UsersAPI.getProfile': [
    () => UsersAPI.getProfile(friend),
    'GET',
    `/users/profile/${friend}?appNames=VurezoVozo`,
  ],
  'UsersAPI.search': [() => UsersAPI.search('TeaForTee'), 'GET', '/users/search?username=TeaForTee'],
  'UsersAPI.completeTutorial': [
    () => UsersAPI.completeTutorial(me, UserTutorialEnumLocal.Gameplay),
    'POST',
    `/users/v2/${me}/complete-tutorial?tutorialType=2`,
  ],
  'UsersAPI.getFreePlayReplenishStatus': [
    () => UsersAPI.getFreePlayReplenishStatus(me),
    'PUT',
    `/users/${me}/freeplay-replenish/status`,
    {},
  ],
  'UsersAPI.setSelectedBadgeByUserId': [
    () => UsersAPI.setSelectedBadgeByUserId(me, badge),
    'PUT',
    `/users/badge/${me}/${badge}?badgeId=${badge}`,
    {},
  ],
  'UsersAPI.removeSelectedBadgeByUserId': [
    () => UsersAPI.removeSelectedBadgeByUserId(me),
    'DELETE',
    `/users/badge/${me}`,
  ],
  'UsersAPI.setSelectedCosmeticByUserId': [
    () => UsersAPI.setSelectedCosmeticByUserId(me, avatar),
    'PUT',
    `/users/${me}/user-display/cosmetic/${avatar}?cosmeticId=${avatar}`,
    {},
  ],
  'NotificationAPI.getUnread': [() => NotificationAPI.getUnread(), 'GET', '/notifications/unread'],
  'NotificationAPI.getRecentByType': [
    () => NotificationAPI.getRecentByType(NotificationTypeLocal.UserReferralNotification, 0, false),
    'GET',
    '/notifications/recent/8?limit=0&isRead=false',
  ],
  'UserReferralsAPI.getUserReferralDTO': [
    () => UserReferralsAPI.getUserReferralDTO(),
    'GET',
    '/user-referrals/get-user-referral-dto',
  ],
  'UserReferralsAPI.processUserReferralCode': [
    () => UserReferralsAPI.processUserReferralCode(friend),
    'POST',
    `/user-referrals/process-referral-code/${friend}`,
  ],
  'UserReferralsAPI.claimInviteReferralBonus': [
    () => UserReferralsAPI.claimInviteReferralBonus(),
    'GET',
    '/user-referrals/claim-invite-referral-bonus',
  ],
  'NotificationAPI.markRead': [
    () => NotificationAPI.markRead(['invitation']),
    'POST',
    '/notifications/mark-read',
    ['invitation'],
  ],
  'UserFriendsAPI.addFriend': [
    () => UserFriendsAPI.addFriend(newFriend),
    'POST',
    '/user-friends/add',
    newFriend,
  ],
  'UserFriendsAPI.deleteFriend': [
    () => UserFriendsAPI.deleteFriend(formerFriend),
    'POST',
    '/user-friends/remove',
    formerFriend,
  ],
  'UserFriendsAPI.getAllFollowers': [
    () => UserFriendsAPI.getAllFollowers(me),
    'GET',
    `/user-friends/followers?userId=${me}`,
  ],
  'UserFriendsAPI.getFriends': [() => UserFriendsAPI.getFriends(me), 'GET', `/user-friends/friends/${me}`],
  'ProgressionLevelsAPI.getProgressionLevelsRange': [
    () => ProgressionLevelsAPI.getProgressionLevelsRange(3, 4),
    'GET',
    '/progression-levels/range?start=3&end=4',
  ],
  'UserProgressionsAPI.getUserProgressionsByUserId': [
    () => UserProgressionsAPI.getUserProgressionsByUserId(me),
    'GET',
    `/user-progressions/${me}`,
  ],
  'EmailVerificationAPI.sendVerificationCode': [
    () => EmailVerificationAPI.sendVerificationCode(newAddress),
    'POST',
    '/email-verification/send-code',
    newAddress,
  ],
  'EmailVerificationAPI.verifyCode': [
    () => EmailVerificationAPI.verifyCode(emailCode),
    'POST',
    '/email-verification/verify-code',
    emailCode,
  ],
  'CountriesAPI.getCountries': [() => CountriesAPI.getCountries(), 'GET', '/countries/enabled'],
  'LanguageCodesAPI.getSupportedLanguage': [
    () => LanguageCodesAPI.getSupportedLanguage(),
    'GET',
    '/language-codes/supported',
  ],
  'UserVideoReplaysAPI.getByUserIdAndRoundId': [
    () => UserVideoReplaysAPI.getByUserIdAndRoundId(me, 'round'),
    'GET',
    `/user-video-replays/user/${me}/round/round`,
  ],
  'UserVideoReplaysAPI.getByUserId': [
    () => UserVideoReplaysAPI.getByUserId(me),
    'GET',
    `/user-video-replays/user/${me}`,
  ],
  'UserVideoReplaysAPI.save': [
    () => UserVideoReplaysAPI.save('replay', { name: 'Ace', userId: me }),
    'PUT',
    '/user-video-replays/replay/save',
    { name: 'Ace', userId: me },
  ],
  'UserVideoReplaysAPI.awardPointsForSharing': [
    () => UserVideoReplaysAPI.awardPointsForSharing('replay'),
    'PUT',
    '/user-video-replays/replay/share',
    {},
  ],
  'UserVideoReplaysAPI.latestByInstantWins': [
    () => UserVideoReplaysAPI.latestByInstantWins([instantWin, 'other']),
    'GET',
    `/user-video-replays/latest-by-instant-wins?instantWinIds=${instantWin}&instantWinIds=other&`,
  ],
  'UserVideoReplaysAPI.remove': [
    () => UserVideoReplaysAPI.remove('replay'),
    'PUT',
    '/user-video-replays/replay/remove',
    {},
  ],
  'FeedbackAPI.add': [() => FeedbackAPI.add(feedback), 'POST', '/feedback', feedback],
  'LeaderboardsAPI.consecutiveDays': [
    () => LeaderboardsAPI.consecutiveDays(Friends),
    'GET',
    '/leaderboards/consecutive-days?filterType=2',
  ],
  'LeaderboardsAPI.holeInOnes': [
    () => LeaderboardsAPI.holeInOnes(Weekly, Global),
    'GET',
    '/leaderboards/holes-in-one?timeFrame=1&filterType=1',
  ],
  'LeaderboardsAPI.lifetimePoints': [
    () => LeaderboardsAPI.lifetimePoints(Weekly, Global),
    'GET',
    '/leaderboards/lifetime-points?timeFrame=1&filterType=1',
  ],
  'LeaderboardsAPI.getByTournamentIdV2': [
    () => LeaderboardsAPI.getByTournamentIdV2(tournament),
    'GET',
    `/leaderboards/tournament?tournamentId=${tournament}&filterType=1`,
  ],
  'LeaderboardsAPI.getIwLeaderboard': [
    () => LeaderboardsAPI.getIwLeaderboard(meadow, Weekly, Global),
    'GET',
    `/leaderboards/course-leaders?timeFrame=1&filterType=1&courseId=${meadow}`,
  ],
  'LeaderboardsAPI.getLatestWinner': [
    () => LeaderboardsAPI.getLatestWinner(meadow, CourseHoleInOnes, Weekly),
    'GET',
    `/leaderboards/user-leaderboard-history-latest-leader/${meadow}/5/1`,
  ],
  'LeaderboardsAPI.getCurrentPrizesLatestWinners': [
    () => LeaderboardsAPI.getCurrentPrizesLatestWinners(meadow, CourseHoleInOnes, Weekly, 1),
    'GET',
    `/leaderboards/current-prizes-and-latest-winners/${meadow}/5/1/1`,
  ],
  'LeaderboardsAPI.getUserStandings': [
    () => LeaderboardsAPI.getUserStandings(me),
    'GET',
    `/leaderboards/current-standings/${me}`,
  ],
  'UserBadgesAPI.getUserBadges': [() => UserBadgesAPI.getUserBadges(), 'GET', '/user-badges/user'],
  'UserAchievementsAPI.getUserAchievementsByUserId': [
    () => UserAchievementsAPI.getUserAchievementsByUserId(me),
    'GET',
    `/user-achievements/${me}`,
  ],
  'UserCosmeticsAPI.getUserCosmeticsByUserAndTypes': [
    () =>
      UserCosmeticsAPI.getUserCosmeticsByUserAndTypes(me, [
        CosmeticTypeLocal.AvatarImage,
        CosmeticTypeLocal.TextEffect,
      ]),
    'GET',
    `/user-cosmetics/user/${me}?types=1&types=2`,
  ],

  'UserPrizesAPI.getAllUnclaimedUserPrizes': [
    () => UserPrizesAPI.getAllUnclaimedUserPrizes(me),
    'GET',
    `/user-prizes/v2/unclaimed/${me}`,
  ],
  'UserPrizesAPI.getInstantWinUserPrizes': [
    () => UserPrizesAPI.getInstantWinUserPrizes(me, 'round'),
    'GET',
    `/user-prizes/v2/instant-win?userId=${me}&roundId=round`,
  ],
  'UserPrizesAPI.claimByUserPrizeIds': [
    () => UserPrizesAPI.claimByUserPrizeIds(me, ['prize']),
    'POST',
    `/user-prizes/claim-by-ids/${me}`,
    ['prize'],
  ],
  'UserPrizeBoxesAPI.openPrizeBoxByUserPrizeId': [
    () => UserPrizeBoxesAPI.openPrizeBoxByUserPrizeId(['box', 'box2']),
    'POST',
    '/user-prize-boxes/open/user-prize-ids',
    ['box', 'box2'],
  ],
  'InventoryAPI.get': [
    () => InventoryAPI.get(me, onlyBoxes),
    'GET',
    `/inventory/${me}?excludeUserPrizeDrawTickets=true&excludeCourseTickets=true&excludePrizeBoxes=false&excludeBadges=true&excludeBoosts=true`,
  ],
  'TournamentsAPI.getTournamentById': [
    () => TournamentsAPI.getTournamentById(tournament),
    'GET',
    `/tournaments/v2/${tournament}`,
  ],
  'TournamentsAPI.getActiveByCourseId': [
    () => TournamentsAPI.getActiveByCourseId(courseId('Champions Hill')),
    'GET',
    `/tournaments/v2/courses/active/${courseId('Champions Hill')}`,
  ],
  'TournamentsAPI.search': [
    () => TournamentsAPI.search(runningTournaments),
    'POST',
    '/tournaments/v2/search',
    runningTournaments,
  ],
  'PurchasablePrizesAPI.getAllPurchasablePrizes': [
    () => PurchasablePrizesAPI.getAllPurchasablePrizes(['US', 'CA']),
    'GET',
    '/purchasable-prizes?countryCodesCsv=US,CA',
  ],
  'PurchasablePrizesAPI.purchase': [
    () => PurchasablePrizesAPI.purchase(guid('shop:$10 Gift Card'), guid('option:$10 Gift Card')),
    'POST',
    `/purchasable-prizes/purchase/${guid('shop:$10 Gift Card')}?pricingOptionId=${guid('option:$10 Gift Card')}`,
  ],
  'GeneralRewardsAPI.getByType': [
    () => GeneralRewardsAPI.getByType(GeneralRewardTypeEnum.SharedReplay),
    'GET',
    '/general-rewards/4',
  ],
  'PrizeDrawsAPI.getActive': [() => PrizeDrawsAPI.getActive(), 'GET', '/prize-draws/v2/active'],
  'PrizeDrawsAPI.search': [
    () => PrizeDrawsAPI.search(finishedDraws),
    'POST',
    '/prize-draws/v2/search',
    finishedDraws,
  ],
  'PrizeDrawsAPI.getAggregateById': [
    () => PrizeDrawsAPI.getAggregateById(draw),
    'GET',
    `/prize-draws/v2/aggregate/${draw}`,
  ],
  'UserPrizeDrawEntriesAPI.redeemTickets': [
    () => UserPrizeDrawEntriesAPI.redeemTickets(tickets),
    'POST',
    '/user-prize-draw-entries/redeem-ticket',
    tickets,
  ],
  'ConsecutiveDayLoginRewardsAPI.getDailyPlayStreakRewards': [
    () => ConsecutiveDayLoginRewardsAPI.getDailyPlayStreakRewards(),
    'POST',
    '/consecutive-day-login-rewards',
  ],
  'EventPromosAPI.getActive': [() => EventPromosAPI.getActive(), 'GET', '/event-promos/active'],
  'UsersAPI.delete': [() => UsersAPI.delete(me), 'DELETE', `/users/${me}`],
};

/**
 * The operations that must go out without an authorization header; any other row must have one. A
 * name that doesn't match its key in the table exactly has no effect here, and the operation is
 * then expected to carry a token.
 */
const openOperations = [
  'AuthAPI.auth',
  'AuthAPI.sendLoginVerificationCode',
  'AuthAPI.verifyLoginVerificationCode',
  'HealthCheckAPI.get',
  'AppConfigAPI.getByVersion',
  'VitalStatsAPI.get',
];

/**
 * One backend for the whole file. What a row changes stays changed for the rows after it, and the
 * world isn't reset in between.
 */
let standin: Awaited<ReturnType<typeof startStandin>>;

beforeAll(async () => {
  standin = await startStandin();
  // The address is known only once the standin runs, so the shared configuration object is changed
  // in place. This has to happen before the first service call, which would otherwise go to the
  // address configured for the app.
  Object.assign(EndpointConfig, { API: standin.url });
  const { world, clock } = standin.backend;
  // The remains of a round and a match, under ids that the table can name.
  world.rounds.round = {
    id: 'round',
    userId: friend,
    isOver: true,
    matchId: 'match',
    round: { id: 'round', courseId: meadow },
  };
  // Stored under the same key as the round above, so that the rows which ask for round 'round'
  // find a result to go with it.
  world.roundResults.round = { points: 1 };
  // Somebody to pass in the fast lane.
  world.courseCrowds[meadow] = { queued: 2, watching: 0 };
  // The offer belongs to the round above and is used by four rows in turn: request, extend,
  // accept, refuse. The expiry comes from the standin's own clock and not from the system time, so
  // it agrees with what the backend takes for now.
  world.continueOffers.round = { continueOffer: { expiryDate: clock.iso(3_600_000), offerPricingDTO: {} } };
  // The id is the one that the stored round names as its matchId. The row for the match asks by
  // round id, so the way leads from 'round' to 'match' and breaks if only one of the two is
  // renamed.
  world.matches.match = { id: 'match' };
  // Keyed by round, not by match. `me` has to be among the users, because the summary is asked for
  // by user and round together.
  world.matchSummaries.round = { userIds: [me, friend] };
  // A challenge from the friend to `me`. The row that lists requests uses the opponent's id, `me`,
  // and the row that declines uses the challenger's, `friend`; with the two exchanged, neither
  // would name this request.
  world.matchRequests.challenge = { id: 'challenge', userId: friend, opponentUserId: me };
  // Four rows work on this replay by its id: save, share and finally remove, with the lookup by
  // instant win in between. That lookup relies on the hole, and removing has to stay behind the
  // others. It belongs to `me`, who is the one signed in.
  world.replays.replay = {
    id: 'replay',
    userId: me,
    roundId: 'round',
    holeId: guid('hole:Sunny Meadow:1'),
  };
  // An invitation that rewards 25 tokens, for the row that claims the referral bonus. The content
  // is JSON inside a string, not an object. The rows that list notifications and claim the bonus
  // run before the one that marks it as read.
  world.notifications.invitation = {
    id: 'invitation',
    userId: me,
    notificationType: NotificationTypeLocal.UserReferralNotification,
    content: '{"RewardTokens":25}',
  };
  // The role is written into the existing user. The world has to hold `me` by now: with the empty
  // object as a fallback, the role would be lost without an error.
  Object.assign(world.users[me] ?? {}, { userRoles: ['Admin'] });
});
afterAll(() => standin.stop());

// The entries keep the order of the table, and the rows run one after the other in it. Running a
// single row by name leaves out those before it, including the login that stores the token.
test.each(Object.entries(operations))('%s', async (name, [call, method, path, body = null]) => {
  // The row that started a round has left `me` with an active one. It is marked as over first, so
  // that accepting the offer doesn't meet a round still in play. If there is none, nothing has to
  // be done.
  if (name === 'RoundContinuesAPI.acceptRoundContinueOffer') {
    const active = standin.backend.rounds.activeOf(me);
    if (active) active.isOver = true;
  }
  await make(call);
  // The newest entry of the whole log. A row that sends several requests, such as the one for the
  // priority queue, is judged by its last one alone; the earlier ones only prepare it.
  const sent = standin.backend.log.since(0).at(-1);
  // The path is compared as one string, so the order of the query and its encoding count, down to
  // the trailing & of the replay lookup. In an object body, fields beyond the expected ones go
  // unnoticed; an array has to agree in length.
  expect(sent).toMatchObject({ kind: 'rest', method, path, body, status: 200 });
  // The log also holds entries of other kinds. Asking for 'rest' first narrows the type, so that
  // the headers can be read.
  const hasToken = sent?.kind === 'rest' && sent.headers.authorization !== undefined;
  // Checks both directions: a token missing where it is needed fails, and so does one sent with an
  // open operation. The open rows that come after the login prove the second case, because a token
  // is already stored by then.
  expect(hasToken).toBe(!openOperations.includes(name));
});

const services = join(__dirname, '../../src/services');

test('the table holds every operation of every service object', () => {
  // Only files named like AuthAPI.ts count, and each has to export an object of the same name.
  // Helpers such as final.ts or storage.ts don't match, and neither would AuthAPI.test.ts, because
  // the pattern allows no dot inside the name.
  const names = readdirSync(services).flatMap((file) => {
    const service = /^(\w+API)\.ts$/.exec(file)?.[1];
    if (!service) return [];
    // Loaded at run time, so a new service file is found without being imported here. Each own key
    // of the object counts as an operation, so even a plain value on it would need a row.
    return Object.keys(require(join(services, file))[service]).map((operation) => `${service}.${operation}`);
  });
  // Both sides are sorted, because the directory and the table have different orders. An operation
  // without a row fails here, and so does a row whose operation has been removed or renamed.
  expect(Object.keys(operations).sort()).toEqual(names.sort());
});

// The backend knows these addresses as they are, so not every value may be encoded.
const odd = 'a+b';
// An encoded + becomes %2B, so a+b shows for each place whether the value is encoded. In the
// address of a user round the first id stays as it is and the second is encoded; for the country
// code only the query is, for the language code neither. The other rows cover missing values: null
// leaves the path ending in a slash, an omitted isRead is dropped from the query, and an empty
// list leaves nothing after the equals sign.
test.each<[string, Call]>([
  ['/round-aggregates/', () => RoundAggregateAPI.getByRoundAggregateId(null)],
  ['/user-rounds/a+b/a%2Bb', () => UserRoundsAPI.getByUserIdAndRoundId(odd, odd)],
  ['/users/a+b/countrycode?countryCode=a%2Bb', () => UsersAPI.updateCountryCode(odd, odd)],
  ['/users/a+b/languagecode?languageCode=a+b', () => UsersAPI.updateLanguageCode(odd, odd)],
  ['/match-requests/decline/a+b', () => MatchRequestsAPI.declineMatchRequest(odd)],
  ['/multiplayer-matches/round-id/a+b', () => MultiplayerMatchesAPI.getMultiplayerMatchesByRoundId(odd)],
  [
    '/multiplayer-summaries/a+b/a+b',
    () => MultiplayerSummariesAPI.getMultiplayerSummaryByUserAndRoundId(odd, odd),
  ],
  ['/user-prizes/v2/unclaimed/a+b', () => UserPrizesAPI.getAllUnclaimedUserPrizes(odd)],
  ['/user-video-replays/a+b/remove', () => UserVideoReplaysAPI.remove(odd)],
  [
    '/notifications/recent/14?limit=1',
    () => NotificationAPI.getRecentByType(NotificationTypeLocal.LeagueEnd),
  ],
  ['/users/profile/a%2Bb?appNames=VurezoVozo', () => UsersAPI.getProfile(odd)],
  ['/purchasable-prizes?countryCodesCsv=', () => PurchasablePrizesAPI.getAllPurchasablePrizes([])],
])('%s', async (path, call) => {
  // These ids don't exist in the world, so the call may well be refused. That is ignored, since
  // the request is in the log by then and only its address matters here.
  await make(call).catch(() => {});
  // Method, body and status are left out on purpose of the comparison; the table above covers them
  // with ids that exist.
  expect(standin.backend.log.since(0).at(-1)).toMatchObject({ path });
});
