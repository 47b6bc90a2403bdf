import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PurchasablePrize } from '@/domain/records/prize';
import type { Country } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { device } from '@/platform/device';
import { MyText } from '@/ui/MyText';
import { PrizePreview } from '../PrizePicture';
import { textEffectOf } from '../prizeRules';
import { fewFlags, priceText } from './offers';

type Props = {
  serverTextDict: Record<ServerTextKey, string>;
  purchasablePrize: PurchasablePrize;
  allCountries: readonly Country[];
  hasSelectedCountry: boolean;
  handleOnPress: (prize: PurchasablePrize) => void;
};

/** A prize on sale. Its price depends on the player's country; until that is known the tile shows where it is sold. */
export const PrizeListItem = memo(function PrizeListItem({
  serverTextDict: texts,
  purchasablePrize,
  allCountries,
  hasSelectedCountry,
  handleOnPress,
}: Props) {
  const { width } = useWindowDimensions();
  const prize = purchasablePrize.prize ?? {};
  const flags = hasSelectedCountry ? '' : fewFlags(purchasablePrize, allCountries, device.region);
  const price = hasSelectedCountry ? priceText(texts, purchasablePrize) : '';
  const isOwned = prize.prizeType === PrizeTypeLocal.Cosmetic;
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      style={({ pressed }) => [styles.tile, { width: width / 3 + 40 }, pressed && styles.pressed]}
      onPress={() => handleOnPress(purchasablePrize)}
    >
      <PrizePreview prize={prize} style={textEffectOf(prize) ? styles.sample : styles.picture} />
      <MyText maxScale={1} numberOfLines={2} style={styles.name}>
        {prize.name}
      </MyText>
      {!!price && (
        <View style={styles.priceBox}>
          <MyText maxScale={1} numberOfLines={1} adjustsFontSizeToFit style={styles.price}>
            {price}
          </MyText>
        </View>
      )}
      {!!flags && allCountries.length > 0 && (
        <View style={styles.flags}>
          <MyText maxScale={1} style={styles.flagText}>
            {flags}
          </MyText>
        </View>
      )}
      {purchasablePrize.isLockedForUser && (
        <View style={styles.cover}>
          {isOwned ? (
            <MyText maxScale={1} numberOfLines={1} adjustsFontSizeToFit style={styles.owned}>
              {texts[ServerTextKey.OWNED]}
            </MyText>
          ) : (
            <FontAwesome name="lock" size={80} color={MyColors.white} aria-hidden />
          )}
        </View>
      )}
    </Pressable>
  );
});

const centred = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  tile: {
    height: 185,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    marginBottom: 10,
    paddingHorizontal: 8,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.16)',
  },
  pressed: { opacity: 0.7 },
  picture: { width: 120, height: 90 },
  sample: { width: '100%', height: 90 },
  name: { ...centred, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  priceBox: { width: '100%', paddingVertical: 3, borderRadius: 8, backgroundColor: MyColors.purple },
  price: {
    ...centred,
    color: MyColors.yellow,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  flags: {
    position: 'absolute',
    top: 6,
    right: 6,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  flagText: { ...centred, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  owned: {
    ...centred,
    width: '100%',
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 40,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 2, height: 2 },
    textShadowRadius: 4,
    transform: [{ rotate: '-30deg' }],
  },
});
