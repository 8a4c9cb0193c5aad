import { openDocs } from '../../lib/builder/store/docs';
import { messagesStore } from '../../lib/journey/messages';
import { openNotebook } from '../../lib/notebook/store';
import { trayStore } from '../../lib/notebook/tray-items';
import { userNotesStore } from '../../lib/reader/user-notes';
import { sessionsStore } from '../../lib/research/store';
import { createStore } from '../../lib/store/synced-store';
import { createSavedStore } from '../../lib/topics/saved-store';

/**
 * The timeline shows the work of tools that aren't on its page. Their stores follow the account here too, or it would
 * lack what was written on another device, and keep what was deleted there.
 */
export function bindProxies(onNews: () => void): void {
  openDocs(onNews);
  openNotebook(onNews);
  createSavedStore(onNews);
  createStore({ ...userNotesStore, onNews });
  createStore({ ...sessionsStore, onNews });
  createStore({ ...messagesStore, onNews });
  createStore({ ...trayStore, onNews });
}
