import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { NavScreenKeys, type RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';

const labels = {
  tournament: ServerTextKey.TOURNAMENT_RULES_TXT,
  prizeDraw: ServerTextKey.PRIZE_DRAW_RULES_TXT,
};

/** Both kinds open the same rules. */
export function ContestRulesButton({ type = 'tournament' }: { type?: keyof typeof labels }) {
  const texts = useAtomValue(serverTextDictAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  return (
    <Pressable
      accessibilityRole="button"
      style={({ pressed }) => pressed && styles.pressed}
      onPress={() => navigation.navigate(NavScreenKeys.ContestRulesModal)}
    >
      <LinearGradient
        colors={[MyColors.defaultTopGradient, MyColors.defaultBottomGradient]}
        style={styles.face}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
          {capitalizeEachWord(texts[labels[type]])}
        </MyText>
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.5 },
  face: { alignItems: 'center', paddingVertical: 12, paddingHorizontal: 20, borderRadius: 20 },
  label: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    // Android draws a text that may shrink smaller than it was measured.
    textAlign: 'center',
  },
});
