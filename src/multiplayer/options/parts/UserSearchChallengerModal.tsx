import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { FoundUser } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PlayerSearchForm } from '@/profile/PlayerSearchForm';
import { usePlayerSearch } from '@/profile/usePlayerSearch';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

type Props = {
  onClose: () => void;
  onPlayerPress: (player: FoundUser) => void;
  existingFriendUserIds: (string | null | undefined)[];
  updateFriendsList: () => void;
};

/** Finds one player by name, to challenge them; who isn't followed yet can be. */
export function UserSearchChallengerModal({
  onClose,
  onPlayerPress,
  existingFriendUserIds,
  updateFriendsList,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [isAskingToFollow, setIsAskingToFollow] = useState(false);
  const { state, refusal, search, follow } = usePlayerSearch({
    refuseOwn: ServerTextKey.ERROR_CANNOT_MATCH_REQUEST_YOURSELF,
    refreshList: updateFriendsList,
  });
  const choose = (player: FoundUser) => {
    if (existingFriendUserIds.includes(player.id)) onPlayerPress(player);
    else setIsAskingToFollow(true);
  };

  const busyText = texts[state.status === 'searching' ? ServerTextKey.SEARCHING : ServerTextKey.FOLLOWING];
  return (
    <MyModal
      visible
      isLoading={state.status === 'searching' || state.status === 'following'}
      loadingText={`${busyText}...`}
    >
      {state.status === 'followed' ? (
        <ModalViewContainer>
          <ModalTitle title={`${texts[ServerTextKey.FOLLOWED]}!`} />
          <ThumbsUpMascotArt width={225} height={225} />
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.CLOSE])}
            buttonOneOnPress={() => onPlayerPress(state.player)}
          />
        </ModalViewContainer>
      ) : isAskingToFollow && (state.status === 'found' || state.status === 'following') ? (
        <ModalViewContainer>
          <Ionicons name="person-add" size={60} color={MyColors.white} />
          <ErrorIconText
            message={
              refusal ||
              (state.status === 'found' && state.hasFollowFailed
                ? texts[ServerTextKey.ERROR_ADDING_FRIEND]
                : '')
            }
          />
          <ModalSubtitle
            subtitle={fillText(
              texts[ServerTextKey.X_IS_NOT_IN_YOUR_FRIENDS_LIST],
              state.player.username ?? '',
            )}
          />
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.ADD_AS_FRIEND])}
            buttonOneOnPress={() => follow(state.player)}
            buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.NOT_NOW])}
            buttonThreeOnPress={() => onPlayerPress(state.player)}
          />
        </ModalViewContainer>
      ) : (
        <PlayerSearchForm
          state={state}
          refusal={refusal}
          search={search}
          title={texts[ServerTextKey.SEARCH_PLAYER]}
          action={texts[ServerTextKey.CHALLENGE]}
          icon={<Ionicons name="paper-plane" size={ThemeFontSizes.Large} color={MyColors.white} />}
          onPlayer={choose}
          onClose={onClose}
        />
      )}
    </MyModal>
  );
}
