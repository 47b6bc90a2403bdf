import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import PumpedMascotArt from '@/artwork/PumpedMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { GreenButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { tutorialStyles, Veil } from './parts';

type Props = {
  increaseStepCount: () => void;
  loading: boolean;
  /** The draw was about to end, so the app entered for the player. */
  showAutoEnterMessage: boolean;
};

/** The first entry is made. */
export function PrizeDrawScreen5({ increaseStepCount, loading, showAutoEnterMessage }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (loading) return <Veil opacity={0.9} />;
  const message = showAutoEnterMessage
    ? ServerTextKey.DRAW_JUST_ENDED_TUTORIAL_TXT
    : ServerTextKey.ENTERED_FIRST_DRAW_TUTORIAL_TXT;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Veil opacity={0.9} />
      <View style={styles.column}>
        <Animated.View entering={ZoomIn}>
          <PumpedMascotArt height={175} />
        </Animated.View>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {`${texts[ServerTextKey.THATS_IT]}!`}
        </MyText>
        <MyText style={styles.text}>{`${texts[message]} \u26F3\uFE0F`}</MyText>
      </View>
      <GreenButton
        title={upperCase(texts[ServerTextKey.DONE])}
        containerStyle={tutorialStyles.button}
        onPress={increaseStepCount}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 25,
    paddingBottom: 90,
  },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.XXLarge },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
});
