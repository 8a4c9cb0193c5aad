/*
 * Checks the order in which `pickVoice` prefers voices; each row holds the voices on offer, the
 * saved URI and the expected voice.
 */
import { expect, test } from 'vitest';
import { pickVoice } from './pick-voice';

const voice = (name: string, lang: string, localService = false) => ({
  name,
  lang,
  localService,
  voiceURI: `voice:${name}`,
});
const anna = voice('Anna', 'de-DE', true);
const distant = voice('Distant', 'en_GB');
const near = voice('Near', 'EN', true);
const jenny = voice('Microsoft Jenny Online (Natural)', 'en-US');
/**
 * Its language merely begins with "en" and must not count as English, though the voice is local
 * and `en_GB` and `EN` do count.
 */
const samanta = voice('Samantha', 'eno', true);

test.each([
  ['the chosen voice, of whatever language', [jenny, anna], 'voice:Anna', anna],
  ['a voice known to be pleasant', [near, jenny], 'voice:gone', jenny],
  ['a voice of the system itself', [anna, distant, near], null, near],
  ['any English voice', [anna, samanta, distant], null, distant],
  ['any voice where none is English', [voice('Amélie', 'fr-FR'), anna], null, anna],
  ['none where there is none', [], null, undefined],
])('%s', (_, voices, chosen, picked) => {
  // Compares by identity.
  expect(pickVoice(voices, chosen)).toBe(picked);
});
