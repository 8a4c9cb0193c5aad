/** For each verse, by its id, the ids of the verses that it refers to. */
export type Links = number[][];

/** The score of a reference whose two verses have all their neighbours in common. One that points back scores 1. */
const SHARED_WEIGHT = 4;
/** What it adds that a verse beside the one refers to a verse beside the other: the two passages run side by side. */
const PARALLEL_WEIGHT = 0.4;
const BESIDE = [-2, -1, 1, 2];

/**
 * Puts the closest references of each verse first, since most views show only the first few: those that point back,
 * those that keep the same company, and those that are close in `closeness`, for whatever reason. Equals stay in their
 * order. Self-references and repeats are dropped.
 */
export function rank(links: Links, closeness = (_verse: number, _target: number) => 0): Links {
  const targets = links.map((list, verse) => new Set(list.filter((target) => target !== verse)));
  const neighbours = neighboursOf(targets);
  // Marking one verse's neighbours in a table is several times faster than asking a set, ten million times.
  const neighbourOf = new Int32Array(links.length).fill(-1);

  function parallels(verse: number, target: number): number {
    const refersBeside = (step: number) => {
      const beside = targets[verse + step];
      return [-1, 0, 1].some(
        (shift) => beside?.has(target + step + shift) && target + step + shift !== verse,
      );
    };
    return BESIDE.filter(refersBeside).length;
  }

  return targets.map((list, verse) => {
    const own = neighbours[verse] ?? [];
    for (const neighbour of own) neighbourOf[neighbour] = verse;
    const scored = [...list].map((target) => {
      const theirs = neighbours[target] ?? [];
      let shared = 0;
      for (const neighbour of theirs) if (neighbourOf[neighbour] === verse) shared++;
      const pointsBack = targets[target]?.has(verse) ? 1 : 0;
      const company = (SHARED_WEIGHT * shared) / Math.sqrt(own.length * theirs.length);
      const sideBySide = PARALLEL_WEIGHT * (parallels(verse, target) + parallels(target, verse));
      return { target, score: pointsBack + company + sideBySide + closeness(verse, target) };
    });
    return scored.sort((a, b) => b.score - a.score).map(({ target }) => target);
  });
}

/** Two verses are neighbours when either refers to the other. */
export function neighboursOf(targets: Set<number>[]): Links {
  const neighbours = targets.map((list) => [...list]);
  for (const [verse, list] of targets.entries()) {
    for (const target of list) if (!targets[target]?.has(verse)) neighbours[target]?.push(verse);
  }
  return neighbours;
}
