import { keyName } from '../ui/command-key';
import { createFollower } from '../writing/own-sentence';
import { editBetween, mapCaret, mapPosition, type TextEdit } from './text-edit';

/** As much of a text field as is needed here. */
export type TextField = Pick<
  HTMLInputElement,
  'value' | 'selectionStart' | 'selectionEnd' | 'selectionDirection' | 'setSelectionRange' | 'matches'
> &
  EventTarget;

/** One of the editor's fields, whichever element that is at the time. */
export interface BoundField {
  bind(field?: TextField | null): void;
  unbind(field?: TextField | null): void;
  /** Brings the field into line with the open document. The user's caret moves only as far as the edits require. */
  show(edits?: TextEdit[]): void;
  /**
   * Does the work at once, unless a letter is half made, as after an accent's key: new text in the field would break it
   * off.
   */
  betweenLetters(work: () => void): void;
  hasFocus(): boolean;
}

/**
 * The user's own edits, to be taken back one by one. The browser forgets those of a field into which somebody else's text
 * has come.
 */
export interface OwnEdits {
  undo(): void;
  redo(): void;
}

/**
 * `read` gives the field's text in the open document, and nothing while none is open. Without `ownEdits` the browser's
 * undo serves.
 */
export function createBoundField(
  read: () => string | undefined,
  onInput: (field: TextField) => void,
  ownEdits: () => OwnEdits | undefined = () => undefined,
): BoundField {
  let bound: TextField | undefined;
  const follow = createFollower();
  /** The work that waits while a letter is being composed; undefined at all other times. */
  let waiting: (() => void)[] | undefined;
  const listeners = Object.entries({
    input: () => bound && onInput(bound),
    keydown: travel,
    beforeinput: travel,
    compositionstart() {
      waiting ??= [];
    },
    compositionend: stopWaiting,
  });

  function stopWaiting(): void {
    const due = waiting ?? [];
    waiting = undefined;
    for (const work of due) work();
  }

  /** Takes an edit of the user's back, or back again, and leaves the caret where that was. */
  function travel(event: Event): void {
    const direction = directionOf(event as KeyboardEvent & InputEvent);
    const edits = direction && ownEdits();
    if (!edits || !bound) return;
    event.preventDefault();
    const before = bound.value;
    edits[direction]();
    const { at, inserted } = editBetween(before, bound.value);
    if (bound.value !== before) bound.setSelectionRange(at + inserted.length, at + inserted.length);
  }

  function show(edits?: TextEdit[]): void {
    const text = read();
    if (!bound || text === undefined || text === bound.value) return;
    const { value, selectionStart, selectionEnd, selectionDirection } = bound;
    const moves = edits ?? [editBetween(value, text)];
    const isPlace = selectionStart === selectionEnd;
    const moved = (position: number | null) => moves.reduce(isPlace ? mapCaret : mapPosition, position ?? 0);
    const [start, end] = [moved(selectionStart), moved(selectionEnd)];
    const at = isPlace ? follow(value, text, selectionStart ?? 0, start).at : undefined;
    bound.value = text;
    bound.setSelectionRange(at ?? start, at ?? end, selectionDirection ?? undefined);
  }

  function unbind(field?: TextField | null): void {
    if (field && field !== bound) return;
    for (const [type, listener] of listeners) bound?.removeEventListener(type, listener);
    bound = undefined;
    stopWaiting();
  }

  return {
    bind(field) {
      if (!field || field === bound) return;
      unbind();
      bound = field;
      for (const [type, listener] of listeners) field.addEventListener(type, listener);
      show();
    },
    unbind,
    show,
    betweenLetters: (work) => (waiting ? void waiting.push(work) : work()),
    hasFocus: () => bound?.matches(':focus') ?? false,
  };
}

/** What the user asks for by a key, or by the browser's menu. */
export function directionOf(event: KeyboardEvent & InputEvent) {
  const { ctrlKey, metaKey, altKey, shiftKey, inputType } = event;
  if (inputType === 'historyUndo') return 'undo';
  if (inputType === 'historyRedo') return 'redo';
  if (altKey || !(ctrlKey || metaKey)) return undefined;
  const letter = keyName(event);
  if (letter === 'Z') return shiftKey ? 'redo' : 'undo';
  return letter === 'Y' && !shiftKey ? 'redo' : undefined;
}
