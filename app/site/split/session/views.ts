/*
 * Draws the two lists of a session, who is present and what was said, into elements that the
 * caller owns. Both functions keep nothing between calls: they take the whole list each time and
 * leave it to `render` to update the element. They share `personView`, which marks the user's own
 * entries. A wish to send again goes back to the caller with the message's id.
 */
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { formatTime } from './records';
import type { CostudyChatRecord, CostudyParticipant } from './types';

/**
 * In pixels. With a scrollHeight of 1000, a view of 400 and a scrollTop of 570, 30 are left below,
 * so the thread still counts as read to its end.
 */
const NEAR_END = 40;

/** Who is alone waits for others, or has come by a wrong code. */
export function drawPresence(
  list: HTMLElement,
  present: CostudyParticipant[],
  ownId: string | null,
  isCodeKnown: boolean,
): void {
  const row = ({ userId, name, color, currentVerse }: CostudyParticipant) =>
    html`<li class="cs-person">
      ${personView(name, color, userId, ownId)}${currentVerse ? html`<small>${currentVerse}</small>` : nothing}
    </li>`;
  const alone = isCodeKnown
    ? 'Waiting for others to join…'
    : 'Nobody else is here now. If you expected somebody, check the code.';
  render(
    html`${present.map(row)}${present.length > 1 ? nothing : html`<li class="hub-hint">${phrase(alone)}</li>`}`,
    list,
  );
}

export function drawThread(
  box: HTMLElement,
  thread: CostudyChatRecord[],
  ownId: string | null,
  sayAgain: (id: string) => void,
): void {
  const unsent = (id: string) => html`<p class="cs-unsent" role="status">Not sent.
    <button type="button" class="hub-btn-text" @click=${() => sayAgain(id)}>Send again</button></p>`;
  const message = ({ id, state, text, name, color, fromUserId, ts }: CostudyChatRecord) =>
    html`<div class="cs-message ${fromUserId ? '' : 'cs-announcement'}">
      <div class="cs-person">${personView(name, color, fromUserId, ownId)}<small>${formatTime(ts)}</small></div>
      <p class="hub-typed" dir=${typedDirection(text)}>${typedView(text)}</p>
      ${id && state === 'unsent' ? unsent(id) : nothing}
    </div>`;
  // Whoever reads what was said before stays there, until they speak themselves.
  const isAtEnd = box.scrollHeight - box.scrollTop - box.clientHeight < NEAR_END;
  // The position had to be measured before this, as new lines raise scrollHeight.
  render(thread.length > 0 ? thread.map(message) : emptyState('No messages yet. Say hello!'), box);
  if (isAtEnd || thread.at(-1)?.state === 'sending') box.scrollTop = box.scrollHeight;
}

/**
 * An announcement has no userId. The first condition keeps it from matching an ownId that is null
 * as well, and so from being marked “(you)”.
 */
function personView(name: string, color: string, userId: string | null, ownId: string | null) {
  return html`<span class="hub-dot" style="--tone: ${color}"></span>
    <span class="cs-name hub-one-line">${userId && userId === ownId ? phrase`${name} (you)` : name}</span>`;
}
