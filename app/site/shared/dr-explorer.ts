import { createExplorerMode } from '../research/dr-explorer/mode';

/** The explorer's Deep Research mode. Every question is a session of its own. */
export interface ZanDRExplorer {
  /** True when an answer was shown and stored. A question takes the place of one that is still to be answered. */
  ask(question: string): Promise<boolean>;
  /** False while an answer is awaited. */
  newSession(): boolean;
  /** Empties the answer area; `render` brings the last answer back, or shows that it is still awaited. */
  reset(): true;
  isBusy(): boolean;
  render(): void;
  mountAnswerMode(host?: HTMLElement | null): HTMLElement | null;
}

declare global {
  interface Window {
    ZanDRExplorer?: ZanDRExplorer;
  }
}

window.ZanDRExplorer ??= createExplorerMode();
