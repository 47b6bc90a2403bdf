import { useEffect } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MyColors } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';

/** What the player looks at while the app signs in. */
export function Splash() {
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.value = withDelay(500, withTiming(1, { duration: 1000 }));
  }, [progress]);

  const rise = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.value) * (0.375 * height - 25) }],
  }));
  // Faint until the logo has all but made way.
  const appear = useAnimatedStyle(() => ({ opacity: interpolate(progress.value, [0, 0.9, 1], [0, 0.1, 1]) }));
  return (
    <View style={[styles.page, { paddingTop: insets.top + 20, paddingBottom: insets.bottom + 24 }]}>
      <Animated.View style={[styles.logo, rise]}>
        <Image
          accessibilityLabel="VurezoVozo"
          source={require('../../assets/VurezoVozoLogo.png')}
          resizeMode="contain"
          style={styles.picture}
        />
      </Animated.View>
      <Animated.View style={[styles.mascot, appear]}>
        <Image source={require('../../assets/thumbsup.png')} resizeMode="contain" style={styles.picture} />
      </Animated.View>
      <MySpinner color={MyColors.white} />
      <View style={styles.maker}>
        <Image
          accessibilityLabel="Halvane"
          source={require('../../assets/inverse_Halvane_logo.png')}
          resizeMode="contain"
          style={styles.picture}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', overflow: 'hidden', backgroundColor: MyColors.orange },
  logo: { width: '80%', height: '20%' },
  mascot: { flex: 1, width: '100%', marginVertical: 20 },
  maker: { width: 150, height: 40, marginTop: 30 },
  picture: { width: '100%', height: '100%' },
});
