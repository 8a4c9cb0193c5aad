/*
 * Checks what is put into the snapshots of documents and studies. One document is read in four
 * writing styles and both share modes, and one item at a time is added to a new study to see its
 * link.
 */
import { expect, test } from 'vitest';
import { plainText } from '../../builder/core/rich-text/plain';
import { newStudy, withItem } from '../../journey/core/studies';
import { snapshotOfDoc, snapshotOfStudy } from './snapshots';

/**
 * Has something for each of the four styles, so that writingStyle alone decides what is read. The
 * empty bullet must drop out: "Q: a b".
 */
const doc = (writingStyle: string) => ({
  id: 'd_1',
  writingStyle,
  sections: [
    { id: 's_1', kind: 'point', title: 'S', notes: 'one', verses: [{ ref: 'Ruth 1:1', txt: 'Now' }] },
  ],
  quickPoints: [{ id: 'p_1', title: 'Q', bullets: ['a', '', 'b'] }],
  devotional: { prayer: 'Amen', keyVerse: { ref: 'Job 1:1', txt: 'There was' } },
  teachingOutline: { points: [{ id: 'tp_1', title: 'T', body: 'c' }], reviewQuestions: ['Why?'] },
});

/**
 * Joins title, notes and references with colons. A section with only a title has no colon and is
 * filtered out, as "Introduction" is here.
 */
const read = (style: string, mode: 'readonly' | 'collaborate') =>
  snapshotOfDoc(doc(style), mode)
    .sections.map(({ title, notes, verses }) =>
      [title, plainText(notes).replace(/\s+/g, ' '), ...verses.map(({ ref }) => ref)]
        .filter(Boolean)
        .join(': '),
    )
    .filter((section) => section.includes(':'));

test.each([
  ['standard', ['S: one: Ruth 1:1']],
  ['quickpoints', ['Q: a b']],
  ['devotional', ['Key Verse: Job 1:1', 'Prayer: Amen']],
  ['teaching', ['T: c', 'Review Questions: Why?']],
])(
  'a document in the style %s is read as it shows itself, and written in by its sections',
  (style, sections) => {
    expect(read(style, 'readonly')).toEqual(sections);
    expect(read(style, 'collaborate')).toEqual(['S: one: Ruth 1:1']);
  },
);

// A reference goes before the canonical key, which keeps the whole passage in the first row;
// without one, "JHN.3.16" is written out as "John 3:16".
test.each([
  [{ kind: 'verse', ref: 'Luke 15:11-32', canonical: 'LUK.15.11' }, '/read/?ref=Luke%2015%3A11-32'],
  [{ kind: 'verse', canonical: 'JHN.3.16', label: 'For God' }, '/read/?ref=John%203%3A16'],
  [{ kind: 'event', extra: { url: '/timeline/#event=david_goliath' } }, '/timeline/#event=david_goliath'],
  [{ kind: 'word', ref: 'G26' }, '/strongs/?s=G26'],
  [{ kind: 'study', extra: { url: '/atlas/#tool=ane&quiz=1' } }, '/atlas/#tool=ane&quiz=1'],
  [{ kind: 'note', extra: { url: '/notebook/?note=n1' } }, ''],
  [{ kind: 'link', extra: { url: 'https://example.org/' } }, ''],
])('in a study that is brought, %j leads the others to "%s"', (draft, link) => {
  expect(snapshotOfStudy(withItem(newStudy({}), draft).study).items).toMatchObject([{ link }]);
});
