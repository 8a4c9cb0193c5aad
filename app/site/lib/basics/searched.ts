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

/**
 * What holds a query as it was typed. If nothing does, what holds all its words, wherever they stand: nobody remembers an
 * old sentence to the letter. `wordsOf` gives a text as it is searched.
 */
export function searchIn<One>(list: One[], query: string, wordsOf: (one: One) => string): One[] {
  const wanted = asSearched(query);
  const found = list.filter((one) => wordsOf(one).includes(wanted));
  const words = wanted.split(/\s+/).filter(Boolean);
  if (found.length > 0 || words.length < 2) return found;
  return list.filter((one) => words.every((word) => wordsOf(one).includes(word)));
}

const FOREIGN = /[^\0-\x7f\u2010-\u2027]/;
const MARKS = /\p{Mn}/gu;
