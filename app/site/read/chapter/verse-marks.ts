import { asColour, colours } from '../../highlights/core/colours';
import { isWrittenAbout } from '../notes/note-drafts';
import { reader } from '../page-names';
import { canonicalKey, markedRefs, rangeBounds } from './verse-resource';

function versesOnScreen(): [verse: number, element: HTMLElement][] {
  const elements = document.querySelectorAll<HTMLElement>('#verses > .verse');
  return [...elements].map((element) => [Number(element.dataset.v), element]);
}

/** Marks the selected verse, and the range if there is one. */
export function markSelection(): void {
  const range = rangeBounds();
  for (const [verse, element] of versesOnScreen()) {
    const { classList } = element;
    const isSelected = verse === reader.state.v;
    element.ariaCurrent = isSelected ? 'true' : null;
    classList.toggle('sel', isSelected);
    classList.toggle('range-sel', range !== null && verse >= range.a && verse <= range.b);
    classList.toggle('range-edge', verse === range?.a || verse === range?.b);
  }
}

/** Marks the highlighted and the bookmarked verses. */
export function applyAllHighlights(): void {
  const library = window.ZanLibrary;
  if (!library) return;
  const verses = versesOnScreen().map(([verse, { classList }]) => ({ refs: markedRefs(verse), classList }));
  const marks = library.on(verses.flatMap(({ refs }) => refs));
  const ofType = (wanted: string) => marks.filter(({ type }) => type === wanted);
  const highlights = new Map(ofType('highlight').map(({ ref, color }) => [ref, asColour(color)]));
  const bookmarks = new Set(ofType('bookmark').map(({ ref }) => ref));
  for (const { refs, classList } of verses) {
    const highlight = refs.map((ref) => highlights.get(ref)).find(Boolean);
    for (const colour of colours) classList.toggle(`vhl-${colour}`, colour === highlight);
    classList.toggle(
      'vbm',
      refs.some((ref) => bookmarks.has(ref)),
    );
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
