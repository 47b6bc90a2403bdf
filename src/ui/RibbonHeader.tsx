import { StyleSheet, View } from 'react-native';
import GreenHillsArt from '@/artwork/GreenHillsArt';
import { RibbonSky } from './RibbonSky';

/** A screen's title on a ribbon between clouds and hills. */
export const RibbonHeader = ({ title }: { title: string }) => (
  <RibbonSky title={title}>
    <View style={styles.hills}>
      <GreenHillsArt width="100%" height="100%" />
    </View>
  </RibbonSky>
);

const styles = StyleSheet.create({ hills: { width: '100%', aspectRatio: 375 / 73 } });
