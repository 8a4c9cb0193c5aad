import { fetchVerses } from '../../../lib/bible/verse-loader';
import { sameJson } from '../../../lib/store/json';
import { toastFailure } from '../../../lib/ui/overlays/notice';
import { type FrontEnd, report } from '../front-end';
import { activeNote, freshNote } from '../notes';
import type { NoteCrossRef, NoteRef } from '../types';
import type { Card } from './cards';
import { formatRef, parseRefStr, quote, quoteOpening } from './parse';

/** What the user is told on the way from a reference to its verses. */
interface Wording {
  resolving: string;
  unreadable: string;
  noVerses: string;
}

const wordingFor = (typed: string): Wording => ({
  resolving: `Resolving ${typed}…`,
  unreadable: `Could not parse "${typed}"`,
  noVerses: `No verses for "${typed}"`,
});

/** Finds the verses that a typed reference names; nothing where the user has been told why not. */
async function lookUp(front: FrontEnd, typed: string, own: Partial<Wording> = {}, textOf = quote) {
  const wording = { ...wordingFor(typed), ...own };
  const reference = parseRefStr(typed);
  if (!reference) {
    toastFailure(wording.unreadable);
    return undefined;
  }
  front.toast(wording.resolving);
  try {
    const text = textOf(await fetchVerses('/sermon/', reference.book.id), reference.spec);
    if (text) return { ref: formatRef(reference), text };
    front.toast(wording.noVerses);
  } catch {
    front.toast(`Could not load ${formatRef(reference)}. Check your connection and try again.`);
  }
  return undefined;
}

function attach(front: FrontEnd, noteId: string, card: Card): boolean {
  const saved = front.notebook.touch(noteId, ({ refs }) => ({
    refs: [...refs, { ...card, addedAt: Date.now() }],
  }));
  report(front, saved, `Added ${card.ref}`);
  return saved !== 'gone';
}

/** Attaches what another tool sends to the note in the editor, and in an empty notebook to a new one. */
export async function addRefObj(front: FrontEnd, card: Card): Promise<void> {
  const { notebook } = front;
  await front.opened();
  const { id } =
    notebook.find(front.shownId()) ??
    activeNote(notebook.load()) ??
    notebook.add(freshNote({ title: card.ref })).note;
  front.selectNote(id);
  attach(front, id, card);
}

/** Attaches a passage that another tool sends, and tells whether it did. */
export async function pushRef(front: FrontEnd, ref: string, sourceTool = ''): Promise<boolean> {
  const verses = await lookUp(front, ref, {}, quoteOpening);
  if (verses) await addRefObj(front, { ...verses, sourceTool });
  return verses !== undefined;
}

/** Attaches what was typed, and tells whether it did. */
export async function addScriptureByRef(front: FrontEnd, noteId: string, typed: string): Promise<boolean> {
  const verses = typed.trim() && (await lookUp(front, typed.trim(), { resolving: 'Resolving…' }));
  return verses ? attach(front, noteId, { ...verses, sourceTool: '' }) : false;
}

/** Attaches a reference that was clicked in the preview. */
export async function attachLinked(front: FrontEnd, noteId: string, ref: string): Promise<void> {
  const verses = await lookUp(front, ref, { unreadable: 'Could not parse ref', noVerses: 'No verses found' });
  if (verses) attach(front, noteId, { ...verses, sourceTool: 'Preview' });
}

export async function addCrossRef(
  front: FrontEnd,
  noteId: string,
  typed: string,
  reason: string,
): Promise<boolean> {
  const ref = typed.trim();
  if (!ref) front.toast('Enter a verse reference');
  const verses = ref && (await lookUp(front, ref, { noVerses: `No verses found for "${ref}"` }));
  if (!verses) return false;
  const card = { ...verses, reason: reason.trim(), addedAt: Date.now() };
  const saved = front.notebook.touch(noteId, ({ crossRefs = [] }) => ({ crossRefs: [...crossRefs, card] }));
  report(front, saved, `Cross-ref added: ${card.ref}`);
  return saved !== 'gone';
}

export function removeRef(front: FrontEnd, noteId: string, card: NoteRef): void {
  report(
    front,
    front.notebook.touch(noteId, ({ refs }) => ({ refs: without(refs, card) })),
  );
}

export function removeCrossRef(front: FrontEnd, noteId: string, card: NoteCrossRef): void {
  report(
    front,
    front.notebook.touch(noteId, ({ crossRefs = [] }) => ({ crossRefs: without(crossRefs, card) })),
  );
}

/** The cards without one, which is found by what the user saw: its place in the list may have changed since. */
function without<Item>(cards: Item[], card: Item): Item[] {
  const place = cards.findIndex((other) => sameJson(other, card));
  return cards.filter((_, index) => index !== place);
}
