/** Many small deletions within this time count as one. */
const LASTS_MS = 2 * 60_000;
const REMEMBERS_EVERY_MS = 5000;

/**
 * Sees what others delete in a text, be it at once or word by word. `isMuch` says how many words are more than whoever writes
 * also deletes.
 */
export function createLosses<Version>(
  textOf: (version: Version) => string,
  isMuch: (count: number, all: number) => boolean,
) {
  /** The text as it stood a little while ago, each time before others took something out. */
  let recent: { at: number; version: Version }[] = [];
  let told: string[] = [];
  const wordsIn = (version: Version) => wordsOf(textOf(version));

  /**
   * To be called with what the text was before each change of theirs, and what it becomes. Gives the version that has most of
   * what is gone, once.
   */
  return (before: Version, after: string): Version | undefined => {
    const [words, now] = [wordsOf(after), Date.now()];
    if (missingIn(words, wordsIn(before)).length === 0) return undefined;
    recent = recent.filter(({ at }) => at > now - LASTS_MS);
    const [last] = recent.slice(-1);
    const hasMore = !last || missingIn(wordsIn(last.version), wordsIn(before)).length > 0;
    if (hasMore || now - last.at >= REMEMBERS_EVERY_MS)
      recent.push({ at: now, version: structuredClone(before) });

    const [worst] = recent
      .map((one) => {
        const all = wordsIn(one.version);
        return { one, all, count: missingIn(told, missingIn(words, all)).length };
      })
      .sort((one, other) => other.count - one.count);
    if (!worst || !isMuch(worst.count, worst.all.length)) return undefined;
    told = worst.all;
    recent = recent.slice(recent.indexOf(worst.one) + 1);
    return worst.one.version;
  };
}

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
  return missing.filter((word) => !fresh.some((other) => other.startsWith(word)));
}
