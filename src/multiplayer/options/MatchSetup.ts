import { atom } from 'jotai';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom, userTokensAtom } from '@/domain/atoms/user';
import { HoleCountEnumLocal } from '@/domain/LocalEnums';
import type {
  MatchRequest,
  MultiplayerConfig,
  MultiplayerMatchDTO,
  MultiplayerPricingDTO,
  MultiplayerRequest,
} from '@/domain/records/multiplayer';
import type { FoundUser } from '@/domain/records/social';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MatchRequestsAPI } from '@/services/MatchRequestsAPI';
import { requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { askTwice, isRefusal } from '@/services/rest';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import { SoundId, Sounds } from '@/ui/Sounds';
import type { useSoundPlayer } from '@/ui/useSoundPlayer';
import type { ComingMatch } from '../askForMatch';
import { isOver } from '../matchStatus';
import { createMatchRequest } from './matchRequest';
import { requestMatch } from './requestMatch';

const log = new ZbqLogger('MultiplayerOptionsScreen');

/** Whom the player has picked to play against. */
export type Selection =
  | { kind: 'friend'; userId: string }
  | { kind: 'searched'; player: FoundUser }
  | { kind: 'challenge'; challenge: MatchRequest };

export type SetupState = {
  pricing?: MultiplayerPricingDTO;
  isPriceLoading: boolean;
  hasPriceError: boolean;
  /** What is on offer is being priced anew, so the lists that depend on it wait. */
  isOptionsLoading: boolean;
  /** From the press on Play on: nothing may change any more. */
  isStarting: boolean;
  errorMessage: string;
  /** Addressed to the player, the newest first. */
  challenges: MatchRequest[];
  selection?: Selection;
  /** Ids of the challenges that are just being declined. */
  declining: string[];
};

const initialState: SetupState = {
  isPriceLoading: true,
  hasPriceError: false,
  isOptionsLoading: false,
  isStarting: false,
  errorMessage: '',
  challenges: [],
  declining: [],
};

const challengerOf = ({ userDisplay, userId }: MatchRequest) => userDisplay?.id ?? userId ?? undefined;

export function opponentOf(selection: Selection | undefined) {
  if (selection?.kind === 'friend') return selection.userId;
  if (selection?.kind === 'searched') return selection.player.id;
  return selection && challengerOf(selection.challenge);
}

export const allowedHoleCounts = () => {
  const counts = appStore.get(appConfigAtom)?.allowedMultiplayerHoleCounts;
  return counts?.length ? counts : [HoleCountEnumLocal.Two];
};

type ChallengeNews = (challenges: MatchRequest[]) => MatchRequest[];

type Surroundings = {
  playSound: ReturnType<typeof useSoundPlayer>['playSound'];
  openTokenShop(pricing: MultiplayerPricingDTO): void;
  /** Leads the player to the match that was asked for, or that was found running. */
  enter(match: ComingMatch, request: MultiplayerRequest): void;
};

/** The match that one screen sets up: what it costs, whom it is against, and its start. */
export function createMatchSetup({ playSound, openTokenShop, enter }: Surroundings) {
  const stateAtom = atom(initialState);
  const read = () => appStore.get(stateAtom);
  const show = (news: Partial<SetupState>) => appStore.set(stateAtom, (state) => ({ ...state, ...news }));
  const request = createMatchRequest();
  const click = (sound: 'TabClick' | 'ChangeSubTab') => void playSound(Sounds[SoundId[sound]]);

  /** Only the newest of each counts. */
  let pricing: AbortController | undefined;
  let challengeFetches = 0;
  /** What was heard since the newest was asked for; its answer may not know. */
  let sinceAsked: ChallengeNews[] = [];
  /** What a start kept from happening; it is made up for if the start fails. */
  let missed = { price: false, challenges: false };
  let isGone = false;

  const changeChallenges = (news: ChallengeNews) => {
    sinceAsked.push(news);
    show({ challenges: news(read().challenges) });
  };

  const select = (selection: Selection | undefined) => {
    request.update({ opponentUserId: opponentOf(selection) });
    show({ selection });
  };

  async function fetchPrice() {
    if (isGone) return;
    if (read().isStarting) {
      missed.price = true;
      return;
    }
    pricing?.abort();
    const mine = new AbortController();
    pricing = mine;
    show({ isPriceLoading: true, hasPriceError: false });
    const priced = request.read();
    try {
      const { data } = await inTime(MatchRequestsAPI.getMatchPrice(priced, mine));
      if (mine !== pricing) return;
      if (data) {
        request.reconcile(data, priced);
        show({ pricing: data });
      }
    } catch (error) {
      if (mine !== pricing) return;
      log.error('Error fetching match cost', errorRecord(error));
      show({ hasPriceError: true });
      // A choice that the backend can't price would fail again. One that it never answered stays as it is.
      if (isRefusal(error)) {
        request.reset();
        show({ selection: undefined });
      }
    }
    show({ isPriceLoading: false, isOptionsLoading: false });
  }

  const repriceOptions = () => {
    show({ isOptionsLoading: true });
    return fetchPrice();
  };

  /** The first price is of a match that is allowed, as is the one after a refusal. What was chosen since keeps its holes. */
  const refreshPrice = () => {
    const { pricing: price, hasPriceError, selection } = read();
    const isFirst = !price || (hasPriceError && !selection);
    const counts = allowedHoleCounts();
    const [holeCount] = counts;
    if (isFirst && !counts.includes(request.read().config.holeCount))
      request.update({ config: { holeCount } });
    return fetchPrice();
  };

  async function fetchChallenges() {
    if (read().isStarting) {
      missed.challenges = true;
      return;
    }
    challengeFetches += 1;
    const mine = challengeFetches;
    sinceAsked = [];
    try {
      const userId = appStore.get(userIdAtom) ?? '';
      const ask = () => MatchRequestsAPI.getActiveMatchRequestsByUserId(userId);
      const { data } = await inTime(askTwice(ask));
      if (mine !== challengeFetches || isGone || !data) return;
      if (read().isStarting) {
        missed.challenges = true;
        return;
      }
      const challenges = sinceAsked.reduce((list, news) => news(list), [...data].reverse());
      show({ challenges });
      const { selection } = read();
      if (selection?.kind === 'challenge' && !challenges.some(({ id }) => id === selection.challenge.id)) {
        void resetChallenge(selection.challenge);
      }
    } catch (error) {
      log.error('Error fetching match requests', errorRecord(error));
    }
  }

  const resetChallenge = ({ multiplayerConfig }: MatchRequest) => {
    click('TabClick');
    select(undefined);
    const holeCount = multiplayerConfig?.holeCount;
    if (holeCount) request.update({ config: { holeCount } });
    return fetchPrice();
  };

  const isSelected = ({ id }: MatchRequest) => {
    const { selection } = read();
    return selection?.kind === 'challenge' && selection.challenge.id === id;
  };

  return {
    stateAtom,
    fetchPrice,
    fetchChallenges,
    refreshPrice,
    repriceOptions,

    leave() {
      isGone = true;
      pricing?.abort();
      pricing = undefined;
    },

    selectMultiplayerType(multiplayerType: MultiplayerConfig['multiplayerType']) {
      if (read().isStarting || multiplayerType === request.read().config.multiplayerType) return;
      click('TabClick');
      click('ChangeSubTab');
      select(undefined);
      request.update({ config: { multiplayerType } });
      void repriceOptions();
    },

    selectHoleCount(holeCount: MultiplayerConfig['holeCount']) {
      if (read().isStarting || holeCount === request.read().config.holeCount) return;
      click('ChangeSubTab');
      request.update({ config: { holeCount } });
      void repriceOptions();
    },

    /** Picks a player, or nobody. */
    selectOpponent(selection: Exclude<Selection, { kind: 'challenge' }> | undefined) {
      if (read().isStarting) return;
      click('TabClick');
      select(selection);
    },

    toggleChallenge(challenge: MatchRequest) {
      if (read().isStarting) return;
      if (isSelected(challenge)) {
        void resetChallenge(challenge);
        return;
      }
      click('TabClick');
      select({ kind: 'challenge', challenge });
      const holeCount = challenge.multiplayerConfig?.holeCount;
      if (holeCount) request.update({ config: { holeCount } });
      void fetchPrice();
    },

    async declineChallenge(challenge: MatchRequest) {
      const { isStarting, declining } = read();
      const { id, userId } = challenge;
      if (isStarting || declining.includes(id) || !userId) return;
      if (isSelected(challenge)) void resetChallenge(challenge);
      show({ declining: [...declining, id] });
      try {
        await inTime(MatchRequestsAPI.declineMatchRequest(userId));
        changeChallenges((list) => list.filter((one) => one.id !== id));
      } catch (error) {
        log.error('Error declining match request', errorRecord(error));
      }
      show({ declining: read().declining.filter((one) => one !== id) });
    },

    takeChallenge(challenge: MatchRequest | null | undefined) {
      if (!challenge) return;
      changeChallenges((list) => [...list.filter(({ id }) => id !== challenge.id), challenge]);
    },

    dropChallenge(ended: { id?: string | null; userId?: string | null } | null | undefined) {
      const { id, userId } = ended ?? {};
      if (!id) return;
      const { selection, isStarting } = read();
      changeChallenges((list) => list.filter((one) => !one.id.includes(id)));
      if (!selection) return;
      const isChosen = userId ? opponentOf(selection) === userId : false;
      const isWithdrawn = selection.kind === 'challenge' && selection.challenge.id.includes(id);
      if (!isChosen && !isWithdrawn) return;
      // What was sent stays as it was; a start that fails asks for the challenges again.
      if (isStarting) missed.challenges = true;
      else if (selection.kind === 'challenge') void resetChallenge(selection.challenge);
      else select(undefined);
    },

    togglePowerUp(isOn: boolean, id: string | null | undefined) {
      if (!id || read().isStarting) return;
      const others = (request.read().boostIdsToUse ?? []).filter((one) => one !== id);
      click('ChangeSubTab');
      request.update({ boostIdsToUse: isOn ? others : [...others, id] });
      void fetchPrice();
    },

    /** The match runs after all whose start failed for want of an answer. */
    takeMatch(match: MultiplayerMatchDTO) {
      if (!appStore.get(isRoundInDoubtAtom) || read().isStarting || isGone || isOver(match)) return;
      show({ isStarting: true });
      enter({ status: 'requested' }, request.read());
    },

    /** One press costs once: it is over when the player is on the way to a match, or knows why not. */
    async play() {
      const { pricing: price, isStarting, isPriceLoading } = read();
      if (isStarting || isPriceLoading || !price) return;
      show({ errorMessage: '' });
      // Either may be the newer one.
      const totalUserTokens = Math.max(price.totalUserTokens ?? 0, appStore.get(userTokensAtom));
      if ((price.currencyAmountToBeConsumed ?? 0) > totalUserTokens) {
        openTokenShop({ ...price, totalUserTokens });
        return;
      }
      show({ isStarting: true });
      missed = { price: false, challenges: false };
      await requestMicrophonePermissionIOS().catch(() => undefined);
      const wanted = request.read();
      if (isGone) return;
      const start = await requestMatch(wanted);
      if (isGone) return;
      if (start.status !== 'refused') {
        enter(start, wanted);
        return;
      }
      show({ isStarting: false, errorMessage: appStore.get(serverTextDictAtom)[start.reason] });
      if (missed.price) void fetchPrice();
      if (missed.challenges) void fetchChallenges();
    },
  };
}
export type MatchSetup = ReturnType<typeof createMatchSetup>;
