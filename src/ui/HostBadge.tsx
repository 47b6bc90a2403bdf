import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from './MyText';

type Props = {
  camera: string;
  name: string;
  /** Letters of the name that fit. */
  longest: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** The camera on red, and who hosts there. */
export function HostBadge({ camera, name, longest, style, textStyle }: Props) {
  const write = (text: string) => (
    <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, textStyle]}>
      {text}
    </MyText>
  );
  return (
    <View style={[styles.badge, style]}>
      <LinearGradient colors={[MyColors.redAlt, MyColors.redPressed]} style={styles.part}>
        {write(camera)}
      </LinearGradient>
      <View style={[styles.part, styles.name]}>
        {write(name.length > longest ? `${name.slice(0, longest)}...` : name)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', borderRadius: 5, overflow: 'hidden' },
  part: { justifyContent: 'center', paddingHorizontal: 5 },
  name: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 10 },
});
