import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { REGISTER_USERNAME_REWARD, USERNAME_LENGTH_MAX, usernameLengthError } from '@/domain/account';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDataStateAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, emojiToCodePoint } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { changeUsername } from '@/services/accountChanges';
import { errorRecord } from '@/services/errorRecord';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import {
  ErrorIconText,
  ModalButtonContainer,
  ModalSubtitle,
  ModalTitle,
  ModalViewContainer,
} from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { MyText } from '@/ui/MyText';
import { MyTextInputCounter } from '@/ui/MyTextInput';
import { RewardEarned, RewardPromise } from '@/ui/RewardParts';
import { noteChange } from '@/ui/strayTap';
import { useOneAtATime } from '@/ui/useOneAtATime';

const log = new ZbqLogger('ChangeUsernameModal');

type Props = {
  isVisible: boolean;
  /** The player has a new name and has read so. */
  onFinish: () => void;
  onCancel: () => void;
  /** Gives the new name to the round just played as a guest. */
  claimLastRound?: boolean;
};

/** Lets the player choose a username, the first time for a reward. */
export function ChangeUsernameModal({ isVisible, onFinish, onCancel, claimLastRound = false }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom)?.user;
  const setCount = user?.usernameSetCount ?? 0;
  const [done, setDone] = useState<{ isFirstName: boolean; isRewarded: boolean }>();
  const [name, setName] = useState(user?.username ?? '');
  const [refusal, setRefusal] = useState({ message: '', suggestions: [] as string[] });
  const { run, isRunning } = useOneAtATime();

  const refuse = (message = '', suggestions: string[] = []) => setRefusal({ message, suggestions });
  const check = (text: string) => {
    const spaceError = text.includes(' ') ? texts[ServerTextKey.USERNAME_SPACE_ERROR] : '';
    const message = usernameLengthError(text, texts) || spaceError;
    refuse(message);
    return !message;
  };

  const submit = () => {
    if (!check(name)) return;
    const isFirstName = setCount === 0;
    const claimReward = StorageHelper.getUser()?.usernameSetCount === 0;
    void run(async () => {
      try {
        const newUsername = emojiToCodePoint(name);
        await changeUsername({ newUsername, claimLastRound, claimReward });
      } catch (error) {
        log.error(errorRecord(error));
        const body = error instanceof HttpError && error.status === 400 ? error.body : {};
        refuse(body.message || texts[ServerTextKey.ERROR_UPDATING_USERNAME], body.usernames ?? []);
        return;
      }
      setDone({ isFirstName, isRewarded: claimReward });
    });
  };

  const choose = (suggestion: string) => {
    // The button below moves up to where the suggestions were.
    noteChange();
    refuse();
    setName(suggestion);
  };

  return (
    <MyModal visible={isVisible} isLoading={isRunning} loadingText={`${texts[ServerTextKey.UPDATING]}...`}>
      {done ? (
        <ModalViewContainer key="done">
          <ModalTitle title={`${capitalizeEachWord(texts[ServerTextKey.SUCCESS])}!`} />
          <ModalSubtitle
            subtitle={
              texts[done.isFirstName ? ServerTextKey.SAVE_POINTS_SPOT_TXT : ServerTextKey.USERNAME_UPDATED]
            }
          />
          {done.isRewarded && (
            <RewardEarned
              text={capitalizeEachWord(
                fillText(texts[ServerTextKey.TOKENS_EARNED], REGISTER_USERNAME_REWARD),
              )}
            />
          )}
          <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.FINISH]} buttonOneOnPress={onFinish} />
        </ModalViewContainer>
      ) : (
        <ModalViewContainer key="choice">
          <ModalTitle
            title={capitalizeEachWord(
              texts[setCount === 0 ? ServerTextKey.SELECT_USERNAME : ServerTextKey.CHANGE_USERNAME],
            )}
          />
          <ModalSubtitle
            subtitle={
              texts[
                setCount === 1
                  ? ServerTextKey.FINAL_USERNAME_CHANGE_TXT
                  : ServerTextKey.WHERE_USERNAME_APPEARS_TXT
              ]
            }
          />
          {setCount === 0 && (
            <RewardPromise
              text={fillText(texts[ServerTextKey.EARN_TOKENS_PICKING_USERNAME], REGISTER_USERNAME_REWARD)}
            />
          )}
          <MyTextInputCounter
            label={capitalizeEachWord(texts[ServerTextKey.CHOOSE_USERNAME])}
            containerStyle={styles.field}
            counterLength={name.length}
            counterMax={USERNAME_LENGTH_MAX}
            autoFocus
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="username"
            textContentType="username"
            // Both keep emoji and most other scripts out of reach.
            keyboardType={device.os === 'ios' ? 'ascii-capable' : 'email-address'}
            maxLength={USERNAME_LENGTH_MAX}
            value={name}
            onChangeText={(text) => {
              check(text);
              setName(text);
            }}
            onSubmitEditing={submit}
          />
          <ErrorIconText message={refusal.message} />
          {!!refusal.message && refusal.suggestions.length > 1 && (
            <View style={styles.suggestions}>
              <MyText style={styles.suggested}>{`${texts[ServerTextKey.SUGGESTED]}:`}</MyText>
              {refusal.suggestions.map((suggestion) => (
                <MyText
                  key={suggestion}
                  accessibilityRole="button"
                  style={styles.suggestion}
                  onPress={() => choose(suggestion)}
                >
                  {suggestion}
                </MyText>
              ))}
            </View>
          )}
          <ModalButtonContainer
            buttonOneTitle={texts[ServerTextKey.SUBMIT]}
            buttonOneOnPress={submit}
            buttonThreeTitle={texts[setCount === 0 ? ServerTextKey.CHOOSE_LATER : ServerTextKey.CANCEL]}
            buttonThreeOnPress={onCancel}
          />
        </ModalViewContainer>
      )}
    </MyModal>
  );
}

const bold = {
  color: MyColors.white,
  fontFamily: MY_FONT_FAMILY_BOLD,
  fontSize: ThemeFontSizes.Medium,
} as const;
const styles = StyleSheet.create({
  field: { marginTop: 15 },
  suggestions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  suggested: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
  suggestion: { ...bold, textDecorationLine: 'underline' },
});
