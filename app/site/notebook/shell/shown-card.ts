import { elementById, scrollWithin } from '../../lib/page/page';
import type { NotebookNote } from '../core/types';

const SHOWN_CARD = '.nb-card[aria-current="true"]';

let lastPlace = '';

export function focusShownCard(): void {
  document.querySelector<HTMLElement>(`${SHOWN_CARD} .nb-card-title`)?.focus();
}

/** Scrolls to the shown card when it is another or has moved. Otherwise the list stays where the user has left it. */
export function keepShownCardInSight(notes: NotebookNote[], shownId: string | undefined): void {
  const place = `${notes.findIndex(({ id }) => id === shownId)} ${shownId}`;
  if (place === lastPlace) return;
  lastPlace = place;
  const scroll = () => scrollWithin(elementById('nb-list'), document.querySelector<HTMLElement>(SHOWN_CARD));
  requestAnimationFrame(() => {
    scroll();
    // The cards that it brings into sight get their true height only now, and may push it out again.
    requestAnimationFrame(() => requestAnimationFrame(scroll));
  });
}
