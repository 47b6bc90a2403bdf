import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';

type Props = { title: string; buttonImage: ReactNode; onPress: () => void };

/** Half a row wide. */
export function CategoryButton({ title, buttonImage, onPress }: Props) {
  const { playSound } = useSoundPlayer();
  const press = () => {
    void playSound(Sounds[SoundId.TabClick]);
    onPress();
  };
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={title}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      onPress={press}
    >
      <LinearGradient
        colors={[MyColors.defaultTopGradient, MyColors.defaultBottomGradient]}
        style={styles.face}
      >
        <View style={styles.picture}>{buttonImage}</View>
        <MyText numberOfLines={2} maxScale={1.3} style={styles.title}>
          {title}
        </MyText>
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { width: '50%', padding: 6 },
  pressed: { opacity: 0.6 },
  face: { height: 170, padding: 12, borderRadius: 15 },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
});
