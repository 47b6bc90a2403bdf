import type { UserChatBanDto } from '@/domain/records/chat';
import { rest } from './rest';

export const UserChatBanAPI = {
  banUser: (userChatBanDto: UserChatBanDto) =>
    rest.repeatable.post<unknown>('/user-chat-ban', userChatBanDto),
};
