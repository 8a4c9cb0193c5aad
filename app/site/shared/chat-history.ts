/*
 * Builds the page's ChatHistory around one keeper, whose store the members share. Reading goes
 * from the store through the functions of the research core. Changes go back through the keeper,
 * which stamps, writes or settles them.
 */
import { onceEach } from '../lib/basics/once-each';
import { parseJson } from '../lib/store/storage';
import { itemMembers } from '../research/chat-history/items';
import { createKeeper } from '../research/chat-history/keeper';
import { sessionMembers } from '../research/chat-history/sessions';
import type { ChatHistory } from '../research/chat-history/types';
import { libraryExport, withImport } from '../research/core/backup';
import { listEntries } from '../research/core/entries';
import { cleared } from '../research/core/organise';
import { copyOf } from '../research/core/saved';
import { searchEntries } from '../research/core/search';
import { textOf } from '../research/core/text';
import type { ChatHistoryState } from '../research/core/types';
import type { SavedItem } from '../topics/core/saved-items';

/** The same entries until one changes: a search, which comes with each key, keeps what it has read of them. */
const entriesOf = onceEach((state: ChatHistoryState) =>
  onceEach((saved: SavedItem[]) => listEntries({ state, saved: saved.map(copyOf) })),
);

function createChatHistory(): ChatHistory {
  const keeper = createKeeper();
  const { store, read } = keeper;
  // Read afresh at each call. Only the saved items are copied here; the state is passed on as the
  // store gives it.
  const withCopies = () => ({ state: store.state(), saved: store.saved().map(copyOf) });

  return {
    ...sessionMembers(keeper),
    ...itemMembers(keeper),
    whole: store.whole,
    find: store.find,
    listItems: () => listEntries(withCopies()),
    searchLibrary: (query, filters) =>
      searchEntries(entriesOf(store.state())(store.saved()), textOf(query), filters ?? {}),
    exportLibrary: () => libraryExport(withCopies(), Date.now()),
    importLibrary(file) {
      // An object takes the way through JSON too, so the import shares no parts with what the
      // caller holds.
      const value = parseJson(typeof file === 'string' ? file : JSON.stringify(file));
      // Without a usable value nothing is written, and the count is 0.
      if (!value) return 0;
      const { library, count } = withImport(read(), value, Date.now());
      keeper.write(library);
      return count;
    },
    importShared(snapshot, note) {
      const taken = store.importShared(snapshot, note);
      // Only a new item has to be settled. One that was there already still gives its id, and null
      // means that nothing was taken.
      if (taken?.isNew) keeper.settle(taken.isKept);
      return taken?.id ?? null;
    },
    clearAll: (askedAt) => void keeper.change((library, now) => cleared(library, now, askedAt)),
    isKept: store.isKept,
    onChange: keeper.onChange,
  };
}

// With a history already on window, no second keeper is created.
window.ChatHistory ??= createChatHistory();
