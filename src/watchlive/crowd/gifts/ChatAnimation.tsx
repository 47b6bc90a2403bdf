import { memo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, {
  BounceIn,
  FadeInDown,
  Keyframe,
  LightSpeedInLeft,
  LightSpeedInRight,
  ZoomInEasyDown,
} from 'react-native-reanimated';
import { ChatGiftAnimationPositionLocal, ChatGiftAnimationTypeLocal } from '@/domain/LocalEnums';
import type { ChatGiftMessageView } from '@/domain/records/hubs';
import { getRandomNumber } from '@/domain/utils/numbers';
import { emojiToCodePoint } from '@/domain/utils/text';
import { Lottie, type LottieDocument } from '@/platform/Lottie';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

const { Left, Middle, Right, CenterLarge, Random } = ChatGiftAnimationPositionLocal;
const { GenericB, GenericC, GenericD, Specific } = ChatGiftAnimationTypeLocal;

const SMALL = 100;
const LARGE = 350;
/** The name beneath it. */
const NAME_HEIGHT = 32;
const RISE = new Keyframe({
  0: { opacity: 1, transform: [{ translateY: 0 }] },
  100: { opacity: 0, transform: [{ translateY: -2.5 * SMALL }] },
}).duration(500);

type Props = {
  chatGiftMessageView: ChatGiftMessageView;
  username: string;
  /** Of a gift with an animation of its own, once that is loaded. */
  animation?: LottieDocument;
  onAnimationFailure: () => void;
  userBadgeImage?: string | null;
  userTextEffect?: string | null;
  windowHeight: number;
  /** What the chat beneath leaves of the window. */
  room: number;
};

/** A large gift rises by a third of the window, as far as there is room, and is smaller where it would cover the chat. */
function fitLarge(windowHeight: number, room: number) {
  const size = Math.max(SMALL, Math.min(LARGE, room - NAME_HEIGHT));
  return { size, bottom: Math.min(windowHeight / 3, room - NAME_HEIGHT - size) };
}

function entranceOf(type: ChatGiftAnimationTypeLocal, position: ChatGiftAnimationPositionLocal) {
  if (type === GenericB || type === Specific) return FadeInDown;
  if (type === GenericC) return ZoomInEasyDown;
  if (type === GenericD) return position === Right ? LightSpeedInRight : LightSpeedInLeft;
  return BounceIn;
}

/** A gift over the green, with the name of who sent it. */
export const ChatAnimation = memo(function ChatAnimation({
  chatGiftMessageView: gift,
  username,
  animation,
  onAnimationFailure,
  userBadgeImage,
  userTextEffect,
  windowHeight,
  room,
}: Props) {
  const { animationPosition, animationType, animationUrl, imgUrl } = gift;
  // Once for each gift: drawing again must not move it.
  const [position] = useState(() =>
    animationPosition === Random
      ? ([Left, Middle, Right, CenterLarge][getRandomNumber(0, 3)] ?? Left)
      : animationPosition,
  );
  const isOwnAnimation = animationType === Specific && !!animationUrl;
  if (isOwnAnimation && !animation) return null;
  const isLarge = position === CenterLarge;
  const { size, bottom } = isLarge ? fitLarge(windowHeight, room) : { size: SMALL, bottom: 0 };
  return (
    <Animated.View
      entering={entranceOf(animationType, position)}
      exiting={isLarge ? undefined : RISE}
      style={[styles.gift, placeOf(position), { bottom }]}
    >
      {animation ? (
        <Lottie
          source={animation}
          autoPlay
          loop={false}
          style={{ width: size, height: size }}
          onAnimationFailure={onAnimationFailure}
        />
      ) : (
        !!imgUrl && <Image source={{ uri: imgUrl }} resizeMode="contain" style={styles.picture} />
      )}
      <View style={styles.pill}>
        <UsernameDisplay
          isSnug
          width={180}
          username={emojiToCodePoint(username)}
          badgeImageUrl={userBadgeImage}
          textEffectType={userTextEffect}
          fontSize={19}
          fontFamily="Overpass-Bold"
          paddingRight={5}
          height={20}
        />
      </View>
    </Animated.View>
  );
});

function placeOf(position: ChatGiftAnimationPositionLocal) {
  if (position === Middle || position === CenterLarge) return styles.middle;
  if (position === Right) return styles.right;
  return position === Left ? styles.left : undefined;
}

const styles = StyleSheet.create({
  gift: { position: 'absolute', alignItems: 'center', gap: 4 },
  left: { left: 15 },
  middle: { alignSelf: 'center' },
  right: { right: 15 },
  picture: { width: 50, height: 50 },
  pill: {
    alignItems: 'center',
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
