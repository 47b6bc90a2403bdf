import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import GiftBoxIcon from '@/artwork/GiftBoxIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { ChatMessageTypeLocal, PredefinedChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { PredefinedChatMessage } from '@/domain/records/chat';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { emojiToCodePoint, lowerCase } from '@/domain/utils/text';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { mentionOf } from './mentionOf';

const LONG_PRESS_MS = 200;

type Props = {
  chatMessageView: ChatMessageOutBoundView;
  /** Nobody else has got it. */
  isUnsent: boolean;
  /** What a predefined message stands for, if that is known. */
  predefinedMessage?: PredefinedChatMessage;
  /** The viewer's, as names are shown. */
  currentUsername: string;
  width: number;
  onPressUsername: (userId: string) => void;
  onPressMessage: (message: ChatMessageOutBoundView) => void;
  onMessageReply: (username: string) => void;
  serverTextDict: ServerTextDict;
};

export const ChatMessageRow = memo(function ChatMessageRow({
  chatMessageView: message,
  isUnsent,
  predefinedMessage,
  currentUsername,
  width,
  onPressUsername,
  onPressMessage,
  onMessageReply,
  serverTextDict,
}: Props) {
  const { messageType, userId } = message;
  const { badgeImageUrl, textEffectType } = looksOf(message.userDisplay);
  const username = emojiToCodePoint(message.username) ?? '';
  const hold = { delayLongPress: LONG_PRESS_MS, onLongPress: () => onPressMessage(message) };
  const answer = {
    ...hold,
    onPress: username === currentUsername ? undefined : () => onMessageReply(username),
  };
  if (messageType === ChatMessageTypeLocal.GiftMsg) {
    return (
      <Pressable {...answer}>
        <GiftLine message={message} username={username} sent={serverTextDict[ServerTextKey.SENT]} />
      </Pressable>
    );
  }
  return (
    <View style={[styles.row, isUnsent && styles.unsent]}>
      {isUnsent && <Ionicons name="alert-circle" size={18} color={MyColors.warning} />}
      <Pressable accessibilityRole="button" {...hold} onPress={() => onPressUsername(userId)}>
        <UsernameDisplay
          isSnug
          width={Math.floor(0.7 * width)}
          username={username}
          badgeImageUrl={badgeImageUrl}
          textEffectType={textEffectType}
          fontSize={16}
          fontFamily="Overpass-Bold"
          height={17}
        />
      </Pressable>
      <Pressable {...answer} style={styles.message}>
        <Words message={message} predefined={predefinedMessage} currentUsername={currentUsername} />
      </Pressable>
    </View>
  );
});

function GiftLine({
  message,
  username,
  sent,
}: {
  message: ChatMessageOutBoundView;
  username: string;
  sent: string;
}) {
  const { userDisplay, chatGiftMessage: gift } = message;
  const badge = userDisplay?.badge?.imageUrl;
  return (
    <View style={[styles.row, styles.gift]}>
      <GiftBoxIcon width={18} height={18} />
      <MyText numberOfLines={1} style={[styles.text, styles.sender]}>
        {username}
      </MyText>
      {!!badge && <Image source={{ uri: badge }} resizeMode="contain" style={styles.badge} />}
      <MyText numberOfLines={1} style={[styles.text, styles.present]}>
        {`${lowerCase(sent)} ${gift?.giftName ?? ''}`}
      </MyText>
      {!!gift?.imgUrl && (
        <Image source={{ uri: gift.imgUrl }} resizeMode="contain" style={styles.giftPicture} />
      )}
    </View>
  );
}

function Words({
  message: { messageType, rawMessage, username },
  predefined,
  currentUsername,
}: {
  message: ChatMessageOutBoundView;
  predefined?: PredefinedChatMessage;
  currentUsername: string;
}) {
  if (messageType === ChatMessageTypeLocal.PredefinedMsg) {
    if (predefined?.type === PredefinedChatMessageTypeLocal.Image && predefined.url)
      return <Image source={{ uri: predefined.url }} resizeMode="contain" style={styles.picture} />;
    return predefined?.type === PredefinedChatMessageTypeLocal.Text ? (
      <MyText style={styles.text}>{predefined.message}</MyText>
    ) : null;
  }
  if (messageType !== ChatMessageTypeLocal.RawMsg) return null;
  const answer = username ? mentionOf(rawMessage, currentUsername) : undefined;
  if (answer === undefined) return <MyText style={styles.text}>{rawMessage}</MyText>;
  return (
    <MyText style={styles.text}>
      <MyText style={styles.mention}>{`@${currentUsername} `}</MyText>
      {answer}
    </MyText>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 1 },
  unsent: { opacity: 0.6 },
  gift: { flexWrap: 'nowrap' },
  message: { flexGrow: 1, flexShrink: 1 },
  // Some greens are as light as the letters.
  text: {
    color: MyColors.white,
    fontSize: 15,
    lineHeight: 19,
    textShadowColor: 'rgba(0, 0, 0, 0.75)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  mention: { color: MyColors.orange, fontSize: 15 },
  sender: { color: 'rgba(255, 255, 255, 0.7)', flexShrink: 1 },
  // A long name makes room for the gift, not the other way round.
  present: { flexShrink: 0, maxWidth: '60%' },
  badge: { width: 20, height: 20 },
  picture: { width: 30, height: 30 },
  giftPicture: { width: 21, height: 21 },
});
