import { receiveNotes } from '../../builder/core/listed';
import { addTyped } from '../../builder/core/rich-text/join-typed';
import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc } from '../../builder/core/types';
import { after } from '../../lib/basics/timing';
import { toast } from '../../lib/ui/overlays/notice';
import { leftWords, takeLeftWords } from '../core/left-words';
import { liveIn, noteBrought, stampIn, textIn } from '../core/live-stamp';
import type { Documents, LiveDocument } from './documents';
import { hasComeSoFar, hasMet } from './stamp';

/** How long the others, or the account, have to tell of words that a copy has and the session's text lacks. */
const PATIENCE_MS = 10_000;
const LOOK_MS = 100;
const ASK_MS = 2000;
/** Other pages see a moment late what one has stored. By then they may have written over it, and it is stored once more. */
export const SEEN_MS = 250;
/** Longer than the builder waits before it saves. */
export const SETTLES_MS = 1000;

/**
 * Waits until the session's text has all that a copy has from it. What the user writes before that is noted beside the text:
 * brought into one that lacks the words around it, it would stand anywhere.
 */
export async function whenTold(
  document: LiveDocument,
  copy: () => Doc | undefined,
  signal: AbortSignal,
): Promise<void> {
  // What a text says before it was read is nothing but its beginning.
  const isSame = (doc: Doc) => document.isRead() && saysTheSame(document, doc);
  const isClear = (doc = copy()) => !doc || isSame(doc) || hasComeSoFar(document, doc);
  let deadline = Date.now() + PATIENCE_MS;
  let isAnswered = false;
  while (!signal.aborted && !isClear()) {
    const isDue = Date.now() >= deadline;
    if (isDue || !isAnswered) {
      const doc = copy();
      // Over a line that is cut nobody can tell, and it may have been cut since the last answer.
      isAnswered = !doc || !hasMet(document, doc) || (await document.refresh()) === undefined;
      if (isAnswered && isDue) return;
      if (!isAnswered) deadline = Date.now() + PATIENCE_MS;
    }
    await after(isAnswered ? LOOK_MS : ASK_MS);
  }
}

/** Writes into the session's text what one version of a document has changed in another. */
export function bringChanges(document: LiveDocument, before: Doc, after: Doc): void {
  const was = new Map(before.sections.map(({ id, notes }) => [id, notes]));
  for (const { id, notes } of after.sections) {
    const known = was.get(id) ?? '';
    if (notes !== known && !document.holds(id, notes))
      document.bringNotes(id, addTyped(known, notes, document.notes(id)));
  }
}

/** The same for a document that is saved in the place of `present`, which then says what the text says. */
export function bringSaved(document: LiveDocument, doc: Doc, present = doc): void {
  bringChanges(document, present, doc);
  for (const section of doc.sections) receiveNotes(section, document.notes(section.id) || section.notes);
}

/**
 * Brings what was written in the stored copy beside the session's text into that, once: from then on it says the same. That
 * may have been while the user had left the session. A copy of which it isn't known what was written beside the text becomes a
 * snapshot.
 */
export function joinStored(document: LiveDocument, doc: Doc, stored = doc): void {
  const met = stampIn(stored, document.row);
  if (met && liveIn(stored, document.row)) {
    bringChanges(document, textIn(stored), doc);
    noteBrought(doc, document.row, stored);
  } else if (met) {
    document.bringCopy(stored.sections, met.state);
    bringChanges(document, stored, doc);
  }
  if (hasComeSoFar(document, doc) || saysTheSame(document, doc)) return;
  (window.BX_Snapshots ?? openSnapshots()).push(doc.id, doc, 'Before the session’s text');
  if (!hasMet(document, doc))
    toast('The session has a later text of this document. Yours is under Snapshots.');
}

/** Brings in what closed windows had written in a document before they had the session's text. */
export async function bringLeftWords(
  documents: Documents,
  document: LiveDocument,
  signal: AbortSignal,
): Promise<void> {
  const isLeft = (doc: Doc) => doc.id === document.id && hasMet(document, doc);
  await whenTold(document, () => leftWords().find(isLeft), signal);
  const left = signal.aborted ? [] : takeLeftWords(isLeft);
  if (left.length === 0) return;
  documents.prepare();
  for (const doc of left) {
    if (liveIn(doc, document.row)) bringChanges(document, textIn(doc), doc);
    // It stands beside the text of another session, and so may more that this one lacks.
    else document.bringCopy(doc.sections, stampIn(doc, document.row)?.state ?? '');
  }
  // At once: the next window would take for its own what still stands beside the text.
  const docs = openDocs();
  const stored = docs.load().find(({ id }) => id === document.id);
  if (!stored) return;
  // Another window may not have the text yet.
  noteBrought(stored, document.row);
  docs.save(stored);
}

const saysTheSame = (document: LiveDocument, { sections }: Doc) =>
  sections.every(({ id, notes }) => document.holds(id, notes));
