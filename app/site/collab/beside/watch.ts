import type { Doc } from '../../builder/core/types';
import { followTyping } from '../../lib/ui/typing-pause';
import type { QvCollab } from '../../shared/collab';
import { addAwaited, completeCopies } from '../core/awaited-copies';
import { keptSession } from '../core/kept-texts';
import { LATE_WORDS_MS, rowIn } from '../core/live-stamp';
import { loadTexts } from '../core/load-texts';
import { readStored } from '../session/stored';
import { findSession, openBeside, sessionsWith } from './room';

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
  /** Those that are over, and whose last words this page has looked for. */
  const lookedAfter = new Set<string>();
  const typingPauses = followTyping();
  let leave: (() => void) | undefined;
  let telling: Promise<void> | undefined;
  let isJoining = false;

  function account() {
    const [client, userId] = [window.CloudAccount?.getSupabaseClient(), window.CloudAccount?.getUser()?.id];
    if (!client || !userId) throw new Error('Not signed in.');
    return { client, userId };
  }

  /**
   * Others' last words are at the service. Another device brings them into the document, too, but by way of the account, and
   * perhaps it is closed by now.
   */
  function bringLastWords(): void {
    const isDue = (doc: Doc) => !doc.live && rowIn(doc) && doc.updated > Date.now() - LATE_WORDS_MS;
    const due = window.BX_App?.docs().filter((doc) => isDue(doc) && !lookedAfter.has(rowIn(doc))) ?? [];
    if (due.length === 0) return;
    for (const doc of due) lookedAfter.add(rowIn(doc));
    addAwaited(due.map((doc) => ({ row: rowIn(doc), copy: doc.id, next: 0 })));
    void completeCopies();
  }

  /** What an earlier page wrote in a session's text, and closed without a connection, reaches the others after its end, too. */
  async function tellLastWords(): Promise<void> {
    const { client, userId } = account();
    const session = keptSession();
    const attendance = session && (await findSession(client, userId, [session], 'ended'));
    if (!attendance) return;
    const texts = await loadTexts();
    await texts.tellLast(openBeside(client, attendance).room);
  }

  async function join(rows: string[]): Promise<void> {
    await telling;
    const { client, userId } = account();
    const attendance = await findSession(client, userId, await sessionsWith(client, rows), 'active');
    if (collab.session()) return;
    if (!attendance || attendance.participant.is_leaving) {
      closeTexts(rows);
      bringLastWords();
      return;
    }
    const texts = await loadTexts();
    if (collab.session() || leave) return;
    const { room, close } = openBeside(client, attendance, async (isOver) => {
      // The others would get half a sentence.
      await typingPauses();
      await texts.settled().catch(() => {});
      leave?.();
      // What this device has written last would else pass for words that are still to come by the text.
      if (isOver) closeTexts(rows);
      // By now the user may be back.
      look();
    });
    const end = texts.enter(room);
    leave = () => {
      leave = undefined;
      end();
      close();
    };
  }

  function look(): void {
    if (collab.session() || leave || isJoining || !window.CloudAccount?.isSignedIn()) return;
    // The user has left the session here, and the service may not have heard of it yet.
    if (readStored()?.leaving) return;
    // Where that fails, it is tried again with the next news.
    telling ??= tellLastWords().catch(() => {
      telling = undefined;
    });
    bringLastWords();
    const rows = window.BX_App?.docs().flatMap((doc) => (doc.live ? rowIn(doc) : [])) ?? [];
    if (rows.length === 0) return;
    // It is asked anew each time whether their session goes on: the user may leave one and come back.
    isJoining = true;
    join(rows)
      .catch(() => {})
      .finally(() => {
        isJoining = false;
      });
  }

  window.CloudAccount?.onSyncStatusChange(({ state }) => {
    if (state === 'synced') look();
  });
  for (const entrance of ['session_started', 'session_joined', 'session_rejoined'] as const)
    collab.on(entrance, () => leave?.());
}
