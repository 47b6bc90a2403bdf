type Page = { routeName: string };

/**
 * Pages in their order, except that nothing moves under the player: what was listed keeps its place, and a page whose
 * data came late follows the one in front.
 */
export function keepPlaces<P extends Page>(pages: readonly P[], listed: readonly string[], inFront: string) {
  const rank = (name: string | undefined) => pages.findIndex(({ routeName }) => routeName === name);
  const names = listed.filter((name) => rank(name) >= 0);
  for (const { routeName } of pages) {
    if (names.includes(routeName)) continue;
    let place = names.indexOf(inFront) + 1;
    while (place < names.length && rank(names[place]) < rank(routeName)) place += 1;
    names.splice(place, 0, routeName);
  }
  return names.flatMap((name) => pages[rank(name)] ?? []);
}
