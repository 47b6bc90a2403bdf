/*
 * Shows the event promotions as a full-width carousel and hands the id of a tapped one to
 * `setPromoModal`. It moves on by itself while the screen has the focus and there is more than one
 * item.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';
import { Carousel, type CarouselPanGesture } from 'react-native-reanimated-carousel';
import type { EventPromo } from '@/domain/records/reward';
import { useScreenFocused } from '@/ui/useScreenFocused';

// The screen around it scrolls up and down.
const leaveVerticalPans = (pan: CarouselPanGesture) => {
  // The swipe takes over after 10 points sideways, so a mostly vertical drag is left to the
  // screen. `touchAction` tells a browser the same.
  pan.activeOffsetX([-10, 10]).config.touchAction = 'pan-y';
};

type Props = { eventPromoItems: EventPromo[]; setPromoModal: (id: string) => void; height: number };

/**
 * Thanks to `memo`, a render of the parent reaches the carousel just when a prop changed, so the
 * parent should pass a stable array and callback.
 */
export const EventPromoCarousel = memo(function EventPromoCarousel({
  eventPromoItems,
  setPromoModal,
  height,
}: Props) {
  const { width } = useWindowDimensions();
  const isFocused = useScreenFocused();
  // A single promotion stands still: no loop, no swiping, no autoplay.
  const hasMore = eventPromoItems.length > 1;
  return (
    <Carousel
      data={eventPromoItems}
      keyExtractor={({ id }) => id}
      loop={hasMore}
      scrollEnabled={hasMore}
      autoplay={isFocused && hasMore}
      autoplayInterval={2800}
      style={{ width, height }}
      onConfigurePanGesture={leaveVerticalPans}
      renderItem={({ item }) => (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={item.title ?? undefined}
          style={({ pressed }) => [styles.item, pressed && styles.pressed]}
          onPress={() => setPromoModal(item.id)}
        >
          <Image source={item.promoImageUrl} contentFit="contain" style={{ height }} />
        </Pressable>
      )}
    />
  );
});

const styles = StyleSheet.create({
  item: { flex: 1 },
  pressed: { transform: [{ scale: 0.97 }] },
});
