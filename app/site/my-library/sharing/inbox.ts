/*
 * Lists the shares that wait for the user and lets them import or dismiss each one. Opening the
 * dialog shows a loading state, fetches the list and draws it, and the badge count follows from
 * the same answer. Importing first looks for a hindrance, then stores the item, and takes the
 * share out of the inbox last. The list and the badge each count their requests, so that a slow
 * answer can't replace a newer one.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { monthDayAndYear } from '../../lib/basics/dates';
import { asTime } from '../../lib/basics/values';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import { redraw } from '../../lib/ui/overlays/layers';
import { toastFailure } from '../../lib/ui/overlays/notice';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { typedDirection, typedView } from '../../lib/writing/turning';
import type { InboxItem } from '../../shared/friends/types';
import type { Import } from '../core/keep-note';
import { originOf, titleOf } from '../core/received';
import { hindranceTo } from '../core/taken-back';
import { badgeView } from '../shelf/kinds';
import { isSignedIn, toast } from '../shelf/shelf';
import { avatarView } from './avatar';
import { importShare } from './import-share';

export interface Inbox {
  open(): void;
  /** How many shares were waiting when it last asked. */
  waiting(): number;
  loadBadge(): void;
}

const mark = '📭';
const EMPTY = emptyState("When a friend shares items with you, they'll appear here.", {
  mark,
  title: 'Inbox empty',
});
const DONE = emptyState('No more shared items.', { mark, title: 'All caught up!' });

/** What became of a share that the user has now. */
const TOLD: Record<Exclude<Import, 'failed'>, (title: string) => string> = {
  kept: () => phrase('Item imported to your library.'),
  known: (title) => phrase`${title} is already in your library.`,
  renewed: (title) => phrase`${title} was already in your library. What is new was added to it.`,
};

export function createInbox({ onCount, onImport }: Record<'onCount' | 'onImport', () => void>): Inbox {
  const dialog = createDialog({ id: 'mlInboxDlg', label: 'Shared with Me' });
  // Ids of shares with an action under way. Import and Dismiss of one row look at the same id, so
  // they can't run together, while other rows stay usable.
  const busy = new Set<string>();
  let shares: InboxItem[] = [];
  /** What stands in the inbox while it lists no share. */
  let placeholder: unknown;
  let waiting = 0;
  // The number of the latest request of either kind. A request remembers its own: if the dialog is
  // opened twice, the first holds 1 while the list stands at 2, and its answer is dropped.
  const asked = { list: 0, badge: 0 };

  function draw(): void {
    const rows = html`<ul class="hub-list">${repeat(shares, ({ id }) => id, rowView)}</ul>`;
    const body = html`<div id="mlInboxBody">${shares.length > 0 ? rows : placeholder}</div>`;
    const parts = { title: 'Shared with Me', body, boxClass: 'ml-inbox', foot: [{ label: 'Close' }] };
    redraw(dialogBox(parts, dialog.close), dialog.element);
  }

  function show(list: InboxItem[], otherwise: unknown): void {
    [shares, placeholder] = [list, otherwise];
    draw();
  }

  async function open(): Promise<void> {
    const mine = ++asked.list;
    show([], window.QvFriends ? loadingState() : emptyState('Not available.'));
    dialog.open();
    if (!window.QvFriends) return;
    const list = await waitingShares();
    if (mine !== asked.list) return;
    // An empty list and a failed request differ here: [] shows the empty inbox, undefined the
    // failure with a retry, which also leaves the badge as it was.
    show(list ?? [], list ? EMPTY : failedState('Could not load inbox.', { retry: open }));
    if (list) setBadge(list.length);
  }

  function setBadge(count: number): void {
    // Makes badge requests still under way outdated, so that their older count can't overwrite
    // this one.
    asked.badge++;
    waiting = count;
    onCount();
  }

  async function loadBadge(): Promise<void> {
    if (!isSignedIn()) return setBadge(0);
    const mine = ++asked.badge;
    const list = await waitingShares();
    // A failed request keeps the last known count instead of showing zero.
    if (list && mine === asked.badge) setBadge(list.length);
  }

  function unlist({ id }: InboxItem): void {
    const rest = shares.filter((share) => share.id !== id);
    // The list may have been replaced while the action ran; if the share is no longer in it,
    // nothing is redrawn.
    if (rest.length < shares.length) show(rest, DONE);
    void loadBadge();
  }

  /** Takes a share out of the inbox; tells whether that worked. */
  async function takeOut(share: InboxItem): Promise<boolean> {
    // A rejected call, a missing service and an answer with an error all count as not taken out,
    // and the row stays.
    const response = await window.QvFriends?.markImported(share.id).catch(() => undefined);
    if (!response || response.error) return false;
    unlist(share);
    return true;
  }

  async function takeIn(share: InboxItem): Promise<void> {
    const hindrance = await hindranceTo(share);
    // A share that was taken back leaves the list at once; with any other hindrance the row stays,
    // so the user can try again.
    if (hindrance?.isTakenBack) unlist(share);
    if (hindrance) return toastFailure(hindrance.words);
    const became = await importShare(share);
    onImport();
    if (became === 'failed') return toastFailure('Import failed.');
    // The share leaves the inbox after the item is stored, never before, so a failure between the
    // two loses nothing. The message then says both that the item is in the library and that the
    // inbox still lists it.
    if (await takeOut(share)) toast(TOLD[became](titleOf(share)));
    else toastFailure(`${TOLD[became](titleOf(share))} ${phrase('The inbox still lists it.')}`);
  }

  function rowView(share: InboxItem) {
    const { sender_name: sender, message } = share;
    const time = asTime(share.created_at);
    const { kind, source } = originOf(share);
    const once = (action: (share: InboxItem) => Promise<unknown>) => async () => {
      if (busy.has(share.id)) return;
      busy.add(share.id);
      await action(share);
      busy.delete(share.id);
    };
    return html`<li class="ml-share">
      <div class="hub-row">
        ${avatarView(sender)}<span class="hub-row-main">${sender}</span>
        ${time ? html`<time>${monthDayAndYear(time)}</time>` : nothing}
      </div>
      <p class="hub-row compact">
        ${badgeView(kind, share.doc_snapshot)}
        ${source ? html`<small class="hub-row-main hub-excerpt">${phrase(source)}</small>` : nothing}
      </p>
      <p><strong class="hub-excerpt">${titleOf(share)}</strong>${message ? html`<em class="hub-typed" dir=${typedDirection(message)}>${typedView(message)}</em>` : nothing}</p>
      <div class="hub-actions">
        <button type="button" class="hub-btn-primary" @click=${once(takeIn)}>Import</button>
        <button type="button" @click=${once(takeOut)}>Dismiss</button>
      </div>
    </li>`;
  }

  return { open, loadBadge, waiting: () => waiting };
}

/** The shares in the inbox; nothing where they couldn't be had. */
async function waitingShares(): Promise<InboxItem[] | undefined> {
  return window.QvFriends?.getInbox({ mayFail: true }).catch(() => undefined);
}
