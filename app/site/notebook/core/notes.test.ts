/*
 * Pins down what happens to a note as it is typed in, locked, named, imported or offered something
 * sent from elsewhere. Most tests build plain notes, put them through `touched` and look at the
 * returned value, so none depends on another's leftovers. Versions are read back from `history`.
 * Where time matters, the clock is passed in as the last argument; elsewhere the real one runs,
 * and successive edits count as typing without a pause.
 */
import { expect, test } from 'vitest';
import { sealed } from './envelope';
import { versionsOf } from './history';
import {
  activeNote,
  freshNote,
  nameFor,
  noteFrom,
  receivingNote,
  touched,
  withoutNotes,
  withTyped,
} from './notes';
import { TEMPLATES } from './templates';
import { aNote, aNotebook } from './test-notes';
import type { NotebookNote } from './types';

/**
 * Each body goes through `touched` on the result of the one before, as successive keys would, so
 * versions merge or stay by the rules of `saveHistory`.
 */
const typed = (bodies: string[], note = freshNote()) =>
  bodies.reduce((last, body) => touched(last, { body }), note);
const versions = (note: NotebookNote) => note.history?.map(({ body }) => body);
const long = (letter: string, length: number) => letter.repeat(length);
/**
 * No text here contains its predecessor, so none takes another's place: 23 versions meet the limit
 * of 20, and v0 to v2 drop out.
 */
const many = Array.from({ length: 23 }, (_, index) => `v${index}`);

// In the third row "ab" replaces "a" because it contains it, but going back to "a" loses a letter,
// so both stay. Two texts of 30,000 characters exceed the 51,200 allowed together, so the older
// goes; a single one of 60,000 stays, since the newest version is never dropped.
test.each([
  ['one version of a text that grows', ['a', 'ab', 'abc'], ['abc']],
  ['nothing of a blank beginning', [' ', '\n', 'a', ''], ['a', '']],
  ['an unchanged text once', ['a', 'a', 'ab', 'a'], ['ab', 'a']],
  ['the last twenty', many, many.slice(3)],
  ['as many as there is room for', [long('a', 30_000), long('b', 30_000)], [long('b', 30_000)]],
  ['one, however long', ['a', long('b', 60_000)], [long('b', 60_000)]],
])('the history keeps %s', (_, bodies, kept) => {
  expect(versions(typed(bodies))).toEqual(kept);
});

test('research that was sent to a note, or what others have written, takes nothing else until its reader writes in it', () => {
  const refs = [{ ref: 'Research', text: '', sourceTool: 'Explorer', link: '/explorer/#dr=c1' }];
  const sent = noteFrom({ title: 'Research', body: 'Grace.', refs }, { title: '', sourceTool: '' }, 1);
  const receives = (note: NotebookNote) =>
    receivingNote(aNotebook([note]), { atHand: note.id }, { ref: 'John 3:16' }) === note;
  // Time 1 in `writers` equals `createdAt`, which doesn't count as writing. The next two clear
  // `gift`, so that `copyOf` and `session_id` are each tested as the only sign of another's work.
  const given = { ...sent, refs: [], gift: 'From Miriam', writers: { home: 1 } };
  const brought = { ...given, gift: undefined, copyOf: { owner: 'ben', id: 'n1', row: 'r1', kept: '' } };
  const said = { ...given, gift: undefined, session_id: 's1' };
  const own = [
    touched(sent, { body: 'Grace. Mine' }),
    touched(given, { body: 'Mine' }),
    { ...sent, refs: [] },
  ];
  // A new card moves `updatedAt` but not the time of writing, so the note still counts as
  // unwritten.
  const withAnother = touched(given, { refs: [{ ref: 'John 11:35', text: '', sourceTool: '', addedAt: 2 }] });
  const notOwn = [sent, given, withAnother, brought, said];
  expect([notOwn.filter(receives), own.map(receives)]).toEqual([[], [true, true, true]]);
});

test('a note that began with a place keeps its name, whatever is sent to it', () => {
  const [place, verse, psalm] = [
    { ref: 'Jericho', link: '/atlas/#place=jericho' },
    { ref: 'John 5:24' },
    { ref: 'Psalm 23' },
  ];
  // A first card that is no passage names the note alone. In the last row the second name would
  // take the list past 60 characters, and with just one name left no ellipsis is added.
  const names = [
    [place, verse],
    [verse, psalm],
    [verse, { ref: `G4697 ${'to have compassion '.repeat(4)}` }],
  ].map((cards) => nameFor(cards));
  expect(names).toEqual(['Jericho', 'John 5:24; Psalms 23', 'John 5:24']);
});

/**
 * Gives every beginning of a text, shortest first: "ab" becomes "a", "ab". The empty one is
 * missing, which is why `kept` is listed separately below.
 */
const keys = (text: string) => Array.from(text, (_, index) => text.slice(0, index + 1));

test('a paragraph that was deleted key by key outlasts an hour of typing, slips and all', () => {
  const kept = 'In the beginning was the Word.';
  const paragraph =
    ' And the Word was with God, and the Word was God. The same was in the beginning with God.';
  const erased = keys(paragraph)
    .toReversed()
    .map((rest) => kept + rest);
  // Types a word, doubles a letter and takes it back. Removing that letter is no pure insertion,
  // so each of the 60 rounds could leave a version and push the deleted paragraph out of the
  // twenty.
  const slip = (words: number) =>
    [' tha', ' thaa', ' tha'].map((word) => kept + ' that'.repeat(words) + word);
  const texts = Array.from({ length: 60 }, (_, words) => slip(words)).flat();
  const history = versions(typed([kept + paragraph, ...erased, kept, ...texts])) ?? [];
  expect(history[0]).toBe(kept + paragraph);
  expect(history.length).toBeLessThan(5);
});

test('who comes back to a note after a pause begins a new version', () => {
  const morning = touched(freshNote(), { body: 'Ruth' }, 1_000_000);
  // Versions are timed by the clock given here. Four minutes lie within the five-minute pause, so
  // the longer text replaces "Ruth"; six lie beyond it, and both stay.
  const later = (minutes: number) => touched(morning, { body: 'Ruth gleans' }, 1_000_000 + minutes * 60_000);
  expect([versions(later(4)), versions(later(6))]).toEqual([['Ruth gleans'], ['Ruth', 'Ruth gleans']]);
});

test('a text that came whole can be restored after it was typed over', () => {
  expect(versions(typed(['x'], aNote('n', { body: 'From the atlas' })))).toEqual(['From the atlas', 'x']);
});

test('a change is later than one made by a clock that is ahead, and keeps members it does not know', () => {
  const note = { ...aNote('cn_1', { updatedAt: 5000 }), session_id: 's1' };
  expect(touched(note, { pinned: true }, 1000)).toMatchObject({
    updatedAt: 5001,
    pinned: true,
    session_id: 's1',
  });
});

test('no plain text stays in, or gets into, a locked note', () => {
  const locked = touched({ ...typed(['secret']), aiSummary: 'A secret.' }, sealed('__ENC__:{"c":"x"}'));
  const after = touched(locked, { body: 'secret again', title: 'Diary' });
  expect(after).toMatchObject({ title: 'Diary', body: '__ENC__:{"c":"x"}' });
  // Stands for keys typed before another window locked the note: `withTyped` then yields no change
  // at all, and the envelope stays.
  const late = withTyped({ typed: 'secret again', before: 'secret' })(locked);
  expect(touched(locked, late).body).toBe('__ENC__:{"c":"x"}');
  expect(JSON.stringify(after)).not.toContain('secret');
  expect(touched(locked, sealed('__ENC__:{"c":"y"}')).body).toBe('__ENC__:{"c":"y"}');
  expect(versionsOf({ ...locked, history: [{ ts: 1, body: 'old', wc: 1 }] })).toEqual([]);
});

test('the first note stands in for an active one that is gone', () => {
  const db = { ...aNotebook([aNote('a'), aNote('b')]), activeNoteId: 'b' };
  expect(withoutNotes(db, ['b']).activeNoteId).toBe('a');
  expect(withoutNotes(db, ['a', 'b']).activeNoteId).toBeNull();
  expect(activeNote({ ...db, activeNoteId: 'gone' })?.id).toBe('a');
});

test('of what comes from outside, only texts are taken', () => {
  // The object as title falls back to the given name, the number becomes text, and `encrypted` is
  // ignored. A null card still becomes a card with an empty `ref`.
  const found = { title: { html: 1 }, body: 7, refs: [null, { ref: 'John 1:1', text: [] }], encrypted: true };
  expect(noteFrom(found, { title: 'Imported note', sourceTool: 'Imported' }, 9)).toEqual({
    id: expect.stringMatching(/^n\w+$/),
    title: 'Imported note',
    body: '7',
    refs: ['', 'John 1:1'].map((ref) => ({ ref, text: '', sourceTool: 'Imported', addedAt: 9 })),
    tags: [],
    folder: '',
    createdAt: 9,
    updatedAt: 9,
  });
});

test.each(TEMPLATES)('the template $id is short, and plain text in sections', ({ body }) => {
  expect(body.length).toBeGreaterThanOrEqual(213);
  expect(body.length).toBeLessThanOrEqual(650);
  // One emoji, a space and a capital must come first, and exactly one line feed last. The `s` flag
  // lets the middle run over several lines.
  expect(body).toMatch(/^\p{Extended_Pictographic}\ufe0f? [A-Z].*[^\n]\n$/su);
  expect(body).not.toMatch(/^#|\n{4}/m);
});
