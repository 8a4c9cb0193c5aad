import { grouped } from '../../lib/basics/grouped';
import { nearestWord } from '../../lib/basics/misspelt';
import { onceEach } from '../../lib/basics/once-each';
import { isFiller } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { commonForm, saidInFull } from '../../lib/bible/said-words';
import { wishIn } from '../../lib/bible/text-search';
import type { PlacesToldBy } from '../../lib/bible/told-passage';
import { placesOf } from '../../lib/bible/verse-places';
import { asksOfPast, kindAsked, tellsOfPast } from '../../topics/core/doers';

/** Whoever says a sentence as others do means their verse above all. */
export const SAID_SO = 0.97;
/** How much a small word counts beside one that tells something. */
const SMALL = 0.12;
/** So much of a text and of a phrase has to be the same. */
const ALIKE = 0.62;
/** Or so much of the phrase, and this much of the text: "can god forgive me if i keep messing up". */
const NEARLY_ALL = 0.9;
const PART = 0.38;
/** It has to be more where only one word is the same that tells something: beside others, that may mean anything. */
const ALIKE_IN_ONE = 0.72;
const PART_IN_ONE = 0.5;
/** Who asks for a detail hasn't got it: a phrase with all else tells it, though that is only so much of the phrase. */
const KNOWN_PART = 0.5;
const BY_HISTORY = 0.3;
/** Who asks whether or when Jesus did or felt something means the verse that tells so, though it may tell more. */
const DEED_OF_JESUS = /^\s*(?:(?:when|where|why|how) )?(?:did|was|has) jesus\s/i;
const TOLD = 0.65;
/** Who says what he is or has done, by whatever name, means it too: "Christ is risen". It has to be all, or it may be said of others. */
const SAID_OF_JESUS = /^\s*(?:he|jesus(?: christ)?|christ|the lord)(?=\s+(?:is|has)\s)/i;
const SAID = 0.96;

/** What people call a verse without telling anything of it: "what's the part where …", "who was the guy …". */
const CALLED =
  /^(?:part|bit|story|quote|line|guy|man|woman|lady|boy|girl|person|place|chapter|thing|question|answer|christians?)$/;
const isSmall = (word: string) => isFiller(word) || word === 'not' || CALLED.test(word);

/** What a text has in common with each phrase: how much it weighs, and how many words of it tell something. */
interface Common {
  weights: Float64Array;
  telling: Uint8Array;
}

/** The phrases as they are searched, and what the words in them weigh. */
const weighed = onceEach(({ phrases, sayings, words, spellings }: KnownPassages) => {
  const withWord = new Map(words);
  /** The rarer a word is, the more it tells. */
  const weightOf = (word: string) =>
    Math.log(phrases.length / (withWord.get(word)?.length ?? 1)) * (isSmall(word) ? SMALL : 1);
  function commonWith(text: Iterable<string>): Common {
    const weights = new Float64Array(phrases.length);
    const telling = new Uint8Array(phrases.length);
    for (const word of text) {
      const weight = weightOf(word);
      const tells = isSmall(word) ? 0 : 1;
      for (const phrase of withWord.get(word) ?? []) {
        weights[phrase] = (weights[phrase] ?? 0) + weight;
        telling[phrase] = (telling[phrase] ?? 0) + tells;
      }
    }
    return { weights, telling };
  }
  return {
    withWord,
    weightOf,
    commonWith,
    weigh: (text: Iterable<string>) => [...text].reduce((sum, word) => sum + weightOf(word), 0),
    whole: commonWith(withWord.keys()).weights,
    sayings: new Set(sayings),
    phrasesOf: grouped(phrases.keys(), (phrase) => phrases[phrase] ?? 0),
    spellings: new Map(spellings.map((word) => [word, 0])),
  };
});

/** The words that people say, as they write them. */
export const spellingsIn = (known: KnownPassages): Map<string, number> => weighed(known).spellings;

export interface AskedFor {
  passage: BookPassage;
  /** How much of the text and of what people say is the same, from 0 to 1. */
  alike: number;
  /** Whether that are several words that tell something. */
  isTold: boolean;
  /** Whether what people say is no verse, though many think so. */
  isSaying: boolean;
}

/**
 * The passages that people ask for in such words, the likeliest first. What `isWord` doesn't know by its stem is taken for
 * a slip of the keys, or for another form: "bankrupt".
 */
export function passagesAskedFor(
  text: string,
  known: KnownPassages,
  isWord: (stem: string) => boolean,
): AskedFor[] {
  const { withWord, commonWith, weigh, whole, sayings, spellings } = weighed(known);
  const meant = (word: string) =>
    word.length < 5 || spellings.has(word) || isWord(commonForm(word))
      ? word
      : (nearestWord(word, spellings) ?? word);
  const words = new Set(saidInFull(text).map(meant).map(commonForm));
  const weight = weigh(words);
  const firstName = known.phrases.length - known.names.length;
  // The "red sea" isn't the dead one, and whoever has lost "my son" tells of their own, and not of the parable.
  const mayName = !/\bmy\b/i.test(text);
  const isWhole = (phrase: number) =>
    phrase < firstName ||
    (mayName && known.names[phrase - firstName]?.split(' ').every((word) => words.has(word)));
  // Who looks for strength in hard times isn't told to save for them.
  const wish = wishIn(text);
  const wished = wish && new Set(withWord.get(commonForm(wish)));
  const kind = commonForm(kindAsked(text) ?? '');
  const withKind = new Set(withWord.get(kind));
  const isOfPast = asksOfPast(text);
  const wanted = isOfPast
    ? [...words].filter((word) => !isSmall(word) && word !== kind).length
    : Number.POSITIVE_INFINITY;
  const likeness = new Map<number, Omit<AskedFor, 'passage'>>();
  const { weights, telling } = commonWith(words);
  weights.forEach((common, phrase) => {
    if (common === 0) return;
    const own = whole[phrase] ?? 0;
    const alike = (2 * common) / (own + weight);
    const isTold = (telling[phrase] ?? 0) > 1;
    const [enough, part] = isTold ? [ALIKE, PART] : [ALIKE_IN_ONE, PART_IN_ONE];
    const isWithin = common > own * NEARLY_ALL && common > weight * part;
    const has = (telling[phrase] ?? 0) - Number(withKind.has(phrase));
    const tellsDetail = wanted > 1 && has >= wanted && common > own * KNOWN_PART;
    const passage = known.phrases[phrase] ?? 0;
    if (
      (alike > enough || isWithin || tellsDetail) &&
      alike > (likeness.get(passage)?.alike ?? 0) &&
      isWhole(phrase) &&
      (!wished || wished.has(phrase))
    )
      likeness.set(passage, { alike, isTold, isSaying: sayings.has(phrase) });
  });
  const rankOf = ({ passage, alike }: AskedFor) =>
    alike + (alike > SAID || (isOfPast && tellsOfPast(passage.book)) ? BY_HISTORY : 0);
  return [...likeness]
    .flatMap(([place, how]) => passageAt(known, place).map((passage) => ({ passage, ...how })))
    .sort((a, b) => rankOf(b) - rankOf(a));
}

/** How many phrases have a word, in any form. */
export const timesSaid = (word: string, known: KnownPassages): number =>
  weighed(known).withWord.get(commonForm(word))?.length ?? 0;

export interface PassageLike {
  passage: BookPassage;
  /** From 0 to 1. */
  alike: number;
  /** How much of what people ask for the passage by is so: who wants to see a husband again reads nothing on marriage. */
  part: number;
}

/** The passages that people ask for in words that are at least so much like one of these texts. */
export function passagesLike(texts: string[], known: KnownPassages, least: number): PassageLike[] {
  const likeness = new Map<number, number>();
  for (const [phrase, alike] of texts.flatMap((text) => phrasesLike(text, known)))
    if (alike > Math.max(least, likeness.get(phrase) ?? 0)) likeness.set(phrase, alike);
  const found = grouped(likeness, ([phrase]) => known.phrases[phrase] ?? 0);
  return [...found].flatMap(([place, phrases]) => {
    const alike = Math.max(...phrases.map(([, alike]) => alike));
    const part = phrases.length / (weighed(known).phrasesOf.get(place)?.length ?? 1);
    return passageAt(known, place).map((passage) => ({ passage, alike, part }));
  });
}

/** How much each phrase is like a text, if they have any telling word in common. */
function phrasesLike(text: string, known: KnownPassages): [phrase: number, alike: number][] {
  const { withWord, weightOf, weigh, whole } = weighed(known);
  const words = new Set(saidInFull(text).map(commonForm));
  const weight = weigh(words);
  const common = new Map<number, number>();
  // A small word stands in thousands of phrases, and says nothing of any.
  for (const word of [...words].filter((one) => !isSmall(one)))
    for (const phrase of withWord.get(word) ?? [])
      common.set(phrase, (common.get(phrase) ?? 0) + weightOf(word));
  return [...common].map(([phrase, own]) => [phrase, own / Math.sqrt((whole[phrase] ?? 0) * weight)]);
}

/** The passages that people ask for by a word above all: "honour" is that of one's parents. */
export function passagesKnownBy(word: string, known: KnownPassages): BookPassage[] {
  const { withWord, whole } = weighed(known);
  const parts = new Map<number, number>();
  for (const phrase of withWord.get(commonForm(word)) ?? []) {
    const place = known.phrases[phrase] ?? 0;
    parts.set(place, (parts.get(place) ?? 0) + 1 / (whole[phrase] || 1));
  }
  // Of a long story, a word is a smaller part.
  return [...parts]
    .flatMap(([place, part]) => passageAt(known, place).map((passage) => ({ passage, part })))
    .sort((a, b) => b.part / versesIn(b.passage) - a.part / versesIn(a.passage))
    .map(({ passage }) => passage);
}

const versesIn = ({ v, v2 }: BookPassage) => Math.max(1, (v2 ?? 0) - (v ?? 0) + 1);

const passageAt = ({ passages }: KnownPassages, place: number) =>
  readPassages(passages[place]?.[0] ?? '').slice(0, 1);

/** The whole story, where the verses that are found in such words have its beginning. */
export function storyFrom(passage: BookPassage, text: string, known: KnownPassages): BookPassage {
  const { weights } = weighed(known).commonWith(new Set(saidInFull(text).map(commonForm)));
  const firstName = known.phrases.length - known.names.length;
  const isSingle = passage.v2 === null && !passage.c2;
  const [start, end] = placesOf(passage);
  let [story, most] = ['', 0];
  weights.forEach((weight, phrase) => {
    const common = weight + (isSingle && phrase >= firstName ? 1 : 0);
    if (common <= most) return;
    const [ref = '', first = -1] = known.passages[known.phrases[phrase] ?? -1] ?? [];
    if (first >= start && first <= end && ref.includes('-')) [story, most] = [ref, common];
  });
  return readPassages(story)[0] ?? passage;
}

/** Where the verses stand that any phrase with a word tells of. */
export const placesToldBy =
  (known: KnownPassages): PlacesToldBy =>
  (word) =>
    (weighed(known).withWord.get(word) ?? []).map(
      (phrase) => known.passages[known.phrases[phrase] ?? 0]?.[1] ?? 0,
    );

/** The passage that tells what is asked or said of Jesus: "did jesus ever get angry", "he is risen". */
export function passageToldOfJesus(text: string, known: KnownPassages): BookPassage | undefined {
  const isSaid = SAID_OF_JESUS.test(text);
  if (!isSaid && !DEED_OF_JESUS.test(text)) return undefined;
  const { withWord, commonWith, weigh, whole } = weighed(known);
  const words = new Set(saidInFull(text.replace(SAID_OF_JESUS, 'jesus')).map(commonForm));
  const telling = [...words].filter((word) => !isSmall(word)).map((word) => new Set(withWord.get(word)));
  if (telling.length < 2) return undefined;
  const weight = weigh(words);
  const { weights } = commonWith(words);
  const likeness = (phrase: number) => (2 * (weights[phrase] ?? 0)) / ((whole[phrase] ?? 0) + weight);
  const [best] = [...(telling[0] ?? [])]
    .filter((phrase) => telling.every((phrases) => phrases.has(phrase)))
    .sort((a, b) => likeness(b) - likeness(a));
  return best !== undefined && likeness(best) > (isSaid ? SAID : TOLD)
    ? passageAt(known, known.phrases[best] ?? 0)[0]
    : undefined;
}
