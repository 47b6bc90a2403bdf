import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserStanding } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, scaledFontSize } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';
import { trophies } from '@/ui/trophies';

const LAST_HOUR_SECONDS = 3600;

type Props = {
  standing: UserStanding;
  /** Above the score. */
  scoreTitle: string;
  onPress: (courseId: string | null | undefined) => void;
  /** The board's time is up, so the standings are no longer true. */
  getCurrentStandings: () => void;
  // Behind the picture, unless the course has colours of its own.
  topGradient?: string;
  bottomGradient?: string;
};

/** Where the player stands on one leaderboard. */
export function StandingsContainer({
  standing,
  scoreTitle,
  onPress,
  getCurrentStandings,
  topGradient = MyColors.defaultTopGradient,
  bottomGradient = MyColors.defaultBottomGradient,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const endsAt = standing.leaderboardEndDate ? Date.parse(standing.leaderboardEndDate) : 0;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      style={styles.card}
      onPress={() => onPress(standing.courseId)}
    >
      <LinearGradient
        colors={[
          standing.courseTopGradientValue || topGradient,
          standing.courseBottomGradientValue || bottomGradient,
        ]}
        style={styles.picture}
      >
        {!!standing.courseImageUrl && (
          <Image source={{ uri: standing.courseImageUrl }} resizeMode="contain" style={styles.image} />
        )}
      </LinearGradient>
      <Column title={scoreTitle} titleLines={1}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
          {standing.score}
        </MyText>
      </Column>
      <Column title={`${capitalizeEachWord(texts[ServerTextKey.ENDS_IN])}:`} isSeparated>
        <TimeLeft key={endsAt} endsAt={endsAt} onFinish={getCurrentStandings} />
      </Column>
      <Column title={`${texts[ServerTextKey.RANK]}:`} isSeparated>
        <Rank rank={standing.rank} />
      </Column>
    </TouchableOpacity>
  );
}

type ColumnProps = { title: string; titleLines?: number; isSeparated?: boolean; children: ReactNode };

function Column({ title, titleLines = 2, isSeparated = false, children }: ColumnProps) {
  return (
    <View style={[styles.column, isSeparated && styles.separated]}>
      <MyText numberOfLines={titleLines} adjustsFontSizeToFit style={styles.title}>
        {title}
      </MyText>
      <View style={styles.cell}>{children}</View>
    </View>
  );
}

/** Red in the last hour. */
function TimeLeft({ endsAt, onFinish }: { endsAt: number; onFinish: () => void }) {
  const [isLastHour, setIsLastHour] = useState(() => {
    const leftMs = endsAt - serverNow();
    return leftMs > 0 && leftMs <= LAST_HOUR_SECONDS * 1000;
  });
  return (
    <View style={[styles.timeBox, isLastHour && styles.urgent]}>
      <TextTimeCounter
        endsAt={endsAt}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.time, isLastHour && styles.red]}
        specificTimeInSecond={LAST_HOUR_SECONDS}
        onSpecificTimeEvent={() => setIsLastHour(true)}
        onFinish={onFinish}
      />
    </View>
  );
}

function Rank({ rank }: { rank: number | null | undefined }) {
  const Trophy = trophies.get(rank ?? -1);
  if (Trophy)
    return <Trophy width={35} height={28} preserveAspectRatio="none" accessibilityLabel={String(rank)} />;
  return (
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
      {rank === -1 ? '-' : rank}
    </MyText>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    height: 76,
    marginTop: 10,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: MyColors.greenPressed,
  },
  picture: { width: 76, padding: 6 },
  image: { flex: 1 },
  column: { flex: 1, alignItems: 'center', paddingVertical: 8, paddingHorizontal: 5 },
  separated: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: 'rgba(255, 255, 255, 0.5)' },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    fontSize: scaledFontSize(13),
    textAlign: 'center',
  },
  cell: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center' },
  value: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: scaledFontSize(20) },
  time: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: scaledFontSize(20),
    fontVariant: ['tabular-nums'],
  },
  timeBox: { maxWidth: '100%' },
  urgent: { paddingHorizontal: 6, borderRadius: 8, backgroundColor: MyColors.white },
  red: { color: 'red' },
});
