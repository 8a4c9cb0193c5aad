import { asColour, type Colour } from '../../highlights/core/colours';
import { type Mark, marksOnScreen } from '../chapter/marks';
import { rangeBounds, selectionResource, verseRef } from '../chapter/verse-resource';

/** What a colour is chosen for: the selected range, else the verse. */
const chosen = (verse: number) => rangeBounds() ?? { a: verse, b: verse };

const covers = ({ first, last }: Mark, { a, b }: { a: number; b: number }) => first <= a && b <= last;

const coveringHighlight = (verse: number) =>
  marksOnScreen('highlight').find((mark) => covers(mark, chosen(verse)));

export function currentHighlight(verse: number): Colour | 'none' {
  const mark = coveringHighlight(verse);
  return mark ? asColour(mark.item.color) : 'none';
}

/** Highlights the selected range, or a verse. Choosing the colour that it has takes that away. */
export function setHighlightVerse(verse: number, colour: Colour | 'none'): void {
  const { a, b } = chosen(verse);
  const current = coveringHighlight(verse);
  const isAgain = current && asColour(current.item.color) === colour;
  const highlights = marksOnScreen('highlight');
  const inside = highlights.filter(({ first, last }) => a <= first && last <= b);
  const touching = highlights.filter(({ first, last }) => first <= b && a <= last);
  const outdated = isAgain ? [current] : colour === 'none' ? touching : inside;
  for (const ref of new Set(outdated.map(({ item }) => item.ref))) window.ZanLibrary?.toggleHighlight(ref);
  if (colour === 'none' || isAgain) return;
  window.ZanLibrary?.toggleHighlight(a < b ? (selectionResource().ref ?? '') : verseRef(verse), colour);
}

const bookmarkOf = (verse: number) =>
  marksOnScreen('bookmark').find((mark) => covers(mark, { a: verse, b: verse }));

export function isBookmarked(verse: number): boolean {
  return bookmarkOf(verse) !== undefined;
}

export function toggleBookmarkVerse(verse: number): void {
  window.ZanLibrary?.toggleBookmark(bookmarkOf(verse)?.item.ref ?? verseRef(verse));
}
