import { asText } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import type { WordPayload } from './types';

/** What one page may ask of the notebook on another. */
export interface RelayedActions {
  /** Opens the drawer with the list of notes, or closes it. */
  toggle(): void;
  /** Opens the drawer as it was left. */
  open(): void;
  close(): void;
  /** Opens the drawer, and attaches a passage to the current note. */
  pushRef(ref: string, source?: string): void;
  pushWord(word: Partial<WordPayload>): void;
}

/** What a page in a pane of the split view posts to that view, instead of opening a drawer of its own. */
export type NotebookRelayMessage = { zanNotebook: true } & (
  | { action: 'open' | 'close' | 'toggle' }
  | { action: 'pushRef'; refStr: string; source: string }
  | { action: 'pushWord'; payload: Partial<WordPayload> }
);

/** Does what a `NotebookRelayMessage` asks, if the notebook can. Whom to listen to is the caller's business. */
export function runRelayed(
  { action, refStr, source, payload }: Record<string, unknown>,
  notebook: Partial<RelayedActions> = {},
): void {
  if (action === 'open' || action === 'close' || action === 'toggle') notebook[action]?.();
  else if (action === 'pushRef') notebook.pushRef?.(asText(refStr), asText(source));
  else if (action === 'pushWord') notebook.pushWord?.(recordIn(payload));
}
