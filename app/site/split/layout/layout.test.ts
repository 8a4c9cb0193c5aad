/*
 * Holds the split layout's text functions to tables of cases: the layout in the page's fragment,
 * the addresses of panes and their frames, a reader's place, and the names in the catalog. Each
 * case is a plain call with its result, and the tests share nothing but the origin.
 */
import { expect, test } from 'vitest';
import { readerRefOf } from '../core/fragment';
import { DEFAULT_LAYOUT, hashString, parseHash } from '../core/layout';
import { normalizePaneUrl, withEmbedParam } from './addresses';
import { buildToolCatalog, toolAt } from './catalog';

const origin = 'http://127.0.0.1:31102';

// Each row gives only what differs from DEFAULT_LAYOUT. A value that can't be used leaves the
// default, as 90 does for r, while 33.9 loses its fraction. Of two equal names the last counts.
test.each([
  ['', {}],
  ['#r=33.9', { r: 33 }],
  ['#r=15', { r: 15 }],
  ['#r=85', { r: 85 }],
  ['#r=90', {}],
  ['#r=wide&L=&nothing&x=1', {}],
  ['#link=false', {}],
  ['#link=0', { link: false }],
  ['#orient=COL', {}],
  ['#orient=row&orient=col', { orient: 'col' }],
  ['#L=/read/?ref=John+3&x=1&R=%E0%A4', { L: '/read/?ref=John+3', R: '%E0%A4' }],
])('the fragment "%s" is read', (hash, differences) => {
  expect(parseHash(hash)).toEqual({ ...DEFAULT_LAYOUT, ...differences });
});

test('a layout is written in a fixed order, and comes back', () => {
  const layout = { L: '/read/#b=ACT&c=2', R: '/strongs/?s=G26', r: 40, link: false, orient: 'col' } as const;
  // The signs inside an address are escaped, or the "&c=2" of the left pane would be read as a
  // part of the layout.
  expect(hashString(layout)).toBe(
    'L=%2Fread%2F%23b%3DACT%26c%3D2&R=%2Fstrongs%2F%3Fs%3DG26&r=40&link=0&orient=col',
  );
  expect(parseHash(hashString(layout))).toEqual(layout);
});

// Text without a leading slash becomes a path of this site, even "mailto:x". A URL parser reads a
// backslash as a slash and drops tabs, so some paths that begin with one slash still lead to
// another host, and give undefined.
test.each([
  [' read ', '/read/'],
  ['/read?x=1#a', '/read/?x=1#a'],
  ['/read#a?b', '/read/#a?b'],
  ['/sermon/books.json', '/sermon/books.json'],
  ['mailto:x', '/mailto:x/'],
  ['javascript:alert(1)', '/javascript:alert(1)/'],
  [`${origin.toUpperCase()}/atlas#tool=x`, '/atlas/#tool=x'],
  ['/read/?embed=split#b=ACT', '/read/#b=ACT'],
  ['/strongs/?embed=split&s=G26', '/strongs/?s=G26'],
  ['  ', undefined],
  ['https://example.org/read/', undefined],
  ['//example.org/', undefined],
  ['/\\example.org/', undefined],
  ['\\example.org/', undefined],
  ['/\t/example.org/', undefined],
  [`${origin}//example.org/`, undefined],
  ['http://', undefined],
  ['/read/\ud83d', undefined],
])('%j as the address of a pane is %j', (text, address) => {
  expect(normalizePaneUrl(text, origin)).toBe(address);
});

// The mark goes before the fragment and isn't added twice. One that stands in the fragment doesn't
// count.
test.each([
  ['/read/#b=ACT&c=2', '/read/?embed=split#b=ACT&c=2'],
  ['/read/?x=1#a', '/read/?x=1&embed=split#a'],
  ['/read/?embed=split#a', '/read/?embed=split#a'],
  ['/read/#?embed=split', '/read/?embed=split#?embed=split'],
])('the frame of %s loads %s', (address, framed) => {
  expect(withEmbedParam(address)).toBe(framed);
});

// A passage that runs from 3:16 to 4:3 begins, within chapter 4, at verse 1.
test.each([
  ['#b=jhn&c=3', { book: 'JHN', chapter: 3, verse: null }],
  ['#b=JHN&c=3&v=16', { book: 'JHN', chapter: 3, verse: 16 }],
  ['#b=JHN&c=4&v=3:16-4:3', { book: 'JHN', chapter: 4, verse: 1 }],
  ['#b=JHN&c=0', undefined],
  ['#c=3', undefined],
])('a reader at %s is at %j', (hash, place) => {
  expect(readerRefOf(hash)).toEqual(place);
});

test('the catalog stands without the top bar, has Mail for whoever has a mailbox, and takes tools it never heard of', () => {
  const names = (...args: Parameters<typeof buildToolCatalog>) =>
    buildToolCatalog(...args).map(
      ({ label, tools }) => `${label}: ${tools.map(({ name }) => name).join(', ')}`,
    );
  expect(names(undefined, true)).toEqual([
    'Scripture: Reader, Explorer, Strong’s, Atlas, Word Study, Timeline',
    'Study: Dashboard, Study Notebook, Builder, My Journey, My Library, Apologetics',
    'Inbox: Mail',
  ]);
  const split = [{ key: 'hymns', labelKey: 'nav.hymnal' }, { key: 'psalter' }];
  // The label is empty, so the name comes from the labelKey; without one the key itself is shown.
  // Both tools land in Study, the group for unknown keys.
  expect(names({ split, label: () => '' }, false)).toEqual(['Study: Hymnal, psalter']);
});

// "constructor" is also a property of every plain object, and must still be treated as an unknown
// key.
test.each([
  ['/read/#b=ACT', 'Reader'],
  ['/journey/message-bank.html', 'My Journey'],
  ['/mail/', 'Mail'],
  ['/timeline/#exodus', 'Timeline'],
  ['/constructor/', 'constructor'],
  ['/?x=1', 'Home'],
  ['', '—'],
])('the page at "%s" is called %s', (address, name) => {
  // The catalog is built for somebody without a mailbox, and "/mail/" has its name all the same.
  expect(toolAt(address, buildToolCatalog(undefined, false)).name).toBe(name);
});
