/*
 * Runs the app's timers side by side from lengths chosen to bring out different formats, along
 * with a number that animates when it grows. The timers given "until" take a length, while
 * MultiFormatTimer takes a moment, reckoned from the time the page was opened.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { AnimatedCount } from '@/ui/AnimatedCount';
import { BlueButton } from '@/ui/Buttons';
import { MultiFormatTimer } from '@/ui/MultiFormatTimer';
import { MyText } from '@/ui/MyText';
import { MyTimeCounter } from '@/ui/MyTimeCounter';
import { TextTimeCounter } from '@/ui/TextTimeCounter';

const HOUR_MS = 3_600_000;

export function Countdowns() {
  const [points, setPoints] = useState(900);
  // Kept in state so that a press on the button, which renders again, does not push the timers'
  // end dates further away.
  const [now] = useState(() => Date.now());
  // In seconds, 3661 is 1 hour, 1 minute and 1 second, so each unit shows a single digit. The
  // dates lie 3 days 8 hours, 1 day 6.5 hours and 10 hours ahead. The first press takes the count
  // from 900 to 5400, adding a digit.
  return (
    <View style={styles.column}>
      <TextTimeCounter until={3661} style={styles.text} />
      <TextTimeCounter until={65} removeZeroTimeValue style={styles.text} />
      <MyTimeCounter until={100 * 3600} showSeparator />
      <MyTimeCounter until={600} size={35} showSeparator renderTimeLabels timeToShow={['M', 'S']} />
      <MyTimeCounter until={7200} size={24} showSeparator renderTimeLabels />
      <MultiFormatTimer date={now + 80 * HOUR_MS} style={styles.text} />
      <MultiFormatTimer date={now + 30.5 * HOUR_MS} style={styles.text} />
      <MultiFormatTimer date={now + 10 * HOUR_MS} style={styles.text} />
      <MyText style={styles.text}>
        <AnimatedCount number={points} />
      </MyText>
      <BlueButton title="More points" onPress={() => setPoints(points + 4500)} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, alignItems: 'center' },
  text: { fontSize: 24, color: MyColors.white },
});
