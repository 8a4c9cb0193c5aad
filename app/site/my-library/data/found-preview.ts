import { nearestWord } from '../../lib/basics/misspelt';
import { asSearched, patternOf, placeIn } from '../../lib/basics/searched';
import { tellingWords } from '../../lib/bible/filler';
import { readPassages } from '../../lib/bible/references';
import { withoutSigns } from '../../notebook/core/text/markdown';
import { makePreview } from './items';
import type { UnifiedItem } from './types';

const BEFORE_FOUND = 30;
const ENOUGH_FOR_PREVIEW = 300;

type Found = Partial<Pick<UnifiedItem, 'title' | 'preview' | 'words'>>;

/** What a list says of an item that a search has found: its beginning or, of a long text, the place that has the words. */
export function previewOf({ title = '', preview = '', words }: Found, query: string): string {
  const typed = query.trim();
  const written = typed && words?.();
  if (!written) return preview;
  const [shown, searched] = [asSearched(`${title}\n${preview}`), asSearched(written)];
  for (const wanted of patternsFor(typed, searched)) {
    if (wanted.test(shown)) return preview;
    const index = searched.search(wanted);
    if (index >= 0) return previewFrom(written, placeIn(written, searched, index));
  }
  return preview;
}

/** What was typed, then its words, the longest first, and then what they are meant to be. */
function* patternsFor(typed: string, searched: string): Generator<RegExp> {
  yield patternOf(typed);
  if (readPassages(typed).length > 0) return;
  const words = tellingWords(typed).sort((a, b) => b.length - a.length);
  yield* words.map(patternOf);
  const known = [...new Set(searched.match(/[a-z']+/g))].map((word): [string, number] => [word, 0]);
  for (const word of words) {
    const meant = nearestWord(word, known);
    if (meant) yield patternOf(meant);
  }
}

function previewFrom(text: string, place: number): string {
  const line = text.lastIndexOf('\n', place) + 1;
  const start = place - line > BEFORE_FOUND ? text.indexOf(' ', place - BEFORE_FOUND) + 1 : line;
  const part = makePreview(withoutSigns(text.slice(Math.min(start, place), place + ENOUGH_FOR_PREVIEW)));
  return start > line ? `… ${part}` : part;
}
