import { nearestWord } from '../basics/misspelt';
import { whenNeeded } from '../basics/when-needed';
import { findBook, findTitledBook, isEverydayWord } from './book-names';
import type { Book } from './books';
import { isFiller, tellingWords, wordsIn } from './filler';
import { BIRTHS, DEATHS, OTHERS, PARABLES, SAYINGS, SUPERLATIVES } from './passage-names';
import { type BookPassage, citedIn, firstReference, passagesOf, readPassages } from './references';
import { inOneSpelling } from './spellings';
import { asWritten } from './spoken';
import { stem } from './stem';

/** Of three letters too many words are made by one slip. */
const LONG_ENOUGH = 4;

/** What a name tells, whether or not it says that this is a story, or one about Jesus. */
function key(words: string[]): string {
  const name = words.filter((word) => !/^(?:parables?|story|stories|readings?|people|account)$/.test(word));
  const bare = name.filter((word) => word !== 'jesus');
  return (bare.length > 1 ? bare : name).map((word) => stem(inOneSpelling(word))).join(' ');
}

/** Each name of a table, and where it stands. */
const namesIn = (table: string) =>
  table.split('\n').flatMap((line) => {
    const [names = '', ref = ''] = line.split(': ');
    return ref ? names.split(', ').map((name) => ({ name, ref })) : [];
  });

const passagesIn = (table: string) =>
  new Map(namesIn(table).map(({ name, ref }) => [key(tellingWords(name)), ref]));

const named = whenNeeded(() => {
  const others = passagesIn(OTHERS + SUPERLATIVES);
  const addAsked = (asked: string[], ref: string) => {
    for (const one of asked) if (!others.has(one)) others.set(one, ref);
  };
  const [DIE, KILL, BURY, BORN, BIRTH] = ['die', 'kill', 'bury', 'born', 'birth'].map(stem);
  // "How did Samson die", "death of Samson", "who killed Abel", "where was Moses buried"; but not "who did Samson kill".
  for (const [name, ref] of passagesIn(DEATHS))
    addAsked([`${name} ${DIE}`, `${DIE} ${name}`, `${KILL} ${name}`, `${name} ${BURY}`], ref);
  // "When was Isaac born", "birth of Isaac", "Isaac's birth"
  for (const [name, ref] of passagesIn(BIRTHS))
    addAsked([`${name} ${BORN}`, `${BIRTH} ${name}`, `${name} ${BIRTH}`], ref);
  return { parables: passagesIn(PARABLES), others };
});

/** The words of each story's names, by where it stands. */
const stories = whenNeeded(() => {
  const names = new Map<string, string[][]>();
  for (const [name, ref] of passagesIn(PARABLES + OTHERS))
    names.set(ref, [...(names.get(ref) ?? []), name.split(' ')]);
  return [...names].map(([ref, all]) => ({ ref, names: all, words: new Set(all.flat()) }));
});

/** The story of which a text says one name together with other words of its names: "Elijah and the chariot of fire". */
function storyWith(name: string): string | undefined {
  const said = new Set(name.split(' '));
  const isSaid = (one: string[]) => one.length > 1 && one.every((word) => said.has(word));
  return stories().find(
    ({ names, words }) => [...said].every((word) => words.has(word)) && names.some(isSaid),
  )?.ref;
}

const wholeWords = (text: string) => ` ${wordsIn(text).map(stem).join(' ')} `;
const sayings = whenNeeded(() => namesIn(SAYINGS).map(({ name, ref }) => ({ words: wholeWords(name), ref })));

/** The names of stories that have more than one telling word, and where these stand. */
export const storyNames = () =>
  namesIn(PARABLES + OTHERS + SUPERLATIVES).filter(({ name }) => tellingWords(name).length > 1);

/** The words of all these names, which a misspelt one may be meant to be. */
export const wordsOfNames = (): Set<string> =>
  new Set(namesIn(PARABLES + OTHERS + SUPERLATIVES + DEATHS + SAYINGS).flatMap(({ name }) => wordsIn(name)));

/** The passages that a text calls by their usual name, or in words of today, or that it asks about. */
export function passagesNamed(text: string, respell: (word: string) => string): BookPassage[] {
  const passage = passageAskedAbout(text);
  if (passage) return [passage];
  const book = bookAskedAbout(text);
  if (book) return [{ book, c: 1, v: null, v2: null }];
  const called = passagesCalled(text, respell);
  if (called.length > 0) return called;
  const whole = wholeWords(text);
  const said = sayings().find(({ words }) => whole.includes(words));
  return readPassages(said?.ref ?? '');
}

const knownWords = whenNeeded(() => new Map([...wordsOfNames()].map((word) => [word, 0])));
const asInNames = (word: string) =>
  word.length < LONG_ENOUGH ? word : (nearestWord(word, knownWords()) ?? word);

/**
 * What may stand beside a name and changes nothing: "names of the three wise men", "King David and Bathsheba". But who asks
 * which king did something wants him.
 */
const BESIDE_NAME = /(?<!\b(?:what|which) )\b(?:names?|king|prophet|apostle|saint|st)\b/gi;

/**
 * The passages that people call so, mostly one: "the good samaritan", "christmas story", "Romans road". A single word means a
 * parable only if the text says so: "parable of the net".
 */
export function passagesCalled(text: string, respell = asInNames): BookPassage[] {
  // Who has lost "my son" doesn't mean the parable.
  if (/\bmy\b/i.test(text)) return [];
  const words = tellingWords(text);
  const saysSo = words.some((word) => /^parables?$/.test(word));
  const { parables, others } = named();
  const bare = tellingWords(text.replace(BESIDE_NAME, ''));
  for (const said of bare.length > 1 && bare.length < words.length ? [words, bare] : [words]) {
    for (const name of [key(said), key(said.map((word) => respell(word)))]) {
      const ref =
        others.get(name) ??
        (saysSo || name.includes(' ') ? (parables.get(name) ?? storyWith(name)) : undefined);
      if (ref) return readPassages(ref);
    }
  }
  return [];
}

/**
 * The passage that a question cites: "who wrote psalm 23", "what does the 23rd psalm mean". With more words, its number may
 * be another, "numbers 1 reason why", unless a verse is named: "rev 13:18 mark of the beast".
 */
function passageAskedAbout(asked: string): BookPassage | undefined {
  const text = citedIn(asked).length > 0 ? asked : asWritten(asked);
  const [ref, another] = citedIn(text);
  const [passage] = ref ? readPassages(ref) : [firstReference(text) ?? []].flat().flatMap(passagesOf);
  if (passage?.v) return passage;
  const others = ref && !another ? wordsIn(text.replace(ref, '')) : [];
  return others.length > 0 && others.filter((word) => !isFiller(word)).length < 2 ? passage : undefined;
}

const STUDY =
  'stud(?:y|ies|ying)|overview|introduction|intro|summary|outline|commentar(?:y|ies)|background|notes|themes?|sermons?|series|guide|plan';
const IS_STUDIED = new RegExp(`\\b(?:${STUDY})\\b`, 'i');
const AROUND = `(?:${STUDY}|an?|the|my|our|on|of|in|to|for|from|through|about|bible|reading|book|letter|gospel|epistle)`;
const STUDIED = new RegExp(`^\\W*(?:${AROUND}\\s+)*(.+?)(?:\\s+${AROUND})*\\W*$`, 'i');

/** The book for which somebody looks for help with all of it: "Philippians study", "introduction to Isaiah". */
export function bookStudied(text: string, respell: (name: string) => string): Book | undefined {
  const [, name = ''] = (IS_STUDIED.test(text) && STUDIED.exec(text)) || [];
  return isEverydayWord(name) ? undefined : (findBook(name) ?? findBook(respell(name)));
}

/** The book whose writing a question is about: "who wrote the book of Acts", "when was Isaiah written". */
export function bookAskedAbout(text: string): Book | undefined {
  const [, wrote, written] =
    /^\s*(?:who (?:wrote|is the author of) (?:the )?(.+?)|when (?:was|were) (?:the )?(.+?) written)\W*$/i.exec(
      text,
    ) ?? [];
  const name = wrote ?? written ?? '';
  return findTitledBook(name) ?? findBook(name);
}
