/*
 * Shows courses as a grid of pictures, four to a row, under a heading. A tap either opens the
 * matches, for a multiplayer course, or starts the way to the course's profile. While that way is
 * being prepared, `isRunning` disables every tile and the chosen one shows a spinner. Courses
 * above the player's level are covered by a lock and the level they need.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLevelAtom } from '@/domain/atoms/user';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { CourseAggregate } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { useWayToCourse } from '@/shell/useWayToCourse';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';

/**
 * Space on each side of a tile. The row takes it back with a negative margin, so the outer
 * pictures line up with the heading, and the cover uses it as inset to lie exactly over the
 * picture. All three have to change together.
 */
const GAP = 3;

type Props = {
  courses: readonly CourseAggregate[];
  /**
   * Handed on to `useWayToCourse`, which reports its errors as text keys; nothing is shown here.
   */
  setErrorKey: (key?: ServerTextKey) => void;
  openMatches: () => void;
};

/** Where tickets for the draw are earned; a tap leads there. */
export function CourseTiles({ courses, setErrorKey, openMatches }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userLevel = useAtomValue(userLevelAtom);
  const { goToCourseProfile, isRunning } = useWayToCourse(setErrorKey);
  // `isRunning` says that some course is being opened, but not which one. The id is never cleared,
  // so it means something only together with `isRunning`.
  const [chosenId, setChosenId] = useState<string>();

  const open = ({ id, courseAttributes }: CourseAggregate) => {
    // Multiplayer courses leave before the id is set, so they never show a spinner.
    if (courseAttributes?.includes(CourseAttributesLocal.Multiplayer)) return openMatches();
    // Set before the way begins, so that the spinner appears on the tile just tapped and not on
    // the one from last time.
    setChosenId(id);
    void goToCourseProfile(id);
  };
  return (
    <View style={styles.area}>
      <MyText style={styles.title}>{capitalizeEachWord(texts[ServerTextKey.EARN_TICKETS_FROM])}:</MyText>
      <View style={styles.tiles}>
        {courses.map((course) => {
          // A course without a minimum counts as level 0. With a minimum of 5, a player at level 4
          // is locked out and one at level 5 is not.
          const isLocked = (course.minimumLevelRequired ?? 0) > userLevel;
          const isOpening = isRunning && course.id === chosenId;
          return (
            <Pressable
              key={course.id}
              accessibilityRole="button"
              accessibilityLabel={course.displayName ?? undefined}
              disabled={isLocked || isRunning}
              style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
              onPress={() => open(course)}
            >
              <Image source={course.profileImageUrl} contentFit="contain" style={styles.picture} />
              {isLocked && (
                <View style={styles.cover}>
                  <FontAwesome name="lock" size={20} color={MyColors.white} />
                  <MyText style={styles.level}>{course.minimumLevelRequired}</MyText>
                </View>
              )}
              {isOpening && (
                <View style={styles.cover}>
                  <MySpinner size="small" color={MyColors.white} />
                </View>
              )}
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * In an area 354 wide, the negative margin makes the row 360, so each tile is 90 wide. Less the
 * padding of 3 on both sides, the picture is 84 wide and, at a ratio of 1.6, 52.5 high.
 */
const styles = StyleSheet.create({
  area: { gap: 6, marginTop: 10 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', margin: -GAP },
  tile: { width: '25%', padding: GAP },
  picture: { width: '100%', aspectRatio: 1.6 },
  pressed: { opacity: 0.6 },
  cover: {
    position: 'absolute',
    inset: GAP,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  level: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
});
