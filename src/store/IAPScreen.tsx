import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import type { ScreenProps } from '@/shell/screens';
import { RedButton } from '@/ui/Buttons';
import { CloseCross } from '@/ui/CloseCross';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ShareButton } from '@/ui/ShareButton';
import { TapGuard } from '@/ui/TapGuard';
import { Products } from './tokenShop/Products';
import { ShopHeader } from './tokenShop/ShopHeader';
import { useIAPScreen } from './useIAPScreen';

/** The token shop. */
export function IAPScreen({ route, navigation }: ScreenProps<'IAPScreen'>) {
  const params = route.params ?? {};
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const { offer, refresh, retry, active, buy, leave } = useIAPScreen(params);
  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={{ paddingBottom: insets.bottom + 12 }}>
        <ShopHeader extraText={params.extraText} />
        {offer.status === 'loading' && (
          <View style={styles.loading}>
            <MySpinner color={MyColors.white} />
            <MyText style={styles.loadingText}>{`${texts[ServerTextKey.GETTING_PRODUCTS]}...`}</MyText>
          </View>
        )}
        {offer.status === 'failed' && <LoadError message={offer.message} onRetry={retry} />}
        {offer.status === 'ready' && offer.rows.length === 0 && (
          <LoadError message={texts[ServerTextKey.ERROR_GETTING_PRODUCT_TXT]} onRetry={retry} />
        )}
        {offer.status === 'ready' && (
          // The packs come by themselves, when the shop has answered: no tap meant for what was there before may buy one.
          <TapGuard isUncalled>
            <Products
              rows={offer.rows}
              tokenFee={params.tokenFee}
              active={active}
              onBuy={buy}
              onUnlock={refresh}
            />
          </TapGuard>
        )}
        <View style={styles.footer}>
          <ShareButton onPress={() => navigation.navigate('InviteModal')} />
          <RedButton title={upperCase(texts[ServerTextKey.CLOSE])} onPress={leave} />
        </View>
      </ScrollView>
      <CloseCross onPress={leave} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.hillGreen },
  loading: { height: 240, alignItems: 'center', justifyContent: 'center', gap: 12 },
  loadingText: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  footer: { paddingHorizontal: 12, gap: 14 },
});
