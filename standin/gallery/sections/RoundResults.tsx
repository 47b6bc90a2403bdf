import { useAtomValue } from 'jotai';
import { type ReactNode, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import {
  ConsecutiveDayRewardRewardTypeEnum,
  PrizeTypeLocal,
  TimeFrameEnumLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import { PagerRoutes } from '@/domain/NavScreenKeys';
import type { UserPrize } from '@/domain/records/prize';
import type { ProgressionResult, UserRoundResultDTO } from '@/domain/records/round';
import type { LeaderboardEntry } from '@/domain/records/social';
import { LeagueInformationModal } from '@/multiplayer/LeagueInformationModal';
import { LeagueLeaderboard } from '@/multiplayer/LeagueLeaderboard';
import { UnclaimedPrizesView } from '@/prizes/UnclaimedPrizesView';
import { UnclaimedPrizeTutorialScreen } from '@/prizes/UnclaimedPrizeTutorialScreen';
import { InstantWinLeaderboardScreen } from '@/results/completion/InstantWinLeaderboardScreen';
import { PreRoundCompletionTournamentScreen } from '@/results/completion/PreRoundCompletionTournamentScreen';
import { ErrorSlide } from '@/results/ErrorSlide';
import { FeedbackView } from '@/results/FeedbackView';
import { LeaderboardResult } from '@/results/LeaderboardResult';
import { LevelScreen } from '@/results/LevelScreen';
import { MultiplayerResultsView } from '@/results/match/MultiplayerResultsView';
import { PlayStreakView } from '@/results/PlayStreakView';
import { UserVideoReplaysView } from '@/results/UserVideoReplaysView';
import { UserVideoReplaysAPI } from '@/services/UserVideoReplaysAPI';
import { BlueButton } from '@/ui/Buttons';
import { useLoad } from '@/ui/useLoad';
import { SignedIn } from '../SignedIn';

const noop = () => {};
const courseName = 'Lighthouse Cove';
const picture = '/pictures/prize/points';

const holes = [1, 2, 3].map((holeNumber) => ({
  id: `hole-${holeNumber}`,
  holeNumber,
  displayName: ['The Pier', 'Seagull Bend', 'Keeper’s Window'][holeNumber - 1],
  userInstantWins: [],
  nextAvailableAbsUtc: null,
}));
const round: UserRoundResultDTO = {
  points: 135,
  results: [40, 0, 95].map((scoreValue, at) => ({ holeId: holes[at]?.id, holeNumber: at + 1, scoreValue })),
};
const guestChoices = {
  onContinue: noop,
  onSelectUsername: noop,
  shouldRenderTutorial: false,
  onComplete: noop,
};

const leadersWith = (userId: string | undefined, own: number, count: number): LeaderboardEntry[] =>
  Array.from({ length: count }, (_, at) => ({
    userId: at === own ? userId : `leader-${at}`,
    userName: at === own ? 'You' : `Golfer ${at + 1}`,
    rank: at + 1,
    points: 5 * (count - at),
  }));

const ticket: UserPrize = {
  id: 'ticket',
  source: UserPrizeSourceLocal.InstantWinPrize,
  sourceData: { holeNumber: 2, courseName },
  prizeAwarded: {
    id: 'ticket',
    name: '3 Bronze Tickets',
    prizeType: PrizeTypeLocal.PrizeDrawTicket,
    imageUrl: '/pictures/prize/ticket',
  },
};
const box: UserPrize = {
  id: 'box',
  source: UserPrizeSourceLocal.InstantWinPrize,
  sourceData: { holeNumber: 3, courseName, ballColorBonusMultiplier: 2 },
  prizeAwarded: {
    id: 'box',
    name: 'Golden Prize Box',
    prizeType: PrizeTypeLocal.PrizeBox,
    imageUrl: '/pictures/prize/box',
  },
};
const levelUp: ProgressionResult = {
  currentLevel: { levelNumber: 2, totalXPNeeded: 2 },
  nextLevel: {
    levelNumber: 3,
    totalXPNeeded: 5,
    prizes: [
      { name: '10 Tokens', imageUrl: '/pictures/prize/tokens' },
      { name: 'Free Play', imageUrl: '/pictures/prize/freeplay' },
    ],
  },
  previousTotalXP: 3,
  gainedXP: 4,
  hasAdvancedLevel: true,
};

const pages: Record<string, () => ReactNode> = {
  Scorecard: () => (
    <PreRoundCompletionTournamentScreen
      {...guestChoices}
      holes={holes}
      hasSavePoints={false}
      userRoundResultDTO={round}
      profileImageUrl="/pictures/course/lighthouse-cove"
      courseName={courseName}
    />
  ),
  'Scorecard, guest': () => (
    <PreRoundCompletionTournamentScreen
      {...guestChoices}
      holes={holes}
      hasSavePoints
      userRoundResultDTO={{ ...round, hasAwardedFirstRoundBonus: true, amountAwarded: 50 }}
      courseName={courseName}
    />
  ),
  'Instant-win leaders': () => <InstantWinLeaders own={0} />,
  'Instant-win leaders, guest': () => <InstantWinLeaders own={10} hasSavePoints />,
  Leaderboard: () => <Board own={0} />,
  'Leaderboard, far down': () => <Board own={150} />,
  Prizes: () => (
    <UnclaimedPrizesView
      isActive
      prizes={[ticket, box]}
      prizesClaimed={false}
      resultsScreen
      courseTotalHoleNumber={3}
      appendPointsPrizes={[
        { points: 135, bonusBall: false },
        { points: 20, bonusBall: true },
      ]}
    />
  ),
  'Prizes, claimed': () => <UnclaimedPrizesView isActive prizes={[ticket, box]} prizesClaimed />,
  'Prizes, refused': () => (
    <UnclaimedPrizesView isActive prizes={[ticket]} prizesClaimed={false} error="Error claiming prizes" />
  ),
  'First ticket': () => <UnclaimedPrizeTutorialScreen roundInstantWinPrizes={[ticket]} onComplete={noop} />,
  'Level up': () => (
    <LevelScreen
      isActive
      progressionResult={levelUp}
      shouldRenderTutorial={false}
      onComplete={noop}
      onUserProgression={noop}
    />
  ),
  Replays: () => <LastRoundsReplays />,
  'Play streak': () => (
    <PlayStreakView
      dailyPlayStreakDTO={{
        secondsUntilNextRollover: 30_000,
        reward: { rewardType: ConsecutiveDayRewardRewardTypeEnum.Tokens, amountToAward: 5 },
      }}
    />
  ),
  Feedback: () => <Feedback />,
  'League after a match': () => <AfterMatch />,
  'Match won': () => <MatchResult winnerUserId="me" />,
  'Match drawn': () => <MatchResult />,
  'Match ended by a resignation': () => <MatchResult winnerUserId="me" resigned={['rival']} />,
};

const [me, rival] = ['me', 'rival'].map((id, at) => ({ userDisplay: { id, username: id }, level: 3 + at }));
const trophies = { id: 'trophies', prizeType: PrizeTypeLocal.Trophies, amount: 10, realName: '10 Trophies' };

const leagues = ['bronze', 'silver', 'gold'].map((name) => ({
  id: name,
  name,
  unlockedImageUrl: `/pictures/league/${name}.png`,
}));
const season = {
  allLeagues: leagues,
  leagueLeaderboard: {
    league: {
      ...leagues[1],
      id: 'silver',
      maxPromotionRank: 3,
      minDemotionRank: 8,
      prizeList: [{ startLeaderboardRank: 1, endLeaderboardRank: 3, prize: { displayName: 'Silver - Cap' } }],
    },
  },
  leagueLeaderboardStandings: Array.from({ length: 12 }, (_, at) => ({
    userId: `player-${at}`,
    username: `Player ${at + 1}`,
    rank: at + 1,
    score: 150 - 11 * at,
  })),
  userRank: 3,
};

function AfterMatch() {
  const [isExplained, setIsExplained] = useState(false);
  return (
    <>
      <LeagueLeaderboard
        leagueData={season}
        isFirstPlacement
        showPlayerProfileModal={noop}
        openLeagueInformationModal={() => setIsExplained(true)}
        shouldRenderTutorial={false}
        onComplete={noop}
      />
      <LeagueInformationModal
        leagues={leagues}
        isVisible={isExplained}
        closeModal={() => setIsExplained(false)}
      />
    </>
  );
}

function MatchResult({ winnerUserId, resigned = [] }: { winnerUserId?: string; resigned?: string[] }) {
  return (
    me && (
      <MultiplayerResultsView
        currentScreen={{ index: 0, routeName: PagerRoutes.Round_Completion }}
        matchResults={[
          { displayName: 'The Pier', userScore: 75, opponentScore: 40 },
          { userScore: 0, opponentScore: winnerUserId ? undefined : 35 },
        ]}
        currentPlayerInfo={me}
        opponentPlayerInfo={rival}
        winningPlayerInfo={winnerUserId ? me : undefined}
        winnerUserId={winnerUserId}
        isDecided
        userResignations={resigned}
        prizeDict={winnerUserId ? { me: [{ ...trophies, imageUrl: '/pictures/prize/trophy' }] } : {}}
        isGuest={false}
        showPlayerModal={noop}
        onSelectUsername={noop}
        onContinue={noop}
      />
    )
  );
}

function InstantWinLeaders({ own, hasSavePoints = false }: { own: number; hasSavePoints?: boolean }) {
  return (
    <InstantWinLeaderboardScreen
      {...guestChoices}
      iwLeaderboard={leadersWith(useAtomValue(userIdAtom), own, 20)}
      timeFrame={TimeFrameEnumLocal.Weekly}
      hasSavePoints={hasSavePoints}
      profileImageUrl="/pictures/course/lighthouse-cove"
      courseName={courseName}
    />
  );
}

const bands = [
  { startLeaderboardRank: 1, endLeaderboardRank: 1, prize: { name: '$10 Gift Card', imageUrl: picture } },
  {
    startLeaderboardRank: 2,
    endLeaderboardRank: 10,
    prize: { name: '500 Points', prizeType: PrizeTypeLocal.Points },
  },
];
function Board({ own }: { own: number }) {
  const results = leadersWith(useAtomValue(userIdAtom), own, 200);
  return (
    <LeaderboardResult
      results={results}
      tournament={{ id: 'today', prizes: bands }}
      courseName={courseName}
    />
  );
}

/** Of the last round that this browser's player has replays of. */
function LastRoundsReplays() {
  const replays = useLoad(
    useCallback(() => UserVideoReplaysAPI.getByUserId(appStore.get(userIdAtom) ?? ''), []),
  );
  if (replays.status !== 'ready') return null;
  const last = replays.value.data?.[0];
  const results = [
    { holeId: last?.holeId, holeNumber: 1, totalScore: 40 },
    { holeId: 'unfinished', holeNumber: 2, totalScore: 0 },
  ];
  return (
    <UserVideoReplaysView
      roundId={last && 'roundId' in last ? String(last.roundId) : 'none'}
      userRoundResultDTO={{ results }}
      shouldPlay
    />
  );
}

function Feedback() {
  const texts = useAtomValue(serverTextDictAtom);
  const [comment, setComment] = useState('');
  const [rating, setRating] = useState<number>();
  return (
    <>
      <FeedbackView
        serverTextDict={texts}
        feedbackComment={comment}
        setFeedbackComment={setComment}
        starRating={rating}
        setStarRating={setRating}
        submitting={false}
        error=""
        lastRoundWasCancelled={false}
        userHasEmail
      />
      <ErrorSlide message="Sorry, we couldn't get all your results" />
    </>
  );
}

export function ResultPages() {
  const [shown, setShown] = useState('Scorecard');
  return (
    <View style={styles.column}>
      <View style={styles.phone}>
        <SignedIn>
          <View key={shown} style={styles.page}>
            {pages[shown]?.()}
          </View>
        </SignedIn>
      </View>
      {Object.keys(pages).map((name) => (
        <BlueButton key={name} title={name} onPress={() => setShown(name)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  phone: { height: 700, marginHorizontal: -12, backgroundColor: '#FD8700' },
  page: { flex: 1, overflow: 'hidden' },
});
