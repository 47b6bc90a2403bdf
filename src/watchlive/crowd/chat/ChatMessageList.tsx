import { memo, type Ref, useCallback, useMemo } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
} from 'react-native';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { PredefinedChatMessage } from '@/domain/records/chat';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { emojiToCodePoint } from '@/domain/utils/text';
import { ChatMessageRow } from './ChatMessageRow';

const MARGIN = 12;

type Props = {
  ref?: Ref<FlatList<ChatMessageOutBoundView>>;
  /** Oldest first. */
  chatMessagesToRender: readonly ChatMessageOutBoundView[];
  unsentIds: readonly string[];
  predefinedChatMessages: readonly PredefinedChatMessage[];
  username: string;
  /** Told how far the reader has scrolled up from the newest message. */
  onScroll: (distance: number) => void;
  onChatUsernamePressed: (userId: string) => void;
  onChatMessagePressed: (message: ChatMessageOutBoundView) => void;
  onMessageReplayPressed: (username: string) => void;
  serverTextDict: ServerTextDict;
};

/** Drawn from its foot, where the newest message stands: what comes and goes moves no reader. */
export const ChatMessageList = memo(function ChatMessageList({
  ref,
  chatMessagesToRender,
  unsentIds,
  predefinedChatMessages,
  username,
  onScroll,
  onChatUsernamePressed,
  onChatMessagePressed,
  onMessageReplayPressed,
  serverTextDict,
}: Props) {
  const { width } = useWindowDimensions();
  const newestFirst = useMemo(() => [...chatMessagesToRender].reverse(), [chatMessagesToRender]);
  const currentUsername = emojiToCodePoint(username);
  const renderItem = useCallback(
    ({ item }: { item: ChatMessageOutBoundView }) => (
      <ChatMessageRow
        chatMessageView={item}
        isUnsent={unsentIds.includes(item.id)}
        predefinedMessage={predefinedChatMessages.find(({ id }) => id === item.predefinedChatMessageId)}
        currentUsername={currentUsername}
        width={width - 2 * MARGIN}
        onPressUsername={onChatUsernamePressed}
        onPressMessage={onChatMessagePressed}
        onMessageReply={onMessageReplayPressed}
        serverTextDict={serverTextDict}
      />
    ),
    [
      unsentIds,
      predefinedChatMessages,
      currentUsername,
      width,
      onChatUsernamePressed,
      onChatMessagePressed,
      onMessageReplayPressed,
      serverTextDict,
    ],
  );
  const scrolled = useCallback(
    ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => onScroll(nativeEvent.contentOffset.y),
    [onScroll],
  );
  return (
    <FlatList
      ref={ref}
      inverted
      data={newestFirst}
      keyExtractor={({ id }) => id}
      renderItem={renderItem}
      onScroll={scrolled}
      initialNumToRender={10}
      windowSize={5}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={styles.messages}
    />
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  messages: { gap: 7, paddingHorizontal: MARGIN, paddingVertical: 6 },
});
