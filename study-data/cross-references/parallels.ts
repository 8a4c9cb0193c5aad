import { areAlikeByChance } from './by-chance';
import { createLikeness, type Likeness } from './likeness';
import { createListLines, type NameOthers } from './lists';
import { findQuotations, knownQuotations, type Passage } from './quotations';
import type { Links } from './rank';

/** From this likeness on, two passages tell the same. */
const SAME = 25;
/** What is enough where the verses beside them lead there, or one of the two does: they are one story, told twice. */
const SAME_STORY = 12;
/** What is enough where both name the same person or town, and one has fewer references of its own than these. */
const SAME_NAME = 8;
const FEW = 2;
const NAMES = /(?<=\w,? )[A-Z][a-z]+/g;
const BESIDE = [-3, -2, -1, 1, 2, 3];
/** How far verses may lie from those of a reference that brings their passages together. */
const NEAR = 4;

/** A term that stands in more verses than this leads to no parallel. */
const RARE = 60;
/** What the rare terms of two verses weigh together, if they may say the same. */
const RARE_WEIGHT = 15;

/** What a likeness of 1 adds to the closeness of two verses: less where only the translation has the same words. */
const LIKENESS_WEIGHT = 0.1;
const TRANSLATED_WEIGHT = 0.04;
/** What a quotation adds: it comes before all else. */
const QUOTATION_WEIGHT = 100;
/** Verses of one passage are in sight together, and share words all the time. */
const IN_SIGHT = 6;

/** The references, with those that the words of the verses add to them, and how close the words bring two verses. */
export function comparePassages(
  links: Links,
  passages: Passage[],
): { links: Links; closeness: (verse: number, other: number) => number } {
  const likeness = createLikeness(passages.map(({ text }) => text));
  const quotes = findQuotations(passages);
  const nameOthers = createListLines(passages);
  const chapters = passages.map(({ ref }) => ref.replace(/:.*/, ''));
  return {
    links: withParallels(links, passages, { likeness, nameOthers, chapters }),
    closeness(verse, other) {
      if (chapters[verse] === chapters[other] && Math.abs(verse - other) < IN_SIGHT) return 0;
      const alike = likeness(Math.max(verse, other), Math.min(verse, other));
      if (quotes(verse, other)) return QUOTATION_WEIGHT + LIKENESS_WEIGHT * alike;
      return (
        alike * (passages[verse]?.isNew === passages[other]?.isNew ? LIKENESS_WEIGHT : TRANSLATED_WEIGHT)
      );
    },
  };
}

/**
 * Adds what the Treasury lacks between verses that say the same. It gives a passage by its first verse alone, so the
 * second verse of a quotation often has no way to the second of what it quotes.
 */
function withParallels(
  links: Links,
  passages: Passage[],
  { likeness, nameOthers, chapters }: { likeness: Likeness; nameOthers: NameOthers; chapters: string[] },
): Links {
  const complete = links.map((list) => new Set(list));
  function join(verse: number, other: number): void {
    if (areAlikeByChance(passages, verse, other) || nameOthers(verse, other)) return;
    complete[verse]?.add(other);
    complete[other]?.add(verse);
  }
  const refersNear = (from: number, to: number) =>
    links
      .slice(Math.max(0, from - NEAR), from + NEAR + 1)
      .some((list) => list.some((target) => Math.abs(target - to) <= NEAR));

  for (const [verse, quoted] of knownQuotations(passages)) join(verse, quoted);
  for (const [verse, other] of pairsWithRareTerms(passages)) {
    if (chapters[verse] === chapters[other]) continue;
    if (complete[verse]?.has(other) && complete[other]?.has(verse)) continue;
    if (likeness(verse, other) < SAME) continue;
    if (refersNear(verse, other) || refersNear(other, verse)) join(verse, other);
  }
  // The Treasury often names only the one from the other.
  const oneWay = links.flatMap((list, verse) =>
    list.filter((other) => !complete[other]?.has(verse)).map((other): [number, number] => [verse, other]),
  );
  const names = passages.map(({ text }): string[] => text.match(NAMES) ?? []);
  for (const [verse, other] of oneWay) {
    if ((links[other]?.length ?? 0) >= FEW || likeness(verse, other) < SAME_NAME) continue;
    if (names[other]?.some((name) => names[verse]?.includes(name))) join(verse, other);
  }
  for (const [verse, other] of [...oneWay, ...pairsBeside(complete)]) {
    if (chapters[verse] !== chapters[other] && likeness(verse, other) >= SAME_STORY) join(verse, other);
  }
  return complete.map((list) => [...list]);
}

/** The pairs beside which two others run: verses near the one lead to verses as near the other, in the same order. */
function pairsBeside(targets: Set<number>[]): [verse: number, other: number][] {
  return targets.flatMap((own, verse) => {
    const timesMet = new Map<number, number>();
    for (const step of BESIDE) {
      const met = new Set<number>();
      for (const target of targets[verse + step] ?? [])
        for (const shift of [-1, 0, 1]) met.add(target - step + shift);
      for (const other of met) timesMet.set(other, (timesMet.get(other) ?? 0) + 1);
    }
    return [...timesMet].flatMap(([other, times]): [number, number][] =>
      times > 1 && !own.has(other) ? [[verse, other]] : [],
    );
  });
}

/** The pairs of verses that have enough rare words and pairs of words in common, the later verse first. */
function pairsWithRareTerms(passages: Passage[]): [verse: number, earlier: number][] {
  const terms = passages.map(({ text }) => termsOf(text));
  const versesOf = new Map<string, number[]>();
  for (const [verse, own] of terms.entries()) {
    for (const term of own) {
      const list = versesOf.get(term);
      if (list) list.push(verse);
      else versesOf.set(term, [verse]);
    }
  }

  const pairs: [number, number][] = [];
  const shared = new Float64Array(passages.length);
  for (const [verse, own] of terms.entries()) {
    const met = new Set<number>();
    for (const term of own) {
      const list = versesOf.get(term) ?? [];
      if (list.length > RARE) continue;
      for (const earlier of list) {
        if (earlier === verse) break;
        met.add(earlier);
        shared[earlier] = (shared[earlier] ?? 0) + Math.log(passages.length / list.length);
      }
    }
    for (const earlier of met) {
      if ((shared[earlier] ?? 0) >= RARE_WEIGHT) pairs.push([verse, earlier]);
      shared[earlier] = 0;
    }
  }
  return pairs;
}

function termsOf(text: string): Set<string> {
  const words = text.toLowerCase().match(/[a-z]+/g) ?? [];
  return new Set([...words, ...words.slice(1).map((word, before) => `${words[before]} ${word}`)]);
}
