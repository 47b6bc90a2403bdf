import { Circle, Shadow } from '@shopify/react-native-skia';
import { Image, StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { Drawing } from './Drawing';

const mascot = require('../assets/roozleFace.png');

type Props = {
  radius: number;
  /** Colour of the disc behind the picture. The disc needs `shadow` too. */
  color?: string;
  /** The disc alone, without picture and ring. */
  greyedOut?: boolean;
  /** Colour of the disc's inner shadow. */
  shadow?: string;
  avatarImage?: string | null;
};

/** A player's round picture; the mascot's face for those who chose none. */
export function AvatarView({ radius: r, color, greyedOut = false, shadow, avatarImage }: Props) {
  const disc = !!color && !!shadow;
  const offset = disc ? r / 10 : 0;
  return (
    <View style={[styles.box, disc && { width: 2 * r, height: 2 * r }]}>
      {disc && (
        <Drawing style={StyleSheet.absoluteFill}>
          {!greyedOut && <Circle cx={r} cy={r} r={0.99 * r} color={MyColors.black} />}
          <Circle cx={r} cy={r} r={0.98 * r} color={color}>
            <Shadow dx={-5} dy={-5} blur={5} color={shadow} inner />
          </Circle>
        </Drawing>
      )}
      {!greyedOut && (
        <Image
          source={avatarImage ? { uri: avatarImage } : mascot}
          resizeMode="contain"
          style={{ position: 'absolute', left: offset, top: offset, width: 1.8 * r, height: 1.8 * r }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', height: '100%' },
});
