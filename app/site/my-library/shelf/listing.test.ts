import { expect, test } from 'vitest';
import { kindChips, pluralOf } from './kinds';
import { getDeepLink, sorted } from './listing';

test.each([
  [{ kind: 'sermon' }, '/builder/?doc=a%26b'],
  [{ kind: 'study' }, '/journey/?study=a%26b'],
  [{ kind: 'bookmark', raw: { ref: 'Ruth 1:16' } }, '/read/?ref=Ruth%201%3A16'],
  [{ kind: 'highlight' }, '/read/?ref=Title'],
  [{ kind: 'reading_plan' }, '/journey/?plan=a%26b'],
  [{ kind: 'passage_guide', raw: { ref: 'Ruth 1' } }, '/explorer/#pg=Ruth%201'],
  [{ kind: 'chat', raw: { mode: 'dr' } }, '/explorer/#dr=a%26b'],
  [{ kind: 'chat', raw: { mode: 'trace' } }, '/explorer/#trace=a%26b'],
  [{ kind: 'chat', raw: { mode: 'history' } }, '/explorer/#chat=a%26b'],
  [{ kind: 'strongs', raw: { number: 'G26' } }, '/strongs/?s=G26'],
  [{ kind: 'wordstudy', raw: { word: 'Love' } }, '/wordstudy/#lemma=Love'],
  [{ kind: 'link', url: '/atlas/' }, '/atlas/'],
  [{ kind: 'link', url: 'javascript:alert(1)' }, undefined],
])('%j opens %s', (item, address) => {
  expect(getDeepLink({ id: 'a&b', title: 'Title', raw: null, ...item })).toBe(address);
});

test('titles are ordered by their codes, whatever their case', () => {
  const items = ['Éxodo', 'zeal', 'Banana', 'apple', ''].map((title) => ({ title }));
  expect(sorted(items, 'az').map(({ title }) => title)).toEqual(['', 'apple', 'Banana', 'zeal', 'Éxodo']);
});

test('a known kind gets a chip when a source gives it, once', () => {
  const chips = kindChips(['message', 'note', null, 'recipe', 'link', 'message'].map((kind) => ({ kind })));
  expect(chips.slice(10).map(({ label }) => label)).toEqual(["Strong's", 'Messages', 'Link']);
  expect(pluralOf('link')).toBe('Links');
});
