import { asSearched, patternOf, searchIn } from '../../lib/basics/searched';
import { asTyped, parseStrongsId, soundOf } from '../../lib/bible/lexicon';
import { readBookPassage } from '../../lib/bible/references';
import { asInText } from '../../lib/bible/text-search';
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

/**
 * What a list shows, by headword. Of a search, the entries that are called so come first: for "gracia", GRACE. The user's
 * notes may have the Spanish word itself.
 */
export function currentList(
  dictionary: Dictionary,
  { lang, cat, letter, q }: ViewState,
  noteOn: (id: string) => string,
): WordStudyEntry[] {
  const entries = inLanguage(dictionary, lang)
    .filter((entry) => !cat || entry.cat === cat)
    .filter((entry) => !letter || initialOf(entry) === letter);
  const readings = q ? [...new Set([inEnglish(q, () => true), q])] : [];
  const listed = q ? [...new Set(readings.flatMap((text) => entriesWith(entries, text, noteOn)))] : entries;
  const called = new Set(readings.flatMap((text) => entriesCalled(listed, text)));
  return listed.toSorted(
    (a, b) => Number(called.has(b)) - Number(called.has(a)) || a.headword.localeCompare(b.headword),
  );
}

const entriesCalled = (entries: WordStudyEntry[], q: string): WordStudyEntry[] =>
  searchIn(
    entries.map((entry) => ({ entry, name: asSearched(asInText(entry.headword)) })),
    asInText(q),
    ({ name }) => name,
  ).map(({ entry }) => entry);

/** Those that a text names by a word, its number or a verse, and those that have the text; or else what comes near it. */
function entriesWith(entries: WordStudyEntry[], q: string, noteOn: (id: string) => string): WordStudyEntry[] {
  const textOf = (entry: WordStudyEntry) => searchedText(entry, noteOn(entry.id));
  const named = new Set(entries.filter((entry) => isNamed(entry, q)));
  if (named.size === 0) return searchIn(entries, asInText(q), textOf);
  const whole = patternOf(asInText(q));
  return entries.filter((entry) => named.has(entry) || whole.test(textOf(entry)));
}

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

/** A number counts only whole: G11 isn't the beginning of G1100. */
const isNamed = ({ words, refs }: WordStudyEntry, q: string): boolean =>
  words.some((word) => hasNumber(word, q.toUpperCase()) || soundsLike(word, q)) || cites(refs, q);

/** Whether a text is another spelling of a word's transliteration: "hesed" for "chesed". */
function soundsLike(word: WordStudyWord, text: string): boolean {
  const language = parseStrongsId(strongsIds(word)[0] ?? '')?.language ?? 'G';
  const sound = soundOf(text, language);
  return sound !== '' && sound === soundOf(word.translit, language);
}

/** Whether a typed verse is among the references of an entry, which has "Gen. 1:1" for "Genesis 1:1". */
function cites(refs: string[], typed: string): boolean {
  const { book, c, v } = readBookPassage(typed) ?? {};
  if (!v) return false;
  return refs.some((ref) => {
    const passage = readBookPassage(ref);
    const { v: first, v2: last } = passage ?? {};
    return passage?.book === book && passage?.c === c && first && first <= v && v <= (last ?? first);
  });
}
