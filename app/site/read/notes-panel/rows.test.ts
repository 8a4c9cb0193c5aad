/*
 * Checks how the panel's rows are filtered and exported, with a few made-up rows and no page. One
 * set of rows goes through `listRows`, each case changing just the filters it names; another goes
 * through both exports, whose output is compared character by character.
 */
import { expect, test } from 'vitest';
import { toCsv, toMarkdown } from './exports';
import { type Filters, listRows, type NotesPanelRow } from './rows';

/**
 * Only the book of `place` follows from `ref`: "Psalms 23:1" stands at 3:16 of PSA, too. That does
 * for the book filter, which looks at nothing else.
 */
const row = (ref: string, parts: Partial<NotesPanelRow> = {}): NotesPanelRow => ({
  kind: 'note',
  id: ref,
  place: { bid: ref.startsWith('John') ? 'JHN' : 'PSA', c: 3, v: 16 },
  ref,
  text: '',
  tags: [],
  color: '',
  at: 0,
  ...parts,
});
const everything: Filters = { type: 'all', book: '', tag: '', search: '' };

/**
 * The times 3, 2, 1 and 0 fix the order of the unfiltered list. The bookmark has no place, so the
 * book filter passes it over although its reference says John.
 */
const rows = [
  row('John 3:16', { text: 'Born again', tags: ['grace'], at: 2 }),
  row('Psalms 23:1', { tags: ['Grace', 'hope'], at: 3 }),
  row('John 1:1', { kind: 'highlight', color: 'teal', text: 'The Word' }),
  row('John 3', { kind: 'bookmark', place: null, at: 1 }),
];

// Words may stand in any part of a row, and all of them must occur. "jn 3:16" is read as a
// passage, and so finds the whole chapter "John 3" as well. In the last case no row has that book
// or tag, so both filters are dropped and the type alone decides.
test.each<[Partial<Filters>, string]>([
  [{}, 'Psalms 23:1, John 3:16, John 3, John 1:1'],
  [{ type: 'highlight' }, 'John 1:1'],
  [{ book: 'JHN' }, 'John 3:16, John 1:1'],
  [{ tag: 'grace' }, 'Psalms 23:1, John 3:16'],
  [{ tag: 'grace', type: 'highlight' }, ''],
  [{ search: ' BORN ' }, 'John 3:16'],
  [{ search: 'grace hope' }, 'Psalms 23:1'],
  [{ search: 'john 3' }, 'John 3:16, John 3'],
  [{ search: 'jn 3:16' }, 'John 3:16, John 3'],
  [{ book: 'GEN', tag: 'gone', type: 'bookmark' }, 'John 3'],
])('the filters %j leave %s', (filters, left) => {
  const listing = listRows(rows, { ...everything, ...filters });
  expect(listing.rows.map(({ ref }) => ref).join(', ')).toBe(left);
});

// "grace" and "Grace" share one value; the label is the spelling that comes last in the rows.
test('the filters offer what occurs, and tags once however they are written', () => {
  const { books, tags } = listRows(rows, everything);
  expect(books).toEqual([
    ['JHN', 'John'],
    ['PSA', 'Psalms'],
  ]);
  expect(tags).toEqual([
    ['grace', 'Grace'],
    ['hope', 'hope'],
  ]);
});

const versesOf = ({ kind }: NotesPanelRow) => (kind === 'highlight' ? 'In the beginning, …' : '');
/**
 * The line break, quotes, comma and spaces at the end are there to try the escaping of both
 * formats.
 */
const exported = [
  row('John 3:16', { text: 'He said:\n"Born, again"  ', tags: ['a', 'b'], at: Date.UTC(2026, 0, 2) }),
  row('John 3', { kind: 'bookmark' }),
  row('John 1:1', { kind: 'highlight', color: 'teal' }),
];

test('the Markdown file', () => {
  const filters = { ...everything, book: 'JHN', tag: 'a', search: ' x ' };
  // Half past eleven at night, five hours behind UTC, is 04:30 UTC on the next day, hence
  // 2026-03-02 below. The filters are only named in the head: all three rows are written, whatever
  // their tags.
  expect(
    toMarkdown(exported, filters, new Date('2026-03-01T23:30:00-05:00'), versesOf),
  ).toBe(`# Quorvel — Notes & Highlights

_Exported 2026-03-02 · type=all, book=John, tag=a, search="x" · 3 items_

## Notes (1)

- **John 3:16** — He said: "Born, again"  · tags: a, b

## Highlights (1)

- **John 1:1** _(teal)_
  > In the beginning, …

## Bookmarks (1)

- **John 3**
`);
  // Without rows the file ends after its head, with no empty sections.
  expect(toMarkdown([], everything, new Date(0), versesOf)).toMatch(/ 0 items_\n$/);
});

test('the CSV file', () => {
  // Quotes within a field are doubled, lines end with CR and LF, and a time of 0 leaves its column
  // empty.
  expect(toCsv(exported, versesOf)).toBe(
    [
      'type,ref,color,tags,note,updated,verses',
      'note,John 3:16,,a|b,"He said:\n""Born, again""  ",2026-01-02T00:00:00.000Z,',
      'bookmark,John 3,,,,,',
      'highlight,John 1:1,teal,,,,"In the beginning, …"',
    ].join('\r\n'),
  );
});
