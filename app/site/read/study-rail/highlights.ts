import { verseRef } from '../chapter/verse-resource';

/** The colours of highlights, in the order in which they are offered. */
export const colours = ['yellow', 'green', 'blue', 'pink', 'purple', 'orange'] as const;
export type Colour = (typeof colours)[number];

/** A highlight's colour. It may come from another version on another device: one that isn't known here is yellow. */
export function asColour(name: string): Colour {
  return colours.find((colour) => colour === name) ?? 'yellow';
}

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
