import { addStyle, render } from '../../lib/page';
import { readText } from '../../lib/store/storage';
import { type Account, AUTH_STORAGE_KEY, signOut } from './auth';
import type { Dialog } from './dialog';
import { leaveSignedOut } from './farewell';
import css from './widget.css';
import { type WidgetState, widgetView } from './widget-view';

export interface Widget {
  /** Puts the account's button where the page has a place for it. */
  mount(): void;
  render(): void;
}

/** The account's button, with the menu that it opens while a user is signed in. */
export function createWidget(account: Account, dialog: Dialog): Widget {
  const element = document.createElement('div');
  element.id = 'acctFab';
  element.className = 'acct-fab';
  const state: WidgetState = {
    isOpen: false,
    // Nobody sees "Sign In" flash up on every page while their sign-in is read.
    busy: readText(AUTH_STORAGE_KEY) === null ? undefined : 'starting',
  };
  let ticker: ReturnType<typeof setInterval> | undefined;

  const draw = () => render(widgetView(account, state, actions), element);
  const setOpen = (isOpen: boolean) => {
    state.isOpen = isOpen;
    clearInterval(ticker);
    // The time since the last save moves on.
    if (isOpen) ticker = setInterval(draw, 1000);
    draw();
  };
  const actions = {
    press(event: Event) {
      event.stopPropagation();
      if (account.session) setOpen(!state.isOpen);
      else dialog.open();
    },
    async signOut() {
      state.busy = 'signingOut';
      setOpen(false);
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
      root.append(element, dialog.element);
      document.body.append(root);
      place(element);

      account.sync.statusListeners.push(draw);
      document.addEventListener(
        'click',
        ({ target }) => state.isOpen && !element.contains(target as Node) && setOpen(false),
        true,
      );
      element.addEventListener('keydown', ({ key }) => {
        if (key !== 'Escape' || !state.isOpen) return;
        setOpen(false);
        element.querySelector('button')?.focus();
      });
    },
    render() {
      if (state.busy === 'starting') state.busy = undefined;
      if (account.session) draw();
      else setOpen(false);
    },
  };
}

/** In the top bar, where the page has one; else in a corner of the window. */
function place(element: HTMLElement): void {
  const slot = document.getElementById('acctSlot');
  const header = document.querySelector('header.app');
  const menuButton = header?.querySelector('.menu-btn');
  if (slot) {
    element.classList.add('in-slot');
    slot.append(element);
  } else if (menuButton) {
    menuButton.before(element);
  } else if (header) {
    header.append(element);
  } else {
    element.classList.add('floating');
  }
}
