const TO_PASSAGE = 'a[href^="/read/?ref="]:not([target])';

/** What the reader and the builder open without loading anew, which would end the reading aloud, or take the undo from a text. */
const OPENED_HERE = /^(\/read\/|\/builder\/)(?:\?|index\.html#)((?:ref|topic)=.*)/;

/** Opens an address of ours. */
export function openAddress(address: string): void {
  const [, page, asked] = OPENED_HERE.exec(address) ?? [];
  if (asked && location.pathname.replace(/index\.html$/, '') === page) location.hash = asked;
  else location.assign(address);
}

/** Whether a click on a link opens another tab or window, or keeps what it leads to. */
export const isForBrowser = (event: MouseEvent) =>
  event.ctrlKey || event.metaKey || event.shiftKey || event.altKey;

/** For the clicks on what lies over a page: where that is the reader, it turns to a link's passage, and is seen again. */
export function followInReader(event: MouseEvent, close?: () => void): void {
  const link = event.target instanceof Element && event.target.closest(TO_PASSAGE);
  if (!link || isForBrowser(event) || event.defaultPrevented || location.pathname !== '/read/') return;
  event.preventDefault();
  close?.();
  openAddress(link.getAttribute('href') ?? '');
}
