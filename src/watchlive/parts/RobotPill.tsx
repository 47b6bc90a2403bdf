import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PuttRobotStatusEnum } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getRobotStatusDisplayText } from '@/domain/utils/records';
import { emojiToCodePoint } from '@/domain/utils/text';
import { CirclePulse } from '@/ui/CirclePulse';
import { MyText } from '@/ui/MyText';
import type { WatchLiveState } from '../watch/watchLiveReducer';
import { Pill, pillText } from './Pill';

type Props = Pick<WatchLiveState, 'currentPuttRobotStatus' | 'currentInControlUser' | 'playingStatus'> & {
  onOpenProfile: (userId: string) => void;
};

/** What the robot does, or who plays with it. */
export function RobotPill({
  currentPuttRobotStatus: status,
  currentInControlUser: player,
  playingStatus,
  onOpenProfile,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (status === undefined) {
    return (
      <Pill style={styles.pill}>
        <CirclePulse color={MyColors.orange} size={ThemeFontSizes.Small} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
          {texts[ServerTextKey.CONNECTING_TO_ROBOT]}
        </MyText>
      </Pill>
    );
  }
  const { username } = player?.userDisplay ?? {};
  const isWatched = status === PuttRobotStatusEnum.InUse && !!username && playingStatus?.callerPosition !== 0;
  const name = emojiToCodePoint(username) || texts[ServerTextKey.GUEST];
  const playerId = username ? player?.id : undefined;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={!playerId}
      onPress={() => playerId && onOpenProfile(playerId)}
    >
      <Pill style={styles.pill}>
        <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.text}>
          {isWatched
            ? fillText(texts[ServerTextKey.WATCHING_X], name)
            : getRobotStatusDisplayText(texts, status)}
        </MyText>
      </Pill>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: { maxWidth: 190, minHeight: 30, paddingVertical: 3 },
  text: { ...pillText, flexShrink: 1 },
});
