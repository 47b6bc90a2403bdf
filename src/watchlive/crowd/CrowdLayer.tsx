import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { device } from '@/platform/device';
import { keyboard } from '@/platform/keyboard';
import { useWatchState } from '../watch/useWatchState';
import type { Watch } from '../watch/Watch';
import { CrowdPanel, PANEL_HEIGHT } from './CrowdPanel';
import { CHAT_VIEW_HEIGHT, ChatView } from './chat/ChatView';
import { FastLaneOffer } from './fastLane/FastLaneOffer';
import { GiftLayer } from './gifts/GiftLayer';
import { useKeyboardHeight } from './useKeyboardHeight';

const PANEL_MS = 300;
const KEYBOARD_RISE_MS = 325;
const KEYBOARD_FALL_MS = 100;
const GIFTS_ABOVE_CHAT = 15;

type Props = {
  watch: Watch;
  /** What the bottom bar takes of the screen. */
  bottomOffset: number;
};

/** Chat, gifts, predictions and the fast lane's offer, between the picture and the bottom bar. */
export function CrowdLayer({ watch, bottomOffset }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { visibleChatContainer } = useWatchState(watch, 'visibleChatContainer');
  const keyboardHeight = useKeyboardHeight(watch);
  const { height: windowHeight } = useWindowDimensions();
  const isPanelOpen = visibleChatContainer !== 'none';
  const isTyping = keyboardHeight > 0;
  const panelHeight = isPanelOpen ? PANEL_HEIGHT : 0;
  const rise = isTyping ? Math.max(0, keyboardHeight - panelHeight - bottomOffset) : 0;

  const closePanel = () => watch.dispatch({ type: 'EVENT_closeChatOptionContainer' });
  // All of it: phones touch nothing outside of what it lies in.
  const place = useAnimatedStyle(() => {
    const withKeyboard = {
      duration: rise ? (device.os === 'ios' ? KEYBOARD_RISE_MS : 0) : KEYBOARD_FALL_MS,
      easing: Easing.out(Easing.sin),
    };
    // The message field stays above the keyboard when a panel opens under it.
    const panelMotion = isTyping ? withKeyboard : { duration: PANEL_MS, easing: Easing.out(Easing.quad) };
    return {
      transform: [
        { translateY: withTiming(PANEL_HEIGHT - panelHeight, panelMotion) },
        { translateY: withTiming(-rise, withKeyboard) },
      ],
    };
  });

  return (
    <>
      {(isPanelOpen || isTyping) && (
        <Pressable
          accessibilityLabel={texts[ServerTextKey.CLOSE]}
          style={StyleSheet.absoluteFill}
          onPress={isTyping ? keyboard.dismiss : closePanel}
        />
      )}
      <GiftLayer
        watch={watch}
        bottom={bottomOffset + CHAT_VIEW_HEIGHT + GIFTS_ABOVE_CHAT + panelHeight + rise}
        windowHeight={windowHeight}
      />
      <Animated.View style={[styles.block, { bottom: bottomOffset }, place]}>
        <View style={styles.chat}>
          <ChatView watch={watch} />
        </View>
        <View style={styles.panel}>
          <CrowdPanel watch={watch} />
        </View>
      </Animated.View>
      <FastLaneOffer watch={watch} />
    </>
  );
}

const styles = StyleSheet.create({
  block: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: CHAT_VIEW_HEIGHT + PANEL_HEIGHT,
    pointerEvents: 'box-none',
  },
  chat: { height: CHAT_VIEW_HEIGHT },
  panel: { height: PANEL_HEIGHT },
});
