import { useRoute } from '@react-navigation/native';
import { atom, useSetAtom } from 'jotai';
import { useEffect } from 'react';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { removeEmptyProperties } from '@/domain/utils/objects';

/** What the app draws around its screens: the tabs below, the connection's badge above everything. */
type Bars = { tabBar: boolean; networkBadge: boolean };

const none: Bars = { tabBar: false, networkBadge: false };
const onlyTabs: Bars = { tabBar: true, networkBadge: false };
const onlyBadge: Bars = { tabBar: false, networkBadge: true };

/** Routes with less than both. */
const barsOf: { [Name in keyof RouteParams]?: Bars } = {
  WatchLiveScreen: none,
  PlayTutorialScreen: onlyBadge,
  MatchmakingScreen: onlyBadge,
  GameScreenV3: none,
  ResultScreen: none,
  MultiplayerResultsScreen: none,

  PrizeShop: onlyTabs,
  UnclaimedPrizes: none,
  PrizeProfile: none,
  InventoryModal: none,
  Profile: onlyTabs,
  Friends: onlyTabs,
  CustomizeModal: none,
};

export type Place = { name: string; key?: string };

/** The screen that the player is on; none before the sign-in. */
export const currentRouteAtom = atom<Place | undefined>(undefined);

/** By a route's key: what its screen wants otherwise for now. */
const wishesAtom = atom<Record<string, Partial<Bars>>>({});

/** The bars of any route, as they are now. */
export const barsAtom = atom((get) => {
  const wishes = get(wishesAtom);
  return (route?: Place): Bars => ({
    tabBar: true,
    networkBadge: true,
    ...barsOf[route?.name as keyof RouteParams],
    ...wishes[route?.key ?? ''],
  });
});

/** For a screen whose bars change while it is shown; the others have theirs in the table above. */
export function useBars({ tabBar, networkBadge }: Partial<Bars>) {
  const { key } = useRoute();
  const setWishes = useSetAtom(wishesAtom);
  useEffect(() => {
    const wish: Partial<Bars> = removeEmptyProperties({ tabBar, networkBadge });
    setWishes((wishes) => ({ ...wishes, [key]: wish }));
    return () => setWishes(({ [key]: _gone, ...others }) => others);
  }, [key, tabBar, networkBadge, setWishes]);
}
