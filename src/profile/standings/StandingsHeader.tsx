import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import CloudsBannerArt from '@/artwork/CloudsBannerArt';
import GreenHillsArt from '@/artwork/GreenHillsArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { RibbonBanner } from '@/ui/RibbonBanner';

/** A ribbon between clouds and hills. */
export function StandingsHeader() {
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const size = Math.min((height - 73) / 4, 175);
  return (
    <View style={[styles.sky, { paddingTop: insets.top + 20 }]}>
      <View style={styles.clouds}>
        <CloudsBannerArt width="100%" height="100%" />
      </View>
      <View style={{ height: size / 2 }}>
        <RibbonBanner
          title={texts[ServerTextKey.YOUR_STANDINGS].toUpperCase()}
          titleFontSize={0.17 * size}
          screenWidth={width}
          bodyHeight={size / 2}
          x={width / 4}
          bannerBodyWidth={width / 2}
        />
      </View>
      <View style={styles.hills}>
        <GreenHillsArt width="100%" height="100%" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sky: { overflow: 'hidden', backgroundColor: MyColors.skyBlue },
  clouds: { position: 'absolute', top: 0, width: '100%', aspectRatio: 1.875 },
  hills: { width: '100%', aspectRatio: 375 / 73 },
});
