import { readSession, recordIn, writeSession } from '../../lib/store/storage';
import type { QvCollab } from '../../shared/collab';

const KEY = 'qv_collab_unread';

export type CountedTab = 'discussion' | 'research';

/** Counts what the user hasn't seen yet. The bar shows it while the panel is closed, and the window's next page goes on with it. */
export function createUnread(collab: QvCollab) {
  const session = collab.session()?.id;
  const kept = recordIn(readSession(KEY));
  const counted = (tab: CountedTab) => (kept.session === session && Number(kept[tab])) || 0;
  const counts = { discussion: counted('discussion'), research: counted('research') };

  function set(tab: CountedTab, count: number): void {
    counts[tab] = count;
    writeSession(KEY, { session, ...counts });
    collab.emit('panel_unread', counts.discussion + counts.research);
  }
  set('discussion', counts.discussion);

  return {
    counts,
    add: (tab: CountedTab, more: number) => set(tab, counts[tab] + more),
    clear: (tab: CountedTab) => set(tab, 0),
  };
}
