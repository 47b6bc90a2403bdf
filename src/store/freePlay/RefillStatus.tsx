import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { FreePlayReplenishStatus } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';

/** When the next free play comes, or how many there are when none is on its way. */
export function RefillStatus({ status }: { status?: FreePlayReplenishStatus }) {
  const texts = useAtomValue(serverTextDictAtom);
  const count = status?.currentFreePlaysCount ?? 0;
  const capacity = status?.freeplayCapacity ?? 0;

  if (status?.isEligibleForNextBonus && status.nextAwardDate) {
    return (
      <>
        <MyText style={styles.title}>{capitalizeEachWord(texts[ServerTextKey.NEXT_REFILL_IN])}:</MyText>
        <View style={styles.badge}>
          <MaterialCommunityIcons name="timer-outline" size={26} color={MyColors.white} />
          <TextTimeCounter endsAt={Date.parse(status.nextAwardDate)} style={[styles.text, styles.clock]} />
        </View>
      </>
    );
  }
  if (count <= 0) return null;
  return (
    <>
      <MyText style={styles.title}>{capitalizeEachWord(texts[ServerTextKey.CURRENT_TOTAL])}</MyText>
      <View style={styles.badge}>
        <MyText style={styles.text}>
          {Math.min(count, capacity)}/{capacity} {capitalizeEachWord(texts[ServerTextKey.FREE_PLAYS])}
        </MyText>
      </View>
      {count > capacity && (
        <MyText style={styles.extra}>
          +{count - capacity} {texts[ServerTextKey.EXTRA]}
        </MyText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 14, color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 6,
    paddingVertical: 8,
    paddingHorizontal: 18,
    borderRadius: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  // Digits of one width keep the clock from trembling.
  clock: { fontVariant: ['tabular-nums'] },
  extra: { marginTop: 4, color: MyColors.white, fontSize: ThemeFontSizes.Small },
});
