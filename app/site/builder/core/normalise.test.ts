/*
 * Pins down how `normDoc` completes what is missing or malformed, what it keeps, and that it
 * changes the object it was given. Most expectations use `toMatchObject`, which passes over
 * members they don't name, so random ids and times needn't be known.
 */
import { expect, test } from 'vitest';
import { normDoc } from './normalise';
import { fromOlderBuilder } from './store/docs-form';

test('nothing becomes a blank sermon', () => {
  const doc = normDoc();
  expect(doc).toMatchObject({
    type: 'sermon',
    status: 'draft',
    writingStyle: 'standard',
    title: '',
    tags: [],
  });
  expect(doc.id).toMatch(/^d_[a-z\d]{1,8}_[a-z\d]+$/);
  // Six different ids show both that the default sections of a sermon were added and that none of
  // them share an id.
  expect(new Set(doc.sections.map(({ id }) => id)).size).toBe(6);
});

// In the first row the capitals make type and status unknown, so both fall back, while the writing
// style is kept as any text would be. An empty list of sections stays empty, but an empty list in
// place of the teaching outline is filled in.
test.each<[found: object, expected: object]>([
  [
    { type: 'Study', status: 'Published', writingStyle: 'soap' },
    { type: 'sermon', status: 'draft', writingStyle: 'soap' },
  ],
  [
    { type: 'study', status: 'review' },
    { audience: 'personal', writingStyle: 'soap', status: 'review' },
  ],
  [
    { type: 'study', audience: 'elders', sections: [null] },
    { audience: 'elders', sections: [{ kind: 'observation' }] },
  ],
  [{ sections: [] }, { sections: [] }],
  [{ teacher: 'Ruth' }, { teacher: 'Ruth', speaker: 'Ruth' }],
  [
    { quickPoints: [{}, 7], teachingOutline: [] },
    { quickPoints: [{ bullets: [''] }], teachingOutline: { reviewQuestions: [''] } },
  ],
  [{ devotional: { keyVerse: 'John 3:16' } }, { devotional: { keyVerse: { ref: '', txt: '' } } }],
  [
    { title: {}, tags: 'a', status: 'constructor', sections: [{ notes: [] }] },
    { title: '', tags: [], status: 'draft', sections: [{ notes: '' }] },
  ],
])('%j is filled in', (found, expected) => {
  expect(normDoc(found)).toMatchObject(expected);
});

test('it works in place: strange members stay on the document and its sections, and leave the small records', () => {
  const verse = { uid: 'v', ref: 'John 1:1', txt: 'In', odd: 1 };
  const found = {
    odd: 1,
    audience: 'men',
    sections: [{ _collapsed: true, verses: [verse] }],
    quickPoints: [{ verses: [verse] }],
  };
  const doc = normDoc(found);
  expect(doc).toBe(found);
  expect(doc).toMatchObject({ odd: 1, sections: [{ _collapsed: true }] });
  // The document has no type and so becomes a sermon, which has no audience.
  expect(doc).not.toHaveProperty('audience');
  // `toEqual` fails on additional members, so this proves that `odd` is gone. Verses of a section
  // keep their `uid`; those of a quick point lose it.
  expect(doc.sections[0]?.verses).toEqual([{ uid: 'v', ref: 'John 1:1', txt: 'In' }]);
  expect(doc.quickPoints[0]?.verses).toEqual([{ ref: 'John 1:1', txt: 'In' }]);
});

test('a sermon of the older builder that has no sections gets those of a new one', () => {
  // An empty list of sections would stay empty in `normDoc`, so the conversion mustn't supply one
  // here.
  const [older] = fromOlderBuilder([{ id: 'a', title: 'Ruth' }]);
  expect(normDoc(older).sections).toHaveLength(6);
});

test('of two sections with one id, the second gets its own', () => {
  const [first, second] = normDoc({ sections: [{ id: 'a' }, { id: 'a' }] }).sections;
  // The new id is random, so it is only compared with the old one.
  expect([first?.id, second?.id === 'a']).toEqual(['a', false]);
});
