import type { Language } from './concordance';
import { createLoader } from './data-file';
import { lemmaOf } from './inflected';
import { asTyped, createLexiconLoader, fold, unpointed } from './lexicon';
import { loadLexiconWords, mostFrequentFirst } from './lexicon-words';

const WORD = /[\p{Script=Greek}\p{Script=Hebrew}][\p{Script=Greek}\p{Script=Hebrew}\p{Mn}]*/gu;

export const hasOriginalLetters = (text: string): boolean => text.search(WORD) >= 0;

interface Lemmas {
  /** The numbers of a word's entries, as it is written and without its points. */
  ids: Map<string, string[]>;
  translits: Map<string, string>;
}

const loadLexicon = createLexiconLoader();
const loadLemmas = createLoader<Language, Lemmas>(async (language) => {
  const [ids, translits] = [new Map<string, string[]>(), new Map<string, string>()];
  for (const [number, { lemma = '', translit = '' }] of Object.entries(await loadLexicon(language))) {
    const id = language + number;
    translits.set(id, asTyped(translit));
    for (const form of new Set([fold(lemma), unpointed(fold(lemma))]))
      ids.set(form, [...(ids.get(form) ?? []), id]);
  }
  return { ids, translits };
});

/**
 * A text with its Greek and Hebrew words in English letters, as the lexicons write them and as every search knows them:
 * "logos" for "λόγος", "shalom" for "שלום". The lexicons come only for such a text, and what they lack stays as it is.
 */
export async function inEnglishLetters(text: string): Promise<string> {
  const typed = text.match(WORD);
  if (!typed) return text;
  const words = await loadLexiconWords();
  const spelt = new Map<string, string>();
  for (const word of typed) {
    const { ids, translits } = await loadLemmas(/\p{Script=Greek}/u.test(word) ? 'G' : 'H');
    const form = fold(word);
    const own =
      ids.get(form) ?? ids.get(unpointed(form)) ?? ids.get(lemmaOf(form, (one) => ids.has(one)) ?? '');
    const [id = ''] = mostFrequentFirst(own ?? [], words);
    spelt.set(word, translits.get(id) ?? word);
  }
  return text.replace(WORD, (word) => spelt.get(word) ?? word);
}
