/*
 * Feeds made-up draws, tournaments and tickets to the rows and inputs of the prize screens, one
 * record for each state worth seeing. The records are built once, when the module loads, by small
 * helpers that fill in the common fields. Rows get a handler that does nothing; only Tickets keeps
 * state, for the chosen ticket.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrizeDrawBannerTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PrizeDrawDisplayDTO, UserPrizeDrawTicket } from '@/domain/records/prize';
import type { Tournament } from '@/domain/records/tournament';
import { MyColors } from '@/domain/Theme';
import { NumericTickerInput } from '@/prizes/draws/NumericTickerInput';
import { PrizeDrawRow } from '@/prizes/draws/PrizeDrawRow';
import { TicketSelector } from '@/prizes/draws/TicketSelector';
import { TournamentRow } from '@/prizes/tournaments/TournamentRow';
import { CurrentUserRank } from '@/ui/CurrentUserRank';
import { Title } from '@/ui/Title';

const noop = () => {};
/**
 * Takes fractions and negatives: 0.1 is 2 hours 24 minutes ahead and -0.1 as long ago. The result
 * is fixed when the module loads, so a page left open sees its end dates draw nearer.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
const cap = { name: 'Golf Cap', imageUrl: '/pictures/prize/cap' };

const Column = ({ children }: { children: ReactNode }) => <View style={styles.column}>{children}</View>;

/**
 * The overrides are spread last, so they win over the defaults, even when they are null or empty
 * as in the 'bare' draw.
 */
const draw = (id: string, more: Partial<PrizeDrawDisplayDTO>): PrizeDrawDisplayDTO => ({
  id,
  name: 'Cap Draw',
  endDate: inDays(5),
  prizes: [cap],
  ticketDisplayString: '1 Green Ticket',
  ...more,
});
/**
 * The name serves as id too, so sample winners need different names.
 */
const winner = (username: string) => ({ id: username, username });
/**
 * 'ended' is past its end date but not marked completed, a state apart from 'won' and 'nobody',
 * which are completed with and without winners. 'bare' shows what a row does with hardly any data.
 */
const draws = [
  draw('days', { bannerType: PrizeDrawBannerTypeLocal.New }),
  draw('soon', { endDate: inDays(0.1), bannerType: PrizeDrawBannerTypeLocal.EndsSoon }),
  draw('ended', { endDate: inDays(-0.1), bannerType: PrizeDrawBannerTypeLocal.Special }),
  draw('bare', { name: '', endDate: null, prizes: [], ticketDisplayString: null }),
  draw('won', {
    isCompleted: true,
    endDate: inDays(-1),
    winningRanksAndUsersDict: { 1: winner('SandyTrap'), 2: winner('Putterfly'), 3: winner('Finn') },
  }),
  draw('nobody', { isCompleted: true, endDate: null }),
];

/**
 * Exported as an arrow function, which Gallery treats like any other component; the heading comes
 * from the export's name.
 */
export const PrizeDraws = () => (
  <Column>
    {draws.map((one) => (
      <PrizeDrawRow key={one.id} prizeDraw={one} openModal={noop} />
    ))}
  </Column>
);

const points = { prizeType: PrizeTypeLocal.Points, name: '500 Points' };
const course = { id: 'course', displayName: 'Harvest Cup', profileImageUrl: '/pictures/course/harvest-cup' };
const leaders = [{ playerName: 'SandyTrap', points: 1290 }];
/**
 * Goes through a running tournament with a leader, one without, one past its end but not
 * completed, and a completed one. Only the first and last carry a leaderboard, and 'won' leaves
 * out its prizes altogether.
 */
const tournaments: Tournament[] = [
  { id: 'led', course, endDate: inDays(4), prizes: [{ prize: cap }], tournamentLeaderboards: leaders },
  { id: 'new', course, endDate: inDays(1), prizes: [{ prize: points }] },
  { id: 'ended', course, endDate: inDays(-0.1), prizes: [] },
  { id: 'won', course, endDate: inDays(-2), isCompleted: true, tournamentLeaderboards: leaders },
];

export const Tournaments = () => (
  <Column>
    {tournaments.map((one) => (
      <TournamentRow key={one.id} tournament={one} onPress={noop} />
    ))}
  </Column>
);

/**
 * The ticket's name is also its id, which is why the state in Tickets can start as 'Green' and
 * select the first one.
 */
const tickets: UserPrizeDrawTicket[] = ['Green', 'Gold'].map((name) => ({
  id: name,
  prizeDrawTicketId: name,
  prizeDrawTicket: { name: `${name} Ticket`, imageUrl: '/pictures/prize/ticket' },
}));

/**
 * The second number input starts at 5 although its max is 3, to show how an initial value out of
 * range is treated. The third has no max and is disabled.
 */
export function Tickets() {
  const [chosen, setChosen] = useState('Green');
  return (
    <Column>
      <TicketSelector tickets={tickets} selectedTicketId={chosen} onSelect={setChosen} />
      <NumericTickerInput min={1} max={5} />
      <NumericTickerInput min={1} max={3} initial={5} />
      <NumericTickerInput min={1} disabled style={styles.disabled} />
    </Column>
  );
}

/**
 * Shows the rank line for a player with a score and for one with rank -1 and no score at all.
 */
export const LeaderboardHead = () => (
  <Column>
    <Title title="Harvest Cup" />
    <CurrentUserRank rank={22} score={12_950} scoreTitle="Best Score" />
    <CurrentUserRank rank={-1} scoreTitle="Best Score" />
  </Column>
);

const styles = StyleSheet.create({
  column: { gap: 10, width: 370, padding: 10, backgroundColor: MyColors.greenTopGradient },
  disabled: { backgroundColor: MyColors.gray },
});
