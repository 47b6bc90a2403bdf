import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userTokensAtom } from '@/domain/atoms/user';
import { GetProductsDTOSuggestionTypeLocal } from '@/domain/LocalEnums';
import type { GetProductsDTO } from '@/domain/records/product';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';
import { Lottie } from '@/platform/Lottie';
import { BottomSheet } from '@/ui/BottomSheet';
import { hoppingBall } from '@/ui/hoppingBall';
import { LoadError } from '@/ui/LoadError';
import { ErrorIconText, ModalTitle } from '@/ui/ModalParts';
import { MyText } from '@/ui/MyText';
import { TapGuard } from '@/ui/TapGuard';
import { ProductItem } from './recharge/ProductItem';
import { type RechargeCloseReason, useRecharge } from './recharge/useRecharge';

type Props = {
  visible: boolean;
  /** The price of what the player wants, not what is missing. */
  tokensRequested?: number;
  /** Without a reason the player changed their mind, or the purchase failed. Hide the sheet on every call. */
  onClose: (reason?: RechargeCloseReason) => void;
  /** The sheet has slid out of view. */
  onModalHide?: () => void;
  /** For analytics. */
  roundId?: string;
  /** What to offer, in place of the three packs closest to `tokensRequested`. */
  getProductsDTO?: GetProductsDTO;
  /** Darkens the screen behind the sheet. */
  getBackDrop?: boolean;
};

/** Sells tokens without leaving the screen that needs them. Keep it mounted while hidden: it remembers its offer. */
export function RechargeTokensModal({ onModalHide, getBackDrop = false, ...options }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const recharge = useRecharge(options);
  return (
    <BottomSheet
      visible={options.visible}
      onClose={options.onClose}
      onHide={onModalHide}
      backdropOpacity={getBackDrop ? 0.5 : 0}
      style={styles.sheet}
    >
      <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.RECHARGE_TOKENS])} />
      <View style={styles.body}>
        <Body recharge={recharge} {...options} />
      </View>
    </BottomSheet>
  );
}

type BodyProps = Pick<Props, 'tokensRequested' | 'getProductsDTO'> & {
  recharge: ReturnType<typeof useRecharge>;
};

function Body({ recharge, tokensRequested = 0, getProductsDTO }: BodyProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const balance = useAtomValue(userTokensAtom);
  const { rows, handOverError, error, isBuying, isVerifying } = recharge;

  const later = texts[ServerTextKey.LONG_PURCHASE_ERROR_TEXT];
  if (handOverError) {
    return <ErrorIconText message={handOverError === later ? later : `${handOverError}\n${later}`} />;
  }
  if (error) return <ErrorIconText message={error} />;
  if (isBuying || (!rows?.length && !recharge.hasNoOffer)) {
    const text = texts[isVerifying ? ServerTextKey.VERIFYING : ServerTextKey.LOADING];
    return (
      <>
        <Lottie source={hoppingBall} autoPlay loop speed={1.1} style={styles.ball} />
        <MyText style={styles.text}>{`${text}...`}</MyText>
      </>
    );
  }
  if (!rows?.length) {
    return <LoadError message={texts[ServerTextKey.ERROR_GETTING_PRODUCT_TXT]} onRetry={recharge.reload} />;
  }
  const needed = numberWithCommas(Math.max(0, tokensRequested - balance));
  return (
    <>
      {getProductsDTO?.suggestionType !== GetProductsDTOSuggestionTypeLocal.Unknown && (
        <View style={styles.needed}>
          <TokensIcon width={20} height={20} />
          <MyText style={styles.text}>
            {capitalizeEachWord(fillText(texts[ServerTextKey.X_TOKENS_NEEDED], needed))}
          </MyText>
        </View>
      )}
      <TapGuard isUncalled style={styles.tiles}>
        {rows.map((row) => (
          <ProductItem key={row.product.id} row={row} onPress={recharge.buy} />
        ))}
      </TapGuard>
    </>
  );
}

const styles = StyleSheet.create({
  sheet: { paddingTop: 20, paddingHorizontal: 12 },
  body: { minHeight: 150, alignItems: 'center', justifyContent: 'center', paddingTop: 8 },
  ball: { width: 100, height: 100 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
  needed: { flexDirection: 'row', alignItems: 'center', gap: 6, marginBottom: 6 },
  tiles: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});
