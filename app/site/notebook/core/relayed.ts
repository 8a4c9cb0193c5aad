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
  /** Does the same with what has passages rather than being one: an event, a place, a topic. */
  pushThing(thing: SentThing): void;
}

export interface SentThing {
  name: string;
  /** As one text: "Exodus 12:41; 14:21". */
  passages: string;
  text: string;
  source: string;
  /** Where it opens. */
  link: string;
}

/** What a page in a pane of the split view posts to that view, instead of opening a drawer of its own. */
export type NotebookRelayMessage = { zanNotebook: true } & (
  | { action: 'open' | 'close' | 'toggle' }
  | { action: 'pushRef'; refStr: string; source: string }
  | { action: 'pushWord'; payload: Partial<WordPayload> }
  | { action: 'pushThing'; thing: SentThing }
);

/** Does what a `NotebookRelayMessage` asks, if the notebook can. Whom to listen to is the caller's business. */
export function runRelayed(
  { action, refStr, source, payload, thing }: Record<string, unknown>,
  notebook: Partial<RelayedActions> = {},
): void {
  if (action === 'open' || action === 'close' || action === 'toggle') notebook[action]?.();
  else if (action === 'pushRef') notebook.pushRef?.(asText(refStr), asText(source));
  else if (action === 'pushWord') notebook.pushWord?.(recordIn(payload));
  else if (action === 'pushThing') notebook.pushThing?.(asSent(recordIn(thing)));
}

const asSent = ({ name, passages, text, source, link }: Record<string, unknown>): SentThing => ({
  name: asText(name),
  passages: asText(passages),
  text: asText(text),
  source: asText(source),
  link: asText(link),
});
