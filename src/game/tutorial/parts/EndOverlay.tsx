import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import PumpedMascotArt from '@/artwork/PumpedMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GoldTitleFullWidth } from '@/ui/GoldTitleFullWidth';
import { LightRays } from '@/ui/LightRays';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { PulsingLine } from './PulsingLine';

type Props = {
  /** Undefined until the backend has answered, null without a prize. */
  outcome: UserPrize | null | undefined;
  onLeave(): void;
};

export function EndOverlay({ outcome, onLeave }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top } = useSafeAreaInsets();
  if (outcome === undefined) {
    return (
      <View style={[styles.layer, styles.waiting]}>
        <MySpinner color={MyColors.white} />
        <MyText style={styles.text}>{texts[ServerTextKey.COMPLETING_ROUND]}</MyText>
      </View>
    );
  }

  const { name, imageUrl } = outcome?.prizeAwarded ?? {};
  const title = texts[outcome ? ServerTextKey.YOU_WON : ServerTextKey.GREAT_JOB];
  return (
    <Animated.View entering={FadeIn} style={styles.layer}>
      <TapGuard isUncalled style={styles.whole}>
        <Pressable
          accessibilityRole="button"
          style={[styles.content, { paddingTop: top + 80 }]}
          onPress={onLeave}
        >
          <GoldTitleFullWidth title={capitalizeEachWord(title)} />
          <View style={styles.picture}>
            {imageUrl ? (
              <>
                <LightRays size={225} style={styles.rays} />
                <Image source={imageUrl} contentFit="contain" style={styles.prize} />
              </>
            ) : (
              <PumpedMascotArt width={165} height={165} />
            )}
          </View>
          <MyText style={styles.text}>
            {name ? (
              <>
                {texts[ServerTextKey.PLAY_TUTORIAL_WIN_TEXT1]}
                {'\n'}
                <MyText style={styles.bold}>{name}</MyText>!{'\n\n'}
                {texts[ServerTextKey.PLAY_TUTORIAL_WIN_TEXT2]}
              </>
            ) : (
              texts[ServerTextKey.PLAY_TUTORIAL_WIN_TEXT_DEFAULT]
            )}
          </MyText>
          <PulsingLine text={texts[ServerTextKey.TAP_TO_COMPLETE]} />
        </Pressable>
      </TapGuard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  whole: { flex: 1 },
  waiting: { alignItems: 'center', justifyContent: 'center', gap: 16 },
  content: { flex: 1, alignItems: 'center', gap: 20, paddingBottom: 20 },
  // Small phones need the room.
  picture: { width: 225, height: 225, flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  rays: { opacity: 0.5 },
  prize: { width: 125, height: 125 },
  text: {
    maxWidth: 320,
    paddingHorizontal: 20,
    color: MyColors.white,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  bold: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
