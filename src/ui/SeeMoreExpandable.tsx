/*
 * Shows a text cut to a number of lines, with a toggle if there is more to read. An invisible copy
 * of the whole text is laid out alongside; its height gives the line count, and that count decides
 * whether the toggle appears and the text can be pressed. Expanding lifts the limit on the visible
 * text and leaves the copy as it is.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { resizing } from '@/platform/resizing';
import { AnimatedPressable } from './animatedViews';
import { MyText } from './MyText';

/**
 * Also divides the measured height when textStyle sets no line height.
 */
const LINE_HEIGHT = 20;
/** Shorter texts are not worth a toggle. */
const SHORTEST_TEXT = 35;

type Props = {
  text: string;
  /** While collapsed. */
  maxLines: number;
  /**
   * Sets the first state only; a later change has no effect.
   */
  autoExpand?: boolean;
  onToggle?: (isExpanded: boolean) => void;
  /**
   * An empty string falls back to the server's text, as with toggleLessText.
   */
  toggleMoreText?: string;
  toggleLessText?: string;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** A long text that a tap unfolds. */
export function SeeMoreExpandable({
  text,
  maxLines,
  autoExpand = false,
  onToggle,
  toggleMoreText,
  toggleLessText,
  containerStyle,
  textStyle,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isExpanded, setIsExpanded] = useState(autoExpand);
  // Stays 0 until the first layout, so the toggle can't appear before the text has been measured.
  const [lines, setLines] = useState(0);
  // With maxLines 2, a text of 34 characters gets no toggle even if it takes 3 lines.
  const hasToggle = text.length >= SHORTEST_TEXT && lines > maxLines;
  // The line height must be the one the text is drawn with: a copy 60 high counts as 3 lines at
  // 20, but as 2 at 30. The caret takes its colour from here to match the label.
  const { color = MyColors.white, lineHeight = LINE_HEIGHT } = StyleSheet.flatten(textStyle) ?? {};

  // State and callback get the same new value, so the caller hears the state after the tap.
  const toggle = () => {
    setIsExpanded(!isExpanded);
    onToggle?.(!isExpanded);
  };
  const label = isExpanded
    ? toggleLessText || capitalizeEachWord(texts[ServerTextKey.SEE_LESS])
    : toggleMoreText || capitalizeEachWord(texts[ServerTextKey.SEE_MORE]);

  return (
    <AnimatedPressable
      accessibilityRole={hasToggle ? 'button' : undefined}
      aria-expanded={hasToggle ? isExpanded : undefined}
      disabled={!hasToggle}
      layout={resizing}
      style={containerStyle}
      onPress={toggle}
    >
      <View>
        <MyText numberOfLines={isExpanded ? undefined : maxLines} style={[styles.text, textStyle]}>
          {text}
        </MyText>
        {/* Only the whole text tells whether there is more. It is as wide as the one that is seen. */}
        <MyText
          aria-hidden
          style={[styles.text, textStyle, styles.measure]}
          onLayout={({ nativeEvent }) => setLines(Math.round(nativeEvent.layout.height / lineHeight))}
        >
          {text}
        </MyText>
      </View>
      {hasToggle && (
        <Animated.View layout={resizing} style={styles.toggle}>
          <MyText style={[styles.text, textStyle, styles.label]}>{label}</MyText>
          <FontAwesome
            name={isExpanded ? 'caret-up' : 'caret-down'}
            size={ThemeFontSizes.Medium}
            color={color}
            aria-hidden
          />
        </Animated.View>
      )}
    </AnimatedPressable>
  );
}

/**
 * The measuring copy is absolute between both edges: it wraps at the visible text's width without
 * adding height, and touches pass through it.
 */
const styles = StyleSheet.create({
  text: {
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Small,
    lineHeight: LINE_HEIGHT,
    color: MyColors.white,
  },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  measure: { position: 'absolute', right: 0, left: 0, opacity: 0, pointerEvents: 'none' },
  label: { fontFamily: MY_FONT_FAMILY_BOLD },
});
