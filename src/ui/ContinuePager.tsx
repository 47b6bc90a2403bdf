import { useAtomValue } from 'jotai';
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { Pager, type PagerHandle, type PagerScrollState } from '@/platform/Pager';
import { CustomTextButton, TextButton } from './Buttons';
import { PageDots } from './PageDots';
import { PagerPage, Turning, useTurning } from './PagerPage';
import type { ScreenChange, TabRoute } from './TabRoute';

/** The results' first page draws its button row as a sheet of its own. */
const ROUND_COMPLETION = 'Round Completion';

type Props = {
  ref?: Ref<PagerHandle>;
  pages: readonly TabRoute[];
  initialPageIndex?: number;
  swipeEnabled?: boolean;
  showDots?: boolean;
  activeColor?: string;
  showContinue?: boolean;
  buttonText?: string;
  buttonSubtitle?: string;
  buttonColor?: string;
  buttonLoading?: boolean;
  /** In place of the step to the next page. */
  manualContinue?: () => void;
  onComplete?: () => void;
  /** Takes over the main button; a second one, titled `optionalText`, then does the stepping. */
  onOptional?: () => void;
  optionalText?: string;
  onChangeScreen?: (screen: ScreenChange) => void;
  onScrollStateChanged?: (state: PagerScrollState) => void;
};

/** Full-width pages side by side, to swipe or to step through with a button. */
export function ContinuePager({
  ref,
  pages,
  initialPageIndex = 0,
  swipeEnabled = true,
  showDots = true,
  activeColor = MyColors.orange,
  showContinue = false,
  buttonText,
  buttonSubtitle,
  buttonColor = MyColors.green,
  buttonLoading,
  manualContinue,
  onComplete,
  onOptional,
  optionalText,
  onChangeScreen,
  onScrollStateChanged,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const pager = useRef<PagerHandle>(null);
  const [index, setIndex] = useState(initialPageIndex);
  const reported = useRef<number>(undefined);
  const place = useSharedValue(initialPageIndex);
  const { isTurning, turn } = useTurning();
  const [isHeld, setIsHeld] = useState(false);

  const turnTo = (next: number) => {
    turn();
    pager.current?.setPage(next);
  };
  useImperativeHandle(ref, () => ({
    setPage: (next) => (next < pages.length ? turnTo(next) : onComplete?.()),
    setPageWithoutAnimation: (next) => pager.current?.setPageWithoutAnimation(next),
  }));

  const select = (next: number) => {
    const page = pages[next];
    if (!page || next === reported.current) return;
    reported.current = next;
    setIndex(next);
    if (isTurning) turn();
    onChangeScreen?.({ index: next, routeName: page.routeName });
  };
  // Phones differ in whether they report the page they open on, and one that is gone; screens rely on it.
  const current = Math.min(index, pages.length - 1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the number of pages can move the player
  useEffect(() => select(current), [pages.length]);

  const isLast = current === pages.length - 1;
  const step = () => {
    if (manualContinue) manualContinue();
    else if (!isLast) turnTo(current + 1);
  };
  const moveOn = isLast && onComplete ? onComplete : step;
  const page = pages[current];

  return (
    <Turning value={isTurning}>
      <View style={styles.whole}>
        <Pager
          ref={pager}
          initialPage={initialPageIndex}
          // Locked while a finger holds it, as one that was caught gliding, a page stays askew on Android.
          scrollEnabled={swipeEnabled || isHeld}
          style={styles.whole}
          onPageSelected={select}
          onScroll={(now) => {
            place.set(now);
            if (isTurning) turn();
          }}
          onScrollStateChanged={(state) => {
            setIsHeld(state === 'dragging');
            onScrollStateChanged?.(state);
          }}
        >
          {pages.map(({ routeName, component }, at) => (
            <PagerPage key={routeName} isInFront={at === current}>
              {component}
            </PagerPage>
          ))}
        </Pager>
        {(showDots || showContinue) && (
          <View style={styles.footer}>
            {showDots && <PageDots count={pages.length} place={place} activeColor={activeColor} />}
            {showContinue && page && (
              <View
                style={[styles.buttons, !onOptional && page.routeName === ROUND_COMPLETION && styles.ruled]}
              >
                <CustomTextButton
                  title={buttonText || texts[ServerTextKey.CONTINUE]}
                  subTitle={buttonSubtitle}
                  loading={buttonLoading}
                  containerStyle={{ backgroundColor: buttonColor }}
                  onPress={onOptional ?? moveOn}
                />
                {onOptional && !!optionalText && <TextButton title={optionalText} onPress={moveOn} />}
              </View>
            )}
          </View>
        )}
      </View>
    </Turning>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  footer: { minHeight: 80, justifyContent: 'center' },
  buttons: { paddingVertical: 10, paddingHorizontal: 20 },
  ruled: { borderTopWidth: 1, borderTopColor: '#e07700' },
});
