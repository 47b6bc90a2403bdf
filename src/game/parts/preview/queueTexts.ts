import type { ServerTextDict } from '@/domain/defaultServerText';
import { PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { PlayingStatus } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PS_PLAYING_POSITION } from '../../constants';

const robotTexts = [
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_0,
  ServerTextKey.GET_READY,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_2,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_3,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_4,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_5,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_6,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_7,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_8,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_9,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_10,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_11,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_12,
  ServerTextKey.ROBOTSTATUSDISPLAYTEXT_13,
] as const;

/** What the robot is doing; empty for a code without a text. */
export function getRobotStatusDisplayText(code: number | undefined, texts: ServerTextDict) {
  const key = code === undefined ? undefined : robotTexts[code];
  if (!key) return '';
  const isCall = code === PuttRobotStatusEnum.Ready || code === PuttRobotStatusEnum.InUse;
  return isCall ? capitalizeEachWord(texts[key]) : texts[key];
}

type QueueTexts = { main?: string; wait?: string };

/** What a place in the queue means to the player. A text that is left out stays as it was. */
export function queueTexts(
  { callerPosition: position, currentPlayersName, puttRobot }: PlayingStatus,
  texts: ServerTextDict,
): QueueTexts {
  const isInUse = puttRobot?.status === PuttRobotStatusEnum.InUse;
  const robot =
    getRobotStatusDisplayText(puttRobot?.status, texts) || texts[ServerTextKey.ROBOTSTATUSDISPLAYTEXT_9];
  if (position < PS_PLAYING_POSITION) return {};
  if (position === PS_PLAYING_POSITION) return { main: robot, wait: texts[ServerTextKey.JUST_ABOUT_THERE] };

  const name = currentPlayersName || texts[ServerTextKey.GUEST];
  const ahead = isInUse ? position : position - 1;
  const main =
    ahead === 0
      ? robot
      : ahead === 1
        ? fillText(texts[ServerTextKey.WAIT_PLAYER_FINISH], name)
        : fillText(
            texts[ahead === 2 ? ServerTextKey.WAIT_ONE_MORE_PLAYER : ServerTextKey.WAIT_TWO_MORE_PLAYER],
            name,
            ahead - 1,
          );
  return position === 1 ? { main } : { main, wait: texts[ServerTextKey.YOU_ARE_UP] };
}
