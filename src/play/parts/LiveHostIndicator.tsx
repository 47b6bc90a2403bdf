import { useAtomValue } from 'jotai';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { upperCase } from '@/domain/utils/text';
import { HostBadge } from '@/ui/HostBadge';

type Props = {
  liveHostName: string;
  isPrimaryCam?: boolean | null;
  containerStyle?: StyleProp<ViewStyle>;
  hostNameTextStyle?: StyleProp<TextStyle>;
};

/** Who hosts a course live, on the course's corner. */
export function LiveHostIndicator({ liveHostName, isPrimaryCam, containerStyle, hostNameTextStyle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const camera = isPrimaryCam ? upperCase(texts[ServerTextKey.LIVE]) : `${texts[ServerTextKey.CAM]} 2`;
  return (
    <HostBadge
      camera={camera}
      name={liveHostName}
      longest={10}
      style={[styles.corner, containerStyle]}
      textStyle={hostNameTextStyle}
    />
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', top: 6, left: 6, height: 20 } });
