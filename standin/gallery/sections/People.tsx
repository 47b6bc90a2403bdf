/*
 * Shows pieces of the profile screen with made-up results: standings, the share button, the hills
 * artwork and the statistics tab. The handlers do nothing, so pressing or retrying changes no
 * data. The standings' end times are reckoned from the moment of mounting and held in state, so
 * re-rendering does not move them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import GreenHillsArt from '@/artwork/GreenHillsArt';
import { StandingsContainer } from '@/profile/StandingsContainer';
import { StatsTab } from '@/profile/statistics/StatsTab';
import { ShareButton } from '@/ui/ShareButton';

const noop = () => {};
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

export function Standings() {
  // The end times range from over four days (400,000 seconds) through just over an hour (3605
  // seconds) to five seconds in the past. The last entry also has rank -1 and no score.
  const [standings] = useState(() => [
    { rank: 1, score: 12_450, leaderboardEndDate: inSeconds(400_000) },
    { rank: 2, score: 310, leaderboardEndDate: inSeconds(3605) },
    { rank: 3, score: 31, leaderboardEndDate: inSeconds(600) },
    { rank: 128, score: 5, leaderboardEndDate: inSeconds(86_000), courseTopGradientValue: '#48B0DD' },
    { rank: -1, score: 0, leaderboardEndDate: inSeconds(-5) },
  ]);
  // The rank serves as the key, so no two samples may share one. It also picks the picture by its
  // remainder modulo 4: rank 3 uses course-3 and rank 128 uses course-0.
  return (
    <View style={styles.hill}>
      {standings.map((standing) => (
        <StandingsContainer
          key={standing.rank}
          standing={{ ...standing, courseImageUrl: `/pictures/course/course-${standing.rank % 4}.png` }}
          scoreTitle="Score:"
          onPress={noop}
          getCurrentStandings={noop}
        />
      ))}
    </View>
  );
}

export const Invite = () => <ShareButton onPress={noop} />;
/**
 * The height is left open and follows from the aspect ratio in the style: at a width of 375 the
 * hills are 73 high.
 */
export const Hills = () => <GreenHillsArt width="100%" height={undefined} style={styles.hills} />;

/**
 * A win percentage of 66.666 shows what becomes of a long fraction, and the fixed height of 500
 * gives the tab a bounded space inside the gallery.
 */
export function Statistics() {
  return (
    <View style={[styles.hill, styles.tab]}>
      <StatsTab
        stats={{
          multiplayerStats: { wins: 7, winPercentage: 66.666 },
          pointStats: { lifetimePoints: 100_000 },
        }}
        loading={false}
        error=""
        onRetry={noop}
        showIncentive
        rewardAmount={100}
        showRegisterModal={noop}
        showLogin={noop}
        bottomSpacing={0}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  hill: { padding: 10, backgroundColor: '#8cc06a' },
  hills: { aspectRatio: 375 / 73 },
  tab: { height: 500 },
});
