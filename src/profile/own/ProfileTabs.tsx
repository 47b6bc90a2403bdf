/*
 * Shows the statistics, replays and friends tabs and decides when the replays are fetched. The
 * profile is loaded by the caller and handed in, whereas the replay list, the search and the
 * sharing reward come from hooks called here. TabView reports a change of page to openTab, which
 * stores the active tab and, for the replays, starts the load if there is no list yet. The routes
 * are built anew on each render, so the pages get the current values of all this.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { REGISTER_EMAIL_REWARD } from '@/domain/account';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom, userVerifiedAtom } from '@/domain/atoms/user';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import type { RenderTabContent } from '@/ui/Tabs';
import { TabView } from '@/ui/TabView';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { FriendsTab } from '../friends/FriendsTab';
import { ReplaysTab } from '../replays/ReplaysTab';
import { StatsTab } from '../statistics/StatsTab';
import type { useGetUserProfile } from '../useGetUserProfile';
import { useSharingReward } from '../useSharingReward';
import { useUserVideoReplays } from '../useUserVideoReplays';
import { ReplaySearch, useReplaySearch } from './ReplaySearch';

/**
 * These values identify the routes and are the keys of the icons below. The titles on screen come
 * from the translations, so a new wording does not disturb the routing.
 */
export const ProfileTabRoute = {
  Lifetime_Stats: 'Lifetime Stats',
  Replays: 'Replays',
  Friends: 'Friends',
} as const;

type Props = {
  profile: ReturnType<typeof useGetUserProfile>;
  bottomSpacing: number;
  onRegister: () => void;
  onLogin: () => void;
  onSearchFocus: () => void;
};

/** What a player with a name has done, kept and found. */
export function ProfileTabs({ profile, bottomSpacing, onRegister, onLogin, onSearchFocus }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom) ?? '';
  const isVerified = useAtomValue(userVerifiedAtom);
  // Only an explicit false turns this off: while the config is missing, or has no such entry, it
  // counts as true.
  const hasReplays = useAtomValue(appConfigAtom)?.userReplaysEnabled ?? true;
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { playSound } = useSoundPlayer();
  const [activeTab, setActiveTab] = useState<string>(ProfileTabRoute.Lifetime_Stats);
  // Set on the first visit to the replays and never set back, so that the reward hook gets false
  // until the player has shown an interest.
  const [wantsReplays, setWantsReplays] = useState(false);
  const { userVideoReplays, isLoading, error, getByUserId } = useUserVideoReplays(hasReplays);
  const rewardForSharing = useSharingReward(wantsReplays);
  // Neither a list that is still null nor an empty one gets a search field. The same condition
  // tells the hook when it may take over the back button.
  const isSearchShown = activeTab === ProfileTabRoute.Replays && !!userVideoReplays?.length;
  const search = useReplaySearch(isSearchShown);

  const loadReplays = () => getByUserId(userId);
  const openTab = (routeName: string) => {
    // The first page reports itself, too.
    if (routeName === activeTab) return;
    // Not awaited, so the tab changes without waiting for the sound.
    void playSound(Sounds[SoundId.ChangeSubTab]);
    setActiveTab(routeName);
    if (routeName !== ProfileTabRoute.Replays) return;
    setWantsReplays(true);
    // An empty list counts as loaded and is not fetched again. One that is still null is asked for
    // at the next visit, unless a load is already running.
    if (!userVideoReplays && !isLoading) void loadReplays();
  };

  // A profile that is already there wins over a later failure: the error and the loading state are
  // passed on only while userProfile is missing. Without one, the tab is loading until hasFailed
  // turns true and shows the error from then on.
  const { userProfile, hasFailed, getUserProfile } = profile;
  const routes = [
    {
      routeName: ProfileTabRoute.Lifetime_Stats,
      title: capitalizeEachWord(texts[ServerTextKey.LIFETIME_STATS]),
      component: (
        <StatsTab
          stats={userProfile?.userStats}
          redeemedPrizeCount={userProfile?.redeemedPrizeCount}
          currentlyLeadingCount={userProfile?.currentlyLeadingCount}
          loading={!userProfile && !hasFailed}
          error={!userProfile && hasFailed ? texts[ServerTextKey.PROFILE_ERROR_TXT] : ''}
          onRetry={getUserProfile}
          showIncentive={!isVerified}
          rewardAmount={REGISTER_EMAIL_REWARD}
          showRegisterModal={onRegister}
          showLogin={onLogin}
          bottomSpacing={bottomSpacing}
        />
      ),
    },
    {
      routeName: ProfileTabRoute.Replays,
      title: texts[ServerTextKey.REPLAYS],
      component: (
        <ReplaysTab
          userVideoReplays={userVideoReplays}
          loading={isLoading}
          error={error}
          refreshList={loadReplays}
          searchReplayName={search.submitted}
          amountToAward={rewardForSharing ?? 0}
          bottomSpacing={bottomSpacing}
        />
      ),
    },
    {
      routeName: ProfileTabRoute.Friends,
      title: texts[ServerTextKey.FRIENDS],
      component: (
        <FriendsTab
          onShowMore={(friendsScreenEnum) => navigation.navigate('Friends', { friendsScreenEnum })}
          bottomSpacing={bottomSpacing}
        />
      ),
    },
  ];
  // The search field exists only while it is shown, but its text is kept by the hook above and so
  // outlives a change of tab.
  return (
    <TabView
      routes={routes}
      onChangeScreen={({ routeName }) => openTab(routeName)}
      renderTabContent={renderTabContent}
      renderSubTabs={() => (isSearchShown ? <ReplaySearch search={search} onFocus={onSearchFocus} /> : null)}
      tabContainerStyle={styles.strip}
      tabStyle={styles.tab}
      activeTabStyle={[styles.tab, styles.activeTab]}
      pageContainerStyle={styles.pages}
    />
  );
}

/**
 * A new route needs an entry here as well, since the tab looks up its icon by route name.
 */
const icons: Record<string, ComponentProps<typeof FontAwesome>['name']> = {
  [ProfileTabRoute.Lifetime_Stats]: 'bar-chart',
  [ProfileTabRoute.Replays]: 'play',
  [ProfileTabRoute.Friends]: 'users',
};

/**
 * Kept outside the component, so TabView gets the same function on every render. A title with a
 * space, such as "Lifetime Stats", may take two lines, while "Friends" gets one.
 */
const renderTabContent: RenderTabContent = ({ routeName, title }) => {
  // A single long word shrinks sooner than it breaks.
  const isLong = !!title?.includes(' ');
  return (
    <View style={styles.tabContent}>
      <FontAwesome name={icons[routeName]} size={20} color={MyColors.white} aria-hidden />
      <MyText maxScale={1.2} numberOfLines={isLong ? 2 : 1} adjustsFontSizeToFit style={styles.tabTitle}>
        {title}
      </MyText>
    </View>
  );
};

/**
 * Unscaled, the icon of 20, the gap of 2 and two lines of 16 make 54, which fits into the tab's
 * height of 60.
 */
const styles = StyleSheet.create({
  strip: { gap: 6 },
  tab: { height: 60, borderRadius: 10, backgroundColor: '#64a34f' },
  activeTab: { backgroundColor: MyColors.orange },
  tabContent: { width: '100%', alignItems: 'center', gap: 2 },
  tabTitle: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 13,
    lineHeight: 16,
    textAlign: 'center',
  },
  pages: { marginTop: 10 },
});
