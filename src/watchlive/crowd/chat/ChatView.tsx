import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { type FlatList, Pressable, StyleSheet, type TextInput, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { usernameAtom, userRolesAtom } from '@/domain/atoms/user';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { lowerCase } from '@/domain/utils/text';
import { keyboard } from '@/platform/keyboard';
import { MyText } from '@/ui/MyText';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useWatchState } from '../../watch/useWatchState';
import type { Watch } from '../../watch/Watch';
import { PriorityQueueResponsesEnum } from '../crowdReducer';
import { canOfferFastLane } from '../fastLane/fastLaneRules';
import { openChatGifts } from '../gifts/giftActions';
import { AutomatedMessageRow } from './AutomatedMessageRow';
import { ChatInputRow, INPUT_ROW_HEIGHT } from './ChatInputRow';
import { ChatMessageList } from './ChatMessageList';
import { ChatOptionsBottomModal } from './ChatOptionsBottomModal';
import {
  addressPlayer,
  loadPredefinedMessages,
  openMessageOptions,
  reportMessage,
  sendPredefinedMessage,
  sendTypedMessage,
} from './chatActions';
import { CHAT_MESSAGES_BUFFER_MAX_SIZE } from './chatFlow';
import { PredefinedMessageList } from './PredefinedMessageList';

const MESSAGES_HEIGHT = 190;
export const CHAT_VIEW_HEIGHT = MESSAGES_HEIGHT + INPUT_ROW_HEIGHT;
/** Who has scrolled up further than this reads, and is not disturbed by new messages. */
const READING_DISTANCE = 50;

export function ChatView({ watch }: { watch: Watch }) {
  const input = useRef<TextInput>(null);
  const { predefinedVisible, predefinedChatMessages } = useWatchState(
    watch,
    'predefinedVisible',
    'predefinedChatMessages',
  );
  useEffect(() => void loadPredefinedMessages(watch), [watch]);
  const sayPredefined = useCallback((id: string) => sendPredefinedMessage(watch, id), [watch]);
  return (
    <LinearGradient colors={['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.6)']} style={styles.view}>
      <View style={styles.messages}>
        <Messages watch={watch} input={input} />
        <Announcements watch={watch} />
        {predefinedVisible && (
          <PredefinedMessageList
            predefinedChatMessages={predefinedChatMessages}
            onChatMessagePressed={sayPredefined}
          />
        )}
      </View>
      <InputRow watch={watch} input={input} />
      <Options watch={watch} />
    </LinearGradient>
  );
}

type PartProps = { watch: Watch; input: React.RefObject<TextInput | null> };

function Messages({ watch, input }: PartProps) {
  const list = useRef<FlatList<ChatMessageOutBoundView>>(null);
  /** From the newest message. */
  const distance = useRef(0);
  const state = useWatchState(
    watch,
    'chatMessagesToRender',
    'newChatMessagesBuffer',
    'unsentIds',
    'predefinedChatMessages',
  );
  const texts = useAtomValue(serverTextDictAtom);
  const act = useMemo(() => {
    const showNew = () => {
      watch.dispatch({ type: 'EVENT_scrollToNewChatMessages' });
      list.current?.scrollToOffset({ offset: 0, animated: true });
    };
    return {
      showNew,
      scroll(to: number) {
        distance.current = to;
        const { isReadingBack, newChatMessagesBuffer } = watch.state;
        const reads = to > READING_DISTANCE;
        if (reads !== isReadingBack) watch.dispatch({ type: 'SET_isReadingBack', payload: reads });
        if (to <= 0 && newChatMessagesBuffer.length) showNew();
      },
      openProfile(payload: string) {
        keyboard.dismiss();
        watch.dispatch({ type: 'SET_viewingProfileUserId', payload });
      },
      openOptions: (message: ChatMessageOutBoundView) => openMessageOptions(watch, message),
      reply(username: string) {
        if (!addressPlayer(watch, username)) return;
        // Android's Back closes the keyboard and leaves the field its focus, which then brings none.
        if (!watch.state.keyboardVisible) keyboard.dismiss();
        input.current?.focus();
      },
    };
  }, [watch, input]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever doesn't read older ones follows each new one
  useEffect(() => {
    const isFollowing = distance.current > 0 && !watch.state.isReadingBack;
    if (isFollowing) list.current?.scrollToOffset({ offset: 0, animated: true });
  }, [watch, state.chatMessagesToRender]);
  const unread = state.newChatMessagesBuffer.length;
  const count = unread === CHAT_MESSAGES_BUFFER_MAX_SIZE ? `${unread}+` : unread;
  return (
    <View style={styles.list}>
      <ChatMessageList
        ref={list}
        chatMessagesToRender={state.chatMessagesToRender}
        unsentIds={state.unsentIds}
        predefinedChatMessages={state.predefinedChatMessages}
        username={useAtomValue(usernameAtom)}
        onScroll={act.scroll}
        onChatUsernamePressed={act.openProfile}
        onChatMessagePressed={act.openOptions}
        onMessageReplayPressed={act.reply}
        serverTextDict={texts}
      />
      {unread > 0 && (
        <Pressable accessibilityRole="button" hitSlop={8} onPress={act.showNew} style={styles.unread}>
          <MyText style={styles.unreadText}>
            {`${count} ${lowerCase(texts[unread > 1 ? ServerTextKey.NEW_MESSAGES : ServerTextKey.NEW_MESSAGE])}`}
          </MyText>
        </Pressable>
      )}
    </View>
  );
}

function Announcements({ watch }: { watch: Watch }) {
  const { automatedQueue } = useWatchState(watch, 'automatedQueue');
  const finish = useCallback(
    (payload: string) => watch.dispatch({ type: 'EVENT_removeAutomatedMessage', payload }),
    [watch],
  );
  return <AutomatedMessageRow chatMessageView={automatedQueue[0]} onAnimationFinished={finish} />;
}

function InputRow({ watch, input }: PartProps) {
  const state = useWatchState(
    watch,
    'messageInput',
    'keyboardVisible',
    'visibleChatContainer',
    'predictionEnabled',
    'priorityQueueResponse',
    'isInGame',
    'courseAggregateView',
    'playingStatus',
    'inPriorityQueue',
    'prioModalVisible',
    'shouldPromptExit',
    'prioLoading',
  );
  const { visibleChatContainer: panel, predictionEnabled } = state;
  const isResting = !state.keyboardVisible;
  const hasDeclined = state.priorityQueueResponse === PriorityQueueResponsesEnum.Declined;
  const closeArrow = isResting && panel !== 'none';
  const chatGifts = isResting && panel !== 'gifts' && !!state.courseAggregateView?.course.hasLiveHost;
  const prediction = isResting && panel !== 'prediction' && predictionEnabled;
  const prio = isResting && hasDeclined && canOfferFastLane(state);
  const addons = useMemo(
    () => ({ closeArrow, predefinedMessages: isResting, chatGifts, prediction, prio }),
    [closeArrow, isResting, chatGifts, prediction, prio],
  );
  const act = useMemo(
    () => ({
      write: (payload: string) => watch.dispatch({ type: 'SET_messageInput', payload }),
      send: (text: string) => sendTypedMessage(watch, text),
      close: () => watch.dispatch({ type: 'EVENT_closeChatOptionContainer' }),
      togglePredefined: () => watch.dispatch({ type: 'EVENT_togglePredefinedVisible' }),
      openGifts: () => openChatGifts(watch),
      openPredictions: () => watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'prediction' }),
      openPriority: () => watch.dispatch({ type: 'SET_prioModalVisible', payload: true }),
    }),
    [watch],
  );
  return (
    <ChatInputRow
      ref={input}
      visibleInputRowAddons={addons}
      messageInput={state.messageInput}
      onInputChange={act.write}
      sendChatMessage={act.send}
      onPressDownArrow={act.close}
      onPressPredefinedMessages={act.togglePredefined}
      onPressChatGiftButton={act.openGifts}
      onPressPredictionButton={act.openPredictions}
      openPriority={act.openPriority}
      callerPosition={state.playingStatus?.callerPosition}
      serverTextDict={useAtomValue(serverTextDictAtom)}
    />
  );
}

function Options({ watch }: { watch: Watch }) {
  const { selectedChatMessageDTO } = useWatchState(watch, 'selectedChatMessageDTO');
  const report = useOneAtATime();
  return (
    <ChatOptionsBottomModal
      message={selectedChatMessageDTO}
      isReporting={report.isRunning}
      onReport={(message) => void report.run(() => reportMessage(watch, message))}
      onClose={() => watch.dispatch({ type: 'SET_selectedChatMessageDTO', payload: undefined })}
      userRoles={useAtomValue(userRolesAtom)}
      serverTextDict={useAtomValue(serverTextDictAtom)}
    />
  );
}

const styles = StyleSheet.create({
  view: { flex: 1 },
  messages: { height: MESSAGES_HEIGHT },
  list: { flex: 1 },
  unread: {
    position: 'absolute',
    left: 12,
    bottom: 6,
    paddingVertical: 5,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: MyColors.orange,
  },
  unreadText: { color: MyColors.white, fontSize: 13 },
});
