import { editBetween, mapPosition, type TextEdit } from './text-edit';
import type { TextField } from './types';

/** One of the editor's fields, whichever element that is at the time. */
export interface BoundField {
  bind(field?: TextField | null): void;
  unbind(field?: TextField | null): void;
  /** Brings it into line with the open document. The user's caret moves only as far as the edits require. */
  show(edits?: TextEdit[]): void;
  hasFocus(): boolean;
}

/** `read` gives nothing while no document is open. */
export function createBoundField(
  read: () => string | undefined,
  onInput: (field: TextField) => void,
): BoundField {
  let bound: TextField | undefined;
  const listener = () => bound && onInput(bound);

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
    bound?.removeEventListener('input', listener);
    bound = undefined;
  }

  return {
    bind(field) {
      if (!field || field === bound) return;
      unbind();
      bound = field;
      field.addEventListener('input', listener);
      show();
    },
    unbind,
    show,
    hasFocus: () => bound?.matches(':focus') ?? false,
  };
}
