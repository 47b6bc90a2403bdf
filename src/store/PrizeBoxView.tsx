import { StatusBar } from 'expo-status-bar';
import { useRef } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import { MyColors } from '@/domain/Theme';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { LightRays } from '@/ui/LightRays';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { useSafeSize } from './parts/useSafeSize';
import { OpeningBox } from './prizeBox/OpeningBox';
import { Showcase } from './prizeBox/Showcase';
import { useOpening } from './prizeBox/useOpening';

type Props = {
  /** Already opened by the backend; shown one after another. */
  prizeBoxes: readonly UserPrizeBox[];
  /** Shown at the end, together with what the boxes held. */
  prizes: readonly Prize[];
  /** The only way out. */
  onClose: (event: GestureResponderEvent) => void;
};

const isNews = ({ prizeType }: Prize) =>
  prizeType === PrizeTypeLocal.Badge || prizeType === PrizeTypeLocal.Cosmetic;

/** Opens prize boxes before the player's eyes, then shows all that they held. */
export function PrizeBoxView({ prizeBoxes, prizes, onClose }: Props) {
  const { width, height } = useSafeSize();
  const { playSound } = useSoundPlayer();
  const { at, leave, ...motion } = useOpening(prizeBoxes.length, () => {
    if (prizeBoxes.some(({ awardedPrizes }) => awardedPrizes?.some(isNews))) void fetchUnreadNotifications();
    void playSound(Sounds[SoundId.ClaimReward]);
  });
  const box = prizeBoxes[at];

  // A finger that came down on one box must not skip the next. Screen readers press without a finger.
  const touched = useRef<number>(undefined);
  const skip = () => {
    leave(touched.current ?? at);
    touched.current = undefined;
  };
  return (
    <View style={[styles.view, { height }]}>
      <StatusBar style="light" />
      <LightRays size={width} style={styles.rays} />
      {box ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={box.prizeBox?.displayName ?? undefined}
          style={styles.stage}
          onPressIn={() => {
            touched.current = at;
          }}
          onPress={skip}
        >
          <OpeningBox key={at} from={at} box={box} {...motion} />
        </Pressable>
      ) : (
        <Showcase boxes={prizeBoxes} prizes={prizes} onClose={onClose} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  view: { width: '100%', overflow: 'hidden', backgroundColor: MyColors.black },
  rays: { top: -30, opacity: 0.5 },
  stage: { flex: 1 },
});
