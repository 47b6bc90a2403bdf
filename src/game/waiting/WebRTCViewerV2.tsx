import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { WebRtcChannelDetails } from '@/domain/records/video';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { StreamView } from '@/platform/rtc';
import { WebRtcChannelConnectionState } from '@/realtime/videoChannels';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';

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
    <View style={styles.notice}>
      <MyText accessibilityLiveRegion="polite" style={styles.text}>
        {texts[ServerTextKey.RECONNECTING]}
      </MyText>
      <MySpinner color={MyColors.white} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%', alignItems: 'flex-start', justifyContent: 'flex-start' },
  notice: {
    ...StyleSheet.absoluteFill,
    gap: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MyColors.orange,
  },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
});
