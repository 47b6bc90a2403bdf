/*
 * Renders the app's whole navigator inside a phone-high box, fed by a Jotai store of its own. The
 * store is seeded with a player, unread notifications and a finished purchase before the first
 * render, and the Provider hands it to the components below. Atoms read or written through that
 * Provider therefore stay apart from the rest of the gallery.
 */
import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native';
import { createStore, Provider } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { unreadNotificationsAtom, userDataStateAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal, ProductTypeLocal, UserTutorialEnumLocal } from '@/domain/LocalEnums';
import { AppNavigator } from '@/shell/frame/AppNavigator';

const news = [
  NotificationTypeLocal.NewCosmetic,
  NotificationTypeLocal.LeagueEnd,
  NotificationTypeLocal.UserReferralNotification,
];

/** Header, tab bar and drawer while something waits behind nearly every button. */
export function HomeFrame() {
  // The state initialiser runs once per mount. Creating the store in the render body would give
  // the Provider a new one on each render and lose what the frame had written to it.
  const [store] = useState(() => {
    const store = createStore();
    store.set(userDataStateAtom, {
      userPoints: 1_999_999,
      userCurrency: { currentTotal: 12_450 },
      user: { id: 'player', completedTutorials: [UserTutorialEnumLocal.Gameplay] },
    });
    store.set(
      unreadNotificationsAtom,
      news.map((notificationType) => ({ id: `${notificationType}`, notificationType, isRead: false })),
    );
    store.set(successfulPurchaseAtom, {
      productId: 'tokens',
      quantity: 1,
      productName: 'Tokens',
      productType: ProductTypeLocal.Currency,
    });
    return store;
  });
  // A navigation container may not normally sit inside another, so the independent tree cuts this
  // one off from any outside it. With documentTitle off, moving between its screens leaves the
  // browser tab's title alone.
  return (
    <View style={styles.phone}>
      <Provider store={store}>
        <NavigationIndependentTree>
          <NavigationContainer navigationInChildEnabled documentTitle={{ enabled: false }}>
            <AppNavigator />
          </NavigationContainer>
        </NavigationIndependentTree>
      </Provider>
    </View>
  );
}

const styles = StyleSheet.create({ phone: { height: 640, overflow: 'hidden' } });
