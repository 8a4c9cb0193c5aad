/*
 * Runs the message bank as a page of its own. The view draws the messages, followSignIn chooses
 * between gate and body, and once the body is shown, a message named in the address is opened.
 * Changes in the store and its first readiness draw the list again, unless the body is hidden.
 */
import { parseLink } from '../lib/links/resource';
import { elementById, nothing } from '../lib/page/page';
import { forgiveDoubleClicks } from '../lib/ui/double-click';
import { keepFocus } from '../lib/ui/keep-focus';
import { noneYet } from '../lib/ui/none-yet';
import { scrollTextByKeys } from '../lib/ui/scroll-keys';
import { openLinked } from './core/linked';
import { createMessageView } from './core/message-view/message-view';
import { followSignIn } from './core/views/gate';
import { offerInstalling } from './install/banner';

const [gate, body] = [elementById('mbGate'), elementById('mbBody')];
const bank = window.MessageBank;
/** Whether the account has yet to answer. Until then, an empty list may only be a new device. */
let isWaiting = true;

const view = createMessageView(elementById('mbMessages'), {
  quickLabel: 'Quick note',
  flashMs: 500,
  hasTooltips: false,
  composeLabel: '+ New message',
  withoutStore: nothing,
  empty: () =>
    isWaiting
      ? nothing
      : noneYet('Use the quick-capture box above to jot your first note.', { title: 'Nothing here yet' }),
  filtersAreTabs: true,
  cardHint: ' — click to open',
  copiedMs: 1400,
  copyPrompt: 'Copy:',
});

function showMessages(): void {
  if (!body.hidden) view.renderMessages();
}

function openLinkedMessage(hasGoneOn: () => boolean): void {
  const { id } = parseLink(location).resource;
  // Reads the address anew at each call, as it may name something else by the time a late message
  // arrives.
  const isAsked = () => parseLink(location).resource.id === id;
  const open = () => view.openMbView(id);
  if (id && bank) void openLinked({ kind: 'message', id, store: bank, open, isAsked }, hasGoneOn);
}

const updateGate = followSignIn({
  gate,
  content: body,
  hasWork: () => (bank?.list({ archived: true }) ?? []).length > 0,
  onShown(hasGoneOn) {
    showMessages();
    openLinkedMessage(hasGoneOn);
  },
});
// The gate is updated first, since that may uncover the body, and showMessages draws nothing while
// it is hidden.
bank?.onChange(() => {
  // A guest's older messages arrive late.
  if (!gate.hidden) updateGate();
  showMessages();
});
// The flag must fall before the redraw, or an empty list would stay blank instead of showing its
// hint.
void bank?.ready.then(() => {
  isWaiting = false;
  showMessages();
});
offerInstalling();
// On other pages the top bar's script sees to these.
forgiveDoubleClicks();
keepFocus();
scrollTextByKeys();
