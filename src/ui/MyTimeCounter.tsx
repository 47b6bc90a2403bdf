/*
 * Shows the time left as boxes for hours, minutes and seconds, with optional labels and colons.
 * `useCountdown` supplies the time and calls `onFinish` and `onChange`; `clockOf` splits it into
 * digits, and the rest is layout worked out from `size` at each render. Which groups appear can
 * change while it runs, because hours may be added to what the caller asked for.
 */
import { useAtomValue } from 'jotai';
import { Fragment } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from './MyText';
import { clockOf, useCountdown } from './useCountdown';

type Group = 'H' | 'M' | 'S';
const allGroups: readonly Group[] = ['H', 'M', 'S'];

type Props = {
  /** Seconds to count down, where they are not simply those until `endsAt`. */
  until?: number;
  /** The real end in milliseconds since 1970, before which `onFinish` never comes. */
  endsAt?: number;
  /** Letter size of the digits. */
  size?: number;
  /**
   * Only the choice counts, not the order: groups appear as hours, minutes, seconds.
   */
  timeToShow?: readonly Group[];
  showSeparator?: boolean;
  renderTimeLabels?: boolean;
  /**
   * Replaces the translated labels as a whole: with only `m` given, hours and seconds have no
   * label. Shown only with `renderTimeLabels`.
   */
  timeLabels?: { h?: string; m?: string; s?: string };
  onFinish?: () => void;
  onChange?: (secondsLeft: number) => void;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /**
   * For the row of groups, inside the view that takes `style`.
   */
  timeContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Comes after the computed box size and can replace it.
   */
  digitStyle?: StyleProp<ViewStyle>;
  digitTxtStyle?: StyleProp<TextStyle>;
  timeLabelStyle?: StyleProp<TextStyle>;
  separatorStyle?: StyleProp<TextStyle>;
};

/** A countdown in boxes of digits. */
export function MyTimeCounter({
  until,
  endsAt,
  size = 15,
  timeToShow = allGroups,
  showSeparator = false,
  renderTimeLabels = false,
  timeLabels,
  onFinish,
  onChange,
  onPress,
  style,
  timeContainerStyle,
  digitStyle,
  digitTxtStyle,
  timeLabelStyle,
  separatorStyle,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { hours, minutes, seconds } = clockOf(useCountdown({ until, endsAt, onFinish, onTick: onChange }));
  const labels = timeLabels ?? {
    h: capitalizeEachWord(texts[ServerTextKey.HOURS]),
    m: capitalizeEachWord(texts[ServerTextKey.MINUTES]),
    s: capitalizeEachWord(texts[ServerTextKey.SECONDS]),
  };
  const groups = [
    { id: 'H', digits: hours, label: labels.h },
    { id: 'M', digits: minutes, label: labels.m },
    { id: 'S', digits: seconds, label: labels.s },
  ] as const;
  // Minutes alone would hide a longer wait's hours.
  const hasHours = timeToShow.includes('H') || (timeToShow.includes('M') && Number(hours) > 0);
  // With `['M', 'S']` and an hour or more left, all three groups show; below an hour the hours
  // drop out again. `['S']` alone never gains hours.
  const shown = groups.filter(({ id }) => (id === 'H' ? hasHours : timeToShow.includes(id)));
  // Hours and seconds are no neighbours, even when the minutes between them are left out.
  const separated = (index: number) => showSeparator && index > 0 && timeToShow.includes('M');

  // A size of 15 gives a box 22.5 high and at least as wide; longer digits widen it.
  const box = { minWidth: 1.5 * size, height: 1.5 * size };
  // Columns of one width keep the colons midway, however long one of the words is.
  const longest = renderTimeLabels ? Math.max(...shown.map(({ label }) => label?.length ?? 0)) : 0;
  // Labels are half the size of the digits. At size 15 a longest label of 7 letters gives 0.58 *
  // 7.5 * 7 = 30.45; without labels it is 0, and the box sets the width.
  const column = { minWidth: LETTER_WIDTH * (size / 2) * longest };
  // The row centres its items over box and label together, so with labels the colon gets a bottom
  // margin that lifts it towards the digits: 14.25 at size 15.
  const separator = renderTimeLabels
    ? { fontSize: 1.2 * size, marginBottom: 0.95 * size }
    : { fontSize: size };
  // The index counts shown groups, so when the hours drop out, the minutes become first and lose
  // their colon. Styles reach `MyText` as lists, which it does not enlarge, so the digits keep to
  // the box made for `size`.
  const row = shown.map(({ id, digits, label }, index) => (
    <Fragment key={id}>
      {separated(index) && <MyText style={[styles.separator, separator, separatorStyle]}>:</MyText>}
      <View style={[styles.group, column]}>
        <View style={[styles.digits, box, digitStyle]}>
          <MyText style={[styles.digitText, { fontSize: size }, digitTxtStyle]}>{digits}</MyText>
        </View>
        {renderTimeLabels && !!label && (
          <MyText numberOfLines={1} style={[styles.text, { fontSize: size / 2 }, timeLabelStyle]}>
            {label}
          </MyText>
        )}
      </View>
    </Fragment>
  ));
  // Without `onPress` the row is a plain view, so it is not announced as a button.
  return (
    <View style={style}>
      {onPress ? (
        <TouchableOpacity
          accessibilityRole="button"
          style={[styles.row, timeContainerStyle]}
          onPress={onPress}
        >
          {row}
        </TouchableOpacity>
      ) : (
        <View style={[styles.row, timeContainerStyle]}>{row}</View>
      )}
    </View>
  );
}

/** Of a label's usual letter, as a part of its size. */
const LETTER_WIDTH = 0.58;

/**
 * Kept apart because a style cannot refer to its neighbour inside the same `create` call.
 */
const text = { color: '#000' };
/**
 * `tabular-nums` gives all digits one width, so the boxes do not twitch as the seconds change.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
  group: { alignItems: 'center', marginHorizontal: 2 },
  digits: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderRadius: 5,
    backgroundColor: '#FAB913',
  },
  text,
  digitText: { ...text, fontVariant: ['tabular-nums'] },
  separator: { ...text, fontFamily: MY_FONT_FAMILY_BOLD },
});
