/*
 * Draws one course as a pressable tile: a gradient card with picture, prize and marks, and a block
 * with the player count and price that hangs over the card's lower edge. Two answers steer almost
 * everything: whether the player's level suffices, and whether an opening time is still ahead.
 * While one is ahead, a countdown replaces the prize and hides the lock and the player count. When
 * it runs out, the tile looks at its lock again and asks for the tab to be reloaded. A press
 * remembers the tab and opens the course's details.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLevelAtom } from '@/domain/atoms/user';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import { NavScreenKeys, type RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { StorageHelper } from '@/services/storage';
import { DiagonalBanner } from '@/ui/DiagonalBanner';
import { MyText } from '@/ui/MyText';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { isLevelMet, useOpening } from '../courseLocks';
import { LiveHostIndicator } from '../parts/LiveHostIndicator';
import CoursePlayerLiveIndicator from './CoursePlayerLiveIndicator';
import { courseRibbon } from './courseRibbon';
import ListItemUnlockTimer from './ListItemUnlockTimer';
import { PriceRow } from './PriceRow';

/** Height of a tile's card, and the room that it keeps below. */
export const COURSE_LIST_ITEM_HEIGHT = 165;
/**
 * A tile is 165 + 37 = 202 high in all.
 */
export const COURSE_LIST_ITEM_BOTTOM = 37;
/**
 * The block below ends 37 - 18 = 19 above the tile's bottom, which is 18 below the card. Of the
 * price row's 34 units, 16 therefore overlap the card.
 */
const PRICE_OVERHANG = 18;
/**
 * Used only when the player's level is too low. A course that is locked for another reason keeps
 * its own gradient.
 */
const SHUT_COLORS = [MyColors.lightGray, '#a9a9a9'] as const;

/**
 * memo compares these props by identity, so a refreshCourses made anew on each render of the list
 * would redraw the tile every time.
 */
type Props = {
  courseAggregateView: CourseAggregateView;
  /**
   * Stored when the tile is pressed, and handed back to refreshCourses when the countdown ends.
   */
  tabId: string;
  /** Loads the tab's courses anew. */
  refreshCourses: (tabId: string, track: boolean) => unknown;
};

/** One course among others: what can be won there, who plays, what it costs. */
const CourseListItem = memo(function CourseListItem({ courseAggregateView, tabId, refreshCourses }: Props) {
  const { course, tournament } = courseAggregateView;
  const texts = useAtomValue(serverTextDictAtom);
  const hasLevel = isLevelMet(course, useAtomValue(userLevelAtom));
  // A truthy opensAt puts the countdown in place of the prize. It is also the countdown's key, so
  // a tile that gets another opening time mounts a new timer instead of keeping one that has
  // already run out.
  const { opensAt, lookAgain } = useOpening(course);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { playSound } = useSoundPlayer();

  // No time is passed, so the ribbon is judged by the server's clock at the moment of rendering.
  const ribbon = courseRibbon(courseAggregateView, texts);
  const isPromo = !!course.courseAttributes?.includes(CourseAttributesLocal.Promo);
  // Stays undefined unless the course asks for a ticket, and the price row then shows a price
  // instead of a countdown.
  const ticketEnds = course.isCourseTicketRequired ? course.coursePricingDTO?.expiryDate : undefined;
  // Without a tournament, details or prizes this is undefined, and the tile says PLAY NOW instead
  // of naming a prize.
  const firstPrize = tournament?.details?.prizes?.[0];
  // With || an empty string from the server falls back to the default colour too, which ?? would
  // let through.
  const colors = hasLevel
    ? ([
        course.topGradientValue || MyColors.defaultTopGradient,
        course.bottomGradientValue || MyColors.defaultBottomGradient,
      ] as const)
    : SHUT_COLORS;

  // Neither lock, level nor maintenance is asked here, so the details can also be opened for a
  // course that can't be played yet.
  const open = () => {
    void playSound(Sounds[SoundId.TabClick]);
    StorageHelper.setPersistedCourseTabId(tabId);
    navigation.navigate(NavScreenKeys.CourseDetail, { isFromResultScreen: false, courseAggregateView });
  };

  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={course.displayName ?? undefined}
      needsOffscreenAlphaCompositing
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      onPress={open}
    >
      <LinearGradient colors={colors} style={styles.card}>
        <Image
          source={course.profileImageUrl}
          recyclingKey={course.id}
          contentFit="contain"
          style={[styles.picture, course.isMaintenanceMode && styles.half]}
        />
        {opensAt ? (
          <ListItemUnlockTimer
            key={opensAt}
            until={opensAt}
            containerStyle={styles.timer}
            onFinish={() => {
              // Comes first and does not wait for the reload: the tile opens by looking at its own
              // lock again, even before fresh courses have come.
              lookAgain();
              refreshCourses(tabId, false);
            }}
          />
        ) : (
          <View style={styles.prize}>
            {firstPrize ? (
              <>
                <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1.2} style={styles.win}>
                  {upperCase(texts[ServerTextKey.WIN])}
                </MyText>
                <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1.2} style={styles.prizeName}>
                  {firstPrize.prize?.name ?? ''}
                </MyText>
              </>
            ) : (
              <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1.2} style={styles.prizeName}>
                {upperCase(texts[ServerTextKey.PLAY_NOW])}
              </MyText>
            )}
          </View>
        )}
        {course.isMaintenanceMode && hasLevel ? (
          <Mark icon="wrench" />
        ) : (
          (course.isLocked || !hasLevel) &&
          !opensAt && <Mark icon="lock" level={hasLevel ? undefined : course.minimumLevelRequired} />
        )}
        {ribbon && (
          <DiagonalBanner
            bannerText={ribbon.text}
            backgroundColor={ribbon.color}
            showShine={ribbon.shines}
            shineColor="rgba(251, 209, 96, 0.50)"
            shineAnimationSpeed={1500}
            shineAnimationDelay={1500}
          />
        )}
        {course.hasLiveHost && !!course.hostDisplayName && (
          <LiveHostIndicator liveHostName={course.hostDisplayName} isPrimaryCam={course.isPrimaryCam} />
        )}
      </LinearGradient>
      <View style={styles.below}>
        {!opensAt && <CoursePlayerLiveIndicator courseId={course.id} />}
        <PriceRow course={course} isLevelMet={hasLevel} isPromo={isPromo} ticketEnds={ticketEnds} />
      </View>
    </Pressable>
  );
});
export default CourseListItem;

/**
 * An icon over the picture, with the level that is needed below it if one is given. Maintenance
 * shows the wrench only to players whose level suffices; to others the lock and the level matter
 * more. For level 5 the lock shrinks from 52 to 34 to make room for the number. The test is
 * against null, so a level of 0 would be drawn as well.
 */
function Mark({ icon, level }: { icon: 'wrench' | 'lock'; level?: number | null }) {
  return (
    <View style={styles.mark}>
      <MaterialCommunityIcons
        name={icon}
        size={level == null ? 52 : 34}
        color={MyColors.white}
        style={styles.markIcon}
      />
      {level != null && (
        <MyText numberOfLines={1} style={styles.level}>
          {level}
        </MyText>
      )}
    </View>
  );
}

/**
 * Shared by the icon and the number below it, so that both stand out from the picture alike.
 */
const shadow = {
  textShadowColor: 'rgba(0, 0, 0, 0.6)',
  textShadowOffset: { width: 0, height: 2 },
  textShadowRadius: 4,
};
/**
 * The card clips what leaves its rounded corners, the ribbon included. The price must hang over
 * the edge, so it sits in a block beside the card and not inside it. That block and the mark take
 * no touches of their own, which leaves them to the tile.
 */
const styles = StyleSheet.create({
  tile: { height: COURSE_LIST_ITEM_HEIGHT + COURSE_LIST_ITEM_BOTTOM, paddingHorizontal: 10 },
  pressed: { opacity: 0.5 },
  card: { height: COURSE_LIST_ITEM_HEIGHT, borderRadius: 16, overflow: 'hidden' },
  picture: { width: '100%', height: 72, marginTop: 6 },
  half: { opacity: 0.5 },
  timer: { marginTop: 10, alignItems: 'center', paddingHorizontal: 6 },
  prize: { height: 50, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  win: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 14, lineHeight: 17 },
  prizeName: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 20,
    lineHeight: 24,
    textAlign: 'center',
  },
  mark: { position: 'absolute', top: 6, right: 0, left: 0, alignItems: 'center', pointerEvents: 'none' },
  markIcon: shadow,
  // With it the mark ends above the course's name in the picture.
  level: {
    ...shadow,
    marginTop: -4,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 16,
    lineHeight: 18,
  },
  below: {
    position: 'absolute',
    right: 10,
    bottom: COURSE_LIST_ITEM_BOTTOM - PRICE_OVERHANG,
    left: 10,
    alignItems: 'center',
    pointerEvents: 'none',
  },
});
