import type { ContentString, ID, Item, Text as SharedText, YTextEvent } from 'yjs';
import { type Caret, caretAt, endsOf, type MoveCaret, moveSelected } from '../writing/caret';
import { type Letters, letterOf, lettersAt, piecesOf } from './letters';
import { indexOf } from './places';
import { editsOf, mapPosition } from './text-edit';
import { areOfOne } from './writers';

type Library = typeof import('yjs');

/** What was selected, by its first and its last letter. A mere place stands between them: before the first one, and behind the last. */
interface Held extends Caret {
  first: ID | undefined;
  last: ID | undefined;
}

/**
 * Tells where what is selected has gone in the changes of a text. It is held by its letters: these may be cut in one change, and put in elsewhere by
 * a later one. `homeOf` tells where a letter of the text stands by now, and `writerOf` whose it was first.
 */
export function createSelections(
  Y: Library,
  text: SharedText,
  homeOf: (letter: ID) => ID | undefined,
  writerOf: (letter: ID) => number,
) {
  /** What had lost its letters in the last change, by the place where these were. */
  let held = new Map<string, Held>();

  const placeOf = (letter: ID) =>
    indexOf(Y, text.doc, Y.createRelativePositionFromJSON({ item: letter }), false);

  const isOfWord = (letter?: ID) => letter !== undefined && /\S/.test(letterOf(Y, text, letter));

  /** How many letters somebody has just written on behind one of theirs, in the same line. */
  function growthBehind(letter: ID, { transaction }: YTextEvent): number {
    const { doc, beforeState, deleteSet } = transaction;
    const own = Y.getItem(doc.store, letter) as Item;
    const writer = writerOf(letter);
    const isLast = letter.clock === own.id.clock + own.length - 1;
    if (!isLast || writer === doc.clientID || LINE_END.test(letterOf(Y, text, letter))) return 0;
    let written = '';
    for (let next = own.right; next; next = next.right) {
      const { id, deleted, countable, content } = next;
      const isNew = id.clock >= (beforeState.get(id.client) ?? 0);
      if (deleted ? isNew || !Y.isDeleted(deleteSet, id) : !countable) continue;
      if (!isNew || !areOfOne(id.client, writer)) break;
      written += (content as ContentString).str;
    }
    return written.search(/[\n\u2028]|$/);
  }

  /** Where something is by its letters, if these are still together. */
  function find({ anchor, focus, first, last }: Held, event: YTextEvent): Caret | undefined {
    const [from, to] = [first, last].map((letter) => letter && homeOf(letter));
    const [hasFirstMoved, hasLastMoved] = [from !== first, to !== last];
    if (anchor === focus) {
      // Whoever stands before a word goes with that.
      const isBeforeWord = hasFirstMoved && isOfWord(first) && !isOfWord(last);
      if (from && isBeforeWord) return caretAt(placeOf(from));
      // Amid what somebody is writing, a caret would part that.
      return to && caretAt(placeOf(to) + 1 + growthBehind(to, event));
    }
    // Where only one end has moved, others' words may be between the two.
    if (!from || !to || hasFirstMoved !== hasLastMoved) return undefined;
    const [start, end] = [placeOf(from), placeOf(to) + 1];
    if (start >= end) return undefined;
    return anchor < focus ? { anchor: start, focus: end } : { anchor: end, focus: start };
  }

  return {
    /** To be called when the user has written: from then on they are where that was. */
    forget: () => held.clear(),
    /** Tells where something is after a change that was selected before it. */
    follow(event: YTextEvent): MoveCaret {
      const known = held;
      held = new Map();
      let letters: Letters[] | undefined;
      function letterAt(at: number): ID | undefined {
        letters ??= piecesOf(text, event.transaction).filter(({ state }) => state !== 'new');
        return at < 0 ? undefined : lettersAt({ words: '', letters }, at, 1)[0];
      }
      return (caret) => {
        const [from, to] = endsOf(caret);
        const own = known.get(nameOf(caret)) ?? { ...caret, first: letterAt(from), last: letterAt(to - 1) };
        const found = find(own, event);
        if (found) return found;
        const now = moveSelected(caret, (at) => editsOf(event.delta).reduce(mapPosition, at));
        if (!held.has(nameOf(now))) held.set(nameOf(now), own);
        return now;
      };
    },
  };
}

const LINE_END = /[\n\u2028]/;

const nameOf = ({ anchor, focus }: Caret) => `${anchor}:${focus}`;
