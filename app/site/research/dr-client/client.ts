/*
 * Keeps two reader choices, whether Deep Research is on and which answer style is wanted, and
 * offers them with the server requests as one client object. A choice is read afresh at each call,
 * from the page's own map first and then from storage. A change is written first, then told to the
 * listeners, then sent out as a window event, so a listener that asks the client back gets the new
 * value.
 */
import { tellAll } from '../../lib/basics/listeners';
import { readText, writeText } from '../../lib/store/storage';
import type { AnswerMode, DR } from '../../shared/dr-client';
import { mountAnswerModes, mountPill } from './controls';
import { requests } from './requests';

const FLAG_KEY = 'qv_dr_mode_v1';
const ANSWER_MODE_KEY = 'qv_dr_answer_mode_v1';

/**
 * Falls back to 'narrative' for null, unknown text or another spelling, so 'Evidence' with a
 * capital also gives 'narrative'.
 */
const asAnswerMode = (mode: unknown): AnswerMode => (mode === 'evidence' ? 'evidence' : 'narrative');

export function createClient(): DR {
  const flagListeners = new Set<(on: boolean) => void>();
  const modeListeners = new Set<(mode: AnswerMode) => void>();
  /** Choices that storage didn't take hold for as long as the page. */
  const unstored = new Map<string, string>();
  const read = (key: string) => unstored.get(key) ?? readText(key);
  // A write that storage takes must also drop the held value, or read would go on returning the
  // older one from the map.
  const write = (key: string, value: string) =>
    writeText(key, value) ? unstored.delete(key) : unstored.set(key, value);
  const markPage = () => document.documentElement.classList.toggle('dr-on', client.isOn());

  const client: DR = {
    ...requests,
    // Just the exact text '1' means on; nothing stored, '0' or 'true' reads as off.
    isOn: () => read(FLAG_KEY) === '1',
    toggle(wanted = !client.isOn()) {
      const on = Boolean(wanted);
      write(FLAG_KEY, on ? '1' : '0');
      // Has to follow the write, because markPage reads the flag back through isOn.
      markPage();
      tellAll(flagListeners, on);
      window.dispatchEvent(new CustomEvent('qv:dr-changed', { detail: { on } }));
    },
    onChange(listener) {
      flagListeners.add(listener);
      return () => flagListeners.delete(listener);
    },
    pill: (host) => (host ? mountPill(client, host) : null),
    getAnswerMode: () => asAnswerMode(read(ANSWER_MODE_KEY)),
    setAnswerMode(wanted) {
      const mode = asAnswerMode(wanted);
      write(ANSWER_MODE_KEY, mode);
      tellAll(modeListeners, mode);
      window.dispatchEvent(new CustomEvent('qv:dr-answer-mode-changed', { detail: { mode } }));
    },
    onAnswerModeChange(listener) {
      modeListeners.add(listener);
      return () => modeListeners.delete(listener);
    },
    answerModeControl: (host) => (host ? mountAnswerModes(client, host) : null),
  };
  // Gives the page its class from the stored choice at once, before anything is toggled.
  markPage();
  return client;
}
