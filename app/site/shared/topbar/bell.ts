/*
 * Shows a bell with the number of unread notifications and, once pressed, their list. The bar's
 * draw decides whether the bell is wanted: start then opens a watch that counts at once, every
 * minute and on each change, and stop ends it and empties everything. The count, the list and the
 * marking flag are shared by all the functions in createBell, which change them and then call show
 * to render the button and the menu from them.
 */
import { relativeTime } from '../../lib/basics/dates';
import { badgeCount } from '../../lib/basics/wording';
import { safeLink } from '../../lib/links/safe-link';
import { loadScript } from '../../lib/page/load-script';
import { addStyle, html, nothing, render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { redraw } from '../../lib/ui/overlays/layers';
import css from '../../lib/ui/overlays/notifications.css';
import { createPopover } from '../../lib/ui/overlays/popover';
import type { Notification } from '../notifications/queue';
import { text } from './texts';

const POLL_MS = 60_000;

/** The unread notifications of a signed-in user, on a page where the account has no bell of its own. */
export function createBell(cluster: HTMLElement): { draw(): void } {
  const element = document.createElement('div');
  element.className = 'hub-notif-wrap';
  element.hidden = true;
  const menu = createPopover({
    className: 'hub-notif-menu',
    role: 'menu',
    align: 'end',
    inPlace: true,
    closesOnMove: true,
  });
  // The poll sets only the count, while opening the menu fetches the list. The two meet in
  // showList.
  let count = 0;
  let list: Notification[] | 'loading' | 'error' = [];
  let isMarking = false;
  /** Lasts as long as the bell is wanted, and takes the poll with it. */
  let watch: AbortController | undefined;

  function draw(): void {
    // An element with this id is the account's own bell. Where it turns up later, the next draw
    // takes this one out and stops its poll.
    const isOurs = !document.getElementById('qvNotif');
    if (!isOurs) element.remove();
    else if (!element.isConnected) {
      addStyle('hub-notif-style', css);
      // Without a theme button the query gives null, and insertBefore then appends at the end.
      cluster.insertBefore(element, cluster.querySelector(':scope > #btnTheme'));
    }
    if (isOurs && window.CloudAccount?.isSignedIn()) start();
    else stop();
    show();
  }

  async function start(): Promise<void> {
    // The bar is drawn many times in its first seconds, so a running watch must be left as it is.
    // It is set before the first await, or a second draw during the loading would start a second
    // poll.
    if (watch) return;
    watch = new AbortController();
    // Each run keeps its own signal: after a sign-out and a new sign-in, `watch` is already
    // another one.
    const { signal } = watch;
    if (!window.QvNotifications) await loadScript('/shared/notifications.js', { id: 'qv-notifications-js' });
    const notifications = window.QvNotifications;
    if (!notifications || signal.aborted) return;
    const recount = async () => {
      // A failed request keeps the number that was there.
      const unread = await notifications.unreadCount().catch(() => count);
      // An answer that comes after stop would otherwise bring back a count that has just been
      // cleared.
      if (signal.aborted) return;
      count = unread;
      show();
    };
    const poll = setInterval(recount, POLL_MS);
    signal.addEventListener('abort', () => clearInterval(poll));
    // What onChange returns is called on abort, so the subscription ends together with the poll.
    signal.addEventListener('abort', notifications.onChange(recount));
    element.hidden = false;
    recount();
  }

  function stop(): void {
    // Also runs at each draw for a signed-out user, when there may be no watch to abort.
    watch?.abort();
    watch = undefined;
    menu.close();
    element.hidden = true;
    [count, list] = [0, []];
  }

  async function toggle(event: Event): Promise<void> {
    event.stopPropagation();
    if (menu.isOpen()) return menu.close();
    showList('loading');
    menu.open(event.currentTarget as Element);
    // Compared by identity after the wait: if the user has signed out meanwhile, even if someone
    // is signed in again, the list belongs to an earlier watch and is dropped.
    const asked = watch;
    const answer = await window.QvNotifications?.list().catch(() => 'error' as const);
    if (asked !== watch) return;
    // Of five notifications with two already read, three are shown, and the badge says 3 as well.
    showList(answer === 'error' ? answer : (answer ?? []).filter(({ read_at }) => !read_at));
  }

  function read(notification: Notification): void {
    window.QvNotifications?.markRead(notification.id).catch(() => {});
    // The link must still be there, and the same, when the browser follows it.
    setTimeout(() => Array.isArray(list) && showList(list.filter((other) => other !== notification)));
  }

  async function markAll(event: Event): Promise<void> {
    event.stopPropagation();
    isMarking = true;
    show();
    try {
      await window.QvNotifications?.markAllRead();
      showList([]);
      menu.close();
    } catch {
      // They stay unread, and the button can be pressed again.
    }
    isMarking = false;
    show();
  }

  function showList(shown: typeof list): void {
    list = shown;
    // "loading" and "error" say nothing about the number, so the badge keeps its last count.
    if (Array.isArray(list)) count = list.length;
    show();
  }

  function show(): void {
    menu.element.ariaLabel = text('notif.bell');
    redraw(
      html`<div class="hub-notif-hd">
          <strong>${text('notif.title')}</strong>
          <button type="button" class="hub-notif-markall hub-btn-text" ?disabled=${isMarking}
            @click=${markAll}>${text('notif.markAll')}</button>
        </div>
        <div class="hub-notif-list">${listView(list, read)}</div>`,
      menu.element,
    );
    render(html`${buttonView(count, toggle)}${menu.element}`, element);
    // Comes last, as the new contents may have changed the menu's size.
    menu.place();
  }

  return { draw };
}

function buttonView(count: number, toggle: (event: Event) => void) {
  const label = text('notif.bell');
  return html`<button type="button" class="hub-icon-btn hub-notif-btn" title=${label} aria-label=${label}
    aria-haspopup="menu" aria-expanded="false" @click=${toggle}>
    ${icon(icons.bell)}
    <span class="hub-notif-badge hub-count corner" ?hidden=${count <= 0}>${badgeCount(count)}</span>
  </button>`;
}

function listView(list: Notification[] | 'loading' | 'error', read: (notification: Notification) => void) {
  if (!Array.isArray(list) || list.length === 0) {
    // Gives the text for "loading" or "error", or the one for "empty" when the list has no
    // entries.
    return html`<p class="hub-notif-empty">${text(`notif.${Array.isArray(list) ? 'empty' : list}`)}</p>`;
  }
  return list.map((notification) => {
    const { id, title, body, url, created_at } = notification;
    const link = safeLink(url);
    const choose = (event: Event) => {
      // "#" would take the reader's place out of its address.
      if (!link) event.preventDefault();
      read(notification);
    };
    return html`<a class="hub-notif-item" role="menuitem" href=${link ?? '#'} data-id=${id} @click=${choose}>
      <span class="hub-notif-item-t">${title}</span>
      ${body ? html`<span class="hub-notif-item-b">${body}</span>` : nothing}
      <span class="hub-notif-item-time">${relativeTime(created_at)}</span>
    </a>`;
  });
}
