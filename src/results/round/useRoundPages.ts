import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { PagerRoutes } from '@/domain/NavScreenKeys';
import type { PagerHandle } from '@/platform/Pager';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { openModal, openModalsAtom } from '@/shell/modalStack';
import { Sounds } from '@/ui/Sounds';
import type { ScreenChange } from '@/ui/TabRoute';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import type { FinishedRound, RoundResults } from './FinishedRound';
import { isGuest, ticketsOf } from './facts';
import { useClaims } from './useClaims';
import { useFeedback } from './useFeedback';

const MUSIC_DELAY_MS = 300;

type Options = {
  hasCancelled: boolean;
  courses: Parameters<typeof useFeedback>[1];
  claimedFrom: string;
  /** Where the explanation of a first prize-draw ticket starts, in a round without experience. */
  tutorialPage: PagerRoutes;
  load: () => Promise<void>;
  /** Called when the player is done, once or more often. */
  leave: () => void;
  /** What counts for a name that the player chose here is to be loaded again. */
  onRegister: () => Promise<void>;
};

/** What the pages of any finished round share: its results, the page in front, and what the pages start. */
export function useRoundPages<Results extends RoundResults>(round: FinishedRound<Results>, options: Options) {
  const results = useAtomValue(round.resultsAtom);
  const player = useAtomValue(userDataStateAtom)?.user;
  const texts = useAtomValue(serverTextDictAtom);
  const { setIsInGame } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const pager = useRef<PagerHandle>(null);

  const [current, setCurrent] = useState<ScreenChange>({
    index: 0,
    routeName: options.hasCancelled ? PagerRoutes.Feedback : PagerRoutes.Round_Completion,
  });
  const [isRegistering, setIsRegistering] = useState(false);
  const [isTutorialStarted, setIsTutorialStarted] = useState(false);
  /** The player had turned the page before the ticket came: nothing goes from under them any more. */
  const [isTicketLate, setIsTicketLate] = useState(false);

  const load = useEffectEvent(() => void options.load());
  useEffect(() => {
    round.isGone = false;
    load();
    const music = setTimeout(() => playSound(Sounds.BrowsingMusic), MUSIC_DELAY_MS);
    return () => {
      round.isGone = true;
      clearTimeout(music);
      // The next round's screen may have come before this one goes, and its clock runs.
      if (round.wayOut === 'nextRound') appStore.set(openModalsAtom, []);
      else setIsInGame(false);
    };
  }, [round, setIsInGame, playSound]);

  const complete = () => {
    if (!round.wayOut) void playSound(Sounds.TabClick);
    options.leave();
  };
  const claims = useClaims(round, results.prizes ?? [], options.claimedFrom);
  const feedback = useFeedback(round, options.courses, complete);

  const [ticket] = ticketsOf(results);
  const isTutorialPending = !!ticket && !isTicketLate && !round.isTicketTutorialDone && !claims.isClaimed;
  const hasGained = !!results.userRound?.progressionResult?.gainedXP;
  const tutorialPage = hasGained ? PagerRoutes.Level : options.tutorialPage;

  return {
    round,
    results,
    player,
    texts,
    pager,
    current,
    claims,
    feedback,
    hasCancelled: options.hasCancelled,
    /** Only the page's own buttons lead on. */
    mustChoose: isGuest(player) && current.routeName === PagerRoutes.Round_Completion,
    /** A first prize-draw ticket was won, whose explanation takes the place of boards and prizes. */
    isTutorialPending,
    /** The page in front ends in the button that starts the explanation. */
    isTutorialShown: isTutorialPending && current.routeName === tutorialPage,
    tutorialTicket: isTutorialStarted ? ticket : undefined,
    startTutorial() {
      setIsTutorialStarted(true);
      void trackEvent(AnalyticEventName.PrizeDraw_Tutorial_Start);
    },
    openEarnedBoxes() {
      const prizeBoxes = results.userRound?.prizeBoxesEarned;
      if (prizeBoxes?.length) openModal('PrizeBoxModal', { prizes: [], prizeBoxes });
    },
    goOn: () => pager.current?.setPage(current.index + 1),
    turnTo(page: ScreenChange) {
      // The pager reports also the page that it opens on.
      if (page.index !== current.index) void playSound(Sounds.TabClick);
      if (page.index > 0 && !ticket) setIsTicketLate(true);
      setCurrent(page);
    },
    complete,
    retry: () => void options.load(),
    selectUsername: () => setIsRegistering(true),
    registration: {
      isVisible: isRegistering,
      onCancel: () => setIsRegistering(false),
      async onFinish() {
        setIsRegistering(false);
        void trackEvent(AnalyticEventName.User_EndOfRoundRegisterUsername);
        await options.onRegister();
      },
    },
  };
}
export type RoundPages<Results extends RoundResults = RoundResults> = ReturnType<
  typeof useRoundPages<Results>
>;
