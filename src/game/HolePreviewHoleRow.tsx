/*
 * Draws one hole of a score card: its place in the round, its name and, at the right, what counts
 * there now. The row compares its index with the current hole to choose its color. RightSide then
 * goes through a chain of early returns, whose order is the precedence: ticket, instant-win badge,
 * counting score, plain text.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { AnimatedCount } from '@/ui/AnimatedCount';
import { MyText } from '@/ui/MyText';
import type { PreviewedHole } from './round/viewTypes';

const badge = require('../assets/instant-win-badge.png');
const disabledBadge = require('../assets/instant-win-badge-disabled.png');

type Props = {
  item: PreviewedHole;
  index: number;
  /** By place in the round, from 1: a match's holes may share their numbers. */
  currentHoleNumber?: number;
  totalScore: number;
  /**
   * Keeps the ticket away; the badge does not depend on it.
   */
  endRound?: boolean;
  animateNumber?: boolean;
  /**
   * Gets the place in the round, index + 1, and not the number stored in the hole.
   */
  onAnimationFinish?: (holeNumber: number) => void;
};

/** One line of a round's score card. */
export const HolePreviewHoleRow = memo(function HolePreviewHoleRow(props: Props) {
  // memo compares the props shallowly, so a changed hole must arrive as a new object to be drawn.
  const { item: hole, index, currentHoleNumber } = props;
  const texts = useAtomValue(serverTextDictAtom);
  // A current number of 3 marks the row with index 2. Without a number no row is marked.
  const isCurrent = currentHoleNumber === index + 1;
  const color = isCurrent ? CURRENT : MyColors.white;
  return (
    <View style={[styles.row, isCurrent && styles.currentRow]}>
      <View style={styles.number}>
        <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={[styles.caption, { color }]}>
          {texts[ServerTextKey.HOLE]}
        </MyText>
        <MyText maxScale={1} style={[styles.digits, { color }]}>
          {index + 1}
        </MyText>
      </View>
      <MyText
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        maxScale={1}
        style={[styles.title, { color }]}
      >
        {hole.displayName || `${texts[ServerTextKey.HOLE]} ${hole.holeNumber}`}
      </MyText>
      <RightSide {...props} color={color} />
    </View>
  );
});

function RightSide({
  item: { userInstantWins: wins },
  index,
  currentHoleNumber: current,
  totalScore,
  endRound = false,
  animateNumber = false,
  onAnimationFinish,
  color,
}: Props & { color: string }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The current hole counts as to come: with 3 as its number, indexes 0 and 1 are past, 2 and
  // above are not. Without a number every hole counts as past, as on a finished card.
  const isToCome = current !== undefined && index >= current - 1;
  const points = ` ${texts[totalScore === 1 ? ServerTextKey.SINGULAR_POINT : ServerTextKey.POINTS]}`;
  const score = [styles.score, { color }];

  if (
    !endRound &&
    isToCome &&
    wins?.some((win) => win.prizeToAward?.prizeType === PrizeTypeLocal.PrizeDrawTicket)
  )
    return (
      <View style={styles.ticket}>
        <MaterialCommunityIcons name="ticket" size={26} color={color} />
        <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={[styles.caption, { color }]}>
          {capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW_TICKET])}
        </MyText>
      </View>
    );
  // A single available win is enough for the normal badge; the disabled one shows when none is
  // left.
  if (isToCome && wins?.length)
    return (
      <Image
        source={wins.some((win) => win.isAvailable) ? badge : disabledBadge}
        accessibilityLabel={texts[ServerTextKey.INSTANT_WIN]}
        resizeMode="contain"
        style={styles.badge}
      />
    );
  // Stands below the prizes, so a hole to come that shows a ticket or badge does not count up and
  // never calls onAnimationFinish. Nobody should wait for that call from such a row.
  if (animateNumber)
    return (
      <MyText numberOfLines={2} adjustsFontSizeToFit maxScale={1} style={score}>
        <AnimatedCount number={totalScore} onFinish={() => onAnimationFinish?.(index + 1)} />
        {points}
      </MyText>
    );
  // Past holes show their score, the current one asks to get ready, later ones show a dash. A hole
  // can only be to come when current is set, so the subtraction is never done on undefined.
  return (
    <MyText numberOfLines={2} adjustsFontSizeToFit maxScale={1} style={score}>
      {!isToCome
        ? numberWithCommas(totalScore) + points
        : index === current - 1
          ? capitalizeEachWord(texts[ServerTextKey.GET_READY])
          : '-'}
    </MyText>
  );
}

/**
 * Used by the components above, which works because they read it when they render, after the
 * module has run.
 */
const CURRENT = 'yellow';
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 57,
    paddingHorizontal: 12,
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '#FFFFFF88',
  },
  currentRow: { backgroundColor: '#00000022' },
  number: { minWidth: 36, maxWidth: 60, alignItems: 'center' },
  caption: { fontSize: ThemeFontSizes.Tiny },
  digits: { fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  title: { flex: 1, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  ticket: { maxWidth: 110, alignItems: 'center' },
  badge: { width: 57, height: 57 },
  // The hole's name needs its half of the line.
  score: {
    maxWidth: '40%',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'right',
  },
});
