/*
 * Looks up a player by name in a dialog and follows the one found. The search hook holds the whole
 * course as one status, and this component only picks the view for it: the form, the form under a
 * loading text, or the confirmation with a way to search again. Refusals are given to the hook as
 * text keys, so the rules of this dialog stay here.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useAtomValue } from 'jotai';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { PlayerSearchForm } from '../PlayerSearchForm';
import { usePlayerSearch } from '../usePlayerSearch';

type Props = {
  onClose: () => void;
  /**
   * The players of the list the dialog was opened from. Missing ids are allowed and need no
   * filtering first.
   */
  existingFriendUserIds: (string | null | undefined)[];
  /** After a player was followed. */
  refreshList: () => void;
};

/** Finds one player by name, to follow them. */
export function UserSearchModal({ onClose, existingFriendUserIds, refreshList }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { state, refusal, search, follow, reset } = usePlayerSearch({
    refuseOwn: ServerTextKey.YOU_CANNOT_ADD_YOURSELF_AS_A_FRIEND,
    // Returning undefined lets the player through; a text key refuses them. The ids are those of
    // the latest render, so a player followed a moment ago is refused once the list has been
    // refreshed.
    refuseOther: ({ id }) =>
      existingFriendUserIds.includes(id) ? ServerTextKey.YOU_ARE_ALREADY_FRIENDS : undefined,
    refreshList,
  });
  // This has a value in every status, but it only matters while isLoading is true. That leaves
  // searching and following, so one comparison is enough.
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
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.SEARCH_AGAIN])}
            buttonOneOnPress={reset}
            buttonThreeTitle={texts[ServerTextKey.CLOSE]}
            buttonThreeOnPress={onClose}
          />
        </ModalViewContainer>
      ) : (
        <PlayerSearchForm
          state={state}
          refusal={refusal}
          search={search}
          title={texts[ServerTextKey.FRIEND_SEARCH]}
          action={texts[ServerTextKey.FOLLOW]}
          icon={<Ionicons name="add-circle" size={ThemeFontSizes.ExtraLarge} color={MyColors.white} />}
          onPlayer={follow}
          onClose={onClose}
        />
      )}
    </MyModal>
  );
}
