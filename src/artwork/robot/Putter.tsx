/*
 * Paints the putter from grip to head as stacked strokes and fills. A dark stroke below a narrower
 * coloured one makes the rim: 22 under 14 leaves 4 on each side of the grip. The neck comes before
 * the head, whose upper body hides its lower end, and the flange then covers the lower edge of
 * that body.
 */
import { G, Path } from 'react-native-svg';

const OUTLINE = '#191919';
const UPPER_BODY = 'M180 156L183 139Q184 136 188 136H262Q268 136 269 141L272 158Z';
const FLANGE =
  'M176 160Q175 155 181 155H262Q274 154 281 147Q283 162 273 171Q270 174 264 174H186Q179 174 178 169Z';
/**
 * Each segment is only 0.01 long, so the round caps turn it into a dot as wide as its stroke.
 * Without the round caps the dots would vanish.
 */
const DOTS = 'M211 154.01V154M228 154.01V154M245 154.01V154';

/** Held upright: the grip at the upper left, the head with its toe at the lower right. */
export function Putter() {
  return (
    <G strokeLinecap="round" strokeLinejoin="round">
      <Path d="M112-80L184 108" stroke={OUTLINE} strokeWidth={9} />
      <Path d="M116-73L182 100" stroke="#fff" strokeWidth={1.6} transform="translate(-1.5 0.6)" />
      <Path d="M101-126L125-64" stroke={OUTLINE} strokeWidth={22} />
      <Path d="M101-126L125-64" stroke="#ab2e2e" strokeWidth={14} />
      <Path d="M99-123L121-66" stroke="#fff" strokeWidth={2.6} />
      <Path d="M184 112L186 146" stroke={OUTLINE} strokeWidth={14} />
      <Path d="M184 112L186 146" stroke="#ab2e2e" strokeWidth={7} />
      <Path d={UPPER_BODY} fill="#858585" stroke={OUTLINE} strokeWidth={4} />
      <Path d="M188 139H262L264 145H187Z" fill="#bdbdbd" />
      <Path d={FLANGE} fill="#bdbdbd" stroke={OUTLINE} strokeWidth={4} />
      <Path
        d="M180 166H266Q274 164 279 155Q279 164 272 169Q269 172 264 172H186Q181 172 180 166Z"
        fill="#858585"
      />
      <Path d="M204 154H252" stroke="#4c4c4c" strokeWidth={20} />
      <Path d="M204 154H252" stroke="#bdbdbd" strokeWidth={16} />
      <Path d={DOTS} stroke="#515151" strokeWidth={13} />
      <Path d={DOTS} stroke="#ab2e2e" strokeWidth={10} />
      <Path d={DOTS} stroke="#f54a4a" strokeWidth={4} transform="translate(-1.2 -1.5)" />
    </G>
  );
}
