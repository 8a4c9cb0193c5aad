/** Words of a verse that aren't worth looking up. Those of three letters and less are left out anyway. */
const STOP_WORDS = new Set(
  `were been being that this they your their them with from upon into down have will would shall should might could does
  then when which what there here said unto thee thou thine hath doth`.split(/\s+/),
);

/** The first eight words of a verse that are worth looking up, each as it first occurs. */
export function keyWords(text: string): string[] {
  const found = new Map<string, string>();
  for (const word of text.replace(/[^a-z\s]/gi, '').split(/\s+/)) {
    const key = word.toLowerCase();
    if (word.length > 3 && !STOP_WORDS.has(key) && !found.has(key)) found.set(key, word);
  }
  return [...found.values()].slice(0, 8);
}
