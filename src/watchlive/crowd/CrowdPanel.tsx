import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  FadeInLeft,
  FadeInRight,
  FadeOutLeft,
  FadeOutRight,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userTokensAtom } from '@/domain/atoms/user';
import type { ChatGift } from '@/domain/records/chat';
import type { PredictionChoice } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { useWatchState } from '../watch/useWatchState';
import type { Watch } from '../watch/Watch';
import { ChatGiftsContainer } from './gifts/ChatGiftsContainer';
import { sendGift, sendingGiftsAtom } from './gifts/giftActions';
import { PredictionContainer } from './predictions/PredictionContainer';
import { predict } from './predictions/predict';
import { openTokenShop } from './tokenShop';

export const PANEL_HEIGHT = 260;

/** Predictions or gifts, under the chat. Takes no tap while it can't be seen. */
export function CrowdPanel({ watch }: { watch: Watch }) {
  const { visibleChatContainer, keyboardVisible } = useWatchState(
    watch,
    'visibleChatContainer',
    'keyboardVisible',
  );
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(keyboardVisible ? 0 : 1) }));
  return (
    <Animated.View style={[styles.panel, { pointerEvents: keyboardVisible ? 'none' : 'auto' }, fade]}>
      {visibleChatContainer === 'prediction' && (
        <Animated.View entering={FadeInLeft} exiting={FadeOutLeft} style={StyleSheet.absoluteFill}>
          <Predictions watch={watch} />
        </Animated.View>
      )}
      {visibleChatContainer === 'gifts' && (
        <Animated.View entering={FadeInRight} exiting={FadeOutRight} style={StyleSheet.absoluteFill}>
          <Gifts watch={watch} />
        </Animated.View>
      )}
    </Animated.View>
  );
}

function Predictions({ watch }: { watch: Watch }) {
  const { predictionEnabled, ...prediction } = useWatchState(
    watch,
    'predictionEnabled',
    'predictionId',
    'predictionSummary',
    'predictionClose',
    'userPrediction',
    'userPredictionError',
    'pendingVote',
    'predictionComplete',
    'leftPercentage',
    'rightPercentage',
    'totalPredictions',
  );
  const act = useMemo(
    () => ({
      vote: (choice: PredictionChoice) => void predict(watch, choice),
      shop: () => openTokenShop(watch, { fee: 0 }),
    }),
    [watch],
  );
  return (
    <PredictionContainer
      prediction={prediction}
      predictionEnabled={predictionEnabled}
      userCurrentTokens={useAtomValue(userTokensAtom)}
      onPredict={act.vote}
      onUserCurrencyBalancePressed={act.shop}
      serverTextDict={useAtomValue(serverTextDictAtom)}
    />
  );
}

function Gifts({ watch }: { watch: Watch }) {
  const { chatGifts, selectedChatGift, isLoadingChatGifts } = useWatchState(
    watch,
    'chatGifts',
    'selectedChatGift',
    'isLoadingChatGifts',
  );
  const texts = useAtomValue(serverTextDictAtom);
  const act = useMemo(
    () => ({
      select: (payload: ChatGift) => watch.dispatch({ type: 'SET_selectedChatGift', payload }),
      send: (gift: ChatGift) => void sendGift(watch, gift),
      shop: () => openTokenShop(watch, { fee: 0 }),
    }),
    [watch],
  );
  return (
    <ChatGiftsContainer
      chatGifts={chatGifts}
      selectedGift={selectedChatGift}
      selectGift={act.select}
      sendGift={act.send}
      sendingChatGift={useAtomValue(sendingGiftsAtom)}
      userCurrentTokens={useAtomValue(userTokensAtom)}
      onUserCurrencyBalancePressed={act.shop}
      loadingText={isLoadingChatGifts ? `${texts[ServerTextKey.LOADING]}...` : ''}
      serverTextDict={texts}
    />
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1, overflow: 'hidden', backgroundColor: 'rgba(0, 0, 0, 0.7)' },
});
