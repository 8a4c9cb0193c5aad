/*
 * Measures whether ten years of heavy use still fit into the row that the account has for a tool.
 * `stores` pairs each tool's form with such content, some of it from `tenYears` and the rest built
 * with the helpers below. A test parses the content with the tool's own form, takes out the
 * records that are too many where the form has `lasting`, and holds the length of the JSON text
 * against the limit from `sync/push`. A tool that is added to `syncedTools` fails here until it
 * has an entry in `stores` or its name is in `SMALL`.
 */
import { expect, test } from 'vitest';
import { tenYears } from '../../../../tools/testing/ten-years';
import { scoresStore } from '../../atlas/core/study/scores';
import { notesStore as mapNotes, measurementsStore, placesStore } from '../../atlas/core/study/stores';
import { docsForm } from '../../builder/core/store/docs-form';
import { snapshotsForm } from '../../builder/core/store/snapshots-form';
import { libraryStore } from '../../highlights/core/items';
import { activityStore } from '../../journey/core/activity';
import { goalsStore } from '../../journey/core/goals';
import { messagesStore } from '../../journey/core/messages';
import { plansStore } from '../../journey/core/plans/store';
import { studiesStore } from '../../journey/core/studies';
import { DAY } from '../../lib/basics/dates';
import { recordsOf, tooMany } from '../../lib/store/parts';
import type { StoreForm } from '../../lib/store/synced-store';
import { collectionsStore } from '../../my-library/data/collections-form';
import { notebookForm } from '../../notebook/core/store/form';
import { readingStore } from '../../progress/reading-progress/sessions';
import { bookmarksStore, pinsStore } from '../../read/core/kept-places';
import { userNotesStore } from '../../read/core/user-notes';
import { readingPlansStore } from '../../reading-plans/core/form';
import { researchForm } from '../../research/core/form';
import { workspacesStore } from '../../split/core/workspaces';
import { notesForm as strongsNotes } from '../../strongs/core/notes-form';
import { journalForm } from '../../topics/core/journal';
import { memorizeForm } from '../../topics/core/memorize';
import { savedStore } from '../../topics/core/saved-items';
import { trayStore } from '../../tray/core/items';
import { notesForm as wordNotes } from '../../wordstudy/core/notes-form';
import { MAX_PAYLOAD_BYTES } from './sync/push';
import { syncedTools } from './tools';

/**
 * Calls `make` with 0 up to `count` - 1, so a count of 3 gives what it makes of 0, 1 and 2. Ids
 * built from that number differ within one list, but start again at 0 in the next.
 */
const many = <One>(count: number, make: (n: number) => One) =>
  Array.from({ length: count }, (_, n) => make(n));
/**
 * The group plans rely on these key names: their 15 members have the ids `key_0` to `key_14`,
 * which are the keys of `progress` as well. In the same way, `memberships` and `filed` speak of
 * the same 16,000 items.
 */
const mapOf = <One>(count: number, make: (n: number) => One) =>
  Object.fromEntries(many(count, (n) => [`key_${n}`, make(n)]));
/**
 * The sentence has 30 characters with its closing space, so `text(600)` repeats it 20 times. Keep
 * lengths to multiples of 30: `repeat` drops a fraction, and `text(100)` would give only 90
 * characters.
 */
const text = (length: number) => 'Abiding comes before bearing. '.repeat(length / 30);
/**
 * Gives each whole `n` a day of its own, so a higher number is a later record. A fraction puts
 * several on one day: the reading sessions pass `n / 5`, which spreads 20,000 of them over 4,000
 * days.
 */
const time = (n: number) => 1_400_000_000_000 + n * DAY;
/**
 * One object serves 30 plans and 10 groups of 15 members, 180 places in all. Sharing it doesn't
 * make the row look smaller, since JSON text spells an object out wherever it occurs.
 */
const aYear = Object.fromEntries(many(365, (day) => [day, true]));
/**
 * Made once for all the tests. The snapshots hold the very documents that `sermon_builder_docs`
 * has, so a change made to one in place would show in both.
 */
const work = tenYears();

/** What a busy user has after ten years, by the tool's name, and how the store keeps it. */
// biome-ignore lint/suspicious/noExplicitAny: each store has a value of its own
const stores: Record<string, [form: StoreForm<any>, value: unknown]> = {
  library: [libraryStore, work.zan_library_v1],
  notebook: [notebookForm, work.bible_study_notebook_v1],
  sermon_builder_docs: [docsForm, work.bx_docs_v1],
  sermon_builder_snapshots: [
    snapshotsForm,
    Object.fromEntries(work.bx_docs_v1.slice(0, 50).map((doc, n) => [doc.id, [{ id: `s${n}`, ts: n, doc }]])),
  ],
  bible_notes: [userNotesStore, work.bible_user_notes_v1],
  qv_chat_sessions_v1: [researchForm, work.qv_chat_sessions_v1],
  reading_plans: [
    readingPlansStore,
    {
      ...mapOf(30, (n) => ({ startedAt: time(n), done: aYear })),
      custom_plans: many(30, (n) => ({ id: `c${n}`, name: 'A plan', days: many(90, () => 'Genesis 1-3') })),
      group_plans: many(10, (n) => ({
        id: `g${n}`,
        members: many(15, (member) => ({ id: `key_${member}`, name: 'Miriam Okafor' })),
        progress: mapOf(15, () => ({ startedAt: time(n), done: aYear })),
        updatedAt: time(n),
      })),
    },
  ],
  my_library_meta: [
    collectionsStore,
    {
      collections: many(100, (n) => ({ id: `col_${n}`, name: 'Lent series', color: 'burgundy' })),
      memberships: mapOf(16_000, (n) => many(4, (each) => `col_${(n + each) % 100}`)),
      filed: mapOf(16_000, time),
    },
  ],
  study_journeys: [
    studiesStore,
    {
      studies: many(400, (n) => ({
        id: `s${n}`,
        title: text(60),
        description: text(300),
        items: many(30, (item) => ({ id: `i${item}`, kind: 'verse', ref: 'John 15:5', label: text(120) })),
        updated: time(n),
      })),
    },
  ],
  journey_goals: [
    goalsStore,
    { goals: many(500, (n) => ({ id: `g${n}`, title: text(60), note: text(600), updatedAt: time(n) })) },
  ],
  message_bank: [
    messagesStore,
    { messages: many(3000, (n) => ({ id: `m${n}`, title: text(60), body: text(600), updatedAt: time(n) })) },
  ],
  topic_saved_searches: [
    savedStore,
    many(500, (n) => ({
      q: `grace ${n}`,
      at: time(n),
      // From a friend.
      ...(n % 10 === 0 && { turns: many(12, () => ({ q: text(60), a: text(3000) })) }),
    })),
  ],
  zan_eov_mem_v1: [
    memorizeForm,
    many(2000, (n) => ({ ref: `John 15:${n}`, txt: text(600), added: time(n) })),
  ],
  zan_eov_journal_v1: [journalForm, many(3650, (n) => ({ ref: 'John 15:5', text: text(510), at: time(n) }))],
  ai_study_plans_v1: [
    plansStore,
    {
      plans: many(60, (n) => ({
        id: `p${n}`,
        title: text(60),
        weeks: many(12, () => ({
          title: text(60),
          days: many(5, () => ({ title: text(60), focus: text(900) })),
        })),
        updatedAt: time(n),
      })),
    },
  ],
  builder_tray: [
    trayStore,
    many(7000, (n) => ({ id: `t${n}`, kind: 'verse', ref: 'John 15:5', addedAt: time(n) })),
  ],
  zan_strongs_notes_v1: [
    strongsNotes,
    {
      lemmas: mapOf(2000, (n) => ({ text: text(270), updatedAt: time(n) })),
      occ: mapOf(3000, (n) => ({ text: text(150), updatedAt: time(n) })),
    },
  ],
  zan_wordstudy_notes_v1: [wordNotes, mapOf(400, (n) => ({ text: text(3000), updated: time(n) }))],
  zan_rp_sessions_v1: [
    readingStore,
    many(20_000, (n) => ({ bid: 'GEN', chapter: (n % 50) + 1, ts: time(n / 5) })),
  ],
  split_workspaces: [
    workspacesStore,
    many(200, (n) => ({
      id: `ws_${n}`,
      name: 'Saturday night',
      ts: time(n),
      L: '/read/#b=JHN&c=15',
      R: '/builder/',
    })),
  ],
  qv_atlas_bookmarks_v1: [
    placesStore,
    many(1500, (n) => ({
      name: `Corinth ${n}`,
      tool: 'paul',
      c: [37.906, 22.879],
      ref: 'Acts 18:1',
      ts: time(n),
    })),
  ],
  qv_atlas_measurements_v1: [
    measurementsStore,
    many(500, (n) => ({
      id: `way_${n}`,
      ts: time(n),
      points: many(12, () => [41.013, 24.286]),
      notes: text(60),
    })),
  ],
  qv_atlas_notes_v1: [mapNotes, many(2000, (n) => ({ loc: `Philippi ${n}`, text: text(510), ts: time(n) }))],
  qv_atlas_study_v1: [
    scoresStore,
    mapOf(100, (n) => ({ best: 7, attempts: 9, last: 6, label: 'Paul’s Journeys', total: 8, at: time(n) })),
  ],
  zan_reader_bookmarks_v1: [
    bookmarksStore,
    many(3000, (n) => ({ id: `b${n}`, bid: 'PSA', c: n, v: 3, scrollPct: 40, at: time(n) })),
  ],
  qv_pinned_passages_v1: [pinsStore, many(1189, (c) => ({ bid: 'PSA', c, at: time(c) }))],
  activity_log: [
    activityStore,
    {
      events: many(500, (n) => ({
        id: `a${n}`,
        kind: 'reader_open',
        payload: { ref: text(120) },
        ts: time(n),
      })),
    },
  ],
};

/** They hold one choice each, or cut each of their lists to a few. */
const SMALL = ['qv_removed_v1', 'accent', 'sage_mode', 'qv_guide_memory'];

test.each(syncedTools.filter(({ name }) => !SMALL.includes(name)))(
  'ten years of $title fit into its row',
  ({ name }) => {
    // `expect.fail` throws, so a tool without an entry stops here with that message and nothing
    // undefined is taken apart. `parse` is called without its form, so it can't rely on `this`.
    const [{ parse, lasting }, value] =
      stores[name] ?? expect.fail('Say here what ten years of it are like.');
    // The row is measured after parsing, so what a form leaves out or adds counts as it would in
    // the store.
    const whole = parse(value);
    // Without `lasting`, a form has no older records to set apart, and its whole value has to fit.
    const recent = lasting && recordsOf(lasting, whole);
    // `changedAt` tells `tooMany` the age of a record. Those it names are taken out of `recent`
    // alone; `whole` is still needed below.
    if (lasting && recent) for (const id of tooMany(recent, lasting.changedAt)) recent.delete(id);
    // Where records were taken out, `with` makes the value anew from those that are left.
    // Measuring `whole` instead would count records that the row needn't hold.
    const row = JSON.stringify(lasting && recent ? lasting.with(whole, recent) : whole);
    // Guards the check below: a form that refused the made-up content would leave little more than
    // an empty store, such as `{"goals":[]}`, and that fits under any limit.
    expect(row.length).toBeGreaterThan(1000);
    expect(row.length).toBeLessThan(MAX_PAYLOAD_BYTES);
  },
);
