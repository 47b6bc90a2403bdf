import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { LoadError } from '@/ui/LoadError';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { RibbonPage } from '@/ui/RibbonPage';
import { BonusPlays, DrawTickets, PowerUps, PrizeBoxes } from './inventory/Sections';
import { useInventoryScreen } from './inventory/useInventoryScreen';

/** What the player has collected, each thing leading to where it is used. */
export function InventoryModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const { plays, boosts, boxes, tickets, isEmpty, status, ...held } = useInventoryScreen();
  const error = held.errorKey && texts[held.errorKey];

  const content = () => {
    if (isEmpty && status === 'loading') return <MySpinner color={MyColors.white} style={styles.spinner} />;
    if (isEmpty && status === 'failed') {
      return <LoadError message={texts[ServerTextKey.ERROR_FETCHING_INVENTORY]} onRetry={held.load} />;
    }
    if (isEmpty) {
      return (
        <View style={styles.empty}>
          <PuzzledMascotArt width={175} height={175} />
          <MyText style={styles.emptyText}>{texts[ServerTextKey.EMPTY_INVENTORY_TEXT]}</MyText>
        </View>
      );
    }
    return (
      <>
        {/* Usually told beside the boxes. */}
        {boxes.length === 0 && <ErrorIconText message={error} />}
        {plays.length > 0 && (
          <BonusPlays plays={plays} onCourse={held.goToCourseProfile} onExpire={held.refreshExpired} />
        )}
        {boosts.length > 0 && <PowerUps boosts={boosts} onExpire={held.refreshExpired} />}
        {boxes.length > 0 && (
          <PrizeBoxes boxes={boxes} error={error} isOpening={held.isOpening} onOpen={held.open} />
        )}
        {tickets.length > 0 && <DrawTickets tickets={tickets} />}
      </>
    );
  };
  return <RibbonPage title={texts[ServerTextKey.INVENTORY]}>{content()}</RibbonPage>;
}

const styles = StyleSheet.create({
  spinner: { marginTop: 60 },
  empty: { alignItems: 'center', gap: 16, marginTop: 30, paddingHorizontal: 20 },
  emptyText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
});
