/*
 * Turns the bell's state into markup: a button with a count badge, and a dropdown with a heading,
 * a clear button and the notices or one line of text. Nothing is kept here. The state comes in
 * with each drawing, and clicks go out through the actions, whose owner changes the state and
 * draws both again.
 */
import { relativeTime } from '../../../lib/basics/dates';
import { badgeCount } from '../../../lib/basics/wording';
import { safeLink } from '../../../lib/links/safe-link';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';

/** The service writes these: of what a friend shares, `tell_recipient` in backend/sql/. */
export interface Notice {
  id: string;
  title: string | null;
  body: string | null;
  link: string | null;
  created_at: string;
  /** What it tells of, where that is a friend's gift. */
  share_id: string | null;
}

export interface BellState {
  /**
   * Can differ from the list's length: 150 may be unread while at most 20 are listed.
   */
  unread: number;
  list: Notice[] | 'loading' | 'failed';
  /**
   * True while the clearing request runs; it disables the button, so a second press can't send
   * another.
   */
  isClearing: boolean;
}

export interface BellActions {
  press(event: Event): void;
  /**
   * Needs the very object out of the list, since the bell takes it out by identity, not by id.
   */
  follow(notice: Notice, event: Event): void;
  clearAll(): void;
}

export function bellView({ unread }: BellState, { press }: BellActions) {
  return html`<button type="button" id="qvNotifBtn" class="qv-notif-btn hub-icon-btn" aria-label="Notifications"
    aria-haspopup="dialog" aria-describedby="qvNotifBadge" @click=${press}>${icon(icons.bell)}
    <span id="qvNotifBadge" class="qv-notif-badge hub-count corner" ?hidden=${unread === 0}
      >${badgeCount(unread)}</span>
  </button>`;
}

export function dropdownView({ list, isClearing }: BellState, { follow, clearAll }: BellActions) {
  // Both words become an empty list, so "Clear all" stays disabled while loading and after a
  // failure.
  const notices = Array.isArray(list) ? list : [];
  const line = list === 'loading' ? 'Loading…' : list === 'failed' ? 'Error loading.' : 'All caught up.';
  return html`<div class="qv-notif-hd hub-notif-hd">
      <strong>Notifications</strong>
      <button type="button" id="qvNotifMarkAll" class="qv-notif-mark hub-btn-text"
        ?disabled=${isClearing || notices.length === 0} @click=${clearAll}
        >${isClearing ? 'Clearing…' : 'Clear all'}</button>
    </div>
    <div id="qvNotifListInner" class="qv-notif-list">
      ${
        notices.length > 0
          ? notices.map((notice) => noticeView(notice, follow))
          : html`<p class="qv-notif-empty hub-notif-empty" role="status">${phrase(line)}</p>`
      }
    </div>`;
}

function noticeView(notice: Notice, follow: BellActions['follow']) {
  const { id, title, body, link, created_at } = notice;
  // A missing or refused link becomes "#"; `follow` makes the same check and then stops the
  // browser from going there.
  return html`<a class="qv-notif-item hub-notif-item unread" href=${safeLink(link) ?? '#'} data-id=${id}
    @click=${(event: Event) => follow(notice, event)}>
    <span class="qv-notif-item-t hub-notif-item-t">${title}</span>
    ${body ? html`<span class="qv-notif-item-b hub-notif-item-b">${body}</span>` : nothing}
    <time class="qv-notif-item-time hub-notif-item-time" datetime=${created_at}>${relativeTime(created_at)}</time>
  </a>`;
}
