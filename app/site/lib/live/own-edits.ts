import type { Doc, RelativePosition, Text as SharedText } from 'yjs';
import { type Caret, endsOf } from '../writing/caret';
import { indexOf } from './places';
import { type MovedTo, partStretches } from './stretches';

type Library = typeof import('yjs');

/**
 * The user's own edits, to be taken back one by one. The browser forgets those of a field into which somebody else's text
 * has come.
 */
export interface OwnEdits {
  /** Both give what is to be selected then, where that is known. */
  undo(): Caret | undefined;
  redo(): Caret | undefined;
  /** Says that what is written next doesn't go on with the last edit. */
  stopCapturing(): void;
  /** Does an edit, and keeps with it what is selected before and after that. */
  write(before: Caret, after: Caret, edit: () => void): void;
}

/** The ends of a selection, each by the letter that it stands beside: so others' words move it, and an undo brings it back. */
type Places = [from: RelativePosition, to: RelativePosition];

/**
 * Follows the user's own edits of a shared text, or of all that a document has, and gives those of each text. Letters are one edit until
 * `stopCapturing` parts them, however long a writer thinks between two. `movedTo` tells where others have put their words, and
 * what takes back an edit is done within `around`.
 */
export function createOwnEdits(
  Y: Library,
  scope: Doc | SharedText,
  origins: unknown[] = [null],
  movedTo: MovedTo = () => undefined,
  around: <Step>(travel: () => Step) => Step = (travel) => travel(),
): (text: SharedText) => OwnEdits {
  const edits = new Y.UndoManager(scope, {
    trackedOrigins: new Set(origins),
    captureTimeout: Number.POSITIVE_INFINITY,
  });

  /** Takes back an edit, or does it again, wherever its words are. All of that is one step, which leads back. */
  function stepIn(direction: 'undo' | 'redo') {
    const [stack, state] =
      direction === 'undo' ? [edits.undoStack, 'undoing' as const] : [edits.redoStack, 'redoing' as const];
    try {
      return edits.doc.transact((transaction) => {
        for (const { insertions } of stack) partStretches(Y, transaction, insertions, movedTo);
        const step = edits[direction]();
        edits[state] = true;
        return step;
      }, edits);
    } finally {
      edits[state] = false;
    }
  }

  function travel(direction: 'undo' | 'redo'): Caret | undefined {
    const step = around(() => stepIn(direction));
    // What leads back again is a new step.
    const back = (direction === 'undo' ? edits.redoStack : edits.undoStack).at(-1);
    for (const [name, places] of step?.meta ?? []) back?.meta.set(name, places);
    const places: Places | undefined = step?.meta.get(direction);
    return places && { anchor: indexOf(Y, edits.doc, places[0]), focus: indexOf(Y, edits.doc, places[1]) };
  }

  return (text) => {
    const placeAt = (at: number, side: number) => Y.createRelativePositionFromTypeIndex(text, at, side);
    function placesOf(caret: Caret): Places {
      const [from, to] = endsOf(caret);
      return [placeAt(from, from < to ? 0 : -1), placeAt(to, -1)];
    }
    return {
      undo: () => travel('undo'),
      redo: () => travel('redo'),
      stopCapturing: () => edits.stopCapturing(),
      write(before, after, edit) {
        const places = placesOf(before);
        edit();
        const { meta } = edits.undoStack.at(-1) ?? {};
        if (!meta?.has('undo')) meta?.set('undo', places);
        meta?.set('redo', placesOf(after));
      },
    };
  };
}
