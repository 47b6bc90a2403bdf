import { StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import type { UserPredictionDTO } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { OUTCOME_COLORS, OUTCOME_SHADOWS } from './outcomeColors';

type Props = {
  side: 0 | 1;
  outcome: PredictionOutcomeTypeLocal;
  stake: number;
  userPrediction?: UserPredictionDTO;
  loading: boolean;
  onPress: () => void;
  serverTextDict: ServerTextDict;
};

const { Make, Miss } = PredictionOutcomeTypeLocal;

export function OutcomeButton({
  side,
  outcome,
  stake,
  userPrediction,
  loading,
  onPress,
  serverTextDict: texts,
}: Props) {
  const label =
    outcome === Make ? texts[ServerTextKey.MAKE] : outcome === Miss ? texts[ServerTextKey.MISS] : '';
  const isChosen = userPrediction?.predictedOutcome === outcome;
  const isForTokens = !userPrediction && stake > 0;
  const detail = userPrediction
    ? texts[isChosen ? ServerTextKey.SELECTED : ServerTextKey.SELECT]
    : stake > 0
      ? `${stake} ${texts[ServerTextKey.TOKENS]}`
      : texts[ServerTextKey.FREE];
  return (
    <View style={styles.half}>
      <GameButton
        accessibilityLabel={`${label} ${detail}`}
        disabled={loading || isChosen}
        onPress={onPress}
        colorPrimary={OUTCOME_COLORS[side]}
        colorShadow={OUTCOME_SHADOWS[side]}
        shadowHeight={6}
        backdropSize={0}
        style={styles.button}
      >
        <View style={styles.texts}>
          <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
            {label}
          </MyText>
          <View style={styles.detail}>
            {isForTokens && <TokensIcon width={15} height={15} />}
            <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
              {detail}
            </MyText>
          </View>
        </View>
      </GameButton>
    </View>
  );
}

const styles = StyleSheet.create({
  half: { flex: 1 },
  button: { height: 62, marginTop: 6 },
  texts: { alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: 8 },
  label: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 19 },
  detail: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1, color: MyColors.white, fontSize: 13 },
});
