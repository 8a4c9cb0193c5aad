/** How words are written inside a sentence, by their lower case: 'moses' → 'Moses', 'prayer' → 'prayer'. */
export type Spelling = Map<string, string>;

/** Capitals that are meant: initials, "R. V.", "Agrippa II". */
const KEPT = /^([A-Z]|I+|IV|YHWH)$/;

/** Learns from running text which words are names: those that are mostly capitalised where no sentence begins. */
export function learnSpelling(texts: string[]): Spelling {
  const counts = new Map<string, number>();
  for (const text of texts) {
    const words = text.match(/(?<=[a-z],? )[A-Za-z][a-z]+/g) ?? [];
    for (const word of words) counts.set(word, (counts.get(word) ?? 0) + 1);
  }
  const commonestLast = [...counts].sort(([, a], [, b]) => a - b);
  return new Map(commonestLast.map(([word]) => [word.toLowerCase(), word]));
}

/** "Beth-el" and "BETH-EL" as the Bible text has them, and as people type them: without the hyphen. */
export function joinNames(text: string, spelling: Spelling): string {
  return text.replace(/\b[A-Z][A-Za-z]*(-[A-Za-z]+)+/g, (name) => {
    const joined = spelling.get(name.replaceAll('-', '').toLowerCase());
    if (!joined || !/^[A-Z]/.test(joined)) return name;
    return /[a-z]/.test(name) ? joined : joined.toUpperCase();
  });
}

/** A heading as a sentence is written: "LOVE OF MAN FOR GOD" is "Love of man for God". */
export function inSentenceCase(heading: string, spelling: Spelling): string {
  // A word that no text has shown is a name where capitals set it off in a sentence: "Also called ZAREAH".
  const setsOffNames = /[a-z]/.test(heading) && !/\bsee\b/i.test(heading);
  const respelled = (word: string) => spelling.get(word) ?? (setsOffNames ? capitalised(word) : word);
  return joinNames(heading, spelling)
    .replace(/(?<=[A-Z],? )A(?= [A-Z]{2})/g, 'a')
    .replace('THE SPIRIT', 'THE Spirit')
    .replace(/(\b[Ss]ee (?:also )?)?\b([A-Z]+(?:'S)?)\b/g, (all, see, word) => {
      if (KEPT.test(word)) return all;
      const inSentence = word.toLowerCase().replace(/\w+/, respelled);
      return see ? see + capitalised(inSentence) : inSentence;
    })
    .replace(/\bholy (spirit|ghost)/gi, (_, word) => `Holy ${capitalised(word)}`)
    .replace(/^\W*[a-z]/, (start) => start.toUpperCase());
}

function capitalised(word: string): string {
  return word.charAt(0).toUpperCase() + word.slice(1);
}
