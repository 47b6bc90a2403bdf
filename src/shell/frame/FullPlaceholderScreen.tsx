/*
 * Puts a bar with a back button above the placeholder, and keeps both below the top inset.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MyColors } from '@/domain/Theme';
import { HeaderBackButton } from '../HeaderBackButton';
import { PlaceholderScreen } from './PlaceholderScreen';
import { goHome } from './ScreenFrame';

/** For screens without the shared header: not every phone has a back button of its own. */
export function FullPlaceholderScreen(props: Parameters<typeof PlaceholderScreen>[0]) {
  // `canGoBack` is asked on each drawing. With nothing to go back to, the button gets `goHome`;
  // otherwise `undefined` leaves it its own step back.
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.bar}>
        <HeaderBackButton onBack={navigation.canGoBack() ? undefined : goHome} />
      </View>
      <PlaceholderScreen {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MyColors.skyBlue },
  bar: { height: 50, paddingLeft: 12, flexDirection: 'row', alignItems: 'center' },
});
