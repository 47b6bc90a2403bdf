/*
 * Draws one instant win prize as a picture, a name and a right-hand column. Availability steers
 * most of it: the badge, the headline and whether the column counts down or states the award
 * limit. The row works out its texts from the record at render time and holds no state. When the
 * countdown ends it tells the parent through onFinishTimer, and it is the parent that has to
 * supply a fresh record.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useAtomValue } from 'jotai';
import { Image, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserInstantWinViewModel } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { LabelledTimeCounter } from '@/ui/LabelledTimeCounter';
import { MyText } from '@/ui/MyText';

/**
 * The two badges serve prizes that are not draw tickets, a missing prize included. A draw ticket
 * shows its own image, or a ticket icon when it has none, and neither of those changes with
 * availability.
 */
const badge = require('../../../assets/instant-win-badge.png');
const disabledBadge = require('../../../assets/instant-win-badge-disabled.png');

type Props = {
  userInstantWinViewModel: UserInstantWinViewModel;
  onFinishTimer: () => unknown;
  /**
   * Left out, it counts as false and the hole is named above the row.
   */
  hasSameHoleName?: boolean;
};

/** One prize, and whether and how often the player can win it. */
export function InstantWinRow({
  userInstantWinViewModel: win,
  onFinishTimer,
  hasSameHoleName = false,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { isAvailable, nextAvailabilityDate, prizeToAward: prize, userAwardLimit, awardCount } = win;
  // Set just for an unavailable prize that has a date, as ms since 1970: 1970-01-02T00:00:00Z
  // becomes 86400000. An available prize ignores its date. Undefined, and likewise the NaN of an
  // unreadable date, is falsy, so the column below then shows the limit in place of a countdown.
  const opensAt = !isAvailable && nextAvailabilityDate ? Date.parse(nextAvailabilityDate) : undefined;
  // A limit of 3 with 1 award reads 1/3, and with no count 0/3. A limit that is missing, zero or
  // negative gives the word for no, which reads together with the limit label beneath it.
  const limit = (userAwardLimit ?? 0) > 0 ? `${awardCount ?? 0}/${userAwardLimit}` : texts[ServerTextKey.NO];

  return (
    <View style={styles.box}>
      {!hasSameHoleName && (
        <MyText style={styles.hole}>{fillText(texts[ServerTextKey.HOLE_X], win.holeNumber ?? '')}</MyText>
      )}
      <View style={styles.row}>
        {prize?.prizeType !== PrizeTypeLocal.PrizeDrawTicket ? (
          <Image source={isAvailable ? badge : disabledBadge} style={styles.picture} />
        ) : prize.imageUrl ? (
          <Image source={{ uri: prize.imageUrl }} resizeMode="contain" style={styles.picture} />
        ) : (
          <MaterialCommunityIcons name="ticket" size={45} color={MyColors.white} />
        )}
        <View style={styles.middle}>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
            {isAvailable ? texts[ServerTextKey.WIN] : capitalizeEachWord(texts[ServerTextKey.LIMIT_REACHED])}
          </MyText>
          <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.text}>
            {prize?.name}
          </MyText>
        </View>
        <View style={styles.right}>
          {opensAt ? (
            <>
              <MyText style={styles.small}>{capitalizeEachWord(texts[ServerTextKey.RESETS_IN])}</MyText>
              <LabelledTimeCounter
                endsAt={opensAt}
                timeToShow={['H', 'M']}
                digitStyle={styles.digits}
                digitTxtStyle={styles.white}
                separatorStyle={styles.white}
                timeLabelStyle={styles.white}
                onFinish={onFinishTimer}
              />
            </>
          ) : (
            <>
              <MyText style={styles.text}>{limit}</MyText>
              <MyText style={styles.small}>{texts[ServerTextKey.LIMIT]}</MyText>
            </>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * The middle column takes the spare width, and the right one keeps at least 78 so that short
 * limits do not make it narrower from row to row. The minimum height of 62 just covers the picture
 * of 45 with the padding of 8 above and below, 61 in sum.
 */
const styles = StyleSheet.create({
  box: { overflow: 'hidden', borderRadius: 10, backgroundColor: '#FFFFFF33' },
  hole: {
    paddingVertical: 3,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
    backgroundColor: '#FFFFFF33',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 62, padding: 8 },
  picture: { width: 45, height: 45 },
  middle: { flex: 1, alignItems: 'center' },
  right: { minWidth: 78, alignItems: 'center' },
  text: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  small: { color: MyColors.white, fontSize: ThemeFontSizes.Tiny, textAlign: 'center' },
  digits: { backgroundColor: MyColors.orange },
  white: { color: MyColors.white },
});
