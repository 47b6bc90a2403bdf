import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { userDataStateAtom } from '@/domain/atoms/user';
import { PagerRoutes, type ResultScreenParams } from '@/domain/NavScreenKeys';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import type { PagerHandle } from '@/platform/Pager';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { openModal } from '@/shell/modalStack';
import { Sounds } from '@/ui/Sounds';
import type { ScreenChange } from '@/ui/TabRoute';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { isGuest, ticketsOf } from './facts';
import { leaveForHome, openModeSelect } from './leaveForHome';
import { loadLeaders, loadPrizes, loadResults } from './loadResults';
import { resultPages } from './resultPages';
import { useClaims } from './useClaims';
import { useFeedback } from './useFeedback';
import { createVisit } from './Visit';

const MUSIC_DELAY_MS = 300;

/** Loads what the round brought, and runs what its pages start. */
export function useResults(params: ResultScreenParams) {
  const [visit] = useState(() => createVisit(params));
  const results = useAtomValue(visit.resultsAtom);
  const player = useAtomValue(userDataStateAtom)?.user;
  const holes = useAtomValue(holeViewModelListAtom);
  const texts = useAtomValue(serverTextDictAtom);
  const root = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const pager = useRef<PagerHandle>(null);

  const [current, setCurrent] = useState<ScreenChange>({
    index: 0,
    routeName: params.hasCancelled ? PagerRoutes.Feedback : PagerRoutes.Round_Completion,
  });
  const [isRegistering, setIsRegistering] = useState(false);
  const [isTutorialStarted, setIsTutorialStarted] = useState(false);

  const { setIsInGame } = root;
  useEffect(() => {
    visit.isGone = false;
    void loadResults(visit);
    const music = setTimeout(() => playSound(Sounds.BrowsingMusic, { isLooping: true }), MUSIC_DELAY_MS);
    return () => {
      visit.isGone = true;
      clearTimeout(music);
      // The next round's screen may have come before this one goes.
      if (visit.wayOut !== 'nextRound') setIsInGame(false);
    };
  }, [visit, setIsInGame, playSound]);

  const complete = () => {
    if (!visit.wayOut) void playSound(Sounds.TabClick);
    void leaveForHome(visit, root);
  };
  const claims = useClaims(visit);
  const feedback = useFeedback(visit, complete);

  const [ticket] = ticketsOf(results);
  const isTutorialPending = !!ticket && !visit.isTicketTutorialDone && !claims.isClaimed;
  const tutorialPage = results.userRound?.progressionResult?.gainedXP
    ? PagerRoutes.Level
    : PagerRoutes.Round_Completion;
  const isTutorialShown = isTutorialPending && current.routeName === tutorialPage;

  const pages = resultPages(
    {
      params,
      results,
      player,
      holes,
      texts,
      current: current.routeName,
      prizesClaimed: claims.isClaimed,
      claimError: claims.error,
      isTutorialPending,
      isTutorialShown,
      feedback: feedback.form,
    },
    {
      goOn: () => pager.current?.setPage(current.index + 1),
      selectUsername: () => setIsRegistering(true),
      startTutorial() {
        setIsTutorialStarted(true);
        void trackEvent(AnalyticEventName.PrizeDraw_Tutorial_Start);
      },
      openEarnedBoxes() {
        const prizeBoxes = results.userRound?.prizeBoxesEarned;
        if (prizeBoxes?.length) openModal('PrizeBoxModal', { prizes: [], prizeBoxes });
      },
      changeFeedback: feedback.changeFeedback,
    },
  );

  return {
    visit,
    results,
    player,
    texts,
    pager,
    pages,
    current,
    claims,
    feedback,
    /** Only the page's own buttons lead on. */
    mustChoose: isGuest(player) && current.routeName === PagerRoutes.Round_Completion,
    isTutorialShown,
    tutorialTicket: isTutorialStarted ? ticket : undefined,
    complete,
    turnTo(page: ScreenChange) {
      // The pager reports also the page that it opens on.
      if (page.index !== current.index) void playSound(Sounds.TabClick);
      setCurrent(page);
    },
    retry: () => void loadResults(visit),
    cancel: () => openModeSelect(),
    registration: {
      isVisible: isRegistering,
      onCancel: () => setIsRegistering(false),
      async onFinish() {
        setIsRegistering(false);
        void trackEvent(AnalyticEventName.User_EndOfRoundRegisterUsername);
        const { tournamentId } = params;
        // The round now counts for the player's new name.
        await loadPrizes(visit);
        await loadLeaders(visit, isNullOrEmptyGuid(tournamentId) ? undefined : (tournamentId ?? undefined));
      },
    },
  };
}
