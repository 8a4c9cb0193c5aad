import { loadScript } from '../../lib/page/load-script';
import type { QvCollab } from '../../shared/collab';
import { rowIn } from '../core/live-stamp';
import { findSession, openBeside } from './room';

/** The session with these rows is over: from now on its documents are joined like any others. */
export function closeTexts(rows: string[]): void {
  for (const doc of window.BX_App?.docs() ?? []) {
    if (!doc.live || !rows.includes(rowIn(doc))) continue;
    doc.live = undefined;
    window.BX_App?.markDirty(doc.id);
  }
}

/**
 * A document that is written in by all, in a session on another device of the user's, comes by way of the account and says
 * so. Then this device joins its text, too, by itself: what the user types here would otherwise be a version beside it.
 */
export function watchOwnTexts(collab: QvCollab): void {
  /** The rows of which it is known whether their session goes on. */
  const known = new Set<string>();
  let leave: (() => void) | undefined;

  async function join(rows: string[]): Promise<void> {
    const [client, userId] = [window.CloudAccount?.getSupabaseClient(), window.CloudAccount?.getUser()?.id];
    if (!client || !userId) throw new Error('Not signed in.');
    const attendance = await findSession(client, userId, rows);
    if (collab.session()) return;
    if (!attendance) return closeTexts(rows);
    await loadScript('/shared/collab-documents.js');
    if (collab.session() || leave) return;
    const { room, close } = openBeside(client, attendance, () => {
      leave?.();
      closeTexts(rows);
    });
    const end = window.QvCollabDocuments?.enter(room);
    leave = () => {
      leave = undefined;
      end?.();
      close();
    };
  }

  function look(): void {
    if (collab.session() || leave || !window.CloudAccount?.isSignedIn()) return;
    const live = window.BX_App?.docs().filter((doc) => doc.live) ?? [];
    const rows = live.map(rowIn).filter((row) => !known.has(row));
    if (rows.length === 0) return;
    for (const row of rows) known.add(row);
    join(rows).catch(() => {
      for (const row of rows) known.delete(row);
    });
  }

  window.CloudAccount?.onSyncStatusChange(({ state }) => {
    if (state === 'synced') look();
  });
  for (const entrance of ['session_started', 'session_joined', 'session_rejoined'] as const)
    collab.on(entrance, () => leave?.());
}
