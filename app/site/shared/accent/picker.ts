import { addStyle, html, isSplitPane, render } from '../../lib/page';
import css from './picker.css';

export interface Picker {
  open(): void;
  close(): void;
  /** Fills the button and the popover with a colour. */
  show(accent: string): void;
}

interface Choice {
  /** While the user moves through the colours. */
  preview(accent: string): void;
  choose(accent: string): void;
}

/** Adds the accent button beside the theme button, with the popover that it opens. */
export function mountPicker(accent: string, choice: Choice): Picker | undefined {
  const themeButton = document.getElementById('btnTheme');
  if (!themeButton || isSplitPane() || document.querySelector('.zan-accent-btn')) return undefined;
  addStyle('zan-accent-css', css);

  const wrapper = document.createElement('span');
  wrapper.className = 'zan-accent-wrap';
  themeButton.before(wrapper);
  const popover = document.createElement('div');
  popover.className = 'zan-accent-pop';
  popover.role = 'dialog';
  popover.ariaLabel = 'Choose accent color';
  document.body.append(popover);

  const isOpen = () => popover.classList.contains('open');
  const setOpen = (open: boolean) => {
    popover.classList.toggle('open', open);
    const trigger = wrapper.querySelector('button');
    if (trigger) trigger.ariaExpanded = String(open);
  };
  const open = () => {
    setOpen(true);
    place(popover, wrapper.getBoundingClientRect());
    popover.querySelector('input')?.focus({ preventScroll: true });
  };
  const close = () => {
    if (popover.contains(document.activeElement)) wrapper.querySelector('button')?.focus();
    setOpen(false);
  };
  const toggle = (event: Event) => {
    event.stopPropagation();
    if (isOpen()) close();
    else open();
  };
  const show = (shown: string) => {
    render(triggerView(shown, toggle), wrapper);
    render(popoverView(shown, choice), popover);
  };

  show(accent);
  document.addEventListener('click', ({ target }) => {
    if (isOpen() && !popover.contains(target as Node)) close();
  });
  document.addEventListener('keydown', ({ key }) => {
    if (isOpen() && key === 'Escape') close();
  });
  window.addEventListener('resize', () => {
    if (isOpen()) place(popover, wrapper.getBoundingClientRect());
  });
  return { open, close, show };
}

function triggerView(accent: string, toggle: (event: Event) => void) {
  return html`<button type="button" class="zan-accent-btn" title="Accent color" aria-label="Choose accent color"
    aria-haspopup="dialog" aria-expanded="false" @click=${toggle}>
    <span class="zan-accent-dot" style="background: ${accent}"></span>
  </button>`;
}

function popoverView(accent: string, { preview, choose }: Choice) {
  const picked = (take: (accent: string) => void) => (event: Event) =>
    take((event.target as HTMLInputElement).value);
  return html`
    <span class="zan-accent-wheel" title="Pick a color">
      <input type="color" aria-label="Choose accent color" .value=${accent}
        @input=${picked(preview)} @change=${picked(choose)}>
    </span>
    <span><small>Accent</small>${accent.toUpperCase()}</span>`;
}

/** Under its button; where that is hidden or the window is narrow, in the middle under the top bar. */
function place(popover: HTMLElement, button: DOMRect): void {
  const { offsetWidth: width, offsetHeight: height } = popover;
  let left = button.right - width;
  let top = button.bottom + 6;
  if (innerWidth <= 720 || button.width === 0) {
    const topBar = getComputedStyle(document.documentElement).getPropertyValue('--topbar-h');
    left = Math.round((innerWidth - width) / 2);
    top = (Number.parseInt(topBar, 10) || 56) + 8;
  } else if (top + height > innerHeight) {
    top = button.top - height - 6;
  }
  popover.style.left = `${Math.max(left, 8)}px`;
  popover.style.top = `${top}px`;
}
