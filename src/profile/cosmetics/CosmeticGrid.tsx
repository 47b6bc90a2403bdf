/*
 * Shows a player's items of one kind in columns and opens a card for the one pressed. The caller
 * owns the data, the loading flag, the error text and the list of new items; the grid itself keeps
 * just the open item. A press reports the id upwards and then mounts the card, which gets
 * setError, so a failed choice ends up in the message above the list. An empty list leads to the
 * play tab, and a short one can lead to the prize shop.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { BlurView } from 'expo-blur';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import PlainTrophyMascotArt from '@/artwork/PlainTrophyMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { HomeTabScreenParams, RouteParams } from '@/domain/NavScreenKeys';
import type { UserAchievement } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { lowerCase, upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { CosmeticInfoModal } from './CosmeticInfoModal';
import { CosmeticItem, type ItemKind } from './CosmeticItem';

/**
 * The common shape to which badges, avatars and text effects are brought before they reach the
 * grid. Everything but the id may be absent.
 */
type Item = {
  id: string;
  name?: string | null;
  displayData?: string | null;
  obtainmentGuide?: string | null;
  userAchievement?: UserAchievement;
};

export type PageProps = {
  loading: boolean;
  error: string;
  setError: (text: string) => void;
  newItemIds: readonly (string | undefined)[];
  /** The player looks at an item. */
  onCosmeticPress: (id: string) => void;
};

type Props = PageProps & {
  kind: ItemKind;
  columns: number;
  items: Item[];
  /** What the player wears now. */
  selectedId?: string | null;
  emptyText: string;
  /** What the prize shop calls more of these, if it has them. */
  soldAs?: string;
};

/** The player's items of one kind; each opens its card. */
export function CosmeticGrid({
  kind,
  columns,
  items,
  selectedId,
  emptyText,
  soldAs,
  loading,
  error,
  setError,
  newItemIds,
  onCosmeticPress,
}: Props) {
  const userId = useAtomValue(userIdAtom);
  // Holds the pressed item as it was at that moment. Whether it is worn is not stored but compared
  // with selectedId on each render, so the card follows a change. Undefined means no card is
  // mounted.
  const [openItem, setOpenItem] = useState<Item>();
  // The strip needs a shop name, a finished load and at most one item. With soldAs given, 0 or 1
  // items show it and 2 do not; with 0 items it stands below the empty notice. Waiting for the
  // load keeps it from flashing up while the list is still empty.
  const isShopShown = soldAs !== undefined && !loading && items.length <= 1;

  const look = (item: Item) => {
    onCosmeticPress(item.id);
    setOpenItem(item);
  };
  // The worn and new marks are not part of the items, so extraData passes them to FlashList;
  // without it, rows already drawn could keep old marks when only those change.
  return (
    <View style={styles.page}>
      <ErrorIconText message={error} />
      <FlashList
        data={items}
        numColumns={columns}
        extraData={[selectedId, newItemIds]}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <CosmeticItem
            cosmeticType={kind}
            name={item.name}
            displayData={item.displayData}
            selected={item.id === selectedId}
            showRedDotIndicatorItem={newItemIds.includes(item.id)}
            onPress={() => look(item)}
          />
        )}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={isShopShown ? styles.aboveShop : styles.list}
        ListEmptyComponent={
          loading ? (
            <MySpinner color={MyColors.white} style={styles.spinner} />
          ) : (
            <NoItems emptyText={emptyText} />
          )
        }
      />
      {isShopShown && <ShopStrip soldAs={soldAs} />}
      {openItem && (
        <CosmeticInfoModal
          cosmeticType={kind}
          cosmeticId={openItem.id}
          name={openItem.name}
          displayData={openItem.displayData}
          obtainmentGuide={openItem.obtainmentGuide}
          userAchievement={openItem.userAchievement}
          selected={openItem.id === selectedId}
          isVisible
          setIsVisible={() => setOpenItem(undefined)}
          userId={userId}
          setError={setError}
        />
      )}
    </View>
  );
}

/** Closes this screen and opens one of a tab. */
function useWayToTab() {
  // The target is nested: the root screen, then Home, then the tab and its own screen. Callers
  // give just the last two as params, and the type checks that they fit together.
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  return (params: HomeTabScreenParams['params']) =>
    navigation.navigate('HomeTabScreen', { screen: 'Home', params });
}

/**
 * Stands in for the list once loading is over and there are no items; during loading the spinner
 * takes this place.
 */
function NoItems({ emptyText }: { emptyText: string }) {
  const texts = useAtomValue(serverTextDictAtom);
  const goToTab = useWayToTab();
  return (
    <View style={styles.empty}>
      <PlainTrophyMascotArt height={175} />
      <MyText style={styles.emptyText}>{emptyText}</MyText>
      <GameButton
        colorPrimary={MyColors.greenBottomGradient}
        colorShadow={MyColors.greenPressed}
        backdropSize={0}
        shadowHeight={6}
        style={styles.button}
        onPress={() => goToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } })}
      >
        <MyText style={styles.buttonText}>{upperCase(texts[ServerTextKey.PLAY_NOW])}</MyText>
      </GameButton>
    </View>
  );
}

function ShopStrip({ soldAs }: { soldAs: string }) {
  const texts = useAtomValue(serverTextDictAtom);
  // The strip reaches the screen's lower edge, so the inset is added to its padding: an inset of
  // 34 gives 44, and the button stays above the system's bar.
  const { bottom } = useSafeAreaInsets();
  const goToTab = useWayToTab();
  return (
    <BlurView tint="light" intensity={30} style={[styles.shop, { paddingBottom: 10 + bottom }]}>
      <GameButton
        colorPrimary={MyColors.purple}
        colorShadow={MyColors.purplePressed}
        backdropSize={0}
        shadowHeight={6}
        style={styles.shopButton}
        onPress={() => goToTab({ screen: 'PrizesTab', params: { screen: 'PrizeShop' } })}
      >
        <View style={styles.shopContent}>
          <FontAwesome name="shopping-bag" size={24} color={MyColors.white} />
          <MyText numberOfLines={2} adjustsFontSizeToFit style={[styles.buttonText, styles.shopText]}>
            {fillText(texts[ServerTextKey.CHECK_OUT_PRIZE_SHOP_X], lowerCase(soldAs))}
          </MyText>
        </View>
      </GameButton>
    </BlurView>
  );
}

/**
 * Used for both the empty notice and the button labels. "as const" keeps textAlign as the literal
 * 'center', which the style types demand in place of a plain string.
 */
const bold = {
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_BOLD,
  fontSize: ThemeFontSizes.Medium,
  textAlign: 'center',
} as const;
/**
 * The strip is laid over the list and takes no room from it. Its padding and button come to 10 +
 * 70 + 10 = 90 plus the bottom inset, which is why aboveShop leaves 130 below the last row where
 * list leaves 40. Raise that number if the strip grows.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 8 },
  list: { paddingTop: 15, paddingBottom: 40 },
  aboveShop: { paddingTop: 15, paddingBottom: 130 },
  spinner: { marginTop: 120 },
  empty: { alignItems: 'center', gap: 15, paddingHorizontal: 20 },
  emptyText: bold,
  button: { width: 220, height: 60 },
  buttonText: bold,
  shop: { position: 'absolute', right: 0, bottom: 0, left: 0, paddingTop: 10, paddingHorizontal: 15 },
  shopButton: { height: 70, margin: 0 },
  shopContent: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, padding: 10 },
  shopText: { flexShrink: 1 },
});
