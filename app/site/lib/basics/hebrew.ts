const LETTERS = '[\\u0590-\\u05ff\\ufb1d-\\ufb4f]+';
/** Hebrew words with their points, and what stands between them. */
const HEBREW = new RegExp(`(${LETTERS}(?:[\\s,.;:!?-]+${LETTERS})*)`);

/** Cuts a text into stretches. Those at the odd places are Hebrew, and run from right to left. */
export function cutAtHebrew(text: string): string[] {
  // Splitting at a pattern with a group leaves what the group took at the odd places.
  return text.split(HEBREW);
}
