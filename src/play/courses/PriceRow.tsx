/*
 * Draws a bar with a round badge over its left end. The bar holds a ticket's countdown, a price
 * with the former one above it, or the level that is needed. The badge tells in one sign whether
 * the course is under maintenance, shut, open by ticket, or to be paid for. Both follow from the
 * same few flags, so a change to one usually needs a look at the other.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { buildSettings } from '@/platform/buildSettings';
import { LabelledTimeCounter } from '@/ui/LabelledTimeCounter';
import { MyText } from '@/ui/MyText';

const CASH = `${buildSettings.assets}/prize_images/cash.png`;

type Props = {
  course: CourseAggregate;
  /**
   * Decided by the tile and passed in, so that card and price agree.
   */
  isLevelMet: boolean;
  /**
   * Puts a white border around an open bar, and cash in place of the coin.
   */
  isPromo: boolean;
  /** Until when a ticket that the player has is good for this course. */
  ticketEnds?: string | null;
};

/** What a round costs, or why there is none to buy. */
export function PriceRow({ course, isLevelMet, isPromo, ticketEnds }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const price = course.coursePricingDTO;
  // Without a price text the whole row is left out, badge included, even if the course is locked.
  // The hook above must stay before this return, as hooks have to run on every render.
  if (!price?.coursePricingDisplayText) return null;

  // Greys the bar and, unless the wrench goes first, puts the lock in the badge.
  const isShut = course.isLocked || !isLevelMet;
  // The struck-through price of a sale: '9 Tokens' above '5 Tokens'. It may be false, null or an
  // empty string, hence the !! in the markup, which keeps a bare string from becoming a child of
  // the View.
  const former = isLevelMet && price.nonSalePricingDisplayText;
  // Shown only under a regular price in tokens. During a sale the former price takes up the second
  // line instead.
  const isPerPlay =
    isLevelMet &&
    !price.nonSalePricingDisplayText &&
    price.currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;

  // A countdown needs both a ticket and the level; a player below it reads the level instead. In
  // the badge, maintenance beats the lock only if the level suffices: at level 1 of 2 a course
  // under maintenance shows the lock, at level 2 the wrench. Maintenance also dims the bar and
  // keeps the promo border off.
  return (
    <View style={styles.row}>
      <View
        style={[
          styles.bar,
          (course.isMaintenanceMode || isShut) && styles.grey,
          course.isMaintenanceMode ? styles.dim : !isShut && isPromo && styles.promo,
        ]}
      >
        {ticketEnds && isLevelMet ? (
          <LabelledTimeCounter
            endsAt={Date.parse(ticketEnds)}
            size={11}
            digitStyle={styles.digits}
            digitTxtStyle={styles.countdown}
            timeLabelStyle={styles.countdownLabel}
            separatorStyle={styles.countdown}
          />
        ) : (
          <>
            {!!former && (
              <MyText numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.4} style={styles.former}>
                {former}
              </MyText>
            )}
            <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.price, !!former && styles.raised]}>
              {isLevelMet
                ? price.coursePricingDisplayText
                : `${texts[ServerTextKey.UNLOCKED_AT_LVL]} ${course.minimumLevelRequired}`}
            </MyText>
            {isPerPlay && (
              <MyText style={styles.perPlay}>{capitalizeEachWord(texts[ServerTextKey.PER_PLAY])}</MyText>
            )}
          </>
        )}
      </View>
      <PriceBadge
        icon={
          course.isMaintenanceMode && isLevelMet
            ? 'wrench'
            : isShut
              ? 'lock'
              : ticketEnds
                ? 'timer-outline'
                : undefined
        }
        isPromo={isPromo}
      />
    </View>
  );
}

/**
 * An icon goes before coin and cash, so a shut promo shows its lock.
 */
function PriceBadge({ icon, isPromo }: { icon?: 'wrench' | 'lock' | 'timer-outline'; isPromo: boolean }) {
  if (icon) {
    // Wrench and lock turn the circle grey; the ticket's clock keeps it green.
    return (
      <View style={[styles.badge, icon !== 'timer-outline' && styles.grey]}>
        <MaterialCommunityIcons name={icon} size={18} color={MyColors.white} />
      </View>
    );
  }
  // The coin is drawn without the ringed circle that the other badges have.
  if (!isPromo) {
    return (
      <View style={styles.coin}>
        <TokensIcon />
      </View>
    );
  }
  return (
    <View style={styles.badge}>
      <Image source={CASH} style={styles.cash} contentFit="contain" />
    </View>
  );
}

/**
 * The bar starts at 14 and the badge covers 0 to 32, so 18 units of the bar lie under it. The
 * bar's left padding of 24 keeps its text at least 6 clear of the badge.
 */
const styles = StyleSheet.create({
  row: { width: '82%', maxWidth: 150, height: 34, justifyContent: 'center', paddingLeft: 14 },
  bar: {
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: 24,
    paddingRight: 6,
    borderRadius: 8,
    backgroundColor: MyColors.green,
    boxShadow: '0 2px 3px rgba(0, 0, 0, 0.25)',
  },
  grey: { backgroundColor: MyColors.gray },
  dim: { opacity: 0.9 },
  promo: { borderWidth: 2, borderRadius: 14, borderColor: MyColors.white },
  price: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: 14, lineHeight: 17 },
  raised: { marginTop: -3 },
  former: {
    color: MyColors.white,
    fontSize: 10,
    lineHeight: 13,
    opacity: 0.7,
    textDecorationLine: 'line-through',
  },
  perPlay: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 8, lineHeight: 10 },
  badge: {
    position: 'absolute',
    left: 0,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 16,
    borderColor: MyColors.white,
    backgroundColor: MyColors.green,
  },
  coin: { position: 'absolute', left: 0 },
  cash: { width: 25, height: 25 },
  digits: { height: 15, backgroundColor: 'transparent', paddingHorizontal: 0 },
  countdown: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 12, marginBottom: 0 },
  countdownLabel: { color: MyColors.white, fontSize: 7 },
});
