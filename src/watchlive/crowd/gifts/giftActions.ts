import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { usernameAtom, userTokensAtom } from '@/domain/atoms/user';
import type { ChatGift } from '@/domain/records/chat';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { haptics } from '@/platform/haptics';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { ChatGiftsAPI } from '@/services/ChatGiftsAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { beginChange } from '@/services/justTold';
import { isPlainRefusal, isRefusal } from '@/services/rest';
import { followBalance } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { showToastModal } from '@/ui/showToastModal';
import { chatGroupOf } from '../../watch/groups';
import type { Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';

/** Taps of a hasty finger go on for a moment after the gift is paid for. */
const PAUSE_MS = 1000;

const log = new ZbqLogger('WatchLiveScreenV2');

/** Ids of the gifts that are on their way, also from an earlier visit: who comes back must not pay again. */
export const sendingGiftsAtom = perPlayerAtom<readonly string[]>([]);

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

/** Pays for each kind of gift one at a time; everybody sees it through the chat, its sender too. */
export async function sendGift(watch: Watch, gift: ChatGift) {
  const { course, userId } = watch;
  const { id, tokenCost } = gift;
  if (appStore.get(sendingGiftsAtom).includes(id)) return;
  if (appStore.get(userTokensAtom) < (tokenCost ?? 0)) {
    openTokenShop(watch, { fee: tokenCost ?? 0 });
    return;
  }
  appStore.set(sendingGiftsAtom, (sending) => [...sending, id]);
  haptics.tap('rigid');
  const facts = {
    chatGiftId: id,
    chatGiftName: gift.giftName,
    courseId: course?.id,
    giftCost: tokenCost,
    hostId: course?.hostId,
    hostDisplayName: course?.hostDisplayName,
    inGame: Number(watch.state.isInGame),
  };
  const tellBalance = beginChange();
  try {
    const purchase = ChatGiftsAPI.purchaseChatGift({
      chatGiftId: id,
      courseId: course?.id,
      userId,
      username: appStore.get(usernameAtom),
      chatGroupName: chatGroupOf(watch),
    });
    // Of one without an answer nobody knows, and the player decides whether to send another.
    await purchase.settle(async () => false, { trustsFirstLook: true });
    tellBalance({ tokens: -(tokenCost ?? 0) });
    void trackEvent(AnalyticEventName.ChatGift_PurchaseSuccess, facts);
  } catch (error) {
    log.warn('the gift was not sent', errorRecord(error));
    const errorCode = isRefusal(error) ? error.body.errorCode : undefined;
    if (isRefusal(error)) void trackEvent(AnalyticEventName.ChatGift_PurchaseFail, { ...facts, errorCode });
    if (errorCode || isPlainRefusal(error)) refused(watch, gift, errorCode);
    else {
      const message = appStore.get(serverTextDictAtom)[ServerTextKey.LONG_PURCHASE_ERROR_TEXT];
      showToastModal({ iconType: 'warning', message, color: MyColors.gray, timeoutInMs: 6000 });
    }
    followBalance();
  }
  await timeout(PAUSE_MS);
  appStore.set(sendingGiftsAtom, (sending) => sending.filter((one) => one !== id));
}
