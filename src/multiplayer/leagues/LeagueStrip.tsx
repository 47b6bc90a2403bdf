import { useFocusEffect } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useCallback, useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import type { League } from '@/domain/records/league';

const GAP = 5;
/** As many as fit, with the current one in the middle. */
const SHOWN = 5;
/** Tablets need their height for the players. */
const WIDEST = 600;

type Props = {
  leagues: readonly League[];
  /** -1 when it is none of them. */
  currentIndex: number;
};

/** The way up through all leagues. */
export function LeagueStrip({ leagues, currentIndex }: Props) {
  const width = Math.min(useWindowDimensions().width, WIDEST);
  const strip = useRef<ScrollView>(null);
  const side = width / 7;
  const first = Math.max(0, Math.min(currentIndex - 2, leagues.length - SHOWN));
  const x = first * (side + 2 * GAP);
  const turn = useCallback(() => strip.current?.scrollTo({ x, animated: true }), [x]);
  useFocusEffect(turn);

  return (
    <ScrollView
      ref={strip}
      horizontal
      scrollEnabled={leagues.length > 3}
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, { height: width / 5 }]}
      contentContainerStyle={styles.icons}
      onContentSizeChange={turn}
    >
      {leagues.map(({ id, name, unlockedImageUrl }, at) => {
        const size = at === currentIndex ? width / 5 : side;
        return (
          <Image
            key={id}
            source={unlockedImageUrl}
            accessibilityLabel={name ?? undefined}
            contentFit="contain"
            style={{ width: size, height: size, marginHorizontal: GAP }}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  icons: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
