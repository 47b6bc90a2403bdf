/*
 * Fetches the latest replay for a set of instant wins and plays it in a modal. The outcome of
 * useLoad decides between a spinner, the video and an invitation to be the next winner, and it
 * also picks the title. Having no replay is an ordinary outcome with its own title, apart from a
 * failed request, which adds an error message. The modal is visible for as long as it is mounted,
 * so the parent closes it by no longer rendering it once onClose is called.
 */
import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { UserVideoReplaysAPI } from '@/services/UserVideoReplaysAPI';
import { ErrorIconText, ModalButtonContainer, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ReplayVideo } from '@/ui/ReplayVideo';
import { useLoad } from '@/ui/useLoad';

type Props = { instantWinIds: string[]; onClose: () => void };

/**
 * Gives the first replay of the answer, or undefined when there is none. Other failures are left
 * to useLoad.
 */
async function fetchLatestReplay(instantWinIds: string[]) {
  try {
    return (await UserVideoReplaysAPI.latestByInstantWins(instantWinIds)).data?.[0];
  } catch (error) {
    // A 404 means that there is no replay, not that the request went wrong. Without this check the
    // player would see the error message in place of the title about no recent win.
    if (error instanceof HttpError && error.status === 404) return undefined;
    throw error;
  }
}

/** How the course's last winner did it. */
export function LatestIwReplayModal({ instantWinIds, onClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Read once on mount, so a change of the setting while the modal is open has no effect on it.
  const [isMuted] = useState(() => StorageHelper.getMuteInGameSound());
  // A window of 400 by 800 gives a video frame of 300 by 500.
  const { width, height } = useWindowDimensions();
  // The parent may pass a new array with the same ids on each render. A string compares by value,
  // so the callback below stays the same and gives no cause to load again. The ids a and b become
  // a,b and are split again for the request; an id must therefore not contain a comma.
  const ids = instantWinIds.join();
  const replay = useLoad(useCallback(() => fetchLatestReplay(ids.split(',')), [ids]));

  const isMissing = replay.status === 'ready' && !replay.value;
  // False until the load is ready, and undefined for a replay without an address. Both are falsy,
  // so after a failure the invitation stands below the error message.
  const url = replay.status === 'ready' && replay.value?.replayUrl;
  // While loading, and after a failure, the title is that of the replay, since nothing is known
  // yet about a missing win.
  const title = isMissing ? ServerTextKey.NO_RECENT_WIN : ServerTextKey.LATEST_WINNING_REPLAY;
  return (
    <MyModal visible>
      <ModalViewContainer>
        <ModalTitle title={capitalizeEachWord(texts[title])} />
        {replay.status === 'failed' && (
          <ErrorIconText message={texts[ServerTextKey.ERROR_GETTING_REPLAY_TRY_AGAIN]} />
        )}
        <View style={[styles.frame, { width: width - 100, height: height / 2 + 100 }]}>
          {replay.status === 'loading' ? (
            <MySpinner color={MyColors.white} />
          ) : url ? (
            <ReplayVideo
              url={url}
              muted={isMuted}
              poster={
                <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.poster}>
                  {`${capitalizeEachWord(texts[ServerTextKey.LOADING_VIDEO])}...`}
                </MyText>
              }
            />
          ) : (
            <MyText style={styles.invitation}>{`${texts[ServerTextKey.THIS_COULD_BE_YOU]}!`}</MyText>
          )}
        </View>
        <ModalButtonContainer buttonThreeTitle={texts[ServerTextKey.CLOSE]} buttonThreeOnPress={onClose} />
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    marginTop: 10,
    borderRadius: 12,
    backgroundColor: MyColors.darkOrange,
  },
  poster: { width: '100%', color: MyColors.white, fontSize: 40, textAlign: 'center' },
  invitation: {
    padding: 15,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
  },
});
