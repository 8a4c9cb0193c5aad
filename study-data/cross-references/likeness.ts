/** How much two verses, by their ids, say in the same words: 0 for nothing, above 10 what is hardly chance. */
export type Likeness = (verse: number, other: number) => number;

/** What each word costs that one verse has between two that both have. */
const GAP = 1.5;

/** Compares texts by the longest run of words that both have, with small gaps. A word counts for as much as it is rare. */
export function createLikeness(texts: string[]): Likeness {
  const verses = texts.map(stemsOf);
  const weights = weigh(verses);
  /** The words in common: their place in each verse, and the weight of the best run that ends there. */
  const common: { at: number; there: number; run: number }[] = [];

  return (verse, other) => {
    const [own = [], theirs = []] = [verses[verse], verses[other]];
    common.length = 0;
    let best = 0;
    for (let at = 0; at < own.length; at++) {
      const word = own[at] as string;
      for (let there = theirs.indexOf(word); there >= 0; there = theirs.indexOf(word, there + 1)) {
        const weight = weights.get(word) ?? 0;
        let run = weight;
        for (const before of common) {
          if (before.at >= at || before.there >= there) continue;
          const gap = Math.max(at - before.at, there - before.there) - 1;
          run = Math.max(run, before.run + weight - GAP * gap);
        }
        common.push({ at, there, run });
        best = Math.max(best, run);
      }
    }
    return best;
  };
}

/** What introduces any speech. */
const FORMULAS = /\b(?:verily, )*verily,? i say unto (?:you|thee)|\b(?:as i live,|thus) saith the lord\b/g;

/** "Loveth" and "loved" are one word here. "And it came to pass on the morrow," says nothing. */
export function stemsOf(text: string): string[] {
  const words =
    text
      .toLowerCase()
      .replace(/^.{0,9}it came to pass\b[^,]*/, '')
      .replace(FORMULAS, '')
      .match(/[a-z]+/g) ?? [];
  return words.map((word) => (word.length > 4 ? word.replace(/(eth|est|ed|ing|es|s)$/, '') : word));
}

/** How surprising it is to meet each word in a verse. */
function weigh(verses: string[][]): Map<string, number> {
  return new Map([...countVerses(verses)].map(([word, count]) => [word, Math.log(verses.length / count)]));
}

/** How many verses have each word. */
export function countVerses(verses: string[][]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const verse of verses)
    for (const word of new Set(verse)) counts.set(word, (counts.get(word) ?? 0) + 1);
  return counts;
}
