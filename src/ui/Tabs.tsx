/*
 * Draws a row of tab headers, either sharing the width equally or as wide as their titles in a
 * strip that scrolls. The selected name follows `currentScreen`, but a press moves it at once,
 * before the parent answers. In the scrolling strip each header reports its place when laid out,
 * and `useStripInView` uses these places to bring the selected one into view.
 */
import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import {
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';
import type { ScreenChange, TabRoute } from './TabRoute';

export type TabStyles = {
  tabStyle?: StyleProp<ViewStyle>;
  activeTabStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  activeTitleStyle?: StyleProp<TextStyle>;
  tabContainerStyle?: StyleProp<ViewStyle>;
};

/**
 * Gets the finished title style, active or not, so custom content need not work out the selection.
 */
export type RenderTabContent = (route: TabRoute, titleStyle: StyleProp<TextStyle>) => ReactNode;

type Props = TabStyles & {
  routes: readonly TabRoute[];
  /** A selection made elsewhere. */
  currentScreen?: ScreenChange;
  /** Tabs as wide as their titles, in a strip that scrolls. */
  scrollable?: boolean;
  onTabPress?: (routeName: string) => void;
  renderTabContent?: RenderTabContent;
  autoScaleTabHeaderText?: boolean;
  /** While false, the strip is empty. */
  tabsLoaded?: boolean;
};

type Extent = { x: number; width: number };

export function Tabs({
  routes,
  currentScreen,
  scrollable = false,
  onTabPress,
  renderTabContent,
  autoScaleTabHeaderText = false,
  tabsLoaded = true,
  tabStyle,
  activeTabStyle,
  titleStyle,
  activeTitleStyle,
  tabContainerStyle,
}: Props) {
  const given = currentScreen?.routeName;
  // Holds the selection together with the `currentScreen` name it was made under. From A, pressing
  // B gives given A, selected B; when the parent then reports B, both become B.
  const [selection, setSelection] = useState({ given, selected: given });
  // Setting state while rendering makes React start over before it draws the old selection. The
  // condition is what ends this: the next pass finds both names equal. Only names are compared, so
  // a new object with the same name leaves a press standing.
  if (selection.given !== given) setSelection({ given, selected: given });
  const { selected } = selection;

  const press = (routeName: string) => {
    setSelection({ given, selected: routeName });
    onTabPress?.(routeName);
  };

  const strip = useStripInView(selected);
  const headers = routes.map((route) => {
    const isSelected = route.routeName === selected;
    // A selected tab without an `activeTitleStyle` falls back to `titleStyle`. The box differs: a
    // selected one never gets `tabStyle`.
    const textStyle = [styles.title, (isSelected && activeTitleStyle) || titleStyle];
    return (
      <Pressable
        key={route.routeName}
        android_disableSound
        accessibilityRole="tab"
        aria-selected={isSelected}
        style={[
          styles.tab,
          !scrollable && styles.equal,
          isSelected ? [styles.selected, activeTabStyle] : tabStyle,
          scrollable && styles.titleWide,
        ]}
        onPress={() => press(route.routeName)}
        onLayout={({ nativeEvent }) => strip.place(route.routeName, nativeEvent.layout)}
      >
        {renderTabContent ? (
          renderTabContent(route, textStyle)
        ) : (
          <MyText
            adjustsFontSizeToFit={autoScaleTabHeaderText}
            numberOfLines={autoScaleTabHeaderText ? 1 : undefined}
            style={textStyle}
          >
            {route.title}
          </MyText>
        )}
        {route.showRedDotIndicator && <View style={styles.redDot} />}
      </Pressable>
    );
  });

  // Used as the least width of the scrolling content, so a few short tabs still span the window.
  // Being a hook, it has to stand before the early return.
  const { width } = useWindowDimensions();
  if (!scrollable) {
    return (
      <View accessibilityRole="tablist" style={[styles.strip, tabContainerStyle]}>
        {tabsLoaded && headers}
      </View>
    );
  }
  return (
    <ScrollView
      ref={strip.ref}
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => strip.scrolled(nativeEvent.contentOffset.x)}
      onLayout={({ nativeEvent }) => strip.resized(nativeEvent.layout.width)}
      style={[styles.scrollingStrip, tabContainerStyle]}
      contentContainerStyle={{ minWidth: width }}
    >
      {tabsLoaded && headers}
    </ScrollView>
  );
}

/** Brings the selected header to the strip's left edge, unless it can be seen whole. */
function useStripInView(selected: string | undefined) {
  const ref = useRef<ScrollView>(null);
  // Refs, not state: scrolling and layout write here often, and none of it needs a render.
  const view = useRef<Extent>({ x: 0, width: 0 });
  const headers = useRef(new Map<string, Extent>());

  const show = useCallback((routeName: string | undefined) => {
    const header = routeName === undefined ? undefined : headers.current.get(routeName);
    // On the first run no header has been laid out yet; `place` makes up for it.
    if (!header) return;
    const { x, width } = view.current;
    // Seeing 0 to 300, a header from 100 to 180 stays put, while one from 250 to 330 is cut off
    // and makes the strip scroll to 250. While the width is still 0 nothing counts as inside.
    const isInside = x < header.x && header.x + header.width < x + width;
    // The strip that does not scroll never sets this ref, so there the call does nothing.
    if (!isInside) ref.current?.scrollTo({ x: header.x, animated: false });
  }, []);
  // `show` reads only refs and never changes, so this runs on mount and when the selection
  // changes, not on each render.
  useEffect(() => show(selected), [selected, show]);

  return {
    ref,
    scrolled: (x: number) => {
      view.current.x = x;
    },
    resized: (width: number) => {
      view.current.width = width;
    },
    place: (routeName: string, extent: Extent) => {
      // Later layouts only update the stored place, so a header that changes its size does not
      // pull the strip away from where the player scrolled it.
      const isNew = !headers.current.has(routeName);
      headers.current.set(routeName, extent);
      // A strip that opens on a later tab learns only now where it is.
      if (isNew && routeName === selected) show(routeName);
    },
  };
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', width: '100%' },
  scrollingStrip: { flexGrow: 0, flexShrink: 0 },
  tab: { minHeight: 44, alignItems: 'center', justifyContent: 'center', backgroundColor: '#2293F4' },
  equal: { flex: 1, paddingHorizontal: 8 },
  titleWide: { paddingHorizontal: 20 },
  selected: { backgroundColor: '#218ae0' },
  title: { textAlign: 'center', fontSize: ThemeFontSizes.Medium, color: MyColors.white },
  redDot: {
    position: 'absolute',
    right: 5,
    width: 15,
    height: 15,
    borderRadius: 7.5,
    backgroundColor: MyColors.redIndicator,
  },
});
