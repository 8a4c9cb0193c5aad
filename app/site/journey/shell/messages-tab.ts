/*
 * Makes the journey page's message view once, in `jnMessageBank`, as this module loads, and shares
 * that one view with whoever imports it.
 */
import { elementById, html } from '../../lib/page/page';
import { noneYet } from '../../lib/ui/none-yet';
import { loadingState } from '../../lib/ui/states';
import { createMessageView } from '../core/message-view/message-view';

export const messagesTab = createMessageView(elementById('jnMessageBank'), {
  quickLabel: 'Quick capture',
  flashMs: 550,
  hasTooltips: true,
  composeLabel: '+ Full compose',
  withoutStore: loadingState(),
  // The text names the compose button by its label, so it has to change together with
  // `composeLabel`.
  empty: () =>
    noneYet(
      html`Tap <strong>+ Full compose</strong> to write a reflection, prayer, or insight anchored to scripture.`,
      { title: 'No messages yet' },
    ),
  filtersAreTabs: false,
  copiedMs: 1500,
  copyPrompt: 'Copy message text:',
});
