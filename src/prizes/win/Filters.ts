/** What both pages of the Win tab show. */
export const Filters = { ActiveNow: 'Active Now', RecentWinners: 'Recent Winners' } as const;
export type Filter = (typeof Filters)[keyof typeof Filters];
