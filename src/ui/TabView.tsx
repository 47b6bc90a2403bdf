/*
 * Joins a strip of tabs to a pager. A pressed header sends the pager to the page's index; the
 * pager reports the page it selects, and that report is stored, marks the header in the strip and
 * goes on to the parent. While loading, the strip and the sub tabs are left out.
 */
import { type ReactNode, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PagerHandle, PagerScrollState } from '@/platform/Pager';
import { ContinuePager } from './ContinuePager';
import type { ScreenChange, TabRoute } from './TabRoute';
import { type RenderTabContent, type TabStyles, Tabs } from './Tabs';

type Props = TabStyles & {
  /**
   * Names must be unique, since a press is turned into an index by the first route with that name.
   */
  routes: readonly TabRoute[];
  /** A page was selected, by its header or by a swipe. */
  onChangeScreen?: (screen: ScreenChange) => void;
  onScrollStateChanged?: (state: PagerScrollState) => void;
  tabsLoaded?: boolean;
  renderLoader?: () => ReactNode;
  renderTabContent?: RenderTabContent;
  /** Between the strip and the pages. */
  renderSubTabs?: () => ReactNode;
  pageContainerStyle?: StyleProp<ViewStyle>;
};

/** A strip of tabs over pages that can be swiped. */
export function TabView({
  routes,
  onChangeScreen,
  onScrollStateChanged,
  tabsLoaded,
  renderLoader,
  renderTabContent,
  renderSubTabs,
  pageContainerStyle,
  ...tabStyles
}: Props) {
  const pager = useRef<PagerHandle>(null);
  // Empty until the pager reports for the first time; till then the first route counts as current.
  const [reported, setReported] = useState<ScreenChange>();
  const first = routes[0] && { index: 0, routeName: routes[0].routeName };
  // Only an explicit false means loading; left out, the tabs count as loaded. Without a
  // `renderLoader` the pager is mounted even while loading. The page area goes only when
  // `tabsLoaded` is true and there are no routes.
  const isLoading = tabsLoaded === false;

  return (
    <View style={styles.whole}>
      {!isLoading && (
        <Tabs
          {...tabStyles}
          routes={routes}
          currentScreen={reported ?? first}
          renderTabContent={renderTabContent}
          onTabPress={(routeName) =>
            pager.current?.setPage(routes.findIndex((route) => route.routeName === routeName))
          }
        />
      )}
      {!isLoading && renderSubTabs?.()}
      {(routes.length > 0 || !tabsLoaded) && (
        <View style={[styles.whole, pageContainerStyle]}>
          {isLoading && renderLoader ? (
            renderLoader()
          ) : (
            <ContinuePager
              ref={pager}
              pages={routes}
              showDots={false}
              onScrollStateChanged={onScrollStateChanged}
              onChangeScreen={(screen) => {
                setReported(screen);
                onChangeScreen?.(screen);
              }}
            />
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ whole: { flex: 1 } });
