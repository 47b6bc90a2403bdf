/*
 * A GameButton with an icon, a title and one line of status beneath. The status is picked from the
 * flags and the viewer count on each render, and the remaining props pass through to GameButton
 * untouched. While disabled, both the icon and the status change, but the title stays.
 */
import { useAtomValue } from 'jotai';
import type { ComponentProps, ReactNode } from 'react';
import LiveDotIcon from '@/artwork/LiveDotIcon';
import LiveDotIconDisabled from '@/artwork/LiveDotIconDisabled';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { ButtonContent, buttonTexts } from './ButtonContent';

/**
 * The children are left out because the button fills its own content.
 */
type Props = Omit<ComponentProps<typeof GameButton>, 'children'> & {
  /**
   * Shown exactly as given; the default text is capitalized instead.
   */
  title?: string;
  watchLiveEnabled: boolean;
  /** The count has not arrived. */
  loading: boolean;
  liveViewerCount: number;
  icon?: ReactNode;
  disabledIcon?: ReactNode;
};

/** Opens the course's live view, and tells how many watch it. */
export function WatchButton({
  title,
  disabled,
  watchLiveEnabled,
  loading,
  liveViewerCount,
  colorPrimary = MyColors.blue,
  colorShadow = MyColors.darkBlue,
  icon = <LiveDotIcon width={50} height={50} />,
  disabledIcon = <LiveDotIconDisabled width={50} height={50} />,
  ...button
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // The order of the checks matters: being disabled outranks the rest, and the count is not looked
  // at before it has loaded. An enabled live button with a count of 12 falls through to the plural
  // text filled with 12.
  const readSubtitle = () => {
    if (disabled) return capitalizeEachWord(texts[ServerTextKey.CURRENTLY_UNAVAILABLE]);
    // The button can still be pressed in this case; it just has no status to tell.
    if (!watchLiveEnabled) return '';
    if (loading) return `${texts[ServerTextKey.LOADING]}...`;
    // An empty stand is never shown: the player who looks is the first to watch.
    if (liveViewerCount <= 1) return `1 ${texts[ServerTextKey.VIEWER]}`;
    return capitalizeEachWord(fillText(texts[ServerTextKey.X_VIEWERS], liveViewerCount));
  };
  return (
    <GameButton {...button} disabled={disabled} colorPrimary={colorPrimary} colorShadow={colorShadow}>
      <ButtonContent
        icon={disabled ? disabledIcon : icon}
        title={title ?? capitalizeEachWord(texts[ServerTextKey.WATCH_LIVE])}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={buttonTexts.subtitle}>
          {readSubtitle()}
        </MyText>
      </ButtonContent>
    </GameButton>
  );
}
