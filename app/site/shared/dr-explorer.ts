import { createExplorerMode } from '../research/dr-explorer/mode';

/** The explorer's Deep Research mode. Every question is a session of its own. */
export interface ZanDRExplorer {
  /** True when an answer was shown and stored. While one is awaited, another question is refused. */
  ask(question: string): Promise<boolean>;
  /** False while an answer is awaited. */
  newSession(): boolean;
  /** Drops what is awaited and empties the answer area; `render` brings the last answer back. */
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
