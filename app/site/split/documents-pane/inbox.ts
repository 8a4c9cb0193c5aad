/*
 * Lists what friends have shared and takes each item into the session, into the notebook or out of
 * the inbox. refreshInbox fetches the items, and show stores them in inbox and draws the badge and
 * the cards; unlist draws them again without one. Before an item is used, addToStudy and keep
 * check that it can be read and that its sender still shares it. An item that was saved or
 * dismissed is marked as imported at the service before it leaves the list.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { dotted } from '../../lib/basics/wording';
import { elementById, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { redraw } from '../../lib/ui/overlays/layers';
import { emptyState } from '../../lib/ui/states';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { inFull } from '../../my-library/core/in-full';
import { keepNote } from '../../my-library/core/keep-note';
import { contentOf, isOfUsualShape } from '../../my-library/core/received';
import { hindranceTo } from '../../my-library/core/taken-back';
import { withGift } from '../../shared/friends/core/gift';
import type { InboxItem } from '../../shared/friends/types';
import { needSession } from './docs-pane';
import { bringIntoSession, KEEPING } from './notebook';
import { showToast } from './toast';
import { timeAgo, titleOf } from './wording';

const SIGNED_OUT = 'Sign in to see documents shared with you.';
const NONE = 'No shared documents yet.';

let inbox: InboxItem[] = [];
/** Counts the refreshes: only the latest one's answer is shown. */
let turn = 0;
/** Ids of the shares on their way out, which aren't saved a second time. */
const leaving = new Set<string>();

export function startInbox(): void {
  elementById('cs-pane-inbox').dataset.csiBuilt = '1';
  // Draws an empty pane at once, so there is something to see before the first refresh.
  show([], NONE);
  window.CostudyDocs?.on('status', ({ state }) => state === 'ready' && refreshInbox());
  window.CloudAccount?.onAuthChange((user) => user ?? refreshInbox());
}

export async function refreshInbox(): Promise<void> {
  // If a second refresh starts while the first waits, turn is 2 and the first still holds 1, so
  // its late answer is dropped. The count goes up before the sign-in check, so a late list can't
  // replace the signed-out hint either.
  const own = ++turn;
  const { QvFriends, CloudAccount } = window;
  // Compared with false on purpose: without CloudAccount the result is undefined, which doesn't
  // count as signed out.
  if (!QvFriends || CloudAccount?.isSignedIn() === false) return show([], SIGNED_OUT);
  show([], 'Loading…');
  // A failure becomes undefined, to be told apart from an empty inbox: [] shows NONE, undefined
  // the message that loading failed.
  const items = await QvFriends.getInbox({ mayFail: true }).catch(() => undefined);
  if (own === turn) show(items ?? [], items ? NONE : 'Could not load shared documents.');
}

/** Whether a friend's document can be read. The user is told of one that can't. */
function isReadable({ doc_snapshot }: InboxItem): boolean {
  const isUsual = isRecord(doc_snapshot) && isOfUsualShape(doc_snapshot);
  if (!isUsual) showToast('This document could not be read.');
  return isUsual;
}

/** Whether its sender still shares it. The user is told where not. */
async function isStillShared(item: InboxItem): Promise<boolean> {
  const hindrance = await hindranceTo(item);
  // Only a share that was taken back leaves the list. With any other hindrance the card stays and
  // can be tried again.
  if (hindrance?.isTakenBack) unlist(item);
  if (hindrance) showToast(hindrance.words);
  return !hindrance;
}

async function addToStudy(item: InboxItem): Promise<void> {
  // The checks on hand come first and the one that has to wait comes last. Each tells the user
  // itself, so the first that fails ends it quietly.
  if (!needSession() || !isReadable(item) || !(await isStillShared(item))) return;
  const content = contentOf(await inFull(item));
  // The session may have ended meanwhile.
  if (needSession()) bringIntoSession({ ...content, gift: withGift(item) }, 'Added to Co-Study');
}

async function keep(item: InboxItem): Promise<void> {
  if (leaving.has(item.id) || !isReadable(item)) return;
  // Added before the first wait, so a second click finds the id and does nothing.
  leaving.add(item.id);
  const became = (await isStillShared(item)) && (await keepNote(item));
  if (became) showToast(KEEPING[became]);
  // After a failure, or if it is no longer shared, the id is freed for another try. Any other
  // result removes the share, so one that was 'known' already leaves the inbox too.
  if (!became || became === 'failed') leaving.delete(item.id);
  else void markImportedAndRemove(item);
}

/** Takes a saved share out of the inbox. Where the service refuses, it is back with the next refresh. */
async function markImportedAndRemove(item: InboxItem): Promise<void> {
  // keep has added the id already, which does no harm in a set. "Dismiss" comes here directly and
  // needs it, so that the share isn't saved while it is being dismissed.
  leaving.add(item.id);
  await window.QvFriends?.markImported(item.id).catch(() => {});
  leaving.delete(item.id);
  unlist(item);
}

function unlist({ id }: InboxItem): void {
  // A refresh may have emptied the list meanwhile. Drawing regardless would replace "Loading…"
  // with NONE.
  if (inbox.some((item) => item.id === id))
    show(
      inbox.filter((item) => item.id !== id),
      NONE,
    );
}

/**
 * The only place that sets inbox, so the list, the badge and the cards stay in step. emptyText
 * matters only without items.
 */
function show(items: InboxItem[], emptyText: string): void {
  inbox = items;
  Object.assign(elementById('cs-inbox-badge'), {
    textContent: String(items.length),
    hidden: items.length === 0,
  });
  const cards = repeat(items, ({ id }) => id, cardView);
  redraw(
    html`<div class="hub-actions"><button type="button" class="hub-btn-small" @click=${refreshInbox}>Refresh</button></div>
      ${items.length > 0 ? html`<ul class="hub-list" @click=${ignoreSecondClick}>${cards}</ul>` : emptyState(emptyText)}`,
    elementById('cs-pane-inbox'),
  );
}

function cardView(item: InboxItem) {
  const { id, doc_type, doc_snapshot, message, sender_name, created_at } = item;
  // Cards are drawn before isReadable has looked at the snapshot, so the title is read only from a
  // record; anything else is called "Untitled note".
  return html`<li class="csi-card" data-id=${id}>
    <p class="hub-eyebrow">${doc_type === 'notebook_note' ? 'Notebook Note' : 'Document'}</p>
    <p class="hub-title hub-excerpt">${titleOf(isRecord(doc_snapshot) ? doc_snapshot.title : '')}</p>
    ${message ? html`<p class="hub-typed" dir=${typedDirection(message)}>${typedView(message)}</p>` : nothing}
    <small>${dotted(phrase`From ${sender_name}`, timeAgo(created_at))}</small>
    <div class="hub-actions">
      <button type="button" class="hub-btn-text hub-accent" @click=${() => addToStudy(item)}>Add to Co-Study</button>
      <button type="button" class="hub-btn-text" @click=${() => keep(item)}>Save to Notebook</button>
      <button type="button" class="hub-btn-text" @click=${() => markImportedAndRemove(item)}>Dismiss</button>
    </div>
  </li>`;
}
