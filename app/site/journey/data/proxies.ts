import { openDocs } from '../../builder/core/store/docs';
import { createStore } from '../../lib/store/synced-store';
import { openNotebook } from '../../notebook/core/store';
import { userNotesStore } from '../../read/core/user-notes';
import { sessionsStore } from '../../research/core/store';
import { createSavedStore } from '../../topics/core/saved-store';
import { trayStore } from '../../tray/core/items';
import { messagesStore } from '../core/messages';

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
