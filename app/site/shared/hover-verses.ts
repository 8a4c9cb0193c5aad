import { whenParsed } from '../lib/page/page';
import { markRefs, watchPage } from '../verses/hover-verses/marks';
import { followMouse, hide, show } from '../verses/hover-verses/preview';

/** Marks the Bible references in a page's text, and shows their verses when the mouse rests on one. */
export interface ZanHoverVerse {
  /** Marks the references in an element's text, or in the whole page's. What the page adds is marked by itself. */
  scan(root?: Element): void;
  /** Shows what a reference names, in a card next to an element. */
  show(refStr: string, anchor: Element): void;
  hide(): void;
}

declare global {
  interface Window {
    ZanHoverVerse?: ZanHoverVerse;
  }
}

if (!window.ZanHoverVerse) {
  followMouse();
  whenParsed(() => {
    markRefs(document.body);
    watchPage();
  });
  window.ZanHoverVerse = { scan: (root = document.body) => markRefs(root), show, hide };
}
