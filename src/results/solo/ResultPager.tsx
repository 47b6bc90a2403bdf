import { PagerRoutes } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ContinuePager } from '@/ui/ContinuePager';
import { unclaimedOf } from './facts';
import type { useResults } from './useResults';

/** The main button does what the page in front is for, and a second one passes it by. */
function buttonsOf({ texts, results, pages, current, claims, feedback }: ReturnType<typeof useResults>) {
  if (current.routeName === PagerRoutes.Feedback) {
    return {
      buttonText: texts[ServerTextKey.SUBMIT],
      buttonLoading: feedback.form.submitting,
      onOptional: feedback.submitFeedback,
      optionalText: texts[ServerTextKey.SKIP],
    };
  }
  if (current.routeName === PagerRoutes.Instant_Win && !claims.isClaimed) {
    const hasUnclaimed = unclaimedOf(results).length > 0;
    return {
      buttonText: capitalizeEachWord(texts[ServerTextKey.CLAIM_ALL]),
      buttonLoading: claims.isOpen,
      onOptional: claims.open,
      optionalText: hasUnclaimed ? capitalizeEachWord(texts[ServerTextKey.MAYBE_LATER]) : undefined,
    };
  }
  const isLast = current.index + 1 === pages.length;
  return { buttonText: texts[isLast ? ServerTextKey.DONE : ServerTextKey.CONTINUE] };
}

export function ResultPager({ shown }: { shown: ReturnType<typeof useResults> }) {
  const { results, current, claims, isTutorialShown, mustChoose } = shown;
  const isClaimable = current.routeName === PagerRoutes.Instant_Win && !claims.isClaimed;
  return (
    <ContinuePager
      ref={shown.pager}
      pages={shown.pages}
      showDots={false}
      showContinue={!results.isProceeding && !mustChoose && !isTutorialShown}
      swipeEnabled={!mustChoose && !claims.isOpen && !isTutorialShown && !isClaimable}
      onChangeScreen={shown.turnTo}
      onComplete={shown.complete}
      {...buttonsOf(shown)}
    />
  );
}
