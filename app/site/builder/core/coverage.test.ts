import { expect, test } from 'vitest';
import { byTestament, collect } from './coverage';
import { normDoc } from './normalise';

const quotes = (...refs: string[]) => refs.map((ref) => ({ ref, txt: 'not counted' }));

test('hidden sections never count; the other parts count wherever they are written', () => {
  const doc = normDoc({
    sections: [{ kind: 'intro', notes: 'two words', verses: quotes('1 John 1:9', ' ', 'constructor') }],
    quickPoints: [{ title: 'Grace', bullets: ['316'], verses: quotes('1 John 4:8') }],
    devotional: { keyVerse: { ref: 'John 11:35', txt: 'Jesus wept.' } },
  });
  const { totalWC, totalVerses, books, refs } = collect(doc);
  expect([totalWC, totalVerses, Object.entries(books)]).toEqual([
    5,
    4,
    [
      ['1 John', 2],
      ['constructor', 1],
      ['John', 1],
    ],
  ]);
  expect(refs.map(({ section }) => section)).toEqual(['Intro', 'Intro', 'Point 1: Grace', 'Key Verse']);
  expect(collect({ ...doc, writingStyle: 'quickpoints' }).totalWC).toBe(3);
});

test('books stand in the order of the Bible', () => {
  expect(byTestament(['Jn', 'Psalms', 'Acts', 'Psalm', 'John', 'Genesis'])).toEqual({
    OT: ['Genesis', 'Psalm', 'Psalms'],
    NT: ['John', 'Acts'],
    other: ['Jn'],
  });
});
