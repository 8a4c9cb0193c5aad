import { expect, test, vi } from 'vitest';
import { type Thing, thingOf } from '../../lib/links/thing';
import { createPhrases } from '../i18n/core/phrases';
import spanish from '../locales/es-phrases.json';
import { letterAbout, quotation } from './letter';

test('on a Spanish page, a passage is cited in Spanish', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const verse = thingOf({ type: 'verse', ref: '1 Corinthians 13:4', text: 'Charity suffereth long' });
  const event = thingOf({ type: 'event', title: 'Pentecost', ref: 'Joel 2:28; Acts 2:4' });
  expect([verse, event].map(quotation)).toEqual([
    'Charity suffereth long\n— 1 Corintios 13:4',
    'Pentecost\nJoel 2:28; Hechos 2:4',
  ]);
  vi.unstubAllGlobals();
});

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
