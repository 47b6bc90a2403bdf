/*
 * Draws a way to play as a pressable card, with the picture on the left and the title on the
 * right. The title's font size is worked out beforehand from its longest word and the card's
 * width. While `loadingText` is set, a veil with a spinner takes the place of picture, title and
 * host, and the card cannot be pressed.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { hasSquareLetters } from '@/domain/utils/text';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ShadowRectangle } from '@/ui/ShadowRectangle';
import { LiveHostIndicator } from '../parts/LiveHostIndicator';

/**
 * Serves the drawn shape and the picture alike, so both grow together.
 */
const CARD_HEIGHT = 170;
/**
 * The title's part of the width. `titleSize` and the `half` style both use it; if they differed,
 * words would be measured for another column than the one they stand in.
 */
const TITLE_SHARE = 0.48;
const TITLE_SIZE = 60;

/** Phones shrink a title until its lines fit, but would sooner break a long word than shrink it. */
function titleSize(title: string, cardWidth: number) {
  // In ems.
  const widths = title.split(/\s+/).map((word) => word.length * (hasSquareLetters(word) ? 1.05 : 0.65));
  // The longest word decides. On a card 370 wide the column has 177.6, so a word of 11 letters at
  // 0.65 em, 7.15 ems in all, gets a size of about 24.8. A word of two letters would allow 136 and
  // is held at 60. The 1 keeps the divisor above zero for an empty title.
  return Math.min(TITLE_SIZE, (TITLE_SHARE * cardWidth) / Math.max(1, ...widths));
}

type Props = {
  onPress: () => void;
  /**
   * The room for the card, not its own width: the card takes 95 percent of it and the picture 60
   * percent.
   */
  width: number;
  /**
   * May hold line breaks. They part words for the measuring and become spaces in the label that is
   * read aloud.
   */
  title: string;
  imageUrl?: string | null;
  topTintColor?: string;
  gradientColors?: readonly string[];
  shadowColor?: string;
  /** Who plays live there. */
  hostName?: string | null;
  /** While set, the card waits under a veil. */
  loadingText?: string;
  /** Cuts the picture at the card's sides. */
  onlyHorizontalPopOut?: boolean;
  /** Makes room for the host's badge. */
  enablePushDownImage?: boolean;
};

/** One way to play, as a large card whose picture sticks out. */
export const ModeButton = memo(function ModeButton({
  onPress,
  width,
  title,
  imageUrl,
  topTintColor,
  gradientColors,
  shadowColor,
  hostName,
  loadingText,
  onlyHorizontalPopOut = false,
  enablePushDownImage = false,
}: Props) {
  // An empty text counts as not loading.
  const isLoading = !!loadingText;
  const cardWidth = 0.95 * width;
  // `adjustsFontSizeToFit` may still shrink the text further; this size just makes sure that the
  // longest word has room by the estimate.
  const fontSize = titleSize(title, cardWidth);
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={title.replaceAll('\n', ' ')}
      accessibilityState={{ disabled: isLoading, busy: isLoading }}
      disabled={isLoading}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={onPress}
    >
      <ShadowRectangle
        shapeWidth={cardWidth}
        shapeHeight={CARD_HEIGHT}
        rectRadius={8}
        topTintColor={topTintColor}
        gradientColors={gradientColors}
        shadowColor={shadowColor}
      >
        {isLoading ? (
          <View style={styles.veil}>
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.loading}>
              {loadingText}...
            </MyText>
            <MySpinner color={MyColors.white} />
          </View>
        ) : (
          <>
            <View style={[styles.window, onlyHorizontalPopOut && styles.cut]}>
              <Image
                source={imageUrl}
                contentFit="contain"
                style={[
                  styles.picture,
                  { width: 0.6 * width, transform: [{ translateY: enablePushDownImage ? 15 : -15 }] },
                ]}
              />
            </View>
            <View style={styles.half}>
              <MyText
                numberOfLines={2}
                adjustsFontSizeToFit
                allowFontScaling={false}
                style={[styles.title, { fontSize, lineHeight: fontSize + 2 }]}
              >
                {title}
              </MyText>
            </View>
            {!!hostName && (
              <LiveHostIndicator
                isPrimaryCam
                liveHostName={hostName}
                containerStyle={styles.host}
                hostNameTextStyle={styles.hostName}
              />
            )}
          </>
        )}
      </ShadowRectangle>
    </Pressable>
  );
});

/**
 * `veil`, `window` and `half` all end 8 above the bottom, where the drawn card leaves its shadow's
 * room. `cut` comes after `window` in the style list and so replaces that 8 with -40: a picture
 * pushed down by 15 reaches to 185 and would otherwise lose its lower edge to the clipping.
 */
const styles = StyleSheet.create({
  // The drawn card leaves more room on its right.
  card: { marginLeft: 8 },
  pressed: { transform: [{ translateY: 3 }, { scale: 0.98 }] },
  veil: {
    position: 'absolute',
    top: 0,
    right: 4,
    bottom: 8,
    left: 4,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  loading: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 40, paddingHorizontal: 20 },
  window: { position: 'absolute', top: 0, right: 4, bottom: 8, left: 4, pointerEvents: 'none' },
  // Only at the sides.
  cut: { bottom: -40, overflow: 'hidden' },
  picture: { position: 'absolute', top: 0, left: -10, height: CARD_HEIGHT },
  half: {
    position: 'absolute',
    top: 0,
    right: 12,
    bottom: 8,
    width: `${100 * TITLE_SHARE}%`,
    justifyContent: 'center',
  },
  title: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 3,
  },
  host: { top: 8, left: 12, height: 26 },
  hostName: { fontSize: 13 },
});
