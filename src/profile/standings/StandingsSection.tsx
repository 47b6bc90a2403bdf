import type { UserStanding } from '@/domain/records/social';
import { upperCase } from '@/domain/utils/text';
import { StandingsContainer } from '@/profile/StandingsContainer';
import type { LeagueColors } from '@/ui/getLeagueColors';
import { MyText } from '@/ui/MyText';
import { sectionTitle } from './sectionTitle';

type Props = {
  title: string;
  scoreTitle: string;
  standings: (UserStanding & { leagueColors?: LeagueColors })[];
  onPress: (courseId: string | null | undefined) => void;
  getCurrentStandings: () => void;
};

/** The standings of one kind, if there are any. */
export function StandingsSection({ title, scoreTitle, standings, onPress, getCurrentStandings }: Props) {
  if (standings.length === 0) return null;
  return (
    <>
      <MyText accessibilityRole="header" style={sectionTitle}>
        {upperCase(title)}
      </MyText>
      {standings.map((standing, i) => (
        <StandingsContainer
          // biome-ignore lint/suspicious/noArrayIndexKey: a course may have several boards, and the list comes whole
          key={i}
          standing={standing}
          scoreTitle={`${scoreTitle}:`}
          onPress={onPress}
          topGradient={standing.leagueColors?.outerColor}
          bottomGradient={standing.leagueColors?.background}
          getCurrentStandings={getCurrentStandings}
        />
      ))}
    </>
  );
}
