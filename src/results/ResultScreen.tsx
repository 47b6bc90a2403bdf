import { StatusBar } from 'expo-status-bar';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PagerRoutes } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { PrizeVerificationBottomModal } from '@/prizes/PrizeVerificationBottomModal';
import { UnclaimedPrizeTutorialScreen } from '@/prizes/UnclaimedPrizeTutorialScreen';
import { ChangeUsernameModal } from '@/shell/ChangeUsernameModal';
import { NotificationsPermissionModal } from '@/shell/NotificationsPermissionModal';
import type { ScreenProps } from '@/shell/screens';
import { GreenButton, TextButton } from '@/ui/Buttons';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ErrorSlide } from './ErrorSlide';
import { NextRoundOffer } from './solo/NextRoundOffer';
import { ResultPager } from './solo/ResultPager';
import { useNotificationPrompt } from './solo/useNotificationPrompt';
import { useResults } from './solo/useResults';

/** What a round of one player brought, and the way on from there. */
export function ResultScreen({ route }: ScreenProps<'ResultScreen'>) {
  const insets = useSafeAreaInsets();
  const shown = useResults(route.params);
  const { results, player, texts, pages, claims, registration, tutorialTicket } = shown;
  const prompt = useNotificationPrompt(results, shown.current.routeName === PagerRoutes.Leaderboard);
  const hasTournament = !isNullOrEmptyGuid(route.params.tournamentId);
  return (
    <View style={[styles.screen, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <StatusBar style="light" />
      {results.isLoading ? (
        // Most results are there before anyone has to be told to wait.
        <Animated.View key="loading" entering={FadeIn.delay(300)} style={styles.centre}>
          <MySpinner color={MyColors.white} />
          <MyText style={styles.text}>
            {texts[hasTournament ? ServerTextKey.UPDATING_LEADERBOARD : ServerTextKey.LOADING_RESULT]}
          </MyText>
        </Animated.View>
      ) : tutorialTicket ? (
        <UnclaimedPrizeTutorialScreen roundInstantWinPrizes={[tutorialTicket]} onComplete={shown.complete} />
      ) : pages.length > 0 ? (
        <Animated.View key="pages" entering={FadeIn.duration(250)} style={styles.pages}>
          <ResultPager shown={shown} />
        </Animated.View>
      ) : (
        <View style={styles.centre}>
          <MyText style={styles.text}>{texts[ServerTextKey.RESULT_LONG_ERROR]}</MyText>
          <GreenButton
            title={capitalizeEachWord(texts[ServerTextKey.TRY_AGAIN])}
            containerStyle={styles.button}
            onPress={shown.retry}
          />
          <TextButton title={texts[ServerTextKey.CANCEL]} onPress={shown.cancel} />
        </View>
      )}
      <ErrorSlide message={results.isIncomplete ? texts[ServerTextKey.RESULT_ERROR] : ''} delay={2000} />
      <NextRoundOffer visit={shown.visit} isShown={pages.length > 0 && !shown.isTutorialShown} />
      {registration.isVisible && <ChangeUsernameModal claimLastRound {...registration} />}
      {claims.isOpen && (
        <PrizeVerificationBottomModal
          needsClaimProcess={
            claims.sheet.prizesToClaim.length > 0 &&
            !(player?.hasSelectedUsername && player.verified && player.hasSelectedCountry)
          }
          {...claims.sheet}
        />
      )}
      <NotificationsPermissionModal {...prompt} />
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
