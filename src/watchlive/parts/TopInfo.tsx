import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { abbreviateNumber } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PredictionButton } from '../crowd/predictions/PredictionButton';
import { useWatchState } from '../watch/useWatchState';
import type { Watch } from '../watch/Watch';
import { HostNamePill } from './HostNamePill';
import { Pill } from './Pill';
import { PriorityActiveIndicator } from './PriorityActiveIndicator';
import { QueuePills } from './QueuePills';
import { RobotPill } from './RobotPill';

const isNumber = (value: unknown) => typeof value === 'number';

type Props = { watch: Watch; onClose: () => void };

/** What is going on, over the picture. It makes way for the keyboard and for what the player chooses from. */
export function TopInfo({ watch, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top } = useSafeAreaInsets();
  const state = useWatchState(
    watch,
    'courseAggregateView',
    'keyboardVisible',
    'visibleChatContainer',
    'currentPuttRobotStatus',
    'currentInControlUser',
    'playingStatus',
    'numberOfUsersWatching',
    'isInGame',
    'waitTimeSeconds',
    'numberOfUsersQueuedForFirstHole',
    'inPriorityQueue',
    'predictionEnabled',
  );
  const { course } = state.courseAggregateView ?? {};
  const isHidden = state.keyboardVisible || state.visibleChatContainer !== 'none';
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(isHidden ? 0 : 1) }));
  const hasFastLane = [
    course?.priorityQueueFee,
    course?.maxPriorityQueueLength,
    course?.minQueueLengthToJoinPriority,
  ].every(isNumber);
  const live = course?.isPrimaryCam ? texts[ServerTextKey.LIVE] : `${texts[ServerTextKey.CAM]} 2`;

  return (
    <Animated.View
      style={[
        styles.block,
        { top: Math.max(10, top - 5), pointerEvents: isHidden ? 'none' : 'box-none' },
        fade,
      ]}
    >
      <View style={styles.row}>
        <View style={styles.column}>
          {!!course?.hasLiveHost && !!course.hostDisplayName && (
            <HostNamePill hostName={course.hostDisplayName} liveText={live} />
          )}
          <RobotPill
            currentPuttRobotStatus={state.currentPuttRobotStatus}
            currentInControlUser={state.currentInControlUser}
            playingStatus={state.playingStatus}
            onOpenProfile={(payload) => watch.dispatch({ type: 'SET_viewingProfileUserId', payload })}
          />
        </View>
        <View style={styles.corner}>
          <Pill icon="eye" text={String(abbreviateNumber(state.numberOfUsersWatching))} />
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={texts[ServerTextKey.CLOSE]}
            hitSlop={{ left: 10, top: 10, right: 13, bottom: 10 }}
            onPress={onClose}
          >
            <Ionicons name="close" size={26} color={MyColors.white} style={styles.cross} />
          </Pressable>
        </View>
      </View>
      <QueuePills
        isInGame={state.isInGame}
        playingStatus={state.playingStatus}
        waitTimeSeconds={state.waitTimeSeconds}
        numberOfUsersQueuedForFirstHole={state.numberOfUsersQueuedForFirstHole}
        hasFastLane={hasFastLane}
      />
      <View style={styles.row}>
        <View>
          {state.inPriorityQueue && (
            <PriorityActiveIndicator activeText={capitalizeEachWord(texts[ServerTextKey.FAST_LANE_ACTIVE])} />
          )}
        </View>
        {state.predictionEnabled && (
          <PredictionButton
            disabled={state.keyboardVisible}
            onPress={() => watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'prediction' })}
          />
        )}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  block: { position: 'absolute', left: 13, right: 13, gap: 6, zIndex: 1 },
  row: { flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'box-none' },
  column: { alignItems: 'flex-start', gap: 6 },
  corner: { flexDirection: 'row', alignItems: 'center', gap: 6, height: 28 },
  cross: { textShadowColor: MyColors.black, textShadowRadius: 4, textShadowOffset: { width: 0, height: 1 } },
});
