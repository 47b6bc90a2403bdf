import Svg, { Path } from 'react-native-svg';

/** Android shows the shape alone of a message's icon, in a colour of its own, so the face is cut out. */
export default function MessageIcon() {
  return (
    <Svg width="100%" height="100%" viewBox="0 0 96 96">
      <Path
        fill="#fff"
        fillRule="evenodd"
        d="M48 4A44 44 0 1 0 48 92A44 44 0 1 0 48 4ZM36 22A6 11 0 1 1 36 44A6 11 0 1 1 36 22ZM60 22A6 11 0 1 1 60 44A6 11 0 1 1 60 22ZM24 54Q48 60 72 54Q69 77 48 77Q27 77 24 54Z"
      />
    </Svg>
  );
}
