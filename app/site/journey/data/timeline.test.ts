/*
 * Checks the way from stored JSON to the timeline and the dashboard's summary. `keptOf` puts up a
 * window whose storage answers from a plain object, and returns a function that reads what is
 * kept; the tests pass its result to `collect`, and on to `chosen` or `rollupOf`. Further tests
 * file events into a study, to see that one thing isn't listed twice. Small times such as 9 and 8
 * serve only to fix the order, while tests of streaks and plans count back from a fixed `NOW`.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Resource } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { itemOfThing } from '../core/item-of-thing';
import { type ItemDraft, newStudy, withItem } from '../core/studies';
import { itemOf } from '../core/study-items';
import { openKept } from './kept';
import { rollupOf } from './rollup';
import { chosen, collect } from './timeline';

/**
 * Without a zone this is local noon. Whole days back from noon stay on the intended date even
 * where a clock change shifts them by an hour.
 */
const NOW = new Date('2026-03-10T12:00').getTime();
/**
 * Takes fractions, and a negative number for the future: `daysAgo(-1)` is this time tomorrow.
 */
const daysAgo = (days: number) => NOW - days * 86_400_000;

// The window and the date are global, so without this one test's stored values and clock would
// reach the next.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/** Reads what is kept on a page with these stored values and modules. */
function keptOf(values: Record<string, unknown>, modules = {}) {
  // Fake timers aren't switched on, so this sets the date alone and leaves real timers running.
  vi.setSystemTime(NOW);
  // Values are turned into JSON at each read, not up front, so a test can change `values` later
  // and read again. A key that isn't there gives null, as in the browser's storage.
  const getItem = (key: string) => (key in values ? JSON.stringify(values[key]) : null);
  // Writes go nowhere: what a test reads is what it has put into `values`.
  const safeLS = { getItem, setItem() {} };
  // `modules` adds what other scripts would put on the window, such as `QvReadingProgress`.
  // Without it the summary has to manage alone.
  vi.stubGlobal('window', { safeLS, addEventListener() {}, ...modules });
  return openKept(() => {});
}

const chats = (...sessions: object[]) => ({ qv_chat_sessions_v1: { sessions } });
const notes = (...list: object[]) => ({ bible_study_notebook_v1: { notes: list } });
/**
 * Ids run a0, a1 and so on, and times fall from 9, so events come out in the order in which they
 * are written. A tenth would get time 0, which means undated.
 */
const log = (...events: [kind: string, payload?: unknown][]) => ({
  qv_activity_log_v1: {
    events: events.map(([kind, payload], n) => ({ id: `a${n}`, kind, payload, ts: 9 - n })),
  },
});
/**
 * The question doubles as the expected title of a chat that has none.
 */
const turns = [{ q: 'Who was Boaz?' }];
/**
 * A rich-text document of one paragraph, as the JSON string in which a sermon's section holds its
 * notes.
 */
const paragraph = (text: string) =>
  JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content: [{ type: 'text', text }] }] });

// Each row has a name, the stored values by key, and the expected events, newest first. Most rows
// mix in records that must not show, such as a deleted chat, a blank note or a plan never started.
// Others check fallbacks: the chat with only `created: 8` gets time 8, and a tray item without an
// id becomes `tray:0`.
test.each<[string, Record<string, unknown>, object[]]>([
  [
    'chats',
    chats(
      { id: 'c 1', mode: 'dr', turns, updated: 9 },
      { id: 'c2', mode: 'passage', title: 'Ruth 2', turns: [...turns, ...turns], created: 8 },
      { id: 'empty', title: 'No turns', turns: [] },
      { id: 'nameless', turns: [{}] },
      { id: 'deleted', turns, deleted: true },
    ),
    [
      {
        id: 'chat:c 1',
        source: 'Deep Research',
        title: 'Who was Boaz?',
        subtitle: '1 turn',
        url: '/explorer/#dr=c%201',
      },
      { source: 'Chat', ts: 8, subtitle: '2 turns', url: '/explorer/#chat=c2', meta: { mode: 'passage' } },
    ],
  ],
  [
    'notes, but not the envelope of a locked one',
    notes(
      { id: 'n1', body: ` ${'x'.repeat(130)}`, updatedAt: 9 },
      {
        id: 'n2',
        title: 'Diary',
        body: '__ENC__:{}',
        encrypted: true,
        refs: [{ ref: 'Ruth 1:16' }],
        createdAt: 8,
      },
      { id: 'blank', title: 'Untitled note', body: ' ' },
      { id: 'n3', body: '## Born again\n\nBy **night**', updatedAt: 1 },
    ),
    [
      { id: 'notebook:n1', title: 'Untitled note', subtitle: 'x'.repeat(120), url: '/notebook/?note=n1' },
      { ts: 8, subtitle: 'Ruth 1:16', meta: { noteId: 'n2', refCount: 1 } },
      { subtitle: 'Born again By night' },
    ],
  ],
  [
    'verse notes under three keys',
    {
      bible_notes_v1: { 'GEN.1.1': ' Oldest ', 'JHN.3.16': 'Replaced', 'RUT.1.1': 'Deleted since' },
      qv_bible_user_notes_v1: { 'PSA.23': { highlight: true, updated: 8 } },
      bible_user_notes_v1: { 'JHN.3.16': { t: 'So loved', m: 9 }, 'RUT.1.1': { t: '', m: 7 } },
    },
    [
      { title: 'John 3:16', subtitle: 'So loved', canonical: 'JHN.3.16', url: '/read/#b=JHN&c=3&v=16' },
      { ref: 'PSA.23', subtitle: 'Highlighted', url: '/read/#b=PSA&c=23&v=1', meta: { hasText: false } },
      { id: 'note:GEN.1.1', ts: 0, subtitle: 'Oldest' },
    ],
  ],
  [
    'the tray under its older key',
    {
      builder_tray: {},
      qv_builder_tray_v1: [
        { kind: 'verse', ref: 'John 1:1', canonical: 'JHN.1.1', source: { tool: 'Reader' }, ts: 9 },
        { id: 'w', kind: 'word', payload: { lemma: 'חֶסֶד', lang: 'H' }, added: 8 },
        { id: 't', kind: 'text', title: 'A thought', text: 'Abide', addedAt: 7 },
      ],
    },
    [
      { id: 'tray:0', subtitle: 'Saved from Reader', canonical: 'JHN.1.1', url: '/read/?ref=John%201%3A1' },
      { title: 'חֶסֶד', subtitle: 'Hebrew entry', url: expect.stringMatching(/^\/wordstudy\/#lemma=/) },
      { title: 'A thought', subtitle: 'Abide' },
    ],
  ],
  [
    'plans',
    {
      zan_reading_plans_v1: {
        custom_plans: [],
        idle: {},
        nt90: { startedAt: daysAgo(3.1), done: { 0: true, 1: true } },
      },
    },
    [
      {
        ...{ id: 'plan:nt90', title: 'New Testament in 90 Days', subtitle: 'Day 4 of 90 · 2 done' },
        url: '/journey/?plan=nt90',
      },
    ],
  ],
  [
    'sermons',
    { bx_docs_v1: [{ id: 'd1', sections: [{ notes: paragraph('I am the vine') }], updated: 9 }] },
    [{ title: 'Untitled sermon', subtitle: '4 words', url: '/builder/#doc=d1' }],
  ],
  [
    'saved topics',
    {
      zan_topic_saved_v1: [
        { n: 'Holy Spirit', at: 9 },
        { id: 's', q: 'grace', updated: 8 },
        { id: 'h', type: 'search', mode: 'history', q: 'Nicaea', n: 'Nicaea', cat: 'all', updated: 7 },
        // Its answer is a session of its own.
        { id: 'noted', type: 'search', mode: 'history', q: 'Masada', n: 'Masada', updated: 6 },
        { q: 'x', deleted: true },
      ],
    },
    [
      { id: 'topic:topic_holy-spirit', title: 'Holy Spirit', url: '/explorer/#topic=Holy%20Spirit' },
      { title: 'grace', subtitle: 'Saved search', url: '/explorer/?item=s' },
      { title: 'Nicaea', url: '/explorer/?item=h' },
    ],
  ],
  [
    'the log',
    log(
      [
        'reader_open',
        { ref: 'undefined 1', book: 'undefined', book_code: 'JHN', chapter: 3, url: 'javascript:x' },
      ],
      ['wordstudy_lookup', { lemma: 'Love', translit: 'agapē' }],
      ['wordstudy_lookup', { strongs: 'H894', lemma: 'Babylon' }],
      ['strongs_lookup', { strongs: 'G26', lemma: 'ἀγάπη' }],
      ['passage_guide', { ref: 'Ruth 1', book_name: 'Ruth' }],
      ['atlas_open', { slug: 'ur' }],
      ['reader_open', null],
      ['unknown'],
    ),
    [
      { id: 'act:a0', title: 'John 3', ref: 'John 3', subtitle: '', url: '/read/?ref=John%203' },
      { kind: 'wordstudy', title: 'Love', subtitle: 'agapē', url: '/wordstudy/#lemma=Love' },
      { title: 'Babylon', url: '/wordstudy/#strongs=H894&lemma=Babylon' },
      { kind: 'strongs', subtitle: 'ἀγάπη', url: '/strongs/?s=G26', meta: { strongs: 'G26' } },
      { subtitle: 'Book: Ruth', url: '/explorer/#pg=Ruth%201' },
      { title: 'ur', url: '/atlas/#place=ur' },
      { title: 'Passage 1' },
    ],
  ],
  [
    'messages as a plain list',
    {
      qv_message_bank_v1: [
        { id: 'm', body: 'Be\n\nstill', verseRefs: ['Psalm 46:10', 'Romans 8:28, 38-39'] },
        { id: 'x', title: 'X', archived: true },
      ],
    },
    [
      {
        title: 'Be still',
        subtitle: 'Be still',
        ref: 'Psalm 46:10; Romans 8:28, 38-39',
        url: '/journey/message-bank.html?msg=m',
      },
    ],
  ],
  [
    'the apologetics trainer',
    {
      qv_apologetics_library_v1: {
        a: { id: 'a', updated: 9 },
        b: { id: 'b', type: 'debate_pack', doctrineTag: 'Grace', content: { ref: 'Acts 2' }, created: 8 },
        c: { id: 'c', type: 'path_progress' },
      },
      cat_cme_v1: { nodes: { n: { lastReviewDate: 7, doctrineKey: 'baptism', lastScore: 0 }, idle: {} } },
      cat_camps_v1: { k: { startedAt: 5, completedAt: 6 } },
    },
    [
      { title: 'CAT Note', url: '/apologetics/#/notebook?openId=a' },
      { title: 'Debate Pack', subtitle: 'Grace', url: '/apologetics/#/passage-panel?ref=Acts%202' },
      { id: 'cat_cme:n', title: 'Mastery review · baptism', subtitle: 'Score 0' },
      { id: 'cat_camp_done:k', subtitle: 'k', url: '/apologetics/#/camps' },
      { id: 'cat_camp_start:k', meta: { event: 'start' } },
    ],
  ],
])('the timeline has %s', (_, values, events) => {
  // Only the fields named in a row are compared, but the arrays must be equally long, so a record
  // that should have been left out fails the test.
  expect(collect(keptOf(values)())).toMatchObject(events);
});

/**
 * Shared by the menu's resource, the log and the tray, so that all of them describe the very same
 * word.
 */
const LOVE = { lemma: 'ἀγάπη', translit: 'agápē', gloss: 'love' };

// Each row has a resource as a menu offers it, stored values that make one event about the same
// thing, and in some rows a draft in an earlier form.
test.each<[Resource, Record<string, unknown>, older?: ItemDraft]>([
  [
    { type: 'word', id: 'G26', meta: LOVE },
    log(['strongs_lookup', { strongs: 'G26', ...LOVE }]),
    // As older versions have filed them.
    { kind: 'strongs', label: 'G26', extra: { url: '/strongs/?s=G26' } },
  ],
  [
    { type: 'word', id: 'G26', meta: LOVE },
    { builder_tray: [{ id: 't', kind: 'word', payload: { strong: 'G26', ...LOVE } }] },
  ],
  [
    { type: 'wordstudy', id: 'grace', title: 'Grace' },
    log(['wordstudy_lookup', { entry: 'grace', strongs: 'G5485', lemma: 'Grace' }]),
    { kind: 'word', ref: 'G5485', label: 'G5485 — Grace', extra: { url: '/wordstudy/?e=grace' } },
  ],
  [
    { type: 'verse', ref: 'John 3:16' },
    { builder_tray: [{ id: 't', kind: 'verse', ref: 'John 3:16' }] },
    { kind: 'tray', ref: 'John 3:16', label: 'John 3:16', extra: { url: '/read/?ref=John%203%3A16' } },
  ],
  [
    { type: 'verse', ref: 'John 3' },
    log(['reader_open', { ref: 'John 3', canonical: 'JHN.3.1', url: '/read/#b=JHN&c=3' }]),
  ],
  [
    { type: 'place', id: 'Ur', title: 'Ur', meta: { tool: 'ane' } },
    { builder_tray: [{ id: 't', kind: 'text', label: 'Ur', meta: { link: '/atlas/#tool=ane&place=Ur' } }] },
  ],
])('a study has %j once, whether its menu or the activity files it', (resource, values, older) => {
  const [event] = collect(keptOf(values)());
  // Up to three drafts of one thing: from the menu, from the event, and the older one. Where there
  // is no older one, `flat` removes the empty list.
  const drafts = [itemOfThing(thingOf(resource)), itemOf(event ?? {}), older ?? []].flat();
  // Each draft has a turn at being first, since recognising a duplicate must not depend on which
  // was filed before.
  for (const first of drafts) {
    // `first` goes in twice, once in front and once among the drafts, so filing the same draft
    // again is covered too. Three drafts make four additions, and one item must remain.
    const study = [first, ...drafts].reduce((one, draft) => withItem(one, draft).study, newStudy({}));
    // The item that was there first keeps its label; later duplicates don't rename it.
    expect(study.items).toMatchObject([{ label: first.label }]);
  }
  // The activity must also name the thing as the menu does, not merely be recognised as the same.
  expect(itemOf(event ?? {}).label).toBe(thingOf(resource).name);
});

test('what has a removal mark does not show, from the moment at which the mark comes', () => {
  // One record in each of six stores, hence the six events below.
  const values: Record<string, unknown> = {
    ...notes({ id: 'n', title: 'Note', updatedAt: 1 }),
    ...log(['reader_open']),
    builder_tray: [{ id: 't', addedAt: 1 }],
    bx_docs_v1: [{ id: 'd', updated: 1 }],
    zan_topic_saved_v1: [{ id: 's', q: 'grace', updated: 1 }],
    qv_message_bank_v1: { messages: [{ id: 'm', title: 'Message', updatedAt: 1 }] },
  };
  const kept = keptOf(values);
  expect(collect(kept())).toHaveLength(6);
  // Each name is a store and a record's id there. `a0` is the id that `log` gives to its first
  // event.
  const removed =
    'notebook/n activity_log/a0 builder_tray/t sermon_builder_docs/d topic_saved_searches/s message_bank/m';
  // The marks arrive after `kept` was opened and read once, so the second read must notice them
  // and not answer from what it had.
  values.qv_removed_v1 = Object.fromEntries(removed.split(' ').map((name) => [name, { at: NOW }]));
  expect(collect(kept())).toEqual([]);
});

// A number, a string, a list of junk, and an object whose familiar members have the wrong types.
test.each([
  7,
  'text',
  [null, 3, [], { id: {}, kind: {} }],
  { sessions: 1, notes: [7], events: [{}], nodes: [], a: null },
])('no stored value stops it: %j', (broken) => {
  // The proxy claims to have every key and returns the same broken value for each, so all stores
  // meet it whatever their keys are.
  const kept = keptOf(new Proxy({}, { has: () => true, get: () => broken }));
  // `chosen` leaves out undated events here, so a broken record may still become an event, as long
  // as it has no time.
  expect(chosen(collect(kept()), {})).toEqual([]);
  // The summary also reads the records directly, outside the guard that `collect` puts around
  // each, so it needs its own check.
  expect(rollupOf(kept()).streakDays).toBe(0);
});

/**
 * A message, a note and a chat share one time, to show the order among equals. One verse note is
 * undated, and two of the chats must never appear.
 */
const mixed = {
  qv_message_bank_v1: { messages: [{ id: 'm', title: 'M', updatedAt: daysAgo(1) }] },
  ...notes({ id: 'n', title: 'N', updatedAt: daysAgo(1) }),
  ...chats({ id: 'c', turns, updated: daysAgo(1) }, { id: 'empty' }, { id: 'gone', deleted: true }),
  bible_user_notes_v1: { 'GEN.1.1': 'Undated', 'JHN.1.1': { bookmark: true, m: daysAgo(2) } },
};

// Zero and an empty list set no limit, yet undated events stay out until asked for. Equal times
// keep the order in which `collect` lists the sources: chat, notebook, message. `since` includes
// its own moment, and `limit` applies after the filter, so the message a day old goes before the
// note two days old.
test.each([
  [{ since: 0, limit: 0, kinds: [] }, 'chat:c notebook:n msg:m note:JHN.1.1'],
  [{ includeUndated: true, kinds: ['note'] }, 'note:JHN.1.1 note:GEN.1.1'],
  [{ since: daysAgo(1) }, 'chat:c notebook:n msg:m'],
  [{ kinds: ['message', 'note'], limit: 1 }, 'msg:m'],
])('%j chooses %s', (options, ids) => {
  expect(chosen(collect(keptOf(mixed)()), options).map(({ id }) => id)).toEqual(ids.split(' '));
});

test('the summary counts what is kept, and the days on which anything was done', () => {
  const rollup = rollupOf(keptOf({ ...mixed, builder_tray: [{ id: 't', kind: 'verse' }] })());
  // Verses are the tray's one and two verse notes, 3 in all. Only "Undated" has text, so `notes`
  // is 1, and the notebook's note makes `allNotes` 2. Events one and two days ago give a streak of
  // 2. Nothing was opened in the reader, so the bookmark on John 1:1 supplies the passage.
  expect(rollup).toMatchObject({
    streakDays: 2,
    lastPassage: { title: 'John 1:1', url: '/read/?ref=John%201%3A1' },
    planStatus: null,
    activeStudy: null,
    counts: { verses: 3, chats: 1, notes: 1, tray: 1, lookups: 0, studies: 0, messages: 1, apologetics: 0 },
    allNotes: 2,
  });
  // One chat, one notebook note, one message, two verse notes and the tray's verse; undated ones
  // count here.
  expect(rollup.recentActivity).toHaveLength(6);
});

// Each row has the time at which John 1 was opened, the time at which the reader was at John 10,
// and the passage expected. In the third row a plain comparison of times would pick John 1, as its
// time lies a day ahead of `NOW`; such a time counts only where there is no other.
test.each([
  ['the page to which the reader was turned since', 9, 10, 'John 10'],
  ['what was opened later than that', 9, 8, 'John 1'],
  ['what was read last here, when another device’s clock is ahead', daysAgo(-1), 9, 'John 10'],
  ['what another device whose clock is ahead has read, if nothing else was', daysAgo(-1), 0, 'John 1'],
])('one goes on reading at %s', (_, ts, at, ref) => {
  const events = [{ id: 'a', kind: 'reader_open', payload: { ref: 'John 1' }, ts }];
  // A time of 0 stands for no visit at all.
  const recent = at > 0 ? [{ ref: 'John 10', at }] : [];
  const kept = keptOf({ qv_activity_log_v1: { events }, zan_library_v1: { recent } });
  expect(rollupOf(kept()).lastPassage).toMatchObject({ ref, title: ref });
});

test('the streak is that of reading where its module is there, and the plan is the one started last that isn’t all read', () => {
  const started = { startedAt: daysAgo(3), done: {} };
  // Ticks days 0 to 29, which is the whole of `gospels30`.
  const read = Object.fromEntries(Array.from({ length: 30 }, (_, day) => [day, true]));
  // `gospels30` was started last but is all read, so it is passed over. `nt90` and `twin` share
  // the next start, and `nt90` is expected; `old` began long before.
  const kept = keptOf(
    {
      ...mixed,
      ...log(['reader_open', { ref: 'Ruth 1' }], ['strongs_lookup']),
      zan_reading_plans_v1: {
        old: { startedAt: 1 },
        nt90: started,
        twin: started,
        gospels30: { startedAt: daysAgo(1), done: read },
      },
    },
    {
      QvReadingProgress: { getStreak: () => ({ current: 0 }) },
    },
  );
  // The module's 0 must stand, although the events alone would give 2. Ruth 1 has the time 9, far
  // older than the bookmark on John 1:1, but what was opened in the reader goes before what a note
  // names.
  expect(rollupOf(kept())).toMatchObject({
    streakDays: 0,
    lastPassage: { ref: 'Ruth 1' },
    planStatus: { id: 'nt90', _name: 'New Testament in 90 Days', _days: 90, ...started },
    counts: { lookups: 1 },
  });
  // The day of the start is day 1, so three days later it is day 4.
  expect(collect(kept()).find(({ id }) => id === 'plan:nt90')?.subtitle).toBe('Day 4 of 90 · 0 done');
});
