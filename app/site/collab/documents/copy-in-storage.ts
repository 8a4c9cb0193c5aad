import { receiveNotes } from '../../builder/core/listed';
import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { after, debounced } from '../../lib/basics/timing';
import { isBeside, liveIn, lockOf } from '../core/live-stamp';
import type { Documents, LiveDocument } from './documents';
import { bringSaved, joinStored, SEEN_MS, SETTLES_MS, whenTold } from './joining';
import type { OwnCopy } from './own-copy';
import { stamp } from './stamp';

/** Any other page puts what all have written into the stored copy, while no builder is open. */
export function followInStorage(
  documents: Documents,
  document: LiveDocument,
  copies: Map<string, OwnCopy>,
  signal: AbortSignal,
): void {
  const docs = openDocs();
  const stored = () => docs.load().find(({ id }) => id === document.id);
  let isPutting = false;
  let isTold = false;
  let isHolding = false;
  let hasEnded = false;
  function beforeSave(doc: Doc, present?: Doc): boolean {
    if (!isPutting) bringSaved(document, doc, present);
    stamp(document, doc);
    return !isPutting;
  }
  const copy = { document, beforeSave, end };

  function putIntoStorage(): void {
    const doc = stored();
    // What stands beside the text can't come to the others by a session that has been left.
    if (!doc || hasEnded || (signal.aborted && (!liveIn(doc, document.row) || isBeside(doc)))) return;
    joinStored(document, doc);
    const changed = doc.sections.filter(({ id, notes }) => !document.holds(id, notes));
    // What has just come into the text still passes for written beside it until the copy is saved.
    if (changed.length === 0 && liveIn(doc, document.row) && !isBeside(doc)) return;
    for (const section of changed) receiveNotes(section, document.notes(section.id));
    // The session may just have been left. Nobody asks `beforeSave` then, and others' words would pass for the user's own.
    stamp(document, doc);
    isPutting = true;
    docs.save(doc);
    isPutting = false;
  }

  /** The builder holds the lock for as long as it is open. One that is just opening must see what was stored here. */
  function put(): void {
    if (isHolding) {
      putIntoStorage();
      return;
    }
    void navigator.locks.request(lockOf(document.row), { ifAvailable: true }, async (lock) => {
      if (!lock) return;
      isHolding = true;
      putIntoStorage();
      await after(SEEN_MS);
      isHolding = false;
    });
  }
  const putSoon = debounced(SETTLES_MS, async () => {
    await whenTold(document, stored, signal);
    if (signal.aborted) return;
    isTold = true;
    // Until now, what the user saves on this page stands beside the text, with what stood there before.
    copies.set(document.id, copy);
    put();
  });
  const stop = documents.onChange((changed, sectionId) => {
    if (changed === document && sectionId) putSoon();
  });
  putSoon();
  function leave(): void {
    stop();
    putSoon.cancel();
    if (isTold) put();
  }
  signal.addEventListener('abort', leave);

  function end(): void {
    hasEnded = true;
    copies.delete(document.id);
    leave();
  }
}
