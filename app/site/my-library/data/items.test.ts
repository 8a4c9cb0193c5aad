/*
 * Checks how items are made ready for the library and found there: previews, search, filters, the
 * registry that gathers items from its sources, and the address that an item opens. The search and
 * filter cases share one small library, built through createRegistry and only read, while the test
 * of broken sources makes a registry of its own. At the end, checkMerge gets collection states
 * that contradict each other, as two devices may hold them.
 */
import { expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { withBlocks } from '../../builder/core/rich-text/tree';
import { collectionsStore } from './collections-form';
import { sermonItem } from './drafts';
import { addressOfItem, filterItems, makePreview, searchItems } from './items';
import { createRegistry } from './registry';
import type { SourceSpec, UnifiedItem } from './types';

const ids = (items: UnifiedItem[]) => items.map(({ id }) => id);
const source = (id: string, ...entries: unknown[]): SourceSpec => ({ id, list: () => entries });

// Tags and repeated white space go, but a “<” that opens no tag stays. “&amp;lt;” is decoded down
// to “<”. The last case cuts 200 characters to 120, which is 24 times “word ”, with the final
// space kept.
test.each([
  [undefined, ''],
  ['<p>By\n grace</p>&nbsp;<b>alone</b> ', 'By grace alone'],
  ['&amp;lt; &quot;a&quot; &gt; b < c', '< "a" > b < c'],
  ['word '.repeat(40), 'word '.repeat(24)],
])('the preview of %j', (text, preview) => expect(makePreview(text)).toBe(preview));

test('the preview of an outline is its own first words, not those of a template behind it', () => {
  const sections = [{ notes: 'Write out the verse.' }];
  // The introduction is empty on purpose: the search for first words has to go on to the point,
  // and must not turn to the sections instead.
  const teachingOutline = { introduction: '', points: [{ body: 'A father had two sons.' }] };
  const { preview } = sermonItem({ writingStyle: 'teaching', teachingOutline, sections });
  expect(preview).toBe('A father had two sons.');
});

test('the preview of a sermon whose introduction is still empty is what follows', () => {
  // withBlocks gives the first section notes that hold no words, so a check for an empty string
  // alone would stop there.
  const sections = [{ notes: withBlocks('', []) }, { notes: 'A father had two sons.' }];
  expect(sermonItem({ sections }).preview).toBe('A father had two sons.');
});

/**
 * The third entry has the name of a property that plain objects inherit, so looking its
 * memberships up without care would find a function. It also has no kind, and b's tags include a
 * duplicate, a leading space and a null.
 */
const library = createRegistry([
  source(
    'notes',
    { id: 'a', kind: 'note', title: 'One', preview: 'amazing grace', at: 3 },
    { id: 'b', kind: 'note', title: 'Two', tags: ['Faith', ' hope', 'faith', null], at: 2 },
    { id: 'constructor', title: 'Three', text: 'Graceful', at: 1 },
  ),
]).readAll({ b: ['col_1'] });

// The words may stand in another order and in the tags. In the long question two of the three
// telling words are enough to find b, but of “hope and charity” only one is there, and nothing is
// found.
test.each([
  ['', ['a', 'b', 'constructor']],
  ['GRACE', ['a', 'constructor']],
  [' ', ['a', 'b']],
  ['faith hope', ['b']],
  ['grace amazing', ['a']],
  ['grace ', ['a', 'constructor']],
  ['what is it about faith, hope and charity', ['b']],
  ['hope and charity', []],
])('a search for %j', (query, found) => expect(ids(searchItems(library, query))).toEqual(found));

// A tag is matched without regard to capitals, but a space in front of it is not forgiven. An
// entry without a kind counts as “item”, and this one is in no collection.
test.each([
  [{ kind: 'note' }, ['a', 'b']],
  [{ tag: 'Hope' }, ['b']],
  [{ tag: ' hope' }, []],
  [{ kind: 'note', collId: 'col_1' }, ['b']],
  [{ kind: 'item', collId: 'col_1' }, []],
])('the filter %j', (criteria, found) => expect(ids(filterItems(library, criteria))).toEqual(found));

test('a source is replaced in its place, and a broken one harms no other', () => {
  // The failures below are wanted, so their reports are kept out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const fail = () => {
    throw new Error('broken');
  };
  // Of the second source's three entries only the one with an id can become an item, and its
  // number 7 is turned into text.
  const registry = createRegistry([source('first', { id: 'old' }), source('second', { id: 7 }, {}, 'text')]);
  registry.register({ id: 'no list', list: fail, stats: fail });
  registry.register({ ...source('no item', { id: 'lost' }), toItem: fail });
  registry.register({ ...source('first', { id: 'new', at: 'soon' }), kind: 'study', open: fail });
  // A source without a list function is refused, and null tells the caller so.
  expect(registry.register({ id: 'half' } as SourceSpec)).toBeNull();

  // Only two items are left. The new “first” still comes before “second”, its unreadable time has
  // become 0, and its failing `open` leaves the address null.
  expect(registry.readAll({})).toMatchObject([
    { id: 'new', kind: 'study', source: 'first', at: 0, url: null, raw: null },
    { id: '7', kind: 'item' },
  ]);
  // The third place goes to “no list” because registering “first” again took up no new one. Where
  // both functions fail, the count is 0 and the id serves as label.
  expect(registry.summaries().at(2)).toEqual({ id: 'no list', label: 'no list', kind: null, count: 0 });
});

/**
 * Opening such an address would run it as script, so it must not be passed on: the sermon gets the
 * address of its kind instead, and the link, which has no other, gets null.
 */
const unsafe = 'javascript:alert(1)';
test.each<[item: object, address: string | null, fromQuickJump?: string | null]>([
  [{ kind: 'sermon' }, '/builder/?doc=a%26b'],
  [{ kind: 'sermon', url: unsafe, raw: { id: 'd 1' } }, '/builder/?doc=d%201'],
  [{ kind: 'study' }, '/journey/?study=a%26b'],
  [{ kind: 'bookmark', raw: { ref: 'Ruth 1:16' } }, '/read/?ref=Ruth%201%3A16'],
  [{ kind: 'highlight' }, '/read/?ref=Title'],
  [{ kind: 'reading_plan' }, '/journey/?plan=a%26b', '/journey/?plan=a%26b'],
  [{ kind: 'passage_guide', raw: { ref: 'Ruth 1' } }, '/explorer/#pg=Ruth%201'],
  [{ kind: 'chat', raw: { mode: 'dr' } }, '/explorer/#dr=a%26b'],
  [{ kind: 'chat', raw: { mode: 'trace' } }, '/explorer/#trace=a%26b'],
  [{ kind: 'chat', raw: { mode: 'history' } }, '/explorer/#chat=a%26b'],
  [{ kind: 'strongs', raw: { number: 'G26' } }, '/strongs/?s=G26'],
  [{ kind: 'wordstudy', raw: { word: 'Love' } }, '/wordstudy/#lemma=Love'],
  [{ kind: 'wordstudy', title: '' }, '/wordstudy/'],
  [
    { kind: 'place', raw: { name: 'Bethany', tool: 'jesus', ref: 'John 12:1' } },
    '/atlas/#tool=jesus&place=Bethany&visit=John%2012%3A1',
  ],
  [{ kind: 'link', url: '/atlas/' }, '/atlas/'],
  [{ kind: 'link', url: unsafe }, null],
  [{ kind: 'constructor' }, null],
])('%j opens %s', (item, address, fromQuickJump = address) => {
  // The “&” in the id shows whether it is encoded: left as it is, it would end the value in the
  // address. A row's own fields come last, so one can set the title to nothing.
  const thing = { id: 'a&b', title: 'Title', raw: null, ...item };
  expect([addressOfItem(thing, 'library'), addressOfItem(thing, 'jump')]).toEqual([address, fromQuickJump]);
});

const lent = { id: 'col_b', name: 'Lent', color: 'blue', created: 1, updated: 1 };
/**
 * By id Advent comes before Lent, by time of creation after it, so the two orders can be told
 * apart in a merge.
 */
const advent = { ...lent, id: 'col_a', name: 'Advent', created: 2 };
// `renamed` and `rival` change the same collection at the same time, 5, in different ways, so the
// later time alone cannot settle which one holds.
checkMerge('collections', collectionsStore, {
  first: { collections: [lent], memberships: { note: ['col_b'] } },
  renamed: { collections: [{ ...lent, name: 'Easter', updated: 5 }], memberships: { note: [] } },
  rival: { collections: [{ ...lent, color: 'rose', updated: 5 }], memberships: { doc: ['col_b'] } },
  another: { collections: [lent, advent], memberships: { note: ['col_b', 'col_a'] } },
});
// Here the clash is in the filing: at time 5 the note is in no collection in one state and in two
// in the other.
checkMerge('collections whose items have times', collectionsStore, {
  first: { collections: [lent], memberships: { note: ['col_b'] }, filed: { note: 1 } },
  emptied: { collections: [lent], memberships: { note: [] }, filed: { note: 5 } },
  rival: { collections: [lent], memberships: { note: ['col_b', 'col_a'] }, filed: { note: 5 } },
  another: { collections: [advent], memberships: { doc: ['col_a'] }, filed: { doc: 5 } },
});
