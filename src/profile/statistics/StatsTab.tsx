import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserStats } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { BlueButton, TextButton } from '@/ui/Buttons';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { StatRow } from './StatRow';
import { type StatEntry, statEntries } from './statEntries';

type Props = IncentiveProps & {
  stats?: UserStats | null;
  redeemedPrizeCount?: number | null;
  currentlyLeadingCount?: number | null;
  loading: boolean;
  /** In place of the statistics. */
  error: string;
  /** Offers tokens for a verified e-mail address. */
  showIncentive: boolean;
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
  showIncentive,
  bottomSpacing,
  ...incentive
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
        <MyText accessibilityRole="alert" style={styles.error}>
          {error}
        </MyText>
      ) : (
        <FlashList
          data={entries}
          renderItem={renderItem}
          keyExtractor={({ id }) => id}
          getItemType={({ value }) => (value === undefined ? 'heading' : 'row')}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={showIncentive ? <Incentive {...incentive} /> : null}
          ListFooterComponent={<View style={{ height: bottomSpacing }} />}
        />
      )}
    </View>
  );
}

const renderItem = ({ item }: { item: StatEntry }) => (
  <StatRow title={item.title} value={item.value} style={styles.entry} />
);

type IncentiveProps = { rewardAmount: number; showRegisterModal: () => void; showLogin: () => void };

function Incentive({ rewardAmount, showRegisterModal, showLogin }: IncentiveProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const withReward = (key: ServerTextKey) => fillText(texts[key], rewardAmount);
  return (
    <View style={styles.card}>
      <View style={styles.promise}>
        <TokensIcon width={40} height={40} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {withReward(ServerTextKey.PROFILESCREEN_EARN_TOKENS)}
        </MyText>
      </View>
      <MyText style={styles.explanation}>
        {withReward(ServerTextKey.STATSTAB_COMPLETE_PROFILE_BONUS_TXT)}
      </MyText>
      <BlueButton title={texts[ServerTextKey.COMPLETE_NOW]} onPress={showRegisterModal} />
      <TextButton
        title={capitalizeEachWord(texts[ServerTextKey.HAVE_ACCOUNT_TXT])}
        titleStyle={styles.login}
        onPress={showLogin}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { flex: 1 },
  error: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  entry: { height: 38 },
  card: {
    marginBottom: 10,
    padding: 15,
    paddingBottom: 5,
    borderRadius: 10,
    backgroundColor: MyColors.white,
  },
  promise: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  title: {
    flexShrink: 1,
    color: MyColors.darkBlue,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  explanation: {
    marginVertical: 10,
    color: MyColors.gray,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  login: { color: MyColors.blue, fontSize: ThemeFontSizes.Medium },
});
