import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { DateTab } from './DateTab';

const PERIODS = [
  { days: 7, count: 7, unit: ServerTextKey.DAYS },
  { days: 14, count: 14, unit: ServerTextKey.DAYS },
  { days: 31, count: 1, unit: ServerTextKey.MONTH },
] as const;

type Props = { daysToShow: number; disabled: boolean; onPressDayFilter: (days: number) => void };

/** How far back to look; folded away until it is asked for. */
export function DayFilter({ daysToShow, disabled, onPressDayFilter }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isDayFilterOpen, setIsDayFilterOpen] = useState(false);
  const color = isDayFilterOpen ? MyColors.green : MyColors.white;
  return (
    <View style={styles.area}>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isDayFilterOpen}
        style={[styles.button, isDayFilterOpen && styles.open]}
        onPress={() => setIsDayFilterOpen(!isDayFilterOpen)}
      >
        <FontAwesome name="filter" size={18} color={color} aria-hidden />
        <MyText style={[styles.label, { color }]}>{upperCase(texts[ServerTextKey.FILTER])}</MyText>
      </Pressable>
      {isDayFilterOpen && (
        <View accessibilityRole="tablist" style={styles.chips}>
          {PERIODS.map(({ days, count, unit }) => (
            <DateTab
              key={days}
              title={`${count} ${upperCase(texts[unit])}`}
              tabIndex={days}
              activeTab={daysToShow}
              disabled={disabled}
              style={styles.chip}
              onPress={() => onPressDayFilter(days)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { gap: 8, paddingHorizontal: 10, paddingBottom: 10 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 40,
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  open: { backgroundColor: MyColors.white },
  label: { fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  chips: { flexDirection: 'row', gap: 8 },
  chip: { flex: 1 },
});
