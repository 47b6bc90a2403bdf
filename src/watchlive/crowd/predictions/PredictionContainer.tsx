import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeInLeft, FadeOutRight } from 'react-native-reanimated';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { PredictionChoice } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { getPredictionData } from '@/domain/utils/records';
import { MyText } from '@/ui/MyText';
import { Arriving, TapGuard, useArrival } from '@/ui/TapGuard';
import { BalanceRow } from '../BalanceRow';
import { OutcomeButton } from './OutcomeButton';
import type { PredictionState } from './predictionFlow';
import { ResultView } from './ResultView';
import { SharesBar } from './SharesBar';
import { WaitingTitle } from './WaitingTitle';

const SLIDE_MS = 250;

type Props = {
  prediction: PredictionState;
  predictionEnabled: boolean;
  userCurrentTokens: number;
  onPredict: (choice: PredictionChoice) => void;
  onUserCurrencyBalancePressed: () => void;
  serverTextDict: ServerTextDict;
};

/** Will the next putt be made? */
export const PredictionContainer = memo(function PredictionContainer(props: Props) {
  const { prediction, serverTextDict } = props;
  const { predictionComplete } = prediction;
  return (
    <Animated.View
      key={predictionComplete ? 'result' : 'voting'}
      entering={FadeInLeft.duration(SLIDE_MS)}
      exiting={FadeOutRight.duration(200)}
      style={styles.panel}
    >
      {predictionComplete ? (
        <ResultView predictionComplete={predictionComplete} serverTextDict={serverTextDict} />
      ) : (
        <VotingView {...props} />
      )}
    </Animated.View>
  );
});

function VotingView({
  prediction,
  predictionEnabled,
  userCurrentTokens,
  onPredict,
  onUserCurrencyBalancePressed,
  serverTextDict: texts,
}: Props) {
  const hasArrived = useArrival(SLIDE_MS);
  const { predictionId, predictionSummary: summary, predictionClose, userPrediction } = prediction;
  const putt = getPredictionData(summary?.predictionData);
  const player = putt?.userDisplay?.username;
  return (
    <View style={styles.voting}>
      {player ? (
        <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {fillText(texts[ServerTextKey.PREDICTION_CONTAINER_TITLE], player)}
        </MyText>
      ) : (
        <WaitingTitle
          text={predictionEnabled ? texts[ServerTextKey.WAITING_FOR_PREDICTION_TITLE] : ''}
          isWaiting={predictionEnabled && !summary}
          style={styles.title}
        />
      )}
      {putt && (
        <MyText style={styles.rate}>
          {`${texts[ServerTextKey.MAKE_RATE_TXT]}: ${Math.round((putt.userHitRateEma ?? 0) * 100)}%`}
        </MyText>
      )}
      <SharesBar
        predictionId={predictionId}
        leftPercentage={prediction.leftPercentage}
        rightPercentage={prediction.rightPercentage}
        totalPredictions={prediction.totalPredictions}
        isRunning={!!summary}
      />
      {predictionClose ? (
        <Animated.View entering={FadeIn}>
          <MyText style={styles.closed}>
            {
              texts[
                userPrediction
                  ? ServerTextKey.NO_MORE_PREDICTIONS_TXT_VOTED
                  : ServerTextKey.NO_MORE_PREDICTIONS_TXT_NOT_VOTED
              ]
            }
          </MyText>
        </Animated.View>
      ) : (
        <>
          <Arriving hasArrived={hasArrived}>
            <TapGuard key={summary?.id} isUncalled>
              <Choices prediction={prediction} onPredict={onPredict} serverTextDict={texts} />
            </TapGuard>
          </Arriving>
          <BalanceRow
            userCurrentTokens={userCurrentTokens}
            onPress={onUserCurrencyBalancePressed}
            serverTextDict={texts}
          />
        </>
      )}
    </View>
  );
}

function Choices({
  prediction: { predictionSummary: summary, userPrediction, userPredictionError, pendingVote },
  onPredict,
  serverTextDict,
}: Pick<Props, 'prediction' | 'onPredict' | 'serverTextDict'>) {
  if (userPredictionError) {
    return (
      <View accessibilityRole="alert" style={styles.error}>
        <MyText style={styles.errorText}>
          {serverTextDict[ServerTextKey.ERROR_SUBMITTING_PREDICTION_TXT]}
        </MyText>
      </View>
    );
  }
  const [left, right] = summary?.config?.possibleOutcomes ?? [];
  if (!summary || !left || !right) return null;
  const stake = summary.tokenStakeAmount ?? 0;
  return (
    <View style={styles.buttons}>
      {([left, right] as const).map((outcome, side) => (
        <OutcomeButton
          key={outcome}
          side={side === 0 ? 0 : 1}
          outcome={outcome}
          stake={stake}
          userPrediction={userPrediction}
          loading={pendingVote === summary.id}
          onPress={() =>
            summary.id &&
            onPredict({ predictionId: summary.id, isStaked: stake !== 0, predictedOutcome: outcome })
          }
          serverTextDict={serverTextDict}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { ...StyleSheet.absoluteFill },
  voting: { flex: 1, gap: 6, paddingHorizontal: 16, paddingTop: 10, paddingBottom: 8 },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  rate: { color: MyColors.white, fontSize: 14, textAlign: 'center' },
  closed: { marginTop: 16, color: MyColors.white, fontSize: ThemeFontSizes.Medium, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginBottom: 4 },
  error: { marginVertical: 8, padding: 12, borderRadius: 10, backgroundColor: MyColors.red },
  errorText: { color: MyColors.white, textAlign: 'center' },
});
