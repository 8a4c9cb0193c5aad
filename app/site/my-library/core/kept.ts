import { DOCS_KEY, docsForm, type StoredDoc } from '../../builder/core/store/docs-form';
import { type ActivityEvent, activityStore } from '../../journey/core/activity';
import { type Message, messagesStore } from '../../journey/core/messages';
import { type Study, studiesStore } from '../../journey/core/studies';
import { asText } from '../../lib/basics/values';
import { createReader } from '../../lib/store/reader';
import { parseList, parseMap } from '../../lib/store/records';
import { isRecord, recordIn } from '../../lib/store/storage';
import { NOTEBOOK_KEY } from '../../notebook/core/store';
import { notebookForm } from '../../notebook/core/store/form';
import type { NotebookNote } from '../../notebook/core/types';
import { readingPlansStore } from '../../reading-plans/core/form';
import { planById } from '../../reading-plans/core/plans';
import { progressIn } from '../../reading-plans/core/progress';
import type { PlanProgress, ReadingPlanDef, ReadingPlanState } from '../../reading-plans/core/types';
import { researchForm, SESSIONS_KEY } from '../../research/core/form';
import type { ChatSession } from '../../research/core/types';
import { liveRecords, type SavedRecord, savedForm } from '../../topics/core/saved-items';
import { type TrayItem, trayStore } from '../../tray/core/items';
import { asTrainerItems, type TrainerItem } from './apologetics';
import { type VerseNote, verseNotesIn } from './verse-notes';

type Found = Record<string, unknown>;

/**
 * What the user keeps in all the tools, for pages that show it side by side. Every call gives what stands in the store
 * now, less what was deleted; a broken store is an empty one. Nothing here may be changed in place.
 */
export interface Kept {
  chats(): ChatSession[];
  /** The body of a locked note is its envelope: see `readable`. */
  notes(): NotebookNote[];
  verseNotes(): VerseNote[];
  /** Oldest first. */
  tray(): TrayItem[];
  /** In the order in which they are stored. */
  startedPlans(): StartedPlan[];
  /** As they lie in storage: `readDoc` makes a whole document of one. */
  docs(): StoredDoc[];
  savedTopics(): SavedRecord[];
  activity(): ActivityEvent[];
  studies(): Study[];
  /** With the archived ones. */
  messages(): Message[];
  /** These three are the apologetics trainer's, a section of the website. */
  trainerItems(): TrainerItem[];
  trainerReviews(): Record<string, Found>;
  trainerCamps(): Record<string, Found>;
}

export interface StartedPlan {
  id: string;
  progress: PlanProgress;
  /** Null where there is no such plan any more. */
  definition: ReadingPlanDef | null;
}

export function openKept(): Kept {
  const research = createReader({ ...researchForm, key: SESSIONS_KEY, tool: SESSIONS_KEY });
  const notebook = createReader({ ...notebookForm, key: NOTEBOOK_KEY, tool: 'notebook' });
  const topics = createReader<SavedRecord[]>({
    ...savedForm,
    key: 'zan_topic_saved_v1',
    tool: 'topic_saved_searches',
  });
  const activity = createReader(activityStore);
  const studies = createReader(studiesStore);
  const messages = createReader(messagesStore);
  // The older keys first: what a later one says of a verse prevails.
  const verseNotes = ['bible_notes_v1', 'qv_bible_user_notes_v1', 'bible_user_notes_v1'].map(mapUnder);
  const tray = createReader({
    ...trayStore,
    parse: asTray,
    records: (items, sieve) => items && trayStore.records(items, sieve),
  });
  const olderTray = createReader({ key: 'qv_builder_tray_v1', parse: asTray });
  const plans = createReader(readingPlansStore);
  const reviews = mapUnder('cat_cme_v1');
  const camps = mapUnder('cat_camps_v1');

  return {
    chats: () => research().sessions.filter(({ deleted }) => !deleted),
    notes: () => notebook().notes,
    verseNotes: () => verseNotesIn(Object.assign({}, ...verseNotes.map((read) => read()))),
    tray: () => tray() ?? olderTray() ?? [],
    startedPlans: () => startedPlansIn(plans()),
    docs: createReader({ ...docsForm, key: DOCS_KEY, tool: 'sermon_builder_docs' }),
    savedTopics: () => liveRecords(topics()),
    activity: () => activity().events,
    studies: () => studies().studies,
    messages: () => messages().messages,
    trainerItems: createReader({ key: 'qv_apologetics_library_v1', parse: asTrainerItems }),
    trainerReviews: () => parseMap(reviews().nodes, (node) => node),
    trainerCamps: () => parseMap(camps(), (camp) => camp),
  };
}

function mapUnder(key: string): () => Found {
  return createReader({ key, parse: recordIn });
}

/** Nothing where it is no list. Older items had other names for some members, and may have no id. */
function asTray(found: unknown): TrayItem[] | null {
  if (!Array.isArray(found)) return null;
  const items = parseList(found, (item) => ({
    ...item,
    id: asText(item.id) || String(found.indexOf(item)),
    label: item.label || item.title,
    source: isRecord(item.source) ? item.source.source || item.source.tool : item.source,
    addedAt: item.addedAt || item.ts || item.added,
    ...(item.canonical ? { meta: { canonical: item.canonical, ...(isRecord(item.meta) && item.meta) } } : {}),
  }));
  return trayStore.parse(items);
}

function startedPlansIn(state: ReadingPlanState): StartedPlan[] {
  return Object.entries(progressIn(state))
    .filter(([, { startedAt }]) => startedAt)
    .map(([id, progress]) => ({ id, progress, definition: planById(state, id) ?? null }));
}
