/*
 * Checks the language of pinned cards: the label of a shared item is translated, and a pinned
 * event is named as the page's own timeline names it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createPhrases } from '../../shared/i18n/core/phrases';
import phrases from '../../shared/locales/es-phrases.json';
import type { Person } from '../core/person';
import type { CollabTrayItem } from '../core/rows';
import { researchView } from './research-view';

afterEach(() => vi.unstubAllGlobals());

test('on a Spanish page, what was brought is called so in Spanish', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(phrases) });
  // The view translates the parts around the brackets one by one, here "Notebook Note " and
  // "Read-only", and leaves the brackets standing.
  const label = 'Notebook Note (Read-only)';
  const brought = { kind: 'shared_resource', ref: 'Goliath', label, payload: {} } as CollabTrayItem;
  expect(viewOf(brought)).toContain('Nota del Cuaderno (Solo lectura)');
});

test('an event that somebody has pinned in Spanish has the name that it has here', () => {
  // Only the id ties this event to the pin below, whose name and text are in Spanish.
  const event = {
    id: 'pentecost',
    name: 'Day of Pentecost',
    dateApprox: '',
    desc: 'The Holy Ghost',
    refs: [],
  };
  vi.stubGlobal('window', { TIMELINE_EVENTS: [event] });
  const pin = { kind: 'event', ref: 'Pentecostés', body: 'El Espíritu Santo', payload: { id: 'pentecost' } };
  // The lookahead refuses the pinned words anywhere in the output; the `s` flag lets the dots run
  // across line breaks.
  expect(viewOf(pin as unknown as CollabTrayItem)).toMatch(
    /^(?!.*(Pentecostés|Espíritu)).*Day of Pentecost/s,
  );
});

/**
 * Draws the view with this one pin and turns it into JSON, so that its texts can be searched
 * without a DOM.
 */
function viewOf(pin: CollabTrayItem): string {
  const nothing = () => {};
  const view = researchView({
    ...{ resources: [], tray: [pin], results: [] },
    personOf: () => ({ name: 'Ann' }) as Person,
    ...{ open: nothing, leave: nothing, bring: nothing },
  });
  return JSON.stringify(view);
}
