import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useMemo } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { LeagueLeadersDTO } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { LuckiestGuy, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { lowerCase, upperCase } from '@/domain/utils/text';
import { GreenButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { LeagueList } from './leagues/LeagueList';
import { hasDemotion, listLeagueWithPrizes } from './leagues/standings';

type Props = {
  leagueData: LeagueLeadersDTO;
  /** The player was never placed in a league before. */
  isFirstPlacement: boolean;
  showPlayerProfileModal: (userId: string) => void;
  openLeagueInformationModal: () => void;
  /** Ends in a button that leads on to the explanation of a first ticket. */
  shouldRenderTutorial: boolean;
  onComplete: () => void;
};

const NEIGHBOURS = 3;

/** With some of the better players above the own row, or the end of the list. */
const openingIndex = (rank: number, length: number) => {
  if (rank <= NEIGHBOURS) return 0;
  return rank + NEIGHBOURS >= length ? length - 1 : rank - NEIGHBOURS;
};

/** The page after a match that shows where the player now stands. */
export function LeagueLeaderboard({
  leagueData,
  isFirstPlacement,
  showPlayerProfileModal,
  openLeagueInformationModal,
  shouldRenderTutorial,
  onComplete,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { leagueLeaderboard, leagueLeaderboardStandings: standings, userRank } = leagueData;
  const league = leagueLeaderboard?.league;
  const rank = userRank ?? 0;
  // A small phone needs the room for the player's own row.
  const pictureSize = Math.min(150, Math.max(80, useWindowDimensions().height - 480));
  const prizeLabel = texts[ServerTextKey.PRIZE];
  const items = useMemo(
    () => listLeagueWithPrizes(standings, league, prizeLabel),
    [standings, league, prizeLabel],
  );

  const placed = fillText(
    texts[ServerTextKey.FIRST_TIME_PLACEMENT],
    getNumberWithOrdinal(rank),
    league?.name || lowerCase(texts[ServerTextKey.CURRENT]),
  );
  const advance = texts[ServerTextKey.PLAY_MORE_TO_ADVANCE];
  return (
    <View style={styles.page}>
      <Pressable accessibilityRole="button" style={styles.head} onPress={openLeagueInformationModal}>
        <View>
          <Image
            source={league?.unlockedImageUrl}
            contentFit="contain"
            style={{ width: pictureSize, height: pictureSize }}
          />
          <FontAwesome
            name="info-circle"
            size={30}
            color={MyColors.white}
            aria-hidden
            style={styles.information}
          />
        </View>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {upperCase(
            league?.name ? fillText(texts[ServerTextKey.X_LEAGUE], league.name) : texts[ServerTextKey.LEAGUE],
          )}
        </MyText>
        <MyText numberOfLines={3} adjustsFontSizeToFit style={styles.text}>
          {isFirstPlacement && rank > 0 ? `${placed} ${advance}` : advance}
        </MyText>
      </Pressable>
      <View style={styles.list}>
        <LeagueList
          key={rank}
          items={items}
          showDemotionZone={hasDemotion(items, league)}
          initialScrollIndex={openingIndex(rank, items.length)}
          onPlayer={showPlayerProfileModal}
        />
      </View>
      {shouldRenderTutorial && (
        <View style={styles.foot}>
          <GreenButton title={texts[ServerTextKey.DONE]} onPress={onComplete} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 12 },
  head: { alignItems: 'center', paddingVertical: 8, gap: 4 },
  information: { position: 'absolute', left: '100%', top: 0 },
  title: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.ExtraLarge },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  list: { flex: 1 },
  foot: { height: 80, justifyContent: 'center' },
});
