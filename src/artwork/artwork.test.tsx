/*
 * Renders the artwork and inspects the props that reach the SVG elements: the clip path ids, the
 * default size and the fill taken from a style.
 */
import { render } from '@testing-library/react-native';
import Svg, { ClipPath, G, Path } from 'react-native-svg';
import DiscordIcon from './DiscordIcon';
import PlayTabIcon from './PlayTabIcon';
import ProfileTabIcon from './ProfileTabIcon';
import PuzzledMascotArt from './PuzzledMascotArt';
import TokensIcon from './TokensIcon';

test('every drawing on a page is clipped by its own clip path', () => {
  // The same icon appears twice because an id fixed per component would pass with four different
  // ones.
  const page = render(
    <>
      <TokensIcon />
      <TokensIcon />
      <PlayTabIcon />
      <ProfileTabIcon />
    </>,
  );
  const ids = page.UNSAFE_getAllByType(Svg).map((drawing) => {
    const { id } = drawing.findByType(ClipPath).props;
    const clipped = drawing.findAllByType(G).filter((group) => group.props.clipPath);
    // Exactly one group may be clipped, and by the id of its own drawing.
    expect(clipped.map((group) => group.props.clipPath)).toEqual([`url(#${id})`]);
    return id;
  });
  // A repeated id would shrink the set below four.
  expect(new Set(ids).size).toBe(4);
});

test('a height alone leaves a picture its own width', () => {
  const { UNSAFE_getByType } = render(<PuzzledMascotArt height={180} />);
  expect(UNSAFE_getByType(Svg).props).toMatchObject({ width: 1086.108, height: 180 });
});

test('a social icon takes the colour of its style, also from a list of styles', () => {
  const { UNSAFE_getByType } = render(<DiscordIcon style={[{ margin: 2 }, { color: 'white' }]} />);
  expect(UNSAFE_getByType(Path).props.fill).toBe('white');
});
