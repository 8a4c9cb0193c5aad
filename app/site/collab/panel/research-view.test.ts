import { afterEach, expect, test, vi } from 'vitest';
import { createPhrases } from '../../shared/i18n/core/phrases';
import phrases from '../../shared/locales/es-phrases.json';
import type { Person } from '../core/person';
import type { CollabTrayItem } from '../core/rows';
import { researchView } from './research-view';

afterEach(() => vi.unstubAllGlobals());

test('on a Spanish page, what was brought is called so in Spanish', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(phrases) });
  const label = 'Notebook Note (Read-only)';
  const brought = { kind: 'shared_resource', ref: 'Goliath', label, payload: {} } as CollabTrayItem;
  const nothing = () => {};
  const view = researchView({
    ...{ resources: [], tray: [brought], results: [] },
    personOf: () => ({ name: 'Ann' }) as Person,
    ...{ open: nothing, leave: nothing, bring: nothing },
  });
  expect(JSON.stringify(view)).toContain('Nota del Cuaderno (Solo lectura)');
});
