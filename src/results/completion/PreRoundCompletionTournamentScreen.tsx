/*
 * Lists the round's holes and lets one row at a time count up, while the earned total below runs
 * along with it. `holeScores` gives one number per hole, `firstCount` seeds the state from them,
 * and the end that a row reports goes through `nextCount`, which begins the next row. Rows after
 * the current one show 0 until their turn. The last hole sets the total to the round's own points
 * instead of the sum, so what the player reads at the end is the result's figure.
 */
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { HoleViewModel } from '@/domain/records/course';
import type { UserRoundResultDTO } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { EarnedPoints } from '@/game/EarnedPoints';
import { HolePreviewHoleRow } from '@/game/HolePreviewHoleRow';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { GreenButton, RedButton } from '@/ui/Buttons';
import { MyText } from '@/ui/MyText';
import { ScreenShotButton } from '../ScreenShotButton';
import type { CompletionProps } from './CompletionProps';
import { CourseHead } from './CourseHead';
import { firstCount, holeScores, nextCount } from './scoreCount';

/** A guest sees the score first, then what becomes of it. */
const SHOW_GUEST_BUTTONS_MS = 1000;

type Props = CompletionProps & {
  holes: readonly HoleViewModel[];
  /**
   * Without it each hole counts as 0, and so do the points.
   */
  userRoundResultDTO?: UserRoundResultDTO;
};

/** The round on its course, hole by hole. */
export function PreRoundCompletionTournamentScreen({
  holes,
  hasSavePoints,
  userRoundResultDTO: round,
  profileImageUrl,
  courseName,
  onContinue,
  onSelectUsername,
  shouldRenderTutorial,
  onComplete,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { captureAndShareScreenshot } = useCommonRootContext();
  // Held only for the timer below, which scrolls down to the guest's buttons.
  const scroll = useRef<ScrollView>(null);
  // Worked out anew on each render, at the same indices as `holes`, because the rows and
  // `nextCount` both look scores up by index.
  const scores = holeScores(holes, round);
  // Seeded on the first render only, so holes and result belong here when the screen mounts. A
  // first hole of 40 starts the total at 40 with a step of 1, since 40 / 45 rounds up to 1.
  const [count, setCount] = useState(() => firstCount(scores));
  // Also the total that the last hole ends on, and what decides between the two ordinary share
  // messages.
  const points = round?.points ?? 0;

  // Keeps the value from mounting, so a later change of `hasSavePoints` shows or hides the buttons
  // but neither starts nor cancels the scroll.
  const [startsAsGuest] = useState(hasSavePoints);
  // Runs once per mount. The cleanup drops a timer that is still waiting when the screen goes
  // away.
  useEffect(() => {
    if (!startsAsGuest) return;
    const timer = setTimeout(() => scroll.current?.scrollToEnd({ animated: true }), SHOW_GUEST_BUTTONS_MS);
    return () => clearTimeout(timer);
  }, [startsAsGuest]);

  const capitalized = (key: ServerTextKey) => capitalizeEachWord(texts[key]);
  // The order matters: a first round's bonus goes before the points, and a round without points
  // only names the course.
  const message = () => {
    if (round?.hasAwardedFirstRoundBonus) return texts[ServerTextKey.JUST_PLAYED_FIRST_ROUND_TXT];
    if (points > 0) return fillText(texts[ServerTextKey.SCORE_POINTS_ON_TXT], points, courseName);
    return fillText(texts[ServerTextKey.PLAYED_ON_COURSE], courseName);
  };
  return (
    <ScrollView ref={scroll} contentContainerStyle={styles.page}>
      <CourseHead pictureUrl={profileImageUrl} pictureHeight={98} title={texts[ServerTextKey.SCORECARD]} />
      <View>
        {holes.map((hole, index) => (
          <HolePreviewHoleRow
            key={hole.id}
            item={hole}
            index={index}
            totalScore={index <= count.index ? (scores[index] ?? 0) : 0}
            animateNumber={index === count.index}
            onAnimationFinish={(next) => setCount((now) => nextCount(now, next, scores, points))}
            endRound
          />
        ))}
      </View>
      <View style={styles.earned}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.earnedTitle}>
          {`${capitalized(ServerTextKey.YOU_EARNED)}...`}
        </MyText>
        <EarnedPoints
          coinSize={50}
          scoreStyle={styles.score}
          points={count.total}
          firstRoundBonusAwarded={round?.hasAwardedFirstRoundBonus ?? false}
          firstRoundBonusPoints={round?.amountAwarded ?? 0}
          customIncrement={count.step}
        />
      </View>
      <ScreenShotButton
        text={capitalized(ServerTextKey.SHARE_MY_SCORE)}
        onClick={() => captureAndShareScreenshot({ message: message() })}
      />
      {hasSavePoints && (
        <View style={styles.buttons}>
          <RedButton
            title={capitalized(ServerTextKey.LOSE_MY_POINTS)}
            subTitle={capitalized(ServerTextKey.PLAY_AS_GUEST)}
            onPress={onContinue}
          />
          <GreenButton
            title={capitalized(ServerTextKey.SAVE_MY_POINTS)}
            subTitle={capitalized(ServerTextKey.EARN_50_TOKENS)}
            onPress={onSelectUsername}
          />
        </View>
      )}
      {shouldRenderTutorial && (
        <GreenButton title={texts[ServerTextKey.DONE]} containerStyle={styles.done} onPress={onComplete} />
      )}
    </ScrollView>
  );
}

/**
 * `flexGrow` lets a short page fill the screen, while a longer one still scrolls.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: 15, padding: 15, paddingBottom: 30 },
  earned: {
    alignItems: 'center',
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: MyColors.yellow,
    backgroundColor: '#FFFFFF33',
  },
  earnedTitle: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  score: { fontSize: ThemeFontSizes.XXLarge },
  buttons: { gap: 20, marginTop: 10 },
  done: { marginTop: 15 },
});
