import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import TokensIcon from '@/artwork/TokensIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { ChatGift } from '@/domain/records/chat';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { AnimatedImage } from '@/ui/animatedViews';
import { MyText } from '@/ui/MyText';
import { noteChange } from '@/ui/strayTap';

const SIZE = 50;
const SELECTED_SIZE = 60;

type Props = {
  chatGift: ChatGift;
  selected: boolean;
  onPress: () => void;
  sending: boolean;
  serverTextDict: ServerTextDict;
};

/** The first tap chooses a gift, the second one sends it. */
export function ChatGiftItem({ chatGift, selected, onPress, sending, serverTextDict }: Props) {
  const size = useSharedValue(selected ? SELECTED_SIZE : SIZE);
  useEffect(() => {
    // What is chosen costs tokens with the next tap.
    noteChange();
    size.value = selected
      ? withSpring(SELECTED_SIZE, { mass: 1, damping: 10, stiffness: 200 })
      : withSpring(SIZE, { mass: 1, damping: 20, stiffness: 100 });
  }, [selected, size]);
  const picture = useAnimatedStyle(() => ({ width: size.value, height: size.value }));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${chatGift.giftName ?? ''} ${chatGift.tokenCost ?? 0}`}
      accessibilityState={{ selected, busy: selected && sending }}
      onPress={onPress}
      style={[styles.tile, selected && styles.selected]}
    >
      <View style={styles.room}>
        {!!chatGift.imgUrl && (
          <AnimatedImage source={{ uri: chatGift.imgUrl }} resizeMode="contain" style={picture} />
        )}
      </View>
      <View style={styles.price}>
        <TokensIcon width={14} height={14} />
        <MyText style={styles.text}>{chatGift.tokenCost ?? 0}</MyText>
      </View>
      {!selected && !!chatGift.actionDisplayDescription && (
        <View style={styles.badge}>
          <Ionicons name="game-controller" size={12} color={MyColors.white} />
        </View>
      )}
      <View style={[styles.strip, selected && styles.send]}>
        {selected &&
          (sending ? (
            <ActivityIndicator size={14} color={MyColors.white} />
          ) : (
            <MyText style={styles.text}>{serverTextDict[ServerTextKey.SEND]}</MyText>
          ))}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: '25%',
    alignItems: 'center',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 10,
    overflow: 'hidden',
  },
  selected: { borderColor: MyColors.green, backgroundColor: 'rgba(13, 135, 0, 0.2)' },
  room: { height: 60, alignItems: 'center', justifyContent: 'center' },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 16 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 13 },
  badge: {
    position: 'absolute',
    top: 2,
    left: 6,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.green,
  },
  strip: { alignSelf: 'stretch', height: 20, alignItems: 'center', justifyContent: 'center' },
  send: { backgroundColor: MyColors.green },
});
