import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ChatGiftAnimationPositionLocal, ChatGiftAnimationTypeLocal } from '@/domain/LocalEnums';
import type { ChatGiftMessageView, ChatMessageOutBoundView } from '@/domain/records/hubs';
import { crashReports } from '@/platform/crashReports';
import type { LottieDocument } from '@/platform/Lottie';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { looksOf } from '@/ui/looksOf';
import type { AnimationQueueItem } from '../chat/chatFlow';
import { ChatAnimation } from './ChatAnimation';

const PLAY_MS = 3000;
const LARGE_PLAY_MS = 4500;
const LONGEST_LOAD_MS = 10_000;
const FAILURE = 'load-chatgiftanimation-error';

type Props = {
  animation: AnimationQueueItem;
  onAnimationFinished: (messageId: string) => void;
  windowHeight: number;
  /** What the chat beneath leaves of the window. */
  room: number;
};

/** Plays one gift; whatever happens to its animation, the next one gets its turn. */
export function ChatAnimationPlayer({ animation, ...props }: Props) {
  const { messageId, originalChatMessage: message } = animation;
  if (!message.chatGiftMessage) return <Skipped messageId={messageId} {...props} />;
  return <Gift key={messageId} message={message} gift={message.chatGiftMessage} {...props} />;
}

function Skipped({ messageId, onAnimationFinished }: Omit<Props, 'animation'> & { messageId: string }) {
  useEffect(() => onAnimationFinished(messageId), [messageId, onAnimationFinished]);
  return null;
}

async function fetchDocument(url: string) {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The animation's address answered ${response.status}`);
  const document = (await response.json()) as LottieDocument | null;
  // Without these the player neither plays nor complains.
  const { layers, w, h, fr, op } = document ?? {};
  const isPlayable = Array.isArray(layers) && [w, h, fr, op].every((value) => Number(value) > 0);
  if (!document || !isPlayable) throw new Error('This is no animation');
  return document;
}

type GiftProps = Omit<Props, 'animation'> & { message: ChatMessageOutBoundView; gift: ChatGiftMessageView };

function Gift({ message, gift, onAnimationFinished, windowHeight, room }: GiftProps) {
  const { animationType, animationUrl, animationPosition } = gift;
  const ownUrl = animationType === ChatGiftAnimationTypeLocal.Specific ? animationUrl : '';
  const [document, setDocument] = useState<LottieDocument>();
  const hasEnded = useRef(false);
  const end = useCallback(() => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    onAnimationFinished(message.id);
  }, [message.id, onAnimationFinished]);
  const fail = useCallback(
    (error: unknown) => {
      if (hasEnded.current) return;
      const { id: giftId, giftName } = gift;
      crashReports.notify(new Error(FAILURE, { cause: errorRecord(error).message }), {
        context: FAILURE,
        metadata: { errorData: { giftId, animationUrl, giftName } },
      });
      end();
    },
    [gift, animationUrl, end],
  );

  const isReady = !ownUrl || !!document;
  const failed = useEffectEvent(fail);
  useEffect(() => {
    if (!ownUrl) return;
    let isWanted = true;
    inTime(fetchDocument(ownUrl), LONGEST_LOAD_MS).then(
      (loaded) => isWanted && setDocument(loaded),
      (error) => isWanted && failed(error),
    );
    return () => {
      isWanted = false;
    };
  }, [ownUrl]);
  useEffect(() => {
    if (!isReady) return;
    const isLarge = animationPosition === ChatGiftAnimationPositionLocal.CenterLarge;
    const timer = setTimeout(end, isLarge ? LARGE_PLAY_MS : PLAY_MS);
    return () => clearTimeout(timer);
  }, [isReady, animationPosition, end]);

  const { badgeImageUrl, textEffectType } = looksOf(message.userDisplay);
  return (
    <ChatAnimation
      chatGiftMessageView={gift}
      username={message.username}
      animation={document}
      onAnimationFailure={() => fail(new Error('The animation could not be played'))}
      userBadgeImage={badgeImageUrl}
      userTextEffect={textEffectType}
      windowHeight={windowHeight}
      room={room}
    />
  );
}
