/*
 * Lays a title ribbon over clouds and puts the children beneath it, with sizes taken from the
 * window and its safe area.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import CloudsBannerArt from '@/artwork/CloudsBannerArt';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { RibbonBanner } from './RibbonBanner';

/** A screen's title on a ribbon between clouds, and what lies below it. */
export function RibbonSky({ title, children }: { title: string; children?: ReactNode }) {
  const insets = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  // A window 673 high gives 150 and a ribbon of 75; from 773 on the size stays at 175.
  const size = Math.min((height - 73) / 4, 175);
  // The ribbon fills its parent absolutely, so the wrapper's height is what reserves its room.
  return (
    <View style={[styles.sky, { paddingTop: insets.top + 20 }]}>
      <View style={styles.clouds}>
        <CloudsBannerArt width="100%" height="100%" />
      </View>
      <View style={{ height: size / 2 }}>
        <RibbonBanner
          title={upperCase(title)}
          titleFontSize={0.17 * size}
          screenWidth={width}
          bodyHeight={size / 2}
          x={width / 4}
          bannerBodyWidth={width / 2}
        />
      </View>
      {children}
    </View>
  );
}

/**
 * Clouds take no room in the layout, and whatever reaches below the sky is clipped.
 */
const styles = StyleSheet.create({
  sky: { overflow: 'hidden', backgroundColor: MyColors.skyBlue },
  clouds: { position: 'absolute', top: 0, width: '100%', aspectRatio: 1.875 },
});
