import { View } from 'foliate-js/view.js';
import { disarmBook } from '../academy/epub/disarm';
import { safeLink } from '../lib/links/safe-link';

export interface BookChapter {
  label?: string;
  href?: string;
  subitems?: BookChapter[] | null;
}

/** Where the reader is: a place that outlives another size of letters, and how far into the book that is. */
export interface BookPlace {
  cfi?: string;
  /** From 0 to 1. */
  fraction?: number;
  /** False where the reader stays, and the pages were only laid out anew or for the first time. */
  isMove: boolean;
}

export interface BookView {
  element: HTMLElement;
  contents: BookChapter[];
  /** Shows the first page, and tells of each page from then on. */
  start(onPlace: (place: BookPlace) => void): Promise<void>;
  /** To a place, or to a link of the contents. */
  goTo(place: string): Promise<unknown>;
  turn(by: 1 | -1): Promise<unknown>;
  /** Makes the letters larger. The pages are laid out anew, and so none is cut off. */
  enlarge(factor: number): void;
  close(): void;
}

/** The library that reads EPUB books. None runs a script here, or loads anything from elsewhere. */
export interface EpubReader {
  open(address: string, signal?: AbortSignal): Promise<BookView>;
}

declare global {
  interface Window {
    EpubReader?: EpubReader;
  }
}

/** For books that bring no look of their own. */
const BOOK_STYLE = ':where(html) { font-family: Georgia, "EB Garamond", serif; line-height: 1.5 }';

async function open(address: string, signal?: AbortSignal): Promise<BookView> {
  const response = await fetch(address, { signal });
  if (!response.ok) throw new Error(`The file could not be loaded (${response.status}).`);
  // The library goes by the name's ending.
  const file = new File([await response.blob()], 'volume.epub', { type: 'application/epub+zip' });
  const view = new View();
  view.style.cssText = 'display: block; height: 100%';
  await view.open(file);
  view.renderer.setStyles?.(BOOK_STYLE);
  disarmBook(view.book);
  view.addEventListener('external-link', (event) => {
    event.preventDefault();
    openOutside((event as CustomEvent<{ href: string }>).detail.href);
  });
  view.addEventListener('load', (event) => {
    const { doc } = (event as CustomEvent<{ doc: Document }>).detail;
    doc.addEventListener('keydown', (pressed) => passOn(pressed, view));
    doc.addEventListener('click', keepInBook);
  });
  return {
    element: view,
    contents: view.book.toc ?? [],
    async start(onPlace) {
      let isOpen = false;
      view.renderer.addEventListener('relocate', (event) => {
        const { reason } = (event as CustomEvent<{ reason?: string }>).detail;
        onPlace({ ...view.lastLocation, isMove: isOpen && reason !== 'anchor' });
      });
      await view.init({});
      isOpen = true;
    },
    goTo: (place) => view.goTo(place),
    turn: (by) => (by > 0 ? view.next() : view.prev()),
    enlarge: (factor) =>
      view.renderer.setStyles?.(`${BOOK_STYLE} html { font-size: ${100 * factor}% !important }`),
    close() {
      view.close();
      view.remove();
    },
  };
}

function openOutside(address: string | null): void {
  if (address && URL.canParse(address) && safeLink(address))
    window.open(address, '_blank', 'noopener,noreferrer');
}

/** The library follows plain links. Those of drawings and maps would show another site in the book's place. */
function keepInBook(event: Event): void {
  const link = (event.target as Element).closest('a, area');
  if (!link || link.matches('a[href]')) return;
  event.preventDefault();
  openOutside(link.getAttribute('href') ?? link.getAttributeNS('http://www.w3.org/1999/xlink', 'href'));
}

/** A book's page is a frame, whose keys the page around it wouldn't hear: neither Escape nor the arrows. */
function passOn(pressed: KeyboardEvent, view: HTMLElement): void {
  const { key, code, keyCode, ctrlKey, metaKey, altKey, shiftKey } = pressed;
  const same = { key, code, keyCode, ctrlKey, metaKey, altKey, shiftKey, bubbles: true, cancelable: true };
  if (!view.dispatchEvent(new KeyboardEvent('keydown', same))) pressed.preventDefault();
}

window.EpubReader ??= { open };
