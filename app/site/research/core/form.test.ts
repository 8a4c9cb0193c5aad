import { afterAll, describe, expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { DAY } from '../../lib/basics/dates';
import { mergeSessions, researchForm } from './form';
import { removed, restored, withMeta, withoutFolder } from './organise';
import { normalizeStateShape } from './parse';
import { folder, libraryOf, NOW, session, stateOf } from './test-library';
import { trimState } from './trim';
import type { ChatHistoryState, ChatSession } from './types';

vi.setSystemTime(NOW);
afterAll(() => vi.useRealTimers());

const idsOf = ({ sessions }: ChatHistoryState) => sessions.map(({ id }) => id);
const turn = (id: string, ts = NOW - DAY) => ({ id, ts, q: id });
const filed = session('a', { folderId: 'f', customTitle: 'Mine', tags: ['Grace'], turns: [turn('t1')] });
const start = libraryOf([filed, session('b')], [], [folder('f')]);
const deleted = removed(start, ['a'], NOW - 30);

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
  const merged = (one: ChatSession, other: ChatSession) =>
    mergeSessions(stateOf([one]), stateOf([other])).sessions[0];

  test('the newer decides folder and own title, also by clearing them; tags are those of both', () => {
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
    const askedOn = { ...filed, turns: [...filed.turns, turn('t2', NOW)], updated: NOW };
    expect(merged(titled, askedOn)).toMatchObject({ customTitle: 'Ruth', updated: NOW });
  });

  test('turns of one time stay apart, and in their order', () => {
    const turns = Array.from({ length: 11 }, (_, index) => turn(`t${index + 1}_x`));
    const both = merged(
      { ...filed, turns: turns.slice(0, 10) },
      { ...filed, turns: turns.slice(2), updated: NOW },
    );
    expect(both?.turns).toEqual(turns);
  });

  test('a turn without id and time is neither lost nor doubled', () => {
    const found = { sessions: [{ id: 'a', turns: [{ q: 'Why?' }] }] };
    const both = mergeSessions(normalizeStateShape(found, NOW - 5), normalizeStateShape(found, NOW));
    expect(both.sessions[0]?.turns).toMatchObject([{ q: 'Why?' }]);
  });
});

describe('a deletion', () => {
  test.each([
    [NOW - 30, true],
    [NOW - 29, false],
  ])('meets a copy changed at %i: deleted is %s', (updated, isDeleted) => {
    const onlyTombstone = stateOf([], { tombstones: deleted.state.tombstones });
    const both = mergeSessions(onlyTombstone, stateOf([{ ...filed, updated }]));
    expect([both.sessions[0]?.deleted, both.tombstones.length]).toEqual([isDeleted, Number(isDeleted)]);
  });

  test('lasts when the session’s folder is deleted afterwards', () => {
    const { state } = withoutFolder(deleted, 'f', NOW);
    expect(mergeSessions(state, start.state).sessions.find(({ id }) => id === 'a')?.deleted).toBe(true);
  });

  test('is undone by recovery, unless it came after the time asked for', () => {
    const recovered = (until: number) =>
      mergeSessions(deleted.state, researchForm.renew(start.state, deleted.state, until)).sessions.filter(
        (one) => !one.deleted,
      ).length;
    expect([recovered(NOW), recovered(NOW - 60)]).toEqual([2, 1]);
  });
});

describe('the limits', () => {
  const many = (count: number, members: (index: number) => Partial<ChatSession> = () => ({})) =>
    Array.from({ length: count }, (_, index) =>
      session(`s${index}`, { updated: NOW - 1000 + index, ...members(index) }),
    );
  const dropped = (sessions: ChatSession[]) => {
    const kept = idsOf(trimState(stateOf(sessions)));
    return sessions.map(({ id }) => id).filter((id) => !kept.includes(id));
  };

  test.each<[string, ChatSession[], string[]]>([
    ['fifty fit', many(50), []],
    ['then the oldest goes', many(51), ['s0']],
    [
      'but first what a failed question has left',
      many(51, (index) => (index % 25 === 0 && index > 0 ? { title: '' } : {})),
      ['s25'],
    ],
    ['but the deleted before it', many(52, (index) => ({ deleted: index === 30 })), ['s0', 's30']],
    [
      'the pinned and the filed stay',
      many(51, (i) => ({ pinned: i === 0, folderId: i === 1 ? 'f' : null })),
      ['s2'],
    ],
    [
      'a library full of them has room for the latest work',
      many(62, (index) => ({ pinned: index < 60 })),
      ['s60'],
    ],
    ['and for undoing Clear all', many(61, (index) => ({ pinned: index < 60, deleted: true })), []],
    ['up to what can be read', many(101, (index) => ({ pinned: index < 100 })), ['s0']],
    ['a clock that was ahead', many(51, (index) => ({ updated: index < 50 ? NOW + DAY : NOW })), ['s0']],
    [
      'the deleted last a week',
      many(2, (index) => ({ deleted: true, updated: NOW - 7 * DAY + index })),
      ['s0'],
    ],
  ])('%s', (_name, sessions, gone) => expect(dropped(sessions)).toEqual(gone));

  test('a merge keeps the fifty newest, oldest first', () => {
    const all = many(80);
    const half = (rest: number) => stateOf(all.filter((_, index) => index % 2 === rest));
    expect(idsOf(mergeSessions(half(0), half(1)))).toEqual(all.slice(30).map(({ id }) => id));
  });

  test('only the last hundred sessions are read, and 300 tombstones kept', () => {
    const tombstones = Array.from({ length: 310 }, (_, index) => ({
      id: `x${index}`,
      deletedAt: NOW - index,
    }));
    const state = normalizeStateShape(stateOf(many(120), { tombstones }));
    expect([state.sessions[0]?.id, trimState(state).tombstones.at(-1)?.id]).toEqual(['s20', 'x299']);
  });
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
