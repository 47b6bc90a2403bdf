import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { ShareButton } from '@/ui/ShareButton';
import { FriendsSummary } from './friends/FriendsSummary';

/** Everybody whom the player follows, or who follows the player. */
export function FriendsScreen({ route }: { route: RouteProp<RouteParams, 'Friends'> }) {
  const texts = useAtomValue(serverTextDictAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <MyText accessibilityRole="header" style={styles.title}>
        {texts[ServerTextKey.FRIENDS]}
      </MyText>
      <FriendsSummary initialFriendsScreen={route.params?.friendsScreenEnum} />
      <ShareButton onPress={() => navigation.navigate('InviteModal')} />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, padding: 15, paddingBottom: 45 },
  title: {
    marginBottom: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
});
