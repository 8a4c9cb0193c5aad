import { scrollBehavior } from '../../lib/page/page';
import { isReceived, normalizeSaved, type SavedItem, type SavedRecord } from '../../topics/core/saved-items';
import type { ChatSession, ChatTurn, Filters } from './types';

/** Where in a recalled result the user's search has found something. */
export type RecallFocus = { turnId?: string; resultName?: string } | null;

/** A stored session, or as much of one as a friend's research gives. */
export interface RecalledSession {
  id: string;
  mode: string;
  title?: string;
  turns: ChatTurn[];
  filters?: Filters | null;
}

/** The events that bring stored work back onto the explorer, with what they carry. */
export interface RecallEvents {
  'qv:library-open': { item: SavedItem; focus?: RecallFocus };
  'qv:chat-history-open': { session: ChatSession; focus?: RecallFocus };
  'qv:history-search-open': { session: RecalledSession; focus?: RecallFocus };
  'qv:passage-guide-recall': { ref: string; data: unknown; focus?: RecallFocus };
  'qv:doctrine-trace-open': { doctrine?: string; trace?: unknown; focus?: RecallFocus | string };
  'qv:dr-recall': { session: RecalledSession; focus?: RecallFocus };
}

export function sendRecall<Name extends keyof RecallEvents>(name: Name, detail: RecallEvents[Name]): void {
  window.dispatchEvent(new CustomEvent(name, { detail }));
}

/** Listens to one of these events. Any script may send them, so a listener counts on no member being there. */
export function onRecall<Name extends keyof RecallEvents>(
  name: Name,
  listener: (detail: Partial<RecallEvents[Name]>) => void,
): void {
  window.addEventListener(name, (event) => listener((event as CustomEvent).detail ?? {}));
}

/** Shows on the explorer what a friend has sent, as it came. False for a search of the user's own, which is to be run. */
export function recallReceived(record: SavedRecord): boolean {
  if (!isReceived(record)) return false;
  sendRecall('qv:library-open', { item: normalizeSaved(record) });
  return true;
}

/** Hands a stored result to the Passage Guide, the Doctrine Trace or Deep Research. Other modes have no such event. */
export function sendModeRecall(session: RecalledSession, focus: RecallFocus): void {
  const last = session.turns.at(-1);
  const asked = last?.q ?? '';
  if (session.mode === 'passage')
    sendRecall('qv:passage-guide-recall', { ref: asked, data: last?.a ?? null, focus });
  if (session.mode === 'trace')
    sendRecall('qv:doctrine-trace-open', { doctrine: asked, trace: last?.trace ?? null, focus });
  if (session.mode === 'dr') sendRecall('qv:dr-recall', { session, focus });
}

const FADE_AFTER_MS = 1400;
const HIGHLIGHT_MS = 2600;

export function elementMarked(
  within: ParentNode,
  mark: 'turnId' | 'resultName',
  value: unknown,
): HTMLElement | undefined {
  if (value === undefined || value === null) return undefined;
  const marked = within.querySelectorAll<HTMLElement>('[data-turn-id], [data-result-name]');
  return [...marked].find(({ dataset }) => dataset[mark] === String(value));
}

/** The turn or result that a focus names. */
export function focusedElement(focus: RecallFocus | undefined, within: ParentNode): HTMLElement | undefined {
  return focus?.turnId
    ? elementMarked(within, 'turnId', focus.turnId)
    : elementMarked(within, 'resultName', focus?.resultName);
}

/** Brings an element into view, and gives it these classes for a moment. */
export function highlight(target: Element, ...classes: string[]): void {
  // Of a long answer, the middle would come into view without its question.
  const isLong = target.clientHeight > innerHeight / 2;
  target.scrollIntoView({ block: isLong ? 'start' : 'center', behavior: scrollBehavior() });
  target.classList.add(...classes);
  setTimeout(() => target.classList.remove(...classes, 'exp-recall-fade'), HIGHLIGHT_MS);
}

export function applyRecallFocus(focus: RecallFocus | undefined, within: ParentNode = document): void {
  const target = focusedElement(focus, within);
  if (!target) return;
  target.classList.remove('exp-recall-fade');
  highlight(target, 'exp-recall-hit');
  setTimeout(() => target.classList.add('exp-recall-fade'), FADE_AFTER_MS);
}
