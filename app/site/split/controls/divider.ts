/*
 * Lets the user move the line between the panes by pointer or by key, and reset it with a double
 * click. Each change goes through setRatio, and writeHash follows once it is complete: after a
 * key, a reset or the end of a drag, but not at each move.
 */
import { elementById } from '../../lib/page/page';
import { DEFAULT_LAYOUT, MAX_RATIO, MIN_RATIO } from '../core/layout';
import { followLayout, layout, setRatio, writeHash } from '../layout/live-layout';
import { toast } from '../shell';

const STEP = 3;
const LARGE_STEP = 10;

export function wireDivider(): void {
  const divider = elementById('split-divider');
  divider.addEventListener('pointerdown', (event) => event.button === 0 && drag(divider, event));
  divider.addEventListener('dblclick', resetRatio);
  divider.addEventListener('keydown', (event) => {
    // Undefined means that the key isn't the divider's, and it keeps its usual effect.
    const percent = ratioAfter(event, layout().r);
    if (percent === undefined) return;
    event.preventDefault();
    setRatio(percent);
    writeHash();
  });

  const showDirection = () => {
    divider.ariaOrientation = isStacked() ? 'horizontal' : 'vertical';
  };
  followLayout(showDirection);
  // The window's size can turn the panes without any change to the layout, when its orientation is
  // null.
  window.addEventListener('resize', showDirection);
}

export function resetRatio(): void {
  setRatio(DEFAULT_LAYOUT.r);
  writeHash();
  toast('Split reset to 50 / 50');
}

function isStacked(): boolean {
  // Asks the computed style, since a null orientation doesn't tell the direction.
  return getComputedStyle(elementById('split-panes')).flexDirection === 'column';
}

function drag(divider: HTMLElement, press: PointerEvent): void {
  press.preventDefault();
  const vertical = isStacked();
  // Measured once, at the press, and used for the whole drag.
  const area = elementById('split-panes').getBoundingClientRect();
  const { classList } = document.body;
  // One signal holds all three window listeners, so a single abort removes them together.
  const dragging = new AbortController();
  const { signal } = dragging;

  // With the panes starting at 100 and 800 wide, a pointer at 500 gives 100 * 400 / 800 = 50.
  const move = ({ clientX, clientY }: PointerEvent) =>
    setRatio(100 * (vertical ? (clientY - area.top) / area.height : (clientX - area.left) / area.width));
  function end(): void {
    dragging.abort();
    classList.remove('split-dragging', 'split-vert');
    writeHash();
  }

  classList.add('split-dragging');
  classList.toggle('split-vert', vertical);
  // The divider captures the pointer, so that a release outside the window ends the drag too.
  divider.setPointerCapture(press.pointerId);
  window.addEventListener('pointermove', move, { signal });
  for (const type of ['pointerup', 'pointercancel']) window.addEventListener(type, end, { signal });
}

function ratioAfter({ key, shiftKey, ctrlKey, metaKey }: KeyboardEvent, ratio: number): number | undefined {
  // Ctrl+0 is the window's own: it resets the zoom.
  if (ctrlKey || metaKey) return undefined;
  const step = shiftKey ? LARGE_STEP : STEP;
  // From 50, the right arrow gives 53, or 60 with Shift. Other keys find no entry and give
  // undefined.
  return {
    ArrowLeft: ratio - step,
    ArrowUp: ratio - step,
    ArrowRight: ratio + step,
    ArrowDown: ratio + step,
    Home: MIN_RATIO,
    End: MAX_RATIO,
    0: DEFAULT_LAYOUT.r,
  }[key];
}
