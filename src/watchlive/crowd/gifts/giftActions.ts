import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { usernameAtom, userTokensAtom } from '@/domain/atoms/user';
import type { ChatGift } from '@/domain/records/chat';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { haptics } from '@/platform/haptics';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { ChatGiftsAPI } from '@/services/ChatGiftsAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { isRefusal } from '@/services/rest';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { type Evidence, learnCount } from '@/shell/evidence';
import { pay, tellPaid, UnconfirmedPayment } from '@/shell/payments';
import { showToastModal } from '@/ui/showToastModal';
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

/** The player's own gifts that the chat has shown, by their messages. */
const shownGifts = new Map<string, Set<string>>();
const nameOf = (userId: string, giftId: string) => `gift ${giftId} of ${userId}`;

export function noteOwnGifts(userId: string, messages: readonly ChatMessageOutBoundView[]) {
  for (const { id, chatGiftMessage, userId: sender } of messages) {
    if (!chatGiftMessage || sender !== userId) continue;
    const name = nameOf(userId, chatGiftMessage.id);
    shownGifts.set(name, new Set(shownGifts.get(name)).add(id));
  }
}

function shownInChat(userId: string, giftId: string): Evidence {
  const name = nameOf(userId, giftId);
  const count = () => shownGifts.get(name)?.size ?? 0;
  learnCount(name, count());
  return { name, count: async () => count() };
}

/** Pays for each kind of gift one at a time; everybody sees it through the chat, its sender too. */
export async function sendGift(watch: Watch, gift: ChatGift) {
  const { course, userId } = watch;
  const { id, tokenCost } = gift;
  if (watch.state.sendingChatGift.includes(id)) return;
  if (appStore.get(userTokensAtom) < (tokenCost ?? 0)) {
    openTokenShop(watch, { fee: tokenCost ?? 0 });
    return;
  }
  const setSending = (isSending: boolean) => {
    const others = watch.state.sendingChatGift.filter((one) => one !== id);
    watch.dispatch({ type: 'SET_sendingChatGift', payload: isSending ? [...others, id] : others });
  };
  setSending(true);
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
  try {
    const request = ChatGiftsAPI.purchaseChatGift({
      chatGiftId: id,
      courseId: course?.id,
      userId,
      username: appStore.get(usernameAtom),
      chatGroupName: chatGroupOf(watch),
    });
    const success = appStore.get(serverTextDictAtom)[ServerTextKey.PURCHASE_SUCCESSFUL];
    const purchase = { what: `gift ${id}`, success, tokens: tokenCost, evidence: shownInChat(userId, id) };
    // Everybody saw the first one, and nobody the second press.
    if ((await pay(purchase, request)) === 'already') tellPaid(success);
    void trackEvent(AnalyticEventName.ChatGift_PurchaseSuccess, facts);
  } catch (error) {
    log.warn('the gift was not sent', errorRecord(error));
    if (error instanceof UnconfirmedPayment) {
      const { message } = error;
      showToastModal({ iconType: 'warning', message, color: MyColors.gray, timeoutInMs: 6000 });
    } else if (isRefusal(error)) {
      const { errorCode } = error.body;
      void trackEvent(AnalyticEventName.ChatGift_PurchaseFail, { ...facts, errorCode });
      refused(watch, gift, errorCode);
    }
    void getUserDataState();
  }
  after(watch, PAUSE_MS, () => setSending(false));
}
