/*
 * Holds the lists of storage keys against the site's source text, so that a new key can't go
 * unnoticed at sign-out. The sources are read once and searched for what looks like a key; the
 * tests then compare these finds with the keys that go and those that stay. The search sees only
 * text, so a key that is put together in some other way isn't found.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { OTHER_USER_KEYS, OTHER_USER_PREFIXES, syncedTools } from './tools';

/** What neither follows the account nor goes at sign-out, by the reason why not. */
const STAYING: Record<string, string[]> = {
  "The website's sections write these and answer for them; we only read.": [
    'qv_apologetics_library_v1',
    'cat_cme_v1',
    'cat_camps_v1',
    'qv_passage_guides_v1',
    'qv_strongs_saved_v1',
    'qv_wordstudy_saved_v1',
  ],
  "How this device is set up: none holds a word of the user's.": [
    'zan_theme_v1',
    'zan_lang_v1',
    'zan_interlinear_v1',
    'qv_reader_fscale_v1',
    'qv_copy_fmt_v1',
    'qv_dr_mode_v1',
    'qv_dr_answer_mode_v1',
    'qv_pp_strip_v1',
    'qv_planner_prefs_v1',
    'bn_fab_pos_v1',
    'zan_nb_sort_v1',
    'zan_nb_layout_v1',
    'bx_current_v1',
    'bx_prefs_v1',
    'bx_hl_recent',
    'bx_hl_last_color',
  ],
  'Only says that something has been shown or done once.': [
    'qv_votd_seen_v1',
    'qv_storage_warned_v1',
    'qv_disk_full_v1',
    'qv_sent_home_v1',
    'qv_mb_install_dismissed_v1',
    'dbx_onboarding_dismissed_v1',
    'bx_migrated_from_sermon',
    'bhs_saved_lib_migrated_v1',
    'zan_chat_library_migrated_v2',
    'zan_explorer_topic_lib_migrated_v1',
    'zan_academy_v1',
    'zan_tour_v2',
    'zan_tour_done_v2',
  ],
  "Numbers and times that end with their window, and count for one study session's members alone.": [
    'qv_collab_unread',
  ],
  'Names of the window, of its history and of its notes, which end with it.': [
    'qv_collab_window',
    'qv_split_left_v1',
    'qv_notebook_opened',
    'qv_notebook_chosen',
    'qv_notebook_beside',
    'qv_notebook_unlocked',
    'qv_notebook_at',
  ],
  'A place in a page, which the next page takes out at once.': ['qv_held_place_v1', 'qv_written_last_v1'],
  "Chapters that the window's own history names as well, and ends with it.": ['qv_split_places_v1'],
  'Answers of the website, the same for everybody.': [
    'qv_xref_ls_v1',
    'qv_xref_sess_v1',
    'qv_ab_avail_v1',
    'qv_explorer_suggestions_v1',
  ],
  "The account's own books, which it clears by itself. The last two are databases.": [
    'zan-auth-v1',
    'zan_first_signup_v1',
    'qv_signed_out_v1',
    'zan_sync_owner_v1',
    'qv_room_v1',
    'qv_removals_room_v1',
    'qv_sign_in_room_v1',
    'zan_sync_ts_v1_',
    'zan_sync_sent_v1_',
    'zan_sync_arrived_v1_',
    'zan_sync_coming_v1_',
    'zan_offline_queue_v1',
    'qv_restore_v1_',
    'qv-vault-v1',
    'qv-parts-v1',
  ],
};

/** Names of file formats, which only look like keys. */
const FORMATS = ['qv_resource_v1', 'qv_explorer_library_v1', 'explorer_research_v1'];

/** A key is known by its version, by the name of its constant, or by the call that is given it. */
const KEY_SHAPES = [
  /['`]([\w-]+[_-]v\d+[_:]?)(?:['`]|\$\{)/g,
  /\b(?:\w+_)?KEY(?:_PREFIX)? = ['`]([\w:-]+)/g,
  /\b(?:writeText|writeJson|writeSession|setItem|indexedDB\.open)\(\s*['`]([\w:-]+)/g,
];

/**
 * Two folders up from shared/account, which is the root of the site's sources. Paths in the
 * results are relative to it.
 */
const site = join(import.meta.dirname, '../..');
/**
 * Tests and their helpers, named test-something, are left out: keys they make up would otherwise
 * need a place in the lists.
 */
const sources = readdirSync(site, { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.ts') && !/\.test\.ts$|(^|\/)test-/.test(file))
  .map((file) => ({ file, text: readFileSync(join(site, file), 'utf8') }));

/**
 * Each shape has one group, the key itself. From a template that begins with zan_sync_ts_v1_ and
 * goes on with an inserted value, the first shape takes just that fixed beginning, which is why
 * STAYING lists it with its last underscore. A key may be found several times, which does no harm
 * here.
 */
const named = sources.flatMap(({ file, text }) =>
  KEY_SHAPES.flatMap((shape) => [...text.matchAll(shape)].map(([, key = '']) => ({ file, key }))),
);
/**
 * Prefixes are compared as whole strings like the keys, so a longer key that merely begins with
 * one still needs its own entry.
 */
const going = [...syncedTools.map(({ key }) => key), ...OTHER_USER_KEYS, ...OTHER_USER_PREFIXES];
const staying = Object.values(STAYING).flat();

test('every key follows the account, goes at sign-out, or has a reason to stay', () => {
  // Names of tools are let through as well, since a shape can catch a name where it looks like a
  // key.
  const known = new Set([...going, ...staying, ...FORMATS, ...syncedTools.map(({ name }) => name)]);
  const unlisted = named.filter(({ key }) => !known.has(key));
  expect(unlisted, 'keys for a list of shared/account/tools.ts, or for STAYING').toEqual([]);
});

test('no key is said to stay that goes, or that nobody uses any more', () => {
  const isUsed = (key: string) => named.some((found) => found.key === key);
  // Catches both ways in which STAYING can go stale: a key that is also on a list of those that
  // go, and one that the search no longer finds in the sources.
  expect(staying.filter((key) => going.includes(key) || !isUsed(key))).toEqual([]);
});

test('nothing is kept where a sign-out would not look for it', () => {
  // Databases, caches and cookies lie outside the key lists, so the files that open them are named
  // one by one. Another file that does so fails the test until someone has seen to its sign-out.
  // Sorting makes the result independent of the order in which the folders were read.
  const keepers = sources.filter(({ text }) => /\b(indexedDB|caches)\.open\(|document\.cookie\b/.test(text));
  expect(keepers.map(({ file }) => file).sort()).toEqual([
    'lib/store/parts-database.ts',
    'shared/account/sync/vault.ts',
  ]);
});
