import { withEllipsis } from '../../../lib/basics/wording';
import { missingIn } from '../../../lib/bible/absent-books';
import { askedPassages, askedReferences } from '../../../lib/bible/asked';
import { phrase } from '../../../lib/page/translate';
import { sameJson } from '../../../lib/store/json';
import { tellNothingAdded } from '../../../lib/ui/confirm-on-button';
import { toastAction, toastFailure } from '../../../lib/ui/overlays/notice';
import { toastKept } from '../../../lib/ui/overlays/storage-full';
import { tellOtherTranslation } from '../../../lib/ui/tell-translation';
import { type FrontEnd, report } from '../front-end';
import {
  freshNote,
  isBlank,
  isMadeForSent,
  isNamedBySent,
  nameFor,
  receivingNote,
  shownTitle,
  UNNAMED,
} from '../notes';
import { chosenNote, leaveNotes, noteAtHand, rememberOpened, unlockedBeside } from '../on-show';
import type { SentThing } from '../relayed';
import type { NotebookNote, NoteCrossRef, NoteRef } from '../types';
import { type Card, shownName } from './cards';
import { cardName, isSameThing } from './parse';
import { cardsFor, withPassages } from './quoted';

/** What the user is told on the way from a reference to its verses. */
interface Wording {
  resolving: string;
  unreadable: string;
  noVerses: string;
}

const wordingFor = (typed: string): Wording => ({
  resolving: phrase`Resolving ${typed}…`,
  unreadable: phrase`Could not parse "${typed}"`,
  noVerses: phrase`No verses for "${typed}"`,
});

/** A card for each book that is named: "John 3:16, 18; Rom 8" makes two. None where the user has been told why not. */
async function lookUp(front: FrontEnd, typed: string, own: Partial<Wording> = {}) {
  const wording = { ...wordingFor(typed), ...own };
  const references = askedReferences(typed);
  const missing = missingIn(typed, askedPassages(typed));
  if (missing) {
    front.toast(missing);
    return [];
  }
  if (references.length === 0) {
    toastFailure(wording.unreadable);
    return [];
  }
  front.toast(wording.resolving);
  try {
    const cards = await cardsFor(references);
    if (cards.every(({ text }) => text)) return cards;
    front.toast(wording.noVerses);
  } catch {
    const names = namesOf(references.map((reference) => ({ ref: cardName(reference) })));
    front.toast(phrase`Could not load ${names}. Check your connection and try again.`);
  }
  return [];
}

const namesOf = (cards: Pick<Card, 'ref' | 'link'>[]) => cards.map(shownName).join('; ');

/** How cards come to a note that the user hasn't chosen, so that they are told which it is. */
interface Sending {
  placeOf(note: NotebookNote | undefined): string;
  /** Whether they may have meant a new note. */
  isGuess: boolean;
  /** The note that had the cards until the user wanted a new one. */
  formerId?: string | undefined;
}

/** Attaches the cards that a note lacks. */
function attach(front: FrontEnd, noteId: string, cards: Card[], sending?: Sending): boolean {
  const attached = front.notebook.find(noteId)?.refs ?? [];
  const fresh = cards
    .filter((card) => !attached.some((other) => isSameThing(other, card)))
    .map((card) => ({ ...card, addedAt: Date.now() }));
  if (fresh.length === 0) {
    tellAttached(front, cards, sending?.placeOf(front.notebook.find(noteId)));
    return true;
  }
  const saved = front.notebook.touch(noteId, (note) => {
    const refs = [...note.refs, ...fresh];
    return isBlank(note) || isMadeForSent(note) ? { refs, title: nameFor(refs) } : { refs };
  });
  const names = namesOf(fresh);
  if (!sending) {
    report(front, saved, phrase`Added ${names}`);
    return saved !== 'gone';
  }
  const place = sending.placeOf(front.notebook.find(noteId));
  const takeBack = takingBack(front, noteId, fresh, sending.formerId);
  const putInNew = () => {
    takeBack();
    leaveNotes();
    send(front, undefined, cards, noteId);
  };
  const others = sending.isGuess ? [{ label: 'New note', run: putInNew }] : [];
  report(front, saved, () => toastAction(phrase`Added ${names} to ${place}`, 'Undo', takeBack, ...others));
  return saved !== 'gone';
}

/** Says that a note has them all, and which note that is where the user hasn't chosen it. */
function tellAttached(front: FrontEnd, cards: Card[], place = ''): void {
  const already = phrase(cards.length > 1 ? 'are already' : 'is already');
  const message = `${namesOf(cards)} ${already} ${place ? phrase`in ${place}` : phrase('attached')}`;
  void toastKept(front.notebook, message, front.toast);
  tellNothingAdded();
}

/** Takes cards back that were just sent to a note, with the note itself if that was only made for them. */
function takingBack(front: FrontEnd, noteId: string, cards: NoteRef[], formerId = ''): () => void {
  const sent = front.notebook.find(noteId);
  const isAll = sent !== undefined && isMadeForSent(sent) && sent.refs.length === cards.length;
  return () => {
    const isUnchanged = sameJson(front.notebook.find(noteId), sent);
    if (!isAll || !isUnchanged) return removeRefs(front, noteId, cards);
    report(front, front.notebook.remove(noteId));
    front.selectNote(formerId);
  };
}

/** Attaches what another tool sends to the note that the user is at, or else to a new one. */
export async function addRefObj(front: FrontEnd, ...cards: [Card, ...Card[]]): Promise<void> {
  const { notebook } = front;
  await front.opened();
  const atHand = await noteAtHand(notebook.load());
  const places = {
    shownId: front.shownId(),
    atHand,
    chosenId: chosenNote(),
    unlockedId: unlockedBeside(),
  };
  send(front, receivingNote(notebook.load(), places, cards[0]), cards);
}

function send(front: FrontEnd, known: NotebookNote | undefined, cards: Card[], formerId?: string): void {
  const isNew = !known || isBlank(known);
  const { id } = known ?? front.notebook.add(freshNote({ title: nameFor(cards) })).note;
  front.selectNote(id, { isSent: true });
  rememberOpened(id);
  attach(front, id, cards, {
    placeOf: (note) =>
      isNew ? phrase('a new note') : `“${withEllipsis(note ? shownTitle(note) : phrase('Untitled'), 40)}”`,
    isGuess: front.isUnseen === true && !isNew,
    formerId,
  });
  front.showSent?.();
}

/** Attaches a thing with its passages, as one card of its name. */
export async function pushThing(front: FrontEnd, thing: SentThing): Promise<void> {
  const { name, passages, text, source, link } = thing;
  const verses = passages ? await lookUp(front, passages) : [];
  const whole = withPassages(text, passages, verses);
  await addRefObj(front, { ref: name, text: whole, sourceTool: source, link });
}

/** Attaches what another tool sends. */
export async function pushRef(front: FrontEnd, ref: string, sourceTool = ''): Promise<void> {
  const [first, ...others] = (await lookUp(front, ref)).map((verses) => ({ ...verses, sourceTool }));
  if (first) await addRefObj(front, first, ...others);
  else tellNothingAdded();
}

/** Attaches what was typed, behind what was typed before it, and tells whether it did. */
export async function addScriptureByRef(
  front: FrontEnd,
  noteId: string,
  typed: string,
  before?: Promise<boolean>,
): Promise<boolean> {
  const found = typed.trim() ? await lookUp(front, typed.trim(), { resolving: 'Resolving…' }) : [];
  if (found.length > 0) await before;
  const cards = found.map((verses) => ({ ...verses, sourceTool: '' }));
  const isAttached = cards.length > 0 && attach(front, noteId, cards);
  if (isAttached) tellOtherTranslation(typed);
  return isAttached;
}

/** Attaches a reference that was clicked in the preview. */
export async function attachLinked(front: FrontEnd, noteId: string, ref: string): Promise<void> {
  const found = await lookUp(front, ref, { unreadable: 'Could not parse ref', noVerses: 'No verses found' });
  const cards = found.map((verses) => ({ ...verses, sourceTool: 'Preview' }));
  if (cards.length > 0) attach(front, noteId, cards);
}

export async function addCrossRef(
  front: FrontEnd,
  noteId: string,
  typed: string,
  reason: string,
  before?: Promise<boolean>,
): Promise<boolean> {
  const ref = typed.trim();
  if (!ref) front.toast('Enter a verse reference');
  const found = ref ? await lookUp(front, ref, { noVerses: phrase`No verses found for "${ref}"` }) : [];
  if (found.length === 0) return false;
  await before;
  const why = reason.trim();
  const there = front.notebook.find(noteId)?.crossRefs ?? [];
  const fresh = found
    .filter((card) => !there.some((other) => isSameThing(other, card) && (!why || other.reason === why)))
    .map((verses) => ({ ...verses, reason: why, addedAt: Date.now() }));
  if (fresh.length === 0) {
    tellAttached(front, found);
    return true;
  }
  // One that was noted without a reason has it now.
  const isOutdone = (card: NoteCrossRef) => !card.reason && fresh.some((other) => isSameThing(other, card));
  const saved = front.notebook.touch(noteId, ({ crossRefs = [] }) => ({
    crossRefs: [...crossRefs.filter((card) => !isOutdone(card)), ...fresh],
  }));
  report(front, saved, phrase`Cross-ref added: ${namesOf(fresh)}`);
  tellOtherTranslation(ref);
  return saved !== 'gone';
}

export function removeRefs(front: FrontEnd, noteId: string, cards: NoteRef[]): void {
  report(
    front,
    front.notebook.touch(noteId, (note) => {
      const refs = cards.reduce(without, note.refs);
      // Under the name of what was taken back, it would pass for a note of the user's own, and draw all that is sent.
      const isKept = !isNamedBySent(note) || (note.body && isNamedBySent({ ...note, refs }));
      return isKept ? { refs } : { refs, title: nameFor(refs) || (note.body && UNNAMED) };
    }),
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
