/*
 * Collects the stores that the tools' modules define into one map by tool name, with a second map
 * of functions that stamp a changed record. Some modules hand over a store whole, and others only
 * its form, which `named` completes with a storage key and a tool name. Both maps are built once,
 * on import, and are looked up by the name of a tool. A tool without an entry among the stamps has
 * no such function here.
 */
import { scoresStore } from '../../app/site/atlas/core/study/scores';
import { measurementsStore, notesStore, placesStore } from '../../app/site/atlas/core/study/stores';
import { DOCS_KEY, docsForm } from '../../app/site/builder/core/store/docs-form';
import { SNAPSHOTS_KEY, snapshotsForm } from '../../app/site/builder/core/store/snapshots-form';
import { memoryStore } from '../../app/site/guide/memory/memory';
import { libraryStore } from '../../app/site/highlights/core/items';
import { activityStore } from '../../app/site/journey/core/activity';
import { goalsStore } from '../../app/site/journey/core/goals';
import { messagesStore, stamped as stampedMessage } from '../../app/site/journey/core/messages';
import { plansStore } from '../../app/site/journey/core/plans/store';
import { studiesStore } from '../../app/site/journey/core/studies';
import type { StoreForm, StoreParts } from '../../app/site/lib/store/synced-store';
import { collectionsStore } from '../../app/site/my-library/data/collections-form';
import { touched } from '../../app/site/notebook/core/notes';
import { NOTEBOOK_KEY } from '../../app/site/notebook/core/store';
import { notebookForm } from '../../app/site/notebook/core/store/form';
import { withTimes } from '../../app/site/notebook/core/store/members';
import type { NotebookNote } from '../../app/site/notebook/core/types';
import { readingStore } from '../../app/site/progress/reading-progress/sessions';
import { bookmarksStore, pinsStore } from '../../app/site/read/core/kept-places';
import { userNotesStore } from '../../app/site/read/core/user-notes';
import { editedPlan, readingPlansStore } from '../../app/site/reading-plans/core/form';
import type { CustomPlan } from '../../app/site/reading-plans/core/types';
import { sessionsStore } from '../../app/site/research/core/store';
import { workspacesStore } from '../../app/site/split/core/workspaces';
import { notesForm as strongsForm } from '../../app/site/strongs/core/notes-form';
import { journalForm } from '../../app/site/topics/core/journal';
import { memorizeForm } from '../../app/site/topics/core/memorize';
import { savedStore } from '../../app/site/topics/core/saved-items';
import { trayStore } from '../../app/site/tray/core/items';
import { notesForm as wordStudyForm } from '../../app/site/wordstudy/core/notes-form';

/**
 * Without a third argument the tool's name is the storage key, too: 'zan_eov_mem_v1' serves as
 * both, while the notebook is kept under NOTEBOOK_KEY. The form is spread first, so the key and
 * tool given here win over members of the same name.
 */
const named = <T>(tool: string, form: StoreForm<T>, key = tool): StoreParts<T> => ({ ...form, key, tool });

/** The stores of all tools, as their pages open them. */
const stores = [
  libraryStore,
  named('notebook', notebookForm, NOTEBOOK_KEY),
  readingPlansStore,
  collectionsStore,
  named('sermon_builder_docs', docsForm, DOCS_KEY),
  named('sermon_builder_snapshots', snapshotsForm, SNAPSHOTS_KEY),
  studiesStore,
  goalsStore,
  messagesStore,
  sessionsStore,
  savedStore,
  named('zan_eov_mem_v1', memorizeForm),
  named('zan_eov_journal_v1', journalForm),
  plansStore,
  trayStore,
  userNotesStore,
  bookmarksStore,
  pinsStore,
  named('zan_strongs_notes_v1', strongsForm),
  named('zan_wordstudy_notes_v1', wordStudyForm),
  readingStore,
  workspacesStore,
  placesStore,
  measurementsStore,
  notesStore,
  scoresStore,
  activityStore,
  memoryStore,
] as StoreParts<unknown>[];

/**
 * Of two stores with the same tool name, a Map keeps the later one and raises no error, so the
 * names in the list have to differ. The cast to `unknown` above also means that the compiler no
 * longer knows which record belongs to which tool.
 */
export const everyStore = new Map(stores.map((store) => [store.tool, store]));

/**
 * With `never` as parameters, functions for quite different records fit this one type. In return,
 * a caller has to cast what it passes in.
 */
type Stamp = (before: never, after: never) => unknown;

/** What these tools note of a record's change, so that merges know which part of it is new. */
export const stamps = new Map<string, Stamp>([
  ['notebook', (before: NotebookNote, after: NotebookNote) => withTimes(before, touched(before, after))],
  ['message_bank', stampedMessage],
  [
    'reading_plans',
    (before: CustomPlan, after: CustomPlan) => ('days' in after ? editedPlan(before, after) : after),
  ],
]);
