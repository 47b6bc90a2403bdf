import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useAtomValue } from 'jotai';
import { type ComponentProps, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userRolesAtom } from '@/domain/atoms/user';
import { ConnectionQuality, gradeStatistic } from '@/domain/ConnectionQuality';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { useAppConfig } from '@/domain/useAppConfig';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ErrorView } from '@/ui/ErrorView';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { SuccessView } from '@/ui/SuccessView';
import { type ConnectionGrade, gradeOf, useNetworkTools } from './useNetworkTools';
import { useWindowAverage } from './useWindowAverage';

type Figure = number | null | undefined;

type Props = {
  /** Of the video on the screen; its figures join the grade once all four are known. */
  videoStats?: { fps: Figure; jitter: Figure; packetLoss: Figure; rtt: Figure } | null;
  extraBottom?: number;
  visible?: boolean;
};

type IconName = ComponentProps<typeof MaterialIcons>['name'];

type Look = {
  wifiIcon: IconName;
  icon: IconName;
  color: string;
  title: ServerTextKey;
  message: ServerTextKey;
};

const poor: Look = {
  wifiIcon: 'signal-wifi-off',
  icon: 'signal-cellular-off',
  color: MyColors.red,
  title: ServerTextKey.POOR_CONNECTION_TITLE,
  message: ServerTextKey.CONNECTION_WARN_LONG_MSG,
};

const looks: Partial<Record<ConnectionQuality, Look>> = {
  [ConnectionQuality.Not_Connected]: poor,
  [ConnectionQuality.Low]: poor,
  [ConnectionQuality.Medium]: {
    wifiIcon: 'network-check',
    icon: 'signal-cellular-connected-no-internet-4-bar',
    color: MyColors.warning,
    title: ServerTextKey.CONNWARN_TITLE,
    message: ServerTextKey.CONNECTION_WARN_LONG_MSG,
  },
  [ConnectionQuality.High]: {
    wifiIcon: 'wifi',
    icon: 'signal-cellular-4-bar',
    color: MyColors.green,
    title: ServerTextKey.GOOD_CONN_TITLE,
    message: ServerTextKey.GOOD_CONN_DESC,
  },
};

/** Grades the connection, tells the rest of the app, and shows the player how it is. */
export function NetworkStatusIndicator({ videoStats, extraBottom = 0, visible = true }: Props) {
  const { appNetworkToolConfig: config } = useAppConfig();
  const { type, connectionQuality, indicatorFactors } = useNetworkTools({
    key: 'NetworkStatusIndicator',
    windowLength: config.windowCollectionLength,
    updateFrequencyMs: config.updateFrequencyMs,
  });
  const jitter = useWindowAverage(videoStats?.jitter, config.windowCollectionLength);
  const packetLoss = useWindowAverage(videoStats?.packetLoss, config.windowCollectionLength);
  const fps = useWindowAverage(videoStats?.fps, config.windowCollectionLength);
  const rtt = useWindowAverage(videoStats?.rtt, config.windowCollectionLength);

  function calculateConnectionQuality(): ConnectionGrade {
    if (!jitter || !packetLoss || !fps || !rtt) return { connectionQuality, indicatorFactors };
    return gradeOf([
      ...indicatorFactors,
      { stat: 'jitter', result: gradeStatistic('jitter', jitter, config.jitterBenchmarks) },
      { stat: 'packet loss', result: gradeStatistic('packetLoss', packetLoss, config.packetLossBenchmarks) },
      { stat: 'fps', result: gradeStatistic('frameRate', fps, config.frameRateBenchmarks) },
      { stat: 'video rtt', result: gradeStatistic('rtt', rtt, config.rttBenchmarks) },
    ]);
  }

  if (!visible) return null;
  return (
    <ConnectionBadge
      grade={calculateConnectionQuality()}
      onWifi={type === 'wifi'}
      extraBottom={extraBottom}
    />
  );
}

type BadgeProps = { grade: ConnectionGrade; onWifi: boolean; extraBottom?: number };

/** The icon of a grade; a tap explains it. */
export function ConnectionBadge({ grade, onWifi, extraBottom = 0 }: BadgeProps) {
  const insets = useSafeAreaInsets();
  const texts = useAtomValue(serverTextDictAtom);
  const isStaff = useAtomValue(userRolesAtom).includes('Internal');
  // The grade may change while its explanation is read.
  const [explained, setExplained] = useState<Look>();

  const look = looks[grade.connectionQuality];
  const Explanation = explained === looks[ConnectionQuality.High] ? SuccessView : ErrorView;
  const close = () => setExplained(undefined);
  return (
    <>
      {look && (
        <View style={[styles.place, { bottom: extraBottom + insets.bottom + 80 }]}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={capitalizeEachWord(texts[look.title])}
            hitSlop={{ top: 17, right: 17 }}
            style={styles.badge}
            onPress={() => setExplained(look)}
          >
            <RimmedIcon name={onWifi ? look.wifiIcon : look.icon} color={look.color} />
            {isStaff && grade.connectionQuality !== ConnectionQuality.High && (
              <MyText style={[styles.factors, { color: look.color }]}>
                {grade.indicatorFactors.map(({ stat }) => stat).join('/')}
              </MyText>
            )}
          </Pressable>
        </View>
      )}
      {explained && (
        <MyModal visible>
          <Explanation
            title={capitalizeEachWord(texts[explained.title])}
            desc={texts[explained.message]}
            onDismiss={close}
          />
        </MyModal>
      )}
    </>
  );
}

/** The badge is as wide as this icon, so its white rim lies around the strokes and takes no room of its own. */
function RimmedIcon({ name, color }: { name: IconName; color: string }) {
  return (
    <View>
      {rim.map((place) => (
        <MaterialIcons
          key={JSON.stringify(place)}
          name={name}
          size={ThemeFontSizes.Small}
          color={MyColors.white}
          style={[styles.rim, place]}
          aria-hidden
        />
      ))}
      <MaterialIcons name={name} size={ThemeFontSizes.Small} color={color} />
    </View>
  );
}

const rim = [
  { left: -1, top: 0 },
  { left: 1, top: 0 },
  { left: 0, top: -1 },
  { left: 0, top: 1 },
];

const styles = StyleSheet.create({
  rim: { position: 'absolute' },
  place: { position: 'absolute', left: 0, zIndex: 1000, elevation: 1000 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    // No wider than its icon, so that it stays in the margin of the lists below.
    paddingVertical: 3,
    borderTopRightRadius: 6,
    borderBottomRightRadius: 6,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  factors: { fontSize: 12 },
});
