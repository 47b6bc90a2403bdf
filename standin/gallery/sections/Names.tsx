/*
 * Shows usernames with their text effects in three arrangements: every effect once, the gradient
 * effects on a range of backgrounds, and a column of names that are hard to lay out or draw. The
 * first two take their effects from TextEffectType itself, so an effect added there appears
 * without a change here. The column names its effects as plain strings instead. The badge is an
 * inline SVG shared by several of its rows.
 */
import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { TextEffectType } from '@/ui/textEffects';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

// A picture that needs no server.
const badge =
  'data:image/svg+xml,%3Csvg xmlns=%22http://www.w3.org/2000/svg%22 viewBox=%220 0 10 10%22%3E%3Ccircle cx=%225%22 cy=%225%22 r=%225%22 fill=%22%23FFCC00%22/%3E%3C/svg%3E';

/**
 * Each effect's value is used as the key, as the effect and as the name on display, so every
 * sample is labelled with the string that selects it.
 */
export function TextEffects() {
  return (
    <View style={styles.grid}>
      {Object.values(TextEffectType).map((effect) => (
        <UsernameDisplay key={effect} username={effect} textEffectType={effect} width={170} />
      ))}
    </View>
  );
}

// As leaderboards, winners' cards, both sides of a match and a live green show them.
const grounds = [
  ['#66b162', MyColors.white],
  [MyColors.white, MyColors.green],
  [MyColors.white, '#444444'],
  ['#c01030', MyColors.white],
  ['#3050f0', MyColors.white],
  [MyColors.orange, MyColors.white],
  [MyColors.white, MyColors.orange],
  ['#20351f', MyColors.white],
] as const;

/** Each name must be legible at a glance. */
export function EffectsOnGrounds() {
  // Keeps the effects with "Gradient" anywhere in their value. That word is cut from the displayed
  // name, so a value such as 'GoldGradient' is shown as "Gold" and fits the narrow 82-wide cell.
  const effects = Object.values(TextEffectType).filter((effect) => /Gradient/.test(effect));
  // Each ground pairs a background with the base text colour used on it. The key joins both
  // colours because neither is unique alone: white is the background of three grounds and the text
  // colour of the other five.
  return (
    <View style={styles.grounds}>
      {grounds.map(([backgroundColor, baseTextColor]) => (
        <View key={backgroundColor + baseTextColor} style={[styles.ground, { backgroundColor }]}>
          {effects.map((effect) => (
            <UsernameDisplay
              key={effect}
              username={effect.replace('Gradient', '')}
              textEffectType={effect}
              baseTextColor={baseTextColor}
              fontFamily={MY_FONT_FAMILY_BOLD}
              fontSize={18}
              height={26}
              width={82}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The names go beyond basic Latin letters: Japanese, Polish, Turkish, Ukrainian, Greek, Arabic,
 * which runs right to left, and one that mixes Thai, Hindi and Hebrew. Two rows are held to a
 * width of 120, one of them with a name of twenty letters plus a badge and padding, to show how
 * long names cope with little room.
 */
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
  grounds: { flexDirection: 'row', flexWrap: 'wrap' },
  ground: { padding: 4 },
  column: { gap: 6 },
});
