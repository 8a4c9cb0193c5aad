import { asColour, type Colour } from '../../highlights/core/colours';
import { markedRefs, verseRef } from '../chapter/verse-resource';

/** The name under which a verse has its mark, or would get one. */
function refMarkedAs(type: string, verse: number): string {
  return markedRefs(verse).find((ref) => window.ZanLibrary?.has(ref, type)) ?? verseRef(verse);
}

export function currentHighlight(verse: number): Colour | 'none' {
  const ref = refMarkedAs('highlight', verse);
  const highlight = window.ZanLibrary?.on([ref]).find(({ type }) => type === 'highlight');
  return highlight ? asColour(highlight.color) : 'none';
}

export function isBookmarked(verse: number): boolean {
  return window.ZanLibrary?.has(refMarkedAs('bookmark', verse), 'bookmark') ?? false;
}

/** Highlights a verse. Choosing the colour that it has takes that away. */
export function setHighlightVerse(verse: number, colour: Colour | 'none'): void {
  const current = currentHighlight(verse);
  if (current !== 'none') window.ZanLibrary?.toggleHighlight(refMarkedAs('highlight', verse));
  if (colour !== 'none' && colour !== current) window.ZanLibrary?.toggleHighlight(verseRef(verse), colour);
}

export function toggleBookmarkVerse(verse: number): void {
  window.ZanLibrary?.toggleBookmark(refMarkedAs('bookmark', verse));
}
