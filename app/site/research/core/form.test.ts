/*
 * Checks that the research library comes out right when copies from several devices are merged,
 * trimmed, recovered or read from storage. Most cases start from one small library and derive
 * rival copies whose times lie a few milliseconds before a fixed `NOW`, so that the order of
 * changes decides the outcome. Deletions are tried on sessions and, in places, on saved items,
 * which have a merge of their own.
 */
import { afterAll, describe, expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { DAY } from '../../lib/basics/dates';
import { renewRecords } from '../../lib/store/records';
import { savedStore } from '../../topics/core/saved-items';
import { mergeSessions, researchForm } from './form';
import { removed, restored, withMeta, withoutFolder } from './organise';
import { normalizeStateShape } from './parse';
import { folder, libraryOf, NOW, session, stateOf } from './test-library';
import { trimState } from './trim';
import type { ChatHistoryState, ChatSession } from './types';

// Merging and trimming take the present from `Date.now()` when given no time, so the clock has to
// stand at `NOW` for the ages below to hold.
vi.setSystemTime(NOW);
afterAll(() => vi.useRealTimers());

const idsOf = ({ sessions }: ChatHistoryState) => sessions.map(({ id }) => id);
const turn = (id: string, ts = NOW - DAY) => ({ id, ts, q: id });
const filed = session('a', { folderId: 'f', customTitle: 'Mine', tags: ['Grace'], turns: [turn('t1')] });
const start = libraryOf([filed, session('b')], [], [folder('f')]);
const deleted = removed(start, ['a'], NOW - 30);

// The states are rival versions of one library. Deleting the folder and renaming the session both
// happen at `NOW - 10`, which makes a tie that must not depend on the order of merging.
checkMerge(
  'the research library',
  {
    ...researchForm,
    records: undefined,
    ids: (state) => [...idsOf(state), ...state.folders.map(({ id }) => id)],
  },
  {
    'as it was': start.state,
    'a session deleted': deleted.state,
    'and restored': restored(deleted, ['a'], NOW - 20).state,
    'the folder deleted': withoutFolder(start, 'f', NOW - 10).state,
    'renamed at that very time': stateOf([{ ...filed, customTitle: 'Other', updated: NOW - 10 }]),
    'given another title': withMeta(start.state, 'a', { customTitle: 'Ruth' }, NOW - 50),
    'asked on': stateOf([
      { ...filed, turns: [turn('t1'), turn('t2', NOW - 40)], updated: NOW - 40 },
      session('c'),
    ]),
  },
);

describe('two copies of a session', () => {
  // Both copies have the same id, so a single session comes out.
  const merged = (one: ChatSession, other: ChatSession) =>
    mergeSessions(stateOf([one]), stateOf([other])).sessions[0];

  test('the newer decides folder and own title, also by clearing them; tags are those of both', () => {
    // 'grace' and 'Grace' count as one tag, and the newer copy's spelling stays because its tags
    // come first. Without a rival spelling, the older copy's 'Grace' is added at the end.
    const cleared = { ...filed, folderId: null, customTitle: null, tags: ['Law', 'grace'], updated: NOW };
    expect(merged(filed, cleared)).toMatchObject({
      folderId: null,
      customTitle: null,
      tags: ['Law', 'grace'],
    });
    expect(merged(filed, { ...cleared, tags: ['Law'] })?.tags).toEqual(['Law', 'Grace']);
  });

  test('a title that was given on one device outlasts a question on the other', () => {
    const titled = withMeta(stateOf([filed]), 'a', { customTitle: 'Ruth' }, NOW - 20)
      .sessions[0] as ChatSession;
    // This copy is newer but still carries 'Mine'. The time of titling decides before the time of
    // change, so 'Ruth' wins though the session is dated `NOW`.
    const askedOn = { ...filed, turns: [...filed.turns, turn('t2', NOW)], updated: NOW };
    expect(merged(titled, askedOn)).toMatchObject({ customTitle: 'Ruth', updated: NOW });
  });

  test('turns of one time stay apart, and in their order', () => {
    // All eleven share one time, so their ids decide. By text alone "t10_x" would come before
    // "t2_x"; comparing lengths first prevents that.
    const turns = Array.from({ length: 11 }, (_, index) => turn(`t${index + 1}_x`));
    const both = merged(
      { ...filed, turns: turns.slice(0, 10) },
      { ...filed, turns: turns.slice(2), updated: NOW },
    );
    expect(both?.turns).toEqual(turns);
  });

  test('a turn without id and time is neither lost nor doubled', () => {
    const found = { sessions: [{ id: 'a', turns: [{ q: 'Why?' }] }] };
    // The two readings happen at different times. If that time got into the turn's key, the same
    // turn would look like two.
    const both = mergeSessions(normalizeStateShape(found, NOW - 5), normalizeStateShape(found, NOW));
    expect(both.sessions[0]?.turns).toMatchObject([{ q: 'Why?' }]);
  });
});

describe('a deletion', () => {
  // A tombstone covers copies up to the date of the one that was deleted. One millisecond later
  // the copy lives on, and its tombstone goes.
  test.each([
    ['that was known', filed.updated, true],
    ['that was changed unseen', filed.updated + 1, false],
  ])('meets a copy %s', (_name, updated, isDeleted) => {
    const onlyTombstone = stateOf([], { tombstones: deleted.state.tombstones });
    const both = mergeSessions(onlyTombstone, stateOf([{ ...filed, updated }]));
    expect([both.sessions[0]?.deleted, both.tombstones.length]).toEqual([isDeleted, Number(isDeleted)]);
  });

  test('goes for what whoever deleted it first had seen, though another deletes an older copy later', () => {
    const search = { id: 's', q: 'grace', at: NOW - DAY };
    const known = libraryOf([filed], [search]);
    const latest = libraryOf([{ ...filed, updated: NOW - 40 }], [{ ...search, updated: NOW - 40 }]);
    const ids = ['a', 's'];
    // The laptop deletes later, but knew only the older copy. The merged tombstone takes its time
    // from the laptop, `NOW - 10`, and the newest date seen from the desktop, `NOW - 40`. Without
    // the latter, the copy of `NOW - 40` would come back.
    const [desktop, laptop] = [removed(latest, ids, NOW - 30), removed(known, ids, NOW - 10)];
    const { tombstones } = mergeSessions(laptop.state, desktop.state);
    // The deletion has to hold both with the deleted session still in the list and with the
    // tombstone alone.
    for (const state of [mergeSessions(laptop.state, desktop.state), stateOf([], { tombstones })])
      expect(mergeSessions(state, latest.state).sessions.map(({ deleted }) => deleted)).toEqual([true]);
    const saved = savedStore.merge(laptop.saved, desktop.saved);
    expect(savedStore.merge(saved, latest.saved).map(({ deleted }) => deleted)).toEqual([true]);
  });

  test('lasts when the session’s folder is deleted afterwards', () => {
    const { state } = withoutFolder(deleted, 'f', NOW);
    expect(mergeSessions(state, start.state).sessions.find(({ id }) => id === 'a')?.deleted).toBe(true);
  });

  test('is undone by recovery, which leaves the dates, unless it came after the time asked for', () => {
    const recovered = (until: number) =>
      mergeSessions(deleted.state, researchForm.renew(start.state, deleted.state, until))
        .sessions.filter((one) => !one.deleted)
        .map(({ updated }) => updated - filed.updated);
    // With `NOW` as the limit, the deletion at `NOW - 30` is undone: 'a' gets a date one
    // millisecond past the deleted copy's, just enough to escape the tombstone, and sorts after
    // the untouched 'b'. With `NOW - 60` the deletion came too late to be undone, so only 'b'
    // remains.
    expect([recovered(NOW), recovered(NOW - 60)]).toEqual([[0, 1], [0]]);

    const { saved } = libraryOf([], [{ id: 's', q: 'grace', at: NOW - DAY }]);
    const gone = removed({ ...start, saved }, ['s'], NOW - 30).saved;
    const back = savedStore.merge(gone, renewRecords(savedStore.records, saved, gone, NOW));
    expect(back).toMatchObject([{ deleted: false, updated: NOW - DAY + 1 }]);
  });
});

// Age alone removes nothing. A deleted session goes after exactly seven days, and one millisecond
// less keeps it; an untitled, empty one goes too unless it is filed.
test.each<[string, Partial<ChatSession>, boolean]>([
  ['a question from years ago', { updated: 1 }, true],
  ['what was deleted a week ago', { deleted: true, updated: NOW - 7 * DAY }, false],
  ['what was deleted since', { deleted: true, updated: NOW - 7 * DAY + 1 }, true],
  ['what a failed question has left', { title: '', updated: NOW - 7 * DAY }, false],
  ['the same, filed', { title: '', folderId: 'f', updated: NOW - 7 * DAY }, true],
])('%s is kept: %s', (_name, members, isKept) =>
  expect(trimState(stateOf([session('a', members)])).sessions).toHaveLength(Number(isKept)),
);

test('two halves of a library of years make a whole one, oldest first', () => {
  const all = Array.from({ length: 2000 }, (_, index) =>
    session(`s${index}`, { updated: NOW - 2000 + index }),
  );
  // Even and odd positions interleave, so joining the halves end to end would not give the
  // expected order.
  const half = (rest: number) => stateOf(all.filter((_, index) => index % 2 === rest));
  expect(mergeSessions(half(0), normalizeStateShape(half(1))).sessions).toEqual(all);
});

test('whatever is stored becomes a sound library', () => {
  const found = {
    version: 1,
    currentId: 'a',
    currentByMode: { dr: 7, other: 'x' },
    sessions: [
      null,
      { title: 'No id' },
      {
        id: 'a',
        mode: 'odd',
        title: 3,
        tags: 'x',
        turns: [4, { q: {}, ts: 36 }],
        search: { q: ' Grace ', matches: 1 },
      },
    ],
    folders: [{ id: 'f', name: ' ' }],
    tombstones: [{ id: 'g' }, {}],
  };
  // Entries without an id are dropped, and missing times become the time of reading, except a
  // tombstone's, which becomes 0. The search keeps its words as typed, while its key holds them
  // trimmed and in lower case.
  expect(normalizeStateShape(found)).toEqual({
    ...stateOf([
      session('a', {
        kind: 'search',
        title: '',
        messages: undefined,
        turns: [{ id: 't1_10', ts: 36 }],
        search: { q: ' Grace ', key: 'ai|grace||', matches: [], ts: NOW },
        created: NOW,
        updated: NOW,
      }),
    ]),
    folders: [folder('f', { name: 'Folder', created: NOW, updated: NOW })],
    tombstones: [{ id: 'g', deletedAt: 0 }],
    currentByMode: { ai: 'a', dr: null, trace: null, passage: null, history: null },
    currentId: 'a',
  });
});
