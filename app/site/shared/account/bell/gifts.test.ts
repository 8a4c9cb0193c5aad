/*
 * Checks, with a stubbed window instead of a browser, that a shared item without a title gets its
 * notice reworded in Spanish.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createPhrases } from '../../i18n/core/phrases';
import phrases from '../../locales/es-phrases.json';
import { asNamedHere } from './gifts';

afterEach(() => vi.unstubAllGlobals());

test('a gift without a title is told of in the page’s language, too', async () => {
  const getInbox = async () => [{ id: 'a', sender_name: 'Naomi', doc_snapshot: {} }];
  // With `QvFriends` already there, no script is loaded; the empty snapshot leads to the wording
  // without a name.
  vi.stubGlobal('window', { QvFriends: { getInbox }, QvPhrases: createPhrases(phrases) });
  const title = 'Naomi shared something with you';
  const notice = { id: '1', title, body: null, link: null, created_at: '', share_id: 'a' };
  expect(await asNamedHere([notice])).toEqual([{ ...notice, title: 'Naomi te compartió algo' }]);
});
