import { FlashList } from '@shopify/flash-list';
import { Image, Pressable, TouchableOpacity } from 'react-native';
import Animated from 'react-native-reanimated';

export const AnimatedImage = Animated.createAnimatedComponent(Image);
export const AnimatedFlashList = Animated.createAnimatedComponent(FlashList);
export const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
export const AnimatedTouchableOpacity = Animated.createAnimatedComponent(TouchableOpacity);
