/*
 * Shows one day of a reward streak as a button: a label on top, a panel of prize pictures with
 * amounts below, and a veil with a tick once the day is done. The flags from cellState choose the
 * colours and also control shine, pressing and veil, so look and behaviour stay in step. The
 * number of prizes and whether the cell spans the row then choose the layout inside the panel.
 * Label and tick scale with the height the caller passes.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { type ComponentProps, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { StreakDayReward } from '@/domain/records/reward';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { PrizePicture } from '@/prizes/PrizePicture';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { cellLabel, cellState } from './streakRules';

/**
 * face and shadow colour the button itself, panel the box behind the prizes. other is for days
 * neither done nor today.
 */
const LOOKS = {
  today: { face: '#F68532', shadow: '#BE5504', panel: '#ff9c00' },
  done: { face: MyColors.lightGray, shadow: MyColors.gray, panel: MyColors.gray },
  other: { face: '#309659', shadow: MyColors.greenPressed, panel: '#36A964' },
};

/**
 * Props not taken out by name go to GameButton.Shine after the ones set below, so a caller's value
 * wins. memo compares shallowly: a new reward object or onPress function redraws the cell.
 */
type Props = ComponentProps<typeof GameButton.Shine> & {
  height: number;
  reward: StreakDayReward;
  currentDay: number;
  nextMilestoneDay: number;
  /** Spans the whole row. */
  isLastItem: boolean;
  /** For today's cell alone: the others only click. */
  onPress: () => void;
};

/** One day of the streak with its prizes. */
export const DailyRewardButton = memo(function DailyRewardButton({
  height,
  reward,
  currentDay,
  nextMilestoneDay,
  isLastItem,
  onPress,
  style,
  ...button
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { isToday, isDone } = cellState(reward, currentDay, nextMilestoneDay);
  // done is tested first, so it would win over today, just as a done cell is disabled even if it
  // has an onPress.
  const look = LOOKS[isDone ? 'done' : isToday ? 'today' : 'other'];
  const label = cellLabel(reward, nextMilestoneDay, texts[ServerTextKey.DAY]);
  // A day without prizes leaves an empty panel.
  const prizes = reward.prizes ?? [];
  // From three prizes on, a narrow cell sets them two to a row at half height: three give two
  // above and one centred below. A single prize takes the full width, two take half each at full
  // height. A wide cell keeps them in one row with equal shares.
  const hasRows = prizes.length >= 3 && !isLastItem;

  return (
    <GameButton.Shine
      accessibilityLabel={label}
      colorPrimary={look.face}
      colorShadow={look.shadow}
      shine={isToday}
      disabled={isDone}
      disableOnPressAnimation={isDone}
      onPress={isToday ? onPress : undefined}
      containerStyle={styles.content}
      style={[styles.cell, { height }, style]}
      {...button}
    >
      <MyText
        numberOfLines={1}
        adjustsFontSizeToFit
        maxScale={1}
        style={[styles.label, { height: height / 5 }]}
      >
        {label}
      </MyText>
      <View style={[styles.panel, isLastItem && styles.row, { backgroundColor: look.panel }]}>
        {prizes.map((prize, at) => (
          <View
            key={prize.id ?? at}
            style={[
              isLastItem ? styles.share : { width: prizes.length === 1 ? '100%' : '50%' },
              { height: hasRows ? '50%' : '100%' },
              styles.tile,
              hasRows && styles.smallTile,
            ]}
          >
            <PrizePicture
              prize={prize}
              style={[styles.picture, prizes.length === 1 && styles.alone, hasRows && styles.smallPicture]}
            />
            {prize.amount != null && (
              <View style={[styles.amount, hasRows && styles.smallAmount]}>
                <FontAwesome name="times" size={ThemeFontSizes.ExtraTiny} color={MyColors.white} />
                <MyText numberOfLines={1} maxScale={1} style={[styles.number, hasRows && styles.smallNumber]}>
                  {prize.amount}
                </MyText>
              </View>
            )}
          </View>
        ))}
      </View>
      {isDone && (
        <View style={styles.veil}>
          {/* The tick is a hole in the disc: white shines through, not the prize below. */}
          <View style={[styles.tick, { width: 0.3 * height, height: 0.3 * height }]} />
          <FontAwesome name="check-circle" size={0.42 * height} color="#36A964" />
        </View>
      )}
    </GameButton.Shine>
  );
});

/**
 * The small variants win through their later place in the style arrays above, not through their
 * order here. panel must wrap for the two-row layout; row turns that off for the wide cell.
 */
const styles = StyleSheet.create({
  cell: { width: '100%', margin: 0, marginTop: 0 },
  content: { width: '100%', height: '100%', alignItems: 'center' },
  label: {
    width: '90%',
    marginTop: 3,
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  panel: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    width: '90%',
    marginBottom: 6,
    borderRadius: 8,
    overflow: 'hidden',
  },
  row: { flexWrap: 'nowrap' },
  share: { flex: 1 },
  tile: { alignItems: 'center', justifyContent: 'center', padding: 3 },
  // Three prizes in one day: each amount beside its picture.
  smallTile: { flexDirection: 'row', paddingVertical: 1, paddingHorizontal: 2, gap: 1 },
  picture: { flex: 1, width: '100%' },
  alone: { width: '70%' },
  smallPicture: { height: '100%' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  smallAmount: { gap: 1 },
  smallNumber: { fontSize: 10, lineHeight: 12 },
  number: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  tick: { position: 'absolute', borderRadius: 100, backgroundColor: MyColors.white },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
