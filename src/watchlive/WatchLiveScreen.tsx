import { StatusBar } from 'expo-status-bar';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userTokensAtom } from '@/domain/atoms/user';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { GameMenuModal } from '@/game/GameMenuModal';
import { MatchmakingLeaveModal } from '@/game/MatchmakingLeaveModal';
import { PlayFlowModals } from '@/play/PlayFlowModals';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import type { ScreenProps } from '@/shell/screens';
import { ErrorView } from '@/ui/ErrorView';
import { MyModal } from '@/ui/MyModal';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { CrowdLayer } from './crowd/CrowdLayer';
import { PLAY_BAR_HEIGHT, PlayBar } from './parts/PlayBar';
import { StreamView } from './parts/StreamView';
import { TopInfo } from './parts/TopInfo';
import { cancelQueuedRound, leaveForResults, leaveMatch } from './watch/leaving';
import { useWatchLive } from './watch/useWatchLive';

/** A live green from the stands; whoever has a round here waits for it on this screen. */
export function WatchLiveScreenV2(props: ScreenProps<'WatchLiveScreen'>) {
  const { watch, state, player, flow, round, navigateBack } = useWatchLive(props);
  const texts = useAtomValue(serverTextDictAtom);
  const tokens = useAtomValue(userTokensAtom);
  const { playSound } = useSoundPlayer();
  const { bottom } = useSafeAreaInsets();
  const { courseAggregateView, isInGame, isCancelling, ending, hasLeaveFailed } = state;
  const { course, tournament } = courseAggregateView ?? {};

  const close = () => {
    const roundType = state.roundAggregate?.round?.roundType;
    if (!isInGame || !roundType) navigateBack();
    else if (roundType === RoundTypeLocal.Multiplayer)
      watch.dispatch({ type: 'SET_multiplayerLeaveModalVisible', payload: true });
    else watch.dispatch({ type: 'SET_gameMenuVisible', payload: true });
  };
  const closeNotice = () => {
    if (ending) void leaveForResults(watch, ending);
    else watch.dispatch({ type: 'SET_hasLeaveFailed', payload: false });
  };

  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <StreamView watch={watch} player={player} />
      <TopInfo watch={watch} onClose={close} />
      <CrowdLayer watch={watch} bottomOffset={isInGame ? bottom : PLAY_BAR_HEIGHT + bottom} />
      <View style={styles.bottom}>
        {!isInGame && course ? (
          <PlayBar course={course} isLoading={flow.isPreparing} onPress={flow.open} />
        ) : (
          <View style={[styles.strip, { height: bottom }]} />
        )}
      </View>

      <OtherPlayerProfileModal
        playerId={state.viewingProfileUserId}
        closeModal={() => watch.dispatch({ type: 'SET_viewingProfileUserId', payload: undefined })}
        keyboardVisible={state.keyboardVisible}
      />
      {flow.isOpen && course && (
        <PlayFlowModals
          closeModal={() => {
            flow.close();
            round.leave();
          }}
          handleStartRound={() => {
            void playSound(Sounds.TabClick);
            round.start();
          }}
          courseAggView={courseAggregateView ?? undefined}
          courseAgg={course}
          numberOfUsersQueuedForFirstHole={String(state.numberOfUsersQueuedForFirstHole)}
          tournamentFirstPrize={tournament?.details?.prizes?.[0]}
          roundStarting={round.isStarting}
          error={round.error}
          {...flow.info}
          userCurrentTokens={tokens}
        />
      )}
      <GameMenuModal
        type="preround"
        isVisible={state.gameMenuVisible}
        onClose={() => watch.dispatch({ type: 'SET_gameMenuVisible', payload: false })}
        onCancelRound={() => void cancelQueuedRound(watch)}
        isCancelling={isCancelling}
      />
      <MatchmakingLeaveModal
        type="non-refundable"
        isVisible={state.multiplayerLeaveModalVisible}
        onClose={() => watch.dispatch({ type: 'SET_multiplayerLeaveModalVisible', payload: false })}
        onCancelMatchmaking={() => void leaveMatch(watch, navigateBack)}
        cancelledMatch={false}
        isCancelling={isCancelling}
      />
      <MyModal visible={!!ending || hasLeaveFailed}>
        <ErrorView
          title={texts[ServerTextKey.WHOOPS]}
          desc={ending?.notice ?? texts[ServerTextKey.CONTACT_SUPPORT_TRY_AGAIN]}
          buttonText={texts[ServerTextKey.OK]}
          onDismiss={closeNotice}
        />
      </MyModal>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.black, overflow: 'hidden' },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  strip: { backgroundColor: 'rgba(0, 0, 0, 0.8)' },
});
