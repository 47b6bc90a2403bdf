import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { CourseStatusEnum } from '@/domain/LocalEnums';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregate, HoleViewModel } from '@/domain/records/course';
import type { UserProgression } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, MyGradients, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { capitalizeEachWord } from '@/domain/utils/text';
import { Banner } from '@/shell/Banner';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { SeeMoreExpandable } from '@/ui/SeeMoreExpandable';
import { useOpening } from '../courseLocks';
import type { PlayRules } from '../playRules';
import { ButtonRow } from './parts/ButtonRow';
import { CourseInfoModal } from './parts/CourseInfoModal';
import { UnlockLevelModal } from './parts/UnlockLevelModal';

type Props = {
  course: CourseAggregate;
  rules: PlayRules;
  holeViewModelList: HoleViewModel[];
  /** A number, or "max" when the course is full. */
  numberOfUsersQueuedForFirstHole: string;
  /** Missing until the first count arrives. */
  numberOfUsersWatching?: number;
  playButtonLoading: boolean;
  /** Loaded for players whose level is too low. */
  userProgressionStats?: UserProgression;
  /** The player wants to know of a level that could not be loaded. */
  onMissingProgression: () => void;
  onPressPlay: () => void;
  toggleDisplayWatchLive: () => void;
  getCourseAggViewByCourseId: () => unknown;
  /** The course's tabs. */
  children: ReactNode;
};

export function CourseProfileView({
  course,
  rules,
  holeViewModelList,
  numberOfUsersQueuedForFirstHole: queueCount,
  numberOfUsersWatching,
  playButtonLoading,
  userProgressionStats,
  onMissingProgression,
  onPressPlay,
  toggleDisplayWatchLive,
  getCourseAggViewByCourseId,
  children,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const showsRules = useAtomValue(appConfigAtom)?.showTournamentRulesCourseProfile ?? true;
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const [isInfoOpen, setIsInfoOpen] = useState(false);
  const [wantsLevel, setWantsLevel] = useState(false);
  const { opensAt, lookAgain } = useOpening(course);

  const { isStaff, isPromo, hasLevel } = rules;
  const isDown = !!course.isMaintenanceMode && !isStaff;

  const openCourse = () => {
    lookAgain();
    getCourseAggViewByCourseId();
  };

  const showLevel = () => {
    setWantsLevel(true);
    if (!userProgressionStats) onMissingProgression();
  };

  const promoButton = (
    <GameButton
      colorPrimary="#0e790a"
      colorShadow="#0e790a"
      gradientColors={GREEN_SHINE}
      onPress={() => openLink(course.promoActionValue ?? '')}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.promo}>
        {course.promoActionText}
      </MyText>
    </GameButton>
  );

  const profile = (
    <>
      <Image
        source={{ uri: course.profileImageUrl ?? undefined }}
        resizeMode="contain"
        style={styles.picture}
      />
      {course.hasLiveStream && !!course.liveStreamUrl && (
        <Corner
          icon="television-play"
          lines={[texts[ServerTextKey.LIVE], texts[ServerTextKey.STREAM]]}
          style={styles.left}
          onPress={() => openLink(course.liveStreamUrl ?? '')}
        />
      )}
      {!isPromo && (
        <Corner
          icon="information-outline"
          lines={[texts[ServerTextKey.HOLE], texts[ServerTextKey.INFO]]}
          style={styles.right}
          onPress={() => setIsInfoOpen(true)}
        />
      )}
      {course.isMaintenanceMode && (
        <MyText style={styles.notice}>{texts[ServerTextKey.COURSE_MAINTENANCE_MODE_TXT]}</MyText>
      )}
      {!isPromo && !isDown && opensAt === undefined && <QueueText count={queueCount} />}
      {!isPromo && (
        <ButtonRow
          course={course}
          rules={rules}
          opensAt={opensAt}
          onOpen={openCourse}
          numberOfUsersWatching={numberOfUsersWatching}
          playButtonLoading={playButtonLoading}
          onPressPlay={hasLevel ? onPressPlay : showLevel}
          onPressWatch={toggleDisplayWatchLive}
          onExpire={getCourseAggViewByCourseId}
        />
      )}
      {!!course.description && !isDown && (
        <SeeMoreExpandable
          text={course.description}
          maxLines={1}
          autoExpand={isPromo}
          containerStyle={styles.description}
        />
      )}
      {isPromo && promoButton}
      {showsRules && !isPromo && (
        <Pressable
          accessibilityRole="link"
          hitSlop={8}
          style={styles.rules}
          onPress={() => navigation.navigate('ContestRulesModal')}
        >
          <MyText style={[styles.small, styles.link]}>
            {capitalizeEachWord(texts[ServerTextKey.TOURNAMENT_RULES_TXT])}
          </MyText>
        </Pressable>
      )}
      {!isPromo && !isDown && children}
      {showsRules && !isPromo && (
        <MyText style={[styles.small, styles.declaration]}>
          {texts[ServerTextKey.APPLE_GOOGLE_CONTEST_DECLARATION_TXT]}
        </MyText>
      )}
    </>
  );

  const { totalXP, currentLevel, nextLevel } = userProgressionStats ?? {};
  const levelStart = currentLevel?.totalXPNeeded;
  const madeXP = totalXP != null && levelStart != null ? totalXP - levelStart : undefined;
  const levelXP =
    nextLevel?.totalXPNeeded != null && levelStart != null ? nextLevel.totalXPNeeded - levelStart : undefined;

  return (
    <LinearGradient
      colors={[
        course.topGradientValue || MyColors.defaultTopGradient,
        course.bottomGradientValue || MyColors.defaultBottomGradient,
      ]}
      style={styles.whole}
    >
      {isStaff && course.courseStatus === CourseStatusEnum.Closed && !isPromo && (
        <Banner
          message="This course is closed! Non internal users cannot access"
          icon="lock"
          bgColor={MyColors.red}
        />
      )}
      <ScrollView contentContainerStyle={styles.content}>
        {rules.isShown ? (
          profile
        ) : (
          <MyText style={styles.closed}>{texts[ServerTextKey.COURSE_CLOSED_TXT]}</MyText>
        )}
      </ScrollView>
      <View style={styles.foot} />
      {isInfoOpen && (
        <CourseInfoModal
          course={course}
          holeViewModelList={holeViewModelList}
          isVisible
          onClose={() => setIsInfoOpen(false)}
        />
      )}
      {wantsLevel && madeXP !== undefined && !!levelXP && currentLevel?.levelNumber != null && (
        <UnlockLevelModal
          isVisible
          userLevel={currentLevel.levelNumber}
          userMadeXP={madeXP}
          userNextLevelXP={levelXP}
          courseLevelRequirement={course.minimumLevelRequired ?? 0}
          onFinish={() => setWantsLevel(false)}
        />
      )}
    </LinearGradient>
  );
}

function QueueText({ count }: { count: string }) {
  const texts = useAtomValue(serverTextDictAtom);
  const read = () => {
    if (count === '0') return texts[ServerTextKey.READY_TO_PLAY];
    if (count === '1') return capitalizeEachWord(texts[ServerTextKey.ONE_PERSON_PLAYING]);
    return capitalizeEachWord(fillText(texts[ServerTextKey.X_PEOPLE_PLAYING], count));
  };
  return <MyText style={styles.queue}>{read()}</MyText>;
}

type CornerProps = {
  icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  lines: [string, string];
  style: object;
  onPress: () => void;
};

function Corner({ icon, lines, style, onPress }: CornerProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={lines.join(' ')}
      hitSlop={8}
      style={({ pressed }) => [styles.corner, style, pressed && styles.pressed]}
      onPress={onPress}
    >
      <MaterialCommunityIcons name={icon} size={30} color={MyColors.white} />
      <MyText maxScale={1} numberOfLines={2} adjustsFontSizeToFit style={styles.cornerText}>
        {lines.join('\n')}
      </MyText>
    </Pressable>
  );
}

const [firstGreen, secondGreen, ...otherGreens] = MyGradients.buttonGreenShine;
const GREEN_SHINE = [firstGreen, secondGreen, ...otherGreens] as const;

const styles = StyleSheet.create({
  whole: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: 10, paddingTop: 10 },
  // The tabs' circles reach up this far.
  foot: { height: 26 },
  closed: {
    margin: 'auto',
    color: MyColors.white,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  picture: { width: '100%', height: 130 },
  // Long words shrink instead of lying over the picture.
  corner: { position: 'absolute', top: 10, alignItems: 'center', maxWidth: '15%' },
  left: { left: 8 },
  right: { right: 8 },
  pressed: { transform: [{ scale: 0.93 }] },
  cornerText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
    textAlign: 'center',
  },
  notice: {
    marginTop: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  queue: {
    marginTop: 6,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  description: { marginTop: 8 },
  promo: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  rules: { alignSelf: 'center', marginTop: 8 },
  small: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Tiny,
    textAlign: 'center',
  },
  link: { textDecorationLine: 'underline' },
  declaration: { marginTop: 10, marginBottom: 45 },
});
