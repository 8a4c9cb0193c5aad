import { createClient } from '../research/dr-client/client';
import type { requests } from '../research/dr-client/requests';

export type AnswerMode = 'narrative' | 'evidence';

type Requests = typeof requests;

/** The way to the website's research services, and the user's two choices about them. */
export interface DR extends Requests {
  isOn(): boolean;
  /** Flips the flag unless told how. Listeners and `qv:dr-changed` follow also when it stays as it was. */
  toggle(on?: boolean): void;
  onChange(listener: (on: boolean) => void): () => void;
  /** Adds a button that switches the flag. */
  pill(host?: Element | null): HTMLButtonElement | null;
  getAnswerMode(): AnswerMode;
  setAnswerMode(mode: string): void;
  onAnswerModeChange(listener: (mode: AnswerMode) => void): () => void;
  /** Adds the choice between Narrative and Evidence, unless the host has it. */
  answerModeControl(host?: Element | null): HTMLElement | null;
}

declare global {
  interface Window {
    DR?: DR;
  }
}

window.DR = createClient();
