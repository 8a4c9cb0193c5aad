import { asColour, type Colour } from '../../highlights/core/colours';
import { verseRef } from '../chapter/verse-resource';

export function currentHighlight(verse: number): Colour | 'none' {
  const ref = verseRef(verse);
  const highlight = window.ZanLibrary?.list('highlight').find((item) => item.ref === ref);
  return highlight ? asColour(highlight.color) : 'none';
}

export function isBookmarked(verse: number): boolean {
  return window.ZanLibrary?.has(verseRef(verse), 'bookmark') ?? false;
}

/** Highlights a verse. Choosing the colour that it has takes that away. */
export function setHighlightVerse(verse: number, colour: Colour | 'none'): void {
  const current = currentHighlight(verse);
  if (current !== 'none') window.ZanLibrary?.toggleHighlight(verseRef(verse));
  if (colour !== 'none' && colour !== current) window.ZanLibrary?.toggleHighlight(verseRef(verse), colour);
}

export function toggleBookmarkVerse(verse: number): void {
  window.ZanLibrary?.toggleBookmark(verseRef(verse));
}
