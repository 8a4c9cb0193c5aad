import { type Answer, startAnswer } from '../../lib/ask/answer';
import { elementById, nothing } from '../../lib/page/page';
import { sameJson } from '../../lib/store/json';
import { textOf } from '../../research/core/text';
import type { ChatSession, ChatTurn } from '../../research/core/types';
import { attempt } from '../frame/attempt';
import { askAnew } from '../frame/command-bar';
import { empty, showIn } from '../frame/elements';
import { explorer } from '../frame/page-names';
import { hideBanner, renderQaTop } from './banner';
import { liveCard, type ShownTurn, storedCard } from './cards';
import { clearPreview } from './preview';

/**
 * The ask that is under way or has failed. While there is one, nothing else is drawn into the answer's place. It goes on
 * while the user looks into another mode.
 */
let live: Answer | undefined;
/** The stored answer that is shown while there is no ask. */
let shown: ShownTurn | undefined;

const isInSight = () => explorer.ExplorerModes.getMode() === 'mode:standard';

/**
 * Asks one question, without any that went before, and keeps the answer as a session of its own. It takes the place of
 * one that is still to be answered.
 */
export function runAskAI(question: string): void {
  if (live?.isStreaming && live.question === question) return;
  const trace = elementById('qvdt-mount').__qvdt;
  if (!trace?.isBusy()) attempt(() => trace?.closePanel());
  // Asked anew, a question keeps its answer until there is a better one.
  if (shown?.q !== question) shown = undefined;
  const answer = startAnswer(question, (changed) => changed === live && follow(changed));
  live = answer;
  attempt(() => window.ChatHistory?.startNew('ai'));
  follow(answer);
}

function showLive(answer: Answer): void {
  const card = liveCard(answer, { newChat, retry: () => runAskAI(answer.question) });
  showIn('qanswer', [card, answer.error && shown ? storedCard(shown) : nothing]);
}

function follow(answer: Answer): void {
  const { question } = answer;
  if (isInSight()) showLive(answer);
  if (answer.isStreaming || answer.error) return;
  shown = { q: question, a: answer.text };
  attempt(() => {
    // Another page may have made another session the current one meanwhile.
    window.ChatHistory?.startNew('ai');
    shown = lastTurn(window.ChatHistory?.saveTurn('ai', { q: question, a: answer.text })) ?? shown;
  });
  // The ask ends only now: the library tells of its change within `saveTurn`, and would have drawn over the card.
  live = undefined;
  if (isInSight()) renderQaTop();
}

/** Shows what Standard AI was last asked, answered or not. */
export function renderConvoShell(): void {
  if (live) showLive(live);
  else renderConvoShellIfIdle();
}

export function renderConvoShellIfIdle(): void {
  if (live || !isInSight()) return;
  if (shown) showIn('qanswer', storedCard(shown, newChat));
  else empty('qanswer');
}

/** Empties all places that the modes share. A return to Standard AI brings its answer back. */
export function clearSharedOutput(): void {
  empty('qanswer');
  hideBanner();
  clearPreview();
}

/** Clears the page of an answer for good, and gives up an ask: its answer will be neither shown nor stored. */
export function clearAnswerArea(): void {
  clearSharedOutput();
  live = undefined;
  shown = undefined;
}

/** Takes the answer away, and leaves what else was found. */
export function clearAnswer(): void {
  live = undefined;
  shown = undefined;
  empty('qanswer');
}

/** Shows the last answer of a session. */
export function showSession(session: ChatSession): void {
  show(lastTurn(session));
}

/** Shows an answer that a friend has sent. It is no session's, so the library's changes leave it standing. */
export function showReceived(turn: ChatTurn | undefined, question: string): void {
  show(turn && { ...asShown(turn), q: turn.q || question });
}

function show(turn: ShownTurn | undefined): void {
  shown = turn;
  renderQaTop();
  renderConvoShellIfIdle();
}

/** The session whose answer is shown, as the library has it now. */
export function shownSession(): ChatSession | undefined {
  return (shown?.session && window.ChatHistory?.getById(shown.session)) || undefined;
}

/** Keeps the answer in step with its session. What else changes in the library brings no other answer here. */
export function syncFromHistory(): void {
  if (!shown?.session) return;
  const before = shown;
  shown = lastTurn(shownSession());
  // Without a change, the card that is being read stays as it is.
  if (!sameJson(shown, before)) renderConvoShellIfIdle();
}

function lastTurn(session: ChatSession | undefined): ShownTurn | undefined {
  const turn = session?.turns.at(-1);
  return turn && { ...asShown(turn), session: session?.id };
}

function asShown({ id, q = '', a }: ChatTurn): ShownTurn {
  return { id, q, a: textOf(a) };
}

function newChat(): void {
  clearAnswerArea();
  attempt(() => window.ChatHistory?.startNew('ai'));
  askAnew();
}
