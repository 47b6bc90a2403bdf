import { StyleSheet, View } from 'react-native';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import SadMascotArt from '@/artwork/SadMascotArt';
import TokenStackMascotArt from '@/artwork/TokenStackMascotArt';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import type { PredictionOnShow } from './predictionFlow';

type Props = { predictionComplete: PredictionOnShow; serverTextDict: ServerTextDict };

/** Known before the payout comes. A payout alone tells it where the vote was not heard. */
const isWon = ({ outcome, userPrediction, predictionWinner }: PredictionOnShow) =>
  userPrediction ? userPrediction.predictedOutcome === outcome : !!predictionWinner;

function wordsFor({ predictionComplete, serverTextDict: texts }: Props) {
  const { outcome, userPrediction, predictionWinner } = predictionComplete;
  if (outcome === PredictionOutcomeTypeLocal.Cancel && userPrediction) {
    return [texts[ServerTextKey.PREDICTION_CANCELLED_TITLE], texts[ServerTextKey.PREDICTION_CANCELLED_TXT]];
  }
  if (isWon(predictionComplete)) {
    const { tokenPayout: tokens = 0, totalWinners = 1 } = predictionWinner ?? {};
    const text = !(tokens > 0)
      ? texts[ServerTextKey.PREDICTION_FREE_WINNER_TXT]
      : totalWinners > 1
        ? fillText(texts[ServerTextKey.PREDICTION_MULTIPLE_WINNER_TXT], totalWinners - 1, tokens)
        : fillText(texts[ServerTextKey.PREDICTION_SINGULAR_WINNER_TXT], tokens);
    return [texts[ServerTextKey.PREDICTION_WON_TITLE], text];
  }
  return userPrediction
    ? [texts[ServerTextKey.PREDICTION_LOST_TITLE], texts[ServerTextKey.PREDICTION_LOST_TXT]]
    : [texts[ServerTextKey.PREDICTION_NO_PREDICT_TITLE], texts[ServerTextKey.PREDICTION_NO_PREDICT_TXT]];
}

export function ResultView(props: Props) {
  const [title, text] = wordsFor(props);
  const isCancelled = props.predictionComplete.outcome === PredictionOutcomeTypeLocal.Cancel;
  const Picture = isCancelled
    ? PuzzledMascotArt
    : isWon(props.predictionComplete)
      ? TokenStackMascotArt
      : SadMascotArt;
  return (
    <View style={styles.view}>
      <Picture width={100} height={100} />
      <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {title}
      </MyText>
      <MyText numberOfLines={4} adjustsFontSizeToFit style={styles.text}>
        {text}
      </MyText>
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 20 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
});
