/*
 * Exercises the library's pure functions together: organising, saving, sharing, searching, backup
 * and the takeover of old data. Most tests pass a small library through one or more operations
 * with a fixed `NOW`, then look at it through `listEntries`, which shows sessions and saved items
 * as one list. Times are given by hand because merging between devices depends on which record is
 * newer. Where `toBe` compares a list or library, the very same object must come back, which is
 * how the code says that nothing has changed.
 */
import { describe, expect, test } from 'vitest';
import { EVIDENCE, GUIDE, NARRATIVE, TRACE } from '../../../../tools/testing/research';
import { DAY, HOUR } from '../../lib/basics/dates';
import { type SavedItem, savedStore } from '../../topics/core/saved-items';
import { answerOf, sessionAnswering } from './answer-text';
import { libraryExport, withImport } from './backup';
import { listEntries, matchFilters, sessionToItem } from './entries';
import { mergeSessions } from './form';
import { legacySessions, withLegacySaved } from './legacy';
import { cleared, moved, restored, tagged, untagged, withFolderName, withoutFolder } from './organise';
import { isNamed, ownOf, withSaved, withShared } from './saved';
import { cutAtTokens, searchEntries, snippet, tokenize } from './search';
import { newestFirst, sessionForSearch, withCurrent } from './sessions';
import { savedSnapshot, sessionSnapshot } from './snapshot';
import { folder, libraryOf, NOW, session, stateOf } from './test-library';
import { cleanTags, truncateTitle } from './text';
import type { Library, LibraryFilters } from './types';

/**
 * Four entries in two pairs: session a and the topic FAITH lie in folder f, session b and the
 * search “hope” in none. No test may change this library in place, for the others share it.
 */
const start = libraryOf(
  [session('a', { folderId: 'f', pinned: true, tags: ['Grace'] }), session('b')],
  [
    { n: 'FAITH', folderId: 'f' },
    { q: 'hope', cat: 'all' },
  ],
  [folder('f')],
);
/**
 * Pairs each entry's id with the name of the folder it is shown in, so that one comparison covers
 * both what exists and where it lies.
 */
const places = (library: Library) => listEntries(library).map(({ id, folderName }) => [id, folderName]);
const live = ({ deleted }: { deleted: boolean }) => !deleted;

test('titles and tags have their limits', () => {
  // Line breaks and runs of spaces become single spaces before counting. “a b ” takes 4
  // characters, 75 of the 77 x's follow, and the ellipsis makes 80, the length that the next check
  // lets through whole.
  expect(truncateTitle(` a\n b ${'x'.repeat(77)}`)).toBe(`a b ${'x'.repeat(75)}…`);
  expect(truncateTitle('x'.repeat(80))).toHaveLength(80);
  expect(cleanTags(`Grace, grace,, Faith ,${'x'.repeat(41)}`)).toEqual(['Grace', 'Faith', 'x'.repeat(40)]);
});

describe('organising', () => {
  test('a deleted folder comes back empty; a cleared library comes back filed', () => {
    // Deleting the folder leaves its id on the entries. Restoring it must therefore unfile the
    // living ones first, or they would slip back into it: four entries without a folder, and one
    // living folder.
    const emptied = restored(withoutFolder(start, 'f', NOW), ['f'], NOW);
    expect([places(emptied).map(([, name]) => name), emptied.state.folders.filter(live).length]).toEqual([
      [null, null, null, null],
      1,
    ]);

    const gone = cleared({ ...start, state: withCurrent(start.state, session('b')) }, NOW);
    // Three tombstones for a, b and f: saved items carry their own deleted mark and get none. The
    // pointer to the open session b is reset too, since it would lead to a deleted record.
    expect([places(gone), gone.state.tombstones.length, gone.state.currentId]).toEqual([[], 3, null]);
    // Here the entries were deleted along with the folder, so they keep their folder id and come
    // back filed, and the tombstones go.
    const back = restored(gone, ['f', ...listEntries(start).map(({ id }) => id)], NOW);
    expect([places(back), back.state.tombstones]).toEqual([places(start), []]);
  });

  test('folders that two devices have made under one name are one, until all of it is deleted, and after an Undo', () => {
    // Names that differ in case count as one folder. The one made first, f, stands for both, so an
    // entry filed under g is shown under f.
    const apart = [folder('f', { name: 'Romans', created: 1 }), folder('g', { name: 'romans', created: 2 })];
    const both = libraryOf([session('a', { folderId: 'f' }), session('b', { folderId: 'g' })], [], apart);
    const folderIds = (library: Library) => listEntries(library).map(({ folderId }) => folderId);
    const ids = ['a', 'b', 'f'];
    // Session b lies in g, which is shown as f already, so moving it to f changes nothing and
    // returns the same library.
    expect(moved(both, ['b'], 'f', NOW)).toBe(both);
    // The four results are: as it stands, renamed, cleared and restored, and with the folder
    // deleted. The ids to restore don't name g, yet b must come back filed, so restoring f has to
    // bring its namesake along.
    expect(
      [
        both,
        withFolderName(both, 'f', 'Acts', NOW),
        restored(cleared(both, NOW), ids, NOW),
        withoutFolder(both, 'f', NOW),
      ].map(folderIds),
    ).toEqual([
      ['f', 'f'],
      ['f', 'f'],
      ['f', 'f'],
      [null, null],
    ]);
    const file = libraryExport(both, NOW);
    expect(folderIds(withImport(libraryOf([]), file, NOW).library)).toEqual(['f', 'f']);
  });

  test('what many are filed under, and an Undo for all, leaves them where they were among the rest', () => {
    // Session b was changed at `NOW`, c a day before and a two days before, so newest first reads
    // “bca”.
    const many = libraryOf(
      ['b', 'c', 'a'].map((id, days) => session(id, { updated: NOW - days * DAY })),
      [],
      [folder('f')],
    );
    const all = ['a', 'b', 'c'];
    const order = (library: Library) =>
      newestFirst(library.state)
        .map(({ id }) => id)
        .join('');
    const later = NOW + DAY;
    // Both steps are given or imply a much later moment, yet filing and tagging must not count as
    // new work. If the records took the time `later`, they would all be equally new and their
    // order would be lost.
    const filed = tagged(moved(many, all, 'f', later), all, 'grace');
    const back = restored(cleared(filed, later), all, later);
    expect([filed, withoutFolder(filed, 'f', later), back].map(order)).toEqual(['bca', 'bca', 'bca']);
    // Merging with the cleared library must not delete the sessions again: the restored records
    // have to count as newer than their deletion.
    expect(order({ ...back, state: mergeSessions(back.state, cleared(filed, later).state) })).toBe('bca');
  });

  test('filing a session where it already lies undoes no rename, however fast the clock of the device', () => {
    // Both entries lie in f already, so `moved` changes neither, even with a clock a day ahead. A
    // new time on them could outdo the rename made at `NOW + 1` on the other device.
    const ahead = moved(start, ['a', 'topic_faith'], 'f', NOW + DAY);
    const renamed = [session('a', { folderId: 'f', customTitle: 'Ruth', updated: NOW + 1 })];
    const merged = mergeSessions(ahead.state, stateOf(renamed));
    expect(merged.sessions.find(({ id }) => id === 'a')?.customTitle).toBe('Ruth');
    expect(ahead.saved).toBe(start.saved);
  });

  test('tags are added and taken away whatever their case, on sessions and saved items alike', () => {
    const tagsOf = (library: Library) => listEntries(library).map(({ tags }) => tags.join());
    const more = tagged(start, ['a', 'topic_faith'], 'grace, Law');
    // Session a keeps its own spelling “Grace” and gains only “Law”, while the topic had no tags
    // and takes both as typed. The empty places are session b and the search, which were not
    // named.
    expect(tagsOf(more)).toEqual(['Grace,Law', '', 'grace,Law', '']);
    expect(tagsOf(untagged(more, ['a'], ['GRACE']))).toEqual(['Law', '', 'grace,Law', '']);
  });
});

describe('saved items', () => {
  // The library starts with two saved items, so a count of 2 means that the record joined one of
  // them and 3 that it was added. Case, id and mode don't make a new item; the category of a
  // search does.
  test.each([
    ['a topic in another case', { id: 'other', n: 'faith' }, 2],
    ['a search in another mode', { q: 'Hope', cat: 'all', mode: 'history' }, 2],
    ['a search in another category', { q: 'hope', cat: 'virtues' }, 3],
  ])('saving %s', (_name, record, count) => {
    expect(withSaved(start.saved, record, NOW).list).toHaveLength(count);
  });

  test('what was deleted can be saved again, as one record that is newer', () => {
    const { saved } = cleared(start, NOW);
    const same = withSaved(saved, { n: 'FAITH' }, NOW).list.filter(({ id }) => id === 'topic_faith');
    // The deletion already bears `NOW`. Saving in the same moment has to give `NOW + 1`, or a
    // merge could not tell which of the two came last.
    expect(same).toMatchObject([{ deleted: false, updated: NOW + 1 }]);
  });

  test('a friend’s research is taken in once, with its last twelve turns', () => {
    const turns = Array.from({ length: 30 }, (_, index) => ({ id: `t${index}`, q: `q${index}` }));
    const snapshot = sessionSnapshot(
      session('c 1', { mode: 'dr', customTitle: 'Mine', tags: ['x'], turns }),
      'http://h',
    );
    expect(snapshot.sourceUrl).toBe('http://h/explorer/?item=c%201');
    const first = withShared([], snapshot, { senderName: 'Ann' }, NOW);
    // Of 30 turns the first 18 are dropped, which leaves t18 to t29. The user's own title travels
    // as the question, and the tag “Shared” is added to those that came along.
    expect(first?.item).toMatchObject({
      q: 'Mine',
      mode: 'dr',
      tags: ['x', 'Shared'],
      senderName: 'Ann',
      turns: turns.slice(18),
    });
    // A second sending with nothing new returns the same list, although the time is later and the
    // sender is not named.
    expect(withShared(first?.list ?? [], snapshot, {}, NOW + 1)?.list).toBe(first?.list);
  });

  test('what friends say to research that they send again is added to it', () => {
    const own = sessionSnapshot(
      session('c1', { mode: 'dr', turns: [{ id: 't', q: 'Why?', a: 'A' }] }),
      'http://h',
    );
    const send = (list: SavedItem[], snapshot: object, senderName: string, message = '') =>
      withShared(list, snapshot, { senderName, message }, NOW)?.list ?? [];
    const first = send([], own, 'Ann', 'For Sunday');
    // “Sunday” is part of “For Sunday” but still a message of its own, so messages must be
    // compared whole. Repeating “For Sunday” after that adds nothing.
    const again = send(first, own, 'Ann', 'Sunday');
    expect(send(again, own, 'Ann', 'For Sunday')).toBe(again);
    // Whoever passes it on has another id for it.
    const [passed] = again.map((item) => savedSnapshot({ ...item, id: 'other' }, 'http://h'));
    const all = send(again, passed ?? {}, 'Ben', 'Look');
    // Ann remains the sender of the record, so what Ben says is added with his name before it.
    expect(all).toMatchObject([
      { senderName: 'Ann', sharedMessage: 'For Sunday\n\nSunday\n\nFrom Ben: “Look”' },
    ]);
    // The entry as the library lists it can be sent on as well, and is still recognised as the
    // same research. Cal brings no message, so the list stays the same object.
    const shown = listEntries({ ...start, saved: all }).find(({ saved }) => saved);
    expect(send(all, shown ? sessionSnapshot(shown, 'http://h') : {}, 'Cal')).toBe(all);
    // The record answers to the id that the research had with its first owner, compared whole: “1”
    // is merely the end of “c1”.
    expect(all.map((item) => [isNamed(item, 'c1'), isNamed(item, '1')])).toEqual([[true, false]]);
  });

  test('one’s own research is known when a friend gives it back, unless that brings something', () => {
    const own = session('c1', { mode: 'dr', turns: [1, 2].map((ts) => ({ id: `t${ts}`, ts, a: 'A' })) });
    // Plays the friend's part: takes the session into an empty list and makes a snapshot of the
    // saved item, as happens when somebody passes it back.
    const back = (given: typeof own) =>
      withShared([], sessionSnapshot(given, 'http://h'), {}, NOW)?.list.map((item) =>
        savedSnapshot(item, ''),
      )[0];
    const longer = { ...own, turns: [...own.turns, { id: 't3', ts: 3 }] };
    expect(ownOf([own], back(own), { senderName: 'Ben' })).toBe(own);
    // The user has gone on to a third turn since. The shorter copy brings nothing new, so the
    // longer session is still the one found.
    expect(ownOf([longer], back(own), {})).toBe(longer);
    // No own session is found where the copy brings a message or a further turn, where the own one
    // is deleted, or where its id differs.
    expect([
      ownOf([own], back(own), { message: 'Look' }),
      ownOf([own], back(longer), {}),
      ownOf([{ ...own, deleted: true }], back(own), {}),
      ownOf([{ ...own, id: '1' }], back(own), {}),
    ]).toEqual([undefined, undefined, undefined, undefined]);
  });

  test('two friends’ answers to one question are both kept', () => {
    const sent = (a: string, createdAt: number) => ({
      schema: 'explorer_research_v1',
      title: 'Why?',
      turns: [{ a }],
      createdAt,
    });
    const first = withShared([], sent('Hers', 1), {}, NOW)?.list ?? [];
    const both = withShared(first, sent('His', 2), {}, NOW)?.list ?? [];
    // The title is the same, but the time of creation and the answer differ, so neither may
    // replace the other. The later arrival stands first.
    expect(both).toMatchObject([{ turns: [{ a: 'His' }] }, { turns: [{ a: 'Hers' }] }]);
    expect(withShared(both, sent('His', 2), {}, NOW)?.list).toBe(both);
  });

  test('what a friend has asked since is joined to what they sent before', () => {
    const turns = Array.from({ length: 20 }, (_, index) => ({ id: `t${index + 1}`, ts: index + 1, a: 'A' }));
    const sent = (count: number) => sessionSnapshot(session('c', { turns: turns.slice(0, count) }), '');
    const first = withShared([], sent(2), {}, NOW)?.list ?? [];
    const next = withShared(first, sent(5), {}, NOW);
    // Turns t1 and t2 are not doubled, and the joined record gets `NOW + 1` so that it counts as
    // newer than the one saved at the same `NOW`.
    expect(next?.list).toMatchObject([{ turns: turns.slice(0, 5), updated: NOW + 1 }]);
    expect(withShared(next?.list ?? [], sent(2), {}, NOW)?.list).toBe(next?.list);
    // The joined record has fourteen turns, so the limit of twelve holds for what is taken from
    // one sending and not for what is kept.
    expect(withShared(first, sent(14), {}, NOW)?.item.turns).toEqual(turns.slice(0, 14));
  });

  test('a shared topic joins the user’s own; a hostile snapshot harms nothing', () => {
    const [topic] = start.saved;
    const joined = topic && withShared(start.saved, savedSnapshot(topic, ''), null, NOW);
    expect(joined?.list).toMatchObject([{ id: 'topic_faith', tags: ['Shared'] }, {}]);

    const renamed =
      topic && savedSnapshot({ ...topic, title: 'As it came', customTitle: 'Sunday evening' }, '');
    expect(withShared([], renamed, null, NOW)?.item).toMatchObject({ n: 'FAITH', title: 'Sunday evening' });

    // Nearly each field has a wrong type, and `createdAt` is beyond the range of a JavaScript
    // date. The record is still taken in, with a default title and mode, and with `NOW` as its
    // time.
    const odd = {
      schema: 'explorer_research_v1',
      title: {},
      mode: 3,
      tags: [[]],
      turns: [1, { q: [] }],
      search: { matches: 2 },
      createdAt: 1e18,
    };
    const saved = withShared([], odd, { message: {} }, NOW)?.list ?? [];
    expect(listEntries({ ...start, saved }).at(-1)).toMatchObject({
      title: 'Shared research',
      mode: 'ai',
      created: NOW,
    });
    // Without the known schema nothing is read at all, which is told by `undefined` and not by an
    // unchanged list.
    expect(withShared([], { schema: 'other' }, {}, NOW)).toBeUndefined();
  });
});

describe('searching', () => {
  const entries = listEntries(
    libraryOf([
      session('Favour', { mode: 'dr', turns: [{ id: 't1', q: 'Why?', ...NARRATIVE }] }),
      session('Acts 2', { mode: 'passage', turns: [{ id: 't2', a: GUIDE }] }),
      session('Gift', { mode: 'dr', turns: [{ id: 't3', ...EVIDENCE, sources: [] }] }),
      session('Water', { mode: 'trace', turns: [{ id: 't4', trace: TRACE }] }),
      session('Topics', { search: { key: 'k', ts: 1, matches: [null, { name: 'FAVOUR' }] } }),
    ]),
  );
  // Writes each hit as its field and then the turn or result it belongs to; a hit in a title has
  // neither, hence “title ” with a space at its end. An empty list can also mean that a session
  // was found without a field to point at, because only `matches` are gathered.
  const found = (query: string) =>
    searchEntries(entries, query).flatMap(({ matches }) =>
      matches.map((one) => `${one.field} ${one.turnId ?? one.resultName ?? ''}`),
    );

  test.each([
    ['of', []],
    ['-favour', ['title ', 'turn.a t1', 'turn.a t3', 'search.match FAVOUR']],
    ['"grace a pillow" pardons', ['source.snippet t1']],
    ['herald', ['source.title t1']],
    ['proselytes', ['turn.a t2']],
    ['obedient merit buries', ['turn.a t3']],
    ['exodus apostles never recalled', ['turn.a t4']],
    ['object', []],
    ['canonical', []],
    ['favour why', []],
  ])('%s', (query, matches) => expect(found(query)).toEqual(matches));

  // These look at which sessions are found, not where. Spelling variants, swapped letters and
  // short book names still lead there, but “Acts 3” must not settle for the session titled “Acts
  // 2”.
  test.each([
    ['favor why', 'Favour,Gift,Topics'],
    ['prosleytes', 'Acts 2'],
    ['Ac 2:40', 'Acts 2'],
    ['Acts 3', ''],
    ['Topcis', 'Topics'],
  ])('“%s” finds “%s”', (query, titles) => {
    expect(
      searchEntries(entries, query)
        .map(({ item }) => item.title)
        .join(),
    ).toBe(titles);
  });

  test('a guide is quoted by its text', () => {
    expect(answerOf({ id: 't', a: GUIDE })).toMatch(/^Acts 2:37 Now when they heard this/);
  });

  // A reference may match what was asked or what the guide says it covers: “Ac 2:37-9” means 37 to
  // 39, the range told by “wide”. A whole chapter is not answered by a guide to part of it, but
  // Romans 8:1-39 is the whole of Romans 8. The session “other” comes first and fits, yet is
  // passed over because it has another mode.
  test.each([
    ['Ac 2:37-9', 'wide'],
    ['acts 2 v 38', 'wide'],
    ['Acts 2', undefined],
    ['Romans 8', 'short'],
    ['romans  8:1-39', 'short'],
  ])('the guide to “%s” is the session %s', (ref, id) => {
    const guideTo = (q: string, told: string) => ({ id: 't', q, a: { ...GUIDE, ref: told } });
    const sessions = [
      session('other', { turns: [guideTo('Romans 8', 'Romans 8')] }),
      session('wide', { mode: 'passage', turns: [guideTo('Acts 2:38', 'Acts 2:37-39')] }),
      session('short', { mode: 'passage', turns: [guideTo('Rom 8', 'Rom. 8')] }),
    ];
    expect(sessionAnswering(sessions, 'passage', ref)?.id).toBe(id);
  });

  test('an answer is quoted without its marks', () => {
    const a = `## Where it *begins*\n- **${'Grace '.repeat(40)}and truth** came`;
    const [hit] = searchEntries([sessionToItem(session('a', { turns: [{ id: 't', a }] }))], 'truth');
    // The pattern admits letters and spaces alone after the ellipsis, so a heading sign, list dash
    // or asterisk left in the excerpt would fail it.
    expect(hit?.matches[0]?.snippet).toMatch(/^…[\w ]+ and truth came$/);
  });

  test('an excerpt stands around the first word found', () => {
    const text = `${'a'.repeat(10)}grace${'b'.repeat(235)}`;
    // The excerpt runs from 60 characters before the hit to 140 after its start. Here the hit is
    // at 10, so it begins with the text and ends at 150.
    expect(snippet(text, tokenize('grace'))).toBe(`${text.slice(0, 150)}…`);
    // “none” isn't in the text, so “grace” at 110 decides: the excerpt goes from 50 to 250, which
    // is 50 c's, 10 a's, the word and 135 b's.
    expect(snippet(`${'c'.repeat(100)}${text}`, tokenize('none grace'))).toMatch(/^…c{50}a{10}graceb{135}…$/);
  });

  test.each([
    ['oracion', 'oración'],
    ['ελεος', 'ἔλεος'],
    ['חֶסֶד', 'חֶסֶד'],
    ['חסד', 'חֶסֶד'],
    ['savior', 'Saviour'],
  ])('%s is found and marked in “%s”, after whatever letters', (query, q) => {
    // The pointed Hebrew before the word has marks that searching ignores. Positions counted in a
    // text without them would be too small in the real one, and the excerpt would be cut in the
    // wrong place.
    const a = `${'בְּרֵאשִׁית '.repeat(40)}${q}${' é'.repeat(200)}`;
    const [hit] = searchEntries([sessionToItem(session('a', { turns: [{ id: 't', q, a }] }))], query);
    expect(hit?.matches.map(({ field }) => field)).toEqual(['turn.q', 'turn.a']);
    const [before, found, after] = cutAtTokens(tokenize(query), hit?.matches[1]?.snippet ?? '');
    // One ellipsis and 60 characters stand before the word; after it come the rest of the 140 and
    // another ellipsis. The marked part must be the word as written, accents included.
    expect([before?.length, found, after?.length]).toEqual([61, q, 141 - q.length]);
  });

  // Both dates include their whole day, so a change in its last second passes. An unreadable date
  // or an empty folder id filters nothing, whereas a folder id of null asks for entries without a
  // folder, and this one has f.
  test.each<[LibraryFilters, boolean]>([
    [{ dateTo: '2026-03-05', dateFrom: '2026-03-05' }, true],
    [{ dateTo: '2026-03-04' }, false],
    [{ dateFrom: '2026-03-06' }, false],
    [{ dateFrom: 'soon', folderId: '' }, true],
    [{ folderId: null }, false],
    [{ hasSources: true }, false],
    [{ pinned: false, mode: 'ai' }, true],
  ])('the filter %o', (filters, passes) => {
    const entry = sessionToItem(session('a', { folderId: 'f', updated: Date.parse('2026-03-05T23:59:59Z') }));
    expect(matchFilters(entry, filters)).toBe(passes);
  });

  test('the same search within a day has one session', () => {
    const search = { q: ' Grace ', matches: [{ name: 'GRACE' }], total: 0 };
    const first = sessionForSearch(stateOf([]), search, NOW);
    const again = (after: number) =>
      sessionForSearch(stateOf(first ? [first] : []), { q: 'grace' }, NOW + after)?.id;
    expect(first).toMatchObject({ kind: 'search', title: 'Grace', search: { total: 1 } });
    // Case and outer spaces don't matter to the key. After 23 hours the session is used again; at
    // exactly one day a new one is made.
    expect([again(23 * HOUR) === first?.id, again(DAY) === first?.id]).toEqual([true, false]);
  });
});

describe('a backup', () => {
  const file = libraryExport(start, NOW);

  test('adds nothing to its own library, and all of it to an empty one', () => {
    expect(withImport(start, file, NOW)).toEqual({ library: start, count: 0 });
    // Five are counted: two sessions, two saved items and the folder.
    expect(withImport(libraryOf([]), file, NOW)).toEqual({ library: start, count: 5 });
  });

  test('restores a cleared library with its dates, also against the account and after the deleted have gone', () => {
    const gone = cleared(start, NOW);
    // Runs once with the deleted sessions still in the list, and once with their tombstones alone,
    // as when the records themselves are gone.
    for (const left of [gone, { ...gone, state: { ...gone.state, sessions: [] } }]) {
      const { library, count } = withImport(left, file, NOW);
      // The account still holds the deletions. What was imported has to win this merge, or the
      // next sync would delete it again.
      const state = mergeSessions(library.state, gone.state, NOW);
      expect([count, places({ ...library, state }), state.tombstones]).toEqual([5, places(start), []]);
      const saved = savedStore.merge(library.saved, gone.saved) as SavedItem[];
      const dates = listEntries({ state, saved }).map(({ updated }) => updated);
      // One millisecond past the original date is enough to count as newer, and keeps the entries
      // where they were.
      expect(dates).toEqual(Array(4).fill(NOW - DAY + 1));
    }
  });

  test('brings a friend’s answers beside another’s to the same question, once', () => {
    const from = (a: string, createdAt: number) =>
      withShared([], { schema: 'explorer_research_v1', title: 'Why?', turns: [{ a }], createdAt }, {}, NOW)
        ?.list ?? [];
    const [hers, his] = [libraryOf([], from('Hers', 1)), libraryOf([], from('His', 2))];
    const exported = (library: Library) => libraryExport(library, NOW);
    const both = withImport(hers, exported(his), NOW);
    expect([both.count, both.library.saved.map(({ turns }) => turns)]).toMatchObject([
      1,
      [[{ a: 'Hers' }], [{ a: 'His' }]],
    ]);
    expect(withImport(both.library, exported(his), NOW)).toEqual({ library: both.library, count: 0 });
    // The other way round, his library gains hers and doesn't take its own answer twice.
    expect(withImport(his, exported(both.library), NOW).library.saved).toHaveLength(2);
  });

  test('costs nothing of one’s own, however much comes', () => {
    const sessions = Array.from({ length: 60 }, (_, index) => session(`s${index}`, { updated: NOW + index }));
    const searches = Array.from({ length: 210 }, (_, index) => ({ q: `q${index}`, at: NOW }));
    const all = withImport(withImport(start, sessions, NOW).library, searches, NOW).library;
    const places = new Set(listEntries(all).map(({ id }) => id));
    // The 4 entries of the start, 60 sessions and 210 searches make 274, so no limit has pushed
    // out an older entry.
    expect([places.size, listEntries(start).every(({ id }) => places.has(id))]).toEqual([274, true]);
  });
});

test('what older versions kept is taken over', () => {
  const sessions = legacySessions(
    { convo: [{ q: 'One', a: 'A' }, { q: 'Two' }] },
    { turns: [{ answer: 'B', ts: 5 }] },
    NOW,
  );
  // A missing answer becomes an empty string, and a first turn without a question leaves the
  // session its default title.
  expect(sessions).toMatchObject([
    { mode: 'ai', title: 'One', turns: [{ a: 'A' }, { a: '' }] },
    { mode: 'dr', title: 'Deep Research chat', turns: [{ answer: 'B', sources: [], ts: 5 }] },
  ]);
  const saved = withLegacySaved(
    start.saved,
    [{ n: 'FAITH' }, { n: 'JOY', at: 7 }, { n: 'X', q: '' }],
    [{ q: 'hope' }, { q: 'Qumran' }],
    NOW,
  );
  // The first two are the items that were there before. FAITH and “hope” are known already, and X
  // is passed over because it has a `q`, even an empty one, so JOY and Qumran are what is added.
  expect(saved.slice(2)).toMatchObject([
    { id: 'topic_joy', mode: 'standard', created: 7 },
    { q: 'Qumran', mode: 'history', cat: 'all' },
  ]);
});
