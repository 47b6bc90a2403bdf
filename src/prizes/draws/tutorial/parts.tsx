import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { Bounce } from '@/ui/Bounce';
import { MyText } from '@/ui/MyText';

/** `opacity` from 0 to 1. It takes the taps meant for what it covers. */
export const Veil = ({ opacity, ref }: { opacity: number; ref?: Ref<View> }) => (
  <View ref={ref} style={[StyleSheet.absoluteFill, { backgroundColor: `rgba(0, 0, 0, ${opacity})` }]} />
);

type Props = { text: string; lines: number /** Where the arrow's tip is. */; x: number; y: number };

/** Words above a place, with an arrow down to it. */
export const PointDown = ({ text, lines, x, y }: Props) => (
  <View style={[styles.column, { height: y }]}>
    <MyText numberOfLines={lines} adjustsFontSizeToFit style={styles.text}>
      {text}
    </MyText>
    <Bounce style={[styles.arrow, { marginLeft: x - 35 }]}>
      <FontAwesome name="arrow-down" size={70} color={MyColors.white} />
    </Bounce>
  </View>
);

const styles = StyleSheet.create({
  column: { position: 'absolute', top: 0, right: 0, left: 0, justifyContent: 'flex-end' },
  text: {
    marginHorizontal: 15,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 36,
    textAlign: 'center',
  },
  arrow: { width: 70, alignItems: 'center' },
});

export const tutorialStyles = StyleSheet.create({
  button: { position: 'absolute', bottom: 50, width: '90%', alignSelf: 'center' },
});
