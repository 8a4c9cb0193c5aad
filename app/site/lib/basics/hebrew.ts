const LETTERS = '[\\u0590-\\u05ff\\ufb1d-\\ufb4f]+';
/** Hebrew words with their points, and what stands between them. */
const HEBREW = new RegExp(`(${LETTERS}(?:[\\s,.;:!?-]+${LETTERS})*)`);

/** Cuts a text into stretches. Those at the odd places are Hebrew, and run from right to left. */
export function cutAtHebrew(text: string): string[] {
  // Splitting at a pattern with a group leaves what the group took at the odd places.
  return text.split(HEBREW);
}

const OTHER = '[a-z\\u00c0-\\u058f\\u1e00-\\u1fff]';
/** Words in letters that run from left to right, with the numbers and signs among them. */
const OTHERS = new RegExp(
  `(${OTHER}(?:[^\\u0590-\\u08ff\\ufb1d-\\ufdff\\ufe70-\\ufefc]*(?:${OTHER}|\\d))?)`,
  'i',
);

/**
 * The same for a paragraph that runs from right to left as a whole: there all stretches do but those in other letters, or its brackets and
 * stops would turn the wrong way.
 */
export const cutWithinHebrew = (text: string): string[] => ['', ...text.split(OTHERS)];
