import { useScrollToTop } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { PurchasablePrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { CountrySelectionModal } from './shop/CountrySelectionModal';
import { PrizeListItem } from './shop/PrizeListItem';
import { UnclaimedCard } from './shop/UnclaimedCard';
import { usePrizeShop } from './shop/usePrizeShop';
import { useVuradConditions } from './useVuradConditions';

/** What points and tokens can be turned into. */
export function PrizeShopScreen() {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const conditions = useVuradConditions();
  const shop = usePrizeShop();
  const grid = useRef<FlashListRef<PurchasablePrize>>(null);
  useScrollToTop(grid);
  return (
    <LinearGradient
      colors={[MyColors.purpleTopGradient, MyColors.purpleBottomGradient]}
      style={styles.screen}
    >
      {shop.status === 'loading' ? (
        <View style={styles.loading}>
          <MySpinner color={MyColors.white} />
          <MyText style={styles.loadingText}>
            {`${capitalizeEachWord(texts[ServerTextKey.LOADING_PRIZES])}...`}
          </MyText>
        </View>
      ) : (
        <FlashList
          ref={grid}
          data={shop.prizes}
          numColumns={2}
          keyExtractor={({ id }, index) => (isNullOrEmptyGuid(id) ? String(index) : id)}
          extraData={shop}
          refreshControl={<PullToRefresh onRefresh={shop.refresh} color={MyColors.white} />}
          contentContainerStyle={styles.grid}
          ListHeaderComponent={<UnclaimedCard onPress={shop.claim} />}
          ListEmptyComponent={shop.status === 'failed' ? <LoadError onRetry={shop.refresh} /> : null}
          ListFooterComponent={<MyText style={styles.conditions}>{conditions}</MyText>}
          renderItem={({ item }) => (
            <PrizeListItem
              serverTextDict={texts}
              purchasablePrize={item}
              allCountries={shop.countries}
              hasSelectedCountry={shop.hasSelectedCountry}
              handleOnPress={shop.press}
            />
          )}
        />
      )}
      {shop.wanted && userId && (
        <CountrySelectionModal
          key={shop.wanted.id}
          userId={userId}
          onClose={shop.closeCountries}
          onSuccess={shop.showPrizesIn}
        />
      )}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14 },
  loadingText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  grid: { paddingTop: 14, paddingBottom: 50 },
  conditions: {
    marginTop: 40,
    paddingHorizontal: 16,
    color: MyColors.white,
    fontSize: ThemeFontSizes.Tiny,
    textAlign: 'center',
  },
});
