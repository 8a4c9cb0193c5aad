/*
 * Builds the content of the session bar as a template, from the session, the user's role and the
 * people present, all read anew at each call. Nothing is kept between calls, so whoever shows the
 * bar has to call `barView` again after a change. The code part goes to the facilitator alone,
 * while the people present and the panel buttons are there for everyone. Clicks are handed on to
 * the panel and the dialogs found on `window`, or to `leaveStudy`.
 */
import { badgeCount, initialsOf } from '../../lib/basics/wording';
import { copyAndTell } from '../../lib/export/clipboard';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { QvCollab } from '../../shared/collab';
import { leaveStudy } from '../core/begin-and-leave';
import { hasExpired, spacedCode } from '../core/code';
import type { PresencePayload } from '../core/events';
import { placeLabel } from '../core/places';
import type { CollabSession } from '../core/rows';

const MOST_CHIPS = 5;

type BarParts = Pick<QvCollab, 'session' | 'isFacilitator' | 'presenceList'>;

/** `unread` is how much the study panel holds that the user hasn't seen; `isCut` says that the others are out of reach. */
export function barView(collab: BarParts, unread: number, isCut: boolean) {
  const session = collab.session();
  // Without a session the bar has no content, though its element may still be in the page.
  if (!session) return nothing;
  // The role decides on the code part and on the wording of the last button, but not on its
  // action: `leaveStudy` is called either way.
  const leads = collab.isFacilitator();
  // Looked up while drawing, unlike the dialogs in `codeView`, which are looked up at the click.
  // Where there is no panel, the `?.` makes a click do nothing.
  const panel = window.QvCollabPanel;
  return html`
    <span class="qv-collab-pulse" aria-hidden="true"></span>
    <strong class="qv-collab-title">${session.title}</strong>
    ${isCut ? html`<span role="status" title="What you write is kept, and goes to the others later">Reconnecting…</span>` : nothing}
    ${leads ? codeView(session) : nothing}
    <span class="qv-collab-presence">${chips(collab.presenceList())}</span>
    <button type="button" data-collab="panel" title="Open study panel" aria-label="Open collab panel"
      @click=${() => panel?.toggle()}>${icon(icons.message)}<span>Study Panel</span>
      ${unread > 0 ? html`<b class="hub-count" title="New in the study panel">${badgeCount(unread)}</b>` : nothing}</button>
    <button type="button" data-collab="fullmirror" title="Open Full Page co-edit" aria-label="Full Page"
      @click=${() => panel?.openFullMirror()}>⤢ <span>Full Page</span></button>
    <button type="button" data-collab="splitscreen" title="Split screen — doc + tool" aria-label="Split Screen"
      @click=${() => panel?.openSplitScreen()}>❖ <span>Split</span></button>
    <button type="button" class="qv-collab-leave" data-collab="leave" title=${leads ? 'End session' : 'Leave session'}
      @click=${leaveStudy}>${phrase(leads ? 'End' : 'Leave')}</button>`;
}

function codeView(session: CollabSession) {
  const { invite_code: code } = session;
  // The spaced form is for reading and for the messages; `copyAndTell` gets the plain `code` to
  // copy.
  const spaced = spacedCode(code);
  // Judged at the time of drawing, so an expired code gives way to the button for a new one with
  // the next draw.
  if (hasExpired(session)) {
    return html`<span class="qv-collab-code-block">
      <button type="button" data-collab="invite" title="The session’s code has expired"
        @click=${() => window.QvCollabModals?.showInvite()}>New code…</button>
    </span>`;
  }
  return html`<span class="qv-collab-code-block" title="Session code — share this with collaborators">
    <small>CODE</small>
    <button type="button" data-collab="invite" title="Show the code large, or renew it"
      @click=${() => window.QvCollabModals?.showInvite()}><b>${spaced}</b></button>
    <button type="button" data-collab="copy-code" title="Copy code" aria-label="Copy invite code"
      @click=${() => copyAndTell(code, phrase`Code copied: ${spaced}`, phrase`Code: ${code}`)}>${icon(icons.copy)}</button>
  </span>`;
}

function chips(present: PresencePayload[]) {
  // Zero or negative as long as all fit, hence the test for `more > 0`. With 7 present it is 2:
  // five chips and "+2". With 3 it is -2, and no counter follows.
  const more = present.length - MOST_CHIPS;
  return html`${present
    .slice(0, MOST_CHIPS)
    .map(
      ({ name, color, ...place }) =>
        html`<span class="hub-avatar qv-collab-toned qv-collab-avatar" style="--tone: ${color}" title="${name} — ${placeLabel(place)}">${initialsOf(name)}</span>`,
    )}${more > 0 ? html`<span class="hub-avatar qv-collab-avatar-more">+${more}</span>` : nothing}`;
}
