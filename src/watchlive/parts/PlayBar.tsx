import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import TokensIcon from '@/artwork/TokensIcon';
import TokensIconDisabled from '@/artwork/TokensIconDisabled';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { roundMetaDataAtom } from '@/domain/atoms/courses';
import { userLevelAtom, userRolesAtom } from '@/domain/atoms/user';
import type { CourseAggregate } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { playRules } from '@/play/playRules';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { nameOf } from '@/ui/TextButtonBase';

export const PLAY_BAR_HEIGHT = 55;
const GRAYS = ['#8a8a8a', MyColors.gray] as const;
const GREENS = ['#16a10a', MyColors.green] as const;

type Props = { course: CourseAggregate; isLoading: boolean; onPress: () => void };

/** The way from watching to playing. */
export function PlayBar({ course, isLoading, onPress }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { bottom } = useSafeAreaInsets();
  const rules = playRules({
    course,
    metaData: useAtomValue(roundMetaDataAtom),
    roles: useAtomValue(userRolesAtom),
    userLevel: useAtomValue(userLevelAtom),
  });
  const { hasLevel, hasReachedPlayLimit, playsLeft, isBarred } = rules;
  const isOpen = hasLevel && !isBarred && !isLoading;
  const title = !hasLevel
    ? `${texts[ServerTextKey.UNLOCKS_AT_LVL]} ${course.minimumLevelRequired}`
    : hasReachedPlayLimit
      ? ''
      : (course.coursePricingDTO?.playCostDisplayText ?? '');
  const playsWord = texts[playsLeft && playsLeft > 1 ? ServerTextKey.PLAYS_LEFT : ServerTextKey.PLAY_LEFT];
  const subtitle =
    hasLevel && !hasReachedPlayLimit && playsLeft !== undefined ? `${playsLeft} ${playsWord}` : '';
  const Icon = isBarred ? TokensIconDisabled : TokensIcon;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={nameOf(title, subtitle)}
      accessibilityState={{ disabled: !isOpen, busy: isLoading }}
      disabled={!isOpen}
      onPress={onPress}
    >
      {({ pressed }) => (
        <LinearGradient
          colors={isOpen ? GREENS : GRAYS}
          style={[
            styles.bar,
            { height: PLAY_BAR_HEIGHT + bottom, paddingBottom: bottom },
            pressed && styles.pressed,
          ]}
        >
          {isLoading ? (
            <MySpinner color={MyColors.white} />
          ) : (
            (hasLevel || isBarred) && <Icon width={35} height={35} />
          )}
          <View style={styles.texts}>
            {!!title && <MyText style={styles.title}>{title}</MyText>}
            {!!subtitle && <MyText style={styles.subtitle}>{subtitle}</MyText>}
          </View>
        </LinearGradient>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  pressed: { opacity: 0.8 },
  texts: { alignItems: 'center' },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  subtitle: { color: MyColors.white, fontSize: 12 },
});
