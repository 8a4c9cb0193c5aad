/*
 * Makes the button that opens the drawer, draws its badge and, on a small or touch screen, lets it
 * be dragged. The element exists before it is docked, so the count can be drawn ahead of place.
 * The pointer and click listeners share one grip and one flag, by which a press ends either as a
 * drag, whose spot is stored, or as a click.
 */
import { clamp } from '../../lib/basics/values';
import { badgeCount, countOf } from '../../lib/basics/wording';
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord, readJson, removeKey, writeJson } from '../../lib/store/storage';
import { addToDock } from '../../lib/ui/dock';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';

const POSITION_KEY = 'bn_fab_pos_v1';
/** How far a press has to move to be a drag, and not a click. */
const DRAG_PX = 6;
const SMALL_BELOW_PX = 900;

interface Point {
  x: number;
  y: number;
}

/** The button that opens the drawer, with the number of notes. */
export function createButton(press: () => void) {
  const element = Object.assign(document.createElement('button'), {
    type: 'button',
    className: 'bn-fab hub-icon-btn',
    title: phrase('Notebook'),
    ariaLabel: phrase('Open notebook'),
    ariaExpanded: 'false',
  });
  element.addEventListener('click', press);
  return {
    element,
    showCount(count: number): void {
      const badge = html`<span class="bn-fab-count hub-count" title=${countOf(count, 'note')} ?hidden=${count === 0}>${badgeCount(count)}</span>`;
      render(html`${icon(icons.notebook)}<span class="visually-hidden">Notebook</span>${badge}`, element);
    },
    place(): void {
      addToDock('notebook', element);
      // This is decided once, on placing. With a wide window and a fine pointer the button stays
      // in the dock, and a spot stored earlier is forgotten.
      if (matchMedia('(pointer: coarse)').matches || innerWidth < SMALL_BELOW_PX) makeDraggable(element);
      else removeKey(POSITION_KEY);
    },
  };
}

/** Lets the button be put wherever the thumb wants it on a small screen. */
function makeDraggable(button: HTMLElement): void {
  let grip: { pointer: Point; corner: Point } | undefined;
  let hasMoved = false;

  function moveTo({ x, y }: Point): void {
    // In a window 360 wide, a button 56 wide gets a left between 0 and 304, so it can't be lost
    // beyond the edge.
    const within = (value: number, room: number) => `${clamp(value, 0, room)}px`;
    button.classList.add('bn-fab-moved');
    button.style.left = within(x, innerWidth - button.offsetWidth);
    button.style.top = within(y, innerHeight - button.offsetHeight);
  }

  function restore(): void {
    const stored = readJson(POSITION_KEY);
    if (isRecord(stored) && typeof stored.x === 'number') moveTo({ x: stored.x, y: Number(stored.y) || 0 });
  }

  function release(): void {
    const { x, y } = button.getBoundingClientRect();
    if (grip && hasMoved) writeJson(POSITION_KEY, { x, y });
    button.classList.remove('bn-dragging');
    grip = undefined;
  }

  button.addEventListener('pointerdown', (event) => {
    if (event.button !== 0) return;
    grip = { pointer: { x: event.clientX, y: event.clientY }, corner: button.getBoundingClientRect() };
    // A finger's drag ends without a click, so the next press must not pay for it.
    hasMoved = false;
    button.setPointerCapture(event.pointerId);
  });
  button.addEventListener('pointermove', ({ clientX, clientY }) => {
    if (!grip) return;
    const [right, down] = [clientX - grip.pointer.x, clientY - grip.pointer.y];
    // 3 across and 4 down make 5, still a click; 4 and 5 make about 6.4, a drag. Once set, the
    // flag holds even if the finger comes back to where it began.
    hasMoved ||= Math.hypot(right, down) >= DRAG_PX;
    if (!hasMoved) return;
    button.classList.add('bn-dragging');
    moveTo({ x: grip.corner.x + right, y: grip.corner.y + down });
  });
  button.addEventListener('pointerup', release);
  button.addEventListener('pointercancel', release);
  button.addEventListener(
    'click',
    (event) => {
      // Capturing puts this ahead of the listener that opens the drawer, though that was added
      // first. A click made by the keyboard has a detail of 0 and gets through.
      if (hasMoved && event.detail > 0) event.stopImmediatePropagation();
      hasMoved = false;
    },
    { capture: true },
  );
  button.classList.add('bn-draggable');
  // Clamps the stored spot anew, so a button pushed inwards by a narrow window returns when there
  // is room again.
  window.addEventListener('resize', restore);
  restore();
}
