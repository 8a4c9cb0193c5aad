import type { Doc } from '../../builder/core/types';
import { after } from '../../lib/basics/timing';
import { asTime } from '../../lib/basics/values';
import { followTyping } from '../../lib/ui/typing-pause';
import type { QvCollab } from '../../shared/collab';
import { addAwaited, completeCopies } from '../core/awaited-copies';
import type { Attendance } from '../core/events';
import { keptSession } from '../core/kept-texts';
import { isBeside, LATE_WORDS_MS, rowIn } from '../core/live-stamp';
import { loadTexts } from '../core/load-texts';
import type { CollabSession } from '../core/rows';
import { readStored } from '../session/stored';
import { findSession, openBeside, sessionsWith } from './room';

/** So long after its end, a session is still told what was written here before this device had its text. */
const JUST_OVER_MS = 60_000;
/** So long a document may take to join its session's text. */
const JOINS_WITHIN_MS = 10_000;
const LOOK_MS = 200;
/** So long after the end, the user's other devices have saved what was just being written there. */
const ASKS_AFTER_MS = 20_000;

/** The texts in which all write in documents of the user's, as far as this page knows. */
const rowsHere = () => window.BX_App?.docs().flatMap((doc) => (doc.live ? rowIn(doc) : [])) ?? [];

const docsWith = (rows: string[]) =>
  window.BX_App?.docs().filter((doc) => doc.live && rows.includes(rowIn(doc))) ?? [];

/** Whether a document was kept from a text in which all wrote. One that the user has made of such a copy has other sections. */
const isCopy = ({ copyOf, sections }: Doc) =>
  copyOf?.state !== undefined && sections.some(({ id }) => id in (copyOf.words ?? {}));

const isSynced = () => window.CloudAccount?.getSyncStatus().state === 'synced';

/** The session with these rows is over: from now on its documents are joined like any others. */
export function closeTexts(rows: string[]): void {
  const docs = docsWith(rows);
  for (const doc of docs) {
    doc.live = undefined;
    window.BX_App?.markDirty(doc.id);
  }
  // Nobody may sit at this device, and the account tells of nothing unless it is asked.
  if (docs.length > 0) setTimeout(() => void window.CloudAccount?.cloudSaveNow(), ASKS_AFTER_MS);
}

/**
 * A document that is written in by all, in a session on another device of the user's, comes by way of the account and says
 * so. Then this device joins its text, too, by itself: what the user types here would otherwise be a version beside it.
 */
export function watchOwnTexts(collab: QvCollab): void {
  /** Those that are over, and whose last words this page has looked for. */
  const lookedAfter = new Set<string>();
  /** Those that this page knows to be over. */
  const over = new Set<string>();
  /** Those that were known here as the page opened. */
  let known: string[] | undefined;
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
   * Others' last words are at the service. Another device brings them into the document or copy, too, but by way of the account,
   * and perhaps it is closed by now.
   */
  function bringLastWords(): void {
    const isRecent = (doc: Doc) => !doc.live && doc.updated > Date.now() - LATE_WORDS_MS;
    const recent = window.BX_App?.docs().filter(isRecent) ?? [];
    // Of several copies of one text, the latest is to have the rest.
    const copies = recent.filter(isCopy).sort((one, other) => one.created - other.created);
    const due = [
      ...recent.map((doc) => ({ row: rowIn(doc), copy: doc.id, next: 0 })),
      ...copies.map(({ id, copyOf }) => ({ row: copyOf?.row ?? '', copy: id, next: 0 })),
    ].filter(({ row }) => row && !lookedAfter.has(row));
    if (due.length === 0) return;
    for (const { row } of due) lookedAfter.add(row);
    addAwaited(due);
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

  /**
   * The session of these rows; also one that has just ended, where the user had written before this page heard of it. What they
   * write on one that knew of it, and hadn't the text by its end, is theirs alone.
   */
  async function sessionOf(rows: string[]): Promise<Attendance | undefined> {
    const { client, userId } = account();
    const ids = await sessionsWith(client, rows);
    const find = (status: CollabSession['status']) => findSession(client, userId, ids, status);
    const active = await find('active');
    const isNew = (doc: Doc) => !known?.includes(rowIn(doc)) && !over.has(rowIn(doc));
    if (active || !docsWith(rows).some((doc) => isBeside(doc) && isNew(doc))) return active;
    const ended = await find('ended');
    return ended && Date.now() - asTime(ended.session.ended_at) < JUST_OVER_MS ? ended : undefined;
  }

  async function join(rows: string[]): Promise<void> {
    await telling;
    const attendance = await sessionOf(rows);
    if (collab.session()) return;
    if (!attendance || attendance.participant.is_leaving) {
      for (const row of rows) over.add(row);
      // What another device has of the text comes first.
      if (!isSynced()) return;
      closeTexts(rows);
      bringLastWords();
      return;
    }
    const texts = await loadTexts();
    if (collab.session() || leave) return;
    async function finish(isOver: boolean): Promise<void> {
      // The others would get half a sentence.
      await typingPauses();
      const deadline = Date.now() + JOINS_WITHIN_MS;
      while (docsWith(rows).some(({ id }) => !texts.has(id)) && Date.now() < deadline) await after(LOOK_MS);
      await texts.settled().catch(() => {});
      leave?.();
      // What this device has written last would else pass for words that are still to come by the text.
      if (isOver) closeTexts(rows);
      // By now the user may be back.
      look();
    }
    const { room, close } = openBeside(account().client, attendance, finish);
    const end = texts.enter(room);
    leave = () => {
      leave = undefined;
      end();
      close();
    };
    if (attendance.session.status === 'ended') void finish(true);
  }

  function look(): void {
    if (collab.session() || leave || isJoining || !window.CloudAccount?.isSignedIn()) return;
    // The user has left the session here, and the service may not have heard of it yet.
    if (readStored()?.leaving) return;
    const isMet = isSynced();
    if (isMet) {
      // Where that fails, it is tried again with the next news.
      telling ??= tellLastWords().catch(() => {
        telling = undefined;
      });
      bringLastWords();
    }
    const rows = rowsHere().filter((row) => isMet || !over.has(row));
    // What was kept of an earlier session's text gives way to this one's, so it is told before.
    if (rows.length === 0 || (!telling && keptSession())) return;
    // It is asked anew each time whether their session goes on: the user may leave one and come back.
    isJoining = true;
    join(rows)
      .catch(() => {})
      .finally(() => {
        isJoining = false;
      });
  }

  // Whoever writes without a rest over a slow line isn't "synced" before they pause, and the session may be over by then.
  window.CloudAccount?.onSyncStatusChange(({ state }) => {
    if (window.BX_App) known ??= rowsHere();
    if (state === 'synced' || state === 'syncing') look();
  });
  // This page was in the text itself.
  collab.on('session_cleared', () => {
    for (const row of rowsHere()) over.add(row);
  });
  for (const entrance of ['session_started', 'session_joined', 'session_rejoined'] as const)
    collab.on(entrance, () => leave?.());
}
