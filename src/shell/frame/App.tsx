import {
  DefaultTheme,
  NavigationContainer,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { ReducedMotionConfig, ReduceMotion } from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { appStore } from '@/domain/atoms/appStore';
import { NavigationService } from '@/domain/NavigationService';
import { MyColors } from '@/domain/Theme';
import { analytics } from '@/platform/analytics';
import { attribution } from '@/platform/attribution';
import { backButton } from '@/platform/backButton';
import { device } from '@/platform/device';
import { engagement } from '@/platform/engagement';
import { network } from '@/platform/network';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { IAPContext } from '@/store/IAPContext';
import { endSheet } from '@/ui/openShareSheet';
import { catchStrayTap, noteChange } from '@/ui/strayTap';
import { ToastHost } from '@/ui/ToastHost';
import { currentRouteAtom } from '../bars';
import { CommonRootContextProvider } from '../CommonRootContext';
import { ModalStack } from '../modals/ModalStack';
import { NoConnectionModal } from '../NoConnectionModal';
import { loadFirstFonts } from '../startup/loadFonts';
import { usePushLinks } from '../startup/usePushLinks';
import { RootScreen } from './RootScreen';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: MyColors.orange } };

function useFonts() {
  const [areLoaded, setAreLoaded] = useState(false);
  useEffect(() => {
    loadFirstFonts().then(() => setAreLoaded(true));
  }, []);
  return areLoaded;
}

function useIsConnected() {
  const [isConnected, setIsConnected] = useState(true);
  useEffect(() => network.onChange(({ connected }) => setIsConnected(connected)), []);
  return isConnected;
}

export function App() {
  const areFontsLoaded = useFonts();
  const isConnected = useIsConnected();
  usePushLinks();

  useEffect(() => {
    engagement.createNotificationChannel({
      id: 'ZBQUserNotification',
      name: 'ZBQ User Notification',
      description: 'ZBQ User Notification',
      importance: 5,
    });
    attribution.start();
    return () => attribution.stop();
  }, []);

  return (
    areFontsLoaded && (
      <IAPContext>
        <RunningApp isConnected={isConnected} />
      </IAPContext>
    )
  );
}

function RunningApp({ isConnected }: { isConnected: boolean }) {
  const container = useRef<NavigationContainerRef<ParamListBase>>(null);
  const lastRouteName = useRef<string>(undefined);
  const [isInGame, setIsInGame] = useState(false);

  useEffect(
    () =>
      backButton.onUnhandled(() => {
        if (!container.current?.canGoBack()) return false;
        container.current.goBack();
        return true;
      }),
    [],
  );

  const followRoute = () => {
    noteChange();
    const route = container.current?.getCurrentRoute();
    const name = route?.name;
    appStore.set(currentRouteAtom, route && { name: route.name, key: route.key });
    if (name && name !== lastRouteName.current) {
      analytics.track('screen_view', { currentRouteName: name }).catch(() => {});
    }
    lastRouteName.current = name;
    // All that this component draws anew is the whole app, so only entering and leaving the game may do it.
    setIsInGame(name === 'GameScreenV3');
  };

  return (
    // Here, for iPhones' dialogs lie outside of the views below. Browsers aren't asked: their provider drops it.
    <SafeAreaProvider onStartShouldSetResponderCapture={catchStrayTap}>
      {/* Without motion, what slides in would never come. */}
      <ReducedMotionConfig mode={ReduceMotion.Never} />
      {device.os !== 'ios' && <StatusBar style="light" />}
      <NavigationContainer
        ref={(navigator) => {
          container.current = navigator;
          NavigationService.setTopLevelNavigator(navigator);
        }}
        theme={theme}
        documentTitle={{ enabled: false }}
        // Screens name a route and need not know which navigator has it.
        navigationInChildEnabled
        onStateChange={followRoute}
      >
        <CommonRootContextProvider>
          <WebRtcContextProvider>
            <KeyboardProvider>
              <GestureHandlerRootView onTouchStart={endSheet} style={styles.root}>
                <RootScreen />
                <ModalStack />
                <ToastHost />
              </GestureHandlerRootView>
            </KeyboardProvider>
          </WebRtcContextProvider>
        </CommonRootContextProvider>
      </NavigationContainer>
      <NoConnectionModal isVisible={!isConnected && !isInGame} isInRound={false} />
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ root: { flex: 1 } });
