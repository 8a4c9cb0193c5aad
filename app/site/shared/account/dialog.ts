import { addStyle, html, render } from '../../lib/page';
import type { Account } from './auth';
import css from './dialog/dialog.css';
import { close, type Frame, setTab, startAnew, type Tab } from './dialog/frame';
import { mfaStep, mfaTexts } from './dialog/mfa-step';
import { passwordForm, tabs } from './dialog/password-form';
import { createSignIn } from './dialog/sign-in';
import type { CloudAccount } from './types';

export interface Dialog {
  element: HTMLElement;
  /** Shows nothing where the element isn't in the page. */
  open: CloudAccount['openModal'];
}

/** The dialog in which a user signs in or signs up. */
export function createDialog(account: Account): Dialog {
  const element = document.createElement('dialog');
  element.id = 'acctOverlay';
  element.className = 'acct-overlay';
  element.setAttribute('aria-labelledby', 'acctTitle');
  // Escape throws away nothing that is half typed, in browsers that know of this.
  element.setAttribute('closedby', 'none');
  const frame: Frame = {
    account,
    signIn: createSignIn(account),
    element,
    draw: () => render(dialogView(frame), element),
    tab: 'signin',
    message: undefined,
    tasks: new Set(),
    ssoOpen: false,
    mfa: undefined,
  };
  element.addEventListener('close', () => element.open || close(frame));
  closeFromOutside(frame);

  return {
    element,
    open(tab = 'signin') {
      if (!element.isConnected) return;
      addStyle('acct-dialog-style', css);
      element.classList.add('open');
      if (!element.open) element.showModal();
      startAnew(frame, tab);
    },
  };
}

/** A click on the backdrop closes the dialog, but not a selection that was pulled out of a field. */
function closeFromOutside(frame: Frame): void {
  const { element } = frame;
  let beganInside = false;
  element.addEventListener('mousedown', ({ target }) => {
    beganInside = target !== element;
  });
  element.addEventListener('click', ({ target }) => {
    if (target === element && !beganInside) close(frame);
  });
}

function dialogView(frame: Frame) {
  const { tab, message, mfa } = frame;
  const { title, subtitle } = mfa ? mfaTexts(mfa) : tabs[tab];
  const tabButton = (name: Tab) =>
    html`<button type="button" class="acct-tab ${name === tab ? 'active' : ''}" data-tab=${name}
      role="tab" aria-selected=${name === tab} @click=${() => setTab(frame, name)}>${tabs[name].name}</button>`;

  return html`<div class="acct-modal">
    <button type="button" class="hub-icon-btn" id="acctModalClose" aria-label="Close" @click=${() => close(frame)}>✕</button>
    <h2 id="acctTitle">${title}</h2>
    <p id="acctSub">${subtitle}</p>
    <div class="acct-tabs" role="tablist" ?hidden=${mfa}>${tabButton('signin')}${tabButton('signup')}</div>
    <p id="acctMsg" class="acct-msg hub-message ${message?.kind ?? ''}" role="alert">${message?.text}</p>
    ${passwordForm(frame)} ${mfaStep(frame)}
  </div>`;
}
