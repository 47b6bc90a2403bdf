import type { ChatGift, PurchaseChatGiftDTO } from '@/domain/records/chat';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const ChatGiftsAPI = {
  getActiveChatGifts: (courseId: string) =>
    rest.list<ChatGift>(`/chat-gifts/active?courseId=${encodeURIString(courseId)}`),
  purchaseChatGift: (body: PurchaseChatGiftDTO) => final.post<unknown>('/chat-gifts/purchase', body),
};
