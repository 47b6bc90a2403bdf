import { StyleSheet, View } from 'react-native';
import { TextEffectType } from '@/ui/textEffects';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

/** A long board of moving names, to feel how smooth they are. */
export function SixtyNames() {
  const moving = Object.values(TextEffectType).filter((effect) => /Shimmer|Pulse/.test(effect));
  return (
    <View style={styles.grid}>
      {Array.from({ length: 60 }, (_, index) => (
        <UsernameDisplay
          // biome-ignore lint/suspicious/noArrayIndexKey: the names never change places
          key={index}
          username={`Player${index + 1}`}
          textEffectType={moving[index % moving.length]}
          width={110}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 } });
