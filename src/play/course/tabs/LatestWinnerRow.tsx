/*
 * A pressable card for a single winner: a picture of the prize, the name with its badge and text
 * effect, the score and the prize's name. The fields come straight from the leaderboard record,
 * and those that are missing are left out or replaced by a fallback. A press passes the winner's
 * id to the parent, which opens the profile.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import type { UserLeaderboardHistory } from '@/domain/records/social';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

type Props = {
  latestWinner: UserLeaderboardHistory;
  /**
   * Called just when the winner has an id; without one, the card still reacts to the press but
   * opens nothing.
   */
  showPlayerModal: (playerId: string) => void;
  /**
   * The caller supplies the word in both forms, already translated, and the score picks one.
   */
  singularRowSuffixSingular: string;
  singularRowSuffixPlural: string;
};

/** Yesterday's best player of the course, with what they won. */
export function LatestWinnerRow({
  latestWinner: { userId, username, userDisplay, score, prize },
  showPlayerModal,
  singularRowSuffixSingular,
  singularRowSuffixPlural,
}: Props) {
  // The badge and the text effect are derived from userDisplay and are used just when there is a
  // username to draw.
  const { badgeImageUrl, textEffectType } = looksOf(userDisplay);
  // Exactly 1 takes the singular. Both 0 and a missing score take the plural, and as a missing
  // score is printed as 0, number and word still agree.
  const suffix = score === 1 ? singularRowSuffixSingular : singularRowSuffixPlural;
  return (
    <Pressable
      accessibilityRole="button"
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={() => userId && showPlayerModal(userId)}
    >
      <View style={styles.picture}>
        {prize?.imageUrl ? (
          <Image source={{ uri: prize.imageUrl }} resizeMode="contain" style={styles.prize} />
        ) : (
          <MaterialCommunityIcons name="crown" size={32} color={MyColors.yellow} aria-hidden />
        )}
      </View>
      <View style={styles.panel}>
        <View style={styles.winner}>
          <View style={styles.name}>
            {!!username && (
              <UsernameDisplay
                username={username}
                badgeImageUrl={badgeImageUrl}
                textEffectType={textEffectType}
                fontSize={23}
                fontFamily="Overpass-Bold"
                height={30} // room for accents on capitals
              />
            )}
          </View>
          <MyText numberOfLines={1} style={styles.score}>{`${score ?? 0} ${suffix}`}</MyText>
        </View>
        {!!prize?.name && (
          <MyText numberOfLines={1} style={styles.prizeName}>
            {prize.name}
          </MyText>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The hidden overflow clips the lighter panel to the card's rounded corners. The picture column is
 * 56 wide whether it holds the image of 42 or the crown of 32, so the texts start at the same
 * place. The name takes the spare width even when it is empty, which keeps the score at the right
 * edge.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: MyColors.orange,
  },
  pressed: { opacity: 0.85 },
  picture: { width: 56, alignItems: 'center' },
  prize: { width: 42, height: 42 },
  panel: { flex: 1, backgroundColor: '#FFFFFF33' },
  winner: { flexDirection: 'row', alignItems: 'center', paddingVertical: 6, paddingHorizontal: 8, gap: 6 },
  name: { flex: 1 },
  score: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'right',
  },
  prizeName: {
    paddingVertical: 3,
    paddingHorizontal: 8,
    color: MyColors.white,
    fontSize: ThemeFontSizes.Small,
    backgroundColor: '#FFFFFF33',
  },
});
