import { useAtomValue } from 'jotai';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDecay,
  withSpring,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { device } from '@/platform/device';
import { RechargeTokensModal } from '@/store/RechargeTokensModal';
import { Arriving, useArrival } from '@/ui/TapGuard';
import { OfferContent } from './offer/OfferContent';
import { OfferStatus } from './offer/OfferStatus';
import { offerTitle } from './offer/offerTitle';
import { type OfferOptions, useContinueOffer } from './offer/useContinueOffer';

const INITIAL_POSITION = -270;
const SPRING = { mass: 1, damping: 20, stiffness: 100 };
/** What the spring still moves after that, nobody sees. */
const SLIDE_MS = 800;
const LONGEST_PULL = 75;
/** Points per second, upward. */
const FLING_SPEED = -1000;
const AFTER_DRAG_MS = 100;

type Props = OfferOptions & {
  /** Seconds to count down from, above 0. */
  counterTime: number;
  /** Kept by the screen, which hides its own buttons meanwhile. */
  proceedToRound: boolean;
  /** In place of what the offer itself says it is. */
  title?: string;
  /** Between the screen's safe area and the panel at rest. */
  gapAbove?: number;
};

/** An offer to play on, over a round's or a match's results. */
export const RoundContinueDropDown = memo(function RoundContinueDropDown({
  counterTime,
  proceedToRound,
  title,
  gapAbove = 20,
  ...options
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width } = useWindowDimensions();
  const [clock, setClock] = useState({ seconds: counterTime, isAlmostOver: false });
  const restsAt = useSafeAreaInsets().top + gapAbove;
  const lowest = restsAt + LONGEST_PULL;
  const stretches = device.os === 'ios';
  const hasArrived = useArrival(SLIDE_MS);

  const dropdownTranslateY = useSharedValue(INITIAL_POSITION);
  const comeBack = () => {
    dropdownTranslateY.value = withSpring(restsAt, SPRING);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: it comes once, and again to another resting place
  useEffect(comeBack, [restsAt]);
  const offer = useContinueOffer(options, {
    comeBack,
    slideAway: () => {
      dropdownTranslateY.value = withSpring(INITIAL_POSITION, SPRING);
    },
  });

  // The buttons follow the finger that drags the panel, and its end would count as a press on them.
  const draggedAt = useSharedValue(0);
  const unlessDragged = (press: () => void) => () => {
    if (Date.now() - draggedAt.value > AFTER_DRAG_MS) press();
  };
  const drag = Gesture.Pan()
    .enabled(offer.stage === 'offering')
    .onUpdate(({ translationY, velocityY }) => {
      if (translationY <= 0) dropdownTranslateY.value = translationY;
      else if (stretches) {
        const deceleration = interpolate(translationY, [0, lowest], [0.5, 0.01], 'clamp');
        dropdownTranslateY.value = withDecay({ velocity: velocityY, deceleration, clamp: [restsAt, lowest] });
      }
    })
    .onEnd(({ velocityY }, isReleased) => {
      draggedAt.value = Date.now();
      const isFlung = isReleased && velocityY < FLING_SPEED;
      dropdownTranslateY.value = withSpring(isFlung ? INITIAL_POSITION : restsAt, SPRING);
      if (isFlung) scheduleOnRN(offer.flingAway);
    });
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: dropdownTranslateY.value }] }));

  const { roundContinueOffer, roundId } = options;
  const { stage, error, hasPurchased } = offer;
  const isStarting = stage === 'starting' || proceedToRound;
  const isOffered = stage === 'offering' && !isStarting && !error && !hasPurchased && !offer.hasExpired;
  return (
    <>
      <GestureDetector gesture={drag}>
        <Animated.View style={[styles.panel, { left: width * 0.04, width: width * 0.92 }, place]}>
          <Arriving hasArrived={hasArrived} style={styles.content}>
            {isOffered ? (
              <OfferContent
                offer={roundContinueOffer}
                title={title ?? offerTitle(roundContinueOffer, texts)}
                // A match with a friend belongs to no one course.
                isCourseFull={!title && !!roundContinueOffer.continueOffer?.extendsQueue}
                clock={clock}
                onPause={setClock}
                onExpire={offer.expire}
                onClose={unlessDragged(offer.close)}
                onPlayAgain={unlessDragged(offer.playAgain)}
              />
            ) : (
              <OfferStatus
                isBuying={stage === 'extending' || stage === 'buying'}
                hasPurchased={hasPurchased}
                isStarting={isStarting}
                error={error}
              />
            )}
          </Arriving>
        </Animated.View>
      </GestureDetector>
      <RechargeTokensModal
        getBackDrop
        visible={stage === 'buying'}
        tokensRequested={offer.price}
        roundId={roundId}
        onClose={offer.closeRechargeModal}
        onModalHide={offer.closeRechargeModal}
      />
    </>
  );
});

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 0,
    zIndex: 10,
    elevation: 10,
    height: 220,
    borderRadius: 25,
    backgroundColor: '#282828',
  },
  content: { flex: 1, padding: 16, alignItems: 'center', justifyContent: 'space-between' },
});
