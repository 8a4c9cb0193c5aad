/*
 * Checks that a topic with key verses is written out as those verses alone, with heading, count
 * and book names in Spanish.
 */
import { expect, test, vi } from 'vitest';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { passagesOfTopic } from './sub-topics';

test('on a Spanish page, a topic goes to other tools with Spanish references', () => {
  // This must stand before the call below, because the phrases are looked up while the text is
  // being written.
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const topic = {
    n: 'SHEPHERD',
    e: [
      { t: 'Key verses', r: ['PSA|23:1', 'JHN|10:11'] },
      { t: 'Of flocks', r: ['GEN|4:2'] },
    ],
  };
  // The count is 2 of 3: two key verses out of the references of both sub-topics. GEN|4:2 adds to
  // the 3 but gets no line, since other sub-topics are left out once key verses exist.
  expect(passagesOfTopic(topic)).toBe('Versículos clave (2 de 3 referencias): Salmos 23:1; Juan 10:11');
  vi.unstubAllGlobals();
});
