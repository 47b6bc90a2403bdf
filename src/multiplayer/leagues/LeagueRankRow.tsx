import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import TrophyIcon from '@/artwork/TrophyIcon';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { leagueRow } from './leagueRow';

type Props = {
  userId: string;
  userRank: number;
  username: string;
  /** Trophies. */
  userScore: number;
  userBadgeImage?: string | null;
  userTextEffect?: string | null;
  isCurrentPlayer: boolean;
  onPress: (userId: string) => void;
};

/** A player's place in a league. */
export const LeagueRankRow = memo(function LeagueRankRow({
  userId,
  userRank,
  username,
  userScore,
  userBadgeImage,
  userTextEffect,
  isCurrentPlayer,
  onPress,
}: Props) {
  const { playSound } = useSoundPlayer();
  const color = isCurrentPlayer ? MyColors.orange : MyColors.white;
  const press = () => {
    void playSound(Sounds[SoundId.TabClick]);
    onPress(userId);
  };
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={`${userRank}, ${username}, ${userScore}`}
      style={[styles.row, userRank !== 0 && styles.placed, isCurrentPlayer && styles.own]}
      onPress={press}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={[styles.rank, { color }]}>
        {userRank}
      </MyText>
      <View style={styles.name}>
        {username !== '' && (
          <UsernameDisplay
            username={username}
            badgeImageUrl={userBadgeImage}
            textEffectType={userTextEffect}
            baseTextColor={color}
            fontSize={20}
            fontFamily="Overpass-Bold"
            paddingRight={5}
            height={25}
          />
        )}
      </View>
      <View>
        <LinearGradient colors={[MyColors.orange, MyColors.yellow]} style={styles.score}>
          <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.scoreText}>
            {numberWithCommas(userScore)}
          </MyText>
        </LinearGradient>
        <TrophyIcon aria-hidden style={styles.trophy} />
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    ...leagueRow,
    paddingHorizontal: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
  },
  placed: { backgroundColor: '#FFFFFF33' },
  own: { backgroundColor: MyColors.white },
  rank: { width: 35, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 20, textAlign: 'center' },
  // The trophy reaches out of its box.
  name: { flex: 1, marginLeft: 6, marginRight: 24 },
  score: {
    width: 80,
    height: 34,
    paddingLeft: 24,
    paddingRight: 6,
    borderRadius: 8,
    justifyContent: 'center',
  },
  scoreText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 20,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  trophy: { position: 'absolute', top: -2, left: -16 },
});
