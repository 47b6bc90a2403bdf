import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import type { PrizeDrawDisplayDTO } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { ContestRulesButton } from '@/shell/ContestRulesButton';
import { MyText } from '@/ui/MyText';
import { useVuradConditions } from '../useVuradConditions';
import { EmptyList, LoadingList } from '../win/ListMessage';
import { PrizeDrawRow } from './PrizeDrawRow';

type Props = {
  /** Missing until they were fetched. */
  prizeDraws?: readonly PrizeDrawDisplayDTO[];
  loading: boolean;
  openModal: (prizeDraw: PrizeDrawDisplayDTO) => void;
  onRefresh: () => void;
  firstCard: Ref<View>;
};

const keyOf = (_draw: PrizeDrawDisplayDTO, index: number) => String(index);

export function PrizeDrawTab({ prizeDraws, loading, openModal, onRefresh, firstCard }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const hasRules = useAtomValue(appConfigAtom)?.showTournamentRulesCourseSelect ?? true;
  const conditions = useVuradConditions();
  const head = () => {
    if (loading && !prizeDraws)
      return <LoadingList text={capitalizeEachWord(texts[ServerTextKey.LOADING_PRIZE_DRAWS])} />;
    if (prizeDraws?.length === 0) return <EmptyList text={texts[ServerTextKey.NO_PRIZE_DRAWS_AVAILABLE]} />;
    return null;
  };
  return (
    <FlashList
      data={prizeDraws}
      keyExtractor={keyOf}
      refreshControl={<PullToRefresh onRefresh={onRefresh} color={MyColors.white} />}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
      ListHeaderComponent={head()}
      renderItem={({ item, index }) => (
        <View style={styles.cell}>
          <PrizeDrawRow prizeDraw={item} openModal={openModal} ref={index === 0 ? firstCard : undefined} />
        </View>
      )}
      ListFooterComponent={
        <View style={styles.footer}>
          {hasRules && <ContestRulesButton type="prizeDraw" />}
          {!!prizeDraws?.length && <MyText style={styles.terms}>{conditions}</MyText>}
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingTop: 14, paddingBottom: 60 },
  cell: { paddingBottom: 12 },
  footer: { gap: 16, paddingVertical: 10, paddingHorizontal: 20 },
  terms: { color: MyColors.white, fontSize: ThemeFontSizes.ExtraTiny, textAlign: 'center' },
});
