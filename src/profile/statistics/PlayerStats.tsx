import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserStats } from '@/domain/records/social';
import { StatRow } from './StatRow';
import { type PlayerCounts, statEntries } from './statEntries';

type Props = PlayerCounts & { stats?: UserStats | null };

/** Another player's statistics; the caller scrolls them. */
export function PlayerStats({ stats, ...counts }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return statEntries(texts, stats, counts).map(({ id, title, value }) => (
    <StatRow key={id} title={title} value={value} style={styles.entry} />
  ));
}

const styles = StyleSheet.create({ entry: { paddingVertical: 6 } });
