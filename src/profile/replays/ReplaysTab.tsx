/*
 * Lists the saved replays and lets the player watch, share, rename and delete them. The list
 * belongs to the parent: after a change it is asked to refresh, and nothing is edited here. A
 * press on a row stores its id and opens the watch dialog, from which the delete dialog is
 * reached. Both dialogs hang on one state, so they are never visible together. A second use of
 * useUserVideoReplays sends the requests and holds their error.
 */
import { FlashList } from '@shopify/flash-list';
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { followBalance } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { showToastModal } from '@/ui/showToastModal';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { shareReplay } from '../shareReplay';
import { useUserVideoReplays } from '../useUserVideoReplays';
import { ConfirmModal } from './ConfirmModal';
import { searchReplays } from './searchReplays';
import { UserVideoReplayRow } from './UserVideoReplayRow';
import { UserVideoReplayWatchModal } from './UserVideoReplayWatchModal';

type Props = {
  /** Null until they are loaded. */
  userVideoReplays: UserVideoReplay[] | null;
  loading: boolean;
  /** Why there is no list. */
  error: string;
  refreshList: () => Promise<void>;
  /** Empty shows all. */
  searchReplayName: string;
  /** Tokens for the first share of a replay. */
  amountToAward: number;
  /** Room below the list, for what floats over the screen. */
  bottomSpacing: number;
};

/** The replays that the player has saved, and what can be done with them. */
export function ReplaysTab({
  userVideoReplays,
  loading,
  error,
  refreshList,
  searchReplayName,
  amountToAward,
  bottomSpacing,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom) ?? '';
  const { height } = useWindowDimensions();
  // Its error is shown in the watch dialog, whereas the error from the props stands in for a list
  // that could not be loaded.
  const own = useUserVideoReplays(true);
  const [selectedId, setSelectedId] = useState('');
  const [dialog, setDialog] = useState<'watch' | 'delete'>();
  const sending = useOneAtATime();
  const removing = useOneAtATime();
  // Looked up anew on each render, so an open dialog follows a refreshed name or shared mark. Once
  // a deleted replay has left the list, this is undefined and the watch dialog goes away.
  const selected = userVideoReplays?.find(({ id }) => id === selectedId);

  // Taken out so that watch depends on the setter alone and not on the whole object; every row
  // receives watch.
  const { setError } = own;
  const watch = useCallback(
    (replay: UserVideoReplay) => {
      // Clears the message left by the replay that was opened before.
      setError('');
      setSelectedId(replay.id);
      setDialog('watch');
    },
    [setError],
  );
  // A replay that was shared before can be sent again, but ends here without another award. The
  // same goes for a share whose result is falsy. The shared mark is the one the replay had when
  // the button was pressed.
  const send = async (replay: UserVideoReplay) => {
    // Whoever has closed the sheet may press again at once.
    if (!(await sending.run(() => shareReplay(replay))) || replay.hasBeenShared) return;
    // Awaited before the refresh, so the new list is asked for after the award request has ended.
    await own.awardPointsForSharing(replay.id);
    // What was paid is no longer promised.
    void refreshList();
    followBalance();
    await trackEvent(AnalyticEventName.Profile_ShareReplay);
  };
  // The refresh is started after a failed save, too. The result tells the dialog whether the new
  // name was accepted.
  const rename = async (name: string) => {
    const saved = await own.saveUserVideoReplay(selectedId, { name, userId });
    void refreshList();
    return !!saved;
  };
  const remove = () =>
    removing.run(async () => {
      const isRemoved = !!(await own.removeUserVideoReplay(selectedId));
      // Closes the dialog whether or not the removal worked, and before the toast, so the message
      // is not given behind it. The watch dialog does not come back either, unlike after Cancel.
      setDialog(undefined);
      if (!isRemoved) {
        const message = texts[ServerTextKey.ERROR_REMOVING_REPLAY];
        showToastModal({ iconType: 'error', message, color: MyColors.red, timeoutInMs: 4000 });
      }
      // Also after a failure, so that the list shows what the server really holds.
      void refreshList();
    });

  // The error takes the whole tab only when there is no list and no load is running. A failed
  // refresh therefore keeps the old list, and a retry shows the spinner instead.
  if (!userVideoReplays && error && !loading) {
    return <LoadError message={error} onRetry={refreshList} style={{ marginBottom: bottomSpacing }} />;
  }
  // A list that is null is not empty and goes on to the view below, with its loading note. The
  // picture takes the window height less 450, kept between 100 and 180: a height of 568 gives 118,
  // one of 800 gives 180.
  if (userVideoReplays?.length === 0) {
    return (
      <ScrollView contentContainerStyle={[styles.empty, { paddingBottom: bottomSpacing }]}>
        {loading && <MySpinner color={MyColors.white} />}
        {/* Small phones need the room for the words. */}
        <PuzzledMascotArt height={Math.min(180, Math.max(100, height - 450))} />
        <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.note}>
          {texts[ServerTextKey.REPLAYSTAB_NO_REPLAYS_TXT]}
        </MyText>
      </ScrollView>
    );
  }
  // Seen only when the list has no rows, which here means that it is still loading or that the
  // search matches nothing.
  const note = loading
    ? `${capitalizeEachWord(texts[ServerTextKey.LOADING_REPLAYS])}...`
    : capitalizeEachWord(texts[ServerTextKey.NO_REPLAYS_FOUND]);
  // The search text is the key of the list, so each new search mounts it afresh and starts at the
  // top. The dialogs stand outside the list and are not touched by that.
  return (
    <View style={styles.tab}>
      {loading && <MySpinner color={MyColors.white} />}
      <FlashList
        key={searchReplayName}
        data={searchReplays(userVideoReplays ?? [], searchReplayName)}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <UserVideoReplayRow userVideoReplay={item} setSelectedReplay={watch} />}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={<MyText style={styles.note}>{note}</MyText>}
        ListFooterComponent={<View style={{ height: bottomSpacing }} />}
      />
      <ConfirmModal
        isVisible={dialog === 'delete'}
        isConfirming={removing.isRunning}
        loadingText={`${texts[ServerTextKey.DELETING]}...`}
        title={capitalizeEachWord(texts[ServerTextKey.DELETE_REPLAY])}
        subtitle={texts[ServerTextKey.ARE_SURE_DELETE_REPLAY_TXT]}
        confirmButtonTitle={texts[ServerTextKey.CONFIRM]}
        onConfirm={remove}
        closeButtonTitle={texts[ServerTextKey.CANCEL]}
        toggleIsVisible={() => {
          // Cancelling goes back to the replay, without the message of an earlier attempt.
          setError('');
          setDialog('watch');
        }}
      />
      {selected && (
        <UserVideoReplayWatchModal
          isVisible={dialog === 'watch'}
          videoUrl={selected.replayUrl ?? ''}
          title={selected.name ?? ''}
          error={own.error}
          rewardForSharing={selected.hasBeenShared ? 0 : amountToAward}
          handleOnPressShare={() => send(selected)}
          onDelete={() => setDialog('delete')}
          renameReplay={rename}
          onClose={() => setDialog(undefined)}
        />
      )}
    </View>
  );
}

/**
 * The empty view grows to fill the tab but can still scroll when picture and words need more room.
 */
const styles = StyleSheet.create({
  tab: { flex: 1 },
  empty: { flexGrow: 1, alignItems: 'center', gap: 15, paddingTop: 10 },
  note: {
    marginTop: 10,
    paddingHorizontal: 20,
    color: MyColors.white,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
