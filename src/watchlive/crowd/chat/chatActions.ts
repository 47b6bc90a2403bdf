import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDisplayAtom, usernameAtom } from '@/domain/atoms/user';
import { ChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { ChatMessageInBoundDTO, ChatMessageOutBoundView } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { emojiToCodePoint } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { Guid } from '@/realtime/Guid';
import { errorRecord } from '@/services/errorRecord';
import { PredefinedChatMessagesAPI } from '@/services/PredefinedChatMessagesAPI';
import { showToastModal } from '@/ui/showToastModal';
import { callConnectionHub, chatGroupOf } from '../../watch/groups';
import { after, type Watch } from '../../watch/Watch';

const log = new ZbqLogger('WatchLiveScreenV2');
const { RawMsg, PredefinedMsg } = ChatMessageTypeLocal;
/** Who talks faster talks to nobody. */
const SHORTEST_PAUSE_MS = 400;
/** How long Android's keyboard takes to leave. */
const KEYBOARD_LEAVES_MS = 300;

let ownMessages = 0;

type Words =
  | { messageType: typeof RawMsg; rawMessage: string; predefinedChatMessageId: typeof Guid.Empty }
  | { messageType: typeof PredefinedMsg; predefinedChatMessageId: string };

/** Answers whether it was taken; what follows too fast is not. */
function postChatMessage(watch: Watch, words: Words) {
  const now = Date.now();
  if (now - watch.lastChatAt < SHORTEST_PAUSE_MS) return false;
  watch.lastChatAt = now;
  const message = {
    userId: watch.userId,
    username: appStore.get(usernameAtom),
    userDisplay: appStore.get(userDisplayAtom),
    ...words,
  };
  ownMessages += 1;
  const id = `own ${ownMessages}`;
  watch.dispatch({ type: 'EVENT_ownMessage', payload: { ...message, id } });
  void send(watch, id, { ...message, courseId: watch.camera?.courseId ?? '' });
  return true;
}

async function send(watch: Watch, id: string, message: ChatMessageInBoundDTO) {
  const isSent = await callConnectionHub((hub) => hub.clientSendChatMessage(chatGroupOf(watch), message));
  if (!isSent) watch.dispatch({ type: 'EVENT_ownMessageUnsent', payload: id });
}

export function sendTypedMessage(watch: Watch, text: string) {
  const rawMessage = text.trim().replace(/[\r\n]/g, '');
  if (!rawMessage) return;
  const words = { messageType: RawMsg, rawMessage, predefinedChatMessageId: Guid.Empty };
  if (postChatMessage(watch, words)) watch.dispatch({ type: 'SET_messageInput', payload: '' });
}

export const sendPredefinedMessage = (watch: Watch, predefinedChatMessageId: string) =>
  postChatMessage(watch, { messageType: PredefinedMsg, predefinedChatMessageId });

export async function loadPredefinedMessages(watch: Watch) {
  try {
    const { data } = await PredefinedChatMessagesAPI.getAll();
    const payload = [...(data ?? [])].sort((a, b) => (a.displayOrder ?? 0) - (b.displayOrder ?? 0));
    watch.dispatch({ type: 'SET_predefinedChatMessages', payload });
  } catch (error) {
    log.warn('no predefined messages', errorRecord(error));
  }
}

/** Answers whether the message now addresses somebody. */
export function addressPlayer(watch: Watch, username: string) {
  if (username === emojiToCodePoint(appStore.get(usernameAtom))) return false;
  watch.dispatch({ type: 'SET_messageInput', payload: `@${username} ` });
  return true;
}

/** The options of what others typed. */
export function openMessageOptions(watch: Watch, message: ChatMessageOutBoundView) {
  if (message.messageType !== RawMsg || message.userId === watch.userId) return;
  // A record of its own for each opening, so that a late answer closes no later one.
  const open = () => watch.dispatch({ type: 'SET_selectedChatMessageDTO', payload: { ...message } });
  if (device.os === 'android' && watch.state.keyboardVisible) {
    keyboard.dismiss();
    after(watch, KEYBOARD_LEAVES_MS, open);
  } else open();
}

export async function reportMessage(watch: Watch, message: ChatMessageOutBoundView) {
  const group = `WatchCam:${watch.camera?.id ?? ''}`;
  if (!(await callConnectionHub((hub) => hub.clientReportChatMessage(group, message.id)))) return;
  const text = appStore.get(serverTextDictAtom)[ServerTextKey.REPORT_RECEIVED];
  showToastModal({ iconType: 'success', message: text, color: MyColors.green, timeoutInMs: 2000 });
  if (watch.state.selectedChatMessageDTO === message)
    watch.dispatch({ type: 'SET_selectedChatMessageDTO', payload: undefined });
}
