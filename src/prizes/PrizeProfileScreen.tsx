import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import PointsIcon from '@/artwork/PointsIcon';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import type { ScreenProps } from '@/shell/screens';
import { GameButton } from '@/ui/GameButton';
import { ErrorIconText } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { PrizePreview } from './PrizePicture';
import { PrizeVerificationBottomModal } from './PrizeVerificationBottomModal';
import { BalanceRow } from './profile/BalanceRow';
import { PricingOptionModal } from './profile/PricingOptionModal';
import { PrizeConfirmModal } from './profile/PrizeConfirmModal';
import { redeemLabel } from './profile/redeemOffer';
import { usePrizeProfile } from './profile/usePrizeProfile';
import { allFlags } from './shop/offers';

/** One prize of the shop, and how to get it. */
export function PrizeProfileScreen({ route, navigation }: ScreenProps<'PrizeProfile'>) {
  const { prize: item, allCountries } = route.params;
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const { playSound } = useSoundPlayer();
  const [isChoosing, setIsChoosing] = useState(false);
  const profile = usePrizeProfile(item);
  const { options, selected, offer, step } = profile;

  const prize = item.prize ?? {};
  const isCosmetic = prize.prizeType === PrizeTypeLocal.Cosmetic;
  const flags = profile.hasSelectedCountry ? '' : allFlags(item, allCountries, device.region);
  const close = () => {
    void playSound(Sounds.TabClick);
    navigation.goBack();
  };
  return (
    <LinearGradient
      colors={[MyColors.purpleTopGradient, MyColors.purpleBottomGradient]}
      style={[styles.screen, { paddingTop: insets.top, paddingBottom: insets.bottom + 10 }]}
    >
      <BalanceRow
        points={
          isCosmetic || options.some(({ pointPrice }) => pointPrice != null) ? profile.points : undefined
        }
        tokens={
          isCosmetic || options.some(({ tokenPrice }) => tokenPrice != null) ? profile.tokens : undefined
        }
        onClose={close}
      />
      <ScrollView contentContainerStyle={styles.body}>
        <ErrorIconText message={profile.error} />
        <PrizePreview prize={prize} isLarge style={styles.picture} />
        <MyText accessibilityRole="header" style={styles.name}>
          {selected?.name}
        </MyText>
        {selected && (
          <>
            <MyText style={styles.text}>{`${capitalizeEachWord(texts[ServerTextKey.REDEEM_FOR])}:`}</MyText>
            <Price points={selected.pointPrice} tokens={selected.tokenPrice} />
          </>
        )}
        {!!flags && (
          <MyText style={styles.flags}>
            {`${capitalizeEachWord(texts[ServerTextKey.AVAILABLE_IN])}: ${flags}`}
          </MyText>
        )}
        {!!prize.description && (
          <>
            <View style={styles.rule} />
            <MyText style={styles.text}>{prize.description}</MyText>
          </>
        )}
      </ScrollView>
      {options.length > 1 && (
        <Pressable accessibilityRole="button" style={styles.selector} onPress={() => setIsChoosing(true)}>
          <MyText numberOfLines={1} style={styles.selected}>
            {selected?.name}
          </MyText>
          <FontAwesome name="chevron-down" size={18} color={MyColors.white} aria-hidden />
        </Pressable>
      )}
      {offer && !profile.isLocked && (
        <View style={styles.foot}>
          <GameButton
            disabled={offer.isDisabled}
            colorPrimary={offer.takesTokens ? MyColors.green : MyColors.yellow}
            colorShadow={offer.takesTokens ? MyColors.greenPressed : MyColors.darkOrange}
            style={styles.button}
            onPress={profile.press}
          >
            <MyText
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.label, !offer.takesTokens && !offer.isDisabled && styles.dark]}
            >
              {redeemLabel(texts, offer)}
            </MyText>
          </GameButton>
        </View>
      )}
      {selected && offer && (
        <PrizeConfirmModal
          displayConfirmation={step !== 'browsing'}
          close={profile.close}
          selectedPrize={item}
          redeemPrize={profile.redeem}
          isRedeeming={step === 'redeeming'}
          hasSuccessfullyRedeemed={step === 'complete'}
          userHasEnoughPoints={offer.hasPoints}
          userHasEnoughTokens={offer.hasTokens}
          selectedPricing={selected}
        >
          {step === 'asking' && (
            <PrizeVerificationBottomModal {...profile.sheet} claimedFrom="Prize Profile" needsClaimProcess />
          )}
        </PrizeConfirmModal>
      )}
      {selected && (
        <PricingOptionModal
          visible={isChoosing}
          pricingOptions={options}
          selectedPricingOptionId={selected.id}
          onApply={profile.setSelected}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </LinearGradient>
  );
}

type PriceProps = { points?: number | null; tokens?: number | null };

function Price({ points, tokens }: PriceProps) {
  const amount = points || tokens;
  if (!amount) return null;
  return (
    <View style={styles.price}>
      {points ? <PointsIcon /> : <TokensIcon />}
      <MyText style={styles.amount}>{numberWithCommas(amount)}</MyText>
    </View>
  );
}

const text = { color: MyColors.white, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { flexGrow: 1, alignItems: 'center', gap: 10, paddingHorizontal: 20, paddingBottom: 20 },
  picture: { width: '80%', height: 200 },
  name: { ...text, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  text: { ...text, fontSize: ThemeFontSizes.Medium },
  price: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  amount: { ...text, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.ExtraLarge },
  flags: {
    ...text,
    paddingVertical: 6,
    paddingHorizontal: 16,
    borderRadius: 16,
    overflow: 'hidden',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  rule: { width: '80%', height: 1, marginVertical: 6, backgroundColor: MyColors.white },
  selector: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 50,
    marginTop: 8,
    marginHorizontal: 16,
    paddingHorizontal: 16,
    borderWidth: 2,
    borderColor: MyColors.white,
    borderRadius: 12,
  },
  selected: {
    flex: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  foot: { paddingHorizontal: 15 },
  button: { height: 70 },
  label: {
    ...text,
    paddingHorizontal: 10,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  dark: { color: MyColors.black },
});
