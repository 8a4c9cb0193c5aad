/** The first of each list, then the second of each …. */
export function inTurn<Item>(lists: Item[][]): Item[] {
  const length = Math.max(0, ...lists.map((list) => list.length));
  return Array.from({ length }, (_, place) => lists.flatMap((list) => list.slice(place, place + 1))).flat();
}
