import { onceEach } from '../../lib/basics/once-each';
import { asSearched, patternOf, searchIn } from '../../lib/basics/searched';
import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import {
  asTyped,
  asWrittenToday,
  parseStrongsId,
  soundOf,
  soundsTyped,
  strongsMeant,
} from '../../lib/bible/lexicon';
import { type LexiconWords, NO_LEXICON_WORDS, wordsSpelt } from '../../lib/bible/lexicon-words';
import { nearlyIn } from '../../lib/bible/nearly';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, passagesSought, readPassages } from '../../lib/bible/references';
import { stem } from '../../lib/bible/stem';
import { asInText, isQuestion } from '../../lib/bible/text-search';
import { inEnglish } from '../../topics/core/spanish';
import { strongsIds } from '../core/resource';
import type { Dictionary, WordStudyEntry, WordStudyWord } from '../dictionary';
import type { LanguageFilter, ViewState } from './view-state';

export function entryById({ entries }: Dictionary, id: string | null): WordStudyEntry | undefined {
  return entries.find((entry) => entry.id === id);
}

/** The entries that an entry points to, in its order. A name that is no headword is dropped. */
export function relatedEntries({ entries }: Dictionary, { seealso }: WordStudyEntry): WordStudyEntry[] {
  return seealso.flatMap((name) => entries.find(({ headword }) => headword === name) ?? []);
}

/** Whether a text is a word's number: of an expression either of its two, or both as they are written. */
export function hasNumber(word: WordStudyWord, text: string): boolean {
  return word.strong === text || strongsIds(word).includes(text);
}

/** The numbers that a text may name, and the text itself, as that of an expression is written. */
const numbersIn = (q: string) => [...strongsMeant(q).map(({ id }) => id), q.toUpperCase()];

export function initialOf({ headword }: WordStudyEntry): string {
  return headword.charAt(0).toUpperCase();
}

/** The entries that have a word of a language. Its number tells, so that Aramaic counts as Hebrew. */
export function inLanguage({ entries }: Dictionary, lang: LanguageFilter): WordStudyEntry[] {
  if (lang === 'all') return entries;
  const letter = lang === 'he' ? 'H' : 'G';
  return entries.filter(({ words }) => words.some(({ strong }) => strong.startsWith(letter)));
}

export function countIn(entries: WordStudyEntry[], category: string): number {
  return entries.filter(({ cat }) => cat === category).length;
}

/** What a text may mean: the user's notes may have the Spanish word itself. */
const readingsOf = (q: string) => [...new Set([inEnglish(q, () => true), q])];

/** What a list shows, by headword. */
export interface Listed {
  /** All, or those that are about what is searched, the ones that are called so first: for "gracia", GRACE. */
  entries: WordStudyEntry[];
  /** Those that only speak of it. */
  mentioning: WordStudyEntry[];
}

export function currentList(
  dictionary: Dictionary,
  { lang, cat, letter, q }: ViewState,
  noteOn: (id: string) => string,
  lexicon = NO_LEXICON_WORDS,
): Listed {
  const entries = inLanguage(dictionary, lang)
    .filter((entry) => !cat || entry.cat === cat)
    .filter((entry) => !letter || initialOf(entry) === letter);
  if (!q) return { entries: entries.toSorted(byHeadword), mentioning: [] };
  const about = entriesAbout(entries, q);
  const named = new Set([
    ...(about.length > 0 ? about : namedWithin(entries, q)),
    ...entries.filter(isNamedBy(q, lexicon)),
  ]);
  const mentioned = readingsOf(q).flatMap((text) => entriesWith(entries, text, noteOn, lexicon));
  const listed = [...new Set([...named, ...mentioned])].sort(byHeadword);
  const called = new Set(readingsOf(q).flatMap((text) => entriesCalled(listed, text)));
  const explaining = new Set(readingsOf(q).flatMap((text) => listed.filter(explains(text))));
  const groups = [explaining, named, called];
  const groupOf = (entry: WordStudyEntry) => groups.findIndex((group) => group.has(entry));
  return {
    entries: listed.filter((entry) => groupOf(entry) >= 0).sort((a, b) => groupOf(a) - groupOf(b)),
    mentioning: listed.filter((entry) => groupOf(entry) < 0),
  };
}

/**
 * Makes the test whether an entry explains an expression: it has that to the letter, and its title begins with one of the words.
 * Coming of the Lord does so for "second coming", of which Second Death has only the word that tells more.
 */
function explains(text: string): (entry: WordStudyEntry) => boolean {
  const expression = text.replace(/^(?:the|an?) /, '');
  const [words, pattern] = [wordsIn(expression), patternOf(asInText(expression))];
  return (entry) =>
    words.length > 1 &&
    words.includes(wordsIn(entry.headword)[0] ?? '') &&
    pattern.test(searchedText(entry, ''));
}

const byHeadword = (a: WordStudyEntry, b: WordStudyEntry) => a.headword.localeCompare(b.headword);

/** The entries that treat what a text says, by their title or their word. Others only happen to mention it, or sound like it. */
export function entriesAbout(entries: WordStudyEntry[], q: string): WordStudyEntry[] {
  const isSaid = (word: string) => entries.some((entry) => stemsOfEntry(entry).includes(stemsOf(word)));
  const titled = readingsOf(q).flatMap((text) =>
    nearlyIn(entries.map(titleOf), text, ({ title }) => title, 1, isSaid),
  );
  const treating = new Set(titled.map(({ entry }) => entry));
  const [typed, numbers] = [wordIn(q), numbersIn(q)];
  const isWord = (word: WordStudyWord) =>
    numbers.some((number) => hasNumber(word, number)) ||
    [word.translit, asTyped(word.translit), asWrittenToday(word.translit)].includes(typed);
  return entries.filter((entry) => treating.has(entry) || entry.words.some(isWord));
}

/** The word that somebody asks for: "what does hesed mean". */
const wordIn = (q: string) => tellingWords(q).join(' ');

/** A name that more of the entries speak of tells nothing beside other words: "what does God say about hate". */
const COMMON = 0.1;

/** The entries whose names stand among a question's words: Disciple for "who were the twelve disciples". */
function namedWithin(entries: WordStudyEntry[], q: string): WordStudyEntry[] {
  if (!isQuestion(q)) return [];
  const asked = stemsOf(q);
  return entries.filter((entry) =>
    namesOf(entry).some((name) => {
      const isIn = (one: WordStudyEntry) => stemsOfEntry(one).includes(name);
      return asked.includes(name) && entries.filter(isIn).length < entries.length * COMMON;
    }),
  );
}

/** The words of a text without their forms, each between blanks. "In-laws" are one. */
const stemsOf = (text: string) => ` ${(text.toLowerCase().match(/[a-z'-]+/g) ?? []).map(stem).join(' ')} `;

const stemsOfEntry = onceEach(({ headword, meaning, study, apostolic }: WordStudyEntry) =>
  stemsOf([headword, meaning, study, apostolic].join(' ')),
);

const namesOf = onceEach(({ headword }: WordStudyEntry) =>
  headword
    .split(' / ')
    .filter((name) => !wordsIn(name).every(isFiller))
    .map(stemsOf),
);

const titleOf = onceEach((entry: WordStudyEntry) => ({ entry, title: entry.headword }));

const entriesCalled = (entries: WordStudyEntry[], q: string): WordStudyEntry[] =>
  searchIn(
    entries.map((entry) => ({ entry, name: asSearched(asInText(entry.headword)) })),
    asInText(q),
    ({ name }) => name,
  ).map(({ entry }) => entry);

/** Those that a text names by a word, its number or a verse, and those that have the text; or else what comes near it. */
function entriesWith(
  entries: WordStudyEntry[],
  q: string,
  noteOn: (id: string) => string,
  lexicon: LexiconWords,
): WordStudyEntry[] {
  const textOf = (entry: WordStudyEntry) => searchedText(entry, noteOn(entry.id));
  const passages = passagesSought(q);
  const isNamed = isNamedBy(q, lexicon);
  const named = new Set(entries.filter((entry) => isNamed(entry) || cites(entry, passages)));
  // An entry that only happens to have one of several words answers nothing.
  if (named.size === 0 && passages.length === 0) {
    // A word of the lexicon is no slip for one that the entries have.
    const isForeign = wordsMeant(q, lexicon).length > 0;
    const asked = beginning(wordIn(q));
    if (isForeign && !entries.some((entry) => asked.test(textOf(entry)))) return [];
    const found = searchIn(entries, asInText(q), textOf, true);
    const isSaid = found.some((entry) => patternOf(asInText(q)).test(textOf(entry)));
    return isQuestion(q) && !isSaid ? answering(found, q) : found;
  }
  const begun = beginning(q);
  return entries.filter((entry) => named.has(entry) || begun.test(textOf(entry)));
}

/** What finds a text where a word begins with it. */
const beginning = (q: string) => new RegExp(`(?<![a-z])(?:${patternOf(asInText(q)).source})(?!\\d)`);

/** Of the entries that have what a question asks about, those that are explained by it, if there are any. */
function answering(entries: WordStudyEntry[], q: string): WordStudyEntry[] {
  const explained = nearlyIn(entries.map(explanationOf), q, ({ text }) => text, 1);
  return explained.length > 0 ? explained.map(({ entry }) => entry) : entries;
}

const explanationOf = onceEach((entry: WordStudyEntry) => ({
  entry,
  text: `${entry.headword}\n${entry.meaning}`,
}));

function searchedText(entry: WordStudyEntry, note: string): string {
  const { headword, cat, meaning, study, apostolic, words, refs, media = [] } = entry;
  const texts = [
    ...[headword, cat, meaning, study, apostolic, note],
    ...words.flatMap(({ translit }) => [translit, asTyped(translit)]),
    ...refs,
    ...media.flatMap(({ title = '', caption = '' }) => [title, caption]),
  ];
  return asSearched(asInText(texts.join('\n')));
}

/**
 * Makes the test whether an entry has the typed word, also in another spelling: "hesed" for "chesed". A number counts only
 * whole: G11 isn't the beginning of G1100. Where the lexicon has a word of these very letters, none that only sounds like it is
 * meant: "selah" is no "sela".
 */
function isNamedBy(q: string, lexicon: LexiconWords): (entry: WordStudyEntry) => boolean {
  const numbers = numbersIn(q);
  const typed = [...new Set([q, wordIn(q)])];
  const meant = wordsMeant(q, lexicon);
  const heard = {
    G: typed.flatMap((one) => soundsTyped(one, 'G')),
    H: typed.flatMap((one) => soundsTyped(one, 'H')),
  };
  return ({ words }) =>
    words.some((word) => {
      if (meant.length > 0) return meant.some(({ id }) => hasNumber(word, id));
      const { language, sound } = heardAs(word);
      return numbers.some((number) => hasNumber(word, number)) || heard[language].includes(sound);
    });
}

/** The Greek and Hebrew words that somebody asks for by their very letters. */
const wordsMeant = (q: string, lexicon: LexiconWords) =>
  wordsSpelt(wordIn(q), lexicon).filter(({ isExact }) => isExact);

const heardAs = onceEach((word: WordStudyWord) => {
  const language = parseStrongsId(strongsIds(word)[0] ?? '')?.language ?? 'G';
  return { language, sound: soundOf(word.translit, language) };
});

/** Whether an entry has one of the typed passages among its references: "Gen. 1:1" for "Genesis 1". */
const cites = (entry: WordStudyEntry, typed: BookPassage[]): boolean =>
  typed.length > 0 &&
  passagesOf(entry).some((one) => typed.some((other) => other.book === one.book && overlap(one, other)));

const passagesOf = onceEach(({ refs }: WordStudyEntry) => refs.flatMap(readPassages));
