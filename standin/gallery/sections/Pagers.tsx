/*
 * Shows tabs, pagers and expandable text with a shared set of three coloured pages. Two samples
 * keep state so that the effect of a callback can be read on screen: the tab view lists the
 * screens it reported, and the first pager says when it was completed. The others have fixed props
 * and nothing to record.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { BlueButton } from '@/ui/Buttons';
import { ContinuePager } from '@/ui/ContinuePager';
import { MyText } from '@/ui/MyText';
import { SeeMoreExpandable } from '@/ui/SeeMoreExpandable';
import { Tabs } from '@/ui/Tabs';
import { TabView } from '@/ui/TabView';

/**
 * The styles come first because the routes below call page() while the module loads, and page()
 * reads them. Declared further down, they would not be initialised yet and loading would throw.
 */
const styles = StyleSheet.create({
  tall: { height: 300 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 20, color: MyColors.white },
  note: { padding: 6, color: MyColors.darkBlue },
});

const page = (text: string, color: string): ReactNode => (
  <View style={[styles.page, { backgroundColor: color }]}>
    <MyText style={styles.text}>{text}</MyText>
  </View>
);

const routes = [
  { routeName: 'prizes', title: 'Prizes', component: page('Win something', MyColors.hillGreen) },
  {
    routeName: 'leaders',
    title: 'Leaders',
    component: page('Who is best?', MyColors.blue),
    showRedDotIndicator: true,
  },
  { routeName: 'win', title: 'Win', component: page('Instantly', MyColors.purple) },
];
/**
 * These routes carry only a name and a title, as they are used for a bar of tabs with no pages
 * beneath. Six of them give the bar something to scroll.
 */
const courses = ['New', 'Instant wins', 'Tournaments', 'Prize draws', 'Multiplayer', 'Practice'].map(
  (title) => ({
    routeName: title,
    title,
  }),
);

export function TabsOverPages() {
  // Appends each reported route name instead of replacing the last one, so a change reported twice
  // would show up as a repeated name.
  const [changes, setChanges] = useState<string[]>([]);
  return (
    <View style={styles.tall}>
      <TabView
        routes={routes}
        onChangeScreen={({ routeName }) => setChanges((before) => [...before, routeName])}
      />
      <MyText style={styles.note}>Reported: {changes.join(', ')}</MyText>
    </View>
  );
}

export function PagesWithButton() {
  // Counts how many of the three routes the pager receives. The button adds 3 modulo 4, which is
  // one less with a wrap: 3, 2, 1, 0, then 3 again. At 0 the pager gets an empty list, and below 2
  // the initial index of 1 points past the last page.
  const [count, setCount] = useState(3);
  // Never set back to false, so after completion the note stays on "Completed" even as the number
  // of pages changes.
  const [isDone, setIsDone] = useState(false);
  return (
    <View style={styles.tall}>
      <ContinuePager
        pages={routes.slice(0, count)}
        initialPageIndex={1}
        showContinue
        onComplete={() => setIsDone(true)}
      />
      <MyText style={styles.note}>{isDone ? 'Completed' : `${count} pages`}</MyText>
      <BlueButton title="One page less" onPress={() => setCount((before) => (before + 3) % 4)} />
    </View>
  );
}

export function PagesWithTwoButtons() {
  return (
    <View style={styles.tall}>
      <ContinuePager
        pages={routes}
        showDots={false}
        showContinue
        buttonText="Claim prizes"
        onOptional={() => {}}
        optionalText="Maybe later"
      />
    </View>
  );
}

/**
 * The index counts from zero and must agree with the route name: 4 is the fifth entry,
 * Multiplayer, which lies well along the bar.
 */
export function ScrollingTabs() {
  return <Tabs scrollable routes={courses} currentScreen={{ index: 4, routeName: 'Multiplayer' }} />;
}

/**
 * The same long text is cut to one line and, with autoExpand, to two. The third text is short, for
 * the case where there is nothing more to reveal.
 */
export function SeeMore() {
  const text =
    'A green with a hill in the middle and a lake behind it. Aim left of the flag, not too hard, and let the slope do the rest.';
  return (
    <View style={{ gap: 10 }}>
      <SeeMoreExpandable text={text} maxLines={1} />
      <SeeMoreExpandable text={text} maxLines={2} autoExpand />
      <SeeMoreExpandable text="Too short for a toggle" maxLines={1} />
    </View>
  );
}
