import { parseStrongsId } from '../../lib/bible/lexicon';
import { linkOf } from '../../lib/links/resource';
import type { Dictionary, WordStudyEntry } from '../dictionary';
import { entryById, hasNumber } from './listing';

export type LanguageFilter = 'all' | 'he' | 'gk';
const GUIDE_IDS = ['use', 'guide', 'errors', 'tools', 'abbrev'] as const;
export type Guide = (typeof GUIDE_IDS)[number];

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

/** What is typed into the search, as the list compares it. */
export const asQuery = (text: string) => text.trim().toLowerCase();

/** The view that an address opens. */
export function stateAt(dictionary: Dictionary, address: Address): ViewState {
  const query = new URLSearchParams(address.search);
  const [lang, q] = [asLanguage(query.get('lang')), asQuery(query.get('q') ?? '')];
  const entry = entryAt(dictionary, address);
  if (entry) return { ...HOME, view: 'entry', entryId: entry.id, lang };
  const cat = dictionary.categories.find((one) => one === query.get('cat')) ?? null;
  const letter = /^[A-Z]$/.exec(query.get('letter') ?? '')?.[0] ?? null;
  if (q || cat || letter) return { ...HOME, view: 'list', q, cat, letter, lang };
  const fm = GUIDE_IDS.find((one) => one === query.get('guide'));
  return fm ? { ...HOME, view: 'frontmatter', fm, lang } : { ...HOME, lang };
}

export function entryAt(dictionary: Dictionary, { search, hash }: Address): WordStudyEntry | undefined {
  const fragment = new URLSearchParams(hash.slice(1));
  return (
    entryById(dictionary, new URLSearchParams(search).get('e')) ??
    entryById(dictionary, fragment.get('e')) ??
    // Older activity knows no ids, so links that are made from it name an entry's headword or first number.
    dictionary.entries.find(({ headword }) => headword === fragment.get('lemma')) ??
    dictionary.entries.find(({ words: [first] }) => first && hasNumber(first, fragment.get('strongs') ?? ''))
  );
}

/** Where a word is found that an address names by its number, and that has no entry here. */
export function wordBeyond({ hash }: Pick<Location, 'hash'>): string {
  const number = parseStrongsId(new URLSearchParams(hash.slice(1)).get('strongs') ?? '');
  return number ? linkOf({ type: 'word', id: number.id }) : '';
}

/** The address of a view. Parameters that aren't the page's own stay in it. */
export function stateToUrl(state: ViewState, { pathname, search }: Address): string {
  const { view, cat, letter, q, entryId, fm: guide, lang } = state;
  const query = new URLSearchParams(search);
  for (const name of ['e', 'lang', 'q', 'cat', 'letter', 'guide']) query.delete(name);
  for (const [name, value] of Object.entries({ q, cat, letter, guide })) if (value) query.set(name, value);
  if (lang !== 'all') query.set('lang', lang);
  const fragment = view === 'entry' && entryId ? `#e=${encodeURIComponent(entryId)}` : '';
  return pathname + (String(query) && `?${query}`) + fragment;
}
