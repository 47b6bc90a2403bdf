import { HubConnectionState } from '@microsoft/signalr';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtom } from 'jotai';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ConnectionHubEventType } from '@/domain/AppEventBus';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { type SuccessfulPurchase, successfulPurchaseAtom } from '@/domain/atoms/store';
import { userTokensAtom } from '@/domain/atoms/user';
import {
  PendingProductTransactionStatusLocal,
  ProductTransactionTypeEnum,
  ProductTypeLocal,
} from '@/domain/LocalEnums';
import type { IAPScreenParams, RouteParams } from '@/domain/NavScreenKeys';
import type { FailedTransaction, Product, VerifiedTransaction } from '@/domain/records/product';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { useConnectionHub } from '@/realtime/useSignalRHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { storePlatform } from '@/services/storePlatform';
import { followBalance, getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { SoundId, Sounds } from '@/ui/Sounds';
import { showToastModal, ToastIconType } from '@/ui/showToastModal';
import { useScreenFocused } from '@/ui/useScreenFocused';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { phoneShop } from './purchases/phoneShop';
import { isSoldInShop } from './purchases/products';
import { useActivePurchase } from './tokenShop/useActivePurchase';
import { useOffer } from './tokenShop/useOffer';

const log = new ZbqLogger('IapModal');

const textOf = (key: ServerTextKey) => appStore.get(serverTextDictAtom)[key];

const showError = (message?: string | null) =>
  showToastModal({
    iconType: ToastIconType.Error,
    color: MyColors.red,
    message: message || textOf(ServerTextKey.PURCHASE_ERROR_TEXT),
    timeoutInMs: 6000,
  });

type Bought = Pick<VerifiedTransaction, 'productType' | 'quantity'> & { productName?: string };

function successText({ productType, quantity, productName }: Bought) {
  if (productType === ProductTypeLocal.Currency && quantity) {
    return fillText(textOf(ServerTextKey.YOU_GOT_TOKENS), quantity);
  }
  if (productType === ProductTypeLocal.Prize && productName) {
    return fillText(textOf(ServerTextKey.YOU_GOT_PRODUCT), productName);
  }
  return textOf(ServerTextKey.SUCCESSFUL_PURCHASE);
}

export function useIAPScreen(params: IAPScreenParams) {
  const { tokenFee, courseAggregateView } = params;
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const [purchase, setPurchase] = useAtom(successfulPurchaseAtom, { store: appStore });
  const { offer, show, fail, startOver } = useOffer(params);
  const { active, verifying, begin, complete, end } = useActivePurchase();
  const { playSound } = useSoundPlayer();
  const isFocused = useScreenFocused();

  const celebrate = (bought: Bought) => {
    void playSound(Sounds[SoundId.ClaimReward]);
    showToastModal({
      iconType: ToastIconType.Success,
      color: MyColors.green,
      message: successText(bought),
      timeoutInMs: 4000,
    });
  };

  const finishFree = useEffectEvent((transaction: VerifiedTransaction) => {
    if (transaction.transactionType !== ProductTransactionTypeEnum.Free) return;
    const product = verifying.current;
    followBalance();
    askForProducts();
    celebrate(transaction);
    if (product && product === verifying.current && !isSoldInShop(product)) complete(product);
  });
  const refuse = useEffectEvent(({ transaction, error }: FailedTransaction) => {
    if (transaction?.transactionStatus !== PendingProductTransactionStatusLocal.Pending) end();
    showError(error?.message);
  });
  const showProducts = useEffectEvent(show);
  const showNoProducts = useEffectEvent(() => fail());

  const { hubRef } = useConnectionHub({
    subscriptionMethod: 'focus',
    subscriptions: {
      [ConnectionHubEventType.broadcastCallerHubConnected]: () => askForProducts(),
      [ConnectionHubEventType.broadcastSuccessfulGetProducts]: (products) => void showProducts(products),
      [ConnectionHubEventType.broadcastFailedGetProducts]: () => showNoProducts(),
      [ConnectionHubEventType.broadcastSuccessfulTransaction]: (transaction) => finishFree(transaction),
      [ConnectionHubEventType.broadcastFailedTransaction]: (failure) => refuse(failure),
    },
  });
  const askForProducts = () => {
    hubRef.current
      ?.clientGetProducts()
      .catch((error) => log.error('asking for products failed', errorRecord(error)));
  };

  const enter = useEffectEvent(() => {
    // Each new connection asks by itself.
    if (hubRef.current?.hubConnection.state === HubConnectionState.Connected) askForProducts();
    void trackEvent(AnalyticEventName.InAppPurchase_OpenModal);
    void getUserDataState();
  });
  useEffect(() => enter(), []);

  /** With a purchase left in the atom, the screen behind goes on with what the player lacked tokens for. */
  const isPurchaseLeft = useRef(false);
  const leave = () => {
    if (courseAggregateView) {
      navigation.navigate(
        'WatchLiveScreen',
        { courseAggregateView, executeOnPurchaseSuccess: isPurchaseLeft.current },
        { merge: true },
      );
    } else if (navigation.canGoBack()) navigation.goBack();
    else navigation.navigate('ModeSelectScreen');
  };
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (!isPurchaseLeft.current) setPurchase(undefined);
      }),
    [navigation, setPurchase],
  );

  const answer = useEffectEvent((bought: SuccessfulPurchase) => {
    const isAffordable = tokenFee !== undefined && appStore.get(userTokensAtom) > tokenFee;
    if (isAffordable) {
      isPurchaseLeft.current = true;
      leave();
      return;
    }
    // Promotions and their waiting times have changed.
    askForProducts();
    celebrate(bought);
    if (verifying.current?.appStoreProductId === bought.productId) complete(verifying.current);
    setPurchase(undefined);
  });
  // While the shop slides away, leaving would close the screen behind it.
  useEffect(() => {
    if (purchase && isFocused) answer(purchase);
  }, [purchase, isFocused]);

  const claimFree = async ({ id, appStoreProductId }: Product) => {
    const hub = hubRef.current;
    if (!hub) throw new Error('There is no connection');
    await hub.clientSendPendingTransaction({
      productId: id,
      appStoreProductId: appStoreProductId ?? '',
      transactionType: ProductTransactionTypeEnum.Free,
      transactionPlatform: storePlatform(),
    });
  };

  const buy = async (wanted: Product) => {
    if (verifying.current) return;
    // The late end of an earlier try must not pass for the end of this one.
    const product = { ...wanted };
    setPurchase(undefined);
    begin(product);
    const endWith = (message: string) => {
      if (verifying.current !== product) return;
      end();
      showError(message);
    };
    if (!isSoldInShop(product)) {
      const connection = hubRef.current?.hubConnection;
      await claimFree(product).catch((error) => {
        log.error('a free product was not claimed', errorRecord(error));
        followBalance();
        // With the connection the answer was lost, too, and the product may have been credited.
        const isRefused = connection?.state === HubConnectionState.Connected;
        endWith(isRefused ? '' : textOf(ServerTextKey.LONG_PURCHASE_ERROR_TEXT));
      });
      return;
    }
    const outcome = await phoneShop.buy(product.appStoreProductId ?? '');
    if (outcome.status === 'cancelled' && verifying.current === product) end();
    if (outcome.status === 'refused' || outcome.status === 'unverified') endWith(outcome.message);
  };

  const retry = () => {
    startOver();
    askForProducts();
  };
  return { offer, refresh: askForProducts, retry, active, buy, leave };
}
