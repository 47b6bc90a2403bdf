import { useAtomValue } from 'jotai';
import { ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord } from '@/domain/utils/text';
import { HeaderBackButton } from '@/shell/HeaderBackButton';
import { BottomSheet } from '@/ui/BottomSheet';
import { GreenButton } from '@/ui/Buttons';
import { ErrorIconText, ModalSubtitle, ModalTitle } from '@/ui/ModalParts';
import { MyTextInput } from '@/ui/MyTextInput';
import { CountrySelect } from './CountrySelect';
import { type ClaimOptions, useClaim } from './claims/useClaim';

/**
 * Claims won prizes, or buys one of the prize shop. With `needsClaimProcess` a sheet first asks for what the account
 * lacks; without it nothing shows and the claim starts at once. Mount it when the player asks to claim.
 */
export function PrizeVerificationBottomModal(options: ClaimOptions) {
  const texts = useAtomValue(serverTextDictAtom);
  const claim = useClaim(options);
  const { missing, form, change, isCodeStep, isRunning } = claim;
  if (!claim.isShown) return null;

  const verb = options.prizeToRedeem ? texts[ServerTextKey.REDEEM] : texts[ServerTextKey.CLAIM].toLowerCase();
  const prompt = isCodeStep
    ? ServerTextKey.SENT_VERIFICATION_CODE_FOR_PRIZE_TXT
    : ServerTextKey.ENTER_INFO_GET_PRIZE;
  return (
    <BottomSheet visible canSwipe={false} onClose={claim.close} style={styles.sheet}>
      {isCodeStep && (
        <View style={styles.back}>
          <HeaderBackButton onBack={claim.backToForm} />
        </View>
      )}
      <ScrollView keyboardShouldPersistTaps="handled">
        <ModalTitle title={`${capitalizeEachWord(texts[ServerTextKey.ALMOST_THERE])}!`} />
        <ModalSubtitle subtitle={fillText(texts[prompt], verb)} />
        <ErrorIconText message={claim.error} />
        {isCodeStep ? (
          <MyTextInput
            key="code"
            label={capitalizeEachWord(texts[ServerTextKey.VERIFICATION_CODE])}
            containerStyle={styles.field}
            autoFocus
            autoComplete="off"
            inputMode="numeric"
            value={form.code}
            onChangeText={claim.typeCode}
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
                value={form.username}
                onChangeText={(username) => change({ username })}
              />
            )}
            {missing.includes('Email') && (
              <MyTextInput
                label={capitalizeEachWord(texts[ServerTextKey.ENTER_EMAIL])}
                containerStyle={styles.field}
                autoCapitalize="none"
                autoComplete="email"
                inputMode="email"
                textContentType="emailAddress"
                value={form.email}
                onChangeText={(email) => change({ email: email.replace(/\s/g, '') })}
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
          loading={isRunning}
          onPress={isCodeStep ? () => claim.verify(form.code) : claim.submit}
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
