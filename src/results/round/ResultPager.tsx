import { useEffect, useState } from 'react';
import { PagerRoutes } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { ContinuePager } from '@/ui/ContinuePager';
import type { TabRoute } from '@/ui/TabRoute';
import { keepPlaces } from './keepPlaces';
import type { RoundPages } from './useRoundPages';

/** The main button does what the page in front is for, and a second one passes it by. */
function buttonsOf({ texts, current, claims, feedback }: RoundPages, pageCount: number) {
  if (current.routeName === PagerRoutes.Feedback) {
    return {
      buttonText: texts[ServerTextKey.SUBMIT],
      buttonLoading: feedback.form.submitting,
      onOptional: feedback.submitFeedback,
      optionalText: texts[ServerTextKey.SKIP],
    };
  }
  if (current.routeName === PagerRoutes.Instant_Win && !claims.isClaimed) {
    return {
      buttonText: capitalizeEachWord(texts[ServerTextKey.CLAIM_ALL]),
      buttonLoading: !!claims.sheet,
      onOptional: claims.open,
      optionalText: claims.hasUnclaimed ? capitalizeEachWord(texts[ServerTextKey.MAYBE_LATER]) : undefined,
    };
  }
  const isLast = current.index + 1 === pageCount;
  return { buttonText: texts[isLast ? ServerTextKey.DONE : ServerTextKey.CONTINUE] };
}

type Props = { shown: RoundPages; pages: readonly TabRoute[] };

export function ResultPager({ shown, pages }: Props) {
  const { results, current, claims, isTutorialShown, mustChoose } = shown;
  const [listed, setListed] = useState<readonly string[]>([]);
  // iPhones close the keyboard when a page is added. It covers the buttons there, so that no page is passed by.
  const [isWriting, setIsWriting] = useState(false);
  useEffect(() => keyboard.onChange((height) => setIsWriting(device.os === 'ios' && height > 0)), []);
  const ready = isWriting ? pages.filter(({ routeName }) => listed.includes(routeName)) : pages;
  const placed = keepPlaces(ready, listed, current.routeName);
  const names = placed.map(({ routeName }) => routeName);
  if (names.join() !== listed.join()) setListed(names);

  const isMatch = 'summary' in results;
  const mustClaim = !isMatch && current.routeName === PagerRoutes.Instant_Win && !claims.isClaimed;
  return (
    <ContinuePager
      ref={shown.pager}
      pages={placed}
      showDots={false}
      showContinue={!results.isProceeding && !mustChoose && !isTutorialShown}
      swipeEnabled={!mustChoose && !claims.sheet && !isTutorialShown && !mustClaim}
      onChangeScreen={shown.turnTo}
      onComplete={shown.complete}
      {...buttonsOf(shown, placed.length)}
    />
  );
}
