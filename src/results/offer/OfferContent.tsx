/*
 * Draws a standing offer to play on: its title, its price next to a countdown, a button that
 * accepts and a cross that closes. It holds no state and decides nothing; what the player does
 * goes straight out through the callbacks. The countdown's starting point comes in as a clock and
 * its last reading goes out through onPause, so the owner can keep the time while this content is
 * unmounted. The texts come from the server's dictionary, the prices ready for display from the
 * offer itself.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { RoundContinueOffer } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { CustomTextButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { type OfferClock, OfferCountdown } from './OfferCountdown';

type Props = {
  offer: RoundContinueOffer;
  /**
   * Shown as it comes, on one line that shrinks to fit; the spelling is the caller's task.
   */
  title: string;
  /** The offer holds a place for the player. */
  isCourseFull: boolean;
  /**
   * Where the countdown starts when this content mounts. To go on after a break, pass back what
   * onPause last gave.
   */
  clock: OfferClock;
  /**
   * Gets the seconds left when the counter unmounts, which also happens when this whole content is
   * taken away.
   */
  onPause: (clock: OfferClock) => void;
  /**
   * Passed on as the countdown's onFinish; nothing here hides the offer by itself when the time is
   * up.
   */
  onExpire: () => void;
  onClose: () => void;
  onPlayAgain: () => void;
};

export function OfferContent({
  offer,
  title,
  isCourseFull,
  clock,
  onPause,
  onExpire,
  onClose,
  onPlayAgain,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // The inner offer can be null, as can its pricing, hence the empty objects: destructuring null
  // would throw. Both texts are then undefined and the green pill shows the icon alone.
  const { offerPricingDTO } = offer.continueOffer ?? {};
  const { pricingDisplayText, nonSalePricingDisplayText } = offerPricingDTO ?? {};
  // A fragment, so the parts become direct children of the caller's container. That container does
  // the spacing, and the cross is positioned against its corner. The cross comes last to be drawn
  // over the titles, and its hitSlop widens the 30 point circle to a target of 54 by 54.
  return (
    <>
      <View style={styles.titles}>
        {isCourseFull && (
          <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.full}>
            {capitalizeEachWord(texts[ServerTextKey.COURSE_FULL])}
          </MyText>
        )}
        <MyText
          accessibilityRole="header"
          numberOfLines={1}
          adjustsFontSizeToFit
          maxScale={1}
          style={styles.title}
        >
          {title}
        </MyText>
      </View>
      <View style={styles.row}>
        <View style={styles.price}>
          <TokensIcon width={60} height={60} style={styles.tokens} />
          <View style={styles.priceTexts}>
            {!!pricingDisplayText && (
              <MyText
                numberOfLines={1}
                adjustsFontSizeToFit
                // A price is never cut off.
                minimumFontScale={0.3}
                maxScale={1}
                style={styles.priceText}
              >
                {pricingDisplayText}
              </MyText>
            )}
            {!!nonSalePricingDisplayText && (
              <MyText
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.3}
                maxScale={1}
                style={styles.formerPrice}
              >
                {nonSalePricingDisplayText}
              </MyText>
            )}
          </View>
        </View>
        <OfferCountdown clock={clock} onFinish={onExpire} onPause={onPause} />
      </View>
      <TapGuard isUncalled style={styles.whole}>
        <CustomTextButton
          title={upperCase(texts[ServerTextKey.PLAY_AGAIN])}
          containerStyle={styles.button}
          onPress={onPlayAgain}
        />
      </TapGuard>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={texts[ServerTextKey.CLOSE]}
        hitSlop={12}
        style={styles.close}
        onPress={onClose}
      >
        <FontAwesome name="close" size={18} color="#282828" />
      </Pressable>
    </>
  );
}

/**
 * The price takes 55% of the row and the countdown, with flex 1, the rest: in a row of 300 points
 * that is 165 and 135. The cross hangs over the corner by its negative offsets, so a container
 * that hides its overflow would cut it.
 */
const styles = StyleSheet.create({
  // The close button lies in the panel's corner.
  titles: { width: '100%', alignItems: 'center', paddingHorizontal: 8 },
  full: {
    color: MyColors.offWhite,
    fontSize: ThemeFontSizes.Medium,
    textDecorationLine: 'line-through',
  },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  price: {
    width: '55%',
    height: 55,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 30,
    backgroundColor: MyColors.green,
  },
  tokens: { marginLeft: -4 },
  priceTexts: { flex: 1, paddingHorizontal: 6 },
  priceText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  formerPrice: {
    color: MyColors.white,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
    textDecorationLine: 'line-through',
  },
  whole: { width: '100%' },
  button: { width: '100%', backgroundColor: MyColors.green },
  close: {
    position: 'absolute',
    top: -10,
    right: -6,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: MyColors.white,
  },
});
