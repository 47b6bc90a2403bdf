import { useAtomValue } from 'jotai';
import { type ComponentProps, useReducer } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { useAppState } from '@/domain/useAppState';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from './MyText';
import { TextTimeCounter } from './TextTimeCounter';

const DAY_MS = 86_400_000;

type Props = ComponentProps<typeof MyText> & {
  endDate?: string | null;
  /** The time stands on a line of its own. */
  onTwoLines?: boolean;
};

/** How long a contest still lasts: in days, or as a running countdown at the end. */
export function EndsIn({ endDate, onTwoLines = false, ...text }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Days don't tick: the return to the app draws them anew.
  useAppState();
  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);
  const endsAt = Date.parse(endDate ?? '');
  if (Number.isNaN(endsAt)) return null;
  const leftMs = endsAt - serverNow();
  if (leftMs <= 0) {
    return <MyText {...text}>{`${capitalizeEachWord(texts[ServerTextKey.JUST_ENDED])}!`}</MyText>;
  }
  const days = Math.floor(leftMs / DAY_MS);
  return (
    <MyText {...text}>
      {`${capitalizeEachWord(texts[ServerTextKey.ENDS_IN])}:${onTwoLines ? '\n' : ' '}`}
      {days > 2 ? (
        `${days} ${texts[ServerTextKey.DAYS]}`
      ) : (
        <TextTimeCounter endsAt={endsAt} onFinish={lookAgain} />
      )}
    </MyText>
  );
}
