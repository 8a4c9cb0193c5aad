/*
 * Runs three-way joins through `reconcile` and compares the joined document, in many cases with
 * the conflict flag too. Small builders turn short strings into a base, my version and theirs, so
 * that a case reads as its notes. Cases that pass `joinRichTexts` have the notes of all sections
 * joined as one text; those without a fourth argument go by `joinTyped`, which first brings moved
 * paragraphs to the same place in all versions. The order of the arguments counts, as my words
 * stay where both have changed the same ones.
 */
import { expect, test } from 'vitest';
import { sketch, written } from '../../../../tools/testing/builder';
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

// The columns are name, mine, theirs, the joined sections and the flag; the base is "a=1 b=2". In
// the second row both have changed a, so "mine" stays and the flag is set, while b=22, which only
// they have changed, still comes in. A deletion gives way to a change in the same section, without
// a conflict.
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
  // The whole documents would differ: `doc` takes `updated` from the length of its string, and
  // `reconcile` keeps the one of theirs.
  expect([result.doc.sections, result.hasConflict]).toEqual([doc(both).sections, hasConflict]);
});

test('the other members are joined one by one', () => {
  // Both have given `devotional` a member that the other lacks, so it has to be joined a level
  // deeper instead of being taken whole from one side.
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
    // In the first row the base ends with "A thought.", and theirs has "Kept." behind that. Mine
    // goes back to the first sentence alone, so the result has the first and the third.
    const [was, now] = [rich(`${begun} A thought.`), rich(`${begun} A thought. Kept.`)];
    const version = (notes: string) => ({ updated: 1, sections: [{ id: 'a', notes }] });
    // Mine is `begun` itself, a plain string, while the other two are trees: the join has to cope
    // with both forms at once.
    const { doc, hasConflict } = reconcile(version(was), version(begun), version(now), joinRichTexts);
    expect([plainText(doc.sections[0]?.notes ?? ''), hasConflict]).toEqual([rest, false]);
  },
);

test('a paragraph that is moved to another section takes along what others add to it, whoever has moved it', () => {
  // The ids are the numbers 0 and 1. Lines are sorted back into sections by the id as a string,
  // but the joined document must still have the numbers.
  const version = (...sections: string[][]) => ({
    updated: 1,
    sections: sections.map((lines, id) => ({
      id,
      notes: JSON.stringify({ type: 'doc', content: lines.map((line) => paragraph(line)) }),
    })),
  });
  const was = version(['A.', 'B.'], ['C.']);
  const [moved, longer] = [version(['A.'], ['C.', 'B.']), version(['A.', 'B. More.'], ['C.'])];
  // `toEqual` passes over undefined members, such as the `writers` that `reconcile` copies from a
  // version without any.
  const both = { doc: version(['A.'], ['C.', 'B. More.']), hasConflict: false };
  expect(reconcile(was, moved, longer, joinRichTexts)).toEqual(both);
  // With the sides swapped the result is the same: the place comes from whoever moved the
  // paragraph, the words from whoever added to it.
  expect(reconcile(was, longer, moved, joinRichTexts)).toEqual(both);
});

test('a paragraph that is moved while another window types in it takes along what is typed', () => {
  const version = (...sections: string[]) => ({
    updated: 1,
    sections: sections.map((text, id) => ({ id, notes: written(text) })),
  });
  // Seen as blocks, typing is one change in one place. The move is two, one block gone from the
  // first section and one more in the second, and only that makes `withMovedNotes` look for moves.
  const [typed, moved] = [version('A. Typ|B.', 'C.'), version('B.', 'C.|A.')];
  for (const versions of [
    [typed, moved],
    [moved, typed],
  ] as const) {
    // `joinTyped` is the default here, so `withoutMoves` runs first and puts "A." into the second
    // section in the base and in the typed version. Then "Typ" is all that is left to join.
    const { doc, hasConflict } = reconcile(version('A.|B.', 'C.'), ...versions);
    expect([doc.sections.map(({ notes }) => sketch(notes)), hasConflict]).toEqual([
      ['p(B.)', 'p(C.) p(A. Typ)'],
      false,
    ]);
  }
});

test.each([
  [
    'both write in an empty one, and one of them empties another',
    'a=Morning. / b=',
    'a= / b=Mine.',
    'a=Morning. / b=Theirs.',
    'a= / b=Mine.|Theirs.',
  ],
  [
    'one writes where the other puts a paragraph from the next',
    'a= / b=Guests.',
    'a=Mine. / b=Guests.',
    'a=Guests. / b=',
    'a=Guests.|Mine. / b=',
  ],
  [
    'one writes in an empty one, for which the other has begun another',
    'a=One. / b=',
    'a=One. / b=Mine.',
    'a=One. / c=Theirs.',
    'a=One. / c=Theirs. / b=Mine.',
  ],
  [
    'one goes on with a paragraph that the other has joined to the last, above a new section',
    'a=One.|Two.',
    'a=One.|Two. Mine.',
    'a=One. Two. / c=Theirs.',
    'a=One. Two. Mine. / c=Theirs.',
  ],
  [
    'one goes on with one for which the other has begun another',
    'a=One. / b=The lamb.',
    'a=One. / b=The lamb. Mine.',
    'a=One. / c=The lion.',
    'a=One. / c=The lion. / b=The lamb. Mine.',
  ],
])('of sections, %s: each sentence stays in its own', (_, was, here, there, both) => {
  const version = (sections: string) => ({
    updated: 1,
    sections: sections.split(' / ').map((section) => {
      const [id, notes] = section.split('=');
      // Notes that are empty stay a bare string instead of becoming a tree. The documents are
      // compared whole, so the joined one must write them in the same way.
      return { id, notes: notes && written(notes) };
    }),
  });
  const { doc } = reconcile(version(was), version(here), version(there), joinRichTexts);
  expect(doc).toEqual(version(both));
});

test('a section that one has taken over into another, and the other has renamed, leaves nothing there twice', () => {
  // The id is the first letter of the title, so "Mercy" and "Mercy!" are one section that was
  // renamed, not two.
  const version = (sections: Record<string, string>) => ({
    updated: 1,
    sections: Object.entries(sections).map(([title, notes]) => ({ id: title.slice(0, 1), title, notes })),
  });
  const was = version({ Grace: 'A.', Mercy: 'B. C.' });
  const { doc } = reconcile(
    was,
    version({ Grace: 'A. B. C.' }),
    version({ Grace: 'A.', 'Mercy!': 'B. C.' }),
    joinRichTexts,
  );
  const texts = doc.sections.map(({ title, notes }) => `${title}: ${plainText(notes)}`);
  // The renamed section outlives its deletion, but its text has gone to "Grace" and must not stand
  // in both.
  expect(texts).toEqual(['Grace: A. B. C.', 'Mercy!: ']);
});

/** The bullets of one point, and whether there is a conflict, after two have changed "a|b". */
function bulletsOf(mine: string, theirs: string, joinBoth = joinTyped as typeof joinRichTexts) {
  // This hides the imported `written`: here "|" parts the bullets of a single point, which are
  // plain strings.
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

test('a point that one has deleted and brought back has what the other has added to it meanwhile', () => {
  // Without bullets there is no point at all, which isn't the same as a point with an empty list.
  const version = (...bullets: string[]) => ({
    updated: 1,
    quickPoints: bullets.length > 0 ? [{ id: 'p', bullets }] : [],
  });
  const both = { doc: version('a', 'b'), hasConflict: false };
  // The base knows nothing of the point, so `joinMembers` takes an empty list for what was there
  // before. The "a" that both have must come out once.
  expect(reconcile(version(), version('a'), version('a', 'b'), joinRichTexts)).toEqual(both);
});

test('a bullet that is being typed stays in its place', () => {
  expect(bulletsOf('a!|b', 'a|b!')).toEqual(['a!|b!', false]);
  // Their new bullet would push the others down while one is being typed in. So my list holds as
  // it is, "new" is left out, and the flag tells of it.
  expect(bulletsOf('a|b!', 'new|a|b')).toEqual(['a|b!', true]);
});
