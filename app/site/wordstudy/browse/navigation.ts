/*
 * Keeps the current view and moves between views in step with the browser's history. A user's
 * action makes a new state, which go writes to the history one step deeper and then shows; Back
 * and Forward bring a stored state back through restore. The depth in a history entry is also the
 * key to its scroll position. initialLoad has to run before Back or a changed fragment can be
 * followed, since it adds the listeners.
 */
import { elementById } from '../../lib/page/page';
import { isRecord } from '../../lib/store/storage';
import type { WordStudyEntry } from '../dictionary';
import { page } from '../page-names';
import { entryById } from './listing';
import {
  asLanguage,
  asQuery,
  entryAt,
  type Guide,
  HOME,
  stateAt,
  stateToUrl,
  type ViewState,
  wordBeyond,
} from './view-state';

const TOOL = 'wordstudy';

interface HistoryEntry {
  tool: typeof TOOL;
  /** How many steps of this page lie before it. */
  depth: number;
  state: ViewState;
}

const content = elementById('content');
const search = elementById('search') as HTMLInputElement;

let state = HOME;
/** How far each step was scrolled when it was left, by depth. */
const scrolled = new Map<number, number>();

export const currentState = () => state;

export const navigation = {
  goHome: () => browse({ view: 'home' }),
  selectCat: (cat: string) => browse({ view: 'list', cat }),
  selectLetter: (letter: string) => browse({ view: 'list', letter }),
  showFM: (fm: Guide) => go(fresh({ view: 'frontmatter', fm })),

  loadEntry(id: string): void {
    go(fresh({ view: 'entry', entryId: id }));
    const entry = entryById(DATA, id);
    if (entry) logLookup(entry);
  },

  setLang(code: string): void {
    const lang = asLanguage(code);
    if (lang !== state.lang) go({ ...state, lang });
  },

  onSearch(text: string): void {
    const next = fresh({ view: 'list', q: asQuery(text) });
    // From the home view at depth 0, "g" pushes depth 1 and "gr" replaces it, still at depth 1. A
    // list by category or letter doesn't count as typing on, so a search from there gets its own
    // step.
    const isTypingOn = state.view === 'list' && !state.cat && !state.letter;
    // The first letter makes the search's one step, so that Back leads to what was there before.
    if (isTypingOn) {
      record('replaceState', next, depth());
      show(next);
    } else go(next);
  },

  navBack(): void {
    if (depth() > 0 || history.length > 1) history.back();
    else location.assign('/');
  },
};

/** Shows what the address names, and follows the history from then on. */
export function initialLoad(): void {
  const first = stateAt(DATA, location);
  const beyond = first.view === 'home' && wordBeyond(location);
  // An address that opens nothing here but names a readable number is handed on. With replace,
  // Back doesn't lead into this jump again.
  if (beyond) {
    location.replace(beyond);
    return;
  }
  record('replaceState', first, 0);
  search.value = first.q;
  show(first);
  window.addEventListener('popstate', restore);
  window.addEventListener('hashchange', followFragment);
}

/** A view that keeps nothing of the last one but the language, which stays until the user changes it. */
function fresh(view: Partial<ViewState>): ViewState {
  return { ...HOME, lang: state.lang, ...view };
}

function browse(view: Partial<ViewState>): void {
  search.value = '';
  go(fresh(view));
}

function go(next: ViewState): void {
  // This comes first, because record changes the depth and show resets the scroll. Left at 640 on
  // depth 2, the map gets 2 → 640, and the new step is 3.
  scrolled.set(depth(), content.scrollTop);
  record('pushState', next, depth() + 1);
  show(next);
}

function show(next: ViewState, scrollTop = 0): void {
  state = next;
  page.render();
  content.scrollTop = scrollTop;
}

function restore(): void {
  const step = ownStep();
  if (!step) return;
  // HOME fills in fields that a stored state lacks. A depth with no remembered scroll starts at
  // the top.
  show({ ...HOME, ...step.state }, scrolled.get(step.depth));
  search.value = state.q;
}

function followFragment(): void {
  const entry = entryAt(DATA, location);
  // Back between two entries changes the fragment too, but restore has shown the entry by then, so
  // the comparison saves a second drawing.
  if (entry && entry.id !== state.entryId) show(fresh({ view: 'entry', entryId: entry.id }));
}

function record(how: 'pushState' | 'replaceState', view: ViewState, depth: number): void {
  history[how]({ tool: TOOL, depth, state: view } satisfies HistoryEntry, '', stateToUrl(view, location));
}

function ownStep(): HistoryEntry | undefined {
  const step = history.state;
  return isRecord(step) && step.tool === TOOL ? (history.state as HistoryEntry) : undefined;
}

function depth(): number {
  return ownStep()?.depth ?? 0;
}

function logLookup({ id, headword, meaning, words: [first] }: WordStudyEntry): void {
  window.ActivityLog?.log('wordstudy_lookup', {
    entry: id,
    strongs: first?.strong ?? null,
    lemma: headword,
    translit: first?.translit ?? null,
    gloss: meaning || null,
    lang: first?.lang ?? null,
  });
}
