import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { TimeFrame } from '@/domain/BackendEnums';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { OtherPlayerProfileModal } from '@/profile/OtherPlayerProfileModal';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { GreenButton, RedButton } from '@/ui/Buttons';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { ScreenShotButton } from '../ScreenShotButton';
import type { CompletionProps } from './CompletionProps';
import { CourseHead } from './CourseHead';
import { firstRowFor } from './firstRowFor';
import { IWLeadersTab } from './IWLeadersTab';

type Props = CompletionProps & {
  iwLeaderboard: readonly LeaderboardEntry[];
  timeFrame: TimeFrame;
};

/** The course's instant-win leaders. */
export function InstantWinLeaderboardScreen({
  iwLeaderboard,
  timeFrame,
  hasSavePoints,
  profileImageUrl,
  courseName,
  onContinue,
  onSelectUsername,
  shouldRenderTutorial,
  onComplete,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const { captureAndShareScreenshot } = useCommonRootContext();
  const window = useWindowDimensions();
  const [openProfile, setOpenProfile] = useState<string>();

  const ownPosition = iwLeaderboard.findIndex((leader) => !!userId && leader.userId === userId);
  const rank = iwLeaderboard[ownPosition]?.rank;
  const message = rank
    ? fillText(texts[ServerTextKey.JUST_RANKED_LEADERBOARD_TXT], getNumberWithOrdinal(rank), courseName)
    : fillText(texts[ServerTextKey.PLAYED_ON_COURSE], courseName);
  const capitalized = (key: ServerTextKey) => capitalizeEachWord(texts[key]);
  return (
    <View style={styles.page}>
      {rank === 1 && <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={4} style={styles.confetti} />}
      {/* Small phones need the room for the rows. */}
      <CourseHead
        pictureUrl={profileImageUrl}
        pictureHeight={Math.min(130, 0.15 * window.height)}
        title={texts[ServerTextKey.LEADERS]}
      />
      <IWLeadersTab
        // It begins at the player's own row, which comes later than the others.
        key={String(ownPosition >= 0)}
        leaderboard={iwLeaderboard}
        currentPlayerIndex={firstRowFor(ownPosition, iwLeaderboard.length)}
        showPlayerModal={setOpenProfile}
        currentUserId={userId}
        singularRowSuffixSingular={texts[ServerTextKey.WIN]}
        singularRowSuffixPlural={texts[ServerTextKey.WINS]}
        timeFrame={timeFrame}
      />
      <View style={styles.foot}>
        <ScreenShotButton
          text={capitalized(ServerTextKey.SHARE_MY_RANK)}
          onClick={() => captureAndShareScreenshot({ message })}
        />
        {hasSavePoints && (
          <View style={styles.buttons}>
            <GreenButton
              title={capitalized(ServerTextKey.GET_50_TOKENS_FREE)}
              subTitle={capitalized(ServerTextKey.SELECTING_USERNAME)}
              onPress={onSelectUsername}
            />
            <RedButton
              title={capitalized(ServerTextKey.LOSE_MY_RANK)}
              subTitle={capitalized(ServerTextKey.PLAY_AS_GUEST)}
              onPress={onContinue}
            />
          </View>
        )}
        {shouldRenderTutorial && <GreenButton title={texts[ServerTextKey.DONE]} onPress={onComplete} />}
      </View>
      <OtherPlayerProfileModal playerId={openProfile} closeModal={() => setOpenProfile(undefined)} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, zIndex: 0, overflow: 'hidden', paddingTop: 10, paddingHorizontal: 15 },
  // Behind the rows, in browsers too.
  confetti: { zIndex: -1, right: 0, left: 0, width: 'auto', backgroundColor: 'transparent' },
  foot: { gap: 20, paddingVertical: 15 },
  buttons: { gap: 20 },
});
