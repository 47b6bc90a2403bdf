import { StyleSheet, View } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { Lottie } from '@/platform/Lottie';
import { hoppingBall } from '@/ui/hoppingBall';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';

export function WaitingPanel({ text }: { text: string }) {
  return (
    <View style={styles.panel}>
      <Lottie source={hoppingBall} autoPlay loop speed={1.1} style={styles.picture} />
      <MyText accessibilityLiveRegion="polite" style={styles.text}>
        {text}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    ...StyleSheet.absoluteFill,
    zIndex: GameScreenZIndexEnum.InitReturn,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    backgroundColor: MyColors.orange,
  },
  picture: { width: 225, height: 225, marginBottom: 25 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
});
