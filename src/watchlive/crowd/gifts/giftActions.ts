import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { usernameAtom, userTokensAtom } from '@/domain/atoms/user';
import type { ChatGift } from '@/domain/records/chat';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { haptics } from '@/platform/haptics';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { ChatGiftsAPI } from '@/services/ChatGiftsAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { isRefusal } from '@/services/rest';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { pay, tellPaid } from '@/shell/payments';
import { chatGroupOf } from '../../watch/groups';
import { after, type Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';

/** Taps of a hasty finger go on for a moment after the gift is paid for. */
const PAUSE_MS = 1000;

const log = new ZbqLogger('WatchLiveScreenV2');

/** The gifts of the watched course. What is on show stays until there are others. */
export async function loadChatGifts(watch: Watch) {
  const courseId = watch.course?.id;
  if (!courseId) return;
  watch.dispatch({ type: 'SET_isLoadingChatGifts', payload: true });
  let gifts: ChatGift[] | null = null;
  try {
    gifts = (await inTime(ChatGiftsAPI.getActiveChatGifts(courseId))).data;
  } catch (error) {
    log.error(errorRecord(error));
  }
  // The global camera may have moved on.
  if (watch.course?.id !== courseId) return;
  if (gifts) watch.dispatch({ type: 'EVENT_updateChatGifts', payload: gifts });
  watch.dispatch({ type: 'SET_isLoadingChatGifts', payload: false });
}

export function openChatGifts(watch: Watch) {
  watch.dispatch({ type: 'EVENT_openChatGifts' });
  if (!watch.state.chatGifts.length && !watch.state.isLoadingChatGifts) void loadChatGifts(watch);
}

function refused(watch: Watch, gift: ChatGift, errorCode: string | null | undefined) {
  if (errorCode === 'ChatGiftsController-E402') openTokenShop(watch, { fee: gift.tokenCost ?? 0 });
  else if (errorCode === 'ChatGiftsController-E503')
    watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'none' });
  else if (errorCode === 'ChatGiftsController-E409') void loadChatGifts(watch);
}

/** Pays for one gift at a time; everybody sees it through the chat, its sender too. */
export async function sendGift(watch: Watch, gift: ChatGift) {
  const { course, userId } = watch;
  if (watch.state.sendingChatGift) return;
  if (appStore.get(userTokensAtom) < (gift.tokenCost ?? 0)) {
    openTokenShop(watch, { fee: gift.tokenCost ?? 0 });
    return;
  }
  watch.dispatch({ type: 'SET_sendingChatGift', payload: true });
  haptics.tap('rigid');
  const facts = {
    chatGiftId: gift.id,
    chatGiftName: gift.giftName,
    courseId: course?.id,
    giftCost: gift.tokenCost,
    hostId: course?.hostId,
    hostDisplayName: course?.hostDisplayName,
    inGame: Number(watch.state.isInGame),
  };
  try {
    const success = appStore.get(serverTextDictAtom)[ServerTextKey.PURCHASE_SUCCESSFUL];
    const purchase = ChatGiftsAPI.purchaseChatGift({
      chatGiftId: gift.id,
      courseId: course?.id,
      userId,
      username: appStore.get(usernameAtom),
      chatGroupName: chatGroupOf(watch),
    });
    const payment = { what: `gift ${gift.id}`, success, tokenPrice: gift.tokenCost };
    // Everybody saw the first one, and nobody the second press.
    if ((await pay(payment, purchase)) === 'already') tellPaid(success);
    void trackEvent(AnalyticEventName.ChatGift_PurchaseSuccess, facts);
  } catch (error) {
    log.warn('the gift was not sent', errorRecord(error));
    if (isRefusal(error)) {
      const { errorCode } = error.body;
      void trackEvent(AnalyticEventName.ChatGift_PurchaseFail, { ...facts, errorCode });
      refused(watch, gift, errorCode);
    }
  }
  void getUserDataState();
  after(watch, PAUSE_MS, () => watch.dispatch({ type: 'SET_sendingChatGift', payload: false }));
}
