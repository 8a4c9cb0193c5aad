import { MINUTE } from '../../lib/basics/dates';
import { asText, asTime } from '../../lib/basics/values';
import { countOf } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { changeTime } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { isRecord, listIn } from '../../lib/store/storage';
import { type Typing, withOvertaking } from '../../lib/store/typing';
import { lastWriting, writersAfter, writersAt } from '../../lib/store/writers';
import { cleanTags } from '../../research/core/text';
import { isEnvelope } from './envelope';
import { saveHistory } from './history';
import { isSameThing, keptCards, nameOfCard, passagesOf } from './references/parse';
import type { NotebookDb, NotebookNote, NoteRef } from './types';

/** What a new note is called until its user names it. */
export const UNNAMED = 'Untitled note';

/** A new note's id. */
export function uid(): string {
  return `n${Date.now().toString(36)}${randomTail(5)}`;
}

export function findNote(db: NotebookDb, id: string | null | undefined): NotebookNote | undefined {
  return db.notes.find((note) => note.id === id);
}

type NoteContent = Pick<NotebookNote, 'title' | 'body' | 'refs' | 'crossRefs'>;

/** Whether two notes say the same: one may have been sent, or imported, twice. */
export function isSameNote(one: NoteContent, other: NoteContent): boolean {
  const contentIn = ({ title, body, refs, crossRefs = [] }: NoteContent) =>
    JSON.stringify([
      ...[title, body, refs.flatMap(keptCards).map((card) => [card.ref, card.text, card.link])],
      crossRefs.map(({ ref, reason }) => [ref, reason]),
    ]);
  return one.title === other.title && contentIn(one) === contentIn(other);
}

/** The active note. There is one whenever there is any note. */
export function activeNote(db: NotebookDb): NotebookNote | undefined {
  return findNote(db, db.activeNoteId) ?? db.notes[0];
}

/** What is sent within this time after something else belongs with it. */
const TOGETHER_MS = 30 * MINUTE;

type Sent = Pick<NoteRef, 'ref' | 'link'>;

/** Where the user is as something is sent: the note on show there, or else the one that they still have at hand. */
export interface Whereabouts {
  shownId?: string | undefined;
  atHand?: string | undefined;
  /** The note that the user turned to last by themselves. */
  chosenId?: string | undefined;
  /** The locked note that is on show with its text. */
  unlockedId?: string | undefined;
}

/** Whether a note takes what is sent while it is on show. A locked one does as long as its text can be read. */
export const takes = ({ id, encrypted, status }: NotebookNote, unlockedId?: string) =>
  (!encrypted || id === unlockedId) && status !== 'archived';

/** Whether a note takes what its user collects while it isn't on show. */
const isForCollecting = (note: NotebookNote) => takes(note) && !isAsSent(note);

/** Whether the user can be at a note still, though it isn't on show. Who reads what others have written is at their own. */
export const isOwn = (note: NotebookNote) => takes(note) && (isMadeForSent(note) || !isAsSent(note));

/**
 * The note that takes what other tools send: the one on show, or one of the user's own that they are still at. One that is
 * put away or locked takes nothing. One that was only made for something else that was sent takes what follows at once, or
 * once the user has turned to it, and the same thing again at any time.
 */
export function receivingNote(
  db: NotebookDb,
  { shownId, atHand, chosenId, unlockedId }: Whereabouts,
  sent?: Sent,
  now = Date.now(),
): NotebookNote | undefined {
  const shown = findNote(db, shownId);
  if (shown) return takes(shown, unlockedId) ? shown : undefined;
  const last = findNote(db, atHand);
  if (last && (isForCollecting(last) || (last.id === chosenId && isOwn(last)))) return last;
  if (!sent) return undefined;
  const made = db.notes.filter((note) => takes(note) && isMadeForSent(note));
  const isJustMade = (note: NotebookNote) => note === last && now - (note.updatedAt ?? 0) < TOGETHER_MS;
  return made.find(({ refs }) => refs.some((card) => isSameThing(card, sent))) ?? made.find(isJustMade);
}

const isCalledAs = (title: string, card: Sent) => isSameThing({ ...card, ref: title }, card);

/** More names than that don't fit into a list of notes. */
const MOST_OF_NAMES = 60;

const namesIn = (cards: Sent[]) => [...new Set(cards.map(nameOfCard))];
const BETWEEN_NAMES = '; ';
const listed = (names: string[]) => names.join(BETWEEN_NAMES);

/**
 * What a note is called that nobody has named: as the place or word with which it began, which all else there is about, or as
 * its passages, of which the first few have room. A single one stands for all.
 */
export function nameFor(cards: Sent[]): string {
  const [first] = cards;
  const names = first && !passagesOf(first) ? [nameOfCard(first)] : namesIn(cards);
  const left = names.findIndex(
    (_, index) => index > 0 && listed(names.slice(0, index + 1)).length > MOST_OF_NAMES,
  );
  return listed(left < 0 ? names : [...names.slice(0, left), ...(left > 1 ? ['…'] : [])]);
}

/** Whether a title names what was sent, or the first of it: more may have come since from another device. */
function isNameFor(title: string, cards: Sent[]): boolean {
  const [first] = cards;
  const isListed = listed([...namesIn(cards), '']).startsWith(listed([title.replace(/; …$/, ''), '']));
  return first !== undefined && title !== '' && (isListed || isCalledAs(title, first));
}

type Named = { title: string; refs: Sent[] } & Partial<Pick<NotebookNote, 'titledAt' | 'gift'>>;

/** Whether a note is called as what was sent to it, not by its user. */
export const isNamedBySent = ({ title, titledAt, refs, gift }: Named) =>
  !titledAt && !gift && isNameFor(title, refs);

/** The same, where nobody has written in it. */
export const isMadeForSent = (note: NotebookNote) => !note.body && isNamedBySent(note);

/**
 * What a note is called on this page. A name that nobody has typed is kept in English, for devices in any language, and shown in
 * that of the page.
 */
export const shownTitle = (note: Named, untitled = phrase('Untitled')): string =>
  (note.title === UNNAMED || isNamedBySent(note) ? inPhrases(note.title) : note.title) || untitled;

const inPhrases = (names: string) => listed(names.split(BETWEEN_NAMES).map((name) => phrase(name)));

/** Whether a note is as others or another tool have made it: its user has neither named it nor written in it. */
function isAsSent({
  title,
  titledAt,
  refs,
  gift,
  copyOf,
  session_id,
  writers,
  createdAt = 0,
  updatedAt,
}: NotebookNote): boolean {
  const isWritten = lastWriting(writers ?? writersAt(updatedAt)).ts > createdAt;
  const isOfOthers = gift !== undefined || copyOf !== undefined || session_id !== undefined;
  return (
    !titledAt &&
    !isWritten &&
    (isOfOthers || isNameFor(title, refs) || refs.some((card) => isCalledAs(title, card)))
  );
}

/** Whether a note has nothing left, as one whose only card was taken back. The next card names it. */
export const isBlank = ({ title, body, refs, gift }: NotebookNote) =>
  !title && !body && !gift && refs.length === 0;

export function withActive(db: NotebookDb, id: string): NotebookDb {
  return db.activeNoteId !== id && findNote(db, id) ? { ...db, activeNoteId: id } : db;
}

export function withNewNote(db: NotebookDb, note: NotebookNote): NotebookDb {
  return { ...db, notes: [note, ...db.notes] };
}

/** Puts each of the named notes through `change`, which takes no version and stamps nothing by itself. */
export function withChanged(
  db: NotebookDb,
  ids: string[],
  change: (note: NotebookNote) => NotebookNote,
): NotebookDb {
  const wanted = new Set(ids);
  return { ...db, notes: db.notes.map((note) => (wanted.has(note.id) ? change(note) : note)) };
}

export function withoutNotes(db: NotebookDb, ids: string[]): NotebookDb {
  const unwanted = new Set(ids);
  const notes = db.notes.filter((note) => !unwanted.has(note.id));
  const isActiveGone = db.activeNoteId !== null && unwanted.has(db.activeNoteId);
  return { ...db, notes, activeNoteId: isActiveGone ? (notes[0]?.id ?? null) : db.activeNoteId };
}

/** A note after a change of its content, of which no version is taken. An envelope gives way only to another. */
export function stamped(note: NotebookNote, changes: Partial<NotebookNote>, now = Date.now()): NotebookNote {
  const next = { ...note, ...changes, updatedAt: changeTime(note.updatedAt, now) };
  const body = note.encrypted && !isEnvelope(next.body) ? note.body : next.body;
  const writers = writersAfter({ writers: note.writers, time: note.updatedAt }, body !== note.body, now);
  return { ...next, body, ...(writers && { writers }) };
}

/**
 * The change of a note by what was typed into its text. What the field hadn't shown yet stays in it, and so does an envelope:
 * another window may have locked the note a moment ago.
 */
export const withTyped =
  (typing: Typing) =>
  ({ body, encrypted }: NotebookNote): Partial<NotebookNote> =>
    encrypted ? {} : { body: withOvertaking(typing, body) };

/** A note after a change of its content, with its text as the newest version. */
export function touched(note: NotebookNote, changes: Partial<NotebookNote>, now = Date.now()): NotebookNote {
  // The text before the change becomes a version too: one that came whole, as by an import, would be lost with the
  // first key.
  const before = 'body' in changes && !changes.encrypted ? saveHistory(note, note.updatedAt ?? now) : note;
  return saveHistory(stamped(before, changes, now), now);
}

export function freshNote(options: Partial<NotebookNote> = {}, now = Date.now()): NotebookNote {
  const given = Object.entries(options).filter(([, value]) => value !== undefined);
  return {
    id: uid(),
    title: UNNAMED,
    body: '',
    refs: [],
    tags: [],
    color: '',
    folder: '',
    pinned: false,
    status: '',
    studyType: '',
    crossRefs: [],
    history: [],
    aiSummary: null,
    aiKeyThemes: null,
    aiPrayerPoints: null,
    aiBodyHash: null,
    studyGoalId: '',
    studyGoalTitle: '',
    encrypted: false,
    createdAt: now,
    updatedAt: now,
    ...Object.fromEntries(given),
  };
}

export function copyOf(note: NotebookNote, now = Date.now()): NotebookNote {
  const title = `${note.title || 'Untitled'} (copy)`;
  // What was begun for a task is still the note itself.
  const { madeFor: _, ...own } = structuredClone(note);
  return { ...own, id: uid(), title, createdAt: now, updatedAt: now };
}

/** A note of what came from outside. Only its title, text, cards and tags are taken, each as text. */
export function noteFrom(
  { title, body, refs, tags }: Record<string, unknown>,
  unnamed: { title: string; sourceTool: string },
  now = Date.now(),
): NotebookNote {
  const card = ({
    ref,
    text,
    sourceTool,
    addedAt,
    link,
    insertOverride,
  }: Record<string, unknown>): NoteRef => ({
    ref: asText(ref),
    text: asText(text),
    sourceTool: asText(sourceTool) || unnamed.sourceTool,
    addedAt: asTime(addedAt) || now,
    ...(asText(link) && { link: asText(link) }),
    ...(asText(insertOverride) && { insertOverride: asText(insertOverride) }),
  });
  return {
    id: uid(),
    title: asText(title) || unnamed.title,
    body: asText(body),
    // A document of a live study may name a passage alone.
    refs: listIn(refs)
      .map((ref) => card(isRecord(ref) ? { ...ref, ref: ref.ref || ref.refStr } : { ref }))
      .flatMap(keptCards),
    tags: cleanTags(tags),
    folder: '',
    createdAt: now,
    updatedAt: now,
  };
}

/** A tag as it is kept, whatever way it was typed. */
export function asTag(typed: string): string {
  return typed.trim().toLowerCase();
}

export function countOfNotes(count: number): string {
  return countOf(count, 'note');
}
