import {
  NavigationContainer,
  NavigationIndependentTree,
  type NavigationProp,
  useNavigation,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { Button, StyleSheet, View } from 'react-native';
import { userDisplayAtom, userIdAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { Badge, UserAchievement } from '@/domain/records/user';
import { CosmeticInfoModal } from '@/profile/cosmetics/CosmeticInfoModal';
import { FriendsScreen } from '@/profile/FriendsScreen';
import { FriendsTab } from '@/profile/friends/FriendsTab';
import { UserAchievementsAPI } from '@/services/UserAchievementsAPI';
import { UserBadgesAPI } from '@/services/UserBadgesAPI';
import { AppNavigator } from '@/shell/frame/AppNavigator';
import { SignedIn } from '../SignedIn';

const Stack = createStackNavigator<Pick<RouteParams, 'Profile' | 'Friends'>>();

/** A phone of this device's player. */
function Phone({ children }: { children: ReactNode }) {
  return (
    <View style={styles.phone}>
      <SignedIn>
        <NavigationIndependentTree>
          <NavigationContainer navigationInChildEnabled documentTitle={{ enabled: false }}>
            {children}
          </NavigationContainer>
        </NavigationIndependentTree>
      </SignedIn>
    </View>
  );
}

function Tab() {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const showMore = (friendsScreenEnum: 0 | 1) => navigation.navigate('Friends', { friendsScreenEnum });
  return <FriendsTab onShowMore={showMore} bottomSpacing={20} />;
}

export const FriendsOfThePlayer = () => (
  <Phone>
    <Stack.Navigator screenOptions={{ headerShown: false, cardStyle: styles.green }}>
      <Stack.Screen name="Profile" component={Tab} />
      <Stack.Screen name="Friends" component={FriendsScreen} />
    </Stack.Navigator>
  </Phone>
);

/** What is selected here shows at once in the drawer. */
export const BadgesAndDrawer = () => (
  <>
    <Badges />
    <Phone>
      <AppNavigator />
    </Phone>
  </>
);

function Badges() {
  const userId = useAtomValue(userIdAtom);
  const worn = useAtomValue(userDisplayAtom)?.badge?.id;
  const [badges, setBadges] = useState<Badge[]>([]);
  const [achievements, setAchievements] = useState<UserAchievement[]>([]);
  const [open, setOpen] = useState<Badge>();
  useEffect(() => {
    if (!userId) return;
    UserBadgesAPI.getUserBadges().then(({ data }) =>
      setBadges((data ?? []).flatMap(({ badgeAwarded }) => badgeAwarded ?? [])),
    );
    UserAchievementsAPI.getUserAchievementsByUserId(userId).then(({ data }) => setAchievements(data ?? []));
  }, [userId]);
  return (
    <View style={styles.badges}>
      {badges.map((badge) => (
        <Button key={badge.id} title={badge.displayName ?? ''} onPress={() => setOpen(badge)} />
      ))}
      {open && (
        <CosmeticInfoModal
          cosmeticType="badges"
          cosmeticId={open.id}
          name={open.displayName}
          displayData={open.imageUrl}
          obtainmentGuide={open.obtainmentGuide}
          userAchievement={achievements.find((one) => one.achievement?.badgeId === open.id)}
          selected={open.id === worn}
          isVisible
          setIsVisible={() => setOpen(undefined)}
          userId={userId}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  phone: { height: 640, overflow: 'hidden' },
  green: { padding: 10, backgroundColor: '#0D8700' },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 10 },
});
