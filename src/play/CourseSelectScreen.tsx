import { useAtomValue } from 'jotai';
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { appConfigAtom } from '@/domain/atoms/app';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import type { PagerHandle } from '@/platform/Pager';
import { useGetFreePlayStatus } from '@/services/useGetFreePlayStatus';
import type { ScreenProps } from '@/shell/screens';
import { ContinuePager } from '@/ui/ContinuePager';
import { SoundId, Sounds } from '@/ui/Sounds';
import { Tabs } from '@/ui/Tabs';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { CourseList, NoCourses } from './courses/CourseList';
import { CoursesError } from './courses/CoursesError';
import { useCourseSelect } from './courses/useCourseSelect';
import FreePlayIndicator from './parts/FreePlayIndicator';
import useAvailableIAARewards from './parts/useAvailableIAARewards';

const MOST_EQUAL_TABS = 3;

/** The courses by tabs, with how many play on each right now. */
export function CourseSelectScreen({ route }: ScreenProps<'CourseSelect'>) {
  const {
    tabs,
    firstIndex,
    hasFailed,
    retry,
    page,
    onChangeScreen,
    currentTabId,
    lists,
    isLoading,
    loadTabCourses,
    loadNextPage,
    allowPaging,
    refresh,
  } = useCourseSelect(route.params?.courseTabId);
  const showsRules = useAtomValue(appConfigAtom)?.showTournamentRulesCourseSelect ?? true;
  const { freePlayReplenishStatus, getFreePlayReplenishStatus } = useGetFreePlayStatus();
  const { playSound } = useSoundPlayer();
  useAvailableIAARewards();

  const pages = useMemo(
    () =>
      tabs?.map(({ id, displayName }) => {
        const { courses, hasFailed = false, shouldRequest = false } = lists[id] ?? {};
        return {
          routeName: id,
          title: displayName ?? '',
          component: (
            <CourseList
              courses={courses}
              courseTabId={id}
              hasFailed={hasFailed}
              loading={isLoading && (!courses || hasFailed)}
              showLoadingMore={isLoading && shouldRequest}
              showSocialJumbo={!shouldRequest || (courses?.length ?? 0) < 40}
              showTournamentRulesCourseSelect={showsRules}
              refreshCourses={loadTabCourses}
              onRefresh={refresh}
              tabLoadedOnce={allowPaging}
              onEndReachedCustom={loadNextPage}
            />
          ),
        };
      }),
    [tabs, lists, isLoading, showsRules, loadTabCourses, refresh, allowPaging, loadNextPage],
  );

  // Tabs that came or went may have moved the shown one.
  const pager = useRef<PagerHandle>(null);
  const index = tabs?.findIndex(({ id }) => id === currentTabId) ?? -1;
  const shownIndex = page?.index;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the player's own changes come from the pager
  useEffect(() => {
    if (index >= 0 && shownIndex !== index) pager.current?.setPageWithoutAnimation(index);
  }, [tabs]);

  const press = (routeName: string) => {
    void playSound(Sounds[SoundId.ChangeSubTab]);
    pager.current?.setPageWithoutAnimation(tabs?.findIndex(({ id }) => id === routeName) ?? 0);
  };

  return (
    <View style={styles.screen}>
      {pages?.length === 0 && (
        <View style={styles.empty}>
          <NoCourses />
        </View>
      )}
      {pages ? (
        <>
          <ContinuePager
            ref={pager}
            pages={pages}
            showDots={false}
            initialPageIndex={firstIndex}
            onChangeScreen={onChangeScreen}
          />
          <View style={styles.bar}>
            <Tabs
              routes={pages}
              currentScreen={currentTabId ? { index, routeName: currentTabId } : undefined}
              scrollable={pages.length > MOST_EQUAL_TABS}
              autoScaleTabHeaderText
              onTabPress={press}
              tabContainerStyle={styles.strip}
              tabStyle={styles.tab}
              activeTabStyle={[styles.tab, styles.active]}
              titleStyle={styles.title}
            />
          </View>
        </>
      ) : (
        hasFailed && <CoursesError onRetry={retry} />
      )}
      {freePlayReplenishStatus && (
        <FreePlayIndicator getFreePlayReplenishStatus={getFreePlayReplenishStatus} style={styles.freePlays} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.hillGreen },
  empty: { paddingTop: 40 },
  bar: { position: 'absolute', top: 0, right: 0, left: 0, backgroundColor: MyColors.green },
  strip: { backgroundColor: MyColors.green },
  tab: { margin: 4, paddingHorizontal: 4, minHeight: 40, borderRadius: 20, backgroundColor: MyColors.green },
  active: { backgroundColor: MyColors.orange },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: Math.min(16, ThemeFontSizes.Medium),
    textAlign: 'center',
  },
  freePlays: { position: 'absolute', top: 54, left: 4 },
});
