import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { PrizeVerificationBottomModal } from '@/prizes/PrizeVerificationBottomModal';
import { missingForPrizes } from '@/prizes/prizeRules';
import { UnclaimedPrizeTutorialScreen } from '@/prizes/UnclaimedPrizeTutorialScreen';
import { ChangeUsernameModal } from '@/shell/ChangeUsernameModal';
import { GreenButton, TextButton } from '@/ui/Buttons';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import type { TabRoute } from '@/ui/TabRoute';
import { ErrorSlide } from '../ErrorSlide';
import { leaveRound, openModeSelect } from './leaveRound';
import { ResultPager } from './ResultPager';
import type { RoundPages } from './useRoundPages';

type Props = {
  shown: RoundPages;
  /** None before the round itself is there. */
  pages: readonly TabRoute[];
  loadingText: string;
  /** Offers and dialogs of this kind of round. */
  children?: ReactNode;
};

/** The frame around any round's results: waiting for them, turning their pages, or trying again. */
export function RoundResultsView({ shown, pages, loadingText, children }: Props) {
  const insets = useSafeAreaInsets();
  const { results, player, texts, claims, registration, tutorialTicket } = shown;
  return (
    <View style={[styles.screen, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <StatusBar style="light" />
      {tutorialTicket ? (
        <UnclaimedPrizeTutorialScreen roundInstantWinPrizes={[tutorialTicket]} onComplete={shown.complete} />
      ) : pages.length > 0 ? (
        <Animated.View key="pages" entering={FadeIn.duration(250)} style={styles.pages}>
          <ResultPager shown={shown} pages={pages} />
        </Animated.View>
      ) : results.isLoading ? (
        // Most results are there before anyone has to be told to wait.
        <Animated.View key="loading" entering={FadeIn.delay(300)} style={styles.centre}>
          <MySpinner color={MyColors.white} />
          <MyText style={styles.text}>{loadingText}</MyText>
        </Animated.View>
      ) : (
        <View style={styles.centre}>
          <MyText style={styles.text}>{texts[ServerTextKey.RESULT_LONG_ERROR]}</MyText>
          <GreenButton
            title={capitalizeEachWord(texts[ServerTextKey.TRY_AGAIN])}
            containerStyle={styles.button}
            onPress={shown.retry}
          />
          <TextButton
            title={texts[ServerTextKey.CANCEL]}
            onPress={() => void leaveRound(shown.round, openModeSelect)}
          />
        </View>
      )}
      <ErrorSlide message={results.isIncomplete ? texts[ServerTextKey.RESULT_ERROR] : ''} delay={2000} />
      {children}
      {registration.isVisible && <ChangeUsernameModal claimLastRound {...registration} />}
      {claims.sheet && (
        <PrizeVerificationBottomModal
          needsClaimProcess={claims.sheet.prizesToClaim.length > 0 && missingForPrizes(player).length > 0}
          {...claims.sheet}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.orange },
  pages: { flex: 1 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
  button: { width: '100%', maxWidth: 300 },
});
