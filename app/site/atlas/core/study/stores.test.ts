/*
 * Checks how the stores of saved places, notes and measurements merge differing copies, and how
 * they repair what was stored.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../../tools/testing/merge';
import { measurementsStore, notesStore, placesStore, type SavedPlace } from './stores';

const bethel: SavedPlace = { name: 'Bethel', tool: 'ane', c: [31.93, 35.22], ref: 'Gen. 28', ts: 5 };

// The first three share the id "ane/bethel" whatever their case; the last is "abraham/bethel", a
// place of its own.
checkMerge('saved places', placesStore, {
  one: [bethel],
  'later, without its position': [{ ...bethel, name: 'bethel', c: null, ts: 9 }],
  'at the same time': [{ ...bethel, name: 'BETHEL' }],
  'in another set': [{ ...bethel, tool: 'abraham' }],
});

// The time is part of a note's id, so the same words at another time are another note.
checkMerge('map notes', notesStore, {
  one: [{ loc: 'Ur', text: 'Called', ts: 1 }],
  'the same again, later': [{ loc: 'Ur', text: 'Called', ts: 2 }],
  'another at the same time': [{ loc: 'Ur', text: 'Left', ts: 1 }],
});

checkMerge('measurements', measurementsStore, {
  one: [{ id: 'm_1', ts: 1, tool: 'ane', points: [], notes: 'a' }],
  'at the same time': [{ id: 'm_1', ts: 1, tool: 'ane', points: [], notes: 'b' }],
  another: [{ id: 'm_2', ts: 2, tool: '', points: [], notes: '' }],
});

test('stored places are repaired, made one where they are the same, and put newest first', () => {
  // Records without a name drop out. Latitude 91 is out of range, so Hebron loses its position,
  // and its negative time becomes 0. The later Bethel wins with its spelling, but takes position
  // and reference from the earlier.
  const stored = [
    null,
    { ts: 1 },
    { loc: 'Hebron', c: [91, 0], ts: -1 },
    bethel,
    { name: ' bethel ', tool: 'ANE', ts: '7' },
  ];
  expect(placesStore.parse(stored)).toEqual([
    { ...bethel, name: 'bethel', tool: 'ANE', ts: 7 },
    { name: 'Hebron', tool: '', c: null, ref: '', ts: 0 },
  ]);
  expect(placesStore.parse({ name: 'Ur' })).toEqual([]);
});

test('notes are read in their order, and merged in that of their times', () => {
  const notes = notesStore.parse([{ loc: 'Ur', ts: 1, more: true }, 'x', { ts: 3 }, { text: 'b', ts: 2 }]);
  expect(notes).toEqual([
    { loc: 'Ur', text: '', ts: 1 },
    { loc: '', text: 'b', ts: 2 },
  ]);
  // Handed over in reverse, the notes still come out by time, each once.
  expect(notesStore.merge(notes.toReversed(), notes)).toEqual(notes);
});
