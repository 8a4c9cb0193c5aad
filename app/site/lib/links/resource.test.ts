/*
 * Holds the building of addresses and the reading of them to one another. One table of pairs is
 * run in both directions, so a parameter renamed on one side alone fails here. Cases that concern
 * a single direction follow: fallbacks when building, odd addresses when reading, and which links
 * may go to a friend.
 */
import { expect, test } from 'vitest';
import { linkOf, opensForFriends, parseLink, type Resource } from './resource';

/**
 * The "$&" in c3's question would be a pattern to String.replace, which puts the question into the
 * link; encoded as %24%26 it stays text.
 */
const links: [Resource, string][] = [
  [{ type: 'VERSE', ref: 'John 3:16' }, '/read/?ref=John%203%3A16'],
  [{ type: 'word', id: 'G26', meta: { occ: '0' } }, '/strongs/?s=G26&occ=0'],
  [{ type: 'wordstudy', id: 'grace' }, '/wordstudy/?e=grace'],
  [{ type: 'place', id: 'Ur', meta: { tool: 'exodus' } }, '/atlas/#tool=exodus&place=Ur'],
  [
    { type: 'place', id: 'Bethany', meta: { tool: 'jesus', visit: 'John 11' } },
    '/atlas/#tool=jesus&place=Bethany&visit=John%2011',
  ],
  [{ type: 'place', id: '', meta: { tool: 'ane', measurement: 'm_1' } }, '/atlas/#tool=ane&measurement=m_1'],
  [{ type: 'event', id: 'flood' }, '/timeline/#event=flood'],
  [{ type: 'topic', id: 'Grace & truth' }, '/explorer/?topic=Grace%20%26%20truth'],
  [{ type: 'study', id: 's+1' }, '/journey/?study=s%2B1'],
  [{ type: 'doc', id: 'd1' }, '/builder/?doc=d1'],
  [{ type: 'note', id: 'n1' }, '/notebook/?note=n1'],
  [{ type: 'sermon', id: 'x1' }, '/sermon/?sermon=x1'],
  [{ type: 'msg', id: 'm1' }, '/journey/message-bank?msg=m1'],
  [{ type: 'plan', id: 'p1' }, '/progress/?plan=p1'],
  [{ type: 'item', id: 'i1' }, '/library/?item=i1'],
  [{ type: 'chat', id: 'c1' }, '/explorer/#chat=c1'],
  [{ type: 'chat', id: 'c2', meta: { mode: 'dr' } }, '/explorer/#dr=c2'],
  [
    { type: 'chat', id: 'c3', meta: { mode: 'dr', q: 'Grace & $& works?' } },
    '/explorer/?mode=dr&q=Grace%20%26%20%24%26%20works%3F#dr=c3',
  ],
  [{ type: 'passage', ref: 'Romans 8' }, '/explorer/#pg=Romans%208'],
];

test.each(links)('%o links to %s and is read back from there', (resource, link) => {
  expect(linkOf(resource)).toBe(link);
  for (const origin of ['', 'http://127.0.0.1:31102', 'https://elsewhere.example']) {
    // A partial match, since parseLink also fills the fields that a resource lacks with empty
    // values. The type comes back in small letters, as linkOf wrote it.
    expect(parseLink(origin + link).resource).toMatchObject({
      ...resource,
      type: resource.type?.toLowerCase(),
    });
  }
});

test('a resource falls back on its other fields, and an unknown one has no link', () => {
  // An empty field counts as missing, so the id takes the place of the ref.
  expect(linkOf({ type: 'verse', ref: '', id: 'JHN.3.16' })).toBe('/read/?ref=JHN.3.16');
  expect(linkOf({ type: 'place', text: 'Ur' })).toBe('/atlas/#tool=ancient-near-east&place=Ur');
  expect(linkOf({ type: 'word', id: 'G26', meta: { occ: '' } })).toBe('/strongs/?s=G26');
  // Parsed from JSON because the type allows no null for meta, though stored data may hold one.
  expect(linkOf(JSON.parse('{"type": "word", "id": "G26", "meta": null}'))).toBe('/strongs/?s=G26');
  expect([linkOf({ type: 'psalm', id: '1' }), linkOf({}), linkOf(undefined)]).toEqual(['', '', '']);
});

test.each([
  ['/read/?ref=Gen+1:1', { tool: 'read', type: 'verse', ref: 'Gen 1:1' }],
  ['/read/?ref=100%+true', { tool: 'read', type: 'verse', ref: '100%+true' }],
  ['/read/#b=JHN&c=3', { tool: 'read', type: '' }],
  ['/reader/?ref=Gen', { tool: '', type: '' }],
  ['/my-library/?item=1', { tool: '', type: '' }],
  [
    '/atlas/#tool=exodus&quiz=1',
    { tool: 'atlas', type: 'place', id: '', meta: { tool: 'exodus', quiz: true } },
  ],
  ['/atlas/#tool=exodus', { tool: 'atlas', type: 'place', id: '', meta: { tool: 'exodus' } }],
  ['/atlas/?tool=exodus', { tool: 'atlas', type: '' }],
  ['/journey/#study=s1', { tool: 'journey', type: 'study', id: 's1' }],
  ['/strongs/?s=G26&occ=', { tool: 'strongs', type: 'word', id: 'G26', meta: {} }],
])('%s is read as %o', (address, { tool, ...resource }) => {
  // Segments must match whole, so "/reader/" isn't the reader. "100%+true" can't be decoded and
  // comes back untouched, even its plus.
  expect(parseLink(address)).toMatchObject({ tool, resource });
});

// A chat is its owner's, so c1 goes along only once its address carries the question.
test.each([
  ['/atlas/#tool=ane&measurement=m_1', false],
  ['/notebook/?note=n1', false],
  ['/explorer/?item=i1', false],
  ['/explorer/#dr=c1', false],
  ['/explorer/?mode=dr&q=Why#dr=c1', true],
  ['/atlas/#tool=ane&quiz=1', true],
  ['/wordstudy/?e=grace', true],
])('whether %s goes along with a gift: %s', (link, goes) => expect(opensForFriends(link)).toBe(goes));

test("a page's own location can be read", () => {
  expect(parseLink({ pathname: '/sermon/', search: '?sermon=a', hash: '' }).resource.id).toBe('a');
  // Without a pathname, the href is split instead.
  expect(parseLink({ href: 'http://127.0.0.1/sermon/?sermon=b' }).resource.id).toBe('b');
});
