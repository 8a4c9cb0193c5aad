import { scrollToMiddle } from '../../lib/page/page';
import { loadVerses } from '../data/files';
import { openMorphSheet } from '../morphology/sheet';
import { state } from '../state';
import { PER_PAGE } from './occurrences';
import { renderResults } from './results';

const HIGHLIGHT_MS = 3600;

/** Brings an occurrence into view, unless the scope leaves it out. */
export async function focusOccurrence(ordinal: number, opensSheet: boolean): Promise<void> {
  const { filtered } = state;
  const place = filtered.findIndex((occurrence) => occurrence.ordinal === ordinal);
  const pair = filtered[place]?.pair;
  if (!pair) return;
  const page = Math.floor(place / PER_PAGE);
  if (page !== state.page) await renderResults(page);
  const [verse] = await loadVerses([pair]);

  const card = document.querySelector(`.vcard[data-occ="${ordinal}"]`);
  if (!card || state.filtered !== filtered) return;
  // The mark is an attribute, since a repaint writes the classes anew.
  card.toggleAttribute('data-revealed', true);
  setTimeout(() => card.removeAttribute('data-revealed'), HIGHLIGHT_MS);
  card.parentElement?.classList.add('revealing');
  scrollToMiddle(card);
  const id = verse?.strongs[verse.ti];
  if (opensSheet && id) openMorphSheet(id, verse);
}
