import { escapeRegExp } from './markup';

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
 * What finds a typed text, or what it has in quotation marks, in texts that are as they are searched. Notes quote the
 * Bible's "Saviour" beside today's "Savior", so either spelling finds both.
 */
export function patternOf(typed: string): RegExp {
  const pattern = SPELLINGS.reduce(
    (text, [either, both]) => text.replace(either, both),
    escapeRegExp(asSearched(typed.replace(PHRASE, '$1'))),
  );
  return new RegExp(pattern);
}

const SPELLINGS: [either: RegExp, both: string][] = [
  [/(?<=[a-z]{2})ou?r(?=$|\W|s|ed|ing|abl|er|ite|y)/g, 'ou?r'],
  [/(?<=[a-z]{2}i)[sz](?=e|ing|ation)/g, '[sz]'],
  [/\bfor ?ever/g, 'for ?ever'],
];

const PHRASE = /^\s*["“”](.+)["“”]\s*$/;

/**
 * What holds a query as it was typed. If nothing does, what holds all its words, wherever they stand: nobody remembers an
 * old sentence to the letter. In quotation marks it is meant to the letter. `wordsOf` gives a text as it is searched.
 */
export function searchIn<One>(list: One[], query: string, wordsOf: (one: One) => string): One[] {
  const whole = patternOf(query);
  const found = list.filter((one) => whole.test(wordsOf(one)));
  const words = query.split(/\s+/).filter(Boolean).map(patternOf);
  if (found.length > 0 || PHRASE.test(query) || words.length < 2) return found;
  return list.filter((one) => words.every((word) => word.test(wordsOf(one))));
}

const FOREIGN = /[^\0-\x7f\u2010-\u2027]/;
const MARKS = /\p{Mn}/gu;
