const TO_PASSAGE = 'a[href^="/read/?ref="]:not([target])';

/** Opens an address of ours. The reader turns its pages itself, and goes on reading aloud. */
export function openAddress(address: string): void {
  const [, passage] = /^\/read\/\?(ref=.*)/.exec(address) ?? [];
  if (passage && location.pathname === '/read/') location.hash = passage;
  else location.assign(address);
}

/** For the clicks on what lies over a page: where that is the reader, it turns to a link's passage, and is seen again. */
export function followInReader(event: MouseEvent, close?: () => void): void {
  const link = event.target instanceof Element && event.target.closest(TO_PASSAGE);
  const isForBrowser = event.ctrlKey || event.metaKey || event.shiftKey || event.altKey;
  if (!link || isForBrowser || event.defaultPrevented || location.pathname !== '/read/') return;
  event.preventDefault();
  close?.();
  openAddress(link.getAttribute('href') ?? '');
}
