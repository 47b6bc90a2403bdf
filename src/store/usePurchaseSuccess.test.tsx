import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { Provider } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { type SuccessfulPurchase, successfulPurchaseAtom } from '@/domain/atoms/store';
import { usePurchaseSuccess } from './usePurchaseSuccess';

const pack = (productName: string): SuccessfulPurchase => ({
  productId: 'pack',
  quantity: 1,
  productName,
  productType: 1,
});

const heard: string[] = [];
function Course() {
  usePurchaseSuccess(({ productName }) => heard.push(productName));
  return null;
}

test('a screen hears once, when it has the focus, of what was bought since it was opened', () => {
  const navigator = createNavigationContainerRef<{ Course: undefined; Shop: undefined }>();
  const Stack = createStackNavigator<{ Course: undefined; Shop: undefined }>();
  appStore.set(successfulPurchaseAtom, pack('before'));
  render(
    <Provider store={appStore}>
      <NavigationContainer ref={navigator}>
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name="Course" component={Course} />
          <Stack.Screen name="Shop">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const visitShop = (buy: () => void) => {
    act(() => navigator.navigate('Shop'));
    act(buy);
    expect(heard).not.toContain('in the shop');
    act(() => navigator.goBack());
  };

  visitShop(() => {});
  expect(heard).toEqual([]);
  visitShop(() => appStore.set(successfulPurchaseAtom, pack('in the shop')));
  expect(heard).toEqual(['in the shop']);
  act(() => appStore.set(successfulPurchaseAtom, pack('right here')));
  expect(heard).toEqual(['in the shop', 'right here']);
});
