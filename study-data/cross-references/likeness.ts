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

/** What introduces or closes many a speech or letter, and says nothing of what stands beside it. */
const FORMULAS = new RegExp(
  [
    String.raw`\b(?:verily, )*verily,? i say unto (?:you|thee)`,
    String.raw`\b(?:as i live,|thus) saith the lord`,
    'behold, the days come, saith the lord|behold, i, even i,',
    '(?:(?:ye|they|thou) (?:shall|shalt|may|mayest|might)|shall (?:ye|they)) know that i am the lord(?: god)?',
    String.raw`: i am the lord(?: your god)?\.$`,
    'for the mouth of the lord hath spoken it|i the lord have (?:spoken|said) it',
    'for three transgressions of .*? because',
    'woe unto you, scribes and pharisees, hypocrites',
    '(?:he that hath an ear|(?:he that|who) hath ears to hear), let him hear(?: what the spirit saith unto the churches)?',
    'grace (?:be )?(?:un)?to you,? and peace,? from god our father,? and (?:from )?the lord jesus christ',
    String.raw`(?:the )?(?:grace|lord jesus christ)\b[^.;:?]* be with [^.]*\.(?: amen\.)?`,
  ].join('|'),
  'g',
);
/** With fewer words than these beside it, the formula is all that a verse says. */
const LEAST_BESIDE = 6;

/** "Loveth" and "loved" are one word here. "And it came to pass on the morrow," says nothing. */
export function stemsOf(text: string): string[] {
  const whole = text.toLowerCase().replace(/^.{0,9}it came to pass\b[^,]*/, '');
  const words = wordsOf(isFormula(text) ? whole : whole.replace(FORMULAS, ''));
  return words.map((word) => (word.length > 4 ? word.replace(/(eth|est|ed|ing|es|s)$/, '') : word));
}

/** Whether a verse says nothing but a formula: "Grace be with you all. Amen." */
export function isFormula(text: string): boolean {
  const beside = text.toLowerCase().replace(FORMULAS, '');
  return beside.length < text.length && wordsOf(beside).length < LEAST_BESIDE;
}

const wordsOf = (text: string): string[] => text.match(/[a-z]+/g) ?? [];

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
