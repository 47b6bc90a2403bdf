import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { EndpointConfig } from '@/domain/EndpointConfig';
import type { HoleMetadataDTO } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { GreenButton } from '@/ui/Buttons';
import { DialogLayer } from '@/ui/DialogLayer';
import { PanAndZoom } from './course/parts/PanAndZoom';

type Props = {
  hole?: Pick<HoleMetadataDTO, 'previewAssetUrls'> | null;
  /** The live game stays visible behind it. */
  isInGame: boolean;
  isVisible: boolean;
  onClose: () => void;
};

/** The slopes of a hole, to move and to enlarge. */
export function HoleTopographyModal({ hole, isInGame, isVisible, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const uri = hole?.previewAssetUrls?.[0] ?? EndpointConfig.DEFAULT_HOLE_TOPOGRAPHY_IMAGE;
  return (
    <DialogLayer animationType="slide" visible={isVisible}>
      <View style={[styles.ground, isInGame && styles.inGame]}>
        <PanAndZoom key={uri} uri={uri} width={width} height={height - 100} />
        <View style={[styles.button, { marginBottom: bottom }]}>
          <GreenButton title={texts[ServerTextKey.CLOSE]} onPress={onClose} />
        </View>
      </View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'black' },
  inGame: { paddingVertical: 10, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  button: { width: '90%', maxWidth: 400 },
});
