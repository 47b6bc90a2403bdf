import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { userIdAtom } from '@/domain/atoms/user';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerConfig } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { Lottie } from '@/platform/Lottie';
import { useGetFriends } from '@/profile/useGetFriends';
import { ErrorView } from '@/ui/ErrorView';
import { hoppingBall } from '@/ui/hoppingBall';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { allowedHoleCounts, opponentOf } from './options/MatchSetup';
import { Challenges } from './options/parts/Challenges';
import { ChoiceButton } from './options/parts/ChoiceButton';
import { Friends } from './options/parts/Friends';
import { MatchPrizeSection } from './options/parts/MatchPrizeSection';
import { PlayBar } from './options/parts/PlayBar';
import { PowerUps } from './options/parts/PowerUps';
import { PrizePoolBanner } from './options/parts/PrizePoolBanner';
import { SectionTitle } from './options/parts/SectionTitle';
import { UserSearchChallengerModal } from './options/parts/UserSearchChallengerModal';
import { useMatchSetup } from './options/useMatchSetup';

const { PvP, Friend, Special } = MultiplayerTypeLocal;
type Mode = MultiplayerConfig['multiplayerType'];
const MODE_TITLES: { readonly [Known in Mode]?: ServerTextKey } = {
  [PvP]: ServerTextKey.MULTIPLAYER_MODE_TAB_PVP,
  [Friend]: ServerTextKey.MULTIPLAYER_MODE_TAB_FRIEND,
  [Special]: ServerTextKey.MULTIPLAYER_MODE_TAB_SPECIAL,
};

/** Where a match against another player is set up: how, over how many holes, against whom, and for how much. */
export function MultiplayerOptionsScreen() {
  const texts = useAtomValue(serverTextDictAtom);
  const modes = useAtomValue(appConfigAtom)?.allowedMultiplayerTypes ?? [];
  const { config, boostIdsToUse } = useAtomValue(multiplayerRequestAtom);
  const userId = useAtomValue(userIdAtom);
  const { friends, loadFriends } = useGetFriends({ userId });
  const { setup, state } = useMatchSetup();
  const [isSearching, setIsSearching] = useState(false);

  const { pricing, selection, challenges, errorMessage } = state;
  const scroll = useRef<ScrollView>(null);
  // Why there is no match stands at the top.
  useEffect(() => {
    if (errorMessage) scroll.current?.scrollTo({ y: 0 });
  }, [errorMessage]);

  const challenge = selection?.kind === 'challenge' ? selection.challenge : undefined;
  const { multiplayerType } = config;
  const challengesOf = (mode: Mode) =>
    mode === PvP ? [] : challenges.filter((one) => one.multiplayerConfig?.multiplayerType === mode);
  const shownModes = modes.flatMap((mode) => {
    const title = MODE_TITLES[mode];
    return title && (mode !== Special || challengesOf(mode).length > 0)
      ? [{ mode, title: texts[title] }]
      : [];
  });
  const shownChallenges = challengesOf(multiplayerType);
  const holeCounts = allowedHoleCounts();
  const areHolesFixed = !!challenge || multiplayerType === Special;

  const content = () => {
    if (state.hasPriceError) {
      return (
        <ErrorView
          title={capitalizeEachWord(texts[ServerTextKey.WERE_SORRY])}
          desc={texts[ServerTextKey.ERROR_OCCURRED_MULTIPLAYER_INFO]}
          buttonText={texts[ServerTextKey.RETRY]}
          onDismiss={setup.refreshPrice}
        />
      );
    }
    if (!pricing && state.isPriceLoading) {
      return (
        <View style={styles.loading}>
          <Lottie source={hoppingBall} autoPlay loop speed={1.1} style={styles.ball} />
          <MyText accessibilityLiveRegion="polite" style={styles.loadingText}>
            {capitalizeEachWord(`${texts[ServerTextKey.LOADING_MULTIPLAYER_INFO]}...`)}
          </MyText>
        </View>
      );
    }
    return (
      <>
        <PrizePoolBanner text={pricing?.prizePoolDisplayText} />
        <SectionTitle icon="reader" title={texts[ServerTextKey.MULTIPLAYER_OPTIONS_MODES]} />
        <View style={styles.choices}>
          {shownModes.map(({ mode, title }) => (
            <ChoiceButton
              key={mode}
              title={title}
              isChosen={mode === multiplayerType}
              count={challengesOf(mode).length}
              onPress={() => setup.selectMultiplayerType(mode)}
            />
          ))}
        </View>
        <SectionTitle icon="golf" title={texts[ServerTextKey.HOLES]} />
        <View style={styles.choices}>
          {holeCounts.map((count) => {
            const isCurrent = count === config.holeCount;
            // A challenge fixes the holes; its own number stays green, and a press on it changes nothing.
            const isOpen = !areHolesFixed || (isCurrent && !!challenge);
            return (
              <ChoiceButton
                key={count}
                title={`${count} ${texts[ServerTextKey.HOLES]}`}
                isChosen={isCurrent && (multiplayerType !== Special || !!challenge)}
                disabled={!isOpen}
                onPress={() => setup.selectHoleCount(count)}
              />
            );
          })}
          {holeCounts.length === 1 && <View style={styles.half} />}
        </View>
        {shownChallenges.length > 0 && (
          <Challenges
            key={multiplayerType}
            challenges={shownChallenges}
            selectedId={challenge?.id}
            declining={state.declining}
            onToggle={setup.toggleChallenge}
            onDecline={setup.declineChallenge}
          />
        )}
        {multiplayerType === Friend && !challenge && (
          <Friends
            friends={friends}
            selection={selection}
            isLoading={state.isOptionsLoading}
            onSelect={setup.selectOpponent}
            onSearch={() => setIsSearching(true)}
          />
        )}
        <PowerUps
          pricing={pricing}
          chosenIds={boostIdsToUse ?? []}
          isLoading={state.isOptionsLoading}
          onToggle={setup.togglePowerUp}
          onTimerFinish={setup.fetchPrice}
        />
        <MatchPrizeSection {...pricing} />
      </>
    );
  };

  return (
    <LinearGradient colors={[MyColors.blue, MyColors.darkBlue]} style={styles.screen}>
      <ScrollView
        ref={scroll}
        contentContainerStyle={[
          styles.content,
          !!pricing?.totalUserCurrencyDisplayText && styles.aboveBalance,
        ]}
      >
        <ErrorIconText message={errorMessage} />
        {/* What was sent stays as it is until the start has ended. */}
        <View collapsable={false} style={state.isStarting && styles.untouchable}>
          {content()}
        </View>
      </ScrollView>
      <PlayBar
        {...state}
        multiplayerType={multiplayerType}
        hasOpponent={!!opponentOf(selection)}
        onPlay={setup.play}
        onCooldownEnd={setup.repriceOptions}
      />
      {isSearching && (
        <UserSearchChallengerModal
          existingFriendUserIds={friends.map(({ friendUserId }) => friendUserId)}
          updateFriendsList={() => loadFriends(userId)}
          onClose={() => setIsSearching(false)}
          onPlayerPress={(player) => {
            setIsSearching(false);
            setup.selectOpponent({ kind: 'searched', player });
          }}
        />
      )}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    padding: 14,
    paddingBottom: 130,
  },
  aboveBalance: { paddingBottom: 165 },
  untouchable: { pointerEvents: 'none', opacity: 0.7 },
  loading: { alignItems: 'center', paddingTop: 60 },
  ball: { width: 225, height: 225 },
  loadingText: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  choices: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
});
