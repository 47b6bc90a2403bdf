/*
 * Shapes for chat gifts, ready-made messages and chat bans.
 */
import type { PredefinedChatMessageType, UserChatBanDtoReason } from '../BackendEnums';
import type { Wire } from './wire';

export type ChatGift = Wire<
  {
    id: string;
    giftName: string;
    imgUrl: string;
    tokenCost: number;
    actionDisplayDescription: string;
    suggested: boolean;
  },
  'id'
>;

/**
 * Course, user and name may be null or undefined, but their keys are not optional: code that
 * builds a purchase has to mention each one, so none is forgotten unnoticed.
 */
export type PurchaseChatGiftDTO = {
  chatGiftId: string;
  courseId: string | null | undefined;
  userId: string | null | undefined;
  username: string | null | undefined;
  chatGroupName: string;
};

export type PredefinedChatMessage = Wire<
  { id: string; type: PredefinedChatMessageType; message: string; url: string; displayOrder: number },
  'id'
>;

export type UserChatBanDto = {
  userId: string;
  banExpire: string;
  reason: UserChatBanDtoReason;
  reasonPlainText: string;
};
