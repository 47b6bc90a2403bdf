/*
 * Shows the courses of one tab in a two-column list, with pull to refresh, loading of further
 * pages and a footer. It holds no courses itself: they come in as props, and the callbacks report
 * what the player does or how far the list has come. Missing courses mean that the tab wasn't
 * loaded yet, and an empty array that it has none; the empty state relies on this difference.
 * `memo` spares it a drawing while the props stay the same, so callers should pass stable
 * callbacks.
 */
import { useScrollToTop } from '@react-navigation/native';
import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { memo, useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { CourseAggregateView } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { ContestRulesButton } from '@/shell/ContestRulesButton';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { SocialJumbo } from '../parts/SocialJumbo';
import CourseListItem, { COURSE_LIST_ITEM_HEIGHT } from './CourseListItem';
import { RollingBall } from './RollingBall';

/** Room for the tab bar and the free plays, which float over the list's top. */
const TOP_ROOM = 122;

type Props = {
  /** In display order; missing until the tab was loaded. */
  courses?: CourseAggregateView[];
  /**
   * Handed back with the calls to refresh, to report the first load and to fetch more, so the same
   * functions can serve several tabs. `onRefresh` goes without it.
   */
  courseTabId: string;
  hasFailed: boolean;
  loading: boolean;
  showLoadingMore: boolean;
  showSocialJumbo: boolean;
  showTournamentRulesCourseSelect: boolean;
  refreshCourses: (tabId: string, track: boolean) => unknown;
  onRefresh: () => void;
  tabLoadedOnce: (tabId: string) => void;
  onEndReachedCustom: (tabId: string) => void;
};

/**
 * The key is the place in the list, so a course that is listed twice can't clash with itself.
 * After a reorder the same key stands for another course.
 */
const keyOf = (_course: CourseAggregateView, index: number) => String(index);

/** One tab's courses in two columns. */
export const CourseList = memo(function CourseList({
  courses,
  courseTabId,
  hasFailed,
  loading,
  showLoadingMore,
  showSocialJumbo,
  showTournamentRulesCourseSelect,
  refreshCourses,
  onRefresh,
  tabLoadedOnce,
  onEndReachedCustom,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const list = useRef<FlashListRef<CourseAggregateView>>(null);
  // A tap on the tab that is already open scrolls the list back to its top.
  useScrollToTop(list);

  // Stays the same function until the tab or `refreshCourses` changes, so other drawings of the
  // list don't force its items to be drawn anew.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<CourseAggregateView>) => (
      <CourseListItem courseAggregateView={item} tabId={courseTabId} refreshCourses={refreshCourses} />
    ),
    [courseTabId, refreshCourses],
  );
  // The spinner takes precedence over everything else, and the contest rules appear only together
  // with the jumbo. Each variant leaves at least the height of one item below it.
  const footer = useMemo(() => {
    if (showLoadingMore) return <MySpinner color={MyColors.white} style={styles.more} />;
    if (!showSocialJumbo) return <View style={styles.gap} />;
    return (
      <View style={styles.end}>
        {showTournamentRulesCourseSelect && <ContestRulesButton />}
        <SocialJumbo />
      </View>
    );
  }, [showLoadingMore, showSocialJumbo, showTournamentRulesCourseSelect]);

  // With no items, an error shows only once loading is over, so a retry replaces it with the
  // loading state. An empty array leads to the text that there are no courses. Missing courses
  // that are neither loading nor failed show nothing, rather than claim that there are none. The
  // footer waits for the first course.
  return (
    <FlashList
      ref={list}
      data={courses}
      numColumns={2}
      renderItem={renderItem}
      keyExtractor={keyOf}
      contentContainerStyle={styles.content}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      refreshControl={<PullToRefresh onRefresh={onRefresh} offset={60} color={MyColors.white} />}
      ListEmptyComponent={
        hasFailed && !loading ? (
          <LoadError
            message={texts[ServerTextKey.GET_COURSE_LIST_ERROR_TXT]}
            onRetry={() => refreshCourses(courseTabId, true)}
          />
        ) : loading || courses ? (
          <NoCourses isLoading={loading} />
        ) : null
      }
      ListFooterComponent={courses?.length ? footer : null}
      onLoad={() => tabLoadedOnce(courseTabId)}
      onEndReached={() => onEndReachedCustom(courseTabId)}
      // The list tells of its end once, and a page may not have come.
      onScrollEndDrag={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        // True when less than half a screen is left below. With a height of 800 and a content of
        // 3000, that is from an offset above 1800. Content shorter than one and a half screens
        // meets it even at the top, so the callback must bear repeated calls.
        if (contentOffset.y + 1.5 * layoutMeasurement.height > contentSize.height)
          onEndReachedCustom(courseTabId);
      }}
    />
  );
});

export function NoCourses({ isLoading = false }: { isLoading?: boolean }) {
  const texts = useAtomValue(serverTextDictAtom);
  // While the dictionary lacks the chosen text, only the three dots are drawn.
  const key = isLoading ? ServerTextKey.LOADING_COURSES : ServerTextKey.NO_COURSES_AVAILABLE;
  return (
    <View style={styles.empty}>
      {isLoading && <RollingBall size={225} />}
      <MyText style={styles.emptyText}>{texts[key]}...</MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: TOP_ROOM },
  more: { marginTop: 10, marginBottom: COURSE_LIST_ITEM_HEIGHT },
  gap: { height: COURSE_LIST_ITEM_HEIGHT + 80 },
  end: { gap: 10, marginHorizontal: 15, marginBottom: COURSE_LIST_ITEM_HEIGHT },
  empty: { alignItems: 'center' },
  // Between the free plays on the left and as much room on the right.
  emptyText: {
    marginVertical: 10,
    marginHorizontal: 70,
    color: MyColors.white,
    fontSize: 24,
    textAlign: 'center',
  },
});
