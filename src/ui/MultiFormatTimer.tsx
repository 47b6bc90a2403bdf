/*
 * Picks one of three forms by the whole hours left on the server's clock. Only the last form,
 * handed to `TextTimeCounter`, gets `onFinish`; the two longer ones are plain text, worked out
 * anew at each render.
 */
import dayjs, { type ConfigType } from 'dayjs';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { capitalizeEachWord } from '@/domain/utils/text';
import { baseText, MyText } from './MyText';
import { TextTimeCounter } from './TextTimeCounter';

type Props = {
  date: ConfigType;
  style?: StyleProp<TextStyle>;
  onFinish?: () => void;
  /** Seconds added to a running countdown. */
  delayOnFinish?: number;
};

/** How long until a date: in days, in days and hours, or as a running countdown on the last day. */
export const MultiFormatTimer = memo(function MultiFormatTimer({
  date,
  style,
  onFinish,
  delayOnFinish = 0,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const end = dayjs(date);
  // `diff` cuts off fractions: 24 hours and 59 minutes count as 24 and already give the countdown.
  // A date in the past is negative and goes there too.
  const hours = end.diff(serverNow(), 'hour');
  const days = end.diff(serverNow(), 'day');
  const oneLine = { numberOfLines: 1, adjustsFontSizeToFit: true };
  if (hours <= 24)
    return (
      <TextTimeCounter
        {...oneLine}
        style={[baseText, style]}
        onFinish={onFinish}
        endsAt={end.valueOf() + delayOnFinish * 1000}
      />
    );
  // 50 hours read as 2 days left, 30 hours as "1D 6H", and exactly 48 as "2D 0H".
  return (
    <MyText {...oneLine} style={style}>
      {hours > 48 && `${days} ${capitalizeEachWord(texts[ServerTextKey.DAYS_LEFT])}`}
      {hours <= 48 && `${days}D ${hours % 24}H`}
    </MyText>
  );
});
