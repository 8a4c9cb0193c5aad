import { render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createPopover } from '../../lib/ui/overlays/popover';
import { type PopoverActions, popoverView } from './popover-view';
import { statusOf } from './rules';
import type { SageStore } from './store';

export interface Popover {
  open(): void;
  close(returnFocus?: boolean): void;
}

/** The windows in which the popover is a sheet along the bottom edge. */
const SHEET = '(width <= 720px)';
/** A status line that is emptied first is read out again, even when its text is the same. */
const ANNOUNCE_MS = 30;

/** Adds the popover in which the user switches the display and sets its size. The trigger opens it. */
export function addPopover(trigger: HTMLElement, store: SageStore): Popover {
  const popover = createPopover({
    id: 'zanSagePop',
    className: 'zan-sage-pop',
    label: 'Zove Vove display settings',
    gap: 8,
    align: 'end',
    onClose: () => element.setAttribute('aria-hidden', 'true'),
  });
  const { element } = popover;
  const narrow = matchMedia(SHEET);

  function open(): void {
    element.ariaHidden = 'false';
    draw();
    popover.open(trigger);
    announce(element, statusOf(store.get()));
    element.querySelector<HTMLElement>('.zan-sage-close')?.focus();
  }
  function close(returnFocus = true): void {
    if (!popover.isOpen()) return;
    popover.close();
    if (returnFocus) trigger.focus();
    else trigger.blur();
  }
  const actions: PopoverActions = {
    close: popover.close,
    change(edit, message) {
      store.change(edit);
      announce(element, message);
    },
  };
  function draw(): void {
    element.classList.toggle('is-on', store.get().enabled);
    element.classList.toggle('zan-sage-pop-sheet', narrow.matches);
    render(popoverView(store.get(), actions), element);
  }

  element.ariaHidden = 'true';
  draw();
  store.onChange(draw);
  narrow.addEventListener('change', draw);
  document.body.append(element);
  trigger.addEventListener('click', (event) => {
    event.stopPropagation();
    if (popover.isOpen()) close();
    else open();
  });
  return { open, close };
}

function announce(popover: HTMLElement, message: string): void {
  const status = popover.querySelector('.zan-sage-status');
  if (!status) return;
  status.textContent = '';
  setTimeout(() => {
    status.textContent = phrase(message);
  }, ANNOUNCE_MS);
}
