import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { PrizeDrawDisplayDTO } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { NotificationsPermissionModal } from '@/shell/NotificationsPermissionModal';
import type { ScreenProps } from '@/shell/screens';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import type { ScreenChange, TabRoute } from '@/ui/TabRoute';
import type { RenderTabContent } from '@/ui/Tabs';
import { TabView } from '@/ui/TabView';
import { ToggleSwitch } from '@/ui/ToggleSwitch';
import { useScreenFocused } from '@/ui/useScreenFocused';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { PrizeDrawModal } from './draws/PrizeDrawModal';
import { PrizeDrawTab } from './draws/PrizeDrawTab';
import { TournamentsTab } from './tournaments/TournamentsTab';
import { type Filter, Filters } from './win/Filters';
import { useFirstTicketTutorial } from './win/useFirstTicketTutorial';
import { useWinLists } from './win/useWinLists';
import { WinScreenTutorial } from './win/WinScreenTutorial';

const WinScreenTabRoutes = { PrizeDraws: 'Prize Draws', Tournaments: 'Tournaments' } as const;

const renderTab: RenderTabContent = ({ routeName, title }, textStyle) => (
  <View style={styles.tabContent}>
    <FontAwesome
      name={routeName === WinScreenTabRoutes.PrizeDraws ? 'ticket' : 'trophy'}
      size={20}
      color={MyColors.white}
      aria-hidden
    />
    <MyText numberOfLines={1} adjustsFontSizeToFit style={textStyle}>
      {title}
    </MyText>
  </View>
);

/** What can be won now, and who won lately. */
export function WinScreen({ route }: ScreenProps<'WinScreen'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const { clearDeepLinkObj } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const isFocused = useScreenFocused();
  const [activeSubTab, setActiveSubTab] = useState<string>(WinScreenTabRoutes.PrizeDraws);
  const [activeFilter, setActiveFilter] = useState<Filter>(Filters.ActiveNow);
  const [selectedPrizeDrawId, setSelectedPrizeDrawId] = useState<string>();
  const [selectedPlayerId, setSelectedPlayerId] = useState<string>();
  const [isNotificationPromptVisible, setIsNotificationPromptVisible] = useState(false);
  const firstCard = useRef<View>(null);

  const showsDraws = activeSubTab === WinScreenTabRoutes.PrizeDraws;
  const lists = useWinLists(showsDraws ? 'draws' : 'tournaments', activeFilter);
  const { draws, tournaments, firstDraws } = lists;

  const { putFirst } = draws;
  const { tutorial, end: endTutorial } = useFirstTicketTutorial({
    ticketId: route.params?.firstPrizeDrawTicketId,
    activeDraws: draws.lists[Filters.ActiveNow],
    tickets: lists.fetchedTickets,
    isInPlace: isFocused && showsDraws && activeFilter === Filters.ActiveNow,
    onStart: useCallback((prizeDraw) => putFirst(Filters.ActiveNow, prizeDraw), [putFirst]),
  });
  const isSettingUp = tutorial.status === 'settingUp';
  const completeTutorial = () => {
    endTutorial();
    void trackEvent(AnalyticEventName.PrizeDraw_Tutorial_Complete);
  };

  // A link names a draw. It is looked for once; left in place, it would open again in each new Win tab.
  const openLinkedDraw = useEffectEvent((list: readonly PrizeDrawDisplayDTO[]) => {
    const linkedId = route.params?.prizeDrawId;
    clearDeepLinkObj();
    if (isFocused && showsDraws && list.some(({ id }) => id === linkedId)) setSelectedPrizeDrawId(linkedId);
  });
  useEffect(() => {
    if (firstDraws) openLinkedDraw(firstDraws);
  }, [firstDraws]);

  const changeScreen = ({ routeName }: ScreenChange) => {
    if (routeName === activeSubTab) return; // the pager also reports the page it opens on
    void playSound(Sounds[SoundId.ChangeSubTab]);
    setActiveSubTab(routeName);
    lists.clearError();
  };
  const switchSubtabs = (filter: Filter) => {
    void playSound(Sounds[SoundId.ChangeSubTab]);
    setActiveFilter(filter);
  };
  const openDraw = useCallback(({ id }: PrizeDrawDisplayDTO) => setSelectedPrizeDrawId(id), []);

  const pages: TabRoute[] = [
    {
      routeName: WinScreenTabRoutes.PrizeDraws,
      title: capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAWS]),
      component: (
        <PrizeDrawTab
          key={activeFilter}
          prizeDraws={isSettingUp ? undefined : draws.lists[activeFilter]}
          loading={isSettingUp || draws.isLoading(activeFilter)}
          openModal={openDraw}
          onRefresh={() => {
            void lists.fetchPrizeDraws();
            void lists.fetchTickets();
          }}
          firstCard={firstCard}
        />
      ),
    },
    {
      routeName: WinScreenTabRoutes.Tournaments,
      title: capitalizeEachWord(texts[ServerTextKey.TOURNAMENTS]),
      component: (
        <TournamentsTab
          tournaments={tournaments.lists[activeFilter]}
          loading={tournaments.isLoading(activeFilter)}
          currentFilter={activeFilter}
          daysToShow={lists.daysToShow}
          onRefresh={() => void lists.fetchTournaments()}
          onPressDayFilter={lists.showDays}
        />
      ),
    },
  ];

  const dialog = () => {
    if (selectedPlayerId) {
      const close = () => setSelectedPlayerId(undefined);
      return <OtherPlayerProfileModal playerId={selectedPlayerId} closeModal={close} />;
    }
    if (isNotificationPromptVisible) {
      return (
        <NotificationsPermissionModal
          visible
          notificationPrompt={{
            title: texts[ServerTextKey.FIRST_TO_KNOW],
            text: [texts[ServerTextKey.ALLOW_NOTIFICATIONS_TXT]],
          }}
          onResult={({ enabled }) => setIsNotificationPromptVisible(!enabled)}
          onRequestClose={setIsNotificationPromptVisible}
        />
      );
    }
    if (!selectedPrizeDrawId) return null;
    return (
      <PrizeDrawModal
        prizeDrawId={selectedPrizeDrawId}
        userPrizeDrawTickets={lists.tickets}
        closeModal={() => setSelectedPrizeDrawId(undefined)}
        pullSelectedUser={setSelectedPlayerId}
        onSuccessfulEntry={lists.fetchTickets}
        showTutorial={tutorial.status === 'running'}
        onTutorialComplete={completeTutorial}
        setRequestNotifications={setIsNotificationPromptVisible}
      />
    );
  };

  return (
    <LinearGradient colors={[MyColors.greenTopGradient, MyColors.greenBottomGradient]} style={styles.screen}>
      <TabView
        routes={pages}
        onChangeScreen={changeScreen}
        renderTabContent={renderTab}
        renderSubTabs={() => (
          <View style={styles.subTabs}>
            <ErrorIconText message={lists.errorKey && texts[lists.errorKey]} />
            <ToggleSwitch activeId={activeFilter} setActiveId={switchSubtabs}>
              <ToggleSwitch.ButtonWrapper>
                <ToggleSwitch.Button
                  id={Filters.ActiveNow}
                  label={capitalizeEachWord(texts[ServerTextKey.ACTIVE_NOW])}
                />
                <ToggleSwitch.Button
                  id={Filters.RecentWinners}
                  label={capitalizeEachWord(texts[ServerTextKey.RECENT_WINNERS])}
                />
              </ToggleSwitch.ButtonWrapper>
            </ToggleSwitch>
          </View>
        )}
        tabStyle={styles.tab}
        activeTabStyle={[styles.tab, styles.activeTab]}
        titleStyle={styles.tabTitle}
      />
      {tutorial.status === 'running' && (
        <WinScreenTutorial
          card={firstCard}
          loading={draws.isLoading(activeFilter)}
          showPlural={tutorial.showPlural}
          onPress={() => setSelectedPrizeDrawId(tutorial.prizeDraw.id)}
        />
      )}
      {isFocused && dialog()}
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  tab: { height: 58, backgroundColor: MyColors.green },
  activeTab: { backgroundColor: MyColors.orange },
  tabContent: { width: '100%', alignItems: 'center', gap: 3 },
  tabTitle: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 15, textAlign: 'center' },
  subTabs: { gap: 8, paddingTop: 10, paddingHorizontal: 10 },
});
