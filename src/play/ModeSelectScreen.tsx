import { useScrollToTop } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useMemo, useRef } from 'react';
import { Image, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { buildSettings } from '@/platform/buildSettings';
import { device } from '@/platform/device';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { useGetFreePlayStatus } from '@/services/useGetFreePlayStatus';
import { openModal } from '@/shell/modalStack';
import type { ScreenProps } from '@/shell/screens';
import { SoundId, Sounds } from '@/ui/Sounds';
import { showToastModal } from '@/ui/showToastModal';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { DriftingClouds } from './home/DriftingClouds';
import { EventPromoCarousel } from './home/EventPromoCarousel';
import { ModeButton } from './home/ModeButton';
import SkyGradientArt from './home/SkyGradientArt';
import { useModeSelect } from './home/useModeSelect';
import FreePlayIndicator from './parts/FreePlayIndicator';
import { SocialJumbo } from './parts/SocialJumbo';
import useAvailableIAARewards from './parts/useAvailableIAARewards';

const picture = (name: string) => `${buildSettings.assets}/app-assets/${name}.png`;
const watchColors = [MyColors.orange, MyColors.defaultBottomGradient];
const promoColors = ['#00810f', '#02710f', '#005A0A', '#024700'];
const soloColors = ['#90dd03', '#87d502', '#87d502', '#6dbd00', '#63b402'];

/** The home: every way to play, under a sky with what is going on. */
export function ModeSelectScreen(props: ScreenProps<'ModeSelectScreen'>) {
  const { navigation } = props;
  const { eventPromos, hostedCourse, watchCourse, hasCamera, freshWatchCourse, showPromotion, refresh } =
    useModeSelect(props);
  const texts = useAtomValue(serverTextDictAtom);
  const config = useAtomValue(appConfigAtom);
  const { freePlayReplenishStatus, getFreePlayReplenishStatus } = useGetFreePlayStatus();
  const { playSound } = useSoundPlayer();
  const { run, isRunning } = useOneAtATime();
  const { width, height } = useWindowDimensions();
  const scroll = useRef<ScrollView>(null);
  useScrollToTop(scroll);
  useAvailableIAARewards();

  const course = watchCourse?.course;
  const watchHost = course?.hasLiveHost ? course.hostDisplayName : undefined;
  const sibling = config?.coursePromos?.find(({ platforms }) => platforms?.includes(device.os));
  const showsThird = !!course || hasCamera;
  const skyHeight = height / 4 - 25;
  const title = (key: ServerTextKey) => upperCase(texts[key]);

  const go = useCallback(
    (screen: 'MultiplayerOptionsScreen' | 'CourseSelect') => {
      void playSound(Sounds[SoundId.TabClick]);
      navigation.navigate(screen);
    },
    [playSound, navigation],
  );
  const playMatch = useCallback(() => go('MultiplayerOptionsScreen'), [go]);
  const playSolo = useCallback(() => go('CourseSelect'), [go]);

  const error = texts[ServerTextKey.GLOBAL_WATCHCAM_VIEW_ERROR];
  const watch = useCallback(
    () =>
      void run(async () => {
        const courseAggregateView = await freshWatchCourse();
        if (!courseAggregateView?.course) {
          showToastModal({ iconType: 'error', message: error, color: MyColors.red, timeoutInMs: 4000 });
          return;
        }
        if (!navigation.isFocused()) return;
        void playSound(Sounds[SoundId.TabClick]);
        navigation.navigate('WatchLiveScreen', {
          courseAggregateView,
          isInGame: false,
          roundAggregate: undefined,
          isGlobalWatchCam: true,
        });
      }),
    [run, freshWatchCourse, error, navigation, playSound],
  );
  const openSibling = useCallback(() => {
    if (sibling) openModal('QuorviPromotionModal', { coursePromos: sibling });
  }, [sibling]);

  const shownPromos = useMemo(() => eventPromos?.filter(({ isHidden }) => !isHidden), [eventPromos]);
  const openPromo = useCallback(
    (id: string) => {
      const eventPromo = eventPromos?.find((promo) => promo.id === id);
      if (eventPromo) showPromotion({ eventPromo });
    },
    [eventPromos, showPromotion],
  );

  return (
    <View style={styles.screen}>
      <ScrollView
        ref={scroll}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        refreshControl={
          <PullToRefresh
            onRefresh={refresh}
            offset={device.os === 'ios' ? 0 : skyHeight}
            color={MyColors.white}
          />
        }
      >
        {/* The sky goes on above, where a pull uncovers it. */}
        <View style={styles.above} />
        <View style={[styles.sky, { height: skyHeight }]}>
          <SkyGradientArt width="100%" height="100%" preserveAspectRatio="none" style={styles.fill} />
          <DriftingClouds height={skyHeight} />
          {eventPromos?.length ? (
            !!shownPromos?.length && (
              <EventPromoCarousel
                eventPromoItems={shownPromos}
                setPromoModal={openPromo}
                height={Math.min(130, skyHeight - 12)}
              />
            )
          ) : (
            <Image
              accessibilityLabel="VurezoVozo"
              source={require('../assets/VurezoVozoLogo.png')}
              resizeMode="contain"
              style={styles.logo}
            />
          )}
        </View>
        {config?.showMultiplayer && (
          <ModeButton
            width={0.95 * width}
            title={title(ServerTextKey.MULTIPLAYER_PLAY_TITLE)}
            imageUrl={picture('golf_hole_vs')}
            onPress={playMatch}
          />
        )}
        {showsThird && !sibling && (
          <ModeButton
            width={0.95 * width}
            title={title(ServerTextKey.GLOBAL_WATCHCAM_TITLE)}
            imageUrl={picture('live_cam_button_cutout')}
            topTintColor={MyColors.yellow}
            gradientColors={watchColors}
            shadowColor={MyColors.darkOrange}
            hostName={watchHost}
            onlyHorizontalPopOut={!!watchHost}
            enablePushDownImage={!!watchHost}
            loadingText={isRunning ? texts[ServerTextKey.LOADING] : undefined}
            onPress={watch}
          />
        )}
        {showsThird && sibling && (
          <ModeButton
            width={0.95 * width}
            title={title(ServerTextKey.WIN_CASH)}
            imageUrl={sibling.imageUrl}
            topTintColor="#00c23d"
            gradientColors={promoColors}
            shadowColor="#012b00"
            onPress={openSibling}
          />
        )}
        <ModeButton
          width={0.95 * width}
          title={title(ServerTextKey.SOLO_PLAY_TITLE)}
          imageUrl={picture('golf_hole')}
          topTintColor="#b7ff00"
          gradientColors={soloColors}
          shadowColor="#376900"
          hostName={watchHost ? undefined : hostedCourse?.hostDisplayName}
          onPress={playSolo}
        />
        <View style={styles.channels}>
          <SocialJumbo />
        </View>
      </ScrollView>
      {freePlayReplenishStatus && (
        <FreePlayIndicator getFreePlayReplenishStatus={getFreePlayReplenishStatus} style={styles.freePlays} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.hillGreen },
  content: { alignItems: 'center', paddingBottom: 100 },
  above: { position: 'absolute', top: -600, right: 0, left: 0, height: 600, backgroundColor: '#47afdc' },
  sky: { width: '100%', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  fill: { position: 'absolute', top: 0, left: 0 },
  logo: { width: '65%', height: 125, maxHeight: '100%' },
  channels: { width: '90%', marginTop: 20 },
  freePlays: { position: 'absolute', top: 6, left: 6 },
});
