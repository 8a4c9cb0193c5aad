import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { RichText } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { debounced } from '../../lib/basics/timing';
import { countWords } from '../../lib/basics/wording';
import { createLosses } from '../../lib/live/losses';
import { phrase } from '../../lib/page/translate';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import { withNotes } from '../core/live-stamp';
import type { Documents, LiveDocument } from './documents';
import { MOST_LOST_IN_WRITING } from './text/compare';

const NAME = 'Before others deleted text';
const MOST_KEPT = 20;
/** What somebody cuts may be about to stand elsewhere. */
const SETTLES_MS = 1500;

/** What a document says: its words, and the notes of its sections. */
interface Version {
  text: string;
  notes: Record<string, RichText>;
}

/**
 * Keeps the owner's document as it stood before others deleted a good part of it, be it never so short a time. Gives what
 * ends that.
 */
export function keepWhatOthersDelete(documents: Documents, document: LiveDocument): () => void {
  const losses = createLosses<Version>(
    ({ text }) => text,
    (count) => count > MOST_LOST_IN_WRITING,
  );
  const ids = () => document.heads().map(({ id }) => id);
  const textNow = () => ids().map(document.plain).join('\n');
  const notesOf = (ids: string[]) => Object.fromEntries(ids.map((id) => [id, document.notes(id)]));

  let version: Version = { text: textNow(), notes: notesOf(ids()) };
  return documents.onChange((changed, sectionId, move, isByOthers) => {
    if (changed !== document) return;
    const before = version;
    version = { text: textNow(), notes: { ...before.notes, ...notesOf(sectionId ? [sectionId] : ids()) } };
    const lost = move && isByOthers && losses(before, version.text);
    if (lost) keep(document.id, lost);
  });
}

function keep(docId: string, { text, notes }: Version): void {
  const doc = (window.BX_App?.docs() ?? openDocs().load()).find(({ id }) => id === docId);
  if (!doc) return;
  const snapshots = window.BX_Snapshots ?? openSnapshots();
  const earlier = snapshots.forDoc(docId).filter(({ name }) => name === NAME);
  // The owner's other devices see the same, and keep it under the same id.
  const before = withNotes(doc, (id) => notes[id]);
  snapshots.push(docId, before, NAME, `s_${hash32(text)}`);
  // Somebody may delete on and on: the first of them stay, and the latest.
  for (const { id } of earlier.slice(MOST_KEPT / 2, 1 - MOST_KEPT / 2)) snapshots.remove(docId, id);
}

/** Tells the owner when others have emptied a section, and where its text is. Each of their pages does so. */
export function tellWhatOthersEmpty(documents: Documents, document: LiveDocument): () => void {
  const wordsIn = (id: string) => countWords(document.plain(id));
  /** How many words the sections have, and how many they had but for what their owner has taken out. */
  const counts = new Map<string, { now: number; most: number }>();
  const countAnew = (id: string) => counts.set(id, { now: wordsIn(id), most: wordsIn(id) });
  for (const { id } of document.heads()) countAnew(id);
  /** Perhaps somebody has typed over all of it. */
  const isEmptied = (id: string) => {
    const { now, most } = counts.get(id) ?? { now: 0, most: 0 };
    return most > MOST_LOST_IN_WRITING && now * 10 <= most;
  };

  const tellSoon = debounced(SETTLES_MS, () => {
    const emptied = document.heads().filter(({ id }) => isEmptied(id));
    if (emptied.length === 0) return;
    for (const { id } of emptied) countAnew(id);
    const message = phrase`Others have emptied a section of “${document.title}”. Its text is under Snapshots.`;
    const { BX_App } = window;
    if (BX_App?.doc()?.id === document.id) toastAction(message, 'Snapshots', BX_App.openSnapshots);
    else toast(message);
  });
  const stop = documents.onChange((changed, sectionId, move, isByOthers) => {
    if (changed !== document || !sectionId) return;
    const [now, before] = [wordsIn(sectionId), counts.get(sectionId) ?? { now: 0, most: 0 }];
    const isTheirs = move && isByOthers;
    // Of what is gone already, as much counts no longer as the owner takes out of the rest.
    const left = isTheirs ? 1 : Math.min(now / Math.max(before.now, 1), 1);
    counts.set(sectionId, { now, most: Math.max(now, before.most * left) });
    if (isTheirs && isEmptied(sectionId)) tellSoon();
  });
  return () => {
    stop();
    tellSoon.cancel();
  };
}
