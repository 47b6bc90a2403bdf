import { memo } from 'react';
import { Image, Pressable, ScrollView, StyleSheet } from 'react-native';
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated';
import { PredefinedChatMessageTypeLocal } from '@/domain/LocalEnums';
import type { PredefinedChatMessage } from '@/domain/records/chat';
import { MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

export const PREDEFINED_MESSAGE_LIST_HEIGHT = 55;
const SLIDE_MS = 200;

type Props = {
  predefinedChatMessages: readonly PredefinedChatMessage[];
  onChatMessagePressed: (id: string) => void;
};

/** Words and pictures to say with one tap. */
export const PredefinedMessageList = memo(function PredefinedMessageList({
  predefinedChatMessages,
  onChatMessagePressed,
}: Props) {
  return (
    <Animated.View
      entering={SlideInDown.duration(SLIDE_MS)}
      exiting={SlideOutDown.duration(SLIDE_MS)}
      style={styles.strip}
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={styles.pills}
      >
        {predefinedChatMessages.map(({ id, type, message, url }) => (
          <Pressable
            key={id}
            accessibilityRole="button"
            onPress={() => onChatMessagePressed(id)}
            style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
          >
            {type === PredefinedChatMessageTypeLocal.Image && !!url && (
              <Image source={{ uri: url }} resizeMode="contain" style={styles.picture} />
            )}
            {type === PredefinedChatMessageTypeLocal.Text && <MyText style={styles.text}>{message}</MyText>}
          </Pressable>
        ))}
      </ScrollView>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  strip: { height: PREDEFINED_MESSAGE_LIST_HEIGHT },
  pills: { alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  pill: {
    height: 40,
    minWidth: 44,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.35)',
  },
  pressed: { backgroundColor: MyColors.green },
  picture: { height: '90%', minWidth: 30 },
  text: { color: MyColors.white, fontSize: 15 },
});
