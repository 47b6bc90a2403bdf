import { RefreshControl } from 'react-native';

export type PullToRefreshProps = {
  onRefresh: () => void;
  /** Where the indicator comes out, below whatever lies over the list's top. */
  offset?: number;
  color?: string;
};

/** For a list's `refreshControl`. The indicator shows the pull only; what loads has its own signs. */
export function PullToRefresh({ onRefresh, offset, color, ...fromList }: PullToRefreshProps) {
  return (
    <RefreshControl
      // On iPhones above what the list draws over its top.
      style={{ zIndex: 1 }}
      {...fromList}
      refreshing={false}
      onRefresh={onRefresh}
      progressViewOffset={offset}
      tintColor={color}
    />
  );
}
