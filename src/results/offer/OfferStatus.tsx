/*
 * Tells the player in words how taking the offer is going, or that it is gone. The props are
 * weighed in a fixed order: a finished purchase first, then an error, then buying, then starting.
 * With none of them the offer counts as expired. The box is a polite live region, so a change of
 * text is read out without interrupting what is being spoken.
 */
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';

/**
 * The flags may be true together, as the order of the checks settles which one shows. An empty
 * error means that there is none.
 */
type Props = { isBuying: boolean; hasPurchased: boolean; isStarting: boolean; error: string };

/** What stands in place of the offer once the player took it, or it is lost. */
export function OfferStatus({ isBuying, hasPurchased, isStarting, error }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const inWords = (key: ServerTextKey) => capitalizeEachWord(texts[key]);
  // False without an error, so that each "problem ||" below falls through to the usual text.
  const problem = !!error && <MyText style={[styles.text, styles.red]}>{error}</MyText>;

  // The purchase stays confirmed even if the round then fails to start: an error replaces the
  // second line only, and the player still reads that the payment went through.
  if (hasPurchased) {
    return (
      <View accessibilityLiveRegion="polite" style={styles.box}>
        <MyText style={styles.text}>{`${inWords(ServerTextKey.PURCHASE_SUCCESSFUL)}!`}</MyText>
        {problem || (
          <MyText style={[styles.text, styles.green]}>
            {`${inWords(ServerTextKey.PROCEEDING_TO_ROUND)}...`}
          </MyText>
        )}
      </View>
    );
  }
  // Buying wins over starting. With both flags false this is false, which leaves out the spinner
  // and turns the text into the larger, red notice of expiry.
  const waiting = isBuying
    ? `${inWords(ServerTextKey.PURCHASE_PROCESSING)}...`
    : isStarting && texts[ServerTextKey.STARTING_ROUND];
  return (
    <View accessibilityLiveRegion="polite" style={styles.box}>
      {problem || (
        <>
          {!!waiting && <MySpinner color={MyColors.white} />}
          <MyText style={waiting ? styles.text : styles.expired}>
            {waiting || inWords(ServerTextKey.OFFER_EXPIRED)}
          </MyText>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  red: { color: MyColors.redAlt },
  green: { color: MyColors.lightGreen },
  expired: { color: MyColors.redAlt, fontSize: ThemeFontSizes.ExtraLarge, textAlign: 'center' },
});
