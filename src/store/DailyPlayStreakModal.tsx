import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { MyColors } from '@/domain/Theme';
import { closeModal, type ModalParams } from '@/shell/modalStack';
import { TapGuard } from '@/ui/TapGuard';
import { PrizeBoxView } from './PrizeBoxView';
import { DailyRewards } from './streak/DailyRewards';
import { creditedToday, readStreak } from './streak/streakRules';

const ScreenState = { DailyRewards: 'Daily Rewards', PrizeShowcase: 'Prize Showcase' } as const;
type ScreenState = (typeof ScreenState)[keyof typeof ScreenState];

/** Greets the player on each new day of the streak, and hands over the day's rewards. */
export function DailyPlayStreakModal({
  consecutiveDayRewardDTO,
  handleClose,
}: ModalParams['DailyPlayStreakModal']) {
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [screen, setScreen] = useState<ScreenState>(ScreenState.DailyRewards);
  const today = consecutiveDayRewardDTO.todaysReward;

  const finish = () => {
    const { prizeTypes, hasFreePlay, hasOtherPrizes } = creditedToday(today);
    handleClose?.(prizeTypes, hasFreePlay, hasOtherPrizes);
    closeModal(ModalKeys.DailyPlayStreakModal);
  };
  return (
    <Animated.View
      // By themselves phones take their height for 0, and nothing slides.
      entering={SlideInDown.withInitialValues({ originY: height }).delay(500).duration(500)}
      style={[
        styles.layer,
        { paddingTop: top, paddingBottom: bottom },
        screen === ScreenState.PrizeShowcase && { backgroundColor: MyColors.black },
      ]}
    >
      <StatusBar style="light" />
      {screen === ScreenState.DailyRewards ? (
        <DailyRewards
          streak={readStreak(consecutiveDayRewardDTO)}
          onCollect={() => setScreen(ScreenState.PrizeShowcase)}
        />
      ) : (
        // A second tap on "Collect" would skip the first box.
        <TapGuard>
          <PrizeBoxView prizeBoxes={today?.prizeBoxes ?? []} prizes={today?.prizes ?? []} onClose={finish} />
        </TapGuard>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, width: '100%', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
});
