/*
 * Draws a connection badge for every pairing of five grades with two kinds of network, ten cells
 * in all. The table below gives the grades and the statistics blamed for them, and the component
 * turns each row into the props of the badge.
 */
import { StyleSheet, View } from 'react-native';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { ConnectionBadge } from '@/realtime/NetworkStatusIndicator';
import type { IndicatorFactor } from '@/realtime/useNetworkTools';

const { High, Medium, Low, Not_Connected, Unknown } = ConnectionQuality;
/**
 * The first item of a row is the grade and the rest, one or more, are names of statistics.
 */
const grades: [ConnectionQuality, ...stats: string[]][] = [
  [High, 'signalR', 'api'],
  [Medium, 'jitter', 'fps'],
  [Low, 'packet loss'],
  [Not_Connected, 'isConnected'],
  [Unknown, 'unknown'],
];

/** Each grade on Wi-Fi and on a mobile network; nothing stands for the unknown one. */
export function ConnectionBadges() {
  return (
    <View style={styles.row}>
      {[true, false].flatMap((onWifi) =>
        grades.map(([connectionQuality, ...stats]) => {
          // Each statistic gets the grade of its row, so the Medium row yields jitter and fps,
          // both Medium.
          const indicatorFactors: IndicatorFactor[] = stats.map((stat) => ({
            stat,
            result: connectionQuality,
          }));
          // Every grade occurs once per network, so the key needs both parts to be unique.
          return (
            <View key={`${onWifi} ${connectionQuality}`} style={styles.corner}>
              <ConnectionBadge
                grade={{ connectionQuality, indicatorFactors }}
                onWifi={onWifi}
                extraBottom={-80}
              />
            </View>
          );
        }),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  corner: { width: 60, height: 40, backgroundColor: '#7FBF7F' },
});
