/*
 * Exercises how a notebook is parsed, merged, sifted and recovered, with small notebooks whose
 * hand-set times decide which side wins. Two sets of clocks matter throughout: updatedAt, filedAt
 * and titledAt order a note's members, while the writers map tells which texts a copy has already
 * seen. Recovery takes two steps: renew stamps the earlier notes as new changes, then merge joins
 * them with the present notebook. Both parse and merge end in ensure, so folder lists are settled
 * there too.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../../tools/testing/merge';
import { withoutRecords } from '../../../lib/store/records';
import { sealed } from '../envelope';
import { versionsOf } from '../history';
import { touched } from '../notes';
import { aNote, aNotebook } from '../test-notes';
import type { NotebookNote } from '../types';
import { notebookForm } from './form';
import { emptyDb } from './parse';

const { parse, merge } = notebookForm;
/**
 * A body of one unbroken run of x is one word, hence the fixed wc. With the default length,
 * versions differ only in ts.
 */
const version = (ts: number, length = 1) => ({ ts, body: 'x'.repeat(length), wc: 1 });

/**
 * This copy has the later text (9 against 5) but no filedAt, while the next has the older text and
 * a move at 7, so each must win one half of the merge.
 */
const written = aNotebook([aNote('a', { body: 'later', updatedAt: 9 }), aNote('b')], ['Sermons']);
const moved = aNotebook(
  [aNote('a', { body: 'early', updatedAt: 5, folder: 'Prayer', filedAt: 7 })],
  ['Prayer'],
);

checkMerge('notebooks', notebookForm, {
  written,
  moved,
  'moved at the same time': aNotebook(
    [aNote('a', { updatedAt: 5, folder: 'Sermons', filedAt: 7 })],
    ['Sermons'],
  ),
  'written at the same time': aNotebook([aNote('a', { body: 'other', updatedAt: 9 }), aNote('c')]),
  'with versions': aNotebook([aNote('a', { body: 'later', updatedAt: 9, history: [version(1)] })]),
});

const verse = (ref: string, addedAt: number) => ({ ref, text: '', sourceTool: '', addedAt });
const marked = aNote('a', { tags: ['hope'], refs: [verse('Ruth 1:1', 3)], updatedAt: 5 });
// The titles show why titledAt goes before updatedAt: "Gleaning" has titledAt 6, "Boaz" has none
// and counts as 0, so "Gleaning" holds although the other copy was updated later, at 7. The
// takenOff key joins the list name to the card's id of addedAt and ref, here 3 and Ruth 1:1.
checkMerge('what was added to a note apart', notebookForm, {
  titled: aNotebook([{ ...marked, title: 'Gleaning', titledAt: 6, updatedAt: 6 }]),
  'titled by an older Quorvel': aNotebook([{ ...marked, title: 'Boaz', updatedAt: 7 }]),
  tagged: aNotebook([{ ...marked, tags: ['hope', 'grace'], updatedAt: 7 }]),
  'with another card': aNotebook([{ ...marked, refs: [...marked.refs, verse('Ruth 2:2', 8)], updatedAt: 8 }]),
  'without the first': aNotebook([
    { ...marked, refs: [], takenOff: { 'refs/3/Ruth 1:1': { at: Date.now(), of: 3 } }, updatedAt: 9 },
  ]),
});

/** What four devices made of the text "Ruth" of 5 o'clock. Home has seen what the office wrote, the others nothing. */
const common = { writers: { home: 5 }, createdAt: 1 };
const office = aNote('a', { ...common, body: 'Ruth gleans', writers: { home: 5, office: 6 }, updatedAt: 6 });
const home = aNote('a', { ...office, body: 'Ruth gleans!', writers: { home: 8, office: 6 }, updatedAt: 8 });
/**
 * This copy's writers lack office, and the office's lack train, so neither text may silently
 * replace the other.
 */
const train = aNote('a', { ...common, body: 'An hour’s work', writers: { home: 5, train: 7 }, updatedAt: 7 });
/**
 * Only updatedAt moves on here. The writers stay at home 5, which marks the text itself as
 * unchanged.
 */
const pinned = aNote('a', { ...common, body: 'Ruth', pinned: true, updatedAt: 9 });
const locked = aNote('a', {
  ...common,
  ...sealed('__ENC__:{}'),
  writers: { home: 5, safe: 6 },
  updatedAt: 6,
});

// The full-storage copy wrote as desk at 7, the same time as train, so time alone can't choose
// between those two texts.
checkMerge('texts that were written apart', notebookForm, {
  office: aNotebook([office]),
  home: aNotebook([home]),
  train: aNotebook([train]),
  'home, where storage was full': aNotebook([{ ...train, body: 'as late', writers: { home: 5, desk: 7 } }]),
  pinned: aNotebook([pinned]),
  'of an older Quorvel': aNotebook([aNote('a', { body: 'plain', updatedAt: 4 })]),
});
checkMerge('a locked text with others', notebookForm, {
  locked: aNotebook([locked]),
  'locked elsewhere': aNotebook([
    { ...locked, ...sealed('__ENC__:{"c":""}'), writers: { home: 5, desk: 7 }, updatedAt: 7 },
  ]),
  office: aNotebook([office]),
  train: aNotebook([train]),
  pinned: aNotebook([pinned]),
});

/**
 * Folds from left to right, so the order of arguments is the order in which devices meet. The
 * result is the most recently updated note, since merge sorts by updatedAt, latest first; a note
 * set beside a locked one isn't returned with it. At least one note is needed, as reduce has no
 * starting value.
 */
const mergeAll = (...notes: NotebookNote[]) =>
  notes.map((note) => aNotebook([note])).reduce(merge).notes[0] as NotebookNote;

test('a pin takes no text back, and a text that nobody there had seen stays as a version', () => {
  expect(mergeAll(train, pinned)).toMatchObject({ body: 'An hour’s work', pinned: true, updatedAt: 9 });
  const all = mergeAll(pinned, office, train, home);
  // Home's writers include office 6, so "Ruth gleans" was seen and needs no version. They lack
  // train, so that text is kept.
  expect(all).toMatchObject({ body: 'Ruth gleans!', history: [{ body: 'An hour’s work', by: 'train' }] });
  const typedOn = Array.from({ length: 30 }, (_, key) => `${key} other words`);
  // Thirty edits make the note drop older versions of its own, but the train's text must outlast
  // them.
  const after = typedOn.reduce((note, body) => touched(note, { body }), all);
  expect(after.history).toHaveLength(21);
  expect(mergeAll(after, train).history?.[0]).toMatchObject({ body: 'An hour’s work' });
});

test('what was written and deleted on one of two devices, or before a recovery, stays in the History', () => {
  const begun = aNote('a', { body: 'Ruth', updatedAt: 1, writers: { home: 1 }, history: [version(1)] });
  // Each call branches off from the same beginning: desk writes at 3 and laptop at 4, and neither
  // knows the other's writer.
  const written = (hour: number, by: string) => ({
    ...begun,
    body: `of ${hour}`,
    updatedAt: hour + 1,
    writers: { home: 1, [by]: hour + 1 },
    history: [version(1), version(hour)],
  });
  const [desk, laptop] = [written(2, 'desk'), written(3, 'laptop')];
  // Texts that gave way carry a by, so this leaves just the note's own versions.
  const own = (note: NotebookNote | undefined) => note?.history?.filter(({ by }) => by === undefined);
  expect(own(mergeAll(desk, laptop))).toEqual([version(1), version(2), version(3)]);
  // The laptop's copy comes again after its writers are already joined, so it adds nothing and no
  // version doubles.
  expect(own(mergeAll(laptop, desk, laptop))).toEqual([version(1), version(2), version(3)]);
  const typedOn = { ...written(4, 'laptop'), history: [version(1), version(3), version(4)] };
  expect(own(mergeAll(desk, laptop, typedOn))).toEqual([version(1), version(2), version(3), version(4)]);

  const present = aNotebook([desk]);
  const earlier = aNotebook([{ ...begun, updatedAt: 9 }]);
  // The desk wrote at 3, before the limit of 10, so renew gives the earlier text a recovery
  // writer. Neither side has then seen the other, and their versions are joined.
  const { notes } = merge(present, notebookForm.renew?.(earlier, present, 10) ?? earlier);
  expect([notes[0]?.body, own(notes[0])]).toEqual(['Ruth', [version(1), version(2)]]);
});

test('a note keeps the first version in its History when it meets itself as it was before', () => {
  const plain = aNote('a', { body: 'Ruth', updatedAt: 5 });
  // When both copies have seen the same writers, the list whose last version is later holds, and
  // an empty one counts as 0.
  const changed = touched(plain, { pinned: true });
  expect(mergeAll(plain, changed).history).toMatchObject([{ body: 'Ruth' }]);
});

test('however many texts have given way, all stay', () => {
  const apart = [1, 2, 3, 4, 5, 6, 7, 8].map((hour) =>
    aNote('a', { body: `of ${hour}`, writers: { home: 0, [`device${hour}`]: hour }, updatedAt: hour }),
  );
  expect(mergeAll(...apart).history).toHaveLength(7);
});

test('a locked note stays locked, and only what was written without knowing of that stands beside it', () => {
  // The lock has seen home 5, so the pinned copy's "Ruth" is dropped; train 7 is unknown to it and
  // becomes a second note.
  const all = [pinned, train].map((note) => aNotebook([note])).reduce(merge, aNotebook([locked]));
  // Recovering an unlocked copy must not undo the lock: renew puts today's sealed body and writers
  // over the earlier ones.
  const restored = merge(all, notebookForm.renew?.(aNotebook([home]), all, Number.POSITIVE_INFINITY) ?? all);
  for (const { notes } of [all, restored]) {
    expect(notes).toMatchObject([
      { id: 'a', encrypted: true, body: '__ENC__:{}', history: [] },
      { encrypted: false, body: 'An hour’s work', title: 'a (not locked yet)' },
    ]);
    expect(notes).toHaveLength(2);
  }
});

test('a friend’s message that is removed from a locked note is gone on all devices', () => {
  const kept = { ...locked, gift: '__ENC__:{"c":"Hi"}', updatedAt: 8 };
  // Both bodies are equal, so the later updatedAt decides on the gift, and an empty gift at 9
  // beats the message at 8 in either order.
  expect(mergeAll(kept, { ...kept, gift: '', updatedAt: 9 })).toMatchObject({ encrypted: true, gift: '' });
  expect(mergeAll({ ...kept, gift: '', updatedAt: 9 }, kept)).toMatchObject({ encrypted: true, gift: '' });
});

test('recovery files notes as they were, but for later moves, and keeps the text that gives way as a version', () => {
  const earlier = aNotebook(
    [aNote('a', { body: 'then', folder: 'Sermons', updatedAt: 20 }), aNote('b', { folder: 'Sermons' })],
    ['Sermons'],
  );
  const present = aNotebook([
    aNote('a', { body: 'now', updatedAt: 8, filedAt: 9 }),
    aNote('b', { filedAt: 11 }),
  ]);
  // With the limit at 10, the move of a at 9 is undone, while that of b at 11 came later and
  // stands.
  expect(merge(present, notebookForm.renew?.(earlier, present, 10) ?? earlier).notes).toMatchObject([
    { body: 'then', folder: 'Sermons', history: [{ body: 'now' }] },
    { id: 'b', folder: '' },
  ]);
});

test('a text that gave way to recovery stands once among the versions, as set aside', () => {
  const earlier = aNotebook([aNote('a', { body: 'Ruth', updatedAt: 5 })]);
  const present = aNotebook(earlier.notes.map((note) => touched(note, { body: 'Ruth gleans' }, 8)));
  const { notes } = merge(present, notebookForm.renew?.(earlier, present, 10) ?? earlier);
  // The time 8 is when the text was written, not when recovery set it aside.
  expect(notes.flatMap(versionsOf)).toEqual([{ ts: 8, body: 'Ruth gleans', wc: 2, by: '' }]);
});

test('a text that recovery finds unchanged is locked with the note, also by a device that has not heard of the recovery', () => {
  const written = aNote('a', { body: 'Ruth', updatedAt: 5 });
  const [coloured, locked] = [{ color: 'red' }, sealed('__ENC__:{}')].map((change) =>
    touched(written, change, 6),
  );
  const present = aNotebook([coloured as NotebookNote]);
  // Without writers, a time of 7 would make the same text look written after the lock at 6, and it
  // would end up as an unlocked note beside it. So renew gives it writers without that time.
  const earlier = aNotebook([{ ...written, updatedAt: 7 }]);
  const recovered = notebookForm.renew?.(earlier, present, 10) ?? earlier;
  expect(merge(merge(present, recovered), aNotebook([locked as NotebookNote])).notes).toMatchObject([
    { id: 'a', encrypted: true },
  ]);
});

test('a note written in here and moved there has the new text in the new folder', () => {
  expect(merge(written, moved).notes[0]).toMatchObject({ body: 'later', folder: 'Prayer', updatedAt: 9 });
});

test('a note that names a deleted folder does not bring it back', () => {
  const records = notebookForm.records ?? ((db) => db);
  // Parsing registers folders that notes name, so sifting has to empty the note's folder first, or
  // Prayer would return.
  const sifted = parse(withoutRecords(records, moved, (id) => id === 'folder/Prayer'));
  expect(sifted).toMatchObject({ folders: [], notes: [{ id: 'a', folder: '' }] });
});

test.each([null, 5, 'text', [], { notes: 'none', folders: {} }])('%j is an empty notebook', (found) => {
  // Comparing the JSON strings also holds the order of the members.
  expect(JSON.stringify(parse(found))).toBe(JSON.stringify(emptyDb()));
});

test('a note of another tool keeps its own members, and a broken one is mended', () => {
  const session = { id: 'cn_1', title: 'Session', body: 'Text', source: 'collab', created: 1 };
  const notes = [
    session,
    { id: 5, body: null, refs: [1, { ref: 2 }], tags: ['a', {}], history: 'x', updatedAt: 1e99, folder: 5 },
    null,
  ];
  const card = { ref: '2', text: '', sourceTool: '', addedAt: 0 };
  // Numbers for id, folder and ref become strings, unusable entries of lists are dropped, and the
  // time 1e99 falls back to 0. Folder 5 is listed because a note names it.
  expect(parse({ notes })).toEqual(
    aNotebook(
      [
        { ...aNote('cn_1'), ...session },
        aNote('5', { title: '', refs: [card], tags: ['a'], history: [], updatedAt: 0, folder: '5' }),
      ],
      ['5'],
    ),
  );
});
