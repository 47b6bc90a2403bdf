import { useAtomValue } from 'jotai';
import { memo, useEffect, useMemo, useState } from 'react';
import {
  type DimensionValue,
  type LayoutChangeEvent,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { isPicturedAtom } from '@/domain/atoms/app';
import { MyColors } from '@/domain/Theme';
import { containsNonEnglishCharacters } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { FittingText } from '@/platform/FittingText';
import { AnimatedTextEffects } from './AnimatedTextEffects';
import { AnimatedImage } from './animatedViews';
import { familyWriting, matchCanvasFont } from './canvasFonts';
import { StaticTextEffects } from './StaticTextEffects';
import { lookOf, TextEffectType } from './textEffects';
import { useLocalizedFontFamily } from './useLocalizedFontFamily';
import { fitUsername } from './usernameFit';

const log = new ZbqLogger('UsernameDisplay');
const noColors: readonly string[] = [MyColors.black];

type Props = {
  username: string;
  badgeImageUrl?: string | null;
  /** A TextEffectType; a newer effect that this build does not know is drawn with a plain outline. */
  textEffectType?: string | null;
  baseTextColor?: string;
  fontSize?: number;
  fontFamily?: string;
  /** Gap between name and badge. */
  paddingRight?: number;
  height?: number;
  width?: DimensionValue;
  /** Takes no more of a width in points than the name needs. */
  isSnug?: boolean;
  justifyContent?: ViewStyle['justifyContent'];
  textEffectStrokeWidth?: number;
  colors?: readonly string[];
};

/** A player's name with text effect and badge, shrunk to the room that it has. */
export const UsernameDisplay = memo(function UsernameDisplay({
  username,
  badgeImageUrl,
  textEffectType,
  baseTextColor = MyColors.white,
  fontSize = 20,
  fontFamily = 'Overpass-Regular',
  paddingRight = 0,
  height = 30,
  width = '100%',
  isSnug = false,
  justifyContent = 'flex-start',
  textEffectStrokeWidth = 4,
  colors = noColors,
}: Props) {
  const getLocalizedFont = useLocalizedFontFamily();
  const isPictured = useAtomValue(isPicturedAtom);
  const [measuredWidth, setMeasuredWidth] = useState(0);
  const [fitted, setFitted] = useState({ key: '', size: 0 });

  useEffect(() => {
    if (fontSize >= height)
      log.error(
        'fontSize is greater than or equal to height, this is not supported. Please correct fontSize',
      );
  }, [fontSize, height]);

  const wished = containsNonEnglishCharacters(username) ? 'NotoSansCJK-Bold' : getLocalizedFont(fontFamily);
  const writing = useMemo(() => familyWriting(username, wished), [username, wished]);
  const family = writing ?? wished;
  const badge = !!badgeImageUrl;
  const plain = isPictured || !textEffectType || textEffectType === TextEffectType.None;
  const strokeWidth = plain ? 0 : textEffectStrokeWidth;

  // Another name starts from the full size; the same name keeps the size it was shrunk to, so that it does
  // not jump while its room changes.
  const key = `${badge}|${family}|${username}`;
  const fit = fitUsername({
    username,
    width: typeof width === 'number' ? width : measuredWidth,
    height,
    badge,
    paddingRight,
    strokeWidth,
    size: fitted.key === key ? fitted.size : fontSize - strokeWidth / 2,
    fontAt: (size) => matchCanvasFont({ fontFamily: family, fontSize: size }),
  });
  const shown = typeof width === 'number' || measuredWidth > 0;
  if (shown && (fitted.key !== key || fitted.size !== fit.size)) setFitted({ key, size: fit.size });

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    if (nativeEvent.layout.width > 0) setMeasuredWidth(nativeEvent.layout.width);
  };

  const look = lookOf(textEffectType, baseTextColor, colors);
  const TextEffects =
    look.family === 'shimmer' || look.family === 'pulse' ? AnimatedTextEffects : StaticTextEffects;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={username}
      style={[styles.row, isSnug ? { maxWidth: width } : { width }, { height, justifyContent }]}
      onLayout={typeof width === 'number' ? undefined : measure}
    >
      {!writing && (
        <FittingText
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.5}
          style={[
            styles.system,
            { fontSize, color: baseTextColor },
            !plain && [styles.effectShadow, { textShadowColor: look.stops[0] }],
          ]}
        >
          {username}
        </FittingText>
      )}
      {shown && writing && plain && username !== '' && (
        // A canvas for each name of a long list would be slow.
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          style={[
            styles.plain,
            {
              width: fit.canvasWidth,
              color: baseTextColor,
              fontFamily: family,
              fontSize: fit.size,
              // As much as the highest font needs: Android cuts off what hangs below the line.
              lineHeight: 1.45 * fit.size,
              marginVertical: -height,
              top: family === 'NotoSansCJK-Bold' ? -0.186 * fit.size : 0,
            },
          ]}
        >
          {fit.shownName}
        </Text>
      )}
      {shown && writing && !plain && username !== '' && (
        <View style={{ width: fit.canvasWidth, height }}>
          <TextEffects
            username={fit.shownName}
            {...look}
            font={matchCanvasFont({ fontFamily: family, fontSize: fit.size })}
            y={height / 2 + fit.size / 4}
            strokeWidth={strokeWidth}
            height={height}
            textWidth={fit.canvasWidth}
          />
        </View>
      )}
      {shown && badgeImageUrl && (
        <AnimatedImage
          key={badgeImageUrl}
          source={{ uri: badgeImageUrl }}
          resizeMode="contain"
          style={{ width: height, height }}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  plain: { includeFontPadding: false },
  system: { flexShrink: 1, fontWeight: 'bold' },
  // Letters in the effect's own colour could not be read on a ground like it.
  effectShadow: { textShadowOffset: { width: 1, height: 1.5 }, textShadowRadius: 0.5 },
});
