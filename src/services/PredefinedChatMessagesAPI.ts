import type { PredefinedChatMessage } from '@/domain/records/chat';
import { rest } from './rest';

export const PredefinedChatMessagesAPI = {
  getAll: () => rest.get<PredefinedChatMessage[] | null>('/predefined-chat-messages'),
};
