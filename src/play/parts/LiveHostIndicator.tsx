import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

const LONGEST_NAME = 10;

type Props = {
  liveHostName: string;
  isPrimaryCam?: boolean | null;
  containerStyle?: StyleProp<ViewStyle>;
  hostNameTextStyle?: StyleProp<TextStyle>;
};

/** Who hosts a course live, on the course's corner. */
export function LiveHostIndicator({ liveHostName, isPrimaryCam, containerStyle, hostNameTextStyle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const camera = isPrimaryCam ? texts[ServerTextKey.LIVE].toUpperCase() : `${texts[ServerTextKey.CAM]} 2`;
  const name =
    liveHostName.length > LONGEST_NAME ? `${liveHostName.slice(0, LONGEST_NAME)}...` : liveHostName;
  return (
    <View style={[styles.badge, containerStyle]}>
      <LinearGradient colors={[MyColors.redAlt, MyColors.redPressed]} style={styles.part}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, hostNameTextStyle]}>
          {camera}
        </MyText>
      </LinearGradient>
      <View style={[styles.part, styles.name]}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={[styles.text, hostNameTextStyle]}>
          {name}
        </MyText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 6,
    left: 6,
    height: 20,
    flexDirection: 'row',
    borderRadius: 5,
    overflow: 'hidden',
  },
  part: { justifyContent: 'center', paddingHorizontal: 5 },
  name: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 10 },
});
