import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { PricingOptionDisplay } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { HeaderBackButton } from '@/shell/HeaderBackButton';
import { BottomSheet } from '@/ui/BottomSheet';
import { MyText } from '@/ui/MyText';

type Props = {
  visible: boolean;
  pricingOptions: readonly PricingOptionDisplay[];
  selectedPricingOptionId: string;
  onApply: (option: PricingOptionDisplay) => void;
  onClose: () => void;
};

/** How much of a prize, or at which price. */
export function PricingOptionModal({
  visible,
  pricingOptions,
  selectedPricingOptionId,
  onApply,
  onClose,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Shown while the sheet slides away.
  const [highlighted, setHighlighted] = useState(selectedPricingOptionId);
  const choose = (option: PricingOptionDisplay) => {
    setHighlighted(option.id);
    onApply(option);
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={onClose} canSwipe={false} style={styles.sheet}>
      <View style={styles.head}>
        <HeaderBackButton onBack={onClose} />
        <MyText accessibilityRole="header" style={styles.title}>
          {capitalizeEachWord(texts[ServerTextKey.SELECT_AMOUNT])}
        </MyText>
      </View>
      <FlashList
        data={pricingOptions}
        extraData={highlighted}
        keyExtractor={({ id }) => id}
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <Pressable
            accessibilityRole="button"
            accessibilityState={{ selected: item.id === highlighted }}
            style={[styles.row, item.id === highlighted && styles.highlighted]}
            onPress={() => choose(item)}
          >
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.name}>
              {item.name}
            </MyText>
          </Pressable>
        )}
      />
    </BottomSheet>
  );
}

const text = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD } as const;
const styles = StyleSheet.create({
  sheet: { height: 400, paddingTop: 18, backgroundColor: MyColors.purple },
  head: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20, paddingBottom: 12 },
  title: { ...text, fontSize: ThemeFontSizes.Large },
  list: { paddingHorizontal: 16, paddingBottom: 35 },
  row: {
    height: 60,
    justifyContent: 'center',
    marginBottom: 10,
    paddingHorizontal: 16,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 12,
    backgroundColor: MyColors.lightOrange,
  },
  highlighted: { borderColor: MyColors.white, backgroundColor: MyColors.darkOrange },
  name: { ...text, fontSize: ThemeFontSizes.Medium },
});
