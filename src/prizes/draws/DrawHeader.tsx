/*
 * Shows the head of a prize draw: its name, what `entryText` says about entering, the time, the
 * player's own entries with their limit, and the description. `DrawHeader` picks the texts and
 * passes the time props on untouched to `DrawTime`, which chooses between an end date, a draw date
 * and a running countdown. The end of the countdown and its warning are told to the parent, which
 * in turn decides on `hasJustEnded`. A draw that is still undefined gives a general title and no
 * time.
 */
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import type { PrizeDrawUserViewAggregate } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { SeeMoreExpandable } from '@/ui/SeeMoreExpandable';
import { TextTimeCounter } from '@/ui/TextTimeCounter';
import { entryText } from './entryText';

const DAY_MS = 86_400_000;

type Props = {
  draw: PrizeDrawUserViewAggregate | undefined;
  /**
   * Set by the parent for the span between the end of the countdown and the draw being marked as
   * completed.
   */
  hasJustEnded: boolean;
  onDrawFinish: () => void;
  /** A moment worth telling, in seconds before the end. */
  warningSeconds?: number;
  onWarning?: () => void;
};

/** What the draw is about, whatever follows below. */
export function DrawHeader({ draw, ...time }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const entries = draw?.userEntry?.numEntries ?? 0;
  const most = draw?.maxEntriesPerUser;
  // Zero would take the singular, too, but the box for own entries isn't shown then.
  const ownEntries = entries > 1 ? ServerTextKey.X_ENTRIES_IN_DRAW_TXT : ServerTextKey.X_ENTRY_IN_DRAW_TXT;
  const limit =
    most === 1
      ? ServerTextKey.PRIZE_DRAW_MAX_ENTRIES_TXT_SINGULAR
      : ServerTextKey.PRIZE_DRAW_MAX_ENTRIES_TXT_PLURAL;
  // A limit that is null or undefined gets no box. The second row is left out if there are neither
  // entries nor a limit, and for every completed draw.
  const hasLimit = typeof most === 'number';
  return (
    <View style={styles.header}>
      <MyText accessibilityRole="header" numberOfLines={2} adjustsFontSizeToFit style={styles.title}>
        {draw?.name || capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW])}
      </MyText>
      <View style={styles.row}>
        <Box text={entryText(texts, draw ?? {})} />
        {draw && <DrawTime draw={draw} {...time} />}
      </View>
      {draw && !draw.isCompleted && (entries !== 0 || hasLimit) && (
        <View style={styles.row}>
          {entries !== 0 && <Box text={fillText(texts[ownEntries], entries)} />}
          {hasLimit && <Box text={capitalizeEachWord(fillText(texts[limit], most))} />}
        </View>
      )}
      {!!draw?.description && <SeeMoreExpandable text={draw.description} maxLines={1} />}
    </View>
  );
}

/**
 * The order of the cases matters: a completed draw shows its end even if `hasJustEnded` is still
 * set, and only a draw that is still running gets as far as the date or the countdown.
 */
function DrawTime({
  draw: { endDate, isCompleted },
  hasJustEnded,
  onDrawFinish,
  warningSeconds,
  onWarning,
}: Props & { draw: PrizeDrawUserViewAggregate }) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  const title = (key: ServerTextKey) => capitalizeEachWord(texts[key]);

  if (isCompleted) {
    // If no day can be formatted, the text says merely that the draw has ended.
    const day = formatDate(endDate, 'MMM D, YYYY', languageCode);
    return <Box text={day ? fillText(texts[ServerTextKey.ENDED_X], day) : title(ServerTextKey.DRAW_ENDED)} />;
  }
  if (hasJustEnded) return <Box text={title(ServerTextKey.DRAW_JUST_ENDED)} />;
  // A missing date becomes an empty string, which parses to NaN like any unreadable one. The box
  // is left out then, as a countdown needs a real end.
  const endsAt = Date.parse(endDate ?? '');
  if (Number.isNaN(endsAt)) return null;
  // Whole days are compared: with 2 days and 23 hours left, the floor is 2 and the countdown runs;
  // from 3 full days on, the date is shown. The time comes from `serverNow`, the same clock for
  // every player, rather than from `Date.now()`.
  if (Math.floor((endsAt - serverNow()) / DAY_MS) > 2) {
    return (
      <Box text={`${title(ServerTextKey.DRAWS_ON)}: ${formatDate(endDate, 'MMM D, h:mma', languageCode)}`} />
    );
  }
  return (
    <Box text={`${title(ServerTextKey.DRAWS_IN)}: `}>
      <TextTimeCounter
        endsAt={endsAt}
        onFinish={onDrawFinish}
        specificTimeInSecond={warningSeconds}
        onSpecificTimeEvent={onWarning}
      />
    </Box>
  );
}

/**
 * The text shrinks to fit only if it stands alone. With the countdown inside, its size stays fixed
 * instead of being fitted anew as the digits change.
 */
const Box = ({ text, children }: { text: string; children?: ReactNode }) => (
  <View style={styles.box}>
    <MyText numberOfLines={2} adjustsFontSizeToFit={!children} style={styles.boxText}>
      {text}
      {children}
    </MyText>
  </View>
);

/**
 * `flex: 1` lets two boxes share a row equally and a single one fill it. The tabular digits all
 * have the same width, so a running countdown doesn't shift sideways.
 */
const styles = StyleSheet.create({
  header: { gap: 8 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  row: { flexDirection: 'row', gap: 8 },
  box: {
    flex: 1,
    minHeight: 38,
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  boxText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
});
