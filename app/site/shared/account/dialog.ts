/*
 * Builds the account dialog around one `Frame`, the state that the view reads and that the steps
 * of the sign-in change. A change shows only after `frame.draw`, which renders the whole view
 * again. Opening starts the connection, makes the overlay the first time, and then shows an empty
 * form. Escape goes through `leave`, which may ask first, while closing by whatever way ends an
 * unfinished sign-in through `leaveSignIn`.
 */
import { addStyle, html, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { closeButtonView, createDialog as createModal } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { alert, confirm } from '../../lib/ui/overlays/questions';
import { tabList } from '../../lib/ui/tabs';
import { connect } from './account';
import { type Account, hasLostSignIn } from './auth';
import { SIGN_IN_ENDED } from './core/failures';
import css from './dialog/dialog.css';
import { type Frame, leaveSignIn, say, setTab, startAnew, type Tab } from './dialog/frame';
import { mfaStep, mfaTexts } from './dialog/mfa-step';
import { passwordForm, tabs } from './dialog/password-form';
import { createSignIn } from './dialog/sign-in';
import type { CloudAccount } from './types';

export interface Dialog {
  element: HTMLElement;
  /** Shows nothing where the element isn't in the page. */
  open: CloudAccount['openModal'];
}

const NO_ACCOUNTS = {
  title: 'This copy of Quorvel has no accounts',
  message: 'There is nothing to sign in to. What you write is kept on this computer, and stays there.',
};

/** The dialog in which a user signs in or signs up. */
export function createDialog(account: Account): Dialog {
  const element = document.createElement('dialog');
  element.id = 'acctOverlay';
  element.className = 'acct-overlay';
  let overlay: Overlay | undefined;
  element.setAttribute('aria-labelledby', 'acctTitle');
  const frame: Frame = {
    account,
    signIn: createSignIn(account),
    element,
    // The overlay is made at the first opening, so this looks it up when called and does nothing
    // before that.
    close: () => overlay?.close(),
    draw: () => render(dialogView(frame), element),
    tab: 'signin',
    message: undefined,
    tasks: new Set(),
    ssoOpen: false,
    mfa: undefined,
  };

  return {
    element,
    open(tab = 'signin') {
      if (!element.isConnected) return;
      if (!SUPABASE_URL) return void alert(NO_ACCOUNTS);
      // Not awaited, so the dialog appears at once. The tasks in it wait for the client
      // themselves.
      void connect(account);
      addStyle('acct-dialog-style', css);
      overlay ??= createModal({ escape: () => leave(frame), onClose: () => leaveSignIn(frame) }, element);
      // Has to come before `startAnew`, which puts the focus in the email field: nothing in a
      // closed dialog can take it.
      overlay.open();
      startAnew(frame, tab);
      // Comes last, because `startAnew` clears the message.
      if (hasLostSignIn(account)) say(frame, SIGN_IN_ENDED, 'info');
    },
  };
}

/** The dialog doesn't hold its text by itself: a sign-in may lead to another page, and nobody is to be asked about that. */
async function leave({ element, close }: Frame): Promise<void> {
  // Spaces alone don't count as typed.
  const isTyped = [...element.querySelectorAll('input')].some(({ value }) => value.trim() !== '');
  const question = {
    message: t('common.discardText', 'Discard what you have written?'),
    ok: t('common.discard', 'Discard'),
    cancel: t('common.keepWriting', 'Keep writing'),
    danger: true,
  };
  if (!isTyped || (await confirm(question))) close();
}

/**
 * While a second factor is asked for, `mfa` decides the heading and hides the tabs, whatever `tab`
 * says.
 */
function dialogView(frame: Frame) {
  const { tab, message, mfa } = frame;
  const { title, subtitle } = mfa ? mfaTexts(mfa) : tabs[tab];
  const tabBar = tabList<Tab>({
    label: 'Account',
    className: 'acct-tabs',
    tabClass: 'acct-tab',
    tabs: (['signin', 'signup'] as const).map((name) => ({ name, label: tabs[name].name })),
    selected: tab,
    onSelect: (name) => setTab(frame, name),
  });
  return html`<div class="acct-modal hub-modal narrow">
    ${closeButtonView(frame.close, { id: 'acctModalClose', label: 'Close' })}
    <h2 id="acctTitle">${phrase(title)}</h2>
    <p id="acctSub">${phrase(subtitle)}</p>
    <div ?hidden=${mfa}>${tabBar}</div>
    <p id="acctMsg" class="acct-msg hub-message ${message?.kind ?? ''}" role="alert">${message?.text}</p>
    ${passwordForm(frame)} ${mfaStep(frame)}
  </div>`;
}
