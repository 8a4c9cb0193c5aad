/*
 * Draws the account's button and its menu from the account and the widget's state. Nothing is kept
 * between calls, so a change shows once the caller renders again. Both views take their words on
 * saving from labelOf, which says "syncing" in place of "synced" while work left behind has yet to
 * go. The button lets news from another device replace those words, whereas the menu adds it as a
 * line of its own. Presses go back to the caller through the actions it hands in.
 */
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';
import type { Account } from '../auth';
import { STRANGER } from '../core/failures';
import { isAnyLeftBehind } from '../left-behind';
import { isAdmin } from '../profile';
import { hasStranger } from '../service/proof';
import type { Sync } from '../sync/state';
import { titleOf } from '../tools';
import { accountHref } from '../website';
import { type StatusLabel, statusLabel } from './status-label';

export interface WidgetState {
  /** Until it is known who is signed in, and while a sign-out is under way. */
  busy: 'starting' | 'signingOut' | undefined;
}

export interface WidgetActions {
  press(event: Event): void;
  recover(): void;
  signOut(): void;
}

export function buttonView(account: Account, { busy }: WidgetState, { press }: WidgetActions) {
  // Either value of busy disables the button, so it can't be pressed while the sign-in is read or
  // a sign-out runs.
  return html`<button type="button" id="acctBtn" class="acct-btn" aria-haspopup="dialog" ?disabled=${busy}
    @click=${press}>${face(account, busy)}</button>`;
}

function face(account: Account, busy: WidgetState['busy']) {
  if (busy === 'starting')
    return html`<span class="acct-avatar" role="img" aria-label="Account">&nbsp;</span>`;
  // The session can still be there during a sign-out, so busy is tested too; without that the
  // avatar would hide "Signing out…".
  if (account.session && !busy) return avatar(account);
  return html`<span class="acct-icon hub-icon-btn">${icon(icons.user)}</span>
    <span class="acct-label">${phrase(busy ? 'Signing out…' : 'Sign In')}</span>`;
}

function avatar({ session, sync, unsent }: Account) {
  const own = labelOf(sync);
  // This device's own errors and offline state come first. The state is read from sync and not
  // from own, so the warning also replaces a "Syncing…" that labelOf made out of "synced".
  const isBehind = sync.status.state === 'synced' && unsent.elsewhere.length > 0;
  const { look, label } = isBehind ? { look: 'error', label: 'Newer work waits on another device' } : own;
  return html`<span class="acct-avatar" role="img" aria-label="Account. ${label}">
    ${initial(session?.user.email)}<span class="acct-heartbeat hub-dot ${look}"></span>
  </span>`;
}

/** "All changes saved" is said of the whole device, and not while another window's work has yet to go. */
function labelOf(sync: Sync): StatusLabel {
  const { status } = sync;
  const isUnderWay = status.state === 'synced' && isAnyLeftBehind(sync);
  // The status is copied because other code reads the same object and must still find "synced"
  // there. The time of the last save disappears with it, as the "syncing" label has no detail.
  return statusLabel(isUnderWay ? { ...status, state: 'syncing' } : status);
}

function initial(email = ''): string {
  // Spreading splits the text by whole code points, so a first character made of two UTF-16 units
  // isn't cut in half. A missing or empty address gives "?".
  return [...email][0]?.toUpperCase() ?? '?';
}

/** The menu of a signed-in user. Links to sections that this edition doesn't have are hidden by the page's guard. */
export function menuView(account: Account, { recover, signOut }: WidgetActions) {
  const { session, mailbox, sync, unsent } = account;
  const { look, label, detail } = labelOf(sync);
  const link = (id: string, icon: string, name: string, href: string, title?: string) =>
    html`<a id=${id} class="acct-admin-link hub-menu-item" href=${href} title=${title ?? nothing}>
      <span class="acct-link-icon hub-menu-sign" aria-hidden="true">${icon}</span> ${phrase(name)}
    </a>`;
  // The banner, the list of failed tools and the closing tip go by sync.status itself, not by
  // labelOf. In the state "error" the tip is left out, since the promise that notes save
  // automatically would contradict the lines above it.
  return html`
    <div class="acct-email">${session?.user.email}</div>
    ${sync.status.permanentFailure ? failureBanner(recover) : nothing}
    <div id="acctStatus" class="acct-status ${look}">
      <span class="acct-dot hub-dot"></span> <span>${phrase(label)}</span> ${detail ? html`<small>${phrase(detail)}</small>` : nothing}
    </div>
    ${hasStranger() ? html`<p class="hub-message hub-danger">${phrase(STRANGER)}</p>` : nothing}
    ${sync.status.state === 'error' ? toolsLine('Not saved to your account:', [...sync.failed.keys()]) : nothing}
    ${toolsLine('Newer work waits on another device, which couldn’t send it:', unsent.elsewhere)}
    ${link('acctProfileLink', '○', 'Profile', accountHref('/account/'))}
    ${link('acctFriendsLink', '👥', 'Friends', '/friends/')}
    ${mailbox ? link('acctMailLink', '✉', 'Mail', accountHref('/mail/'), mailbox.address) : nothing}
    ${isAdmin(account) ? link('acctAdminLink', '⚙', 'Admin console', '/admin/') : nothing}
    <button type="button" id="acctRecoveryMenuBtn" class="hub-menu-item" @click=${recover}>🛡 Data recovery</button>
    <button type="button" id="acctSignOutBtn" class="hub-menu-item" @click=${signOut}>Sign Out</button>
    ${sync.status.state === 'error' ? nothing : html`<p class="acct-tip">Your notes save automatically as you work.</p>`}`;
}

function toolsLine(text: string, tools: string[]) {
  // An empty list draws nothing, so callers can pass their lists unchecked.
  if (tools.length === 0) return nothing;
  return html`<p class="hub-message hub-warn">${phrase(text)} ${tools.map((tool) => phrase(titleOf(tool))).join(', ')}.</p>`;
}

function failureBanner(recover: () => void) {
  return html`<div class="acct-failure hub-message hub-danger">
    <span>⚠ Sync failed</span>
    <button type="button" id="acctRecoveryBtn" class="hub-btn-text" @click=${recover}>View recovery</button>
  </div>`;
}
