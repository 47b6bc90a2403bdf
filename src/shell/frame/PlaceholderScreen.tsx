/*
 * Prints the name of the route and its params as indented JSON.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

/**
 * Only these two fields are asked for, so the route of any screen fits.
 */
type Props = {
  route: { name: string; params?: object };
};

/** Says where the player is, in place of a screen that is still to come. */
export function PlaceholderScreen({ route }: Props) {
  // Missing params print as `{}`. Functions among the params are left out by `JSON.stringify`, and
  // params that contain themselves would make it throw while drawing.
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <MyText accessibilityRole="header" style={styles.name}>
        {route.name}
      </MyText>
      <MyText selectable style={styles.params}>
        {JSON.stringify(route.params ?? {}, null, 2)}
      </MyText>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MyColors.skyBlue },
  content: { padding: 20 },
  name: { color: MyColors.white, fontSize: ThemeFontSizes.Large },
  params: { color: MyColors.white, fontSize: ThemeFontSizes.Tiny, marginTop: 10 },
});
