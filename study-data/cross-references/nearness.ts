import type { Likeness } from './likeness';
import type { Links } from './rank';

/** How likely it is that two verses are meant to lead to each other, however the Treasury has them. */
export type Nearness = (verse: number, other: number, asked: number[]) => number;

/** What each sign adds. They tell a reference's own verse from the next one in nine cases of ten. */
const WEIGHTS = {
  /** The words of the two. */
  likeness: 0.15,
  /** The references that both have. */
  company: 7.9,
  /** How much what the first refers to is like the other. */
  own: 0.8,
  /** How much what the other refers to is like the first. */
  others: 0.4,
};

/** Compares verses by their words and by the references of each. Those to the verses that are asked about tell nothing. */
export function createNearness(neighbours: Links, likeness: Likeness): Nearness {
  const sets = neighbours.map((list) => new Set(list));

  return (verse, other, asked) => {
    const own = (neighbours[verse] ?? []).filter((id) => !asked.includes(id));
    const others = (neighbours[other] ?? []).filter((id) => !asked.includes(id));
    const shared = own.filter((id) => sets[other]?.has(id)).length;
    return (
      WEIGHTS.likeness * likeness(verse, other) +
      WEIGHTS.company * Math.sqrt(shared / Math.sqrt(own.length * others.length + 1)) +
      WEIGHTS.own * meanLikeness(own, other) +
      WEIGHTS.others * meanLikeness(others, verse)
    );
  };

  /** A few references say less than many, so two more are taken to be unlike. */
  function meanLikeness(ids: number[], verse: number): number {
    return ids.reduce((sum, id) => sum + likeness(id, verse), 0) / (ids.length + 2);
  }
}
