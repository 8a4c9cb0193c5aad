/*
 * Gives takeVerses the verses on screen for a clipboard or drag event, each with its text element,
 * book, chapter and number.
 */
import { bookById } from '../../lib/bible/books';
import { type ShownVerse, takeVerses } from '../../lib/writing/copied-verses';
import { reader } from '../page-names';

function shownVerses(): ShownVerse[] {
  const { bid, c } = reader.state;
  const book = bookById(bid);
  const texts = book ? [...document.querySelectorAll('#verses .vtxt')] : [];
  return texts.flatMap((element) => {
    // The element is the span of text; the number stands on the paragraph around it.
    const v = Number(element.closest<HTMLElement>('.verse')?.dataset.v);
    return book ? { element, book, c, v, v2: null } : [];
  });
}

export const takePassage = (event: ClipboardEvent | DragEvent): void => takeVerses(event, shownVerses);
