import { keyName } from '../ui/command-key';
import { type Caret, type MoveCaret, moveSelected } from '../writing/caret';
import { createFollower, type PlaceToGoOn } from '../writing/own-sentence';
import { createStretches } from '../writing/stretches';
import type { OwnEdits } from './own-edits';
import { createPause } from './pause';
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
  /** Brings the field into line with the open document. `move` leads along what the user has selected. */
  show(move?: MoveCaret): void;
  /**
   * Does the work at once, unless a letter is half made, as after an accent's key, or words of the field are being dragged: new text
   * in the field would break that off. What the user has dropped there is their own, and waits for nothing.
   */
  betweenLetters(work: () => void, isOwn?: boolean): void;
  hasFocus(): boolean;
}

/** After so long, whoever writes has seen that their sentence is gone, and where the caret stands. */
const SEEN_MS = 3000;
/** Whoever has typed nothing for so long isn't in the midst of a sentence. */
const WRITING_MS = 2000;

const CARET_KEY = /^(Arrow|Home|End|Page)/;

/**
 * Puts what was just typed at the end of another line into one of its own. Whoever is still writing the sentence that others have cut has it
 * there.
 */
function goOnInOwnLine(field: TextField, { at, gap, lost }: PlaceToGoOn): void {
  const { value } = field;
  const caret = Math.max(at, field.selectionEnd ?? 0);
  const typed = value.slice(at, caret);
  if (!typed) return;
  const [before, behind] = lost ?? ['', ''];
  const begun = (gap ? '\n' : '') + before + (before ? typed : typed.trimStart());
  field.value = value.slice(0, at) + begun + behind + value.slice(caret);
  field.setSelectionRange(at + begun.length, at + begun.length);
}

const along =
  (edit: TextEdit): MoveCaret =>
  (caret) =>
    moveSelected(caret, (at) => mapPosition(at, edit));

const caretIn = (field?: TextField): Caret => ({
  anchor: field?.selectionStart ?? 0,
  focus: field?.selectionEnd ?? 0,
});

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
  let follow = createFollower();
  const pause = createPause();
  const stretches = createStretches();
  let before: Caret | undefined;
  /** When they last typed where the caret is. */
  let typedAt = Number.NEGATIVE_INFINITY;
  /** Where the user goes on whose sentence others have taken out, and when that was. */
  let lost: (PlaceToGoOn & { since: number }) | undefined;
  const listeners = Object.entries({
    input: takeInput,
    pointerdown: leaveSentence,
    keydown(event: Event) {
      if (CARET_KEY.test((event as KeyboardEvent).key)) leaveSentence();
      travel(event);
    },
    beforeinput(event: Event) {
      before = caretIn(bound);
      travel(event);
    },
    blur: stretches.end,
    compositionstart: pause.begin,
    dragstart: pause.begin,
    drag: pause.begin,
    dragend: pause.end,
    compositionend() {
      stretches.endComposing();
      pause.end();
    },
  });

  /** Whoever puts the caret somewhere writes there. */
  function leaveSentence(): void {
    lost = undefined;
    typedAt = Number.NEGATIVE_INFINITY;
    follow = createFollower();
  }

  function takeInput(event: Event): void {
    if (!bound) return;
    const field = bound;
    const { inputType = '', data = null } = event as Partial<InputEvent>;
    const begun = before ?? caretIn(field);
    before = undefined;
    if (lost && begun.focus === lost.at && Date.now() - lost.since < SEEN_MS && !pause.isOn())
      goOnInOwnLine(field, lost);
    lost = undefined;
    typedAt = Date.now();
    const after = caretIn(field);
    const edits = ownEdits();
    if (!stretches.goesOn(inputType, data, begun, after)) edits?.stopCapturing();
    if (edits) edits.write(begun, after, () => onInput(field));
    else onInput(field);
  }

  /** Takes an edit of the user's back, or back again. What was selected then is so again. */
  function travel(event: Event): void {
    const direction = directionOf(event as KeyboardEvent & InputEvent);
    const edits = direction && ownEdits();
    if (!edits || !bound) return;
    event.preventDefault();
    // The browser has one history for the whole page, and comes here from other fields, too.
    if (!bound.matches(':focus')) return;
    const { value } = bound;
    const caret = edits[direction]();
    // What was written last may have been elsewhere.
    if (caret && bound.value !== value) bound.setSelectionRange(caret.anchor, caret.focus);
  }

  function show(led?: MoveCaret): void {
    const text = read();
    if (!bound || text === undefined || text === bound.value) return;
    const { value, selectionDirection } = bound;
    const move = led ?? along(editBetween(value, text));
    const { anchor, focus } = caretIn(bound);
    const { anchor: start, focus: end } = move({ anchor, focus });
    stretches.move(move);
    // Beside a letter that is still there, the user goes on with it: others may have cut the rest of the line while it was on its way.
    const letter = move({ anchor: focus - 1, focus });
    const isLetterLeft = !lost && led !== undefined && letter.anchor < letter.focus;
    const isPlace = anchor === focus && start === end;
    const place = isPlace && !isLetterLeft ? follow(value, text, focus, start) : undefined;
    const isWriting = lost !== undefined || Date.now() - typedAt < WRITING_MS;
    lost = isWriting && place?.lost ? { ...place, since: lost?.since ?? Date.now() } : undefined;
    bound.value = text;
    bound.setSelectionRange(place?.at ?? start, place?.at ?? end, selectionDirection ?? undefined);
  }

  function unbind(field?: TextField | null): void {
    if (field && field !== bound) return;
    for (const [type, listener] of listeners) bound?.removeEventListener(type, listener);
    bound = undefined;
    pause.end();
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
    betweenLetters: pause.between,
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
