import type { Language, OccurrencePair } from '../lib/bible/concordance';
import type { BookPassage } from '../lib/bible/references';
import type { AdvancedRow } from './advanced/rows';
import type { Occurrence, Scope } from './results/occurrences';

export type TabName = 'conc' | 'gk' | 'hb' | 'about';

interface PageState {
  tab: TabName;
  /** What was last asked for: the home view, words (or numbers that stand together), an entry, or a search of a lexicon. */
  mode: 'home' | 'word' | 'strong' | 'lex';
  /** The query as it was typed; of an entry its id, of an advanced search its ids. */
  query: string | null;
  scope: Scope;
  bookFilter: string | null;
  /**
   * All that the query has found. Null as long as there is nothing to show: on the home view, while searching, after a
   * failure.
   */
  occ: OccurrencePair[] | null;
  filtered: Occurrence[];
  /** Counted from 0. */
  page: number;
  /** The words of each term of a search, in every spelling. */
  wordTokens: string[][];
  /** What the query is where it is references. */
  passages: BookPassage[];
  /** Says that not all of the verses have all the words, or nothing. */
  remark: string;
  /** Whether none of them has. Then their number tells nothing of the text. */
  areNearest: boolean;
  /** Only for an entry: the views above the head of its results and below it. */
  lexCard: (() => unknown) | null;
  distribution: (() => unknown) | null;
}

export const state: PageState = {
  tab: 'conc',
  mode: 'home',
  query: null,
  scope: 'all',
  bookFilter: null,
  occ: null,
  filtered: [],
  page: 0,
  wordTokens: [],
  passages: [],
  remark: '',
  areNearest: false,
  lexCard: null,
  distribution: null,
};

/** The panel of the advanced search as the user has left it. */
export const advanced = { isOpen: false, scope: 'all' as Scope, rows: [] as AdvancedRow[] };

/** Forgets what the last query has found. */
export function startQuery(mode: PageState['mode'], query: string | null, wordTokens: string[][] = []): void {
  Object.assign(state, {
    mode,
    query,
    wordTokens,
    passages: [],
    remark: '',
    areNearest: false,
    occ: null,
    filtered: [],
    lexCard: null,
    distribution: null,
  });
}

export const LEXICON_TABS = { G: 'gk', H: 'hb' } as const;

/** The lexicon whose tab is active, if one is. */
export function activeLexicon(): Language | undefined {
  if (state.tab === 'gk') return 'G';
  return state.tab === 'hb' ? 'H' : undefined;
}
