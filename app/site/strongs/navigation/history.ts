import { isRecord } from '../../lib/store/storage';
import type { Scope } from '../results/occurrences';
import { state, type TabName } from '../state';

const TOOL = 'strongs';

export interface ViewState {
  /** The search of a lexicon has the name of its tab. */
  view: 'home' | 'strong' | 'word' | 'adv' | Exclude<TabName, 'conc'>;
  query: string | null;
  place?: Place;
}

/** How the results were left: to what they were narrowed, their page, and where it stood. */
export interface Place {
  scope: Scope;
  bookFilter: string | null;
  page: number;
  top: number;
  /** The first verse in sight, which finds the place again where those above it have another height by then. */
  card?: { ordinal: string; top: number };
}

interface StrongsHistoryEntry {
  tool: typeof TOOL;
  /** Its place in the run of this page's entries. */
  depth: number;
  state: ViewState;
}

type Recorder = (state: ViewState) => void;

let recorder: Recorder = sNavPush;

export function sNavPush(state: ViewState): void {
  const depth = isOurs(history.state) ? history.state.depth + 1 : 1;
  history.pushState({ tool: TOOL, depth, state }, '', addressOf(state));
}

/** What an address asks this page for. */
const ASKED = ['s', 'q', 'adv', 'scope', 'tab', 'occ', 'verse', 'morph'];

/** Where a view opens again: a pane of the split view, a bookmark or a copied address know nothing of the history. */
function addressOf({ view, query }: ViewState): string {
  const { pathname, searchParams } = new URL(location.href);
  for (const name of ASKED) searchParams.delete(name);
  if (isTab(view)) searchParams.set('tab', view);
  if (query && view !== 'home') searchParams.set(view === 'word' || isTab(view) ? 'q' : 's', query);
  return searchParams.size > 0 ? `${pathname}?${searchParams}` : pathname;
}

/** Whether a view is one of the tabs beside the concordance. */
export function isTab(view?: string): view is Exclude<TabName, 'conc'> {
  return view === 'gk' || view === 'hb' || view === 'about';
}

/** Makes a view that of the entry with which the page opened. */
export function replaceStart(state: ViewState): void {
  history.replaceState({ tool: TOOL, depth: 0, state }, '');
}

/** Adds an advanced search to the history, with the rules of its panel in the address. */
export function pushAdvanced(query: string, address: string): void {
  history.pushState({ tool: TOOL, depth: 1, state: { view: 'adv', query } }, '', address);
}

/**
 * How the search that starts now is to enter the history once it has its result. It is asked for before the first wait,
 * so that a slow restore can't swallow the entry of what the user does meanwhile.
 */
export function historyRecorder(): Recorder {
  return recorder;
}

/** Starts a search that enters the history by `other`, and not by a new entry. */
export function recordedBy<Result>(other: Recorder, start: () => Result): Result {
  recorder = other;
  try {
    return start();
  } finally {
    recorder = sNavPush;
  }
}

export function unrecorded<Result>(start: () => Result): Result {
  return recordedBy(() => {}, start);
}

/** Notes in the present entry how its results look now, and how far they have been read. */
export function notePlace(page: number, top: number, card?: Place['card']): void {
  const { query, scope, bookFilter } = state;
  const entry: unknown = history.state;
  if (!query || !isOurs(entry) || entry.state.query !== query) return;
  // An advanced search comes with the scope of its panel, from which the results may have been widened.
  const isAsFound = entry.state.view !== 'adv' && page === 0 && top === 0 && scope === 'all' && !bookFilter;
  const place = isAsFound ? undefined : { scope, bookFilter, page, top, card };
  history.replaceState({ ...entry, state: { ...entry.state, place } }, '');
}

export function isOurs(entry: unknown): entry is StrongsHistoryEntry {
  return isRecord(entry) && entry.tool === TOOL && isRecord(entry.state);
}
