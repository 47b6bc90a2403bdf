import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord, lowerCase } from '@/domain/utils/text';
import { HeaderBackButton } from '@/shell/HeaderBackButton';
import { BottomSheet } from '@/ui/BottomSheet';
import { GreenButton } from '@/ui/Buttons';
import { ErrorIconText, ModalSubtitle, ModalTitle } from '@/ui/ModalParts';
import { MyTextInput } from '@/ui/MyTextInput';
import { CountrySelect } from './CountrySelect';
import { type ClaimOptions, useClaim } from './claims/useClaim';

/**
 * Claims won prizes. With `needsClaimProcess` a sheet first asks for what the account lacks, also before a prize of the
 * shop is bought; without it nothing shows and the claim starts at once. Mount it when the player asks to claim.
 */
export function PrizeVerificationBottomModal(options: ClaimOptions) {
  const texts = useAtomValue(serverTextDictAtom);
  const claim = useClaim(options);
  const { missing, form, change, emailCode } = claim;
  const isCodeStep = emailCode.step === 'code';
  if (!claim.isShown) return null;

  const verb = options.redemption ? texts[ServerTextKey.REDEEM] : lowerCase(texts[ServerTextKey.CLAIM]);
  const prompt = isCodeStep
    ? ServerTextKey.SENT_VERIFICATION_CODE_FOR_PRIZE_TXT
    : ServerTextKey.ENTER_INFO_GET_PRIZE;
  return (
    <BottomSheet visible canSwipe={false} onClose={claim.close} style={styles.sheet}>
      {isCodeStep && (
        <View style={styles.back}>
          <HeaderBackButton onBack={emailCode.backToAddress} />
        </View>
      )}
      <ScrollView keyboardShouldPersistTaps="handled">
        <ModalTitle title={`${capitalizeEachWord(texts[ServerTextKey.ALMOST_THERE])}!`} />
        <ModalSubtitle subtitle={fillText(texts[prompt], verb)} />
        <ErrorIconText message={emailCode.error} />
        {isCodeStep ? (
          <MyTextInput
            key="code"
            label={capitalizeEachWord(texts[ServerTextKey.VERIFICATION_CODE])}
            containerStyle={styles.field}
            autoComplete="off"
            {...emailCode.codeInput}
          />
        ) : (
          <>
            {missing.includes('Username') && (
              <MyTextInput
                label={texts[ServerTextKey.USERNAME]}
                containerStyle={styles.field}
                autoCorrect={false}
                autoCapitalize="none"
                autoComplete="nickname"
                textContentType="nickname"
                defaultValue={form.username}
                onChangeText={(username) => change({ username })}
              />
            )}
            {missing.includes('Email') && (
              <MyTextInput
                label={capitalizeEachWord(texts[ServerTextKey.ENTER_EMAIL])}
                containerStyle={styles.field}
                {...emailCode.addressInput}
              />
            )}
            {missing.includes('Country') && (
              <View style={styles.field}>
                <CountrySelect
                  dropdownHeight={200}
                  onCountryChange={(country) => change({ country })}
                  onError={claim.failToListCountries}
                />
              </View>
            )}
          </>
        )}
        <GreenButton
          title={texts[isCodeStep ? ServerTextKey.SUBMIT : ServerTextKey.CLAIM]}
          loading={emailCode.isRunning}
          onPress={isCodeStep ? emailCode.checkCode : emailCode.sendCode}
          containerStyle={styles.button}
        />
      </ScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { paddingTop: 20, paddingHorizontal: 20 },
  back: { position: 'absolute', zIndex: 1, top: 22, left: 20 },
  field: { marginTop: 16 },
  button: { marginTop: 20 },
});
