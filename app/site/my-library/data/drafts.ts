/** What each tool's record is as an item of the library. */

import { resultAddress, resultTitle, type StoredScore } from '../../atlas/core/study/scores';
import {
  BEGUN_NOTE,
  type MapNote,
  measuredSize,
  measurementAddress,
  noteId,
  placeId,
  type SavedMeasurement,
  type SavedPlace,
} from '../../atlas/core/study/stores';
import { contentsOf, foundBy, layoutOf } from '../../builder/core/contents';
import { readDoc, recordsOf } from '../../builder/core/normalise';
import { plainText } from '../../builder/core/rich-text/plain';
import type { LibraryItem } from '../../highlights/core/items';
import type { Goal } from '../../journey/core/goals';
import type { Message } from '../../journey/core/messages';
import type { StudyPlan } from '../../journey/core/plans/records';
import { type Study, wordsIn } from '../../journey/core/studies';
import { yearIfOther } from '../../lib/basics/dates';
import { asText, asTime, firstText } from '../../lib/basics/values';
import { countOf, dotted } from '../../lib/basics/wording';
import { books, englishName } from '../../lib/bible/books';
import { pageLanguage, phrase, t } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { foundBy as noteFoundBy } from '../../notebook/core/listing';
import { shownTitle } from '../../notebook/core/notes';
import { excerptOf } from '../../notebook/core/text/excerpt';
import type { NotebookNote } from '../../notebook/core/types';
import { positionName } from '../../read/core/address';
import type { PositionBookmark } from '../../read/core/kept-places';
import { startedPlans, writtenAt } from '../../reading-plans/core/plans';
import type { ReadingPlanState } from '../../reading-plans/core/types';
import { giftOf } from '../../research/core/saved';
import type { ChatSession } from '../../research/core/types';
import type { StrongsNote, StrongsNotes } from '../../strongs/core/notes-form';
import { type JournalNote, noteId as journalId } from '../../topics/core/journal';
import type { MemorizeEntry } from '../../topics/core/memorize';
import { type SavedRecord, savedId } from '../../topics/core/saved-items';
import type { WordStudyNotes } from '../../wordstudy/core/notes-form';
import { isUsersEntry, type TrainerItem, trainerLabel } from '../core/apologetics';
import { addressOf, kindOfDoc, titleOf } from '../core/title-and-address';
import type { VerseNote } from '../core/verse-notes';
import { makePreview, normTags, textsOf } from './items';
import type { ItemDraft } from './types';

/**
 * A stored record whose fields may be missing or of an unexpected type, which is why they are read
 * through helpers such as asText and asTime.
 */
export type Found = Record<string, unknown>;

/**
 * A value that gives no time counts as 0 and is passed over, so a missing `updated` falls back to
 * `created`. With no usable time the result is 0.
 */
const firstTime = (...values: unknown[]) => values.map(asTime).find(Boolean) ?? 0;
/** My Library writes it as a heading: "Untitled Sermon", "Untitled Bible Study". In Spanish, headings have small letters. */
const unnamed = (kind: string) =>
  pageLanguage()
    ? titleOf(kind, '')
    : titleOf(kind, '').replace(/\b[a-z]/g, (letter) => letter.toUpperCase());
/**
 * A name of nothing but spaces counts as no name.
 */
const titled = (kind: string, name: unknown) => (asText(name).trim() ? titleOf(kind, name) : unnamed(kind));
/**
 * Spread first in a draft, so that a field written after it, such as an id with a prefix, replaces
 * the one from here. The id and tags are passed on as they were stored.
 */
const common = (raw: { id?: unknown; tags?: unknown }) => ({ id: raw.id, tags: raw.tags, raw });

/** The words with which a document begins. In another style than sections, those are a template's that nobody sees. */
function firstWords(doc: Found): string {
  const isInSections = layoutOf({ writingStyle: asText(doc.writingStyle) }) === 'sections';
  // A section may hold its words under one of four names, and the first that has text is taken.
  // The other layouts are read through their fields, in the order in which contentsOf gives them.
  const texts = isInSections
    ? recordsOf(doc.sections).map(({ notes, content, text, body }) => firstText(notes, content, text, body))
    : contentsOf(readDoc(doc)).fields.map(({ value }) => value);
  for (const text of texts) {
    // A text can be markup without a word in it, such as an introduction not yet written, so
    // emptiness is judged after the markup is gone.
    const words = plainText(text).trim();
    if (words) return words;
  }
  return '';
}

export function sermonItem(stored: object): ItemDraft {
  const doc = stored as Found;
  return {
    ...common(doc),
    title: titled(kindOfDoc(doc), doc.title),
    // By its sender, what came back from a friend is told from one's own.
    preview: makePreview(dotted(asText(doc.gift), firstWords(doc))),
    // A function, so that the whole document is gone through only when a search asks for its
    // words, not whenever the list is made.
    words: () => foundBy(readDoc(doc)),
    at: firstTime(doc.updated, doc.created),
  };
}

/**
 * The sender goes before the excerpt, unless `gift` holds an envelope, which is not text to show.
 * shownTitle gets an empty fallback so that titled can supply the heading for a note without a
 * name.
 */
export function noteItem(note: NotebookNote): ItemDraft {
  return {
    ...common(note),
    title: titled('note', shownTitle(note, '')),
    preview: makePreview(dotted(isEnvelope(note.gift ?? '') ? '' : note.gift, excerptOf(note))),
    words: () => noteFoundBy(note),
    at: firstTime(note.updatedAt, note.createdAt),
  };
}

/**
 * The preview has the description alone, while `text` takes the words of the whole study, so a
 * search can find more than the list shows.
 */
export function studyItem(study: Study): ItemDraft {
  return {
    ...common(study),
    title: titled('study', study.title),
    preview: makePreview(study.description),
    text: wordsIn(study),
    at: study.updated || study.created,
  };
}

export function goalItem(goal: Goal): ItemDraft {
  const { title, targetDate, note, milestones, updatedAt, createdAt } = goal;
  // The last second of the target day stands for the goal's date. If that gives no time, `due` is
  // 0 and the preview is left with the note.
  const due = asTime(`${targetDate}T23:59:59`);
  return {
    ...common(goal),
    title: titled('goal', title),
    preview: makePreview(dotted(due && phrase`due ${yearIfOther(due)}`, note)),
    text: [note, ...milestones.map(({ label }) => label)].join('\n'),
    at: updatedAt || createdAt,
  };
}

/** `words` are those of its verses, if they are there, and `searched` the same with a psalm's title. */
export function markItem(mark: LibraryItem, words = '', searched = words): ItemDraft {
  // Whatever is not a bookmark is listed as a highlight. The user's own note goes before the words
  // of the verse in the preview, but both can be searched.
  return {
    ...common(mark),
    kind: mark.type === 'bookmark' ? 'bookmark' : 'highlight',
    title: mark.ref,
    preview: makePreview(mark.note || words),
    text: `${mark.note}\n${searched}`,
    at: mark.at,
  };
}

/** A place where the user stopped reading. */
export function positionItem({ id, bid, c, v, at }: PositionBookmark): ItemDraft {
  return {
    id: `position:${id}`,
    title: positionName({ bid, c, v: v ?? null }),
    // A saved verse has its words here.
    preview: phrase('Reading position'),
    at,
  };
}

/** The plans that were started, then those that the user wrote, started or not. */
export function planItems(state: ReadingPlanState): ItemDraft[] {
  // Plans of the user's own are left out here because they follow from custom_plans below; a
  // started one would otherwise be listed twice. A started plan whose definition is not found
  // stays in.
  const started = startedPlans(state)
    .filter(({ definition }) => !definition?.custom)
    .map(({ id, name, progress }) => ({ id, title: name, at: progress.startedAt, raw: progress }));
  // Not each of these plans has a `created` field, and one without a usable time there is dated by
  // writtenAt.
  const own = (state.custom_plans ?? []).map((plan) => ({
    ...common(plan),
    title: titled('reading_plan', plan.name),
    preview: makePreview(plan.desc),
    at: ('created' in plan && asTime(plan.created)) || writtenAt(plan),
  }));
  return [...started, ...own];
}

/**
 * The source is set to the explorer here, as it is for chats and saved topics. A guide without a
 * title goes by its passage.
 */
export function guideItem(guide: Found): ItemDraft {
  return {
    ...common(guide),
    source: 'explorer',
    title: titled('passage_guide', guide.title || guide.ref),
    preview: makePreview(guide.ref),
    at: asTime(guide.created),
  };
}

/**
 * A title that the user gave comes before the session's own, but one of spaces only is passed
 * over. Kept guides and shared research build on this draft and then put their own address or
 * preview over it.
 */
export function chatItem(stored: ChatSession | SavedRecord): ItemDraft {
  const session = stored as Found;
  return {
    ...common(session),
    source: 'explorer',
    title: titled('chat', asText(session.customTitle).trim() || session.title),
    at: firstTime(session.updated, session.created),
  };
}

/** A passage guide opens as it was kept. Its passage alone would ask for another. */
export function keptGuideItem(session: ChatSession): ItemDraft {
  return { ...chatItem(session), url: addressOf('chat', session, 'library') };
}

/** A friend's research lies among the explorer's saved items, which have an address of their own. */
export function sharedResearchItem(saved: SavedRecord): ItemDraft {
  // The address is that of a saved topic although the draft is made as a chat. Only the id goes
  // into it, because the record's other fields play no part in opening it.
  const url = addressOf('saved_topic', { id: saved.id }, 'library');
  return { ...chatItem(saved), preview: makePreview(giftOf(saved)), url };
}

/** A search, or a topic of the topical concordance. */
export function savedTopicItem(saved: SavedRecord): ItemDraft {
  const { customTitle, q, n, title, tags, updated, created, at } = saved;
  // The id is worked out from the record, not read from it, and is put into `raw` as well, so that
  // whoever works with the raw record meets the same id as the list.
  const id = savedId(saved);
  return {
    id,
    source: 'explorer',
    title: titled('saved_topic', firstText(customTitle, q, n, title)),
    text: textsOf([q, n]).join('\n'),
    tags,
    at: firstTime(updated, created, at),
    raw: { ...saved, id },
  };
}

const unsavedPreview = (text: string) =>
  makePreview(`${t('reader.notes.unsaved', 'Not saved yet')}: ${text}`);

export function verseNoteItem({ key, text, tags, time, isUnsaved }: VerseNote): ItemDraft {
  // A key has the book first and its numbers after it, parted by dots: for one that ends in
  // “.3.16” the numbers are joined to “3:16”. A key with a chapter alone gets no colon.
  const [book = '', ...numbers] = key.split('.');
  return {
    id: `verse:${key}`,
    title: `${englishName(book)} ${numbers.join(':')}`,
    preview: isUnsaved ? unsavedPreview(text) : makePreview(text),
    text,
    tags,
    at: time,
    raw: { canonical: key },
  };
}

/** A note on a word is titled by its Strong's number; one on a verse that a search has found, by both. */
export function strongsNoteItems({ lemmas, occ }: StrongsNotes): ItemDraft[] {
  // Both kinds of note share this shape. They differ in the title and in what `raw` needs for
  // finding the note again.
  const item = (
    key: string,
    { text, updatedAt }: StrongsNote,
    title: string,
    raw: { number: string; verseId?: string },
  ): ItemDraft => ({
    id: `strongs:${key}`,
    title,
    preview: makePreview(text),
    text,
    at: updatedAt,
    raw,
  });
  // The key is a Strong's number and a verse id with “|” between them. The verse lies in the last
  // book whose offset is not above its id, so the books must stand in rising order: with offsets
  // 0, 100 and 250, verse 180 belongs to the second. If none fits, the title has the number
  // without a book.
  const onVerse = (key: string) => {
    const [number = '', verseId] = key.split('|');
    const book = books.findLast(({ offset }) => offset <= Number(verseId));
    return [`${number} · ${book?.name ?? ''}`, { number, verseId }] as const;
  };
  return [
    ...Object.entries(lemmas).map(([id, note]) => item(id, note, id, { number: id })),
    ...Object.entries(occ).map(([key, note]) => item(key, note, ...onVerse(key))),
  ];
}

export function wordStudyNoteItems(notes: WordStudyNotes): ItemDraft[] {
  // The entry's key is the only name there is, so the title is made from it: “living-water”
  // becomes “Living water”, with a capital on the first word alone.
  return Object.entries(notes).map(([entry, { text, updated }]) => ({
    id: `wordstudy:${entry}`,
    title: entry.replaceAll('-', ' ').replace(/^./, (letter) => letter.toUpperCase()),
    preview: makePreview(text),
    text,
    at: updated,
    raw: { entry },
  }));
}

export function studyPlanItem(plan: StudyPlan): ItemDraft {
  const { title, overview, updatedAt, createdAt } = plan;
  // The overview serves twice: shortened for the list, and whole for the search.
  return {
    ...common(plan),
    title: titled('study_plan', title),
    preview: makePreview(overview),
    text: overview,
    at: updatedAt || createdAt,
  };
}

export function journalItem(note: JournalNote): ItemDraft {
  const { ref, text, at } = note;
  // An entry without a passage gets the heading for an unnamed one. The id is worked out from the
  // note and also goes into `raw` without the prefix, for those who look the note up.
  const [title, id] = [ref || titled('journal', ''), journalId(note)];
  return {
    id: `journal:${id}`,
    title,
    preview: makePreview(text),
    text,
    at,
    raw: { noteId: id },
  };
}

export function memorizeItem({ ref, txt, added }: MemorizeEntry): ItemDraft {
  // An entry is known by its passage, so the reference serves as id, title and key in `raw`.
  return {
    id: `memorize:${ref}`,
    title: ref,
    preview: makePreview(txt),
    text: txt,
    at: added,
    raw: { ref },
  };
}

export function mapNoteItem(note: MapNote): ItemDraft {
  const { loc, text, ts } = note;
  // The same id stands with a prefix in the draft and without one in `raw`, next to the location
  // that the note belongs to.
  const id = noteId(note);
  return {
    id: `map-note:${id}`,
    title: titled('map_note', loc),
    preview: makePreview(text),
    text,
    at: ts,
    raw: { loc, noteId: id },
  };
}

export function begunMapNoteItem(note: MapNote): ItemDraft {
  // A note still being written has the fixed id BEGUN_NOTE in place of one worked out from it,
  // both in the draft and in `raw`. Title, text and time stay those of a finished note.
  return {
    ...mapNoteItem(note),
    id: `map-note:${BEGUN_NOTE}`,
    preview: unsavedPreview(note.text),
    raw: { loc: note.loc, noteId: BEGUN_NOTE },
  };
}

export function placeItem(place: SavedPlace): ItemDraft {
  const { name, ref, ts } = place;
  return { id: `place:${placeId(place)}`, title: name, preview: makePreview(ref), at: ts, raw: place };
}

export function measurementItem(measurement: SavedMeasurement): ItemDraft {
  const { id, notes, ts } = measurement;
  // The measurement's own id is used without a prefix, and its address is worked out here from the
  // whole record.
  return {
    id,
    title: notes || 'Measurement',
    preview: measuredSize(measurement),
    at: ts,
    raw: measurement,
    url: measurementAddress(measurement),
  };
}

/** The best result on each map. */
export function quizItems(scores: Record<string, StoredScore>): ItemDraft[] {
  // A best of 8 out of 10 reads “Best score 8 / 10”; without a total, or with 0, the part from the
  // slash on is left out. A result without a label is titled by the key of its tool.
  return Object.entries(scores).map(([tool, { label, best, total, attempts, at }]) => ({
    id: `quiz:${tool}`,
    title: resultTitle(label || tool),
    preview: dotted(phrase(`Best score ${best}${total ? ` / ${total}` : ''}`), countOf(attempts, 'attempt')),
    at,
    url: resultAddress(tool),
  }));
}

export function wordItem(word: Found): ItemDraft {
  return {
    ...common(word),
    title: asText(word.word).trim(),
    preview: makePreview(word.definition),
    at: asTime(word.created),
  };
}

export function strongsItem(entry: Found): ItemDraft {
  // Trimming lets either half be missing: number and word give “G26 love”, the number alone “G26”.
  // With neither, the id is the title.
  const name = `${asText(entry.number)} ${asText(entry.word)}`.trim();
  return { ...wordItem(entry), title: name || asText(entry.id) };
}

/**
 * An archived message gives no draft, so callers must reckon with undefined.
 */
export function messageItem(message: Message): ItemDraft | undefined {
  if (message.archived) return undefined;
  const refs = message.verseRefs.map(({ ref }) => ref).filter(Boolean);
  const tags = normTags([...message.tags, message.category]);
  const beginning = makePreview(message.body);
  // Without a title the message goes by the beginning of its body. The preview would then say the
  // same again, so it gives the verse references instead, as it does when the body is empty.
  const title = titled('message', message.title.trim() || beginning);
  return {
    id: `msg:${message.id}`,
    title,
    // A short one is its own title.
    preview: beginning && beginning !== title ? beginning : makePreview(refs.join(', ')),
    text: [title, message.body, tags.join(' '), refs.join(' ')].join(' '),
    tags,
    at: message.updatedAt || message.createdAt,
    raw: message,
  };
}

/**
 * Entries that are not the user's give no draft, so here too the result may be undefined.
 */
export function trainerItem(entry: TrainerItem): ItemDraft | undefined {
  if (!isUsersEntry(entry)) return undefined;
  const type = entry.type || 'note';
  const doctrine = asText(entry.doctrineTag);
  const refs = textsOf(entry.scriptureTags);
  // Doctrines, categories and passages all become tags. The type is added below with a prefix: an
  // entry without a type gets “cat-note”.
  const named = [doctrine, ...textsOf(entry.doctrineTags), ...textsOf(entry.categoryTags), ...refs];
  const tags = normTags([...named, 'apologetics', `cat-${type}`]);
  const preview = makePreview(gistOf(entry.content)) || makePreview(doctrine);
  // An untitled entry is named by the label of its type and its doctrine. A type that has no label
  // gets the general heading for an unnamed entry.
  const title = asText(entry.title).trim() || dotted(trainerLabel(type) ?? unnamed('apologetics'), doctrine);
  return {
    id: `cat:${entry.id}`,
    title,
    preview,
    text: [title, preview, tags.join(' '), refs.join(' ')].join(' '),
    tags,
    at: firstTime(entry.updated, entry.created),
    raw: entry,
  };
}

/**
 * Content may be plain text or a record. Plain text is handed back as it is, and of a record the
 * first field with text is taken, the summary before the rest and the title last.
 */
function gistOf(content: unknown): unknown {
  if (!isRecord(content)) return content;
  return firstText(content.summary, content.text, content.value, content.notes, content.title);
}
