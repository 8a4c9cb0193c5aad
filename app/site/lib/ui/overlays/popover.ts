import { addStyle } from '../../page/page';
import { createOverlay, focusInside, named, type Overlay, type OverlayOptions } from './layers';
import { showOnTop } from './on-top';
import { type Placement, placeBeside } from './place-beside';
import css from './popover.css';

export interface PopoverOptions extends OverlayOptions, Placement {
  role?: 'dialog' | 'menu' | 'listbox';
  /** False for suggestions, which leave the focus in the field that they complete. */
  takesFocus?: false;
  /** Ends when the page scrolls or changes its size. Otherwise it follows its anchor. */
  closesOnMove?: true;
  /** Stays where its module has put it in the document, as beside its button. Not for use over a dialog. */
  inPlace?: true;
  /** Where it stands, if not at the element that opened it: a caret, a selection, the pointer. */
  place?(): DOMRect | undefined;
}

export interface Popover extends Overlay {
  /** Places it again, after its content has changed its size. */
  place(): void;
}

/** A small panel beside the element that it is opened with. One of the page's markup may serve. */
export function createPopover(
  options: PopoverOptions = {},
  element = document.createElement('div') as HTMLElement,
): Popover {
  addStyle('hub-popover-style', css);
  named(element, 'hub-popover', options);
  element.role = options.role ?? 'dialog';
  element.popover = 'manual';
  let shown: { anchor: Element | null; watch: AbortController } | undefined;

  function place(): void {
    if (!shown) return;
    placeBeside(
      element,
      options.place?.() ?? shown.anchor?.getBoundingClientRect() ?? new DOMRect(),
      options,
    );
  }

  function onMove({ target }: Event): void {
    if (target instanceof Node && element.contains(target)) return;
    if (options.closesOnMove) popover.close();
    else place();
  }

  const popover = createOverlay(element, options, {
    kind: 'fleeting',
    show(anchor) {
      shown = { anchor, watch: new AbortController() };
      const { signal } = shown.watch;
      markExpanded(anchor, true);
      element.classList.add('open');
      if (options.inPlace) element.showPopover();
      else showOnTop(element);
      place();
      if (options.takesFocus !== false) focusInside(element);
      const isNews = scrollsSince(anchor);
      document.addEventListener('scroll', (event) => isNews(event) && onMove(event), {
        capture: true,
        signal,
      });
      window.addEventListener('resize', onMove, { signal });
    },
    hide() {
      shown?.watch.abort();
      markExpanded(shown?.anchor, false);
      shown = undefined;
      if (element.matches(':popover-open')) element.hidePopover();
    },
  });
  return { ...popover, place };
}

/**
 * Makes a test for scrolls that come after this moment. The browser reports a scroll only with the next frame, also one
 * that had brought the anchor into sight.
 */
function scrollsSince(anchor: Element | null): (scroll: Event) => boolean {
  const offsetOf = (box: Element) => `${box.scrollLeft} ${box.scrollTop}`;
  const before = new Map<Element, string>();
  for (let box = anchor; box; box = box.parentElement) before.set(box, offsetOf(box));
  return ({ target }) => {
    const box = target instanceof Element ? target : document.documentElement;
    const isNews = before.get(box) !== offsetOf(box);
    before.delete(box);
    return isNews;
  };
}

function markExpanded(anchor: Element | null | undefined, isExpanded: boolean): void {
  if (anchor?.matches('button, a, [role="button"], [aria-expanded]'))
    anchor.ariaExpanded = String(isExpanded);
}
