import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { SlowShakeMix } from '@/ui/ShakeMix';
import { PrizePicture } from '../PrizePicture';

/** The way to the prizes that the player has won and not yet claimed, while there are any. */
export function UnclaimedCard({ onPress }: { onPress: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { length, 0: first } = useAtomValue(unclaimedPrizesAtom);
  if (!first) return null;
  const message =
    texts[length > 1 ? ServerTextKey.HAVE_UNCLAIMED_PRIZES : ServerTextKey.HAVE_UNCLAIMED_PRIZE];
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={onPress}
    >
      <SlowShakeMix delay={2000}>
        <PrizePicture prize={first.prizeAwarded ?? {}} style={styles.picture} />
      </SlowShakeMix>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.message}>
        {fillText(message, length)}
      </MyText>
      <View style={styles.button}>
        <MyText style={styles.label}>{capitalizeEachWord(texts[ServerTextKey.CLAIM_NOW])}</MyText>
      </View>
    </Pressable>
  );
}

const text = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 12,
    marginBottom: 14,
    padding: 14,
    borderRadius: 14,
    backgroundColor: MyColors.orange,
  },
  pressed: { opacity: 0.8 },
  picture: { width: 130, height: 90 },
  message: { ...text, width: '100%', fontSize: ThemeFontSizes.Large },
  button: {
    paddingVertical: 10,
    paddingHorizontal: 28,
    borderRadius: 10,
    backgroundColor: MyColors.green,
  },
  label: { ...text, fontSize: ThemeFontSizes.Medium },
});
