import { expect, test } from 'vitest';
import { contentsOf, docText, isDocEmpty, readingMinutes, wordCount } from './contents';
import { normDoc } from './normalise';
import { paragraph, withBlocks } from './rich-text/tree';

const tree = (text: string) => withBlocks('', [paragraph(text)]);
const written = (writingStyle: string) =>
  normDoc({
    writingStyle,
    sections: [{ title: 'S', notes: tree('one two'), verses: [{ ref: 'Ruth 1:1' }] }],
    preachingTitle: 'P',
    quickPoints: [{ title: 'Q', bullets: [tree('a b'), 'c'] }],
    devotional: { prayer: tree('amen'), keyVerse: { ref: 'Job 1:1' } },
    teachingOutline: {
      introduction: 'i',
      points: [{ title: 'T', body: tree('b') }],
      conclusion: 'c',
      reviewQuestions: ['q'],
    },
  });

test.each([
  ['standard', 2, 'S|one two|Ruth 1:1'],
  ['unheard-of', 2, 'S|one two|Ruth 1:1'],
  ['quickpoints', 3, 'P|Q|a b|c'],
  ['devotional', 1, 'amen|Job 1:1'],
  ['teaching', 4, 'T|i|b|c|q'],
])('in the style %s, what is shown is counted, searched and changed', (style, words, text) => {
  const doc = written(style);
  expect([wordCount(doc), docText(doc).replaceAll('\n\n', '|')]).toEqual([words, text]);
  for (const field of contentsOf(doc).fields) field.write('');
  expect(wordCount(doc)).toBe(0);
});

test.each<[found: object, isEmpty: boolean]>([
  [{ title: 'A', sections: [{ title: 'Mine', notes: tree(' ') }], quickPoints: [{}] }, true],
  [{ sections: [{ verses: [{ ref: 'Job 1:1' }] }] }, false],
  [{ quickPoints: [{ title: 'Grace' }] }, false],
  [{ devotional: { prayer: 'Amen' } }, false],
  [{ teachingOutline: { reviewQuestions: [tree('Why?')] } }, false],
])('%j is empty: %s', (found, isEmpty) => {
  expect(isDocEmpty(normDoc(found))).toBe(isEmpty);
});

test('the time to read is rounded, and at least a minute', () => {
  expect([74, 224, 225].map(readingMinutes)).toEqual([1, 1, 2]);
});
