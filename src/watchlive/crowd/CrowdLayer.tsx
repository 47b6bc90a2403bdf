import type { Watch } from '../watch/Watch';

type Props = {
  watch: Watch;
  /** What the bottom bar takes of the screen. */
  bottomOffset: number;
};

/** Chat, gifts, predictions and the fast lane's offer, between the picture and the bottom bar. */
export function CrowdLayer(_props: Props) {
  return null;
}
