import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import {
  availableIAAFreePlayRewardsAtom,
  freePlayReplenishStatusAtom,
  rewardedAdLoadedAtom,
} from '@/domain/atoms/store';
import type { FreePlayReplenishStatus } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { useFocusedAppState } from '@/domain/useAppState';
import { openModal, openModalsAtom } from '@/shell/modalStack';
import { MyText } from '@/ui/MyText';

const LOOK_EVERY_MS = 10_000;
const MINUTE = 60_000;

/** What the pill says: the time to the next free play, or how many there are beyond the usual. */
export function freePlayNote(status: FreePlayReplenishStatus, now: number | undefined) {
  const { currentFreePlaysCount, freeplayCapacity, isEligibleForNextBonus, nextAwardDate } = status;
  const minutes = nextAwardDate && now ? Math.trunc((Date.parse(nextAwardDate) - now) / MINUTE) : undefined;
  if (isEligibleForNextBonus && minutes !== undefined && minutes >= 1)
    return `${Math.floor(minutes / 60)}H ${minutes % 60}M`;
  const surplus = (currentFreePlaysCount ?? 0) - (freeplayCapacity ?? 0);
  if (surplus > 0) return `+${surplus} FP`;
  return minutes !== undefined && minutes < 1 ? '<1M' : undefined;
}

type Props = {
  getFreePlayReplenishStatus: () => unknown;
  style?: StyleProp<ViewStyle>;
};

/** The player's free plays; a press tells how to get more. */
const FreePlayIndicator = memo(function FreePlayIndicator({ getFreePlayReplenishStatus, style }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const status = useAtomValue(freePlayReplenishStatusAtom) ?? {};
  const hasAd = useAtomValue(rewardedAdLoadedAtom);
  const hasOffer = !!useAtomValue(availableIAAFreePlayRewardsAtom)?.length && hasAd;
  const { isEligibleForNextBonus, nextAwardDate } = status;

  const [now, setNow] = useState<number>();
  useFocusEffect(
    useCallback(() => {
      if (isEligibleForNextBonus) setNow(serverNow());
      if (!nextAwardDate) return undefined;
      const timer = setInterval(() => setNow(serverNow()), LOOK_EVERY_MS);
      return () => clearInterval(timer);
    }, [isEligibleForNextBonus, nextAwardDate]),
  );
  useFocusedAppState(() => setNow(serverNow()));

  // Once for each award: a backend that is late with it is not asked every ten seconds.
  const askedFor = useRef<typeof nextAwardDate>(undefined);
  const isDue = !!now && !!nextAwardDate && now > Date.parse(nextAwardDate);
  useEffect(() => {
    if (!isDue || askedFor.current === nextAwardDate) return;
    askedFor.current = nextAwardDate;
    getFreePlayReplenishStatus();
  }, [isDue, nextAwardDate, getFreePlayReplenishStatus]);

  const capacity = status.freeplayCapacity ?? 0;
  const plays = `${Math.min(status.currentFreePlaysCount ?? 0, capacity)}/${capacity}`;
  const note = freePlayNote(status, now);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${texts[ServerTextKey.FREE_PLAYS]} ${plays}${note ? `, ${note}` : ''}`}
      style={({ pressed }) => [styles.box, pressed && styles.pressed, style]}
      onPress={() => {
        if (!appStore.get(openModalsAtom).length) openModal('FreePlayModal');
      }}
    >
      <LinearGradient
        colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]}
        style={styles.circle}
      >
        <MaterialCommunityIcons
          name={hasOffer ? 'play-box-outline' : 'golf'}
          size={21}
          color={hasOffer ? MyColors.white : MyColors.greenPressed}
        />
        <MyText maxScale={1} style={styles.plays}>
          {plays}
        </MyText>
      </LinearGradient>
      {!!note && (
        <View style={styles.pill}>
          <MyText maxScale={1} numberOfLines={1} style={styles.note}>
            {note}
          </MyText>
        </View>
      )}
    </Pressable>
  );
});
export default FreePlayIndicator;

const styles = StyleSheet.create({
  box: { width: 58, alignItems: 'center' },
  pressed: { transform: [{ scale: 0.94 }] },
  circle: {
    width: 54,
    height: 54,
    alignItems: 'center',
    borderWidth: 2,
    borderRadius: 27,
    paddingTop: 4,
    borderColor: MyColors.white,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.3)',
  },
  plays: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: 15, lineHeight: 18 },
  pill: {
    marginTop: -9,
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: MyColors.white,
    boxShadow: '0 1px 2px rgba(0, 0, 0, 0.3)',
  },
  note: { color: MyColors.greenPressed, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: 11, lineHeight: 15 },
});
