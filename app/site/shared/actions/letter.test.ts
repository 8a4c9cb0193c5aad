/*
 * Checks the wording of things as text and as a mail: translated references, shortening to the
 * length of an address, and the link. The functions run without a page, so the globals they depend
 * on are stubbed, and a mail is checked by parsing its address again.
 */
import { expect, test, vi } from 'vitest';
import { type Thing, thingOf } from '../../lib/links/thing';
import { createPhrases } from '../i18n/core/phrases';
import spanish from '../locales/es-phrases.json';
import { letterAbout, quotation, wordsOfThing } from './letter';

vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://bible.example');

test('on a Spanish page, a passage is cited in Spanish', () => {
  // Phrases are looked up on window, so this stub alone makes the page Spanish. It is undone at
  // the end of the test, or the later ones would be translated too.
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const verse = thingOf({ type: 'verse', ref: '1 Corinthians 13:4', text: 'Charity suffereth long' });
  const event = thingOf({ type: 'event', title: 'Pentecost', ref: 'Joel 2:28; Acts 2:4' });
  // A verse has its reference behind the text, while an event has its name on top and its passages
  // below.
  expect([verse, event].map(quotation)).toEqual([
    'Charity suffereth long\n— 1 Corintios 13:4',
    'Pentecost\nJoel 2:28; Hechos 2:4',
  ]);
  expect(wordsOfThing(event), 'in the tray and among messages').toBe('Joel 2:28; Hechos 2:4');
  expect(new URL(letterAbout(verse).address).searchParams.get('subject')).toBe('1 Corintios 13:4');
  vi.stubGlobal('window', undefined);
});

// The first text has 2700 characters and is cut after a word, whose space stays before the
// ellipsis. The second has only 800, but each takes 9 once encoded, 7200 in all. Without spaces it
// must be cut between letters, or nothing of it would fit. The last number is a lower bound, so
// that the room is really used.
test.each([
  ['words', 'Give thanks unto the LORD. '.repeat(100), /^Psalm\nGive thanks .*\w\.? …$/, 1000],
  ['none but letters', '你们要称谢耶和华'.repeat(100), /^Psalm\n[^ ]+…$/, 150],
])('a long text of %s is mailed as far as there is room', (_, text, beginning, length) => {
  const { address, isWhole } = letterAbout({ type: 'note', name: 'Psalm', text } as Thing);
  const body = new URL(address).searchParams.get('body') ?? '';
  expect(isWhole).toBe(false);
  expect(address.length).toBeLessThanOrEqual(2000);
  expect(body).toMatch(beginning);
  expect(body.length).toBeGreaterThan(length);
});

test.each([true, false])('a mail has a link where its reader can open it: %s', (hasWebsite) => {
  // The same verse is mailed with and without a website, and only with one may the body hold a
  // link.
  vi.stubGlobal('HAS_WEBSITE', hasWebsite);
  const verse = thingOf({ type: 'verse', ref: 'John 11:35', text: 'Jesus wept.' });
  const body = new URL(letterAbout(verse).address).searchParams.get('body');
  expect(body?.includes('https://')).toBe(hasWebsite);
});
