/*
 * Turns whatever was stored or received into a notebook whose known members have their types.
 * asNotebook takes the top level and hands each note, with its id settled, to asNote. That one
 * mends the required members itself and the optional ones through OPTIONAL_MEMBERS, and cards in
 * both places go through asCard. Unknown members of a note, or of a card in refs and crossRefs,
 * are carried along by the spreads, while unknown ones of the notebook itself are left out.
 */
import { asText, asTime } from '../../../lib/basics/values';
import { idIn } from '../../../lib/store/record-id';
import { parseList, parseMap } from '../../../lib/store/records';
import { asMarks } from '../../../lib/store/removals';
import { isRecord } from '../../../lib/store/storage';
import { asWriters } from '../../../lib/store/writers';
import type { NotebookDb, NotebookNote } from '../types';

type Found = Record<string, unknown>;

export function emptyDb(): NotebookDb {
  return { version: 1, activeNoteId: null, folders: [], notes: [] };
}

/** The notebook in whatever was stored or received, with its folders as they were found. */
export function asNotebook(found: unknown): NotebookDb {
  if (!isRecord(found)) return emptyDb();
  const { activeNoteId, folders, renamed, filled, notes } = found;
  // renamed and filled are spread from a condition: where it is false, nothing is spread, so an
  // absent map stays absent instead of becoming an empty one.
  return {
    version: 1,
    activeNoteId: asText(activeNoteId) || null,
    folders: Array.isArray(folders) ? folders.map(asText) : [],
    ...(isRecord(renamed) && {
      renamed: parseMap(renamed, ({ to, at }) => ({ to: asText(to), at: asTime(at) })),
    }),
    ...(isRecord(filled) && { filled: parseMap(filled, asWriters) }),
    notes: parseList(notes, (note) => asNote({ ...note, id: idIn(note) })),
  };
}

/** A note from storage or from outside. What the notebook knows of it has its type; optional members may be missing. */
export function asNote(found: Found): NotebookNote {
  // Only undefined counts as missing here. A pinned of null is still mended, and comes out as
  // false.
  const mended = Object.entries(OPTIONAL_MEMBERS)
    .filter(([name]) => found[name] !== undefined)
    .map(([name, mend]) => [name, mend(found[name])]);
  // The order counts: found comes first, so that each member set below it replaces the raw one.
  return {
    ...found,
    id: asText(found.id),
    title: asText(found.title),
    body: asText(found.body),
    refs: parseList(found.refs, (card) => ({
      ...card,
      ...asCard(card),
      sourceTool: asText(card.sourceTool),
      ...('insertOverride' in card && { insertOverride: asText(card.insertOverride) }),
      ...('link' in card && { link: asText(card.link) }),
    })),
    folder: asText(found.folder),
    ...Object.fromEntries(mended),
  };
}

/** What every card of a note has. */
export function asCard({ ref, text, addedAt }: Found) {
  return { ref: asText(ref), text: asText(text), addedAt: asTime(addedAt) };
}

const asFlag = (value: unknown) => value === true;
const asResult = (value: unknown) => (typeof value === 'string' ? value : null);

const OPTIONAL_MEMBERS: { [Name in keyof NotebookNote]?: (value: unknown) => NotebookNote[Name] } = {
  formerFolder: asText,
  staysOut: asFlag,
  filedAt: asTime,
  titledAt: asTime,
  formerTitles: (titles) => parseList(titles, ({ title, ts }) => ({ title: asText(title), ts: asTime(ts) })),
  takenOff: asMarks,
  writers: asWriters,
  // Entries that are no texts are dropped, not turned into texts.
  tags: (tags) => (Array.isArray(tags) ? tags.filter((tag) => typeof tag === 'string') : []),
  color: asText,
  pinned: asFlag,
  status: asText,
  studyType: asText,
  crossRefs: (cards) =>
    parseList(cards, (card) => ({ ...card, ...asCard(card), reason: asText(card.reason) })),
  // A wc that Number can't read gives NaN, which is falsy and so becomes 0. The member by is left
  // out unless it is a text.
  history: (versions) =>
    parseList(versions, ({ ts, body, wc, by }) => ({
      ts: asTime(ts),
      body: asText(body),
      wc: Number(asText(wc)) || 0,
      ...(typeof by === 'string' && { by }),
    })),
  aiSummary: asResult,
  aiKeyThemes: asResult,
  aiPrayerPoints: asResult,
  aiBodyHash: asResult,
  studyGoalId: asText,
  studyGoalTitle: asText,
  encrypted: asFlag,
  createdAt: asTime,
  updatedAt: asTime,
  templateId: asText,
  madeFor: asText,
  gift: asText,
};
