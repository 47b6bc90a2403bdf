import { useIsInFront } from './PagerPage';
import { useScreenFocused } from './useScreenFocused';

/** Whether the widget's screen and page are the ones on show. Motion rests where nobody sees it. */
export function useIsSeen() {
  const isFocused = useScreenFocused();
  return useIsInFront() && isFocused;
}
