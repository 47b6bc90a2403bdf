import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { PlayingStatus } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyTimeCounter } from '@/ui/MyTimeCounter';
import type { WatchLiveState } from '../watch/watchLiveReducer';
import { Pill, pillText } from './Pill';

type Props = Pick<
  WatchLiveState,
  'isInGame' | 'playingStatus' | 'waitTimeSeconds' | 'numberOfUsersQueuedForFirstHole'
> & { hasFastLane: boolean };

/** How many wait, or where in the line the player does and for how long. */
export function QueuePills({
  isInGame,
  playingStatus,
  waitTimeSeconds,
  numberOfUsersQueuedForFirstHole: queued,
  hasFastLane,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const position = isInGame ? playingStatus?.callerPosition : undefined;
  const inLine = (place: string) => capitalizeEachWord(fillText(texts[ServerTextKey.X_IN_LINE], place));
  const place =
    position === undefined
      ? inLine(String(queued))
      : position <= 1
        ? capitalizeEachWord(texts[ServerTextKey.YOU_ARE_NEXT])
        : inLine(getNumberWithOrdinal(position));
  const inFastLane = fillText(texts[ServerTextKey.X_IN_FAST_LANE], playingStatus?.priorityQueueLength ?? 0);
  return (
    <View style={styles.row}>
      <View style={styles.column}>
        <Pill icon="people" text={place} />
        {hasFastLane && <Pill icon="stopwatch" text={capitalizeEachWord(inFastLane)} />}
      </View>
      {position !== undefined && playingStatus && <Wait status={playingStatus} seconds={waitTimeSeconds} />}
    </View>
  );
}

/** Each status counts down anew, also one with the same estimate. */
function Wait({ status, seconds }: { status: PlayingStatus; seconds: number }) {
  const texts = useAtomValue(serverTextDictAtom);
  const [shown, setShown] = useState({ status, number: 0 });
  if (shown.status !== status) setShown({ status, number: shown.number + 1 });
  return (
    <Pill icon="time-outline" text={`${texts[ServerTextKey.UP_IN]}:`}>
      <MyTimeCounter
        key={shown.number}
        until={seconds}
        size={13}
        timeToShow={['M', 'S']}
        showSeparator
        digitStyle={styles.digit}
        digitTxtStyle={pillText}
        separatorStyle={pillText}
      />
    </Pill>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  column: { flexShrink: 1, alignItems: 'flex-start', gap: 6 },
  digit: { backgroundColor: 'transparent' },
});
