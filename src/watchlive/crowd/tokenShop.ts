import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { ProductTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors } from '@/domain/Theme';
import { showToastModal } from '@/ui/showToastModal';
import type { Watch } from '../watch/Watch';

/** Whose turn comes sooner than this would miss it in the shop. */
const LONGEST_SHOPPING_SECONDS = 90;

type Wish = {
  /** What the player wants to pay. */
  fee: number;
  /** The balance that falls short of it, if the shop is to say by how much. */
  balance?: number;
};

/** Sells tokens to whoever has the time for it. A refusal may come when the player is in the game already. */
export function openTokenShop({ state, hasLeft, isGone }: Watch, { fee, balance = fee }: Wish) {
  if (hasLeft || isGone) return;
  const texts = appStore.get(serverTextDictAtom);
  if (state.isInGame && (state.waitTimeSeconds ?? 0) < LONGEST_SHOPPING_SECONDS) {
    const message = texts[ServerTextKey.IAP_OPEN_STARTING_ROUND_TXT];
    showToastModal({ iconType: 'info', message, color: MyColors.gray, timeoutInMs: 2000 });
    return;
  }
  appStore.set(successfulPurchaseAtom, undefined);
  const missing = fee - balance;
  const unit = texts[missing === 1 ? ServerTextKey.TOKEN : ServerTextKey.TOKENS];
  NavigationService.navigate('IAPScreen', {
    tokenFee: fee,
    extraText: missing > 0 ? fillText(texts[ServerTextKey.NEED_TOKENS_PLAY_TXT], missing, unit) : '',
    productTypeFilter: [ProductTypeLocal.Currency],
    hidePromoProducts: true,
  });
}
