import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import Animated, {
  cancelAnimation,
  RotateOutUpRight,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import TokensIcon from '@/artwork/TokensIcon';
import TokensIconDisabled from '@/artwork/TokensIconDisabled';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, lowerCase, upperCase } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';
import { isFarOff } from '../../courseLocks';
import { ButtonContent, buttonTexts } from './ButtonContent';

const swing = { duration: 100 };

type Props = Omit<ComponentProps<typeof GameButton.Shine>, 'children'> & {
  /** While the course can be played. */
  title?: string;
  coursePricing?: string | null;
  levelRequired?: number | null;
  userLevelRequirementMet: boolean;
  /** When the course opens, in ms since 1970; missing once it has. */
  until?: number;
  /** The course has opened. */
  onFinish: () => void;
  hasReachedTournamentPlayLimit: boolean;
  playLimit: number;
  /** How many plays are left; empty without a limit. */
  playLimitText: string;
  playButtonLoading: boolean;
  /** Play is not possible now, whatever the button shows. */
  playButtonDisabled: boolean;
  onPress: () => void;
  icon?: ReactNode;
  disabledIcon?: ReactNode;
};

/** What a round costs, or why there is none to be had. */
export function PlayButton({
  title,
  coursePricing,
  levelRequired,
  userLevelRequirementMet,
  until,
  onFinish,
  hasReachedTournamentPlayLimit,
  playLimit,
  playLimitText,
  playButtonLoading,
  playButtonDisabled,
  onPress,
  disabled,
  colorPrimary = MyColors.greenBottomGradient,
  colorShadow = MyColors.greenPressed,
  icon = <TokensIcon width={50} height={50} />,
  disabledIcon = <TokensIconDisabled width={50} height={50} />,
  ...button
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const word = (key: ServerTextKey) => capitalizeEachWord(texts[key]);
  const isLocked = until !== undefined;
  const isFar = isLocked && isFarOff(until);
  const hasPadlock = isLocked || !userLevelRequirementMet;

  const turn = useSharedValue(0);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.value}deg` }] }));
  const shake = () => {
    cancelAnimation(turn);
    turn.value = withSequence(withTiming(-15, swing), withTiming(15, swing), withTiming(0, swing));
  };

  const readTitle = () => {
    if (isFar) return word(ServerTextKey.NEXT_EVENT);
    if (isLocked) return `${word(ServerTextKey.UNLOCKS_IN)}:`;
    if (!userLevelRequirementMet) return word(ServerTextKey.UNLOCKS_AT);
    return title ?? upperCase(texts[ServerTextKey.PLAY]);
  };

  const drawSubtitle = () => {
    if (hasReachedTournamentPlayLimit) {
      const plays = lowerCase(texts[ServerTextKey.PLAYS]);
      return (
        <>
          <Line text={texts[ServerTextKey.REACHED]} style={styles.reached} />
          <Line text={`(${playLimit} ${plays})`} />
        </>
      );
    }
    if (!userLevelRequirementMet) {
      return <Line text={fillText(texts[ServerTextKey.LEVEL_X], levelRequired ?? 0)} style={styles.level} />;
    }
    if (playLimitText) return <Line text={playLimitText} />;
    if (isFar) return <Line text={word(ServerTextKey.COMING_SOON)} style={buttonTexts.bold} />;
    if (isLocked) {
      return (
        <TextTimeCounter
          endsAt={until}
          style={[buttonTexts.subtitle, buttonTexts.bold]}
          onFinish={onFinish}
        />
      );
    }
    return <Line text={coursePricing} />;
  };

  const drawIcon = () => {
    if (hasPadlock) {
      return (
        <Animated.View key="padlock" exiting={RotateOutUpRight} style={[styles.padlock, turned]}>
          <FontAwesome name="lock" size={55} color={MyColors.white} />
        </Animated.View>
      );
    }
    if (playButtonLoading) return <MySpinner color={MyColors.white} />;
    return <View>{disabled ? disabledIcon : icon}</View>;
  };

  return (
    <GameButton.Shine
      {...button}
      disabled={disabled}
      colorPrimary={hasPadlock ? MyColors.lightGray : colorPrimary}
      colorShadow={hasPadlock ? MyColors.gray : colorShadow}
      onPress={isLocked && playButtonDisabled ? shake : onPress}
    >
      <ButtonContent icon={drawIcon()} title={readTitle()}>
        {drawSubtitle()}
      </ButtonContent>
    </GameButton.Shine>
  );
}

type LineProps = { text?: string | null; style?: StyleProp<TextStyle> };
const Line = ({ text, style }: LineProps) => (
  <MyText numberOfLines={1} adjustsFontSizeToFit style={[buttonTexts.subtitle, style]}>
    {text}
  </MyText>
);

const styles = StyleSheet.create({
  // It leaves to the right only if it is wider than high.
  padlock: { width: 75, marginHorizontal: -12.5, alignItems: 'center' },
  reached: { fontSize: 14 },
  level: { fontSize: ThemeFontSizes.Medium },
});
