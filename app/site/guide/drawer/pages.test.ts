/*
 * Runs every tool's welcome through `welcomeTo` twice, with the global `SUPABASE_URL` stubbed
 * differently each time.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { EVERY_TOOL } from '../../shared/tools/core/tools';
import { welcomeTo } from './pages';

afterEach(() => vi.unstubAllGlobals());

const welcomes = () => EVERY_TOOL.map(({ folder }) => welcomeTo(`/${folder}/`));
const ELSEWHERE = /cloud|synced|sync here|devices|sign in/;

test('where there are no accounts, the guide promises no copy of anything elsewhere', () => {
  vi.stubGlobal('SUPABASE_URL', 'http://service');
  // The count proves that the pattern still matches something; without it, the empty list below
  // would prove little.
  expect(welcomes().filter((text) => ELSEWHERE.test(text))).toHaveLength(3);
  vi.stubGlobal('SUPABASE_URL', '');
  expect(welcomes().filter((text) => ELSEWHERE.test(text))).toEqual([]);
});
