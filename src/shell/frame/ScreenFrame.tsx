import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { NavigationService } from '@/domain/NavigationService';
import { buildSettings } from '@/platform/buildSettings';
import { Frame } from './Frame';
import { subjectOf } from './subjectOf';

type Props = {
  children: ReactNode;
  route: { name: string; params?: object };
  options: StackNavigationOptions;
};

/** Names the first screen: left to itself, a new player's would be the tutorial, which may be what is broken. */
const goHome = () => {
  const playTab = { screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } };
  const home = { name: 'HomeTabScreen', params: { screen: 'Home', params: playTab } };
  NavigationService.reset({ index: 0, routes: [home] });
};

/** Around every screen of every stack. Tests know the route by its marks. */
export function ScreenFrame({ children, route, options }: Props) {
  return (
    <View style={styles.screen} testID={`screen-${route.name}`}>
      <Frame key={subjectOf(route)} name={route.name} onLeave={options.headerShown ? undefined : goHome}>
        {children}
      </Frame>
      {buildSettings.standin && (
        <Text style={styles.params} testID={`params-${route.name}`}>
          {JSON.stringify(route.params ?? {})}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, params: { display: 'none' } });
