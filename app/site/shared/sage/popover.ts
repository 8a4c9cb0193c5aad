import { render } from '../../lib/page';
import { placeBeside } from '../../lib/ui/place-beside';
import { type PopoverActions, popoverView } from './popover-view';
import { statusOf } from './rules';
import type { SageStore } from './store';

export interface Popover {
  open(): void;
  close(returnFocus?: boolean): void;
}

/** A window no wider than this has the popover as a sheet along its bottom edge. */
const SHEET_WIDTH = 720;
/** A status line that is emptied first is read out again, even when its text is the same. */
const ANNOUNCE_MS = 30;

/** Adds the popover in which the user switches the display and sets its size. The trigger opens it. */
export function addPopover(trigger: HTMLElement, store: SageStore): Popover {
  const popover = document.createElement('div');
  popover.id = 'zanSagePop';
  popover.className = 'zan-sage-pop';
  popover.role = 'dialog';
  popover.ariaLabel = 'Zove Vove display settings';

  const isOpen = () => popover.classList.contains('open');
  const setOpen = (value: boolean) => {
    popover.classList.toggle('open', value);
    popover.ariaHidden = String(!value);
    trigger.ariaExpanded = String(value);
  };
  const open = () => {
    setOpen(true);
    place(popover, trigger);
    announce(popover, statusOf(store.get()));
    popover.querySelector<HTMLElement>('.zan-sage-close')?.focus();
  };
  const close = (returnFocus = true) => {
    const wasOpen = isOpen();
    setOpen(false);
    if (wasOpen && returnFocus) trigger.focus();
  };
  const actions: PopoverActions = {
    close: () => close(),
    change(edit, message) {
      store.change(edit);
      announce(popover, message);
    },
  };
  const draw = () => {
    popover.classList.toggle('is-on', store.get().enabled);
    render(popoverView(store.get(), actions), popover);
  };

  setOpen(false);
  draw();
  store.onChange(draw);
  document.body.append(popover);
  trigger.addEventListener('click', (event) => {
    event.stopPropagation();
    if (isOpen()) close();
    else open();
  });
  // Caught on its way down: the element clicked may keep the click to itself.
  const closeFromOutside = ({ target }: Event) => {
    const isOutside = ![popover, trigger].some((element) => element.contains(target as Node));
    if (isOpen() && isOutside) close(false);
  };
  document.addEventListener('click', closeFromOutside, true);
  document.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || !isOpen()) return;
    event.preventDefault();
    close();
  });
  window.addEventListener('resize', () => isOpen() && place(popover, trigger));
  return { open, close };
}

function announce(popover: HTMLElement, message: string): void {
  const status = popover.querySelector('.zan-sage-status');
  if (!status) return;
  status.textContent = '';
  setTimeout(() => {
    status.textContent = message;
  }, ANNOUNCE_MS);
}

/** Under the trigger, or above it where there is no room below; always inside the window. */
function place(popover: HTMLElement, trigger: HTMLElement): void {
  const isSheet = innerWidth <= SHEET_WIDTH;
  popover.classList.toggle('zan-sage-pop-sheet', isSheet);
  if (isSheet) {
    popover.style.inset = '';
    return;
  }
  const anchor = trigger.getBoundingClientRect();
  placeBeside(popover, anchor, { gap: 8, align: 'end' });
}
