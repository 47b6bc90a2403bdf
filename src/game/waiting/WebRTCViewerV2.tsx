import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { WebRtcChannelDetails } from '@/domain/records/video';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { StreamView } from '@/platform/rtc';
import { WebRtcChannelConnectionState } from '@/realtime/videoChannels';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { LOSS_SHOWN_AFTER_MS } from '../constants';

type Props = {
  /** None while no channel is connected. */
  channelDetails?: WebRtcChannelDetails;
  objectFit?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
  onLayout?: ViewProps['onLayout'];
  enableReconnectingOverlay?: boolean;
};

export const WebRTCViewerV2 = memo(function WebRTCViewerV2({
  channelDetails,
  objectFit = 'contain',
  style = styles.fill,
  onLayout,
  enableReconnectingOverlay = false,
}: Props) {
  const isLost = !channelDetails || channelDetails.state === WebRtcChannelConnectionState.Reconnecting;
  if (isLost && enableReconnectingOverlay) return <WebRtcReconnectOverlay />;
  if (!channelDetails?.mediaStream) return null;
  return (
    <StreamView stream={channelDetails.mediaStream} objectFit={objectFit} style={style} onLayout={onLayout} />
  );
});

function WebRtcReconnectOverlay() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    // Between two greens of a match there is no picture for a moment, either.
    <Animated.View entering={FadeIn.delay(LOSS_SHOWN_AFTER_MS)} style={styles.notice}>
      <MyText accessibilityLiveRegion="polite" style={styles.text}>
        {texts[ServerTextKey.RECONNECTING]}
      </MyText>
      <MySpinner color={MyColors.white} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%', alignItems: 'flex-start', justifyContent: 'flex-start' },
  notice: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    backgroundColor: MyColors.orange,
  },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
