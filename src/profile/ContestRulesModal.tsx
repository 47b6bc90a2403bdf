/*
 * Shows the contest rules on a card over a dimmed layer. All the wording comes from the server's
 * texts, and useFadingRoute supplies the layer's animated style and the two ways out: one for a
 * press beside the card, one for the button.
 */
import { useAtomValue } from 'jotai';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GreenButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { useFadingRoute } from '@/ui/useFadingRoute';

/** The operator's rules for tournaments and prize draws. */
export function ContestRulesModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const { style, close, leave } = useFadingRoute();
  // The pressable fills the layer and comes before the card, so the card lies on top and only
  // presses beside it reach the pressable. It is hidden from screen readers and takes no focus;
  // they have the labelled button instead. The arrow functions keep the press event from being
  // passed on as an argument.
  return (
    <Animated.View style={[style, styles.layer]}>
      <Pressable aria-hidden focusable={false} style={StyleSheet.absoluteFill} onPress={() => close()} />
      <View accessibilityViewIsModal style={styles.card}>
        <MyText accessibilityRole="header" style={styles.title}>
          {texts[ServerTextKey.TOURNAMENT_RULES_MODAL_TITLE]}
        </MyText>
        <ScrollView style={styles.body}>
          <MyText style={styles.subtitle}>{texts[ServerTextKey.TOURNAMENT_RULES_MODAL_SUBTITLE]}</MyText>
          <MyText style={styles.text}>{texts[ServerTextKey.TOURNAMENT_RULES_MODAL_DESC]}</MyText>
        </ScrollView>
        <GreenButton title={texts[ServerTextKey.CLOSE]} onPress={() => leave()} />
      </View>
    </Animated.View>
  );
}

const bold = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' } as const;
/**
 * The card may take up to 90% of the height. The body can shrink but does not grow: long rules
 * scroll while title and button stay in view, and short ones leave the card small.
 */
const styles = StyleSheet.create({
  layer: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  card: {
    width: '90%',
    maxWidth: 600,
    maxHeight: '90%',
    gap: 12,
    padding: 20,
    borderRadius: 15,
    backgroundColor: MyColors.orange,
  },
  title: { ...bold, fontSize: ThemeFontSizes.Large },
  body: { flexGrow: 0, flexShrink: 1 },
  subtitle: { ...bold, fontSize: ThemeFontSizes.Small },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Small },
});
