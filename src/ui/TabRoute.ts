import type { ReactNode } from 'react';

/** One page of a pager, and its header in a strip of tabs. */
export type TabRoute = {
  /** Tells pages apart. */
  routeName: string;
  title?: string;
  component?: ReactNode;
  showRedDotIndicator?: boolean;
};

export type ScreenChange = { index: number; routeName: string };
