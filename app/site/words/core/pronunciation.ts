import { keyed } from 'lit-html/directives/keyed.js';
import { createLoader } from '../../lib/bible/data-file';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

export interface PronunciationOptions {
  /** The class of the page's buttons. */
  className: string;
  /** What the console says before each kind of failure. A kind without a text goes unlogged. */
  logAs: { request: string; playback: string; audio?: string };
}

export interface Pronunciation {
  /** The button that speaks a text; nothing for an empty one. */
  button(text: string): unknown;
  /** What pressing the button does. While a word is heard, any button only stops it. */
  speak(button: HTMLButtonElement, text: string): Promise<void>;
}

const LABELS = { rest: '▶ Hear', loading: '… Loading', speaking: '◼ Stop' };

/** Lets the website's voice say Greek and Hebrew words. A failure only brings the button back to rest. */
export function createPronunciation({ className, logAs }: PronunciationOptions): Pronunciation {
  const clipOf = createLoader(fetchClip);
  let current: { audio: HTMLAudioElement; button: HTMLButtonElement } | undefined;

  /** Stops the word that is heard, and tells whether there was one. */
  function stop(): boolean {
    if (!current || current.audio.paused) return false;
    current.audio.pause();
    current.audio.currentTime = 0;
    show(current.button, 'rest');
    return true;
  }

  function fail(button: HTMLButtonElement, prefix: string | undefined, error: unknown): void {
    if (prefix) console.error(prefix, error);
    show(button, 'rest');
  }

  function play(button: HTMLButtonElement, address: string): void {
    const audio = new Audio(address);
    const start = () => {
      // Another word may have been asked for while this one was on its way.
      stop();
      current = { audio, button };
      show(button, 'speaking');
      audio.play().catch((error) => fail(button, logAs.playback, error));
    };
    audio.addEventListener('canplaythrough', start, { once: true });
    audio.addEventListener('ended', () => show(button, 'rest'));
    audio.addEventListener('error', () => fail(button, logAs.audio, audio.error));
  }

  async function speak(button: HTMLButtonElement, text: string): Promise<void> {
    if (stop()) return;
    show(button, 'loading');
    try {
      play(button, await clipOf(text));
    } catch (error) {
      fail(button, logAs.request, error);
    }
  }

  function button(text: string) {
    if (!text) return nothing;
    const press = (event: Event) => speak(event.currentTarget as HTMLButtonElement, text);
    // The button holds its own state, so another word needs another button.
    return keyed(
      text,
      html`<button type="button" class="hub-btn-small ${className}" title="Hear pronunciation"
        aria-label="Hear pronunciation" @click=${press}>▶ Hear</button>`,
    );
  }

  return { button, speak };
}

async function fetchClip(text: string): Promise<string> {
  const reply = await fetch('/api/tts', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ text }),
  });
  if (!reply.ok) throw new Error((await reply.text()) || String(reply.status));
  return URL.createObjectURL(await reply.blob());
}

function show(button: HTMLButtonElement, look: keyof typeof LABELS): void {
  button.textContent = phrase(LABELS[look]);
  button.disabled = look === 'loading';
  button.classList.toggle('speaking', look === 'speaking');
}
