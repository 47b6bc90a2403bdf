import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import type { PricedProduct } from '../purchases/products';

export type RowProps = {
  row: PricedProduct;
  price: string;
  isVerifying: boolean;
  isCompleted: boolean;
  isDisabled: boolean;
  onPress: () => void;
};

export function Verifying() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.verifying}>
      <MySpinner color={MyColors.white} />
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
        {`${texts[ServerTextKey.VERIFYING]}...`}
      </MyText>
    </View>
  );
}

export function CompletedBar() {
  return (
    <Animated.View entering={FadeInDown} exiting={FadeOutDown.duration(1000)} style={styles.completed}>
      <FontAwesome name="check" size={24} color={MyColors.white} />
    </Animated.View>
  );
}

export function PriceLabel({ price }: { price: string }) {
  return (
    <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.price}>
      {price}
    </MyText>
  );
}

const styles = StyleSheet.create({
  verifying: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 4 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  completed: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.green,
  },
  price: {
    paddingHorizontal: 4,
    textAlign: 'center',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
});
