import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import OkayMascotArt from '@/artwork/OkayMascotArt';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom, userLanguageCodeAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { tellAccount } from '@/services/justTold';
import { LanguageCodesAPI } from '@/services/LanguageCodesAPI';
import { TokenHelper } from '@/services/TokenHelper';
import { UsersAPI } from '@/services/UsersAPI';
import { insistOnServerText } from '@/services/useGetServerText';
import { GreenButton } from '@/ui/Buttons';
import { DialogLayer } from '@/ui/DialogLayer';
import { ErrorIconText, ModalTitle } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { PanelLayer } from '@/ui/PanelLayer';
import { SelectDropDown } from '@/ui/SelectDropDown';
import { useLoad } from '@/ui/useLoad';
import { useOneAtATime } from '@/ui/useOneAtATime';

const log = new ZbqLogger('ChangeLanguageModal');

const ChangeLanguageStep = { UpdateLanguage: 0, Success: 1 } as const;
type ChangeLanguageStep = (typeof ChangeLanguageStep)[keyof typeof ChangeLanguageStep];

async function fetchLanguages() {
  try {
    const { data } = await inTime(LanguageCodesAPI.getSupportedLanguage());
    if (!data) throw new Error('The answer holds no list');
    return data.map(({ commonEnglishName, twoCharLanguageCode }) => ({
      label: commonEnglishName ?? '',
      value: twoCharLanguageCode ?? '',
    }));
  } catch (error) {
    log.error('There was error in fetching supported languages', errorRecord(error));
    throw error;
  }
}

/** Stores the language on the account; what follows from it may fail without undoing that. */
async function changeLanguage(languageCode: string) {
  const userId = appStore.get(userIdAtom);
  if (!userId) throw new Error('Nobody is signed in');
  const { data } = await inTime(UsersAPI.updateLanguageCode(userId, languageCode));
  if (!data) throw new Error('The backend did not take over the language');

  for (const refresh of [() => TokenHelper.GetToken(true), () => insistOnServerText(languageCode)]) {
    if (!isStillPlayer(userId)) return;
    await inTime<unknown>(refresh()).catch((error) => log.error(errorRecord(error)));
  }
  if (isStillPlayer(userId)) tellAccount({ languageCode });
}

type Props = { visible: boolean; onRequestClose: () => void };

/** Lets the player choose the language of all texts. */
export function ChangeLanguageModal({ visible, onRequestClose }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const currentCode = useAtomValue(userLanguageCodeAtom);
  const languages = useLoad(fetchLanguages);
  const [step, setStep] = useState<ChangeLanguageStep>(ChangeLanguageStep.UpdateLanguage);
  const [chosenCode, setChosenCode] = useState<string>();
  /** Null once a submit has taken the last mistake away. */
  const [mistake, setMistake] = useState<ServerTextKey | null>();
  const { run, isRunning } = useOneAtATime();

  const items = languages.status === 'ready' ? languages.value : [];
  // The drop-down forgets its choice while the sheet is hidden, and Submit would still send it.
  const shown = items.find(({ value }) => value === (chosenCode ?? currentCode));
  const fetchMistake = languages.status === 'failed' ? ServerTextKey.LANGUAGE_FETCH_ERROR : undefined;
  const message = mistake === undefined ? fetchMistake : mistake;

  const submit = () =>
    run(async () => {
      setMistake(null);
      if (!chosenCode) return setMistake(ServerTextKey.LANGUAGE_SELECT_ERROR);
      try {
        await changeLanguage(chosenCode);
        setStep(ChangeLanguageStep.Success);
      } catch (error) {
        log.error('There was error in updating your language', errorRecord(error));
        setMistake(ServerTextKey.LANGUAGE_UPDATE_ERROR);
      }
    });
  const close = () => {
    setStep(ChangeLanguageStep.UpdateLanguage);
    onRequestClose();
  };

  return (
    <DialogLayer animationType="fade" visible={visible} onRequestClose={close}>
      <KeyboardAvoidingView behavior="padding" style={styles.layer}>
        <PanelLayer dim={0} onClose={close} style={styles.card}>
          {step === ChangeLanguageStep.Success ? (
            <>
              <ModalTitle title={`${texts[ServerTextKey.SUCCESS]}!`} />
              <View style={styles.picture}>
                <OkayMascotArt width={100} height={120} />
              </View>
              <MyText numberOfLines={3} adjustsFontSizeToFit style={styles.text}>
                {texts[ServerTextKey.LANGUAGE_SUCCESS_MESSAGE]}
              </MyText>
              <GreenButton title={texts[ServerTextKey.FINISH]} onPress={close} />
            </>
          ) : (
            <>
              <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.CHANGE_LANGUAGE])} />
              <ErrorIconText message={message ? texts[message] : ''} />
              <SelectDropDown
                data={items}
                onChange={setChosenCode}
                labelText={shown?.label ?? capitalizeEachWord(texts[ServerTextKey.SELECT_LANGUAGE])}
                placeHolderText={`${texts[ServerTextKey.SEARCH]}...`}
                dropdownHeight={150}
              />
              <GreenButton title={texts[ServerTextKey.SUBMIT]} loading={isRunning} onPress={submit} />
            </>
          )}
        </PanelLayer>
      </KeyboardAvoidingView>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  // Here, for what lies within ends where the keyboard begins.
  layer: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  card: { maxWidth: 500, gap: 15, padding: 20, backgroundColor: MyColors.orange },
  picture: { alignItems: 'center' },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
