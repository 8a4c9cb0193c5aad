import { asTime } from '../../lib/basics/values';
import { readSession, recordIn, writeSession } from '../../lib/store/storage';
import type { QvCollab } from '../../shared/collab';

const KEY = 'qv_collab_unread';

export type CountedTab = 'discussion' | 'research';

/** Counts what the user hasn't seen yet. The bar shows it while the panel is closed, and the window's next page goes on with it. */
export function createUnread(collab: QvCollab) {
  const session = collab.session()?.id;
  const found = recordIn(readSession(KEY));
  const kept = found.session === session ? found : {};
  const counts = { discussion: Number(kept.discussion) || 0, research: Number(kept.research) || 0 };
  const known = recordIn(kept.known);
  const entry = asTime(collab.participant()?.last_seen);
  /** Up to when the window's pages have counted what there is, by the service's clock. */
  const since = {
    discussion: asTime(known.discussion) || entry,
    research: asTime(known.research) || entry,
  };
  const latest = { ...since };

  function set(tab: CountedTab, count: number): void {
    counts[tab] = count;
    writeSession(KEY, { session, ...counts, known: latest });
    collab.emit('panel_unread', counts.discussion + counts.research);
  }
  set('discussion', counts.discussion);

  return {
    counts,
    since,
    /** `time` is that of the latest row of all. */
    add(tab: CountedTab, more: number, time: number): void {
      latest[tab] = Math.max(latest[tab], time);
      set(tab, counts[tab] + more);
    },
    clear: (tab: CountedTab) => set(tab, 0),
  };
}
