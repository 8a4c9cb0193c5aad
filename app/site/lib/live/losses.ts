/** Many small deletions within this time count as one. */
const LASTS_MS = 2 * 60_000;
const REMEMBERS_EVERY_MS = 5000;
/** Of more versions, every second one goes: each is compared with what others write, key by key. */
const MOST_REMEMBERED = 16;

/**
 * Sees what others delete in a text, be it at once or word by word. `isMuch` says how many words are more than whoever writes
 * also deletes.
 */
export function createLosses<Version>(
  textOf: (version: Version) => string,
  isMuch: (count: number, all: number) => boolean,
) {
  /**
   * The text as it stood a little while ago, each time before others took something out, and what the user has taken out
   * since.
   */
  let recent: { at: number; version: Version; words: string[]; own: string[] }[] = [];
  /** The version that was told last, and the most words that the text has lacked of it since. */
  let told: { words: string[]; most: number } | undefined;
  /** The text as others had left it. */
  let last: string[] = [];

  /**
   * To be called with what the text was before each change of theirs, what it becomes, and what they have taken back of their own
   * words. Gives the version that has most of what is gone, once.
   */
  return (before: Version, after: string, takenBack = ''): Version | undefined => {
    const [was, is, now] = [wordsOf(textOf(before)), wordsOf(after), Date.now()];
    const own = missingIn(was, last);
    last = is;
    // Words that have come back can be lost again.
    if (told && missingIn(was, told.words).length * 2 < told.most) told = undefined;
    if (told) told.most = Math.max(told.most, missingIn(is, told.words).length);
    recent = recent.filter(({ at }) => at > now - LASTS_MS);
    if (own.length > 0) for (const one of recent) one.own.push(...own);
    if (missingIn(is, was).length === 0) return undefined;
    const [latest] = recent.slice(-1);
    const hasMore = !latest || missingIn(latest.words, was).length > 0;
    if (hasMore || now - latest.at >= REMEMBERS_EVERY_MS)
      recent.push({ at: now, version: structuredClone(before), words: was, own: [] });
    if (recent.length > MOST_REMEMBERED) recent = recent.filter((_, index) => index % 2 === 0);

    for (const one of recent) one.own.push(...wordsOf(takenBack));

    const known = told?.words ?? [];
    const [worst] = recent
      .map((one) => ({ one, count: missingIn([...known, ...one.own], missingIn(is, one.words)).length }))
      .sort((one, other) => other.count - one.count);
    if (!worst || !isMuch(worst.count, worst.one.words.length)) return undefined;
    told = { words: worst.one.words, most: missingIn(is, worst.one.words).length };
    recent = recent.slice(recent.indexOf(worst.one) + 1);
    return worst.one.version;
  };
}

/** How many words of a text a later one lacks. */
export const countMissing = (later: string, text: string) => missingIn(wordsOf(later), wordsOf(text)).length;

const wordsOf = (text: string) => text.match(/\S+/g) ?? [];

/** The words that a later text lacks. One that was half typed isn't missing where it has gone on. */
function missingIn(later: string[], words: string[]): string[] {
  const left = new Map<string, number>();
  for (const word of later) left.set(word, (left.get(word) ?? 0) + 1);
  const missing = words.filter((word) => {
    const count = left.get(word) ?? 0;
    left.set(word, count - 1);
    return count <= 0;
  });
  const fresh = [...left].filter(([, count]) => count > 0).map(([word]) => word);
  const isBegun = prefixesOf(fresh);
  return missing.filter((word) => !isBegun(word));
}

/** Tells whether any of the words begins with a text. There may be tens of thousands of both. */
function prefixesOf(words: string[]): (text: string) => boolean {
  const sorted = words.sort();
  return (text) => {
    let [from, to] = [0, sorted.length];
    while (from < to) {
      const middle = (from + to) >> 1;
      if ((sorted[middle] ?? '') < text) from = middle + 1;
      else to = middle;
    }
    return sorted[from]?.startsWith(text) ?? false;
  };
}
