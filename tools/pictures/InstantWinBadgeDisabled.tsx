import InstantWinBadge from './InstantWinBadge';

export default function InstantWinBadgeDisabled() {
  return <InstantWinBadge rim="#666" face="#999" sign="#ccc" />;
}
