/*
 * Checks how the loose arguments of the three draft makers become one plain shape, and then when
 * two drafts count as one thing. An id and the comparison both rest on an item's address or,
 * failing that, on its wording, so the later tests vary source, link and text separately.
 */
import { expect, test } from 'vitest';
import { idOf, isSame, textDraft, verseDraft, wordDraft } from './items';

const verse = { kind: 'verse', ref: 'Acts 2:38', text: '' };
const payload = { strong: 'G26', lemma: 'ἀγάπη' };
const word = { kind: 'word', payload };
/**
 * The label is trimmed and the text is not, which is why the blanks around "Stops" are expected to
 * stay.
 */
const text = { kind: 'text', label: 'Tour', text: ' Stops ' };
const meta = { canonical: 'ACT.2.38' };

test.each([
  [verseDraft(' Acts 2:38 '), { ...verse, source: '' }],
  [verseDraft('Acts 2:38', 'Guide'), { ...verse, source: 'Guide' }],
  [
    verseDraft('Acts 2:38', { source: 'Guide', ...meta, none: undefined }),
    { ...verse, source: 'Guide', meta },
  ],
  [verseDraft({ ref: null, reference: 'Acts 2:38', ...meta }, 'ignored'), { ...verse, source: '', meta }],
  [verseDraft(undefined), { ...verse, ref: '', source: '' }],
  [wordDraft(payload), { ...word, source: "Strong's" }],
  [wordDraft(undefined, 'Word Study'), { ...word, payload: {}, source: 'Word Study' }],
  [wordDraft(payload, { occ: 3 }), { ...word, source: "Strong's", meta: { occ: 3 } }],
  [
    wordDraft({ payload, source: 'Word Study', occ: 3 }, 'ignored'),
    { ...word, source: 'Word Study', meta: { occ: 3 } },
  ],
  [textDraft(' Tour ', ' Stops '), { ...text, source: '' }],
  [textDraft('Tour', ' Stops ', 'Atlas'), { ...text, source: 'Atlas' }],
  [textDraft('Tour', ' Stops ', { source: 'Atlas', ...meta }), { ...text, source: 'Atlas', meta }],
  [textDraft({ title: null, label: 'Tour', text: ' Stops ' }), { ...text, source: '' }],
  [
    textDraft({ title: 'Tour', text: ' Stops ', a: 1, b: 1 }, { source: 'Atlas', b: 2 }),
    { ...text, source: 'Atlas', meta: { a: 1, b: 2 } },
  ],
  [textDraft({ title: 'Tour', text: ' Stops ', source: '' }, { source: 'Atlas' }), { ...text, source: '' }],
])('form %# of the arguments', (draft, item) => {
  // The strict comparison also fails on a key that is present but undefined, so the option "none"
  // must leave no trace in the meta.
  expect(draft).toStrictEqual(item);
});

test('two devices that collect the same thing have one item of it', () => {
  // "Jn 3:16" gets the id of "John 3:16" because the id is made from the passage's address, in
  // which neither the source nor the canonical key has a part. The two texts have no address, so
  // "Stops" and "Stop" differ by their wording.
  const [one, same, ...others] = [
    verseDraft('John 3:16', 'Guide'),
    verseDraft('Jn 3:16', { source: 'Reader', ...meta }),
    verseDraft('John 3:17'),
    wordDraft(payload),
    textDraft('Tour', 'Stops'),
    textDraft('Tour', 'Stop'),
  ].map(idOf);
  expect(same).toBe(one);
  expect(new Set([one, ...others]).size).toBe(5);
});

test('the pieces of one guide are several things, and a place is one, whichever button sent it', () => {
  // Both pieces have the guide's link, and by that alone they would be one item. The mark isPiece
  // makes their wording decide instead.
  const guide = { link: '/explorer/#pg=John%203', isPiece: true };
  const [thesis, point] = [textDraft('Thesis', 'Born again', guide), textDraft('Point 1', 'By water', guide)];
  expect([isSame(thesis, point), idOf(thesis) === idOf(point), isSame(thesis, { ...thesis })]).toEqual([
    false,
    false,
    true,
  ]);
  // Without that mark the link decides, although title and text differ.
  const ur = { link: '/atlas/#tool=abraham&place=Ur' };
  expect(isSame(textDraft('Atlas: Ur', 'A city', ur), textDraft('Ur', '', ur))).toBe(true);
});
