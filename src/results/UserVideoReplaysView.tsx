import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userHasSelectedUsernameAtom } from '@/domain/atoms/user';
import type { UserRoundResultDTO } from '@/domain/records/round';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { HoleButtons } from './replays/HoleButtons';
import { ReplayFrame } from './replays/ReplayFrame';
import { SavedHeart } from './replays/SavedHeart';
import { SaveReplayModal } from './replays/SaveReplayModal';
import { useRoundReplays } from './replays/useRoundReplays';

type Props = {
  roundId: string;
  userRoundResultDTO: UserRoundResultDTO;
  shouldPlay: boolean;
};

/** The round's replays, hole by hole. */
export function UserVideoReplaysView({ roundId, userRoundResultDTO, shouldPlay }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const hasSelectedUsername = useAtomValue(userHasSelectedUsernameAtom);
  const replays = useRoundReplays(roundId, userRoundResultDTO);
  const { holes, selected, reward = 0 } = replays;
  // What Save was pressed on, though another replay may have come to the front since.
  const [toSave, setToSave] = useState<UserVideoReplay>();
  const [isNaming, setIsNaming] = useState(false);
  const [isCelebrating, setIsCelebrating] = useState(false);

  if (replays.isLoading) {
    return (
      <View style={styles.loading}>
        <MySpinner color={MyColors.white} />
        <MyText style={styles.text}>
          {`${capitalizeEachWord(texts[ServerTextKey.PROCESSING_REPLAYS])}...`}
        </MyText>
      </View>
    );
  }

  const pressSave = (replay: UserVideoReplay) => {
    if (replays.isSaved(replay.holeId)) return void replays.unsave(replay);
    setToSave(replay);
    setIsNaming(true);
  };
  const rewardText = reward > 1 ? ServerTextKey.EARN_POINTS_FOR_SHARE : ServerTextKey.EARN_POINT_FOR_SHARE;
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
      <MyText accessibilityRole="header" style={styles.title}>
        {capitalizeEachWord(texts[ServerTextKey.ROUND_REPLAYS])}
      </MyText>
      <ErrorIconText message={replays.error} />
      <ReplayFrame
        replay={selected}
        isPlaying={shouldPlay}
        isSaved={replays.isSaved(selected?.holeId)}
        isBusy={replays.isUpdating}
        onSend={replays.send}
        onSave={pressSave}
      >
        {isCelebrating && !isNaming && <SavedHeart size={140} onFinish={() => setIsCelebrating(false)} />}
      </ReplayFrame>
      {hasSelectedUsername && reward > 0 && (
        <MyText style={styles.text}>{fillText(texts[rewardText], reward)}</MyText>
      )}
      {holes.length > 1 && (
        <HoleButtons
          holes={holes}
          selectedHoleId={replays.holeId}
          isSaved={replays.isSaved}
          onPick={replays.pickHole}
        />
      )}
      <SaveReplayModal
        isVisible={isNaming}
        replay={toSave}
        onClose={() => setIsNaming(false)}
        onSave={() => {
          if (!toSave) return;
          setIsCelebrating(true);
          replays.markSaved(toSave);
        }}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 15 },
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 15, padding: 15 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
