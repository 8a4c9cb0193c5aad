import type { Doc, ID, Item, RelativePosition, Text as SharedText } from 'yjs';
import { type Caret, endsOf } from '../writing/caret';
import { indexOf } from './places';

type Library = typeof import('yjs');
type StackItem = InstanceType<Library['UndoManager']>['undoStack'][number];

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
 * `stopCapturing` parts them, however long a writer thinks between two. `around` is what takes back an edit is done within.
 */
export function createOwnEdits(
  Y: Library,
  scope: Doc | SharedText,
  origins: unknown[] = [null],
  around: <Step>(travel: () => Step) => Step = (travel) => travel(),
): (text: SharedText) => OwnEdits {
  const edits = new Y.UndoManager(scope, {
    trackedOrigins: new Set(origins),
    captureTimeout: Number.POSITIVE_INFINITY,
  });

  /**
   * What was taken out and brought back stands there in new letters, and some of these may have gone since. The library looks only for the first
   * of a stretch, so each part with a way of its own becomes one.
   */
  function partStretches({ insertions }: StackItem): void {
    edits.doc.transact((transaction) =>
      Y.iterateDeletedStructs(transaction, insertions, (item) => {
        if (!(item instanceof Y.Item) || !item.redone) return;
        const { client, clock } = item.id;
        const together = togetherFrom(Y, edits.doc, item);
        if (together < item.length) Y.getItemCleanStart(transaction, Y.createID(client, clock + together));
      }),
    );
  }

  function travel(direction: 'undo' | 'redo'): Caret | undefined {
    const stack = direction === 'undo' ? edits.undoStack : edits.redoStack;
    stack.forEach(partStretches);
    const step = around(() => edits[direction]());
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

/** How many letters of a stretch, from its first on, stand together wherever they were brought back. */
function togetherFrom(Y: Library, doc: Doc, { id, length }: Item): number {
  let together = length;
  for (let next: ID | null = id; next; ) {
    const item: Item = Y.getItem(doc.store, next) as Item;
    const before: number = next.clock - item.id.clock;
    together = Math.min(together, item.length - before);
    next = item.redone && Y.createID(item.redone.client, item.redone.clock + before);
  }
  return together;
}
