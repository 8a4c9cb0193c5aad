/*
 * Pins down what can be shared and in which form: the kind and size of a snapshot, what a resource
 * keeps on its way to a friend and back, and what the picker offers for each shape of item.
 */
import { expect, test } from 'vitest';
import { pickerOptionsFor } from './picker-options';
import { buildResourceSnapshot, faultOf, resourceFromShare } from './snapshots';

/** A snapshot whose JSON text has so many bytes. */
const ofBytes = (bytes: number) => ({ t: 'x'.repeat(bytes - '{"t":""}'.length) });
/**
 * An object that holds itself has no JSON text; the check is expected to call it too large instead
 * of throwing.
 */
const endless: Record<string, unknown> = {};
endless.self = endless;

// The limit counts bytes, not letters: 256 × 1024 = 262,144 still passes, while 140,000 times `λ`,
// at two bytes each in UTF-8, makes 280,000 and doesn't.
test.each([
  ['exactly 256 KB', ofBytes(262_144), undefined],
  ['one byte more', ofBytes(262_145), 'snapshot_too_large'],
  ['few letters of many bytes', { t: 'λ'.repeat(140_000) }, 'snapshot_too_large'],
  ['itself', endless, 'snapshot_too_large'],
  ['a list', [], 'invalid_snapshot'],
  ['a date', new Date(0), 'invalid_snapshot'],
])('a snapshot of %s', (_, snapshot, fault) => {
  expect(faultOf(snapshot)).toBe(fault);
});

test('a resource travels with what is known of it, and is a resource again at the other end', () => {
  // `occ` has to arrive as text. `def` is an object and `gloss` null, so both drop out, and
  // `secret` isn't among the keys that may travel.
  const meta = { occ: 3, lemma: 'ἀγάπη', def: { long: '…' }, gloss: null, secret: 'mine' };
  const snapshot = buildResourceSnapshot(
    { type: 'word', id: 'G26', body: ' love,\n charity ', meta },
    '/strongs/',
  );
  // The body stands in for the missing text and keeps its spacing; the title is made from it in
  // one line.
  expect(snapshot).toEqual({
    schema: 'qv_resource_v1',
    type: 'word',
    id: 'G26',
    ref: '',
    title: 'love, charity',
    text: ' love,\n charity ',
    url: '/strongs/',
    source: 'Quorvel',
    meta: { occ: '3', lemma: 'ἀγάπη' },
  });
  expect(resourceFromShare(snapshot)).toMatchObject({ id: 'G26', meta: { source: 'Quorvel', occ: '3' } });
  // Turning this id into text would throw, since its `toString` is no function; it has to be
  // turned away before that.
  expect(resourceFromShare({ type: 'word', id: { toString: 1 } }).id, 'from a hostile friend').toBe('');
});

// The long `ref` has 18 × 11 + 9 = 207 characters and is to lose its last passage whole, with the
// separator, which leaves 196. A title alone makes no snapshot, and a blank one gives the general
// title even where there is a `ref`. `constructor` guards against a type being found among an
// object's inherited members.
test.each([
  [
    { type: ' BUILDER_DOC ', id: 'd1' },
    { type: 'doc', title: 'd1' },
  ],
  [{ type: 'verse', url: '/read/' }, { title: 'Shared item' }],
  [{ type: 'verse', ref: 'John 3:16', title: '  ' }, { title: 'Shared item' }],
  [
    { type: 'note', text: 'x'.repeat(9000) },
    { title: 'x'.repeat(160), text: 'x'.repeat(8000) },
  ],
  [
    { type: 'verse', ref: `${'John 3:16; '.repeat(18)}Acts 2:38`, text: 'And he said, '.repeat(900) },
    { ref: 'John 3:16; '.repeat(18).slice(0, -2), text: expect.stringMatching(/And he said, …$/) },
  ],
  [{ type: 'verse', title: 'Only a title' }, null],
  [{ type: 'constructor', id: 'x' }, null],
  ['John 3:16', null],
])('the snapshot of resource %#', (resource, expected) => {
  // An expected null passes through `&&` and is compared as it is.
  expect(buildResourceSnapshot(resource)).toEqual(expected && expect.objectContaining(expected));
});

test.each([
  [{ snapshot: { a: 1 }, docType: 'builder_doc', title: 'Send' }, {}, ['builder_doc', 'Send']],
  [{ schema: 'qv_resource_v1' }, { docType: 'builder_doc' }, ['qv_resource', 'Share to a friend']],
  [{ schema: 'explorer_research_v1' }, null, ['explorer_research', 'Share to a friend']],
  [{ schema: 'note_v1' }, { docType: 'notebook_note' }, ['notebook_note', 'Share to a friend']],
  [{ type: 'verse', ref: 'John 3:16', title: 'Its own' }, {}, ['qv_resource', 'Share to a friend']],
  [{ snapshot: ofBytes(262_145), docType: 'builder_doc' }, {}, undefined],
  [null, {}, undefined],
])('what the picker offers for item %#', (item, extra, expected) => {
  // A resource's own title belongs to its snapshot, so the picker still gets the general one;
  // `docType` from the extras counts only for a schema other than the resource's.
  const options = pickerOptionsFor(item, extra);
  expect(options && [options.docType, options.title]).toEqual(expected);
});
