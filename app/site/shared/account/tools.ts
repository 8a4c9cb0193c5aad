import { OWNER_KEY } from '../../lib/store/account';
import { parseList } from '../../lib/store/records';
import { REMOVALS } from '../../lib/store/removals';
import { readText, recordIn } from '../../lib/store/storage';

/** A store that follows the account. */
export interface SyncedTool {
  /** Its name in the hosted table. */
  name: string;
  /** What people call its content. */
  title: string;
  /** Its key in page storage; with `perUser`, the user's id follows. */
  key: string;
  perUser?: true;
  /** What an empty store holds. */
  empty: unknown;
  /** Members that belong to the device, such as the open note. The account has them as an empty store does. */
  deviceOnly?: string[];
  /** Pulled before the others at sign-in, because people look there first. */
  first?: true;
  /** The tool in whose folders its records lie. */
  foldersIn?: string;
  /** What pages note by themselves as they open, all of it or these members: no work of the user's is lost with that. */
  log?: true | string[];
}

const noModes = { ai: null, dr: null, trace: null, passage: null, history: null };

export const syncedTools: SyncedTool[] = [
  { name: REMOVALS, title: 'What you deleted or put back', key: REMOVALS, empty: {}, first: true },
  {
    name: 'library',
    title: 'Highlights and bookmarks',
    key: 'zan_library_v1',
    empty: { items: [], recent: [] },
    log: ['recent'],
    first: true,
  },
  {
    name: 'notebook',
    title: 'Notebook',
    key: 'bible_study_notebook_v1',
    empty: { version: 1, activeNoteId: null, folders: [], notes: [] },
    deviceOnly: ['activeNoteId'],
    first: true,
  },
  { name: 'zan_reader_bookmarks_v1', title: 'Reading positions', key: 'zan_reader_bookmarks_v1', empty: [] },
  { name: 'qv_pinned_passages_v1', title: 'Pinned chapters', key: 'qv_pinned_passages_v1', empty: [] },
  { name: 'reading_plans', title: 'Reading plans', key: 'zan_reading_plans_v1', empty: {}, first: true },
  {
    name: 'my_library_meta',
    title: 'My Library collections',
    key: 'qv_my_library_meta_v1_',
    perUser: true,
    empty: { collections: [], memberships: {} },
    first: true,
  },
  { name: 'sermon_builder_docs', title: 'Builder documents', key: 'bx_docs_v1', empty: [] },
  {
    name: 'sermon_builder_snapshots',
    title: 'Builder snapshots',
    key: 'bx_snapshots_v1',
    empty: {},
  },
  { name: 'study_journeys', title: 'Studies', key: 'qv_journey_studies_v1', empty: { studies: [] } },
  { name: 'journey_goals', title: 'Goals', key: 'qv_journey_goals_v1', empty: { goals: [] } },
  { name: 'message_bank', title: 'Message bank', key: 'qv_message_bank_v1', empty: { messages: [] } },
  // Before the research whose folders they lie in: recovery takes away those that it leaves empty.
  {
    name: 'topic_saved_searches',
    title: 'Saved searches',
    key: 'zan_topic_saved_v1',
    empty: [],
    foldersIn: 'qv_chat_sessions_v1',
  },
  {
    name: 'qv_chat_sessions_v1',
    title: 'Explorer research',
    key: 'qv_chat_sessions_v1',
    empty: { version: 2, sessions: [], folders: [], tombstones: [], currentByMode: noModes, currentId: null },
    deviceOnly: ['currentByMode', 'currentId'],
  },
  { name: 'zan_eov_mem_v1', title: 'Verses to memorize', key: 'zan_eov_mem_v1', empty: [] },
  { name: 'zan_eov_journal_v1', title: 'Study journal', key: 'zan_eov_journal_v1', empty: [] },
  {
    name: 'ai_study_plans_v1',
    title: 'Study plans',
    key: 'qv_study_plans_v1',
    empty: { version: 2, plans: [], collections: [], deleted: { plans: {}, collections: {} } },
  },
  { name: 'builder_tray', title: 'Builder tray', key: 'builder_tray', empty: [] },
  { name: 'bible_notes', title: 'Verse notes', key: 'bible_user_notes_v1', empty: {} },
  {
    name: 'zan_strongs_notes_v1',
    title: "Strong's notes",
    key: 'zan_strongs_notes_v1',
    empty: { v: 1, lemmas: {}, occ: {} },
  },
  { name: 'zan_wordstudy_notes_v1', title: 'Word Study notes', key: 'zan_wordstudy_notes_v1', empty: {} },
  { name: 'zan_rp_sessions_v1', title: 'Reading progress', key: 'zan_rp_sessions_v1', empty: [], log: true },
  { name: 'split_workspaces', title: 'Split workspaces', key: 'qv_split_workspaces_v1', empty: [] },
  {
    name: 'qv_atlas_bookmarks_v1',
    title: 'Atlas places',
    key: 'qv_atlas_bookmarks_v1',
    empty: [],
  },
  {
    name: 'qv_atlas_measurements_v1',
    title: 'Atlas measurements',
    key: 'qv_atlas_measurements_v1',
    empty: [],
  },
  { name: 'qv_atlas_notes_v1', title: 'Atlas notes', key: 'qv_atlas_notes_v1', empty: [] },
  { name: 'qv_atlas_study_v1', title: 'Atlas quizzes', key: 'qv_atlas_study_v1', empty: {} },
  { name: 'accent', title: 'Accent color', key: 'zan_accent_v1', empty: { accent: '#7a1f2b' } },
  {
    name: 'sage_mode',
    title: 'Text size',
    key: 'zan_sage_v1',
    empty: { enabled: false, level: 2, updatedAt: 0 },
  },
  {
    name: 'activity_log',
    title: 'Activity log',
    key: 'qv_activity_log_v1',
    empty: { events: [] },
    log: true,
  },
  {
    name: 'qv_guide_memory',
    title: "The guide's memory",
    key: 'qv_guide_memory_v1',
    empty: { topics: [], pagesVisited: [], preferences: [], name: null, lastSeen: 0, summary: '' },
    log: true,
  },
];

export function titleOf(tool: string): string {
  return syncedTools.find(({ name }) => name === tool)?.title ?? tool;
}

/** Whether a row of the account is work of the user's, and none of the account's own books. */
export function holdsWork(tool: string): boolean {
  return tool !== REMOVALS && syncedTools.some(({ name }) => name === tool);
}

/** Tools that hold one choice, without a time: the one that is saved last holds everywhere, even the default. */
export const latestChoiceHolds = new Set(['accent']);

/**
 * What else belongs to a person rather than to the device: it goes when they sign out. None of it is worth a row in the
 * account. What may stay is listed, with the reason, in `keys.test.ts`.
 */
export const OTHER_USER_KEYS = [
  // Where they were, and how they like it.
  'qv_active_study_id_v1',
  'zan_nb_folder_v1',
  'qv_ab_pos_v2',
  'qv_ab_settings_v2',
  'qv_reader_place_v1',
  'qv_writer_places_v1',
  'dbx_daily_goal_v1',
  'qv_reader_layout_v1',
  'qv_reader_font_v1',
  'qv_reader_lh_v1',
  'qv_reader_focus_v1',
  'zan_compare_versions_v1',
  // The device's name among those of the account.
  'qv_device_v1',
  // On its way into a store, or of use only for a while.
  'qv_note_drafts_v1',
  'bx_steps_v1',
  'qv_text_steps_v1',
  'qv_strongs_drafts_v1',
  'qv_withdrawal_due_v1',
  'qv_restoring_v1',
  'builder_tray_deleted',
  'zan_eov_streak_v1',
  'zan_eov_journal_draft_v1',
  'qv_map_note_draft_v1',
  'qv_quick_capture_v1',
  'qv_message_draft_v1',
  'zan_eov_compare_v1',
  'qv_notifications_v1',
  'qv_collab_session_v1',
  'qv_collab_documents_v1',
  'qv_collab_asked_v1',
  'qv_collab_drafts_v1',
  'qv_collab_awaited_v1',
  'qv_collab_left_v1',
  'qv_collab_answers_v1',
  'zan_costudy_docs_v1',
  'qv_costudy_lost_v1',
  // The forerunners of stores.
  'sermon_builder',
  'bx_tray_v1',
  'zanai_convo_v1',
  'qv_dr_convo_v1',
  'bhs_convo_v1',
  'bhs_saved_v1',
  'zan_saved_topics_v1',
  'bible_notes_v1',
  'qv_bible_user_notes_v1',
  'qv_builder_tray_v1',
  'qv_my_library_meta_v1',
  // Written by the website's sections.
  'qv_team_notes_v1',
  'qv_family_household_v1',
];

/** Those of them that hold what is typed and not yet saved or sent, in the named members or anywhere. */
export const DRAFTS: {
  key: string;
  title: string;
  members?: string[];
  /** For more than a record of texts: gives those that would be missed. */
  textsIn?(found: Record<string, unknown>): unknown[];
}[] = [
  { key: 'qv_note_drafts_v1', title: 'Notes on verses that aren’t saved yet' },
  { key: 'qv_strongs_drafts_v1', title: 'A note on a Strong’s number that was begun' },
  { key: 'zan_eov_journal_draft_v1', title: 'The journal’s new note', members: ['text'] },
  { key: 'qv_map_note_draft_v1', title: 'The map note that was begun', members: ['text'] },
  { key: 'qv_quick_capture_v1', title: 'What was jotted for the Message Bank' },
  {
    key: 'qv_message_draft_v1',
    title: 'The message that was begun',
    members: ['title', 'body', 'verseRefs', 'tags'],
  },
  {
    key: 'qv_collab_drafts_v1',
    title: 'What hasn’t been sent to the others in a session',
    members: ['texts'],
  },
  { key: 'qv_costudy_lost_v1', title: 'What others have deleted in a live study, and could be kept' },
  {
    key: 'zan_costudy_docs_v1',
    title: 'What was written in live studies',
    textsIn(sessions) {
      const user = readText(OWNER_KEY);
      return Object.values(sessions)
        .flatMap((session) => parseList(recordIn(session).docs, (doc) => doc))
        .filter(({ hasWritten, ownerId }) => hasWritten || ownerId === user)
        .map(({ body }) => body);
    },
  },
];

/** Beginnings of further keys that go at sign-out; a name of their own follows. */
export const OTHER_USER_PREFIXES = ['zan_costudy_chat_v1:', 'jx_lib_facets_v1_', 'qv_too_large_v1_'];
