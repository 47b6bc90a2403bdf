import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChatGiftAnimationPositionLocal } from '@/domain/LocalEnums';
import { keyboard } from '@/platform/keyboard';
import { useWatchState } from '../../watch/useWatchState';
import type { Watch } from '../../watch/Watch';
import { ChatAnimationPlayer } from './ChatAnimationPlayer';

type Props = { watch: Watch; bottom: number; windowHeight: number };

/** The gifts of the crowd, one after another over the picture. */
export function GiftLayer({ watch, bottom, windowHeight }: Props) {
  const { animationQueue } = useWatchState(watch, 'animationQueue');
  const [playing] = animationQueue;
  const message = playing?.originalChatMessage;
  const isOwnLarge =
    message?.userId === watch.userId &&
    message.chatGiftMessage?.animationPosition === ChatGiftAnimationPositionLocal.CenterLarge;
  const ownLargeId = isOwnLarge ? playing?.messageId : undefined;
  useEffect(() => {
    if (!ownLargeId) return;
    watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'none' });
    keyboard.dismiss();
  }, [watch, ownLargeId]);

  const finish = useCallback(
    (payload: string) => watch.dispatch({ type: 'EVENT_removeQueuedAnimation', payload }),
    [watch],
  );
  return (
    <View style={[styles.layer, { bottom }]}>
      {playing && (
        <ChatAnimationPlayer
          animation={playing}
          onAnimationFinished={finish}
          windowHeight={windowHeight}
          room={windowHeight - bottom}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, right: 0, height: 0, pointerEvents: 'none' },
});
