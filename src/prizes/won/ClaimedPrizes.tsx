/*
 * Shows the outcome of a claim: a heading and a sentence around a mascot that springs in over rays
 * of light, with a button back if the parent wants one. Both texts come from claimedSummary and
 * are worked out anew from `prizes` at each render, so there is no state to keep in step.
 */
import { useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import TrophyMascotArt from '@/artwork/TrophyMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { CustomTextButton } from '@/ui/Buttons';
import { LightRays } from '@/ui/LightRays';
import { MyText } from '@/ui/MyText';
import type { ShownPrize } from './captions';
import { claimedSummary } from './claimedSummary';
import { prizesPage } from './prizesPage';

/**
 * `loading` reaches only the button and has no effect without `showButton`. An empty `prizes` is
 * worded like a single prize.
 */
type Props = { prizes: readonly ShownPrize[]; showButton: boolean; loading: boolean };

export function ClaimedPrizes({ prizes, showButton, loading }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { title, message } = claimedSummary(texts, prizes);
  return (
    <ScrollView contentContainerStyle={prizesPage.centred}>
      <MyText accessibilityRole="header" style={prizesPage.title}>
        {title}
      </MyText>
      <View style={styles.mascot}>
        <LightRays size={300} />
        <Animated.View entering={ZoomIn.springify().mass(1).damping(10).stiffness(120)}>
          <TrophyMascotArt width={200} height={200} />
        </Animated.View>
      </View>
      <MyText style={prizesPage.text}>{message}</MyText>
      {showButton && <BackButton title={texts[ServerTextKey.BACK]} loading={loading} />}
    </ScrollView>
  );
}

/**
 * A component of its own so that useNavigation runs only when the button is shown; without the
 * button, ClaimedPrizes itself asks for no navigator around it.
 */
function BackButton(button: { title: string; loading: boolean }) {
  const navigation = useNavigation();
  // The spread comes first, so the colour and the press handler set here cannot be overridden by
  // it.
  return (
    <CustomTextButton
      {...button}
      containerStyle={{ backgroundColor: MyColors.green }}
      onPress={() => navigation.goBack()}
    />
  );
}

const styles = StyleSheet.create({ mascot: { alignItems: 'center', justifyContent: 'center' } });
