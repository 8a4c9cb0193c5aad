export type SpeechVoice = Pick<SpeechSynthesisVoice, 'name' | 'lang' | 'localService' | 'voiceURI'>;

/** Voices that are good to listen to for an hour, as far as platforms have them. */
const PLEASANT = /samantha|karen|google us english|microsoft (aria|guy|jenny|ryan)/i;

/** The listener's own choice, or the best English voice; any voice where none is English. */
export function pickVoice<T extends SpeechVoice>(voices: T[], voiceURI: string | null): T | undefined {
  const english = voices.filter(({ lang }) => /^en([-_]|$)/i.test(lang));
  const candidates = english.length > 0 ? english : voices;
  return (
    voices.find((voice) => voice.voiceURI === voiceURI) ??
    candidates.find(({ name }) => PLEASANT.test(name)) ??
    candidates.find(({ localService }) => localService) ??
    candidates[0]
  );
}
