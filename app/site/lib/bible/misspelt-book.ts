import { asHeard, isWithin } from '../basics/misspelt';
import { type Book, books } from './books';
import { hasPlace } from './passage';

/** Below this length another word is meant as often as a name: "room", "like". */
const LONG_ENOUGH = 5;
/** From this length on a name may have two slips. */
const LONG = 8;
/** Two letters are short for anything. */
const SHORTEST = 3;

/** A name as it is compared with others, without the book's number. */
interface Heard {
  number: string;
  letters: string;
  /** Without the second of two equal letters. */
  single: string;
  /** In the order of the alphabet. */
  sorted: string;
  sound: string;
  /** "He chose" are two words, and no slip for "Hechos". */
  hasBlank: boolean;
}

function heard(name: string): Heard {
  const [, number = '', letters = ''] = /^(\d?) ?(.*)$/.exec(name) ?? [];
  const joined = letters.replaceAll(' ', '');
  return {
    ...{ number, letters: joined, sound: soundOf(joined), hasBlank: letters.includes(' ') },
    single: joined.replace(/(.)\1/g, '$1'),
    sorted: [...joined].sort().join(''),
  };
}

interface HeardName extends Heard {
  book: Book;
}

type Names = Map<string, { book: Book }>;

/** The names that are heard to begin alike. Only those are taken apart that somebody may mean: it takes a while. */
const heardNames = new Map<string, HeardName[]>();

function namesLike(typed: string, names: Names): HeardName[] {
  const start = startOf(typed);
  const beginning = `${start} ${beginningOf(typed)}`;
  const known = heardNames.get(beginning);
  if (known) return known;
  const alike = [...names].filter(
    ([name]) => startOf(name) === start || beginningOf(name) === beginningOf(typed),
  );
  const found = alike.map(([name, { book }]) => ({ ...heard(name), book }));
  heardNames.set(beginning, found);
  return found;
}

/** A name's number, which few have, or its first letter. */
const startOf = (name: string) => name.charAt(0);

const beginnings = new Map<string, string>();

/** A name's number and its first sound. Any vowel may be another. */
function beginningOf(name: string): string {
  const start = name.replace(' ', '').slice(0, 3);
  const known = beginnings.get(start);
  if (known !== undefined) return known;
  const { number, sound } = heard(start);
  const beginning = number + sound.charAt(0).replace(/[eiouy]/, 'a');
  beginnings.set(start, beginning);
  return beginning;
}

type Test = (known: HeardName, typed: Heard, isVerse: boolean) => boolean;

/** Whether a name is meant by what is typed, from the surest test to the last. Before a verse shorter ones are. */
const SLIPS: Test[] = [
  // "phill"
  ({ letters, single }, typed) => letters.length >= LONG_ENOUGH - 1 && single === typed.single,
  ({ letters, sorted }, typed) =>
    letters.length >= LONG_ENOUGH - 1 && letters[0] === typed.letters[0] && sorted === typed.sorted,
  ({ number, letters }, typed, isVerse) =>
    number.length + letters.length >= LONG_ENOUGH + (isVerse || letters[0] === typed.letters[0] ? 0 : 1) &&
    isWithin(1, letters, typed.letters),
  ({ letters }, typed) =>
    letters.length >= LONG && letters[0] === typed.letters[0] && isWithin(2, letters, typed.letters),
  ({ letters, sound }, typed, isVerse) =>
    Math.min(letters.length, typed.letters.length) >= (isVerse ? LONG_ENOUGH - 1 : LONG_ENOUGH + 1) &&
    sound === typed.sound,
  ({ sound }, typed) => sound.length >= LONG - 1 && isWithin(1, sound, typed.sound),
  ({ sound }, typed, isVerse) => sound.length >= LONG + (isVerse ? 0 : 1) && isWithin(2, sound, typed.sound),
];

/** Whether what stands before a verse is short for a name. */
const SHORT_FORMS: Test[] = [
  // "revel", but "son" is a word.
  ({ letters }, typed) => typed.letters.length > SHORTEST && letters.startsWith(typed.letters),
  // "nums"
  ({ letters }, typed) =>
    typed.letters.length > SHORTEST &&
    letters.at(-1) === typed.letters.at(-1) &&
    letters.startsWith(typed.letters.slice(0, -1)),
  // "acs"
  ({ letters, book }, typed) =>
    letters === book.name.toLowerCase() &&
    letters.length === typed.letters.length + 1 &&
    isPartOf(letters, typed.letters),
];

/** Whether letters without a vowel, which are no word, are short for a name. */
const CONSONANTS: Test[] = [
  // "jms"
  ({ sound }, typed) => consonantsOf(sound) === consonantsOf(typed.sound),
  // "mth"
  ({ sound }, typed) => typed.sound.length > 1 && consonantsOf(sound).startsWith(consonantsOf(typed.sound)),
  // "prvbs", but "hrs 5" are hours.
  ({ letters }, typed, isVerse) => isVerse && isPartOf(letters, typed.letters),
];

const consonantsOf = (sound: string) => sound.replace(/(?<=.)[aeiou]w?/g, '');

/** Whether a name has the letters in their order, and others between them. */
function isPartOf(name: string, letters: string): boolean {
  let at = 0;
  for (const letter of name) if (letter === letters[at]) at++;
  return at === letters.length && name[0] === letters[0];
}

/** The keys beside each other, and those below at the same distance everywhere. */
const KEYS = 'qwertyuiop asdfghjkl  zxcvbnm';
const BESIDE = [1, 10, 11];

/** Whether one of two names of a length was typed with one key missed for another beside it: "jogn", "eomans". */
function isKeyMissed(name: string, typed: string): boolean {
  let at = 0;
  while (at < name.length && name[at] === typed[at]) at++;
  const [meant, hit] = [name.charAt(at), typed.charAt(at)].map((key) => KEYS.indexOf(key));
  return name.slice(at + 1) === typed.slice(at + 1) && BESIDE.includes(Math.abs((meant ?? 0) - (hit ?? 0)));
}

/**
 * The one book whose name has the same letters in another order, or is a slip of the keys away, or two where it is long; or
 * which sounds so, or is cut short. Of several, only that is meant which has the place.
 */
export function misspeltBook(
  names: Names,
  typed: string[],
  numbers: string,
  isVerse: boolean,
): Book | undefined {
  // Of "corinthans" the first is meant, too, but hardly of "this".
  const first = typed.filter((name) => /^\D{7}/.test(name)).map((name) => `1${name}`);
  const pairs = [...typed, ...first].flatMap((one) => {
    const name = heard(one);
    const alike = namesLike(one, names).filter(({ hasBlank }) => hasBlank === name.hasBlank);
    return alike.map((known) => ({ known, name }));
  });
  const meantBy = (tests: Test[], among = pairs) => {
    for (const isMeant of tests) {
      const found = among.filter(({ known, name }) => isMeant(known, name, isVerse));
      if (found.length > 0) return found.map(({ known }) => known.book);
    }
    return [];
  };
  const slips = meantBy(SLIPS);
  if (slips.length > 0) return onlyOne(slips, numbers);
  const least = LONG_ENOUGH + (isVerse ? -1 : 1);
  const besides = books.filter(
    ({ name }) =>
      name.length >= least &&
      typed.some((one) => one.length === name.length && isKeyMissed(name.toLowerCase(), one)),
  );
  if (besides.length > 0) return onlyOne(besides, numbers);
  const isWord = typed.some((name) => /[aeiouy]/.test(name));
  if (isWord && !isVerse) return undefined;
  const longEnough = pairs.filter(({ name }) => name.letters.length >= SHORTEST);
  return onlyOne(meantBy(isWord ? SHORT_FORMS : CONSONANTS, longEnough), numbers);
}

/** The only one of the books, or the only one that has the place. */
export function onlyOne(books: Book[], numbers: string): Book | undefined {
  const all = [...new Set(books)];
  const there = all.filter((book) => hasPlace(book, numbers));
  const [one, another] = there.length > 0 ? there : all;
  return another ? undefined : one;
}

/** How a name is heard: "filipians" and "Philippians" are one, and so are "ebrews" and "Hebrews". */
export const soundOf = (name: string) =>
  asHeard(name.replace(/^g/, 'j').replace(/(?:[st]i|sh)(?=[aeou]+ns?$)/, 's'))
    .replace(/h/g, '')
    .replace(/[aeiouy]+w?/g, (vowels) => (/[iy]/.test(vowels) ? 'i' : vowels.charAt(0)))
    .replace(/(.)\1/g, '$1');
