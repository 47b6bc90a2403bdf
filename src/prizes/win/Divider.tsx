import { StyleSheet, View } from 'react-native';

/** A thin line between a card's facts. */
export const Divider = ({ upright = false }: { upright?: boolean }) => (
  <View style={[styles.line, upright ? styles.upright : styles.level]} />
);

const styles = StyleSheet.create({
  line: { backgroundColor: '#D8D8D8' },
  upright: { width: 1, height: '70%', marginHorizontal: 6 },
  level: { height: 1 },
});
