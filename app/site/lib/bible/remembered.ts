import type { Book } from './books';
import { createLoader, fetchDataFile } from './data-file';
import { hasOtherSense, inBiblesWords, isEveryday } from './everyday-words';
import { isFiller, wordsIn } from './filler';
import { type LexiconWord, type LexiconWords, wordsSpelt } from './lexicon-words';
import { END_OF_VERSE, isWord, numbered, vocabulary, vocabularySize, writtenAs } from './numbered-text';
import { withoutOpening } from './opening';
import { isKnownWord, respellIn } from './respell';
import { writtenOut } from './short-words';
import { asMeantByEar, smallWordsLike } from './sound-alikes';
import { inFull, inOldWords, spellingsOf } from './spellings';
import { stem } from './stem';
import { asInText, isQuestion, wishIn } from './text-search';
import type { VerseRow } from './verse-text';

/** What helps to find a verse that is remembered in other words. */
export interface MemoryAids {
  /**
   * The data file `/strongs/meanings.js`: by the stem of an English word, the Strong's numbers of the words that mean it,
   * with blanks between them. So who remembers "anxious" finds "careful".
   */
  meanings: Record<string, string>;
  /** The data file `/sermon/renown.js`: a digit for each verse of the Bible, the higher the more others lead to it. */
  renown: string;
  /** Words that are no slips, though the text hasn't got them: "Lilith" isn't meant to be "lieth". */
  spellings?: Map<string, number>;
  /** With these, a Greek or Hebrew word in English letters finds the verses that have it, and is no slip for another. */
  lexicon?: LexiconWords;
}

const loadMeanings = createLoader<void, MemoryAids['meanings']>(() =>
  fetchDataFile('/strongs/meanings.js', 'MEANINGS'),
);
const loadRenown = createLoader<void, string>(() => fetchDataFile('/sermon/renown.js', 'RENOWN'));

/**
 * Without a file that can't be had, the search goes by the words of the text alone, and the next one asks for it again.
 */
export async function loadMemoryAids(): Promise<MemoryAids> {
  const [meanings, renown] = await Promise.all([
    loadMeanings().catch(() => ({})),
    loadRenown().catch(() => ''),
  ]);
  return { meanings, renown };
}

/** How much it counts, beside a word of the text, that one only has its meaning, or that it is a small one. */
const BY_MEANING = 0.85;
const SMALL = 0.8;
/** How much more a verse counts for each digit of its renown, and how much less for each of its words and their numbers. */
const PER_DIGIT = 0.1;
const PER_WORD = 0.004;
/** How much more it counts when it has the words in the order in which they are remembered, and close together. */
const IN_ORDER = 1;
/** What a word gains by standing beside the next, however small it is, and what each one costs that stands between them. */
const BESIDE = 1;
const GAP = 1;
/** Whatever has more of a query, but for what is lost in adding, has its very words. */
const WHOLE = 0.999;
/** So many of the likeliest verses are looked at for the order of their words. */
const MOST_ORDERED = 400;
/** Whatever is this much worse than the best isn't meant. */
const NEAR_BEST = 0.55;
/** A verse has at least so much of the query. */
const ENOUGH = 0.38;
const MOST_VERSES = 100;
/** Where a verse asks nearly the same, "What must I do to be saved?", one with less in common only shares a word: "Save a pot of oil." */
const ASKS_THE_SAME = 0.7;
const ASKS_ALIKE = 0.6;

export interface FoundVerse {
  book: Book;
  row: VerseRow;
  /** Its place among all the Bible's verses. */
  id: number;
  /** How much of the query it has, from 0 to 1. */
  likeness: number;
  /** How much of it stands together there, in its order, from 0 to 1. */
  nearness: number;
  /** Whether it has the very words, in whatever form. */
  isQuoted: boolean;
}

export interface RememberedVerse extends FoundVerse {
  /** By their numbers, each followed by that of its Strong's number. */
  words: Uint16Array;
}

/** The verses that have one of a query's telling words at least, and how much each of them tells. */
export interface WordSearch {
  /** In the Bible's order. */
  verses: Candidate[];
  wanted: Wanted[];
  /** By the places in `wanted`. */
  weights: Weight[];
  /** Those places in the query's order. */
  sequence: number[];
  bits: WordBits;
  /** Whether it is a question, and may be one of the text's. */
  asks: boolean;
}

/** `rowsOf` gives a book's verses, if they are there. */
export function searchWords(
  query: string,
  books: Book[],
  rowsOf: (id: string) => VerseRow[] | undefined,
  aids: MemoryAids,
): WordSearch {
  const { meanings } = aids;
  const texts = books.map((book) => ({ book, rows: rowsOf(book.id) ?? [] }));
  // All words have their numbers before they are looked for.
  for (const { rows } of texts) numbered(rows);
  const { wanted, sequence, asks } = wantedBy(query, aids);
  const bits = bitsOf(wanted, meanings);
  const times = { own: wanted.map(() => 0), meant: wanted.map(() => 0) };
  const verses: Candidate[] = [];
  for (const { book, rows } of texts) addCandidates(verses, book, rows, bits, times);
  const rarity = (count = 0) => Math.log(TOTAL / (count + 1));
  const weights = wanted.map(({ isSmall }, place): Weight => {
    const own = rarity(times.own[place]) * (isSmall ? SMALL : 1);
    const meant = Math.min(own, rarity(times.meant[place])) * BY_MEANING;
    const isThere = Boolean(times.own[place] || times.meant[place]);
    return { own, meant, most: times.own[place] || !times.meant[place] ? own : meant, isThere };
  });
  return { verses, wanted, weights, sequence, bits, asks };
}

/**
 * The verses that somebody may mean who remembers one nearly right, or in the words of today; the likeliest first. Each
 * word counts by how rare it is.
 */
export const rememberedVerses = (
  query: string,
  books: Book[],
  rowsOf: (id: string) => VerseRow[] | undefined,
  aids: MemoryAids,
): RememberedVerse[] => likeliest(searchWords(query, books, rowsOf, aids), aids);

export function likeliest(
  { verses, weights, sequence, bits, asks }: WordSearch,
  { renown }: MemoryAids,
): RememberedVerse[] {
  const whole = weights.reduce((sum, { most }) => sum + most, 0);
  const scores = new Float64Array(verses.length);
  const likenessOf = ({ own, meant }: Candidate) => {
    let sum = 0;
    for (let place = 0; place < weights.length; place++) {
      if (own & (1 << place)) sum += weights[place]?.own ?? 0;
      else if (meant & (1 << place)) sum += weights[place]?.meant ?? 0;
    }
    return sum;
  };
  const worthOf = ({ book, index, start, end }: Candidate) =>
    (1 + PER_DIGIT * (Number(renown[book.offset + index]) || 0)) / (1 + PER_WORD * (end - start));
  for (let at = 0; at < verses.length; at++) {
    const verse = verses[at];
    if (verse) scores[at] = likenessOf(verse) * worthOf(verse);
  }
  // Of many thousands, only the likeliest are sorted.
  const least = scores.length > MOST_ORDERED ? (scores.toSorted().at(-MOST_ORDERED) ?? 0) : 0;
  const scored = verses
    .filter((_, at) => (scores[at] ?? 0) >= least)
    .map((verse) => {
      const [sum, worth] = [likenessOf(verse), worthOf(verse)];
      const id = verse.book.offset + verse.index;
      const words = verse.text.subarray(verse.start, verse.end);
      return { ...verse, words, id, worth, likeness: sum / whole, score: sum * worth };
    })
    .sort((a, b) => b.score - a.score);
  const sentence = sequence.reduce((sum, place) => sum + (weights[place]?.most ?? 0) + BESIDE, 0);
  const ordered = scored.slice(0, MOST_ORDERED).map(({ book, row, id, worth, likeness, score, words }) => {
    const together = orderIn(words, sequence, bits, weights);
    const nearness = together / sentence;
    const isQuoted = nearness > WHOLE;
    return { book, row, id, words, likeness, nearness, isQuoted, score: score + IN_ORDER * together * worth };
  });
  const best = ordered.reduce((most, { score }) => Math.max(most, score), 0);
  const isAskedThere =
    asks && ordered.some(({ nearness, row }) => nearness > ASKS_THE_SAME && row[2].join('').includes('?'));
  const together = isAskedThere ? ASKS_ALIKE : 0;
  return ordered
    .filter(({ score, likeness }) => score > best * NEAR_BEST && likeness > ENOUGH)
    .filter(({ nearness }) => nearness >= together)
    .sort((a, b) => b.score - a.score)
    .slice(0, MOST_VERSES);
}

/** A small word that so few verses have tells something, too: "I shall not want". */
const RARE = 4;

/**
 * The words by which a search has found some verses, as these have them: "shepherd" for "shepard", "wept" for "weeping", "love" for
 * "agape"; and for "anxious", which no verse has, what means it.
 */
export function wordsFoundIn(verses: RememberedVerse[], { wanted, weights, bits }: WordSearch): string[] {
  const tells = ({ isSmall, stems }: Wanted, place: number) =>
    isSmall ? (weights[place]?.own ?? 0) > RARE : !stems.includes('not');
  const telling = wanted.reduce((all, word, place) => (tells(word, place) ? all | (1 << place) : all), 0);
  const absent = weights.reduce((all, { own, most }, place) => (most < own ? all | (1 << place) : all), 0);
  const found = new Set<string>();
  for (const { words } of verses) {
    for (const [at, word] of words.entries()) {
      if (!(((bits.own[word] ?? 0) | ((bits.meant[word] ?? 0) & absent)) & telling)) continue;
      // A Strong's number follows its word.
      const rendering = isWord(word) ? '' : writtenAs(words[at - 1] ?? END_OF_VERSE);
      if (!isFiller(rendering)) found.add(rendering || writtenAs(word));
    }
  }
  return [...found];
}

/**
 * How much of the query stands together in a verse, as the sum of the weights: the best of all ways to lay some of its
 * words beside some of the verse's, both in their order.
 */
function orderIn(verse: Uint16Array, sequence: number[], bits: WordBits, weights: Weight[]): number {
  let most = 0;
  // By the place in the query, the best way that ends there, with the verse's words so far.
  let before = new Float64Array(sequence.length + 1);
  let next = new Float64Array(sequence.length + 1);
  for (let at = 0; at < verse.length; at++) {
    const word = verse[at] ?? 0;
    if (!isWord(word)) continue;
    let [own, meant] = [bits.own[word] ?? 0, bits.meant[word] ?? 0];
    // Its Strong's number follows, by which it may mean others.
    for (let number = verse[at + 1]; number && !isWord(number); number = verse[++at + 1]) {
      own |= bits.own[number] ?? 0;
      meant |= bits.meant[number] ?? 0;
    }
    for (let index = 0; index < sequence.length; index++) {
      const place = sequence[index] ?? 0;
      const weight = weights[place];
      const worth = (own >> place) & 1 ? weight?.own : (meant >> place) & 1 ? weight?.meant : undefined;
      const together = worth === undefined ? 0 : (before[index] ?? 0) + worth + BESIDE;
      const apart = Math.max(before[index + 1] ?? 0, next[index] ?? 0) - GAP;
      const value = Math.max(together, apart, 0);
      next[index + 1] = value;
      if (value > most) most = value;
    }
    [before, next] = [next, before];
  }
  return most;
}

/** The Bible's verses. */
const TOTAL = 31_102;

/** A word of a query. */
interface Wanted {
  /** Of all that the text may have for it. */
  stems: string[];
  isSmall: boolean;
  /** The stems of what it may be written for: "know" for "no". */
  heardFor?: string[];
}

/** How much a word counts where a verse has it, where it only means it, and at most. */
interface Weight {
  own: number;
  meant: number;
  most: number;
  /** Whether any verse has it, or means it. */
  isThere: boolean;
}

/** So many have a bit of their own in a number. */
const MOST_WORDS = 31;

/** The different words of a query, and by their places among these, all its words in their order. */
function wantedBy(query: string, aids: MemoryAids): Pick<WordSearch, 'wanted' | 'sequence' | 'asks'> {
  const { meanings, spellings } = aids;
  const words = new Map<string, Wanted>();
  const order: string[] = [];
  const { about } = withoutOpening(writtenOut(query), (word) => isKnownWord(word, meanings));
  // Who is "brokenhearted" today, often had "a broken heart".
  const text = asMeantByEar(inFull(asInText(about))).replace(/(?<=[a-z]{4})hearted\b/g, ' heart');
  const respell = respellIn(text, meanings, spellings);
  for (const [typed] of text.matchAll(/[\p{L}\p{N}']+/gu)) {
    const numbers = numbersOf(typed, aids);
    if (numbers.length > 0) {
      order.push(typed);
      words.set(typed, { stems: numbers, isSmall: false });
      continue;
    }
    const word = isEveryday(typed) ? typed : respell(typed);
    const inText = inOldWords(word).split('|').flatMap(spellingsOf);
    // Of "for ever", the second word tells more.
    const stems = inText.map((spelling) => stem(spelling.split(' ').at(-1) ?? ''));
    order.push(stem(word));
    words.set(stem(word), {
      stems: hasOtherSense(word) ? inBiblesWords(stem(word)) : [stem(word), ...stems],
      isSmall: isFiller(word) || isFiller(word.replace(/^(?:an)?others?$/, 'them')),
      heardFor: isFiller(word) ? smallWordsLike(word).map(stem) : [],
    });
  }
  const known = [...words.keys()].slice(0, MOST_WORDS);
  return {
    wanted: [...words.values()].slice(0, MOST_WORDS),
    sequence: order.map((one) => known.indexOf(one)).filter((place) => place >= 0),
    asks: isQuestion(about) && !wishIn(about),
  };
}

/** The Strong's numbers of the Greek and Hebrew words that a query has in English letters: "ruach", "agape". */
export const originalsIn = (query: string, aids: MemoryAids): string[] =>
  wordsIn(query).flatMap((word) => numbersOf(word, aids));

/** Of shorter words, too many are a slip for an English one. */
const SHORTEST_ORIGINAL = 4;

function numbersOf(word: string, { meanings, lexicon }: MemoryAids): string[] {
  if (!lexicon || word.length < SHORTEST_ORIGINAL || isEveryday(word) || isKnownWord(word, meanings))
    return [];
  const alike = wordsSpelt(word, lexicon);
  const exact = alike.filter(({ isExact }) => isExact);
  // "Rooach" and "kadosh" are written by ear. What sounds Greek is mostly English.
  const isHeard = ({ id, isCommon }: LexiconWord) => isCommon && id.startsWith('H');
  const heard = word.length > SHORTEST_ORIGINAL ? alike.filter(isHeard) : [];
  return (exact.length > 0 ? exact : heard).map(({ id }) => id);
}

/**
 * A verse with some of the words: `own` has the bits of those that it has, and `meant` of those that it means as well. There
 * may be most of the Bible's, so none has a copy of anything.
 */
interface Candidate {
  book: Book;
  row: VerseRow;
  index: number;
  /** The book's words by their numbers, and where the verse's stand among them. */
  text: Uint16Array;
  start: number;
  end: number;
  own: number;
  meant: number;
}

/** Adds a book's verses that have one of the telling words at least, and to `times` how many have each word. */
function addCandidates(
  found: Candidate[],
  book: Book,
  rows: VerseRow[],
  { own, meant, telling }: WordBits,
  times: Record<'own' | 'meant', number[]>,
): void {
  const text = numbered(rows);
  let [index, start, ownBits, meantBits] = [0, 0, 0, 0];
  for (let at = 0; at < text.length; at++) {
    const word = text[at] ?? 0;
    ownBits |= own[word] ?? 0;
    meantBits |= meant[word] ?? 0;
    if (word !== END_OF_VERSE) continue;
    meantBits |= ownBits;
    count(ownBits, times.own);
    count(meantBits, times.meant);
    const row = rows[index];
    if (row && meantBits & telling)
      found.push({ book, row, index, text, start, end: at, own: ownBits, meant: meantBits });
    index++;
    start = at + 1;
    ownBits = meantBits = 0;
  }
}

function count(bits: number, times: number[]): void {
  for (let place = 0; bits >>> place; place++)
    if (bits & (1 << place)) times[place] = (times[place] ?? 0) + 1;
}

/** By a word's number, the bits of those in the query that it is, or that it means. */
interface WordBits {
  own: Int32Array;
  meant: Int32Array;
  /** The bits of all words but the small ones, unless there are no others. */
  telling: number;
}

function bitsOf(wanted: Wanted[], meanings: MemoryAids['meanings']): WordBits {
  const [own, meant] = [new Int32Array(vocabularySize()), new Int32Array(vocabularySize())];
  const mark = (bits: Int32Array, words: string[], word: number) => {
    for (const place of words.flatMap((one) => vocabulary.get(one) ?? []))
      bits[place] = (bits[place] ?? 0) | (1 << word);
  };
  for (const [word, { stems, isSmall, heardFor = [] }] of wanted.entries()) {
    mark(own, stems, word);
    mark(meant, heardFor, word);
    // A word alone says too little of what is meant.
    const [first = ''] = stems;
    const others = [...(meanings[first]?.split(' ') ?? []), ...inBiblesWords(first)];
    if (!isSmall && wanted.length > 1) mark(meant, others, word);
  }
  const telling = wanted.reduce((all, { isSmall }, word) => (isSmall ? all : all | (1 << word)), 0);
  return { own, meant, telling: telling || -1 };
}
