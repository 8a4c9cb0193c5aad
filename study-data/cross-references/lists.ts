import type { Passage } from './quotations';

/** The chapters that are lists of tribes, families and towns, for the most part. */
const LISTS = new RegExp(
  `^(?:${[
    String.raw`GEN\|(?:5|1[01]|36|46)`,
    String.raw`NUM\|(?:[1-4]|7|10|13|26|34)`,
    String.raw`JOS\|(?:1[2-9]|2[01])`,
    String.raw`2SA\|23`,
    String.raw`1CH\|(?:[1-9]|1[12]|2[3-7])`,
    String.raw`EZR\|(?:2|8|10)`,
    String.raw`NEH\|(?:3|7|1[0-2])`,
  ].join('|')}):`,
);
/** Whom and what lists name in passing. */
const IN_PASSING = new Set(['Moses', 'Aaron', 'Jordan', 'Jericho', 'Jerusalem', 'Egypt', 'Canaan']);
/** Who is meant only where nobody else is named. */
const ALL_OF_THEM = new Set(['Israel', 'Levites']);

/** Tells whether two verses, by their ids, are lines of lists that name different tribes, families or towns. */
export type NameOthers = (verse: number, other: number) => boolean;

/** All lines of a census are alike, so their words alone would join Manasseh's number to Ephraim's. */
export function createListLines(passages: Passage[]): NameOthers {
  const words = new Set(passages.flatMap(({ text }) => text.match(/\b[a-z]+/g) ?? []));
  const lines = new Map<number, Set<string>>();
  for (const [verse, { ref, text }] of passages.entries()) {
    if (!LISTS.test(ref)) continue;
    const names = (text.match(/\b[A-Z][a-z]+/g) ?? []).filter(
      (name) => !words.has(name.toLowerCase()) && !IN_PASSING.has(name),
    );
    const telling = names.filter((name) => !ALL_OF_THEM.has(name));
    // "And his host" is the host of whom the verse before names.
    const before = names.length === 0 ? lines.get(verse - 1) : undefined;
    lines.set(verse, before ?? new Set((telling.length > 0 ? telling : names).map(soundOf)));
  }
  return (verse, other) => {
    const [own, theirs] = [lines.get(verse), lines.get(other)];
    return !!own?.size && !!theirs?.size && ![...own].some((name) => theirs.has(name));
  };
}

/** One form for a name that is spelled in several, and for a family by its founder's: "Shimites", "Shimei", "Shimi". */
function soundOf(name: string): string {
  const sound = name
    .toLowerCase()
    .replace(/ites?$/, '')
    .replaceAll('ph', 'f')
    .replace(/ch|c|q/g, 'k')
    .replace(/sh|z/g, 's')
    .replace(/[aeiouhyj]/g, '')
    .replace(/(.)\1/g, '$1');
  return sound || name;
}
