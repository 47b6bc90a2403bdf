import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { ThemeFontSizes } from '@/domain/Theme';
import { HostBadge } from '@/ui/HostBadge';

type Props = { hostName: string; liveText: string };

export const HostNamePill = memo(function HostNamePill({ hostName, liveText }: Props) {
  return (
    <HostBadge camera={liveText} name={hostName} longest={15} style={styles.pill} textStyle={styles.text} />
  );
});

const styles = StyleSheet.create({
  pill: { height: 25, borderRadius: 8, alignSelf: 'flex-start' },
  text: { fontSize: ThemeFontSizes.Tiny },
});
