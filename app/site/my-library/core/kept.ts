/**
 * What the user keeps in all the tools, for pages that show it side by side. Each function opens one tool's store, which
 * then follows the account on this page too, and gives what reads it: what stands there now, less what was deleted; a
 * broken store is an empty one. None of it may be changed in place. `onNews` hears of every change.
 */

import { type StoredScore, scoresStore } from '../../atlas/core/study/scores';
import {
  begunNotes,
  type MapNote,
  measurementsStore,
  NOTE_DRAFT_KEY,
  notesStore,
  placesStore,
  type SavedMeasurement,
  type SavedPlace,
} from '../../atlas/core/study/stores';
import { openDocs } from '../../builder/core/store/docs';
import type { StoredDoc } from '../../builder/core/store/docs-form';
import {
  type LibraryItem,
  type LibraryState,
  libraryStore,
  type RecentVerse,
  visibleItems,
} from '../../highlights/core/items';
import { withSeenVerses } from '../../highlights/core/layers';
import { type ActivityEvent, activityStore } from '../../journey/core/activity';
import { type Goal, goalsStore } from '../../journey/core/goals';
import { type Message, messagesStore } from '../../journey/core/messages';
import type { StudyPlan } from '../../journey/core/plans/records';
import { plansStore } from '../../journey/core/plans/store';
import { type Study, studiesStore } from '../../journey/core/studies';
import { onceEach } from '../../lib/basics/once-each';
import { asText } from '../../lib/basics/values';
import { createReader } from '../../lib/store/reader';
import { parseList, parseMap } from '../../lib/store/records';
import { followStored, isRecord, readJson, recordIn } from '../../lib/store/storage';
import { createStore } from '../../lib/store/synced-store';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { bookmarksStore, type PositionBookmark } from '../../read/core/kept-places';
import { asDraft, NOTE_DRAFTS_KEY } from '../../read/core/note-draft';
import { userNotesStore } from '../../read/core/user-notes';
import { readingPlansStore } from '../../reading-plans/core/form';
import type { ReadingPlanState } from '../../reading-plans/core/types';
import { isBlank } from '../../research/core/sessions';
import { sessionsStore } from '../../research/core/store';
import type { ChatSession } from '../../research/core/types';
import { type StrongsNotes, strongsNotesStore } from '../../strongs/core/notes-form';
import { type JournalNote, journalForm } from '../../topics/core/journal';
import { type MemorizeEntry, memorizeForm } from '../../topics/core/memorize';
import { isUsersOwn, liveRecords, type SavedRecord, savedStore } from '../../topics/core/saved-items';
import { type TrayItem, trayStore } from '../../tray/core/items';
import { type WordStudyNotes, wordStudyNotesStore } from '../../wordstudy/core/notes-form';
import { asTrainerEntries, type TrainerItem } from './apologetics';
import { type VerseNote, verseNotesIn, withDrafts } from './verse-notes';

type Found = Record<string, unknown>;
type OnNews = () => void;

/** As they lie in storage: `readDoc` makes a whole document of one. */
export function openSermons(onNews: OnNews): () => StoredDoc[] {
  return openDocs(onNews).stored;
}

/** The body of a locked note is its envelope: see `isEnvelope`. */
export function openNotes(onNews: OnNews): () => NotebookNote[] {
  const { load } = openNotebook(onNews);
  return () => load().notes;
}

export function openStudies(onNews: OnNews): () => Study[] {
  const { read } = createStore({ ...studiesStore, onNews });
  return () => read().studies;
}

export function openGoals(onNews: OnNews): () => Goal[] {
  const { read } = createStore({ ...goalsStore, onNews });
  return () => read().goals;
}

/** Highlights, with the verses that are seen in their colours, and bookmarks. */
export function openMarks(onNews: OnNews): () => LibraryItem[] {
  const { read } = createStore({ ...libraryStore, onNews });
  const visibleIn = onceEach(({ items }: LibraryState) => withSeenVerses(visibleItems(items)));
  return () => visibleIn(read());
}

/** The passages at which the user has stayed for a moment, latest first. */
export function openVisits(onNews: OnNews): () => RecentVerse[] {
  const { read } = createStore({ ...libraryStore, onNews });
  return () => read().recent;
}

/** Where the user stopped reading. */
export function openPositions(onNews: OnNews): () => PositionBookmark[] {
  return createStore({ ...bookmarksStore, onNews }).read;
}

export function openPlans(onNews: OnNews): () => ReadingPlanState {
  return createStore({ ...readingPlansStore, onNews }).read;
}

export function openChats(onNews: OnNews): () => ChatSession[] {
  const { read } = createStore({ ...sessionsStore, onNews });
  return () => read().sessions.filter((session) => !session.deleted && !isBlank(session));
}

/** Searches, topics, and research from friends. */
export function openSavedTopics(onNews: OnNews): () => SavedRecord[] {
  const { read } = createStore({ ...savedStore, onNews });
  return () => liveRecords(read()).filter(isUsersOwn);
}

/** With the archived ones. */
export function openMessages(onNews: OnNews): () => Message[] {
  const { read } = createStore({ ...messagesStore, onNews });
  return () => read().messages;
}

export function openActivity(onNews: OnNews): () => ActivityEvent[] {
  const { read } = createStore({ ...activityStore, onNews });
  return () => read().events;
}

export function openVerseNotes(onNews: OnNews): () => VerseNote[] {
  // What a later key says of a verse prevails.
  const older = ['bible_notes_v1', 'qv_bible_user_notes_v1'].map((key) => follow(key, recordIn, onNews));
  const { read } = createStore({ ...userNotesStore, onNews });
  const drafts = follow(NOTE_DRAFTS_KEY, (found) => parseMap(found, asDraft), onNews);
  let sources: object[] = [];
  let notes: VerseNote[] = [];
  return () => {
    const [saved, unsaved] = [[...older.map((notes) => notes()), read()], drafts()];
    const present = [...saved, unsaved];
    // There may be thousands, and whoever lists them knows one again by its object.
    if (present.some((source, index) => source !== sources[index])) {
      sources = present;
      notes = withDrafts(verseNotesIn(Object.assign({}, ...saved)), unsaved);
    }
    return notes;
  };
}

/** Notes on Strong's numbers, and on what a search has found. */
export function openStrongsNotes(onNews: OnNews): () => StrongsNotes {
  return createStore({ ...strongsNotesStore, onNews }).read;
}

/** By the dictionary's entries. */
export function openWordStudyNotes(onNews: OnNews): () => WordStudyNotes {
  return createStore({ ...wordStudyNotesStore, onNews }).read;
}

/** What people write on the atlas about places. */
export function openMapNotes(onNews: OnNews): () => MapNote[] {
  return createStore({ ...notesStore, onNews }).read;
}

/** The map note that hasn't been added yet: who stopped in the middle of it looks for it, too. */
export function openBegunMapNotes(onNews: OnNews): () => MapNote[] {
  return follow(NOTE_DRAFT_KEY, begunNotes, onNews);
}

/** The places that are starred on the atlas. */
export function openPlaces(onNews: OnNews): () => SavedPlace[] {
  return createStore({ ...placesStore, onNews }).read;
}

/** Paths that were measured on the atlas. */
export function openMeasurements(onNews: OnNews): () => SavedMeasurement[] {
  return createStore({ ...measurementsStore, onNews }).read;
}

/** The scores of the atlas's quizzes, by map set. */
export function openQuizScores(onNews: OnNews): () => Record<string, StoredScore> {
  return createStore({ ...scoresStore, onNews }).read;
}

/** Dated notes, the oldest first. */
export function openJournal(onNews: OnNews): () => JournalNote[] {
  return createStore({ ...journalForm, ...storedAs('zan_eov_journal_v1'), onNews }).read;
}

/** Verses to learn. */
export function openMemorize(onNews: OnNews): () => MemorizeEntry[] {
  return createStore({ ...memorizeForm, ...storedAs('zan_eov_mem_v1'), onNews }).read;
}

const storedAs = (key: string) => ({ key, tool: key });

export function openStudyPlans(onNews: OnNews): () => StudyPlan[] {
  const { read } = createStore({ ...plansStore, onNews });
  return () => read().plans;
}

/** Oldest first. */
export function openTray(onNews: OnNews): () => TrayItem[] {
  const older = follow('qv_builder_tray_v1', asOlderTray, onNews);
  const { read } = createStore({ ...trayStore, onNews });
  return () => {
    const items = read();
    return items.length > 0 || Array.isArray(readJson(trayStore.key)) ? items : older();
  };
}

/** Its items had other names for some members, and may have no id. */
function asOlderTray(found: unknown): TrayItem[] {
  const items = parseList(found, (item) => ({
    ...item,
    id: asText(item.id) || String((found as unknown[]).indexOf(item)),
    label: item.label || item.title,
    source: isRecord(item.source) ? item.source.source || item.source.tool : item.source,
    addedAt: item.addedAt || item.ts || item.added,
    ...(item.canonical ? { meta: { canonical: item.canonical, ...(isRecord(item.meta) && item.meta) } } : {}),
  }));
  return trayStore.parse(items);
}

/** The apologetics trainer's, a section of the website. */
export interface Trainer {
  /** With the trainer's own books among them. */
  entries: TrainerItem[];
  reviews: Record<string, Found>;
  camps: Record<string, Found>;
}

export function openTrainer(onNews: OnNews): () => Trainer {
  const entries = follow('qv_apologetics_library_v1', asTrainerEntries, onNews);
  const reviews = follow('cat_cme_v1', (found) => parseMap(recordIn(found).nodes, (node) => node), onNews);
  const camps = follow('cat_camps_v1', (found) => parseMap(found, (camp) => camp), onNews);
  return () => ({ entries: entries(), reviews: reviews(), camps: camps() });
}

/** A list that only the website's sections write, by itself or as a member of a record. */
export function openWebsiteList(key: string, member: string, onNews: OnNews): () => Found[] {
  const entriesIn = (found: unknown) => parseList(found, (entry) => (asText(entry.id) ? entry : undefined));
  return follow(key, (found) => entriesIn(isRecord(found) ? found[member] : found), onNews);
}

/** For what lies on this device alone: no tool of ours writes it any more, or ever did. */
function follow<T>(key: string, parse: (found: unknown) => T, onNews: OnNews): () => T {
  followStored(key, onNews);
  return createReader({ key, parse });
}
