/*
 * Builds the explorer panel and puts it on the window for other scripts to call. The tabs are made
 * before the shell, because search hands verses on to compare and memorize, and the shell takes
 * one function for each tab. Callers, the toggle, a topic and a link's hash end in `open`, which
 * shows a tab and then gives it its topic or record.
 */
import { decoded } from '../lib/links/resource';
import { createCompare } from '../topics/explorer-overlay/compare/compare-tab';
import { createXrefTab } from '../topics/explorer-overlay/cross-references/xref-tab';
import { createJournal } from '../topics/explorer-overlay/journal/journal-tab';
import { logSession } from '../topics/explorer-overlay/journal/streak';
import { createMemorize } from '../topics/explorer-overlay/memorize/memorize-tab';
import { createShell } from '../topics/explorer-overlay/panel/shell';
import { createSearchTab } from '../topics/explorer-overlay/search/search-tab';
import { sendToBible, sendToBuilder } from '../topics/explorer-overlay/sending';
import type { OverlayTab, ZanExplorerOverlay } from '../topics/explorer-overlay/types';

function createExplorerOverlay(): ZanExplorerOverlay {
  const compare = createCompare();
  const memorize = createMemorize();
  const journal = createJournal();
  const search = createSearchTab({ compare: compare.addAndTell, memorize: memorize.addAndTell });
  // `toggle` and `openTopic` can be passed here since functions are hoisted, but they use `shell`
  // and `open`, which are set only later. Neither may be called while the panel is being built.
  const shell = createShell(toggle, {
    search: search.show,
    compare: compare.show,
    xref: createXrefTab(openTopic),
    mem: memorize.show,
    journal: journal.show,
  });

  const open: ZanExplorerOverlay['open'] = async ({ topic, tab, record } = {}) => {
    // The day is counted first, so that the journal's streak has it.
    logSession();
    // A topic wins over `tab`: with both given, the search is shown.
    shell.open(topic ? 'search' : tab);
    if (topic) search.openTopic(topic);
    if (record && tab === 'journal') await journal.showNote(record);
    if (record && tab === 'mem') await memorize.showVerse(record);
  };

  function openTopic(topic: string): void {
    open({ topic });
  }

  function toggle(): void {
    if (shell.isOpen()) shell.close();
    else open();
  }

  return {
    open,
    close: shell.close,
    toggle,
    openTopic,
    sendToBible,
    sendToBuilder,
    addToCompare: compare.add,
    addToMemorize: (ref) => void memorize.add(ref),
  };
}

window.ZanExplorerOverlay ??= createExplorerOverlay();

/** My Library leads here to what is kept in the panel, and so does Quick Jump, which may be on this very page. */
async function followLink(): Promise<void> {
  const { hash } = location;
  // `#journal=abc` gives the tab `journal` and the record `abc`, and `#mem` gives an empty record.
  // With another hash nothing matches, and `tab` stays undefined.
  const [, tab, record = ''] = /^#(journal|mem)(?:=(.*))?$/.exec(hash) ?? [];
  if (!tab) return;
  await window.ZanExplorerOverlay?.open({ tab: tab as OverlayTab, record: decoded(record) });
  // The same link leads here again once the panel is closed.
  if (location.hash === hash) history.replaceState(history.state, '', location.pathname + location.search);
}

void followLink();
// `replaceState` fires no `hashchange`, so taking the hash away doesn't lead here again.
window.addEventListener('hashchange', followLink);
