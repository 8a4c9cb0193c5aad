/*
 * Puts stored sessions and library items back on the explorer page when a recall event asks for
 * them. A listener enters the mode of the work, restores the query, category and matches or passes
 * the turns on to the mode's module, and then notes the id for the address and applies the focus.
 * Those last two steps are deferred, because modules react to the same recall and may change the
 * page after it.
 */
import { asFilters, asSearch, asTurns } from '../../research/core/parse';
import {
  applyRecallFocus,
  onRecall,
  type RecallFocus,
  sendModeRecall,
  sendRecall,
} from '../../research/core/recall';
import { MAX_SHARED_TURNS } from '../../research/core/snapshot';
import { textOf } from '../../research/core/text';
import type { ChatSession, SearchSnapshot } from '../../research/core/types';
import type { SavedItem } from '../../topics/core/saved-items';
import { noteRecalled } from '../frame/address';
import { setQuery, whenSignInIsKnown } from '../frame/command-bar';
import { setTopicCategory, topicCategory } from '../frame/elements';
import { type Mode, modeOfStored, storedName } from '../frame/mode-table';
import { explorer } from '../frame/page-names';
import { clearAnswerArea, clearSharedOutput, showReceived, showSession } from '../standard/ask';
import { renderQaTop } from '../standard/banner';
import { renderMatchList } from '../topic/match-list';
import { openTopic } from '../topic/topic-view';

/** How long the mode's own module needs to paint. */
const FOCUS_AFTER_MS = 180;

/** Brings stored work back as it was. Only a saved query that has no result is asked again. */
export function hearRecalls(): void {
  onRecall('qv:chat-history-open', ({ session, focus }) => {
    if (!session) return;
    restoreSession(session);
    noteSoon(session);
    focusSoon(focus);
  });
  // The page only notes the session here, and leaves mode, box and category alone.
  onRecall('qv:history-search-open', ({ session }) => noteSoon(session));
  onRecall('qv:library-open', ({ item, focus }) => {
    if (!item) return;
    recallItem(item, focus);
    focusSoon(focus);
  });
}

/** Opens a session as the library's drawer does. False without one. */
export function recallOpenSession(session: ChatSession | null, focus: RecallFocus = null): boolean {
  if (!session) return false;
  // A history session has an event of its own, so `restoreSession` doesn't run for it through this
  // call.
  sendRecall(session.mode === 'history' ? 'qv:history-search-open' : 'qv:chat-history-open', {
    session,
    focus,
  });
  sendModeRecall(session, focus);
  return true;
}

function restoreSession(session: ChatSession): void {
  const { mode: stored, title, turns = [], search, filters, cat } = session;
  const mode = enterMode(stored, 'recall');
  // History takes only its filters from here; box, category and matches are left as they are.
  if (mode === 'mode:history') {
    if (filters) window.ZanHistorySearch?.setFilters(filters);
    return;
  }
  // What Standard AI was asked stays there while another mode's work is looked at.
  if (mode === 'mode:standard') clearAnswerArea();
  else clearSharedOutput();
  // Empty strings fall through as well. A session with the search query `favour` and the first
  // turn `First?` puts `favour` into the box.
  const q = search?.q || turns[0]?.q || title;
  if (q) setQuery(q);
  const category = textOf(search?.category || filters?.category || cat);
  if (category) setTopicCategory(category);
  if (mode === 'mode:standard') {
    renderStoredMatches(search);
    showSession(session);
  } else {
    renderQaTop();
  }
}

function recallItem(item: SavedItem, focus: RecallFocus = null): void {
  const { id = 'shared', type, n = '', q, title } = item;
  const mode = enterMode(item.mode, 'library');
  // What a friend has sent is a stranger's data.
  const turns = asTurns(item.turns);
  const search = asSearch(item.search, storedName(mode), item.updated);
  const filters = asFilters(item.filters);
  // A Search item never counts as stored, even with turns: it is run again from its query, so its
  // id isn't noted for the address.
  const isStored = mode !== 'mode:search' && (turns.length > 0 || search !== null);
  // This takes the item's own id, not the default `shared`, so an item without an id leaves no
  // note.
  if (isStored && type !== 'topic') noteSoon(item);

  if (type === 'topic') {
    openTopic(n);
  } else if (turns.length === 0 || mode === 'mode:search') {
    // Without turns there is no answer to show. Stored matches are drawn if there are some,
    // otherwise the query runs once the sign-in is known.
    if (q) setQuery(q);
    if (item.cat) setTopicCategory(item.cat, topicCategory());
    if (mode === 'mode:history' && filters) window.ZanHistorySearch?.setFilters(filters);
    if (mode === 'mode:standard') clearAnswerArea();
    if (search && mode !== 'mode:search') renderStoredMatches(search);
    else if (q) whenSignInIsKnown(() => explorer.ExplorerModes.runCurrent(q));
  } else if (mode === 'mode:standard') {
    const question = q || turns[0]?.q || title || '';
    clearAnswerArea();
    setQuery(question);
    renderStoredMatches(search);
    showReceived(turns[0], question);
  } else if (mode === 'mode:history') {
    // No focus goes along, because the listener that called this function applies it afterwards.
    sendRecall('qv:history-search-open', {
      session: { id, mode: 'history', turns, filters, title },
      focus: null,
    });
  } else {
    if (q) setQuery(q);
    // Of a long conversation the latest turns are kept.
    sendModeRecall({ id, mode: storedName(mode), turns: turns.slice(-MAX_SHARED_TURNS), title }, focus);
  }
}

function enterMode(stored: unknown, source: string): Mode {
  const mode = modeOfStored(stored);
  // Neither the address nor the banner is touched on entering: the id is noted later, and the
  // callers draw what belongs to the work.
  explorer.ExplorerModes.setMode(mode, { focus: false, url: false, renderBanner: false, source });
  return mode;
}

function renderStoredMatches(search: SearchSnapshot | null): void {
  if (search) renderMatchList(search.matches, { total: search.total, stored: true });
}

/** The modes' modules hear of a recall after the page, and may still change the mode and the address. */
function noteSoon(work: { id?: string } | undefined): void {
  const id = work?.id;
  // The mode is read inside the microtask and not before it, so that a module's change of mode is
  // taken into account.
  if (id) queueMicrotask(() => noteRecalled(id, explorer.ExplorerModes.getMode()));
}

function focusSoon(focus: RecallFocus | undefined): void {
  // Without a focus no timer is started.
  if (focus) setTimeout(() => applyRecallFocus(focus), FOCUS_AFTER_MS);
}
