import { StyleSheet, View } from 'react-native';
import { TextEffectType } from '@/ui/textEffects';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

// A picture that needs no server.
const badge =
  'data:image/svg+xml,%3Csvg xmlns=%22http://www.w3.org/2000/svg%22 viewBox=%220 0 10 10%22%3E%3Ccircle cx=%225%22 cy=%225%22 r=%225%22 fill=%22%23FFCC00%22/%3E%3C/svg%3E';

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
      <UsernameDisplay username="Łukasz Żółć" textEffectType="GoldGradient" badgeImageUrl={badge} />
      <UsernameDisplay username="Ğülşah Çiğdem" textEffectType="PulseCyan" />
      <UsernameDisplay username="Їжак Ґонта" textEffectType="ShimmerPink" />
      <UsernameDisplay username="Αθηνά Έλλη" textEffectType="DarkBlueGradient" />
      <UsernameDisplay username="محمد الغولف" textEffectType="GreenGradient" badgeImageUrl={badge} />
      <UsernameDisplay username="ชนะเลิศ हरि דוד" textEffectType="BorderGradientPink" width={120} />
      <UsernameDisplay username="TwentyLettersInALine" width={120} badgeImageUrl={badge} paddingRight={5} />
      <UsernameDisplay username="Centred" justifyContent="center" fontFamily="LuckiestGuy" />
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  column: { gap: 6 },
});
