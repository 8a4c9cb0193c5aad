import { libraryExport, withImport } from '../lib/research/backup';
import { listEntries } from '../lib/research/entries';
import { cleared } from '../lib/research/organise';
import { copyOf } from '../lib/research/saved';
import { searchEntries } from '../lib/research/search';
import { textOf } from '../lib/research/text';
import { parseJson } from '../lib/store/storage';
import { itemMembers } from './chat-history/items';
import { createKeeper } from './chat-history/keeper';
import { sessionMembers } from './chat-history/sessions';
import type { ChatHistory } from './chat-history/types';

function createChatHistory(): ChatHistory {
  const keeper = createKeeper();
  const { store, read } = keeper;
  const withCopies = () => ({ state: store.state(), saved: store.saved().map(copyOf) });

  return {
    ...sessionMembers(keeper),
    ...itemMembers(keeper),
    listItems: () => listEntries(withCopies()),
    searchLibrary: (query, filters) => searchEntries(listEntries(withCopies()), textOf(query), filters ?? {}),
    exportLibrary: () => libraryExport(withCopies(), Date.now()),
    importLibrary(file) {
      const value = parseJson(typeof file === 'string' ? file : JSON.stringify(file));
      if (!value) return 0;
      const { library, count } = withImport(read(), value, Date.now());
      keeper.write(library);
      return count;
    },
    importShared(snapshot, note) {
      const taken = store.importShared(snapshot, note);
      if (taken?.isNew) keeper.settle(taken.isKept);
      return taken?.id ?? null;
    },
    clearAll: () => void keeper.change(cleared),
    isKept: keeper.isKept,
    onChange: keeper.onChange,
  };
}

window.ChatHistory ??= createChatHistory();
