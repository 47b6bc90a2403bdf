/*
 * Puts the animated wrappers and the pulsing circle in rows, so that their default, adjusted and
 * switched-off forms can be watched side by side.
 */
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { Bounce } from '@/ui/Bounce';
import { CirclePulse } from '@/ui/CirclePulse';
import { Spin } from '@/ui/Spin';

/**
 * One element serves as the child of several wrappers. That works because a React element is only
 * a description: each place it is used mounts its own view.
 */
const box = <View style={{ width: 50, height: 50, borderRadius: 8, backgroundColor: MyColors.orange }} />;

export function Spins() {
  return (
    <View style={styles.row}>
      <Spin>{box}</Spin>
      <Spin delayDuration={0} spinDuration={15000}>
        {box}
      </Spin>
      <Spin auto={false}>{box}</Spin>
    </View>
  );
}

export function Bounces() {
  return (
    <View style={styles.row}>
      <Bounce>{box}</Bounce>
      <Bounce subtle>{box}</Bounce>
      <Bounce auto={false}>{box}</Bounce>
    </View>
  );
}

/**
 * The third circle has its animation disabled and otherwise matches the second, which makes it the
 * still counterpart to compare with.
 */
export function Pulses() {
  return (
    <View style={styles.row}>
      <CirclePulse color={MyColors.redAlt} speed={500} size={10} />
      <CirclePulse color={MyColors.orange} />
      <CirclePulse color={MyColors.orange} animDisabled />
      <CirclePulse color={MyColors.green} size={30} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 40, padding: 10 },
});
