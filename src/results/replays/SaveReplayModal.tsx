/*
 * Asks for a title, saves the replay under it and confirms. The modal moves through three steps:
 * the form, a spinner while the request runs, and the success message. A failed save leads back to
 * the form, where the hook's error is shown above the field. The typed name lives here and not in
 * the field, so it outlasts the change of steps.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { useUserVideoReplays } from '@/profile/useUserVideoReplays';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { MyTextInput } from '@/ui/MyTextInput';
import { useOneAtATime } from '@/ui/useOneAtATime';

/**
 * Enforced by the field itself and shown in the counter below it, as in 12/30.
 */
const LONGEST_NAME = 30;

const SaveReplayModalStep = {
  NameReplay: 'NameReplay',
  UploadToServer: 'UploadToServer',
  Success: 'Success',
} as const;
/**
 * The union of the keys, which are the same words as the values; that is why plain strings such as
 * 'Success' fit.
 */
type SaveReplayModalStep = keyof typeof SaveReplayModalStep;

type Props = {
  /**
   * Only shows or hides the modal. The step and the name live in this component and outlast the
   * hiding while it stays mounted.
   */
  isVisible: boolean;
  replay?: UserVideoReplay;
  /**
   * Called by the close buttons of the form and of the success message; there is none while the
   * save runs.
   */
  onClose: () => void;
  /** The backend has saved it. */
  onSave: () => void;
};

/** Names a replay and keeps it. */
export function SaveReplayModal({ isVisible, replay, onClose, onSave }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const [step, setStep] = useState<SaveReplayModalStep>('NameReplay');
  const [name, setName] = useState('');
  const { saveUserVideoReplay, error } = useUserVideoReplays(true);
  const { run } = useOneAtATime();

  // Both the save button and the keyboard's submit key end up here, so the run goes through
  // useOneAtATime.
  const save = () =>
    run(async () => {
      // Comes before the request, to take the form away while it runs.
      setStep('UploadToServer');
      // The result decides the rest: a falsy one counts as a failure, and the parent hears nothing
      // of it.
      const saved = await saveUserVideoReplay(replay?.id ?? '', { userId: userId ?? '', name });
      if (saved) onSave();
      // Back on the form, the field is mounted anew and takes the name kept here as its default,
      // so the player can try again without typing.
      setStep(saved ? 'Success' : 'NameReplay');
    });
  // The way out after a success. The step must go back to the form here, or the next opening would
  // begin with the old success message.
  const finish = () => {
    setName(replay?.name ?? '');
    setStep('NameReplay');
    onClose();
  };

  // One step is drawn at a time. The field is uncontrolled: it gets the name as a default and
  // reports each change, which keeps the counter up to date.
  return (
    <MyModal visible={isVisible}>
      <ModalViewContainer>
        {step === 'NameReplay' && (
          <>
            <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.SAVE_YOUR_REPLAY])} />
            <ErrorIconText message={error} />
            <MyTextInput
              label={texts[ServerTextKey.REPLAY_TITLE]}
              labelTextStyle={styles.label}
              placeholder={capitalizeEachWord(texts[ServerTextKey.ENTER_REPLAY_TITLE])}
              placeholderTextColor={MyColors.offWhite}
              maxLength={LONGEST_NAME}
              defaultValue={name}
              onChangeText={setName}
              onSubmitEditing={save}
              style={styles.input}
            />
            <MyText style={styles.counter}>{`${name.length}/${LONGEST_NAME}`}</MyText>
            <ModalButtonContainer
              buttonOneTitle={texts[ServerTextKey.SAVE]}
              buttonOneOnPress={save}
              buttonThreeTitle={texts[ServerTextKey.CLOSE]}
              buttonThreeOnPress={onClose}
            />
          </>
        )}
        {step === 'UploadToServer' && (
          <>
            <ModalTitle title={texts[ServerTextKey.LOADING]} />
            <ModalSubtitle subtitle={`${texts[ServerTextKey.REPLAY_UPDATING]}...`} />
            <MySpinner color={MyColors.white} style={styles.spinner} />
          </>
        )}
        {step === 'Success' && (
          <>
            <ModalTitle title={`${texts[ServerTextKey.SUCCESS]}!`} />
            <ModalSubtitle subtitle={texts[ServerTextKey.REPLAY_SAVED]} />
            <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.CLOSE]} buttonOneOnPress={finish} />
          </>
        )}
      </ModalViewContainer>
    </MyModal>
  );
}

const styles = StyleSheet.create({
  label: { marginTop: 15, marginBottom: 8, fontSize: ThemeFontSizes.Medium },
  input: { color: MyColors.white },
  counter: { alignSelf: 'flex-end', marginTop: 5, color: MyColors.white },
  spinner: { marginTop: 20 },
});
