import { grouped } from './grouped';
import { onceEach } from './once-each';

/** Whether adding, dropping, changing or swapping so many letters makes one word of the other, from the given places on. */
export function isWithin(edits: number, one: string, other: string, at = 0, atOther = 0): boolean {
  if (Math.abs(one.length - at - (other.length - atOther)) > edits) return false;
  if (at === one.length || atOther === other.length) return true;
  if (one[at] === other[atOther]) return isWithin(edits, one, other, at + 1, atOther + 1);
  return (
    edits > 0 &&
    ((one[at] === other[atOther + 1] &&
      one[at + 1] === other[atOther] &&
      isWithin(edits - 1, one, other, at + 2, atOther + 2)) ||
      isWithin(edits - 1, one, other, at + 1, atOther + 1) ||
      isWithin(edits - 1, one, other, at + 1, atOther) ||
      isWithin(edits - 1, one, other, at, atOther + 1))
  );
}

/**
 * The known word that a misspelt one is meant to be. Each has a cost of its own, which speaks against it. What costs `least`
 * or more isn't meant, nor what `isMeant` refuses.
 */
export function nearestWord(
  word: string,
  known: Iterable<[string, number]>,
  least = Number.POSITIVE_INFINITY,
  isMeant = (_known: string) => true,
): string | undefined {
  let best: string | undefined;
  const typed = consonantsOf(word);
  for (const letter of beginningsLike(word)) {
    for (const [other, own] of byBeginning(known).get(letter) ?? []) {
      const cost = costOf(word, other, typed) + own;
      if (cost >= least || !isMeant(other)) continue;
      best = other;
      least = cost;
    }
  }
  return best ?? (least === Number.POSITIVE_INFINITY ? wordHeardAs(word, known, isMeant) : undefined);
}

/** How some people say a word's end, and so write it: "goliaf", "marther", "nite". */
const HEARD_ENDINGS: [heard: RegExp, written: string][] = [
  [/f$/, 'th'],
  [/er$/, 'a'],
  [/ite$/, 'ight'],
];

/** The known word that only ends otherwise than it is heard. */
function wordHeardAs(
  word: string,
  known: Iterable<[string, number]>,
  isMeant: (known: string) => boolean,
): string | undefined {
  const alike = byBeginning(known).get(word.charAt(0)) ?? [];
  const meant = HEARD_ENDINGS.map(([heard, written]) => word.replace(heard, written));
  return alike.find(([other]) => other !== word && meant.includes(other) && isMeant(other))?.[0];
}

/** How far a word is from a known one: infinitely far where nobody would take it for that. */
function costOf(word: string, known: string, typed: string): number {
  const isNear = isWithin(2, word, known);
  if (!isNear && Math.min(word.length, known.length) < LONG) return Number.POSITIVE_INFINITY;
  const other = consonantsOf(known);
  const soundsAlike = other === typed;
  // Whoever writes a name as they have heard it may miss many of its letters: "Zakeus", "Bartholemu".
  if (soundsAlike && spokenOf(known) === spokenOf(word)) return 1;
  const isTelling = typed.length > 3;
  const isLongName = Math.min(word.length, known.length) > 7;
  const isSameButVowel =
    soundsAlike && isTelling && spokenOf(known).includes('sh') === spokenOf(word).includes('sh');
  if (isSameButVowel && isLongName && isWithin(1, spokenOf(known), spokenOf(word)))
    return word.length > 8 ? 1 : 2;
  if (!isNear) return isHeardAs(word, known, typed, other) ? 5 : Number.POSITIVE_INFINITY;
  // "Zakeus" has the consonants of "sakes", and nothing else.
  if (known[0] !== word[0] && !(soundsAlike && isTelling)) return Number.POSITIVE_INFINITY;
  // All the right letters, in another order: "tounge".
  if (lettersOf(word) === lettersOf(known)) return 1;
  const isLong = Math.max(word.length, known.length) > 4;
  if (isWithin(1, word, known)) {
    // In a short word, only letters that changed places are surely a slip: "hynm".
    if (soundsAlike) return isLong || isSlipOf(word, known, 1) ? 1 : Number.POSITIVE_INFINITY;
    return isLong && isSlipOf(word, known, 1) ? 2 : Number.POSITIVE_INFINITY;
  }
  // But nobody types a whole syllable too many: "burnout" isn't "burnt".
  if (soundsAlike && word.length > 5 && word.length < known.length + 2) return 3;
  // "Bullying" and "building" have as much in common, but nobody's fingers make one of the other.
  return word.length > 7 && isSlipOf(word, known) ? 4 : Number.POSITIVE_INFINITY;
}

/** In a shorter word, each letter tells. */
const LONG = 6;

/** Each word is heard once: a search compares a misspelt one with thousands. */
const heardWords = new Map<string, string>();

/** How a word's consonants sound. Few people misspell those. */
function consonantsOf(word: string): string {
  const before = heardWords.get(word);
  if (before !== undefined) return before;
  const consonants = asHeard(word)
    .replace(/(?<=.)[aeiouyhw]/g, '')
    .replace(/(.)\1/g, '$1');
  heardWords.set(word, consonants);
  return consonants;
}

/** How the whole word sounds, which is asked only of those whose consonants are alike. */
function spokenOf(word: string): string {
  const letters = asHeard(word);
  // In a short name, each vowel tells: Gebal is no jebel.
  return letters.length < LONG ? letters : asSpoken(word);
}

/** By a word's first letter, those that it may be heard for: "kornelius", "farisee", "zinagog", "nife". */
const beginnings = new Map(
  Object.entries({
    c: 'ckqsxz',
    k: 'kcqgn',
    q: 'qck',
    s: 'sczxp',
    z: 'zscx',
    x: 'xszc',
    g: 'gjkn',
    j: 'jg',
    f: 'fp',
    p: 'pfs',
    n: 'nkgp',
  }),
);

/** The first letters of what a word may be heard for. */
export const beginningsLike = (word: string): string => beginnings.get(word.charAt(0)) ?? word.charAt(0);

/** A list is searched for many words, of which each can be meant for few of its own. */
export const byBeginning = onceEach((known: Iterable<[string, number]>) =>
  grouped(known, ([word]) => word.charAt(0)),
);

/** Whether no more than two slips, as fingers and ears make them, lead from a known word to the typed one. */
function isSlipOf(typed: string, known: string, slips = 2, at = 0, atKnown = 0): boolean {
  const [one, next] = [typed[at], typed[at + 1]];
  const [other, nextOther] = [known[atKnown], known[atKnown + 1]];
  if (one === other) return one === undefined || isSlipOf(typed, known, slips, at + 1, atKnown + 1);
  const goesOn = (letters: number, lettersOfKnown: number) =>
    slips > 0 && isSlipOf(typed, known, slips - 1, at + letters, atKnown + lettersOfKnown);
  // Letters are swapped, left out, typed along with their neighbour, or taken for it.
  return (
    (one === nextOther && next === other && goesOn(2, 2)) ||
    (other !== undefined && goesOn(0, 1)) ||
    ([typed[at - 1], next].some((neighbour) => areAlike(one, neighbour)) && goesOn(1, 0)) ||
    (areAlike(one, other) && goesOn(1, 1))
  );
}

const KEYS = ['qwertyuiop', 'asdfghjkl', 'zxcvbnm'];
const SOUNDS = ['aeiouy', 'ckqs', 'sxz', 'bp', 'dt', 'gj', 'cg', 'fv', 'mn', 'vw'];

const pairsIn = (letters: string) => [...letters].flatMap((one) => [...letters].map((other) => one + other));
/** Each key with the next one, and with those below it. */
const neighbours = KEYS.flatMap((keys, row) =>
  [...keys].flatMap((key, at) => {
    const below = KEYS[row + 1] ?? '';
    return [keys[at + 1], below[at - 1], below[at]].flatMap((other) =>
      other ? [key + other, other + key] : [],
    );
  }),
);
/** The pairs of letters that sound alike, or have their keys side by side. */
const alike = new Set([...SOUNDS.flatMap(pairsIn), ...neighbours]);

const areAlike = (one = '', other = '') => alike.has(one + other);

/** Long names are often written as somebody has heard them: "Nebakanezer". */
const isHeardAs = (word: string, known: string, typed: string, other: string) =>
  known[0] === word[0] &&
  Math.min(word.length, known.length) > 7 &&
  typed.length > 5 &&
  isSlipOf(typed, other, 1) &&
  isWithin(2, spokenOf(word), spokenOf(known));

/**
 * Of some words, those for which another may be written that is a word, too: "altar" for "alter", which sounds the same, and
 * "angels" for "angles", where two letters have changed places.
 */
export function takenFor(word: string, known: Iterable<string>): string[] {
  const one = singular(word);
  const [spoken, letters] = [asSpoken(one), lettersOf(one)];
  return [...known].filter((other) => {
    if (other[0] !== word[0] || Math.abs(other.length - word.length) > 2) return false;
    const another = singular(other);
    if (another === one) return false;
    const isSwapped =
      another.length === one.length && isWithin(1, one, another) && lettersOf(another) === letters;
    return isSwapped || asSpoken(another) === spoken;
  });
}

const singular = (word: string) => word.replace(/s$/, '');

/**
 * Of longer words, nobody hears the last vowel before a consonant; nor whether an "e" is an "ae" or "ea", as in "Caesar",
 * whether a "th" or "ch" has its "h", and how many vowels "Zacchaeus" ends in.
 */
const asSpoken = (word: string) =>
  asHeard(word.replace(/ae|ea/g, 'e').replace(/(?:ee|ey)(?=s?$)/, 'i'))
    .replace(/(?<!^|s)h|(?<=g)ue(?=s?$)/g, '')
    .replace(/(?:ew|ue|oo|u)$/, 'u')
    .replace(/(?<=[aeiou].*[^aeiou])e$/, '')
    .replace(/[aei]+(?=us$)/, 'i')
    .replace(/(?<=[aeiou].*)[aeiou](?=[^aeiou]+$)/, 'e');

const lettersOf = (word: string) => [...word].sort().join('');

/** "Forgivenes" as "forgiveness", if that is a word: by its stem it would be "forgiven". */
export const withLostS = (word: string, isWord: (word: string) => boolean): string | undefined =>
  word.endsWith('nes') && isWord(`${word}s`) ? `${word}s` : undefined;

/** A word in the letters of its sounds: "orphans" as "orfans", and "climbed" as "klimed". */
export const asHeard = (word: string): string =>
  word
    .replace(/^(?:kn|gn|pn)/, 'n')
    .replace(/^ps/, 's')
    .replace(/p?ph(?!erd|old)/g, 'f') // but "shepherd" and "uphold"
    .replace(/x(?=ion)/g, 'ct')
    .replace(/(?<=.)(?:s?c|[st]s?)i(?=a[lnt]|e?n[ct]|o[nu]|us|a$)/g, 'sh') // "propiciation"
    .replace(/mb(?=$|s$|ed$|ing$)/, 'm')
    .replace(/c(?=ae|[eiy])/g, 's')
    .replace(/d?g(?=[eiy])/g, 'j') // "marridge"
    .replace(/ck|c|q/g, 'k')
    .replace(/x/g, 'ks')
    .replace(/z/g, 's')
    .replace(/(?<=.)y/g, 'i')
    .replace(/(.)\1/g, '$1');
