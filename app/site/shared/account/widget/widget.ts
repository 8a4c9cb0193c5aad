import { addStyle, nothing, render, whenParsed } from '../../../lib/page/page';
import { readText } from '../../../lib/store/storage';
import { addToDock } from '../../../lib/ui/dock';
import { createPopover } from '../../../lib/ui/overlays/popover';
import { type Account, AUTH_STORAGE_KEY, signOut } from '../auth';
import { createBell } from '../bell/bell';
import type { Dialog } from '../dialog';
import { leaveSignedOut } from '../farewell';
import { openRecoveryModal } from '../recovery/recovery';
import css from './widget.css';
import { buttonView, menuView, type WidgetState } from './widget-view';

export interface Widget {
  /** Puts the account's button and the bell where the page has a place for them. */
  mount(): void;
  render(): void;
}

/** The account's button, with the menu that it opens while a user is signed in. */
export function createWidget(account: Account, dialog: Dialog): Widget {
  const element = document.createElement('div');
  element.id = 'acctFab';
  element.className = 'acct-fab';
  const state: WidgetState = {
    // Nobody sees "Sign In" flash up on every page while their sign-in is read.
    busy: readText(AUTH_STORAGE_KEY) === null ? undefined : 'starting',
  };
  let ticker: ReturnType<typeof setInterval> | undefined;

  const bell = createBell(account, () => dialog.open('signin'));
  const menu = createPopover({
    id: 'acctDd',
    className: 'acct-dd hub-menu',
    label: 'Account',
    align: 'end',
    onClose: () => clearInterval(ticker),
  });

  function draw(): void {
    render(buttonView(account, state, actions), element);
    render(account.session ? menuView(account, actions) : nothing, menu.element);
    // What it tells of the last save may have made it wider.
    menu.place();
  }
  function openMenu(button: Element): void {
    draw();
    menu.open(button);
    // The time since the last save moves on.
    ticker = setInterval(draw, 1000);
  }
  const actions = {
    press(event: Event) {
      event.stopPropagation();
      if (!account.session) dialog.open();
      else if (menu.isOpen()) menu.close();
      else openMenu(event.currentTarget as Element);
    },
    recover() {
      menu.close();
      void openRecoveryModal(account);
    },
    async signOut() {
      menu.close();
      state.busy = 'signingOut';
      draw();
      if (await signOut(account)) return leaveSignedOut();
      state.busy = undefined;
      draw();
    },
  };

  return {
    mount() {
      addStyle('acct-style', css);
      draw();
      const root = document.createElement('div');
      root.className = 'acct-root';
      root.append(element, bell.element, menu.element, bell.dropdown, dialog.element);
      document.body.append(root);
      // Without accounts there is nobody to show, and nothing to press.
      if (SUPABASE_URL) place([bell.element, element], root);
      else root.hidden = true;
      bell.followUser();

      account.sync.statusListeners.push(draw);
    },
    render() {
      if (state.busy === 'starting') state.busy = undefined;
      if (!account.session) menu.close();
      draw();
      bell.followUser();
    },
  };
}

/** Puts the account's elements into the page's top bar, or into the dock where there is none. */
function place(elements: HTMLElement[], root: HTMLElement): void {
  const slot = document.getElementById('acctSlot');
  const header = document.querySelector('header.app');
  const menuButton = header?.querySelector('.menu-btn');
  if (slot) {
    for (const { classList } of elements) classList.add('in-slot');
    slot.append(...elements);
  } else if (menuButton) {
    menuButton.before(...elements);
  } else if (header) {
    header.append(...elements);
  } else {
    for (const { classList } of elements) classList.add('floating');
    addToDock('account', root);
  }
}

/** Shows the button and the bell as soon as they have a place: the top bar adds a bell unless it finds ours. */
export function mountEarly({ mount }: Widget): void {
  if (document.getElementById('acctSlot')) mount();
  else whenParsed(mount);
}
