/**
 * A text as the user's own work is searched: without capitals, accents and vowel points, so that "ελεος" finds "ἔλεος",
 * and "חסד" finds "חֶסֶד".
 */
export function asSearched(text: string): string {
  const letters = text.toLowerCase();
  if (!BEYOND_ASCII.test(letters)) return letters;
  return letters.normalize('NFD').replace(MARKS, '').replace(/ς/g, 'σ').replace(/[‘’ʼ]/g, "'");
}

const BEYOND_ASCII = /[^\0-\x7f]/;
const MARKS = /\p{Mn}/gu;
