import type { Text as SharedText } from 'yjs';
import { compare, gapBetween, textOf } from './compare';
import type { Run } from './runs';
import { cutRuns, insertRuns, restyle } from './shared-text';

type Library = typeof import('yjs');

interface Versions {
  /** The text as all have it now. */
  target: SharedText;
  /** The same text as it was when somebody began to write beside the others. It is changed. */
  past: SharedText;
  /** What they have made of it. */
  runs: Run[];
}

/**
 * Brings what was written beside the others into the text: just the words that were changed, each at its place. Such
 * words may come on two ways, so what stands there already isn't added again.
 */
export function joinRuns(Y: Library, { target, past, runs }: Versions): void {
  const [now, then] = [target.doc, past.doc];
  if (!now || !then) return;
  const known = Y.encodeStateVector(then);
  const { kept, changes } = compare(past.toString(), runs);
  const places = changes.map(({ from, to }) => [
    Y.createRelativePositionFromTypeIndex(past, from, -1),
    Y.createRelativePositionFromTypeIndex(past, to),
  ]);
  for (const stretch of kept) restyle(past, stretch.runs, stretch.from);
  for (const { from, to } of changes.toReversed()) if (to > from) past.delete(from, to - from);
  Y.applyUpdate(now, Y.encodeStateAsUpdate(then, known));
  now.transact(() => {
    for (const [index, { runs }] of changes.entries()) {
      const [from = 0, to = from] = (places[index] ?? []).map(
        (place) => Y.createAbsolutePositionFromRelativePosition(place, now)?.index,
      );
      addMissing(target, from, to, runs);
    }
  });
}

function addMissing(target: SharedText, from: number, to: number, runs: Run[]): void {
  const [there, words] = [target.toString().slice(from, to), textOf(runs)];
  if (there.includes(words)) return;
  // Words that were still being typed, or had nothing before them, when they came first.
  const at = /^\s/.test(there) ? words.indexOf(there) : ` ${words}`.indexOf(` ${there}`);
  if (there.trim() && at >= 0) {
    insertRuns(target, to, cutRuns(runs, at + there.length));
    insertRuns(target, from, cutRuns(runs, 0, at));
  } else insertRuns(target, from, [...runs, ...gapBetween(words, there)]);
}
