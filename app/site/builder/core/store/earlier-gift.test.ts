/*
 * Checks when a friend's words at the opening of a devotional move into `gift`, and when similar
 * words must stay where they are. Raw records go through `docsForm.parse`, and the text left over
 * is read back with `readDoc` and `plainText`. The first test also sends its record through
 * `snapshotsForm.parse`, so the stored list and the snapshots have to agree.
 */
import { expect, test } from 'vitest';
import { readDoc } from '../normalise';
import { plainText } from '../rich-text/plain';
import { paragraph, type RichNode, withBlocks } from '../rich-text/tree';
import { docsForm } from './docs-form';
import { snapshotsForm } from './snapshots-form';

const id = `d_${'1e'.repeat(16)}`;
const heading = 'From Ann Lee: “She is failing.\n\nTell nobody.”';
const text = paragraph('The captain says: “Arise.”');
const bold: RichNode = { type: 'text', text: ' I told her.', marks: [{ type: 'bold' }] };

// Each row gives the blocks and the text that must remain as the owner's. In the fourth, the blank
// line inside `heading` yields two paragraphs, yet `gift` must come out as one text with that
// blank line.
test.each([
  ['as it came', [paragraph(heading), text], 'The captain says: “Arise.”'],
  [
    'written before',
    [paragraph('My start.'), paragraph(heading), text],
    'My start.\n\nThe captain says: “Arise.”',
  ],
  [
    'written behind',
    [{ type: 'paragraph', content: [{ type: 'text', text: heading }, bold] }, text],
    'I told her.\n\nThe captain says: “Arise.”',
  ],
  [
    'parted in two',
    [...heading.split('\n\n').map((part) => paragraph(part)), text],
    'The captain says: “Arise.”',
  ],
  ['with nothing else', [paragraph(heading)], ''],
])('an earlier friend’s devotional %s has their words beside its opening thought', (_, blocks, own) => {
  const devotional = { openingThought: withBlocks('', blocks), prayer: 'Amen' };
  const stored = { id, updated: 5, writingStyle: 'devotional', devotional };
  const [doc] = docsForm.parse([stored]);
  expect(doc).toMatchObject({ gift: heading, updated: 5, devotional: { prayer: 'Amen' } });
  expect(plainText(readDoc(doc).devotional.openingThought)).toBe(own);
  // Parsing its own result must change nothing, or repeated reads would eat into the owner's text.
  expect(docsForm.parse([doc]), 'once').toEqual([doc]);
  // What an earlier version brings back has them there, too.
  const snapshots = snapshotsForm.parse({ [id]: [{ id: 's', ts: 1, doc: stored }] });
  expect(snapshots[id]?.[0]?.doc).toEqual(doc);
});

test('a sentence of the owner’s that reads like a friend’s words stays in a devotional without those', () => {
  for (const own of ['From the cross he says: “It is finished.”', 'De repente clama: “Consumado es.”']) {
    const devotional = {
      openingThought: withBlocks('', [paragraph('Nobody took his life.'), paragraph(own)]),
    };
    // Unlike the next test's record, this one was changed after its creation (4, then 5), and the
    // lookalike sentence comes second.
    const stored = { id, created: 4, updated: 5, writingStyle: 'devotional', devotional };
    expect(docsForm.parse([stored])).toMatchObject([{ devotional, gift: '' }]);
  }
});

test('as it came, a devotional begins with its sender’s words, whatever they are called', () => {
  const devotional = { openingThought: withBlocks('', [paragraph('From ann, dad & co: “Hi.”'), text]) };
  const stored = { id, created: 5, updated: 5, writingStyle: 'devotional', devotional };
  expect(docsForm.parse([stored])).toMatchObject([{ gift: 'From ann, dad & co: “Hi.”' }]);
});

test('a section that its owner has called like a friend stays in their sermon, and so does one’s own thought', () => {
  const created = Date.now();
  // The id's last part is a time in base 36, one minute after `created`.
  const sections = [{ id: `d_a_${(created + 60_000).toString(36)}`, title: 'From Ann Lee', notes: 'Abide' }];
  // A plain string here, not rich text, and the record has no `writingStyle`: even the exact
  // `heading` must stay.
  const devotional = { openingThought: heading };
  expect(docsForm.parse([{ id, created, sections, devotional }])).toMatchObject([
    { sections, devotional, gift: '' },
  ]);
});
