import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeFulfillmentTypeLocal } from '@/domain/LocalEnums';
import type { PricingOptionDisplay, Prize, PurchasablePrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';
import { PrizePreview } from '../PrizePicture';

type Props = {
  displayConfirmation: boolean;
  close: () => void;
  selectedPrize: PurchasablePrize;
  redeemPrize: () => void;
  isRedeeming: boolean;
  hasSuccessfullyRedeemed: boolean;
  userHasEnoughPoints: boolean;
  userHasEnoughTokens: boolean;
  selectedPricing: PricingOptionDisplay;
  /** What stands above the dialog, and closes with it. */
  children?: ReactNode;
};

/** Asks once more before the player pays, and says what comes of it. */
export function PrizeConfirmModal({
  displayConfirmation,
  close,
  selectedPrize: { prize },
  redeemPrize,
  isRedeeming,
  hasSuccessfullyRedeemed,
  userHasEnoughPoints,
  userHasEnoughTokens,
  selectedPricing,
  children,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { name, pointPrice, tokenPrice } = selectedPricing;
  const price = userHasEnoughPoints
    ? `${numberWithCommas(pointPrice ?? 0)} ${texts[ServerTextKey.POINTS]}`
    : `${numberWithCommas(tokenPrice ?? 0)} ${texts[ServerTextKey.TOKENS]}`;

  // The card still says so while it slides away.
  const [isComplete, setIsComplete] = useState(hasSuccessfullyRedeemed);
  if (displayConfirmation && isComplete !== hasSuccessfullyRedeemed) setIsComplete(hasSuccessfullyRedeemed);

  const content = () => {
    if (isComplete) {
      return (
        <>
          <ModalTitle title={texts[ServerTextKey.COMPLETE]} />
          <PrizePreview prize={prize ?? {}} style={styles.picture} />
          <ModalSubtitle subtitle={thanks(texts, prize, name)} />
          <ModalButtonContainer
            buttonOneTitle={capitalizeEachWord(texts[ServerTextKey.BACK_TO_PRIZES])}
            buttonOneOnPress={close}
          />
        </>
      );
    }
    const title = <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.CONFIRM_PURCHASE])} />;
    // Once paid, the balance may not cover the price again.
    const isPaying = isRedeeming || !!children;
    if (!userHasEnoughPoints && !userHasEnoughTokens && !isPaying) {
      return (
        <>
          {title}
          <ModalSubtitle subtitle={texts[ServerTextKey.NOT_ENOUGH_POINTS]} />
          <ModalButtonContainer buttonOneTitle={texts[ServerTextKey.CLOSE]} buttonOneOnPress={close} />
        </>
      );
    }
    return (
      <>
        {title}
        <PrizePreview prize={prize ?? {}} style={styles.picture} />
        <ModalSubtitle subtitle={name} />
        <ModalSubtitle subtitle={price} />
        <ModalButtonContainer
          buttonOneTitle={texts[ServerTextKey.REDEEM]}
          buttonOneOnPress={redeemPrize}
          buttonThreeTitle={texts[ServerTextKey.CLOSE]}
          buttonThreeOnPress={close}
        />
      </>
    );
  };
  return (
    <MyModal
      visible={displayConfirmation}
      isLoading={isRedeeming}
      loadingText={`${texts[ServerTextKey.REDEEMING]}...`}
    >
      <ModalViewContainer>{content()}</ModalViewContainer>
      {children}
    </MyModal>
  );
}

function thanks(texts: Record<ServerTextKey, string>, prize?: Prize | null, name?: string | null) {
  if (!prize?.fulfillmentType || !name) return undefined;
  const { Mail, Email } = PrizeFulfillmentTypeLocal;
  const isSent = prize.fulfillmentType === Mail || prize.fulfillmentType === Email;
  const key = isSent
    ? ServerTextKey.SUCCESSFULLY_REDEEMED_RECEIVE_EMAIL_TXT
    : ServerTextKey.SUCCESSFULLY_REDEEMED_TXT;
  return fillText(texts[key], name);
}

const styles = StyleSheet.create({ picture: { width: 180, height: 180, marginTop: 10 } });
