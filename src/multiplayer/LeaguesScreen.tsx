import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useFocusEffect } from '@react-navigation/native';
import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue, useSetAtom } from 'jotai';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { userIdAtom } from '@/domain/atoms/user';
import type { League } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { fillText } from '@/domain/serverText';
import { LuckiestGuy, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { useFocusedAppState } from '@/domain/useAppState';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import type { ScreenProps } from '@/shell/screens';
import { usePurchaseSuccess } from '@/store/usePurchaseSuccess';
import { ErrorMessage } from '@/ui/ErrorMessage';
import { GameButton } from '@/ui/GameButton';
import { LoadError } from '@/ui/LoadError';
import { MultiFormatTimer } from '@/ui/MultiFormatTimer';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { EarlyAdvance, trophiesToAdvance } from './leagues/EarlyAdvance';
import { LeagueEndModal } from './leagues/end/LeagueEndModal';
import { LeagueEarlyAdvanceModal } from './leagues/LeagueEarlyAdvanceModal';
import { LeagueList } from './leagues/LeagueList';
import { LeaguePrizesModal } from './leagues/LeaguePrizesModal';
import { LeagueStrip } from './leagues/LeagueStrip';
import { hasDemotion, listLeague } from './leagues/standings';
import { useLeagueEnd } from './leagues/useLeagueEnd';
import { useLeagues } from './leagues/useLeagues';

const noLeagues: readonly League[] = [];
/** Between two looks for the player's next league, after a season or an early advance. */
const CALCULATING_MS = 15_000;

/** The player's league: who is in it, who rises and falls, and for how long it still runs. */
export function LeaguesScreen({ navigation }: ScreenProps<'Leagues'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const setPurchase = useSetAtom(successfulPurchaseAtom);
  const { playSound } = useSoundPlayer();
  const { leagueData, error, isRefreshing, hasAdvanced, getCurrentLeagueData, markAdvanced } = useLeagues();
  const [playerId, setPlayerId] = useState<string>();
  const [dialog, setDialog] = useState<'prizes' | { advanceFrom: string | undefined; isUncalled: boolean }>();

  const season = leagueData?.leagueLeaderboard;
  const league = season?.league;
  const standings = leagueData?.leagueLeaderboardStandings;
  const leagues = leagueData?.allLeagues ?? noLeagues;
  const currentIndex = league ? leagues.findIndex(({ name }) => name === league.name) : -1;
  const isActive = !!league && !!season?.isActive;

  const items = useMemo(() => listLeague(standings, league), [standings, league]);
  const score = standings?.find((one) => one.userId === userId)?.score ?? 0;
  const offer = hasAdvanced ? undefined : leagueData?.availableEarlyAdvance;
  const minimumTrophies = trophiesToAdvance(offer);
  const canAdvance = minimumTrophies != null && score >= minimumTrophies;
  const askToAdvance = (isUncalled: boolean) => setDialog({ advanceFrom: league?.id, isUncalled });
  // The season may end meanwhile: nobody pays for another league than the one that was asked for.
  const isAdvanceAsked = canAdvance && typeof dialog === 'object' && dialog.advanceFrom === league?.id;

  const onRefresh = useCallback(async () => {
    await getCurrentLeagueData();
    await fetchUnreadNotifications();
  }, [getCurrentLeagueData]);
  useFocusEffect(
    useCallback(() => {
      void onRefresh();
    }, [onRefresh]),
  );
  useFocusedAppState(() => void onRefresh());
  const isCalculating = !!leagueData && !isActive;
  const endDate = season?.endDate ?? '';
  useFocusEffect(
    useCallback(() => {
      const isAwaited = isCalculating || hasAdvanced || Date.parse(endDate) <= serverNow();
      if (!isAwaited || isRefreshing) return;
      const timer = setTimeout(() => void onRefresh(), CALCULATING_MS);
      return () => clearTimeout(timer);
    }, [isCalculating, hasAdvanced, endDate, isRefreshing, onRefresh]),
  );
  // The report may have come while the new league was still being worked out.
  const report = useLeagueEnd(currentIndex, getCurrentLeagueData);
  usePurchaseSuccess(() => {
    setPurchase(undefined);
    if (canAdvance) askToAdvance(true);
  });

  const closeDialog = () => {
    void playSound(Sounds[SoundId.TabClick]);
    setDialog(undefined);
  };

  const body = () => {
    if (!isActive && error) return <LoadError message={error} onRetry={() => void onRefresh()} />;
    if (!isActive || (items.length === 0 && isRefreshing)) {
      return (
        <View style={styles.centre}>
          <MySpinner color={MyColors.white} />
          <MyText accessibilityLiveRegion="polite" style={styles.loading}>
            {`${capitalizeEachWord(texts[ServerTextKey.LOADING_LEAGUES])}...`}
          </MyText>
        </View>
      );
    }
    if (items.length === 0 && error) {
      const message = texts[ServerTextKey.ERROR_FETCH_LEAGUE_INFORMATION];
      return <LoadError message={message} onRetry={() => void onRefresh()} />;
    }
    if (items.length === 0) {
      return (
        <View style={styles.centre}>
          <ErrorMessage mainText={texts[ServerTextKey.NO_LEAGUE_DESCRIPTION]} mascotHeight={180} />
        </View>
      );
    }
    const own = items.findIndex((item) => item.kind === 'row' && item.row.userId === userId);
    return (
      <>
        <LeagueStrip leagues={leagues} currentIndex={currentIndex} />
        <LeagueTitle league={league} />
        <View style={styles.season}>
          <View style={styles.timer}>
            <FontAwesome name="clock-o" size={20} color={MyColors.white} aria-hidden />
            <MultiFormatTimer
              // A new season counts anew.
              key={season?.endDate}
              date={season?.endDate}
              style={styles.timerText}
              onFinish={() => void onRefresh()}
            />
          </View>
          <GameButton
            colorPrimary={MyColors.orange}
            colorShadow={MyColors.darkOrange}
            backdropSize={0}
            shadowHeight={4}
            style={styles.prizes}
            onPress={() => setDialog('prizes')}
          >
            <View style={styles.prizesContent}>
              <FontAwesome name="gift" size={20} color={MyColors.white} aria-hidden />
              <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.buttonText}>
                {capitalizeEachWord(texts[ServerTextKey.VIEW_PRIZES])}
              </MyText>
            </View>
          </GameButton>
        </View>
        {minimumTrophies != null && (
          <EarlyAdvance
            league={league}
            nextLeague={offer?.nextLeague}
            minimumTrophies={minimumTrophies}
            score={score}
            onAdvance={() => askToAdvance(false)}
          />
        )}
        <View style={styles.list}>
          <LeagueList
            // Another league opens at the player's place in it.
            key={league.id}
            items={items}
            showDemotionZone={hasDemotion(standings, league)}
            // One above the own row.
            initialScrollIndex={Math.max(own - 1, 0)}
            refreshControl={<PullToRefresh onRefresh={() => void onRefresh()} color={MyColors.white} />}
            onPlayer={setPlayerId}
          />
        </View>
      </>
    );
  };

  return (
    <LinearGradient colors={[MyColors.blue, MyColors.darkBlue]} style={styles.screen}>
      <GameButton
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        backdropSize={0}
        shadowHeight={4}
        style={styles.boards}
        onPress={() => navigation.navigate('LegacyLeaderboards')}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.buttonText}>
          {capitalizeEachWord(texts[ServerTextKey.GLOBAL_LEADERBOARDS])}
        </MyText>
      </GameButton>
      <View style={styles.body}>
        {!isActive && !error && (isCalculating || !isRefreshing) ? (
          <BlurView intensity={50} tint="dark" style={[StyleSheet.absoluteFill, styles.waiting]}>
            <ThumbsUpMascotArt height={150} />
            <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.loading}>
              {texts[ServerTextKey.LEAGUE_PROGRESS_RECONCILIATION_DESCRIPTION]}
            </MyText>
          </BlurView>
        ) : (
          body()
        )}
      </View>
      <OtherPlayerProfileModal playerId={playerId} closeModal={() => setPlayerId(undefined)} />
      {dialog === 'prizes' && (
        <LeaguePrizesModal
          leagueList={leagues}
          currentLeagueId={leagues[currentIndex]?.id}
          onClose={closeDialog}
        />
      )}
      {isAdvanceAsked && league && offer?.nextLeague && (
        <LeagueEarlyAdvanceModal
          currentLeague={league}
          leagueEarlyAdvanceData={offer}
          isUncalled={dialog.isUncalled}
          onClose={closeDialog}
          onAdvanced={() => {
            markAdvanced(league.id);
            void onRefresh();
          }}
        />
      )}
      {report.held[0] && (
        <LeagueEndModal notification={report.held[0]} closeModal={() => void report.close()} />
      )}
    </LinearGradient>
  );
}

function LeagueTitle({ league }: { league: League }) {
  const texts = useAtomValue(serverTextDictAtom);
  const rule = () => {
    if (league.description) return league.description;
    if (isNullOrEmptyGuid(league.promotionLeagueId)) return texts[ServerTextKey.HIGHEST_LEAGUE];
    return league.maxPromotionRank
      ? fillText(texts[ServerTextKey.TOP_X_LEAGUE], league.maxPromotionRank)
      : '';
  };
  return (
    <>
      <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {upperCase(fillText(texts[ServerTextKey.X_LEAGUE], league.name ?? ''))}
      </MyText>
      <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.rule}>
        {rule()}
      </MyText>
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  boards: { width: '90%', height: 35, alignSelf: 'center' },
  buttonText: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  body: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 12 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  loading: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  waiting: { alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  title: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  rule: { color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
  season: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 2 },
  timer: {
    flex: 1,
    height: 38,
    marginTop: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  timerText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  prizes: { flex: 1, height: 42 },
  prizesContent: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 8,
  },
  list: { flex: 1, marginTop: 8 },
});
