import { isRecord } from '../../lib/store/storage';
import { onSpareEscape } from '../../lib/ui/overlays/layers';
import type { RailSide } from '../../lib/ui/rails';

/**
 * In the split view, the buttons for a pane's side rails are the split page's. This tells that page which rails there
 * are and whether they are open, and does what it asks. All that it knows stands in the rails' classes.
 */
export type SplitPaneMessage =
  // From a pane to the split page.
  | { type: 'qv:split-pane-ready'; caps: Record<RailSide, boolean> }
  | { type: 'qv:split-rail-state'; side: RailSide; open: boolean }
  | { type: 'qv:split-pane-focus' }
  // From the split page to a pane.
  | { type: 'qv:split-rail-toggle'; side: RailSide }
  | { type: 'qv:split-rails-close' }
  | { type: 'qv:split-action'; action: string; params?: unknown };

declare global {
  interface Window {
    __QvSplitPaneBridgeMounted?: boolean;
  }
}

const SIDES = ['left', 'right'] as const;
/** Where a page has its rails: the first that is found counts. */
const RAILS = {
  left: ['.hub-rail.left', '#railLeft', '#cat-sidebar'],
  right: ['.hub-rail.right', '#railRight'],
};
const TOGGLES = {
  left: ['[data-rail-toggle="left"]', '#cat-rail-toggle', '#btnOutline'],
  right: ['[data-rail-toggle="right"]', '#btnTools'],
};
/** Some pages build a rail after they have started. */
const ANNOUNCE_AGAIN_MS = 600;

/** Starts to speak with the split page. To be called when the page has been parsed. */
export function startPaneBridge(): void {
  if (window.__QvSplitPaneBridgeMounted) return;
  window.__QvSplitPaneBridgeMounted = true;
  if (window.parent === window) return;

  window.addEventListener('message', receive);
  for (const type of ['pointerdown', 'keydown']) {
    window.addEventListener(type, () => post({ type: 'qv:split-pane-focus' }), { capture: true });
  }
  onSpareEscape(closeRails);

  const observers = SIDES.map((side) => ({ side, observer: new MutationObserver(() => postState(side)) }));
  const announce = () => {
    for (const { side, observer } of observers) {
      const rail = railOf(side);
      if (rail) observer.observe(rail, { attributeFilter: ['class'] });
    }
    post({ type: 'qv:split-pane-ready', caps: { left: !!railOf('left'), right: !!railOf('right') } });
    SIDES.forEach(postState);
  };
  announce();
  setTimeout(announce, ANNOUNCE_AGAIN_MS);
}

function post(message: SplitPaneMessage): void {
  window.parent.postMessage(message, location.origin);
}

function postState(side: RailSide): void {
  post({ type: 'qv:split-rail-state', side, open: isOpen(side) });
}

function receive({ data, origin, source }: MessageEvent<unknown>): void {
  if (origin !== location.origin || (source && source !== window.parent) || !isRecord(data)) return;
  if (data.type === 'qv:split-rail-toggle' && (data.side === 'left' || data.side === 'right'))
    toggle(data.side);
  if (data.type === 'qv:split-rails-close') closeRails();
  // The drawer opens empty, so it has no use for the message's `params`.
  if (data.type === 'qv:split-action' && data.action === 'open_morph_search') window.QvMorphSearch?.open();
}

function toggle(side: RailSide): void {
  const wasOpen = isOpen(side);
  if (railOf(side)) {
    // The page's own button keeps the page in charge, but it may not be wired yet.
    firstOf(TOGGLES[side])?.click();
    if (isOpen(side) === wasOpen) toggleByClasses(side, !wasOpen);
  }
  postState(side);
}

function toggleByClasses(side: RailSide, open: boolean): void {
  const other = side === 'left' ? 'right' : 'left';
  setOpen(side, open);
  if (open && railOf(other)) {
    setOpen(other, false);
    postState(other);
  }
  showBackdrops(open);
}

function closeRails(): void {
  const open = SIDES.filter(isOpen);
  for (const side of open) setOpen(side, false);
  if (open.length > 0) showBackdrops(false);
  SIDES.forEach(postState);
}

function isOpen(side: RailSide): boolean {
  const rail = railOf(side);
  return !!rail && openClasses(rail).some((name) => rail.classList.contains(name));
}

function setOpen(side: RailSide, open: boolean): void {
  const rail = railOf(side);
  for (const name of rail ? openClasses(rail) : []) rail?.classList.toggle(name, open);
}

function openClasses(rail: Element): string[] {
  return rail.id === 'cat-sidebar' ? ['cat-rail-open', 'cat-sidebar-open'] : ['open'];
}

function showBackdrops(show: boolean): void {
  for (const { classList } of document.querySelectorAll(
    '.hub-rail-backdrop, .bx-rail-backdrop, #cat-sidebar-backdrop',
  )) {
    if (show) classList.add(classList.contains('hub-rail-backdrop') ? 'show' : 'open');
    else classList.remove('show', 'open');
  }
}

function railOf(side: RailSide): HTMLElement | undefined {
  return firstOf(RAILS[side]);
}

function firstOf(selectors: string[]): HTMLElement | undefined {
  return selectors
    .map((selector) => document.querySelector<HTMLElement>(selector))
    .find((found) => found !== null);
}
