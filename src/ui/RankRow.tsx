/*
 * Shows a leaderboard entry as a row to tap: trophy or rank, then the name, then the points. The
 * values are worked out before rendering, and a rank of -1 changes two of the columns at once, a
 * dash for the rank and no number for the points. The current player's row stands out by a white
 * ground and green text. A tap plays a click and hands the userId to the caller.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { emojiToCodePoint } from '@/domain/utils/text';
import { MyText } from './MyText';
import { SoundId, Sounds } from './Sounds';
import { trophies } from './trophies';
import { UsernameDisplay } from './UsernameDisplay';
import { useSoundPlayer } from './useSoundPlayer';

/**
 * Marks a missing place, so it must stay a value that no real rank takes.
 */
const NO_PLACE = -1;

type Props = {
  /** -1 for a player without a place. */
  rank: number;
  userId: string;
  username: string;
  /**
   * Matters for the current player's row alone; other players appear under their username either
   * way.
   */
  hasSelectedUsername: boolean;
  isCurrentPlayer: boolean;
  points: number;
  /** A word after the points; it needs both forms. */
  singularRowSuffixSingular?: string;
  singularRowSuffixPlural?: string;
  userBadgeImage?: string | null;
  userTextEffect?: string | null;
  onPress: (userId: string) => void;
};

/** One row of a leaderboard. */
export function RankRow({
  rank,
  userId,
  username,
  hasSelectedUsername,
  isCurrentPlayer,
  points,
  singularRowSuffixSingular: one,
  singularRowSuffixPlural: many,
  userBadgeImage,
  userTextEffect,
  onPress,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { playSound } = useSoundPlayer();

  // Until a name is chosen, the player's own row shows the translated word for guest instead of
  // the username.
  const isGuest = isCurrentPlayer && !hasSelectedUsername;
  const name = isGuest ? texts[ServerTextKey.GUEST] : emojiToCodePoint(username);
  // With 1 point the singular is taken, with 0 or 2 the plural. If either form is missing there is
  // no word at all, not even the one that was given.
  const suffix = one !== undefined && many !== undefined ? (points === 1 ? one : many) : '';
  const color = isCurrentPlayer ? 'green' : 'white';
  // Ranks without an entry in the map yield undefined, and the row falls back to the number.
  const Trophy = trophies.get(rank);

  // The sound isn't awaited, so the tap takes effect without waiting for it to end.
  const press = () => {
    void playSound(Sounds[SoundId.TabClick]);
    onPress(userId);
  };
  return (
    <TouchableOpacity
      accessibilityRole="button"
      style={[styles.row, isCurrentPlayer && styles.ownRow]}
      onPress={press}
    >
      <View style={styles.rank}>
        {Trophy ? (
          <Trophy width={35} height={28} preserveAspectRatio="none" accessibilityLabel={String(rank)} />
        ) : (
          <MyText
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.rankText, { color }, rank >= 100_000 && styles.longRank]}
          >
            {rank === NO_PLACE ? '-' : rank}
          </MyText>
        )}
      </View>
      <View style={styles.name}>
        {name !== '' && (
          <UsernameDisplay
            username={name}
            badgeImageUrl={userBadgeImage}
            textEffectType={userTextEffect}
            baseTextColor={isCurrentPlayer ? MyColors.green : undefined}
            fontSize={20}
            fontFamily="Overpass-Bold"
            paddingRight={5}
            height={25}
          />
        )}
      </View>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.points, { color }]}>
        {`${rank === NO_PLACE ? '' : numberWithCommas(points)} ${suffix}`}
      </MyText>
    </TouchableOpacity>
  );
}

/**
 * Rank has a fixed width, and name and points share the rest 1 to 0.6. In a row 366 wide, 16 go to
 * padding and 50 to the rank; of the remaining 300 the name gets 187.5 and the points 112.5.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  ownRow: { backgroundColor: MyColors.white },
  rank: { width: 50, paddingRight: 4 },
  rankText: { fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  longRank: { fontSize: ThemeFontSizes.Medium },
  name: { flex: 1 },
  points: { flex: 0.6, fontSize: ThemeFontSizes.Medium, textAlign: 'right' },
});
