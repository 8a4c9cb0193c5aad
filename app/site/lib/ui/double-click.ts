/**
 * For a box whose buttons give way to others when pressed: `@click=${ignoreSecondClick}`. The second click of a double
 * click would press what has just come under the pointer: the next row's "Remove", or the answer to "Delete?".
 */
export const ignoreSecondClick = {
  capture: true,
  handleEvent(event: MouseEvent): void {
    if (event.detail < 2) return;
    event.preventDefault();
    event.stopPropagation();
  },
};

/** What most people take for a double click, and a little more. */
const SECOND_CLICK_MS = 300;

/** Opens what will cover the text that was clicked. It waits for a second click of the mouse, which marks a word there. */
export function openOverText(event: Event, open: () => void): void {
  const isByMouse = event instanceof PointerEvent && event.pointerType === 'mouse';
  if (isByMouse) setTimeout(() => getSelection()?.toString() || open(), SECOND_CLICK_MS);
  else open();
}

/** Here a double click has a meaning of its own, whatever lies under the pointer. */
export const HEARS_DOUBLE_CLICKS = 'data-hears-double-clicks';

const CONTROLS = 'a, button, summary, label, input, select, [role="button"]';
/** What a second click would only switch back. */
const SWITCHES = [
  'summary',
  '[type="checkbox"]',
  '[data-rail-toggle]',
  '#btnTheme',
  ':is(a, button, [role="button"]):is([aria-expanded], [aria-pressed], [aria-haspopup])',
].join();

/**
 * Many people double-click whatever they want to open. On the whole page, such a second click does nothing when it would
 * take back the first, or falls on something that the first has only just brought under the pointer. A page that has
 * opened since the first click knows of none, so there it does nothing either. Buttons that are meant to be pressed
 * again and again, as "larger" is, hear each click.
 */
export function forgiveDoubleClicks(): void {
  let pressed: Element | null | undefined;
  let said: string | null | undefined;
  let isSpare = false;
  const listen = (type: 'mousedown' | 'click' | 'dblclick', before?: (event: MouseEvent) => void) =>
    window.addEventListener(
      type,
      (event) => {
        before?.(event);
        if (!isSpare || event.detail !== 2) return;
        // Neither is a word marked, nor does a field lose the focus that the first click has given it.
        event.preventDefault();
        event.stopImmediatePropagation();
      },
      { capture: true },
    );
  listen('mousedown', ({ target, detail }) => {
    const control = controlAt(target);
    if (detail < 2) [pressed, said] = [control, labelOf(control)];
    // "Save" that has become "Saved" would take it back.
    const isOther = control !== pressed || labelOf(control) !== said;
    const isMeant = target instanceof Element && target.closest(`[${HEARS_DOUBLE_CLICKS}]`);
    isSpare = detail === 2 && !isMeant && (isOther || (control?.matches(SWITCHES) ?? false));
  });
  listen('click');
  listen('dblclick');
}

const labelOf = (control: Element | null) => control && `${control.ariaLabel ?? ''} ${control.textContent}`;

function controlAt(target: EventTarget | null): Element | null {
  const control = target instanceof Element ? target.closest(CONTROLS) : null;
  return control instanceof HTMLLabelElement ? (control.control ?? control) : control;
}
