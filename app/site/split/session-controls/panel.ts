import { messageOf } from '../../lib/basics/errors';
import { copyOrTell } from '../../lib/export/clipboard';
import { withoutParameters } from '../../lib/links/parameters';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toastAction } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import { stayInText } from '../../lib/ui/stay-in-text';
import { nameForOthers } from '../../shared/friends/core/presence';
import { codeIn, INVITATION } from '../core/invitation';
import type { CostudySession, CostudyStatus } from '../session/types';
import { copyOrShow, toast } from '../shell';
import { closeCostudyModal, isCostudyModalOpen, openCostudyModal } from './start-dialog';

const NO_CODE = '——';
const COPIED_MS = 1800;

/** Whether the user is just asked about an invitation. */
let isAsking = false;

const isPanelOpen = () => elementById('split-root').classList.contains('costudy-open');
const chatField = () => elementById('cs-chat-input') as HTMLTextAreaElement;

/** Makes the panel's buttons work. The session's script runs later, so each of them looks for it when it is used. */
export function wireCostudy(): void {
  const clicks = {
    'split-costudy-btn': toggleCostudy,
    'costudy-close-btn': closeCostudyPanel,
    'cs-copy-btn': copyCode,
    'cs-link-btn': copyInviteLink,
    'cs-send-btn': sendChat,
    'cs-leave-btn': leave,
  };
  for (const [id, listener] of Object.entries(clicks)) elementById(id).addEventListener('click', listener);
  chatField().parentElement?.addEventListener('mousedown', stayInText);
  chatField().addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    event.preventDefault();
    sendChat();
  });
  // Messages also come while the thread is out of sight and can't be scrolled, so it scrolls when it shows.
  const thread = elementById('cs-chat-thread');
  new ResizeObserver(() => thread.scrollTo({ top: thread.scrollHeight })).observe(thread);
}

export function meetSession(): void {
  const session = window.CostudySession;
  if (!session) return;
  session.initUI({
    presenceList: elementById('cs-presence-list'),
    chatThread: elementById('cs-chat-thread'),
  });
  session.on('status', showStatus);
  session.on('session_left', () => {
    showTrouble(undefined);
    closeCostudyPanel();
  });
  void acceptInvitation(session);
  window.CloudAccount?.onAuthChange((user) => user && acceptInvitation(session));
}

/**
 * Offers the session to which the address invites. Any website may link here, and whoever joins is seen by the others: so
 * the user is asked. Where joining fails the invitation stays there, so that signing in or opening the page again tries
 * again.
 */
async function acceptInvitation(session: CostudySession): Promise<void> {
  const invited = new URLSearchParams(location.search).get(INVITATION);
  if (!invited || session.isActive() || isAsking) return;
  const code = codeIn(invited);
  isAsking = true;
  await window.CloudAccount?.ready;
  const isWanted = !window.CloudAccount?.isSignedIn() || (await askToJoin());
  const isDone = !isWanted || (await join(code));
  isAsking = false;
  if (!isDone) return;
  const { pathname, search, hash } = location;
  history.replaceState(history.state, '', pathname + withoutParameters(search, INVITATION) + hash);
}

function askToJoin(): Promise<boolean> {
  const name = nameForOthers(window.CloudAccount?.getUser());
  return confirm({
    title: 'Join this Co-Study session?',
    message: `Those who are in it will see you as “${name}”, and which verse you read.`,
    ok: 'Join',
    cancel: 'Not Now',
  });
}

async function join(code: string): Promise<boolean> {
  try {
    await window.CostudySession?.join(code);
  } catch (error) {
    const message = messageOf(error, 'Could not join Co-Study session.');
    const account = window.CloudAccount;
    if (!account || account.isSignedIn()) toast(message);
    else toastAction(message, 'Sign In', () => account.openModal('signin'));
    return false;
  }
  openCostudyPanel(code);
  toast('Joined Co-Study session');
  return true;
}

function toggleCostudy(): void {
  const session = window.CostudySession;
  if (!session) return;
  if (isPanelOpen()) closeCostudyPanel();
  // Nobody can sign in to a session there, and the account says why.
  else if (!SUPABASE_URL) window.CloudAccount?.openModal();
  else if (!session.isActive()) openCostudyModal(showKept);
  else openCostudyPanel(session.getCode());
}

function openCostudyPanel(code: string | null): void {
  elementById('cs-code-value').textContent = code || NO_CODE;
  elementById('split-root').classList.add('costudy-open');
}

function closeCostudyPanel(): void {
  const hadFocus = elementById('costudy-panel').contains(document.activeElement);
  elementById('split-root').classList.remove('costudy-open');
  // The window shows one of these two buttons, and only that one takes the focus.
  for (const id of hadFocus ? ['split-more-btn', 'split-costudy-btn'] : []) elementById(id).focus();
}

function showStatus({ state, code }: CostudyStatus): void {
  elementById('split-root').classList.toggle('costudy-live', state !== 'left');
  if (state === 'error') showTrouble('Connection lost. Reconnecting…');
  if (state !== 'connected') return;
  showTrouble(undefined);
  if (isCostudyModalOpen()) {
    closeCostudyModal();
    openCostudyPanel(code);
  }
}

function offerReturn(message: string, code: string): void {
  showTrouble(
    html`${phrase(message)} <button type="button" class="hub-btn-text hub-accent" @click=${() => join(code)}>Join again</button>`,
  );
}

/** Shows the documents that the device has kept of a session, without the others. */
function showKept(code: string): void {
  window.CostudyDocs?.openKept(code);
  openCostudyPanel(code);
  offerReturn('You read and write alone, until you join the session again.', code);
  document.querySelector<HTMLElement>('[data-cs-tab="docs"]')?.click();
}

function showTrouble(message: unknown): void {
  render(
    message ? html`<p class="hub-message hub-warn">${phrase(message)}</p>` : nothing,
    elementById('cs-trouble'),
  );
}

function shownCode(): string {
  return elementById('cs-code-value').textContent.replace(NO_CODE, '');
}

async function copyCode(): Promise<void> {
  if (shownCode() && (await copyOrTell(shownCode()))) showCopied('cs-copy-btn', 'Copy');
}

async function copyInviteLink(): Promise<void> {
  const link = window.CostudySession?.getInviteUrl() || shownCode();
  if (!link || !(await copyOrShow(link, 'Copy this invite link'))) return;
  showCopied('cs-link-btn', 'Link');
  // Without the website the address opens nowhere, but the field for a code takes it.
  toast(HAS_WEBSITE ? 'Invite link copied' : 'Invite link copied. Others paste it where they enter a code.');
}

function showCopied(id: string, label: string): void {
  const button = elementById(id);
  const show = (isCopied: boolean) => {
    button.textContent = phrase(isCopied ? 'Copied!' : label);
    button.classList.toggle('copied', isCopied);
  };
  show(true);
  setTimeout(show, COPIED_MS, false);
}

function sendChat(): void {
  if (window.CostudySession?.sendChat(chatField().value)) chatField().value = '';
}

function leave(): void {
  const isAhead = window.CostudyDocs?.isAhead();
  window.CostudySession?.leave();
  closeCostudyPanel();
  toast(
    isAhead
      ? 'Left without a connection. The others get your last words once you join them again.'
      : 'Left Co-Study session.',
  );
}
