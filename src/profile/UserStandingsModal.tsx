import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { useWayToCourse } from '@/shell/useWayToCourse';
import { LoadError } from '@/ui/LoadError';
import { ErrorIconText } from '@/ui/ModalParts';
import { MySpinner } from '@/ui/MySpinner';
import { RibbonPage } from '@/ui/RibbonPage';
import { NoStandings } from './standings/NoStandings';
import { StandingsSection } from './standings/StandingsSection';
import { useStandings } from './standings/useStandings';

/** Where the player stands on every leaderboard that still runs. */
export function UserStandingsModal() {
  const texts = useAtomValue(serverTextDictAtom);
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { standings, isLoading, errorKey, setErrorKey, getCurrentStandings } = useStandings();
  const { goToCourseProfile } = useWayToCourse(setErrorKey);
  const goToLeagues = () => NavigationService.resetToTab({ screen: 'LeadersTab' });
  const error = errorKey && texts[errorKey];

  const content = () => {
    if (isLoading) return <MySpinner color={MyColors.white} style={styles.spinner} />;
    if (!standings) return <LoadError message={error} onRetry={getCurrentStandings} />;
    const { leagues, tournaments, courses } = standings;
    if (leagues.length + tournaments.length + courses.length === 0)
      return <NoStandings onPlay={() => navigation.navigate('ModeSelectScreen')} />;
    return (
      <>
        <View style={styles.error}>
          <ErrorIconText message={error} />
        </View>
        <StandingsSection
          title={texts[ServerTextKey.LEAGUES]}
          scoreTitle={texts[ServerTextKey.TROPHIES]}
          standings={leagues}
          onPress={goToLeagues}
          getCurrentStandings={getCurrentStandings}
        />
        <StandingsSection
          title={texts[ServerTextKey.TOURNAMENTS]}
          scoreTitle={texts[ServerTextKey.SCORE]}
          standings={tournaments}
          onPress={goToCourseProfile}
          getCurrentStandings={getCurrentStandings}
        />
        <StandingsSection
          title={texts[ServerTextKey.DAILY_TOP_GOLFERS]}
          scoreTitle={texts[ServerTextKey.WINS]}
          standings={courses}
          onPress={goToCourseProfile}
          getCurrentStandings={getCurrentStandings}
        />
      </>
    );
  };
  return <RibbonPage title={texts[ServerTextKey.YOUR_STANDINGS]}>{content()}</RibbonPage>;
}

const styles = StyleSheet.create({
  spinner: { marginTop: 60 },
  error: { width: '85%', alignSelf: 'center' },
});
