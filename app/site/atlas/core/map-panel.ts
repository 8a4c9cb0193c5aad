import { areOverlapping } from '../../lib/basics/boxes';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import {
  createOverlay,
  focusInside,
  named,
  type Overlay,
  type OverlayOptions,
} from '../../lib/ui/overlays/layers';
import { PRINTS_PAGE } from '../../lib/ui/overlays/on-top';

/** A popup fits beside a panel that leaves so much of the map's width. */
const POPUP_ROOM = 300;
const GAP = 8;

type Corner = `${'top' | 'bottom'} ${'left' | 'right'}`;
const CORNERS: Corner[] = ['bottom left', 'bottom right', 'top right', 'top left'];
/** As high as a panel soon is in which a tool notes what one does on the map. */
const GROWN_HEIGHT = 300;
/** A press that moves less is a click. */
const DRAG_START = 4;

export interface MapPanel extends Omit<Overlay, 'toggle'> {
  /** The panel is open, and doesn't wait behind a later one. `open` brings a waiting one back. */
  isInSight(): boolean;
}

/**
 * A panel that floats in a corner of the map and leaves it usable. Its head can be dragged to another corner; a panel
 * without a corner of its own opens where it hides least. It has the class `open` while it shows; draw into its
 * `element`: a `mapPanelHead`, and under it what scrolls, in an `.atlas-panel-body`.
 */
export function createMapPanel(options: OverlayOptions, corner: Corner | 'any' = 'top right'): MapPanel {
  const element = named(document.createElement('div'), 'atlas-panel', options);
  element.role = 'dialog';
  element.tabIndex = -1;
  element.dataset.corner = corner;
  element.addEventListener('pointerdown', (press) => drag(element, press));
  element.toggleAttribute(PRINTS_PAGE, true);
  document.body.append(element);
  new ResizeObserver(hideCovered).observe(element);
  window.addEventListener('resize', hideCovered);

  let isComingBack = false;
  const overlay = createOverlay(
    element,
    { ...options, onClose: () => isComingBack || options.onClose?.() },
    {
      kind: 'beside',
      show() {
        // The panels stand in the page in the order in which they were opened.
        document.body.append(element);
        element.classList.add('open');
        if (corner === 'any') element.dataset.corner = emptiestCorner(element);
        hideCovered();
        focusInside(element);
      },
      hide: hideCovered,
    },
  );
  const isInSight = () => overlay.isOpen() && !element.classList.contains('covered');

  function open(): void {
    if (isInSight()) return;
    // The panel closes and opens, so that Escape too takes it for the latest; but its tool goes on.
    isComingBack = true;
    overlay.close();
    isComingBack = false;
    overlay.open();
  }

  return { ...overlay, open, isInSight };
}

/**
 * Where a panel lies on the fewest marks and names, and on no other panel if that can be. Where one has to give way, it
 * is the one that was opened longest ago.
 */
function emptiestCorner(panel: HTMLElement): Corner {
  const boxesOf = (selector: string) =>
    [...document.querySelectorAll(selector)].flatMap((one) =>
      one === panel ? [] : one.getBoundingClientRect(),
    );
  const marks = boxesOf('#map :is(.stop-marker, .place-dot, .map-label:not(.atlas-crowded-out))');
  const panels = boxesOf('.atlas-panel.open:not(.covered)');
  const weigh = (room: DOMRect) =>
    panels.reduce((sum, box, age) => sum + (areOverlapping(room, box) ? panels.length + age : 0), 0);
  const corners = CORNERS.map((corner) => {
    panel.dataset.corner = corner;
    const own = panel.getBoundingClientRect();
    const from = corner.startsWith('top') ? own.top : own.bottom - GROWN_HEIGHT;
    const grown = new DOMRect(own.left, from, own.width, GROWN_HEIGHT);
    const marksUnder = marks.filter((mark) => areOverlapping(grown, mark)).length;
    return { corner, covers: weigh(own), willCover: weigh(grown), marksUnder };
  });
  corners.sort((a, b) => a.covers - b.covers || a.willCover - b.willCover || a.marksUnder - b.marksUnder);
  return corners[0]?.corner ?? 'bottom left';
}

/** The panel follows the pointer, and comes to stand in the nearest corner. */
function drag(panel: HTMLElement, press: PointerEvent): void {
  const pressed = press.target as Element;
  if (press.button !== 0 || !pressed.closest('.atlas-panel-head') || pressed.closest('button')) return;
  const dragging = new AbortController();
  const { signal } = dragging;
  panel.setPointerCapture(press.pointerId);
  panel.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => {
      const [x, y] = [clientX - press.clientX, clientY - press.clientY];
      if (panel.style.translate || Math.hypot(x, y) >= DRAG_START) panel.style.translate = `${x}px ${y}px`;
    },
    { signal },
  );
  function end(): void {
    dragging.abort();
    if (!panel.style.translate) return;
    const [box, map] = [
      panel.getBoundingClientRect(),
      document.getElementById('map')?.getBoundingClientRect(),
    ];
    panel.style.translate = '';
    if (!map) return;
    const side = box.left + box.right < map.left + map.right ? 'left' : 'right';
    panel.dataset.corner = `${box.top + box.bottom < map.top + map.bottom ? 'top' : 'bottom'} ${side}`;
    hideCovered();
  }
  for (const type of ['pointerup', 'pointercancel']) panel.addEventListener(type, end, { signal });
}

/** A panel on which a later one would lie waits out of sight, with all that it holds, until there is room again. */
function hideCovered(): void {
  const shown: { panel: HTMLElement; box: DOMRect }[] = [];
  const open = document.querySelectorAll<HTMLElement>('.atlas-panel.open[data-corner]');
  for (const panel of [...open].reverse()) {
    const box = panel.getBoundingClientRect();
    const isCovered = shown.some(({ box: later }) => areOverlapping(box, later));
    panel.classList.toggle('covered', isCovered);
    if (!isCovered) shown.push({ panel, box });
  }
  noteShown(shown.map(({ panel }) => panel));
}

/**
 * Tells the style sheets where panels are, since notices and popups keep clear of them. Rules with `:has()` would cost
 * every frame in which the map is zoomed.
 */
function noteShown(panels: HTMLElement[]): void {
  const sheet = panels.find(({ classList }) => classList.contains('atlas-panel-sheet'));
  const corners = panels.map(({ dataset }) => dataset.corner);
  document.body.dataset.mapPanels = [...corners, sheet ? 'sheet' : ''].join(' ').trim();
  // As high as it may grow: a popup that opens beside a growing sheet would otherwise be measured too early.
  document.body.style.setProperty('--map-sheet', sheet ? getComputedStyle(sheet).maxHeight : '0px');
}

export function mapPanelHead(
  title: unknown,
  close: () => void,
  button?: Parameters<typeof closeButtonView>[1],
) {
  return html`<div class="atlas-panel-head"><h2>${phrase(title)}</h2>${closeButtonView(close, button)}</div>`;
}

/** The margins of the map that keep something in sight: the given ones, and what open panels cover. */
export function clearOfPanels(across: number, down = across) {
  const frame = document.getElementById('map')?.getBoundingClientRect() ?? new DOMRect();
  const margin = { left: across, right: across, top: down, bottom: down };
  for (const panel of document.querySelectorAll('.atlas-panel.open:not(.covered), .verse-popout.open')) {
    const box = panel.getBoundingClientRect();
    const reach = {
      left: box.right - frame.left,
      right: frame.right - box.left,
      top: box.bottom - frame.top,
      bottom: frame.bottom - box.top,
    };
    const besideIt = reach.left < reach.right ? 'left' : 'right';
    const side =
      frame.width - box.width >= POPUP_ROOM ? besideIt : reach.top < reach.bottom ? 'top' : 'bottom';
    margin[side] = Math.max(margin[side], reach[side] + GAP);
  }
  // Between two panels there may be no room left.
  if (frame.width - margin.left - margin.right < POPUP_ROOM / 2) margin.left = margin.right = across;
  if (frame.height - margin.top - margin.bottom < POPUP_ROOM / 2) margin.top = margin.bottom = down;
  const pair = (x: number, y: number): [number, number] => [x, y];
  return {
    paddingTopLeft: pair(margin.left, margin.top),
    paddingBottomRight: pair(margin.right, margin.bottom),
  };
}
