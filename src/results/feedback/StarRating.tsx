/*
 * Asks for a rating with a row of five stars that act as radio buttons. The chosen number lives
 * with the parent: a press only reports it through `setSelectedRating`, and the stars change once
 * it comes back as `selectedRating`.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/**
 * Both the value that a press reports and the key of its star.
 */
const ratings = [1, 2, 3, 4, 5];

type Props = { selectedRating?: number; setSelectedRating: (rating: number) => void };

/**
 * The default of 0 lies below the lowest rating, so nothing is filled or checked before a choice.
 * With 3, stars 1 to 3 are filled but only the third is checked.
 */
export function StarRating({ selectedRating = 0, setSelectedRating }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View>
      <MyText style={styles.question}>{texts[ServerTextKey.USER_EXPERIENCE_TXT]}</MyText>
      <View accessibilityRole="radiogroup" style={styles.row}>
        {ratings.map((rating) => (
          <Pressable
            key={rating}
            accessibilityRole="radio"
            accessibilityLabel={String(rating)}
            accessibilityState={{ checked: rating === selectedRating }}
            style={styles.target}
            onPress={() => setSelectedRating(rating)}
          >
            <Star isFilled={rating <= selectedRating} />
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * Gets no rating, only whether it is filled, so a star springs only when its own state flips.
 */
function Star({ isFilled }: { isFilled: boolean }) {
  // The damping of 8 is far below the critical value of about 30 for this mass and stiffness, so
  // the star overshoots before it settles. A transform leaves the layout alone, and the neighbours
  // stay put.
  const size = useAnimatedStyle(() => ({
    transform: [{ scale: withSpring(isFilled ? 1.12 : 1, { mass: 1, damping: 8, stiffness: 220 }) }],
  }));
  return (
    <Animated.View style={size}>
      <FontAwesome
        name={isFilled ? 'star' : 'star-o'}
        size={ThemeFontSizes.XXLarge}
        color={isFilled ? MyColors.yellow : MyColors.white}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  question: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  row: { flexDirection: 'row', justifyContent: 'center', marginTop: 5 },
  target: { padding: 6 },
});
