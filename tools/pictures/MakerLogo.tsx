import Svg, { Path, Text } from 'react-native-svg';

/** The maker's name in white, for coloured grounds: an H whose bar is a green with its flag. */
export default function MakerLogo() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 600 160">
      <Path
        fill="#fff"
        d="M20 22a10 10 0 0 1 20 0v48c22-13 46-13 68 0V22a10 10 0 0 1 20 0v116a10 10 0 0 1-20 0V96c-20-17-48-17-68 0v42a10 10 0 0 1-20 0Z"
      />
      <Path fill="#fff" d="M71 16h5v48h-5ZM76 16l26 10-26 11Z" />
      <Text x={160} y={106} fill="#fff" fontFamily="Overpass-Bold" fontSize={80} letterSpacing={5}>
        halvane
      </Text>
    </Svg>
  );
}
