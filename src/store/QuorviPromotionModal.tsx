import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { ModalKeys } from '@/domain/NavScreenKeys';
import { MY_FONT_FAMILY_BOLD, MyColors, MyGradients, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { closeModal, type ModalParams } from '@/shell/modalStack';
import { CloseIcon } from '@/ui/CloseIcon';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';

const BUTTON_GREEN = '#0e790a';

/** Points to the sibling app, in that app's own colours. */
export function QuorviPromotionModal({ coursePromos: promo }: ModalParams['QuorviPromotionModal']) {
  const { width, height } = useWindowDimensions();
  const { topGradientValue, bottomGradientValue, actionValue } = promo;
  return (
    <LinearGradient
      colors={[
        topGradientValue || MyColors.defaultTopGradient,
        bottomGradientValue || MyColors.defaultBottomGradient,
      ]}
      style={[styles.card, { width: 0.8 * width, maxHeight: 0.9 * height }]}
    >
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        <Image
          source={promo.imageUrl}
          contentFit="contain"
          style={{ width: 0.7 * width, height: 0.7 * width }}
        />
        <MyText style={styles.description}>{promo.description}</MyText>
      </ScrollView>
      <GameButton
        colorPrimary={BUTTON_GREEN}
        colorShadow={BUTTON_GREEN}
        gradientColors={MyGradients.buttonGreenShine}
        onPress={() => actionValue && void openLink(actionValue)}
        style={styles.button}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.action}>
          {promo.actionText}
        </MyText>
      </GameButton>
      <CloseIcon onPress={() => closeModal(ModalKeys.QuorviPromotionModal)} />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  card: { padding: 15, borderRadius: 20 },
  scroll: { flexGrow: 0 },
  content: { alignItems: 'center' },
  description: { color: MyColors.white, textAlign: 'center', fontSize: ThemeFontSizes.Small },
  button: { height: 60, marginTop: 16 },
  action: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
