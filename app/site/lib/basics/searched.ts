/**
 * A text as the user's own work is searched: without capitals, accents and vowel points, so that "ελεος" finds "ἔλεος",
 * and "חסד" finds "חֶסֶד".
 */
export function asSearched(text: string): string {
  const letters = text.toLowerCase().replace(/[‘’ʼ]/g, "'");
  // Taking thousands of texts apart would hold up whoever opens a list, and few have more than typographic signs.
  if (!FOREIGN.test(letters)) return letters;
  return letters.normalize('NFD').replace(MARKS, '').replace(/ς/g, 'σ');
}

const FOREIGN = /[^\0-\x7f\u2010-\u2027]/;
const MARKS = /\p{Mn}/gu;
