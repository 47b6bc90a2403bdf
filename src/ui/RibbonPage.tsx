/*
 * Builds a scrolling screen from a ribbon header, hills and the caller's content, with a cross
 * that leads back. It needs a navigation context around it.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import GreenHillsArt from '@/artwork/GreenHillsArt';
import { MyColors } from '@/domain/Theme';
import { CloseCross } from './CloseCross';
import { RibbonSky } from './RibbonSky';

/** A whole screen under a ribbon with its title, between clouds and hills. */
export function RibbonPage({ title, children }: { title: string; children: ReactNode }) {
  const navigation = useNavigation();
  // The cross lies outside the ScrollView, so it stays put while the header scrolls away.
  return (
    <View style={styles.screen}>
      <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
        <RibbonSky title={title}>
          <View style={styles.hills}>
            <GreenHillsArt width="100%" height="100%" />
          </View>
        </RibbonSky>
        <View style={styles.content}>{children}</View>
      </ScrollView>
      <CloseCross onPress={() => navigation.goBack()} />
    </View>
  );
}

/**
 * The large bottom padding lets the last content scroll well clear of the screen's lower edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.hillGreen },
  hills: { width: '100%', aspectRatio: 375 / 73 },
  content: { paddingHorizontal: 10, paddingBottom: 200 },
});
