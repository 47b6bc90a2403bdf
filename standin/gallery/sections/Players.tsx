/*
 * Shows level badges, avatars and leaderboard rows at the edges of their ranges. Each group
 * spreads one object of common props and then overrides what a sample varies, so the order of the
 * attributes matters: whatever stands after the spread wins. Everything is static, and pressing a
 * row does nothing.
 */
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { AvatarLevel } from '@/ui/AvatarLevel';
import { AvatarView } from '@/ui/AvatarView';
import { LevelView } from '@/ui/LevelView';
import { RankRow } from '@/ui/RankRow';

const level = { width: 60, height: 52, borderWidth: 6, topColor: '#FFCC00', bottomColor: '#B04900' };
const noop = () => {};

/**
 * The levels run from one digit to four, with 9 and 10 on either side of the first step in width.
 * Among the badges with the LVL text, one has no level value at all.
 */
export function LevelsAndAvatars() {
  return (
    <View style={styles.row}>
      {[1, 9, 10, 47, 128, 1000].map((value) => (
        <LevelView key={value} {...level} levelValue={value} />
      ))}
      <LevelView {...level} levelValue={7} hasLVLText />
      <LevelView {...level} levelValue={128} hasLVLText />
      <LevelView {...level} hasLVLText />
      <AvatarView radius={40} color={MyColors.skyBlue} shadow={MyColors.darkBlue} />
      <AvatarView radius={40} color={MyColors.lightGray} shadow={MyColors.black} greyedOut />
      <AvatarLevel {...level} radius={60} levelValue={23} hasLVLText />
    </View>
  );
}

export function RankRows() {
  // Defaults for every row. The first row keeps the 1,234,567 points given here, while the second
  // replaces them with 9000.
  const row = {
    userId: 'a-player',
    hasSelectedUsername: true,
    isCurrentPlayer: false,
    points: 1_234_567,
    singularRowSuffixSingular: 'point',
    singularRowSuffixPlural: 'points',
    onPress: noop,
  };
  // A single point calls for the singular suffix, and 0 points for a choice between the two. Ranks
  // 99,999 and 100,000 straddle the step from five digits to six, and -1 is a rank outside the
  // normal count. The fourth row is both the current player and someone who has not chosen a
  // username.
  return (
    <View style={styles.rows}>
      <RankRow {...row} rank={1} username="Annika" userTextEffect="ShimmerGold" />
      <RankRow {...row} rank={2} username="Bernardino" userTextEffect="PulseOcean" points={9000} />
      <RankRow {...row} rank={3} username="TwentyLettersInALine" points={800} />
      <RankRow {...row} rank={4} username="Guest" hasSelectedUsername={false} isCurrentPlayer points={1} />
      <RankRow {...row} rank={99_999} username="Dorothea" points={0} />
      <RankRow {...row} rank={100_000} username="Emil" points={0} />
      <RankRow {...row} rank={-1} username="Fritzi" points={0} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingBottom: 30 },
  rows: { gap: 6 },
});
