import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { ChatMessageOutBoundView } from '@/domain/records/hubs';
import { MyColors } from '@/domain/Theme';
import { emojiToCodePoint } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

const AWAY = -500;
const IN_MS = 300;
const REST_MS = 4000;
const OUT_MS = 150;

type Props = { chatMessageView?: ChatMessageOutBoundView; onAnimationFinished: (id: string) => void };

/** An announcement slides by. */
export function AutomatedMessageRow({ chatMessageView, onAnimationFinished }: Props) {
  const x = useSharedValue(AWAY);
  const id = chatMessageView?.id;
  const finished = useEffectEvent(() => id !== undefined && onAnimationFinished(id));
  useEffect(() => {
    if (id === undefined) return;
    x.value = AWAY;
    x.value = withTiming(0, { duration: IN_MS });
    const leaving = setTimeout(() => {
      x.value = withTiming(AWAY, { duration: OUT_MS });
    }, IN_MS + REST_MS);
    const ending = setTimeout(() => finished(), IN_MS + REST_MS + OUT_MS);
    return () => {
      clearTimeout(leaving);
      clearTimeout(ending);
    };
  }, [id, x]);

  const place = useAnimatedStyle(() => ({ transform: [{ translateX: x.value }] }));
  if (!chatMessageView) return null;
  return (
    <Animated.View style={[styles.line, place]}>
      <Ionicons name="megaphone" size={18} color="#FECE00" />
      <MyText style={styles.text}>{emojiToCodePoint(chatMessageView.rawMessage)}</MyText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12, minHeight: 26 },
  text: { flexShrink: 1, color: MyColors.white, fontSize: 15 },
});
