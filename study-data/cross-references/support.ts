import { countVerses, stemsOf } from './likeness';
import type { Passage } from './quotations';
import { type Links, neighboursOf } from './rank';

/** A word of more verses than these says little about any of them. */
const RARE = 600;
/** How far a verse may be to belong to the same passage. */
const BESIDE = [-3, -2, -1, 1, 2, 3];

/**
 * Tells whether anything but a reference itself brings its two verses together. They may have a rare word in common, in
 * English or in the original; verses beside them may be related; or other references lead from one to the other in two
 * steps, or in three, unless a verse beside has the same reference, and a rare word of it.
 *
 * Of the misprints that were read, two in three have no support, but only one reference in fifty.
 */
export function createSupport(links: Links, passages: Passage[]): (verse: number, target: number) => boolean {
  const neighbours = neighboursOf(links.map((list) => new Set(list)));
  const sets = neighbours.map((list) => new Set(list));
  const haveRareWord = compareRareWords(passages);

  const runSideBySide = (verse: number, target: number) =>
    BESIDE.some((step) => BESIDE.some((shift) => sets[verse + step]?.has(target + shift)));
  const meet = (verse: number, target: number, without?: number) =>
    !!neighbours[verse]?.some((between) => between !== without && sets[target]?.has(between));
  const meetInThree = (verse: number, target: number) =>
    !!neighbours[verse]?.some((next) => next !== target && meet(next, target, verse));
  const isMeantBeside = (verse: number, target: number) =>
    BESIDE.some((step) => sets[verse + step]?.has(target) && haveRareWord(verse + step, target));

  return (verse, target) =>
    haveRareWord(verse, target) ||
    meet(verse, target) ||
    runSideBySide(verse, target) ||
    (meetInThree(verse, target) && !isMeantBeside(verse, target));
}

function compareRareWords(passages: Passage[]): (verse: number, other: number) => boolean {
  const words = passages.map(({ text, numbers }) => [...stemsOf(text), ...numbers]);
  const counts = countVerses(words);
  const rare = words.map((own) => new Set(own.filter((word) => (counts.get(word) ?? 0) <= RARE)));
  return (verse, other) => [...(rare[verse] ?? [])].some((word) => rare[other]?.has(word));
}
