import { editBetween, mapPosition, type TextEdit } from './text-edit';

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

/** `read` gives the field's text in the open document, and nothing while none is open. */
export function createBoundField(
  read: () => string | undefined,
  onInput: (field: TextField) => void,
): BoundField {
  let bound: TextField | undefined;
  /** The work that waits while a letter is being composed; undefined at all other times. */
  let waiting: (() => void)[] | undefined;
  const listeners = Object.entries({
    input: () => bound && onInput(bound),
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

  function show(edits?: TextEdit[]): void {
    const text = read();
    if (!bound || text === undefined || text === bound.value) return;
    const { value, selectionStart, selectionEnd, selectionDirection } = bound;
    const moves = edits ?? [editBetween(value, text)];
    const moved = (position: number | null) => moves.reduce(mapPosition, position ?? 0);
    bound.value = text;
    bound.setSelectionRange(moved(selectionStart), moved(selectionEnd), selectionDirection ?? undefined);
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
