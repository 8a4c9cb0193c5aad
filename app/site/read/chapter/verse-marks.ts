import { asColour, colours } from '../../highlights/core/colours';
import type { LibraryItem } from '../../highlights/core/items';
import { overlap, type Passage, spanOf } from '../../lib/bible/passage';
import { isWrittenAbout } from '../notes/note-drafts';
import { reader } from '../page-names';
import { covers, marksInBook, passagesOf } from './marks';
import { canonicalKey, isRangeSelected, selectedPassages } from './verse-resource';

function versesOnScreen(): [verse: number, element: HTMLElement][] {
  const elements = document.querySelectorAll<HTMLElement>('#verses > .verse');
  return [...elements].map((element) => [Number(element.dataset.v), element]);
}

/**
 * Marks the selected verse, and the range if there is one. From that verse the Tab key leads on to its card: the pager
 * between them would take the text to the chapter's end.
 */
export function markSelection(): void {
  for (const button of document.querySelectorAll<HTMLElement>('.ch-pager button')) {
    button.tabIndex = reader.state.v ? -1 : 0;
  }
  const ranges = isRangeSelected() ? selectedPassages() : [];
  for (const [verse, element] of versesOnScreen()) {
    const { classList } = element;
    const isSelected = verse === reader.state.v;
    const own = { c: reader.state.c, v: verse, v2: null };
    const range = ranges.find((one) => overlap(one, own));
    element.ariaCurrent = isSelected ? 'true' : null;
    classList.toggle('sel', isSelected);
    classList.toggle('range-sel', range !== undefined);
    classList.toggle('range-edge', range !== undefined && isEdge(own, range));
  }
}

/** Whether a passage begins or ends with this verse. */
function isEdge(verse: Passage, passage: Passage): boolean {
  const [place] = spanOf(verse);
  return spanOf(passage).includes(place);
}

/** Marks the highlighted and the bookmarked verses. Of two highlights on one verse the newer is seen. */
export function applyAllHighlights(): void {
  if (!window.ZanLibrary) return;
  const { c } = reader.state;
  const inChapter = (item: LibraryItem) =>
    passagesOf(item).some((own) => overlap(own, { c, v: null, v2: null }));
  const marks = marksInBook().filter(inChapter);
  const highlights = marks.filter(({ type }) => type === 'highlight');
  const bookmarks = marks.filter(({ type }) => type === 'bookmark');
  for (const [verse, { classList }] of versesOnScreen()) {
    const isHere = (item: LibraryItem) => covers(item, { c, v: verse, v2: null });
    const highlight = highlights.find(isHere);
    for (const colour of colours)
      classList.toggle(`vhl-${colour}`, highlight !== undefined && colour === asColour(highlight.color));
    classList.toggle('vbm', bookmarks.some(isHere));
  }
}

/** Marks the verses that the user has written about. */
export function markUserNotes(): void {
  for (const [verse, element] of versesOnScreen()) {
    const hasNote = isWrittenAbout(canonicalKey(verse));
    const mark = element.querySelector('.unote-mark');
    element.classList.toggle('has-unote', hasNote);
    if (hasNote && !mark) element.append(noteMark());
    else if (!hasNote) mark?.remove();
  }
}

function noteMark(): HTMLElement {
  const mark = document.createElement('sup');
  mark.className = 'unote-mark';
  mark.textContent = '✎';
  return mark;
}
