import { expect, test } from 'vitest';
import { normDoc } from './normalise';
import { reconcile } from './reconcile';
import { joinRichTexts } from './rich-text/join';
import { joinTyped } from './rich-text/join-typed';
import { plainText } from './rich-text/plain';
import { paragraph } from './rich-text/tree';

/** "a=1 b=2" is a document of two sections, a and b, with their notes. */
const doc = (sections: string, more = {}) =>
  normDoc({
    id: 'd',
    created: 1,
    updated: sections.length,
    ...more,
    sections: sections.split(' ').map((part) => ({ id: part[0], notes: part.slice(2) })),
  });

test.each([
  ['each writes in a section of their own', 'a=mine b=2', 'a=1 b=theirs', 'a=mine b=theirs', false],
  ['both write in one', 'a=mine b=2', 'a=theirs b=22', 'a=mine b=22', true],
  ['both add one', 'a=1 b=2 m=3', 'a=1 t=4 b=2', 'a=1 t=4 b=2 m=3', false],
  ['they reorder', 'a=mine b=2', 'b=2 a=1', 'b=2 a=mine', false],
  ['they delete another', 'a=mine b=2', 'a=1', 'a=mine', false],
  ['they delete what is being written in', 'a=mine b=2', 'b=2', 'a=mine b=2', false],
  ['I delete what they have written in', 'a=1', 'a=1 b=theirs', 'a=1 b=theirs', false],
])('%s', (_name, mine, theirs, both, hasConflict) => {
  const result = reconcile(doc('a=1 b=2'), doc(mine), doc(theirs));
  expect([result.doc.sections, result.hasConflict]).toEqual([doc(both).sections, hasConflict]);
});

test('the other members are joined one by one', () => {
  const joined = reconcile(
    doc('a=1'),
    doc('a=1', { title: 'Mine', devotional: { prayer: 'p' } }),
    doc('a=1', { theme: 'Theirs', devotional: { deeperLook: 'd' } }),
  );
  expect(joined).toMatchObject({
    hasConflict: false,
    doc: { title: 'Mine', theme: 'Theirs', devotional: { prayer: 'p', deeperLook: 'd' } },
  });
});

test.each([
  ['Repent, and be baptized.', 'Repent, and be baptized. Kept.'],
  ['', 'Kept.'],
])(
  'who undoes all that was written behind “%s” takes along nothing of what others have added',
  (begun, rest) => {
    const rich = (text: string) => JSON.stringify({ type: 'doc', content: [paragraph(text)] });
    const [was, now] = [rich(`${begun} A thought.`), rich(`${begun} A thought. Kept.`)];
    const version = (notes: string) => ({ updated: 1, sections: [{ id: 'a', notes }] });
    const { doc, hasConflict } = reconcile(version(was), version(begun), version(now), joinRichTexts);
    expect([plainText(doc.sections[0]?.notes ?? ''), hasConflict]).toEqual([rest, false]);
  },
);

/** The bullets of one point, and whether there is a conflict, after two have changed "a|b". */
function bulletsOf(mine: string, theirs: string, joinBoth = joinTyped as typeof joinRichTexts) {
  const written = (lines: string) =>
    normDoc({ id: 'd', created: 1, updated: 1, quickPoints: [{ id: 'p', bullets: lines.split('|') }] });
  const { doc, hasConflict } = reconcile(written('a|b'), written(mine), written(theirs), joinBoth);
  return [doc.quickPoints[0]?.bullets.map(plainText).join('|'), hasConflict];
}

test.each([
  ['a!|b', 'a|b!', 'a!|b!', false],
  ['a|b|c', 'a!|b', 'a!|b|c', false],
  ['a|b|c', 'a|b|d', 'a|b|c|d', false],
  ['ax|b', 'ay|b!', 'ax|b!', true],
  ['a', 'a|b!|c', 'a|b!|c', true],
])('bullets %s and %s', (mine, theirs, both, hasConflict) => {
  expect(bulletsOf(mine, theirs, joinRichTexts)).toEqual([both, hasConflict]);
});

test('a bullet that is being typed stays in its place', () => {
  expect(bulletsOf('a!|b', 'a|b!')).toEqual(['a!|b!', false]);
  expect(bulletsOf('a|b!', 'new|a|b')).toEqual(['a|b!', true]);
});
