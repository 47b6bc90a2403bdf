import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserStats } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { JoinCard } from '../account/JoinCard';
import { StatRow } from './StatRow';
import { type StatEntry, statEntries } from './statEntries';

type Props = {
  stats?: UserStats | null;
  redeemedPrizeCount?: number | null;
  currentlyLeadingCount?: number | null;
  loading: boolean;
  /** In place of the statistics. */
  error: string;
  onRetry: () => void;
  /** Offers tokens for a verified e-mail address. */
  showIncentive: boolean;
  rewardAmount: number;
  showRegisterModal: () => void;
  showLogin: () => void;
  /** Room below the list, for what floats over the screen. */
  bottomSpacing: number;
};

/** The player's own statistics. */
export function StatsTab({
  stats,
  redeemedPrizeCount,
  currentlyLeadingCount,
  loading,
  error,
  onRetry,
  showIncentive,
  rewardAmount,
  showRegisterModal,
  showLogin,
  bottomSpacing,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const entries = statEntries(texts, stats, {
    redeemedPrizeCount,
    currentlyLeadingCount,
    prizeDrawsWon: stats?.earnings?.prizeDrawsWon,
    tournamentsWon: stats?.earnings?.tournamentsWon,
  });
  return (
    <View style={styles.tab}>
      {loading && <MySpinner color={MyColors.white} />}
      {error ? (
        <LoadError message={error} onRetry={onRetry} style={{ marginBottom: bottomSpacing }} />
      ) : (
        <FlashList
          // Before they are known nobody has won nothing.
          data={loading ? [] : entries}
          renderItem={renderItem}
          keyExtractor={({ id }) => id}
          getItemType={({ value }) => (value === undefined ? 'heading' : 'row')}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={
            showIncentive ? (
              <JoinCard
                reward={rewardAmount}
                explanation={texts[ServerTextKey.STATSTAB_COMPLETE_PROFILE_BONUS_TXT]}
                buttonTitle={texts[ServerTextKey.COMPLETE_NOW]}
                onJoin={showRegisterModal}
                onLogin={showLogin}
              />
            ) : null
          }
          ListFooterComponent={<View style={{ height: bottomSpacing }} />}
        />
      )}
    </View>
  );
}

const renderItem = ({ item }: { item: StatEntry }) => (
  <StatRow title={item.title} value={item.value} style={styles.entry} />
);

const styles = StyleSheet.create({
  tab: { flex: 1 },
  entry: { height: 38 },
});
