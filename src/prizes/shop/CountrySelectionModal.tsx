import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { changeCountry } from '@/services/accountChanges';
import { errorRecord } from '@/services/errorRecord';
import { refreshAccount } from '@/services/refreshAccount';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { GreenButton } from '@/ui/Buttons';
import { CloseIcon } from '@/ui/CloseIcon';
import { DialogLayer } from '@/ui/DialogLayer';
import { ErrorIconText, ModalSubtitle, ModalTitle } from '@/ui/ModalParts';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useTapOutside } from '@/ui/useTapOutside';
import { CountrySelect } from '../CountrySelect';

const log = new ZbqLogger('CountrySelectionModal');

type Props = {
  userId: string;
  onClose: () => void;
  /** The backend has the country, even if the dialog was closed meanwhile. The button stays busy until this ends. */
  onSuccess: (countryCode: string) => Promise<void>;
};

/** Asks for the player's country, on which the prizes depend. */
export function CountrySelectionModal({ userId, onClose, onSuccess }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const [countryCode, setCountryCode] = useState('');
  const [error, setError] = useState('');
  const { run, isRunning } = useOneAtATime();
  const tapOutside = useTapOutside(onClose);

  const submit = () =>
    run(async () => {
      setError(countryCode ? '' : texts[ServerTextKey.COUNTRY_SELECT_ERROR]);
      if (!countryCode) return;
      try {
        await changeCountry(userId, countryCode);
      } catch (failure) {
        log.error('There was error in updating your country', errorRecord(failure));
        setError(texts[ServerTextKey.COUNTRY_UPDATE_ERROR]);
        return;
      }
      void trackEvent(AnalyticEventName.User_PrizeVerificationCountry);
      await refreshAccount();
      await onSuccess(countryCode);
    });

  return (
    <DialogLayer visible animationType="fade" onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <Pressable
          accessible={false}
          testID="country-backdrop"
          style={StyleSheet.absoluteFill}
          onPress={tapOutside}
        />
        <KeyboardAvoidingView behavior="padding" style={styles.area}>
          <View accessibilityViewIsModal style={styles.card}>
            <View style={styles.title}>
              <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.SELECT_COUNTRY])} />
            </View>
            <CloseIcon onPress={onClose} />
            <ModalSubtitle subtitle={texts[ServerTextKey.COUNTRY_SELECT_DESC]} />
            <ErrorIconText message={error} />
            <View style={styles.field}>
              <CountrySelect
                dropdownHeight={200}
                onCountryChange={(chosen) => {
                  setError('');
                  setCountryCode(chosen);
                }}
                onError={setError}
              />
            </View>
            <GreenButton title={texts[ServerTextKey.SUBMIT]} loading={isRunning} onPress={submit} />
          </View>
        </KeyboardAvoidingView>
      </View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  area: { flex: 1, justifyContent: 'center', pointerEvents: 'box-none' },
  card: {
    width: '90%',
    maxWidth: 500,
    alignSelf: 'center',
    padding: 20,
    borderRadius: 14,
    backgroundColor: MyColors.orange,
  },
  title: { paddingHorizontal: 34 },
  field: { marginVertical: 18 },
});
