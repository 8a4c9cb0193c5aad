import { html, nothing, render } from '../../lib/page/page';
import { emptyState } from '../../lib/ui/states';
import { formatTime } from './records';
import type { CostudyChatRecord, CostudyParticipant } from './types';

export function drawPresence(list: HTMLElement, present: CostudyParticipant[], ownId: string | null): void {
  const row = ({ userId, name, color, currentVerse }: CostudyParticipant) =>
    html`<li class="cs-person">
      ${personView(name, color, userId, ownId)}${currentVerse ? html`<small>${currentVerse}</small>` : nothing}
    </li>`;
  render(
    present.length > 0 ? present.map(row) : html`<li class="hub-hint">Waiting for others to join…</li>`,
    list,
  );
}

export function drawThread(box: HTMLElement, thread: CostudyChatRecord[], ownId: string | null): void {
  const message = ({ text, name, color, fromUserId, ts }: CostudyChatRecord) =>
    html`<div class="cs-message ${fromUserId ? '' : 'cs-announcement'}">
      <div class="cs-person">${personView(name, color, fromUserId, ownId)}<small>${formatTime(ts)}</small></div>
      <p class="hub-typed">${text}</p>
    </div>`;
  render(thread.length > 0 ? thread.map(message) : emptyState('No messages yet. Say hello!'), box);
  box.scrollTop = box.scrollHeight;
}

function personView(name: string, color: string, userId: string | null, ownId: string | null) {
  return html`<span class="hub-dot" style="--tone: ${color}"></span>
    <span class="cs-name hub-one-line">${userId && userId === ownId ? `${name} (you)` : name}</span>`;
}
