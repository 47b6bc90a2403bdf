import { useCallback, useRef, useState } from 'react';
import { named } from '@/domain/named';

export const TutorialScreen = named({ SelectTicket: 1, RedeemTicket: 2, TutorialComplete: 3 });

type Setting = {
  showTutorial: boolean;
  onTutorialComplete: () => void;
  enter: () => Promise<boolean | undefined>;
};

/** Leads through the first entry, or makes it when the draw is about to end. It ends once, and late news change nothing. */
export function useEntryTutorial({ showTutorial, onTutorialComplete, enter }: Setting) {
  /** 0 without a tutorial, and after it. */
  const [step, setStep] = useState<number>(showTutorial ? TutorialScreen.SelectTicket : 0);
  const [isByClock, setIsByClock] = useState(false);
  const isOver = useRef(!showTutorial);
  const entry = useRef<'none' | 'running' | 'made'>('none');

  const finish = useCallback(() => {
    if (isOver.current) return;
    isOver.current = true;
    setStep(0);
    onTutorialComplete();
  }, [onTutorialComplete]);

  const enterFirst = async () => {
    if (isOver.current || entry.current !== 'none') return;
    entry.current = 'running';
    const isIn = await enter();
    entry.current = isIn ? 'made' : 'none';
    // The player sees the draw's own error and form.
    if (!isIn) finish();
    else if (!isOver.current) setStep(TutorialScreen.TutorialComplete);
  };

  return {
    step,
    isByClock,
    increaseStepCount: () => (step >= TutorialScreen.TutorialComplete ? finish() : setStep(step + 1)),
    enterFirst,
    enterByClock: () => {
      if (isOver.current || entry.current !== 'none') return;
      setIsByClock(true);
      setStep(TutorialScreen.TutorialComplete);
      void enterFirst();
    },
    /** There is nothing to enter any more; an entry under way decides for itself. */
    stop: useCallback(() => {
      if (entry.current === 'none') finish();
    }, [finish]),
  };
}
