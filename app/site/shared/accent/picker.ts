/*
 * Draws the accent button and its popover and hands the colours that the user picks to the caller.
 * Nothing is stored here: `show` renders both views from the colour it is given, so the caller has
 * to call it after each change. The popover hangs on the body, outside the button's wrapper.
 */
import { addStyle, fieldValue, html, isSplitPane, render } from '../../lib/page/page';
import { createPopover } from '../../lib/ui/overlays/popover';
import css from './picker.css';

export interface Picker {
  open(): void;
  close(): void;
  /** Fills the button and the popover with a colour. */
  show(accent: string): void;
}

interface Choice {
  /** Shows a colour while the user moves through them. */
  preview(accent: string): void;
  choose(accent: string): void;
}

/** Adds the accent button beside the theme button, with the popover that it opens. */
export function mountPicker(accent: string, choice: Choice): Picker | undefined {
  const themeButton = document.getElementById('btnTheme');
  // A page without the theme button, a pane of the split view, or a page that already has an
  // accent button gets no picker, and callers must cope with undefined.
  if (!themeButton || isSplitPane() || document.querySelector('.zan-accent-btn')) return undefined;
  addStyle('zan-accent-css', css);

  const wrapper = document.createElement('span');
  wrapper.className = 'zan-accent-wrap';
  themeButton.before(wrapper);
  const popover = createPopover({ className: 'zan-accent-pop', label: 'Choose accent color', align: 'end' });
  document.body.append(popover.element);

  // Looked up at each use, since the button comes from `render` and not from this function.
  const trigger = () => wrapper.querySelector('button');
  const toggle = (event: Event) => {
    event.stopPropagation();
    popover.toggle(trigger());
  };
  const show = (shown: string) => {
    render(triggerView(shown, toggle), wrapper);
    render(popoverView(shown, choice), popover.element);
  };

  // Must run before the picker is handed out: until then the wrapper holds no button for the
  // popover to open at.
  show(accent);
  return { open: () => popover.open(trigger()), close: popover.close, show };
}

function triggerView(accent: string, toggle: (event: Event) => void) {
  return html`<button type="button" class="zan-accent-btn" title="Accent color" aria-label="Choose accent color"
    aria-haspopup="dialog" aria-expanded="false" @click=${toggle}>
    <span class="zan-accent-dot" style="background: ${accent}"></span>
  </button>`;
}

function popoverView(accent: string, { preview, choose }: Choice) {
  // Turns a colour handler into an event handler. The browser fires `input` while the user moves
  // through the colours and `change` when one is settled, hence preview for the first and choose
  // for the second.
  const picked = (take: (accent: string) => void) => (event: Event) => take(fieldValue(event));
  return html`
    <span class="zan-accent-wheel" title="Pick a color">
      <input type="color" autofocus aria-label="Choose accent color" .value=${accent}
        @input=${picked(preview)} @change=${picked(choose)}>
    </span>
    <span><small>Accent</small>${accent.toUpperCase()}</span>`;
}
