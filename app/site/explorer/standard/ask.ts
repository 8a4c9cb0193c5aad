import { type Answer, startAnswer } from '../../lib/ask/answer';
import { elementById } from '../../lib/page/page';
import { sameJson } from '../../lib/store/json';
import { textOf } from '../../research/core/text';
import type { ChatTurn } from '../../research/core/types';
import { empty, queryBox, showIn } from '../elements';
import { attempt } from '../modes/attempt';
import { setQuery } from '../modes/command-bar';
import { explorer } from '../page-names';
import { hideBanner, renderQaTop } from './banner';
import { liveCard, type ShownTurn, storedCard } from './cards';
import { clearPreview } from './preview';

/** The ask that is under way or has failed. While there is one, nothing else is drawn into the answer's place. */
let live: Answer | undefined;
/** The stored answer that is shown while there is no ask. */
let shown: ShownTurn | undefined;
/** The stored answer was sent by a friend. It is no session's, so the library's changes leave it standing. */
let isReceived = false;

/** Asks one question, without any that went before, and keeps the answer as a session of its own. */
export function runAskAI(question: string): void {
  if (live?.isStreaming) return;
  attempt(() => elementById('qvdt-mount').__qvdt?.closePanel());
  forgetTurn();
  const answer = startAnswer(question, (changed) => changed === live && follow(question, changed));
  live = answer;
  attempt(() => window.ChatHistory?.startNew('ai'));
  follow(question, answer);
}

function follow(question: string, answer: Answer): void {
  showIn('qanswer', liveCard(question, answer, { newChat, retry: () => runAskAI(question) }));
  if (answer.isStreaming || answer.error) return;
  shown = { id: undefined, q: question, a: answer.text };
  attempt(() => {
    // Another page may have made another session the current one meanwhile.
    window.ChatHistory?.startNew('ai');
    window.ChatHistory?.saveTurn('ai', { q: question, a: answer.text });
  });
  // The ask ends only now: the library tells of its change within `saveTurn`, and would have drawn over the card.
  live = undefined;
  renderQaTop();
}

export function renderConvoShellIfIdle(): void {
  if (live || explorer.ExplorerModes.getMode() !== 'mode:standard') return;
  if (shown) showIn('qanswer', storedCard(shown, newChat));
  else empty('qanswer');
}

/** Empties all places that the modes share, and gives up an ask: its answer will be neither shown nor stored. */
export function clearSharedOutput(): void {
  live = undefined;
  isReceived = false;
  empty('qanswer');
  hideBanner();
  clearPreview();
}

/** Clears the page of an answer for good: a return to Standard AI brings nothing back. */
export function clearAnswerArea(): void {
  clearSharedOutput();
  forgetTurn();
}

function forgetTurn(): void {
  shown = undefined;
  isReceived = false;
}

export function showStoredTurn(turn: ChatTurn | undefined, { received = false, question = '' } = {}): void {
  shown = asShown(turn);
  if (shown) shown.q ||= question;
  isReceived = received;
  renderQaTop();
  renderConvoShellIfIdle();
}

/** Keeps the answer in step with the library's current session. */
export function syncFromHistory(): void {
  if (isReceived) return;
  const before = shown;
  shown = asShown(window.ChatHistory?.getCurrent('ai')?.turns.at(-1));
  // Without a change, the card that is being read stays as it is.
  if (!sameJson(shown, before)) renderConvoShellIfIdle();
}

function asShown(turn: ChatTurn | undefined): ShownTurn | undefined {
  return turn && { id: turn.id, q: turn.q ?? '', a: textOf(turn.a) };
}

function newChat(): void {
  clearAnswerArea();
  attempt(() => window.ChatHistory?.startNew('ai'));
  setQuery('');
  queryBox().focus();
}
