import { StyleSheet, View } from 'react-native';
import { TextEffectType } from '@/ui/textEffects';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

// A picture that needs no server.
const badge =
  'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"%3E%3Ccircle cx="5" cy="5" r="5" fill="%23FFCC00"/%3E%3C/svg%3E';

export function TextEffects() {
  return (
    <View style={styles.grid}>
      {Object.values(TextEffectType).map((effect) => (
        <UsernameDisplay key={effect} username={effect} textEffectType={effect} width={170} />
      ))}
    </View>
  );
}

export function Usernames() {
  return (
    <View style={styles.column}>
      <UsernameDisplay username="Plain" />
      <UsernameDisplay username="WithBadge" badgeImageUrl={badge} paddingRight={5} />
      <UsernameDisplay username="AnEffectFromTomorrow" textEffectType="HologramSilver" />
      <UsernameDisplay username="パターの達人" textEffectType="PulseGold" badgeImageUrl={badge} />
      <UsernameDisplay username="TwentyLettersInALine" width={120} badgeImageUrl={badge} paddingRight={5} />
      <UsernameDisplay username="Centred" justifyContent="center" fontFamily="LuckiestGuy" />
    </View>
  );
}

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

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  column: { gap: 6 },
});
