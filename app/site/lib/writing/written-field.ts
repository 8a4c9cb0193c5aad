import { noChange } from 'lit-html';
import { Directive, directive, type ElementPart, type PropertyPart } from 'lit-html/directive.js';
import { directionOf } from '../live/bound-field';
import { editBetween, positionAfterSameWords } from '../live/text-edit';
import { wired } from '../page/wired';
import { sameJson } from '../store/json';
import { caretRect, revealCaret } from '../ui/overlays/caret-rect';
import { type Caret, caretAt, endsOf } from './caret';
import { createHistory, type History, type Place, placeOf } from './history';
import { gapAt, isBelowLine } from './spaces';
import { createStretches } from './stretches';
import { turn } from './turning';
import { type Command, stillWithin, type Written } from './written';

export type Field = HTMLInputElement | HTMLTextAreaElement;

/** What commands have left in fields with a gap, with something cut, moved or with marks that wait. */
const gaps = new WeakMap<Field, Written>();

export function writtenIn(field: Field): Written {
  const { value: text, selectionStart, selectionEnd, selectionDirection } = field;
  const [start, end] = [selectionStart ?? 0, selectionEnd ?? 0];
  const isBackward = selectionDirection === 'backward';
  const caret = isBackward ? { anchor: end, focus: start } : { anchor: start, focus: end };
  const left = gaps.get(field);
  if (!left) return { text, caret };
  if (left.text !== text) return stillWithin({ text, caret }, left);
  const gap = gapAt(left.gap, left.caret, caret);
  if (!sameJson(endsOf(left.caret), [start, end]))
    return stillWithin({ text, caret, ...(gap && { gap }) }, left);
  return start === end ? left : { text, caret, moved: left.moved };
}

const isLeft = ({ gap, cut, whole, moved, above, begun, initial, caret: { marks } }: Written) =>
  [gap, cut, whole, moved, above, begun, initial, marks].some((one) => one !== undefined);

/** Shows the caret below its line where the next letter begins another. */
function showBelowLine(field: Field): void {
  const isBelow = isBelowLine(writtenIn(field).gap);
  field.classList.toggle('is-below-line', isBelow);
  if (!isBelow) return;
  const { bottom } = caretRect(field);
  field.style.setProperty('--gap-top', `${bottom - field.getBoundingClientRect().top + field.scrollTop}px`);
  field.style.setProperty('--gap-start', getComputedStyle(field).paddingInlineStart);
}

/** Keeps what a command has left at the caret, for as long as that stays there. */
function leave(field: Field, written: Written): void {
  gaps.delete(field);
  if (isLeft(written)) gaps.set(field, written);
  showBelowLine(field);
  if (!isLeft(written)) return;
  field.addEventListener('input', keepSpace);
  field.addEventListener('selectionchange', forgetGap);
}

/** Whoever comes back to a place doesn't go on with what they did there. But before the words behind it, a space is still missing. */
function forgetGap({ currentTarget }: Event): void {
  const field = currentTarget as Field;
  const left = gaps.get(field);
  showBelowLine(field);
  const now = writtenIn(field);
  if (!left || now === left || isLeft({ ...now, gap: undefined })) return;
  const { text, caret, gap } = left;
  if (now.gap || (gap === 'gap behind' && text === field.value))
    gaps.set(field, { text, caret: caretAt(caret.focus), gap });
  else gaps.delete(field);
}

/** Whoever types on before the space that parts their words from the next ones still has it before them. */
function keepSpace({ currentTarget }: Event): void {
  const field = currentTarget as Field;
  const left = gaps.get(field);
  const behind = left?.text.slice(left.caret.focus);
  const { text, caret } = writtenIn(field);
  if (
    left?.text !== text &&
    left?.gap === 'space behind' &&
    caret.anchor === caret.focus &&
    text.slice(caret.focus) === behind
  )
    gaps.set(field, stillWithin({ text, caret, gap: left.gap }, left));
}

export function select(field: Field, { anchor, focus }: Caret): void {
  const isBackward = focus < anchor;
  field.setSelectionRange(
    Math.min(anchor, focus),
    Math.max(anchor, focus),
    isBackward ? 'backward' : 'forward',
  );
}

/**
 * Does a command in a field. Whoever hears of typing there hears of it once. It is a step of its own, unless it stands for a key: then
 * an undo takes it back with the letters beside it, as it would that key. False where it gives nothing.
 */
export function change(field: Field, command: Command, key?: InputEvent): boolean {
  field.focus();
  const before = writtenIn(field);
  const after = command(before);
  if (after) put(field, stillWithin(after, before), key);
  return after !== undefined;
}

/** Leads into a text at its top. What is typed there next is a line of its own, above all others. */
export function beginAtTop(field: HTMLTextAreaElement): void {
  change(field, ({ text }) => ({ text, caret: caretAt(0), ...(/^./.test(text) && { gap: 'line behind' }) }));
  field.scrollTop = 0;
}

/** Whether a text may need more than one line more. */
const isLong = (text: string) => text.length > 60 || /\n.*\n/s.test(text);

/** The browser scrolls to what it types itself, but would tell of each line of it. So its own events are held back. */
function put(field: Field, written: Written, key?: InputEvent): void {
  const { text, caret } = written;
  const { at, removed, inserted } = editBetween(field.value, text, caret.focus);
  if (text === field.value) {
    select(field, caret);
    leave(field, written);
    return;
  }
  const types = ['beforeinput', 'input'];
  const hush = (event: Event) => event.stopImmediatePropagation();
  field.dispatchEvent(new Event('beforeinput', { bubbles: true }));
  for (const type of types) window.addEventListener(type, hush, { capture: true });
  field.setSelectionRange(at, at + removed);
  // It would lay out the whole text anew for each line. So of many letters it only types the last.
  const typed = isLong(inserted) ? inserted.slice(-1) : inserted;
  if (typed !== inserted) field.setRangeText(inserted.slice(0, -1), at, at + removed, 'end');
  if (document.activeElement === field) document.execCommand(typed ? 'insertText' : 'delete', false, typed);
  for (const type of types) window.removeEventListener(type, hush, { capture: true });
  if (field.value !== text) field.value = text;
  select(field, caret);
  leave(field, written);
  field.dispatchEvent(new CustomEvent('input', { bubbles: true, detail: key }));
  // The browser looks for the caret before the field has grown.
  if (isLong(inserted)) revealCaret(field);
}

/** What shows another text in the fields that write into a history. */
const showing = new WeakMap<Field, (text: string) => void>();

/** Shows a text that may have come from elsewhere, as from another window. The caret stays beside its words, and undo goes on. */
export function showText(field: Field, text: string): void {
  const show = showing.get(field);
  show?.(text);
  if (show || field.value === text) return;
  const history = createHistory(field.value);
  history.write(writtenIn(field));
  history.receive(text);
  field.value = text;
  if (document.activeElement === field) select(field, history.present().caret);
}

/**
 * Has a field write into a history, and gives what shows another text there. Without one it gets its own, which lasts until
 * the page puts another text into the field, as the browser's would.
 */
export function wireHistory(field: Field, given?: History): (text: string) => void {
  let history = given ?? createHistory(field.value);
  /** What the writer has left in the field. */
  let left = field.value;
  const stretches = createStretches();
  /** The caret before the change that is under way. */
  let before: Place | undefined;
  let lastType = '';
  /** What a command has put in, and selected, for the writer to type over it: that is one step. */
  let example: Caret | undefined;
  /** While a letter is being composed, another text would break it off, and waits here. */
  let composing: { late?: string; hasRoom?: boolean } | undefined;

  function beginAnew(): void {
    if (!given && field.value !== left) history = createHistory(field.value);
    left = field.value;
  }

  function travel(event: Event): void {
    beginAnew();
    const direction = directionOf(event as KeyboardEvent & InputEvent);
    if (!direction || event.defaultPrevented) return;
    event.preventDefault();
    // The browser has one history for the whole page, and comes here from other fields, too.
    if (document.activeElement !== field || !history.travel(direction)) return;
    put(field, history.present());
    revealCaret(field);
  }

  function show(text: string): void {
    if (composing) {
      composing.late = text === field.value ? undefined : text;
      return;
    }
    beginAnew();
    if (field.value === text && history.present().text === text) return;
    // Where a text begins or ends, there are no words beside which the caret could stay.
    if (!given && !(text && field.value)) history = createHistory(text);
    // The caret may have moved since the last letter.
    if (field.value === history.present().text) history.write(writtenIn(field));
    const { anchor, focus } = history.present().caret;
    const isAtEnd = anchor === focus && focus === field.value.length;
    history.receive(text);
    // Writers who are in another window go on behind what they have added there.
    if (isAtEnd && !document.hasFocus()) history.write({ text, caret: caretAt(text.length) });
    field.value = text;
    left = text;
    turn(field);
    select(field, history.present().caret);
    leave(field, history.present());
  }

  field.addEventListener('keydown', travel);
  field.addEventListener('beforeinput', (event) => {
    travel(event);
    before = placeOf(writtenIn(field));
  });
  field.addEventListener('input', (event) => {
    left = field.value;
    const { late } = composing ?? {};
    if (late !== undefined && late !== history.present().text) return event.stopImmediatePropagation();
    turn(field);
    const key = event instanceof CustomEvent ? event.detail : event;
    const { inputType = '', data = null } = key instanceof InputEvent ? key : {};
    const after = writtenIn(field);
    const isMoved = lastType === 'deleteByDrag' && inputType === 'insertFromDrop';
    // A command has made room for the letter that is being composed.
    const isOverExample = example && inputType.startsWith('insert') && sameJson(before, example);
    const isMeant = composing?.hasRoom || isOverExample;
    if (composing) composing.hasRoom = !inputType;
    const goesOn = stretches.goesOn(inputType, data, before ?? after.caret, after.caret);
    history.write(after, before, goesOn || isMoved || isMeant);
    if (inputType === 'insertFromPaste') revealCaret(field);
    const isExample =
      !inputType && before?.anchor === before?.focus && after.caret.anchor !== after.caret.focus;
    example = isExample ? after.caret : undefined;
    [before, lastType] = [undefined, inputType];
  });
  // Whoever comes back begins a new step, where they have left the text.
  field.addEventListener('blur', () => {
    stretches.end();
    if (field.value === history.present().text) history.write(writtenIn(field));
  });
  field.addEventListener('compositionstart', () => {
    composing = {};
  });
  field.addEventListener('compositionend', () => {
    stretches.endComposing();
    const { late } = composing ?? {};
    composing = undefined;
    const known = history.present().text;
    if (late === undefined || late === known) return;
    const composed = editBetween(known, field.value, field.selectionEnd);
    const at = positionAfterSameWords(known, late, composed.at);
    const focus = at + composed.inserted.length;
    history.receive(late);
    const text = late.slice(0, at) + composed.inserted + late.slice(at + composed.removed);
    history.write({ text, caret: caretAt(focus) }, undefined, true);
    put(field, history.present());
  });
  showing.set(field, show);
  field.dataset.ownsUndo = 'true';
  return show;
}

class ShownText extends Directive {
  render(text: string) {
    return text;
  }

  override update({ element }: PropertyPart, [text]: [string]) {
    showText(element as Field, text);
    return noChange;
  }
}

/** The same for a field that is drawn: `<textarea ${noteHabits()} .value=${shownText(text)} @input=…>`, in this order. */
export const shownText = directive(ShownText);

class WrittenField extends Directive {
  #show?: (text: string) => void;

  render(_history: History, _text: string) {
    return noChange;
  }

  override update({ element }: ElementPart, [history, text]: [History, string]) {
    this.#show ??= wireHistory(element as Field, history);
    this.#show(text);
    return noChange;
  }
}

/**
 * Has a field show a text, and write into its history: `<textarea ${writtenField(history, text)} @input=…>`, before its
 * listeners. Letters are the browser's, undo isn't: the browser's would forget all when a text comes from elsewhere. The
 * history must stay the same for as long as the field does.
 */
export const writtenField = directive(WrittenField);

/**
 * Gives a field that holds its own text the same undo: `<input ${ownHistory()}>`. The browser has one history for the whole page,
 * so a text with such an undo needs fields around it that have it, too.
 */
export const ownHistory = () => wired((field: Field) => wireHistory(field));

/**
 * On the whole page, gives each field of a dialog the same once somebody is in it: the browser's undo would go on into the next field, or
 * into the text below the dialog.
 */
export function partUndoInDialogs(): void {
  const part = ({ target: field }: FocusEvent) => {
    const isField = field instanceof HTMLTextAreaElement || field instanceof HTMLInputElement;
    // A check box has no text, and a date none that could be set.
    const isWritten = isField && field.selectionStart !== null;
    if (isWritten && field.closest('dialog') && !field.dataset.ownsUndo) wireHistory(field);
  };
  window.addEventListener('focusin', part, { capture: true });
}
