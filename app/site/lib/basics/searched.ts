import { isFiller, isTelling, tellingWords, wordsIn } from '../bible/filler';
import { nearlyIn } from '../bible/nearly';
import { withoutOpening } from '../bible/opening';
import { inEachAge, isNumber, namesOf } from '../bible/spellings';
import { formsOf, stem } from '../bible/stem';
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

/** Where in a text the letter stands that has this place in it as it is searched, without accents and vowel points. */
export function placeIn(text: string, searched: string, index: number): number {
  if (searched.length === text.length) return index;
  let [place, passed] = [0, 0];
  for (const letter of text) {
    passed += asSearched(letter).length;
    if (passed > index) break;
    place += letter.length;
  }
  return place;
}

/**
 * What finds a typed text, or what it has in quotation marks, in texts that are as they are searched. Notes quote the
 * Bible's "Saviour" beside today's "Savior", so either spelling finds both.
 */
export function patternOf(typed: string): RegExp {
  const [, phrase = ''] = PHRASE.exec(typed) ?? [];
  const words = asSearched(phrase).match(/[\p{L}\p{N}]+/gu);
  if (!words) {
    const written = asSearched(typed);
    return new RegExp(inEitherSpelling(escapeRegExp(written), inAnyAge) + orInTwo(written));
  }
  return new RegExp(inEitherSpelling(words.join(' ')).replace(/ (?!\?)/g, BETWEEN_WORDS));
}

/** Nobody quotes every comma. */
const BETWEEN_WORDS = '[\\s!-/:-@[-`{-~\\xa1-\\xbf\\u2010-\\u203a]+';

/**
 * "Lovingkindness" is also "loving kindness" and "loving-kindness". Shorter halves may be words by chance, "not able", unless a hyphen joins
 * them: "Beth-el".
 */
const orInTwo = (written: string) =>
  /^(?:[a-z]{4,} ?[a-z]{4,}|[a-z]+-[a-z]{2,})$/.test(written)
    ? `|(?<![a-z])${written.replace(/[ -]/, '').replace(/(?<=^.{4,})(?=.{4})/g, '[-\\u2010\\u2011\\s]?')}`
    : '';

const inEitherSpelling = (text: string, othersOf = namesOf) =>
  SPELLINGS.reduce((pattern, [either, both]) => pattern.replace(either, both), withOthers(text, othersOf));

/** "Elijah" is also "Elias", but Zion's other spelling is no part of a "mission". */
const withOthers = (text: string, othersOf: (word: string) => string[]) =>
  text.replace(/(?<![a-z])[a-z]{3,}(?![a-z])/g, (word) => {
    // Alone, "art" is no form of "be".
    const others = othersOf(word).filter((one) => one !== word && (word !== text || !isFiller(one)));
    return others.length > 0 ? `(?:${word}|(?<![a-z])(?:${others.join('|')})(?![a-z]))` : word;
  });

/** Who remembers "love your neighbour as yourself" has marked "love thy neighbour as thyself". */
const inAnyAge = (word: string): string[] => inEachAge(word).split('|');

/** The same for what a word's forms begin with: which letters may be others depends on those that follow. */
const beginningsOf = (root: string) =>
  ['', 'e', 'ing'].map((ending) => {
    const whole = inEitherSpelling(root + ending);
    return whole.endsWith(ending) ? whole.slice(0, whole.length - ending.length) : whole;
  });

const SPELLINGS: [either: RegExp, both: string][] = [
  [/(?<=\bholy )(?:spirit|ghost)/g, '(?:spirit|ghost)'],
  [/(?<=[a-z]{2})ou?r(?=$|\W|s|ed|ing|abl|er|ite|y)/g, 'ou?r'],
  [/(?<=[a-z]{2}i)[sz](?=e|ing|ation)/g, '[sz]'],
  [/\bfor ?ever/g, 'for ?ever'],
  [/(?<=[a-z]{3}[aeio])(l|p)\1?(?=ed|ing|er|o[ru])/g, '$1$1?'], // counselled, counselor, traveler, worshiping
  [/(?<=fulfi|enro|insta|ski|wi)ll?(?=$|\W|s|ful|ment)/g, 'll?'],
  [/(?<=dg)e?(?=ment)/g, 'e?'], // judgement
  [/(?<=[a-z]{2}(?:[bpt]|ch))(?:er|re)(?=$|\W|s)/g, '(?:er|re)'], // centre, sceptre
  [/(?<=(?:def|off|lic|pret)en|practi)[cs](?=e|ing|ive)/g, '[cs]'],
  [/(?<=[a-z]{2}[ai]?(?:al|ol))og(?:ue)?(?=$|\W|s)/g, 'og(?:ue)?'], // catalogue
  [/(?<=[a-z]{2})a?e(?=a(?:$|\W|ns?)|ology)/g, 'a?e'], // Judaea, archeology
  [/\bgr[ae]y/g, 'gr[ae]y'],
  [/\bpl(?:ow|ough)/g, 'pl(?:ow|ough)'],
  [/\b(?:jail|gaol)/g, '(?:jail|gaol)'],
  [/\bmou?ld/g, 'mou?ld'],
  [/\b[ei]n(?=quir)/g, '[ei]n'],
  [/\bjewel(?:le)?ry/g, 'jewel(?:le)?ry'],
  [/(?<=[a-z]{2})'?([st])(?=$|\W)/g, "'?$1"], // gods, dont
  [/(?<=\b(?:i|you|we|they))'?(m|re|ve|ll)(?=$|\W)/g, "'?$1"], // im, youre
];

/**
 * Where a typed word may stand: anywhere, as "anger" does in "stranger"; where a word begins, as long as it may still be typed; or only
 * by itself, not in a compound.
 */
const STANDING = { anywhere: '', begun: '(?<![a-z\\d](?=[a-z\\d]))', whole: '(?<![a-z\\d:-])' };
type Standing = keyof typeof STANDING;

/** The same for a single word, which may also stand there in another form: "forgiveness" for "forgive". */
function wordPattern(word: string, standing: Standing = 'begun'): RegExp {
  // Nor is the 10 of "10 commandments" a verse.
  const end = standing === 'whole' && /\d$/.test(word) ? '(?![\\d:])' : '';
  const typed = new RegExp(`${STANDING[standing]}(?:${patternOf(word).source})${end}`);
  if (!/^[a-z]{3,}$/i.test(word)) return typed;
  const plain = word.toLowerCase();
  // A short word is among the letters of many Greek ones.
  const greek = word.length > 3 ? `|${inGreek(plain)}` : '';
  return new RegExp(`${typed.source}|${formsOf(plain, beginningsOf)}${greek}`);
}

const GREEK_LETTERS = new Map(
  `th θ, ph φ, ch χ, ps ψ, a α, b β, c κ, d δ, e [εη], f φ, g γ, i [ιη], j ι, k κ, l λ, m μ, n [νγ], o [οω], p π, q κ, r ρ,
  s σ, t τ, u υ, v β, w ω, x ξ, y υ, z ζ`
    .split(/,\s+/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** What finds a Greek word for one in English letters: "λόγος" for "logos". Its "h" is no letter. */
const inGreek = (word: string): string =>
  word.replace(/[tpc]h|ps|./g, (letter) => GREEK_LETTERS.get(letter) ?? '');

const PHRASE = /^\s*["“”](.+)["“”]\s*$/;
const WORDS_AND_PHRASES = /["“”][^"“”]+["“”]|\S+/g;

/**
 * What holds a query as it was typed, or a single word in any form. If nothing does, what holds all its words, wherever
 * they stand: nobody remembers an old sentence to the letter. If nothing does either, what holds most of them, the best
 * first. In quotation marks it is meant to the letter. `wordsOf` gives a text as it is searched.
 */
export function searchIn<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  areWhole = false,
): One[] {
  const standing = areWhole ? 'whole' : 'begun';
  const asTyped = withTyped(list, query, wordsOf, standing);
  if (asTyped.length > 0 || PHRASE.test(query)) return asTyped;
  const words = wordsOfQuery(query);
  const scattered = words.length > 0 ? withEach(list, words, wordsOf, standing) : [];
  const found = scattered.length > 0 ? scattered : nearlyIn(list, query, wordsOf, areWhole ? 1 : undefined);
  return closestFirst(found, query, wordsOf);
}

const withTyped = <One>(list: One[], query: string, wordsOf: (one: One) => string, standing: Standing) => {
  const typed = wordPattern(query, standing);
  return list.filter((one) => typed.test(wordsOf(one)));
};

function withEach<One>(list: One[], words: string[], wordsOf: (one: One) => string, standing: Standing) {
  const patterns = words.map((word) => wordPattern(word, standing));
  return list.filter((one) => patterns.every((word) => word.test(wordsOf(one))));
}

/** The words of a query that may stand anywhere: none of what is in quotation marks, nor a single one. */
function wordsOfQuery(query: string): string[] {
  const words = query.match(WORDS_AND_PHRASES) ?? [];
  return words.length < 2 || PHRASE.test(query) ? [] : words;
}

/** What has the telling words of a query. Only where nothing has it as it was typed, they may stand anywhere. */
export interface WithAllWords<One> {
  asTyped: One[];
  /** The same, and what has its letters within other words. */
  withLetters: One[];
  /** Has them within a few sentences. */
  near: One[];
  /** Is so long that they may stand in it by chance, as "sin" and "drunk" do in many a chapter. */
  far: One[];
}

export function withAllWords<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  areWhole = false,
): WithAllWords<One> {
  // Few have even the letters, so that the whole list is gone through only once.
  const withLetters = withTyped(list, query, wordsOf, areWhole ? 'whole' : 'anywhere');
  // Nearly all have a single letter, and that is no word yet.
  const isWord = query.trim().length > 1;
  const asTyped = isWord && !areWhole ? withTyped(withLetters, query, wordsOf, 'begun') : withLetters;
  const words = asTyped.length > 0 ? [] : wordsOfQuery(query);
  if (words.length === 0) return { asTyped, withLetters, near: [], far: [] };
  const telling = words.filter(isTelling);
  const wanted = telling.length > 0 ? telling : words;
  // One word alone is no part of another: who asks "what happens when we die" means no soldiers.
  const scattered = withEach(list, wanted, wordsOf, areWhole || wanted.length === 1 ? 'whole' : 'begun');
  const patterns = wanted.map((word) => wordPattern(word, areWhole ? 'whole' : 'begun'));
  const near = new Set(scattered.filter((one) => areNear(patterns, wordsOf(one))));
  const far = scattered.filter((one) => !near.has(one));
  return {
    asTyped,
    withLetters,
    near: closestFirst([...near], query, wordsOf),
    far: closestFirst(far, query, wordsOf),
  };
}

/** So many letters are a few sentences or verses. */
const FEW_SENTENCES = 300;

/** Whether a text has all words within a few sentences. What its first line names, all of it is about. */
function areNear(words: RegExp[], text: string): boolean {
  if (text.length <= FEW_SENTENCES) return true;
  const name = text.slice(0, text.indexOf('\n') + 1);
  const places = words
    .filter((word) => !word.test(name))
    .map((word) => Array.from(text.matchAll(new RegExp(word, 'g')), ({ index }) => index))
    .sort((one, other) => one.length - other.length);
  const [rarest = [], ...others] = places;
  const isAround = (place: number) => (other: number) => Math.abs(other - place) <= FEW_SENTENCES;
  return places.length < 2 || rarest.some((place) => others.every((all) => all.some(isAround(place))));
}

/**
 * Of two words, a text has to have both, and a mere number tells nothing: "ten" of the "ten commandments". What only sounds like a
 * known word may still be meant by it.
 */
const MOST = 0.6;
const WEIGHTS = { unknown: 0.75, number: 0.25, slip: 2 };

/**
 * What holds most of a query in somebody's own work, where no answer is better than a wrong one. `areSpelt` says that its words are
 * no slips for others, though no text has them.
 */
export function withMostWords<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  areSpelt: boolean,
): One[] {
  if (PHRASE.test(query)) return [];
  return closestFirst(
    nearlyIn(list, query, wordsOf, MOST, () => areSpelt, WEIGHTS),
    query,
    wordsOf,
  );
}

/** So many telling words that stand together are no chance. */
const PHRASE_LENGTH = 3;

/**
 * What a longer query names, however much else it says: a text whose first line is called by some of its words, "Methuselah",
 * or one that quotes a few of them, "thirty pieces of silver". `least` says how many words a name needs.
 */
export function withNameOrPhraseOf<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  least: number,
): One[] {
  if (PHRASE.test(query)) return [];
  const telling = tellingWords(query);
  const asked = new Set(telling.map(stem));
  const { about } = withoutOpening(query, () => true);
  const phrases = phrasesIn(about).map((phrase) => patternOf(`"${phrase}"`));
  // There may be thousands of names, and only these few need to be taken apart.
  const mayBeNamed = new RegExp(telling.map((word) => `${word.slice(0, 3)}|${formsOf(word)}`).join('|'));
  const isNamed = (name: string) => {
    if (name.length > query.length || !mayBeNamed.test(name)) return false;
    const all = wordsIn(name);
    const words = all.filter((word) => !isFiller(word));
    return (
      all.length >= least &&
      words.some((word) => !isNumber(word)) &&
      words.every((word) => asked.has(stem(word)))
    );
  };
  return list.filter((one) => {
    const words = wordsOf(one);
    const end = words.indexOf('\n');
    return (end > 0 && isNamed(words.slice(0, end))) || phrases.some((phrase) => phrase.test(words));
  });
}

/** The shortest parts of a text with so many telling words, and the small ones between them; and what is somebody's, in either way. */
function phrasesIn(text: string): string[] {
  const words = asSearched(text).match(/[\p{L}\p{N}']+/gu) ?? [];
  const telling = [...words.keys()].filter((place) => isTelling(words[place] ?? '', place, words));
  const ends = telling.slice(PHRASE_LENGTH - 1);
  const phrases = ends.map((end, at) => words.slice(telling[at], end + 1).join(' '));
  // "God's will" says more than either word.
  const owned = telling.flatMap((place) => {
    const [, owner] = /(.+)'s$/.exec(words[place] ?? '') ?? [];
    const thing = telling.includes(place + 1) && words[place + 1];
    return owner && thing ? [`${owner}'s ${thing}`, `${thing} of ${owner}`] : [];
  });
  return [...phrases, ...owned];
}

/** Words that stand together say more than some that a long text has anyway. */
export function closestFirst<One extends object>(
  found: One[],
  query: string,
  wordsOf: (one: One) => string,
): One[] {
  const words = query.match(WORDS_AND_PHRASES) ?? [];
  const pairs = words.slice(1).map((word, place) => besideEachOther(words[place] ?? '', word));
  const togetherIn = new Map(
    found.map((one) => [one, pairs.filter((pair) => pair.test(wordsOf(one))).length]),
  );
  return found.sort((a, b) => (togetherIn.get(b) ?? 0) - (togetherIn.get(a) ?? 0));
}

/**
 * The words, if any, that the first of what was found has, where that isn't all that was searched: the field has to say so, or every note on
 * God would seem to be one on the armor of God.
 */
export function partFound<One extends object>(
  [first]: One[],
  query: string,
  wordsOf: (one: One) => string,
): string | undefined {
  if (!first || PHRASE.test(query) || wordPattern(query).test(wordsOf(first))) return undefined;
  const words = tellingWords(query, isTelling);
  const held = words.filter((word) => searchIn([first], word, wordsOf).length > 0);
  return held.length < words.length ? held.join(' ') : undefined;
}

/**
 * What a search has found, with that first which is called so, then that whose name begins so, and then that whose name has
 * all the words. What they have in common stays in its order.
 */
export function namedFirst<One>(found: One[], query: string, nameOf: (one: One) => string): One[] {
  const typed = query.replace(/["“”]/g, ' ').trim();
  if (!typed) return found;
  const whole = patternOf(typed);
  const words = typed.split(/\s+/).map((word) => wordPattern(word, 'whole'));
  const distanceOf = (one: One) => {
    const name = asSearched(nameOf(one).trim());
    const match = whole.exec(name);
    if (match?.index === 0) return match[0] === name ? 0 : 1;
    return words.every((word) => word.test(name)) ? 2 : 3;
  };
  const distances = new Map(found.map((one) => [one, distanceOf(one)]));
  return found.toSorted((a, b) => (distances.get(a) ?? 0) - (distances.get(b) ?? 0));
}

const besideEachOther = (word: string, next: string) =>
  new RegExp(`\\b(?:${patternOf(word).source})\\W+(?:${patternOf(next).source})`);

const FOREIGN = /[^\0-\x7f\u2010-\u2027]/;
const MARKS = /\p{Mn}/gu;
