import { elementById } from '../../lib/page/page';
import { type Caret, caretAt, endsOf } from '../../lib/writing/caret';
import { contentsOf } from '../core/contents';
import { patternOf, type Query } from '../core/replace';
import { lengthOf, linesOf, wordsOf } from '../core/rich-text/lines';
import { isVerse, parseInitialContent } from '../core/rich-text/tree';
import type { Doc, RichText } from '../core/types';
import { showField, shownTexts } from '../documents/history';
import { layOutAllSections } from '../documents/scrolling';
import { rangeOf } from '../rich-editor/caret';
import { readSurface } from '../rich-editor/read';

/** Where a text stands: in which of the document's texts, and at which letters. */
export interface Match {
  field: number;
  caret: Caret;
  /** Whether it is the Bible's, which is found, but never replaced. */
  isQuoted: boolean;
}

const [ALL, ONE] = ['bx-found', 'bx-found-one'];

export function matchesIn(doc: Doc, query: Query): Match[] {
  return contentsOf(doc).fields.flatMap(({ value }, field) =>
    placesIn(value, query).map((place) => ({ field, ...place })),
  );
}

/** As many as can be replaced: none reaches from one line into the next. */
function placesIn(value: RichText, query: Query): Omit<Match, 'field'>[] {
  const pattern = patternOf(query);
  let at = 0;
  return linesOf(parseInitialContent(value).content ?? []).flatMap((line) => {
    const start = at;
    at += lengthOf(line) + 1;
    return [...wordsOf(line.runs).matchAll(pattern)].map(({ index, 0: found }) => ({
      caret: { anchor: start + index, focus: start + index + found.length },
      isQuoted: isVerse(line.kind),
    }));
  });
}

/** The match that follows a place, or comes before it. After the last one the first follows. */
export function matchFrom(matches: Match[], place: Partial<Match>, isBackwards: boolean): Match | undefined {
  const { field = 0, caret = { anchor: 0, focus: 0 } } = place;
  const [from, to] = endsOf(caret);
  const isAhead = (match: Match) =>
    match.field > field || (match.field === field && match.caret.anchor >= to);
  const isBehind = (match: Match) =>
    match.field < field || (match.field === field && match.caret.focus <= from);
  return isBackwards ? (matches.findLast(isBehind) ?? matches.at(-1)) : (matches.find(isAhead) ?? matches[0]);
}

/** The matches beside a place, of which the first one is at it or behind it. */
export function matchesBeside(matches: Match[], place: Partial<Match>): Match[] {
  const at = place.caret && { ...place, caret: caretAt(endsOf(place.caret)[0]) };
  return [false, true].flatMap((isBackwards) => matchFrom(matches, at ?? place, isBackwards) ?? []);
}

/** A place in a text in which all matches have been replaced. */
export function placeAfter<Where extends Partial<Match>>(
  place: Where,
  matches: Match[],
  replacement: string,
): Where {
  const growthOf = ({ caret: { anchor, focus } }: Match) =>
    '-'.repeat(focus - anchor).replace(/.+/, replacement).length - (focus - anchor);
  const moved = (position: number) => {
    const isBefore = ({ field, caret }: Match) => field === place.field && caret.focus <= position;
    return matches.filter(isBefore).reduce((at, match) => at + growthOf(match), position);
  };
  const { caret } = place;
  return caret ? { ...place, caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) } } : place;
}

/** Colours matches in the text, and brings one of them into view. The writer's own selection stays. */
export function paintMatches(matches: Match[], one?: Match): void {
  clearMatches();
  if (!one) return;
  layOutAllSections();
  showField(one.field);
  const ranges = shownTexts().flatMap(({ field, surface }) => {
    const found = matches.filter((match) => match.field === field);
    const { leaves } = found.length > 0 ? readSurface(surface) : { leaves: [] };
    return found.map((match) => ({ match, range: rangeOf(match.caret, leaves) }));
  });
  const here = ranges.find(({ match }) => match === one)?.range;
  CSS.highlights.set(ALL, new Highlight(...ranges.map(({ range }) => range)));
  if (!here) return;
  CSS.highlights.set(ONE, Object.assign(new Highlight(here), { priority: 1 }));
  const centre = elementById('editor');
  const top = here.getBoundingClientRect().top - centre.getBoundingClientRect().top;
  // On a narrow window the dialog covers the lower half.
  centre.scrollTop += top - centre.clientHeight / 3;
}

export function clearMatches(): void {
  for (const name of [ALL, ONE]) CSS.highlights.delete(name);
}
