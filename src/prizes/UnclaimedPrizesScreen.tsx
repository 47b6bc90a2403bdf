import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { MyColors } from '@/domain/Theme';
import { useClaimAll } from './claims/useClaimAll';
import { PrizeVerificationBottomModal } from './PrizeVerificationBottomModal';
import { UnclaimedPrizesView } from './UnclaimedPrizesView';

/** All that the player has won and not yet claimed, to be claimed at once. */
export function UnclaimedPrizesScreen() {
  const { bottom } = useSafeAreaInsets();
  const prizes = useAtomValue(unclaimedPrizesAtom);
  const { isClaimed, error, sheet, claim } = useClaimAll();
  return (
    <View style={[styles.screen, { paddingBottom: bottom }]}>
      <UnclaimedPrizesView
        isActive
        prizes={prizes}
        prizesClaimed={isClaimed}
        showButton
        loading={!!sheet}
        error={error}
        onPress={claim}
      />
      {sheet && <PrizeVerificationBottomModal {...sheet} />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: MyColors.orange } });
