import type { PredefinedChatMessage } from '@/domain/records/chat';
import { rest } from './rest';

export const PredefinedChatMessagesAPI = {
  getAll: () => rest.list<PredefinedChatMessage>('/predefined-chat-messages'),
};
