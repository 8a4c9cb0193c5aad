/*
 * Fills the chips of suggested queries, and runs the one that is clicked. At the start, the copy
 * in the session's storage is used if it is at most a day old and yields chips; otherwise new ones
 * are fetched. Both ways go through drawChips, whose answer decides whether to fetch or to store.
 */
import { DAY } from '../../lib/basics/dates';
import { withEllipsis } from '../../lib/basics/wording';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord, listIn, readSession, writeSession } from '../../lib/store/storage';
import { runFromBar, setQuery } from '../frame/command-bar';
import { queryBox } from '../frame/elements';

const CACHE_KEY = 'qv_explorer_suggestions_v1';
const CACHE_MS = DAY;

/** Starts the suggested queries. The chips of the page's markup stay until the website has others. */
export function startSuggestions(): void {
  // One listener on the container serves the chips of the markup as well as those that replace
  // them later.
  elementById('expChips').addEventListener('click', ({ target }) => {
    const q = (target as Element).closest<HTMLElement>('[data-q]')?.dataset.q;
    if (!q) return;
    setQuery(phrase(q));
    runFromBar();
    queryBox().focus();
  });
  elementById('expChipsRefresh').addEventListener('click', () => {
    // With the cache emptied first, a failed fetch doesn't bring the old suggestions back at the
    // next start.
    writeSession(CACHE_KEY, null);
    loadSuggestions();
  });

  const cache = readSession(CACHE_KEY);
  // A cache without a usable time gives NaN, the comparison is then false, and the cache counts as
  // stale.
  const isFresh = isRecord(cache) && Date.now() - Number(cache.ts) <= CACHE_MS;
  if (!isFresh || !drawChips(cache.suggestions)) loadSuggestions();
}

async function loadSuggestions(): Promise<void> {
  const button = elementById('expChipsRefresh') as HTMLButtonElement;
  // A disabled button can lose the focus. It gets it back at the end, unless the user has moved on
  // to another element meanwhile.
  const hadFocus = document.activeElement === button;
  button.disabled = true;
  button.textContent = phrase('… loading');
  try {
    const reply = await fetch(`/api/dr-suggest?n=8&seed=${Date.now()}`);
    const { suggestions } = await reply.json();
    // Stored only once drawn, so an empty or malformed list is never cached.
    if (reply.ok && drawChips(suggestions)) writeSession(CACHE_KEY, { suggestions, ts: Date.now() });
  } catch {
    // The chips that are there serve as well.
  }
  button.disabled = false;
  button.textContent = phrase('↻ Refresh');
  if (hadFocus && document.activeElement === document.body) button.focus();
}

/** Shows the suggested queries as chips. False where there are none. */
function drawChips(suggestions: unknown): boolean {
  const queries = listIn(suggestions).flatMap((one: unknown) =>
    isRecord(one) && typeof one.q === 'string' && one.q ? one.q : [],
  );
  if (queries.length === 0) return false;
  const chip = (q: string) =>
    html`<button type="button" class="hub-chip" data-q=${q} title=${q}>${withEllipsis(q, 48, 46)}</button>`;
  const chips = document.createDocumentFragment();
  render(queries.map(chip), chips);
  elementById('expChips').replaceChildren(chips);
  return true;
}
