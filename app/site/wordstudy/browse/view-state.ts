import type { Dictionary, WordStudyEntry } from '../dictionary';
import { entryById, hasNumber } from './listing';

export type LanguageFilter = 'all' | 'he' | 'gk';
export type Guide = 'use' | 'guide' | 'errors' | 'tools' | 'abbrev';

/** What the page shows. Each navigation makes a new one, and the history keeps them. */
export interface ViewState {
  view: 'home' | 'list' | 'entry' | 'frontmatter';
  cat: string | null;
  letter: string | null;
  /** Trimmed, and in small letters. */
  q: string;
  entryId: string | null;
  fm: Guide | null;
  lang: LanguageFilter;
}

export const HOME: ViewState = {
  view: 'home',
  cat: null,
  letter: null,
  q: '',
  entryId: null,
  fm: null,
  lang: 'all',
};

type Address = Pick<Location, 'pathname' | 'search' | 'hash'>;

export function asLanguage(code: string | null): LanguageFilter {
  return code === 'he' || code === 'gk' ? code : 'all';
}

/** The view that an address opens. */
export function stateAt(dictionary: Dictionary, address: Address): ViewState {
  const lang = asLanguage(new URLSearchParams(address.search).get('lang'));
  const entry = entryAt(dictionary, address);
  return entry ? { ...HOME, view: 'entry', entryId: entry.id, lang } : { ...HOME, lang };
}

export function entryAt(dictionary: Dictionary, { search, hash }: Address): WordStudyEntry | undefined {
  const fragment = new URLSearchParams(hash.slice(1));
  return (
    entryById(dictionary, new URLSearchParams(search).get('e')) ??
    entryById(dictionary, fragment.get('e')) ??
    // The activity log knows no ids, so links that are made from it name an entry's headword or first number.
    dictionary.entries.find(({ headword }) => headword === fragment.get('lemma')) ??
    dictionary.entries.find(({ words: [first] }) => first && hasNumber(first, fragment.get('strongs') ?? ''))
  );
}

/** The address of a view. Parameters that aren't the page's own stay in it. */
export function stateToUrl({ view, entryId, lang }: ViewState, { pathname, search }: Address): string {
  const query = new URLSearchParams(search);
  query.delete('e');
  query.delete('lang');
  if (lang !== 'all') query.set('lang', lang);
  const fragment = view === 'entry' && entryId ? `#e=${encodeURIComponent(entryId)}` : '';
  return pathname + (String(query) && `?${query}`) + fragment;
}
