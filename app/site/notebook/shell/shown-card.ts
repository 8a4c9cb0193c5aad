import { elementById } from '../../lib/page/page';
import { createInSight } from '../../lib/ui/keep-in-sight';
import type { NotebookNote } from '../core/types';

const SHOWN_CARD = '.nb-card[aria-current="true"]';

let lastPlace = '';
let lastQuery = '';
const keepInSight = createInSight();

/** Leads into the list: to the shown card or, where a search has others, to the first. */
export function focusShownCard(): HTMLElement | undefined {
  const titles = [SHOWN_CARD, '.nb-card'].flatMap(
    (card) => document.querySelector<HTMLElement>(`${card} .nb-card-title`) ?? [],
  );
  titles[0]?.focus();
  return titles[0];
}

/**
 * Scrolls to the shown card when it is another or has moved, and to the best notes of a new search. Otherwise the list stays where the
 * user has left it.
 */
export function keepShownCardInSight(
  notes: NotebookNote[],
  shownId: string | undefined,
  query: string,
): void {
  const place = `${notes.findIndex(({ id }) => id === shownId)} ${shownId}`;
  if (place === lastPlace && query === lastQuery) return;
  const sought = query && query !== lastQuery ? '.nb-card' : SHOWN_CARD;
  lastPlace = place;
  lastQuery = query;
  keepInSight(elementById('nb-list'), sought);
}
