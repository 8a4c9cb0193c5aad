import { isWithin } from '../../lib/basics/misspelt';
import { isFiller, tellingWords } from '../../lib/bible/filler';
import { stem } from '../../lib/bible/stem';
import { readSubjects } from './subjects';
import type { TopicIndexEntry } from './topic-files';

/** What the words of a question lead to. */
export interface Lexicon {
  /** The topics for a phrase of stems: those that are called so, then those that treat it. */
  topicsFor(phrase: string): TopicIndexEntry[] | undefined;
  /** The topics with that stem in their names. */
  named(stem: string): TopicIndexEntry[];
  /** The topics with a word in their names that begins so. */
  beginning(letters: string): TopicIndexEntry[];
  /** The known word that a misspelt one is meant to be. */
  respell(word: string): string;
}

const phraseOf = (text: string) => tellingWords(text).map(stem).join(' ');

const lexicons = new WeakMap<TopicIndexEntry[], Lexicon>();

/** It is made at the first search of an index. */
export function lexiconOf(index: TopicIndexEntry[]): Lexicon {
  const lexicon = lexicons.get(index) ?? createLexicon(index);
  lexicons.set(index, lexicon);
  return lexicon;
}

function createLexicon(index: TopicIndexEntry[]): Lexicon {
  const byName = new Map<string, TopicIndexEntry>();
  const byPhrase = new Map<string, TopicIndexEntry[]>();
  const byStem = new Map<string, TopicIndexEntry[]>();
  /** Every word, with whether it is one of today's: a misspelt one is rather that than a name of old. */
  const words = new Map<string, boolean>();

  for (const row of index) {
    byName.set(row.n, row);
    // Most names are one word, and the first search waits for this.
    if (!row.s.includes(' ')) {
      const only = stem(row.s);
      words.set(row.s, false);
      add(byStem, only, row);
      add(byPhrase, only, row);
      continue;
    }
    for (const word of row.s.split(' ').filter((one) => !isFiller(one))) {
      words.set(word, false);
      add(byStem, stem(word), row);
    }
    for (const name of namesOf(row.n)) add(byPhrase, phraseOf(name), row);
  }
  for (const { asked, topics } of readSubjects()) {
    const rows = topics.flatMap((name) => byName.get(name) ?? []);
    for (const text of asked) {
      const phrase = phraseOf(text);
      for (const row of rows) add(byPhrase, phrase, row);
      for (const word of text.split(' ')) words.set(word, true);
    }
  }
  const isKnown = (word: string) => words.has(word) || (byStem.has(stem(word)) && !DERIVED.test(word));

  return {
    topicsFor: (phrase) => byPhrase.get(phrase),
    named: (stem) => byStem.get(stem) ?? [],
    beginning: (letters) => index.filter(({ s }) => ` ${s}`.includes(` ${letters}`)),
    respell(word) {
      if (word.length < 4 || isKnown(word) || isFiller(word)) return word;
      let best = { word, cost: Number.POSITIVE_INFINITY };
      const sound = soundOf(word);
      for (const [known, isOfToday] of words) {
        const cost = costOf(word, known, sound) + (isOfToday ? 0 : 0.5);
        if (cost < best.cost) best = { word: known, cost };
      }
      return best.word;
    },
  };
}

function add<Item>(map: Map<string, Item[]>, key: string, item: Item): void {
  const items = map.get(key);
  if (!items) map.set(key, [item]);
  else if (!items.includes(item)) items.push(item);
}

/** "greatful" is no form of "great": such a word is only known as a whole. */
const DERIVED = /(?:ful|ness|ly|ion|ment)$/;

/** "OLD AGE" for "AGE, OLD", and both of "HARLOT (PROSTITUTE)". */
function namesOf(name: string): string[] {
  const [called = '', remark = ''] = name.split(/ \(|\)/);
  const [first = '', ...rest] = called.split(', ');
  return [[...rest, first].join(' '), remark].filter(Boolean);
}

/** How far a word is from a known one: infinitely far where nobody would take it for that. */
function costOf(word: string, known: string, sound: string): number {
  // This rules out nearly all words at their first letters.
  if (!isWithin(2, word, known)) return Number.POSITIVE_INFINITY;
  const soundsAlike = soundOf(known) === sound;
  if (!soundsAlike && known[0] !== word[0]) return Number.POSITIVE_INFINITY;
  if (isWithin(1, word, known)) return soundsAlike ? 1 : word.length > 5 ? 2 : Number.POSITIVE_INFINITY;
  const isNear = (soundsAlike && word.length > 5) || word.length > 7;
  return isNear ? (soundsAlike ? 3 : 4) : Number.POSITIVE_INFINITY;
}

/** The consonants of a word as they sound. Few people misspell those. */
function soundOf(word: string): string {
  return word
    .replace(/^(?:kn|gn|pn)/, 'n')
    .replace(/^ps/, 's')
    .replace(/ph/g, 'f')
    .replace(/c(?=[eiy])/g, 's')
    .replace(/g(?=[eiy])/g, 'j')
    .replace(/ck|c|q/g, 'k')
    .replace(/x/g, 'ks')
    .replace(/z/g, 's')
    .replace(/(?<=.)[aeiouyhw]/g, '')
    .replace(/(.)\1/g, '$1');
}
