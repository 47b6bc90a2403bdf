import { useAtomValue } from 'jotai';
import type { ComponentProps } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyTimeCounter } from './MyTimeCounter';

type Props = Omit<ComponentProps<typeof MyTimeCounter>, 'showSeparator' | 'renderTimeLabels' | 'timeLabels'>;

/** A countdown with a short word under each number. */
export function LabelledTimeCounter(props: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <MyTimeCounter
      showSeparator
      renderTimeLabels
      timeLabels={{
        h: texts[ServerTextKey.HOURS],
        m: texts[ServerTextKey.MINS],
        s: texts[ServerTextKey.SECS],
      }}
      {...props}
    />
  );
}
