import AntDesign from '@expo/vector-icons/AntDesign';
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';

type Props = {
  onClose: () => void;
  /** How far the panel darkens what is behind it, from 0 to 1. */
  dim: number;
  /** Size and look of the panel. */
  style?: StyleProp<ViewStyle>;
  /** Where the panel lies. */
  onLayout?: (event: LayoutChangeEvent) => void;
  children: ReactNode;
};

/** A panel in the middle of a modal that closes by its cross and by a tap beside it. */
export function PanelLayer({ onClose, dim, style, onLayout, children }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.layer}>
      <Pressable
        aria-hidden
        focusable={false}
        testID="panel-backdrop"
        style={[StyleSheet.absoluteFill, { backgroundColor: `rgba(0, 0, 0, ${dim})` }]}
        onPress={onClose}
      />
      <View style={[styles.panel, style]} onLayout={onLayout}>
        {children}
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={texts[ServerTextKey.CLOSE]}
          hitSlop={10}
          style={styles.close}
          onPress={onClose}
        >
          <AntDesign name="close-circle" size={30} color={MyColors.white} aria-hidden />
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { width: '90%', borderRadius: 15 },
  close: { position: 'absolute', top: -40, right: 0 },
});
