import { useFocusEffect, useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useRef, useState } from 'react';
import { disableHeaderAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { missingTokensText } from '@/domain/serverText';
import { useAppState } from '@/domain/useAppState';
import { backButton } from '@/platform/backButton';
import { useMultiplayerHub } from '@/realtime/useSignalRHub';
import { usePurchaseSuccess } from '@/store/usePurchaseSuccess';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { enterMatch } from '../enterMatch';
import { useMatchPings } from '../matchPings';
import { createMatchSetup } from './MatchSetup';

type Navigation = StackNavigationProp<RouteParams, 'MultiplayerOptionsScreen'>;

export function useMatchSetup() {
  const navigation = useNavigation<Navigation>();
  const { playSound } = useSoundPlayer();
  const lastMatch = useRef<MultiplayerMatchDTO>(undefined);

  const [setup] = useState(() =>
    createMatchSetup({
      playSound,
      openTokenShop({ currencyAmountToBeConsumed, totalUserTokens }) {
        const tokenFee = currencyAmountToBeConsumed ?? 0;
        navigation.navigate('IAPScreen', {
          extraText: missingTokensText(appStore.get(serverTextDictAtom), tokenFee - (totalUserTokens ?? 0)),
          tokenFee,
        });
      },
      enter: (match, { config }) => enterMatch(navigation, match, config, lastMatch.current),
    }),
  );
  const state = useAtomValue(setup.stateAtom);

  const { hubRef } = useMultiplayerHub({
    subscriptionMethod: 'focus',
    subscriptions: {
      MultiplayerHub_broadcastMatchUpdateV2: (match) => {
        if (!match) return;
        lastMatch.current = match;
        setup.takeMatch(match);
      },
      MultiplayerHub_broadcastNewFriendMatchRequest: setup.takeChallenge,
      MultiplayerHub_broadcastFriendNotInMatchMaking: setup.dropChallenge,
    },
  });
  useMatchPings(hubRef);

  useEffect(() => {
    void setup.fetchChallenges();
    return setup.leave;
  }, [setup]);
  // Balance and price may change while the player is elsewhere, and a purchase may be credited after the shop was left.
  const refreshAccount = useCallback(() => {
    appStore.set(successfulPurchaseAtom, undefined);
    void setup.refreshPrice();
  }, [setup]);
  useFocusEffect(refreshAccount);
  usePurchaseSuccess(refreshAccount);
  useAppState(
    useCallback(() => {
      void setup.refreshPrice();
      void setup.fetchChallenges();
    }, [setup]),
  );

  const { isStarting } = state;
  useFocusEffect(
    useCallback(
      () =>
        backButton.onPress(() => {
          void playSound(Sounds[SoundId.TabClick]);
          return isStarting;
        }),
      [playSound, isStarting],
    ),
  );
  // The player may have paid: no button, gesture or header leads away until that is known.
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: isStarting ? false : undefined });
    if (!isStarting) return;
    appStore.set(disableHeaderAtom, true);
    const stay = navigation.addListener('beforeRemove', (event) => {
      if (event.data.action.type === 'GO_BACK' || event.data.action.type === 'POP') event.preventDefault();
    });
    return () => {
      stay();
      appStore.set(disableHeaderAtom, false);
    };
  }, [navigation, isStarting]);

  return { setup, state };
}
