import { expect, test, vi } from 'vitest';
import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { textOfEvent } from './pin-event';

test('on a Spanish page, a session tells of an event with Spanish references', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const event = {
    name: 'Pentecostés',
    dateApprox: '',
    desc: 'Viene el Espíritu.',
    refs: ['JOL 2:28', 'ACT 2:4'],
  };
  expect(textOfEvent(event as BibleTimelineEvent)).toMatch(/\nJoel 2:28; Hechos 2:4$/);
  vi.unstubAllGlobals();
});
