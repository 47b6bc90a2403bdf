import { useAtomValue } from 'jotai';
import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { CourseAggregate, HoleViewModel, RoundMetaData } from '@/domain/records/course';
import type { Prize } from '@/domain/records/prize';
import type { Tournament } from '@/domain/records/tournament';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import type { TabRoute } from '@/ui/TabRoute';
import { TabView } from '@/ui/TabView';
import { COURSE_LIST_HEIGHT } from './tabs/COURSE_LIST_HEIGHT';
import { InstantWinLeaders } from './tabs/InstantWinLeaders';
import { InstantWinTab } from './tabs/InstantWinTab';
import { LatestIwReplayModal } from './tabs/LatestIwReplayModal';
import { TournamentLeaders } from './tabs/TournamentLeaders';
import { TournamentPrizesTab } from './tabs/TournamentPrizesTab';

const CourseTabRoute = {
  Tournament_Prizes: 'Tournament Prizes',
  Tournament_Leaders: 'Tournament Leaders',
  Instant_Wins: 'Instant Wins',
  Instant_Win_Leaders: 'Instant Win Leaders',
} as const;

type Props = {
  course: CourseAggregate;
  tournament?: Tournament | null;
  holes: HoleViewModel[];
  /** Missing until it was loaded, together with the holes. */
  metaData: RoundMetaData | null;
  currentTopGolferPrize?: Prize;
  hasAskedForTournament: boolean;
  hasAskedForHoles: boolean;
  /** Loads the holes with the player's instant wins again. */
  onReload: () => unknown;
};

/** What there is to win on the course, and who leads. */
export const CourseTabView = memo(function CourseTabView({
  course,
  tournament,
  holes,
  metaData,
  currentTopGolferPrize,
  hasAskedForTournament,
  hasAskedForHoles,
  onReload,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [selected, setSelected] = useState<string>();
  const [opened, setOpened] = useState<readonly string[]>([]);
  const [playerId, setPlayerId] = useState<string>();
  const [isReplayOpen, setIsReplayOpen] = useState(false);

  const instantWins = holes.flatMap(({ holeNumber, userInstantWins }) =>
    userInstantWins.map((win) => ({ ...win, holeNumber })),
  );
  const has = (attribute: CourseAttributesLocal) => !!course.courseAttributes?.includes(attribute);

  const routes: TabRoute[] = [];
  const add = (routeName: string, title: ServerTextKey, component: TabRoute['component']) =>
    routes.push({ routeName, title: upperCase(texts[title]), component });
  /** Leaders are loaded when the player first comes to them. */
  const whenOpened = (routeName: string, draw: (isSelected: boolean) => ReactNode) =>
    opened.includes(routeName) && draw(routeName === selected);

  const { Tournament_Prizes, Tournament_Leaders, Instant_Wins, Instant_Win_Leaders } = CourseTabRoute;
  const hasTournament = !!tournament && !isNullOrEmptyGuid(tournament.id);
  if (hasTournament) {
    add(Tournament_Prizes, ServerTextKey.TOURNAMENT_PRIZES, <TournamentPrizesTab tournament={tournament} />);
    add(
      Tournament_Leaders,
      ServerTextKey.TOURNAMENT_LEADERS,
      whenOpened(Tournament_Leaders, (isSelected) => (
        <TournamentLeaders tournament={tournament} isSelected={isSelected} showPlayerModal={setPlayerId} />
      )),
    );
  }
  if (instantWins.length) {
    add(
      Instant_Wins,
      ServerTextKey.WIN,
      <InstantWinTab
        userInstantWinViewModelList={instantWins}
        courseTotalHoleNumber={holes.length}
        currentTopGolferPrize={currentTopGolferPrize}
        onFinishTimer={onReload}
        showModal={() => setIsReplayOpen(true)}
      />,
    );
  }
  if (!hasTournament && (has(CourseAttributesLocal.InstantWin) || has(CourseAttributesLocal.PrizeDraw))) {
    add(
      Instant_Win_Leaders,
      ServerTextKey.LEADERS,
      whenOpened(Instant_Win_Leaders, (isSelected) => (
        <InstantWinLeaders courseId={course.id} isSelected={isSelected} showPlayerModal={setPlayerId} />
      )),
    );
  }

  if (hasAskedForHoles && !metaData) {
    return (
      <View style={[styles.frame, styles.page, styles.closed]}>
        <LoadError onRetry={onReload} />
      </View>
    );
  }
  const isLoaded = hasAskedForTournament && (hasAskedForHoles || holes.length > 0);
  return (
    <View style={styles.frame}>
      <TabView
        // Another first tab begins anew, such as when a tournament ends.
        key={routes[0]?.routeName}
        routes={routes}
        tabsLoaded={isLoaded}
        renderLoader={() => <MySpinner color={MyColors.white} style={styles.loader} />}
        onChangeScreen={({ routeName }) => {
          setSelected(routeName);
          setOpened((former) => [...former, routeName]);
        }}
        tabStyle={styles.tab}
        activeTabStyle={styles.activeTab}
        titleStyle={styles.title}
        activeTitleStyle={styles.activeTitle}
        pageContainerStyle={[styles.page, !isLoaded && styles.closed]}
      />
      <OtherPlayerProfileModal playerId={playerId} closeModal={() => setPlayerId(undefined)} />
      {isReplayOpen && (
        <LatestIwReplayModal
          instantWinIds={instantWins.flatMap(({ id }) => id ?? [])}
          onClose={() => setIsReplayOpen(false)}
        />
      )}
    </View>
  );
});

const RADIUS = 12;
const tab = {
  flex: 1,
  justifyContent: 'center',
  paddingVertical: 6,
  paddingHorizontal: 2,
  borderWidth: 1,
  borderBottomWidth: 0,
  borderColor: MyColors.white,
  borderTopLeftRadius: RADIUS,
  borderTopRightRadius: RADIUS,
  backgroundColor: 'transparent',
} as const;
const title = { color: MyColors.white, fontSize: 13, lineHeight: 16, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  frame: { height: COURSE_LIST_HEIGHT, marginTop: 15 },
  tab,
  activeTab: { ...tab, backgroundColor: '#FFFFFF33' },
  title,
  activeTitle: { ...title, fontFamily: MY_FONT_FAMILY_BOLD },
  page: {
    overflow: 'hidden',
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: MyColors.white,
    borderBottomLeftRadius: RADIUS,
    borderBottomRightRadius: RADIUS,
    backgroundColor: '#FFFFFF33',
  },
  closed: { borderTopWidth: 1, borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  loader: { margin: 'auto' },
});
