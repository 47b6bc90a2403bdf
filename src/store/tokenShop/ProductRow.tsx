import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { CompletedBar, PriceLabel, type RowProps, Verifying } from './rowParts';

const PICTURE_SIZE = 70;

/** A pack, a third of the screen wide. */
export function ProductRow({ row, price, isVerifying, isCompleted, isDisabled, onPress }: RowProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const { name, imageUrl, displaySalePercentage, saleQuantity } = row.product;
  const regularQuantity = row.product.regularQuantity ?? 0;
  const sale = displaySalePercentage && saleQuantity && saleQuantity > regularQuantity ? saleQuantity : 0;
  return (
    <View style={styles.column}>
      <GameButton
        accessibilityLabel={`${name || numberWithCommas(sale || regularQuantity)}, ${price}`}
        disableSound
        disabled={isDisabled}
        style={styles.button}
        containerStyle={styles.face}
        onPress={onPress}
      >
        <View style={styles.frame}>
          {isVerifying ? (
            <Verifying />
          ) : (
            <>
              <MyText numberOfLines={1} adjustsFontSizeToFit style={sale ? styles.before : styles.quantity}>
                {numberWithCommas(regularQuantity)}
              </MyText>
              {!!sale && (
                <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.quantity}>
                  {numberWithCommas(sale)}
                </MyText>
              )}
              <View style={styles.picture}>
                {imageUrl ? (
                  <Image source={imageUrl} contentFit="contain" style={styles.image} />
                ) : (
                  <TokensIcon width={PICTURE_SIZE} height={PICTURE_SIZE} />
                )}
              </View>
              {!!sale && (
                <View style={[styles.bonus, isDisabled && styles.grayBonus]}>
                  <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.bonusText}>
                    {`${displaySalePercentage}% ${texts[ServerTextKey.BONUS]}`}
                  </MyText>
                </View>
              )}
            </>
          )}
          {isCompleted && <CompletedBar />}
        </View>
        <PriceLabel price={price} />
      </GameButton>
    </View>
  );
}

const number = {
  paddingHorizontal: 4,
  textAlign: 'center',
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
} as const;
const styles = StyleSheet.create({
  column: { width: '33.33%', paddingHorizontal: 4 },
  button: { height: 180 },
  face: { width: '100%', height: '100%', padding: 5, gap: 5 },
  frame: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.2)',
  },
  quantity: { ...number, fontSize: ThemeFontSizes.Large },
  before: { ...number, fontSize: ThemeFontSizes.Tiny, textDecorationLine: 'line-through' },
  picture: { flexShrink: 1, maxHeight: PICTURE_SIZE, justifyContent: 'center' },
  image: { width: PICTURE_SIZE, height: PICTURE_SIZE, maxHeight: '100%' },
  bonus: { alignSelf: 'stretch', marginTop: 'auto', paddingVertical: 4, backgroundColor: MyColors.green },
  grayBonus: { backgroundColor: MyColors.gray },
  bonusText: {
    textAlign: 'center',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
  },
});
