import { wired } from '../../lib/page/wired';
import { keyName } from '../../lib/ui/command-key';
import { caretAt } from '../../lib/writing/caret';
import { withCitations } from '../core/rich-text/citing';
import { asOneStep } from '../documents/history';
import type { EditorHandle } from '../page-names';
import { writeTransfer } from '../rich-editor/clipboard';
import { MARKS } from '../rich-editor/keys';
import { copyToMove, copyWords, cut, eraseWords } from '../rich-editor/text/edits';
import { asOneText, entriesOf, type PlaceInEntries } from '../rich-editor/text/entries';
import { toggleMark } from '../rich-editor/text/marks';
import { endsOf, type Writing } from '../rich-editor/text/writing';
import { wayOut } from './arrow-keys';
import { type Entries, noteLeaving, replace } from './entries';

// Each entry of a list has an editor of its own, and the browser selects nothing beyond the element that is edited. So the box around them
// is that element for as long as several are selected. Nothing is ever typed in it: what is selected goes, and the key is for the
// entry that is left.

const eraseSelected = (writing: Writing) => eraseWords(writing, ...endsOf(writing));

/** Whether a key goes on in the entry that is left when what is selected has gone. Letters come as input. */
const isForEntry = ({ key }: KeyboardEvent) => /^(Enter|Process|Dead)$/.test(key);

const isForAll = (event: KeyboardEvent) =>
  (event.ctrlKey || event.metaKey) && !event.altKey && keyName(event) === 'A';

function wire(box: HTMLElement, entries: Entries): void {
  const editors = () =>
    [...box.querySelectorAll('.bx-editor-content')].flatMap((el) => el.parentElement?._editor ?? []);
  const indexOf = (node: Node | null) => editors().findIndex(({ el }) => el.contains(node));
  const areJoined = () => box.hasAttribute('contenteditable');

  function join(): void {
    box.setAttribute('contenteditable', 'true');
    // Until it has the focus, keys still end with the entry.
    box.focus({ preventScroll: true });
    document.addEventListener('selectionchange', settle);
  }

  function part(): void {
    box.removeAttribute('contenteditable');
    document.removeEventListener('selectionchange', settle);
  }

  /** Where a place of the page is in the list. Between two entries the next one begins. */
  function placeOf(node: Node | null, offset: number): PlaceInEntries {
    const own = indexOf(node);
    if (own >= 0 && node) return { index: own, at: editors()[own]?.positionOf([node, offset]) ?? 0 };
    const point = new Range();
    point.setStart(node ?? box, offset);
    const next = editors().findIndex(({ el }) => point.comparePoint(el, 0) >= 0);
    return next < 0 ? { index: editors().length - 1, at: Number.POSITIVE_INFINITY } : { index: next, at: 0 };
  }

  function selected(): { anchor: PlaceInEntries; focus: PlaceInEntries } {
    const { anchorNode = null, anchorOffset = 0, focusNode = null, focusOffset = 0 } = getSelection() ?? {};
    return { anchor: placeOf(anchorNode, anchorOffset), focus: placeOf(focusNode, focusOffset) };
  }

  /** What is selected within one entry again is for that one's editor. */
  function settle(): void {
    // Another document may have taken the place of this one.
    if (!box.contains(getSelection()?.focusNode ?? null)) {
      part();
      return;
    }
    const { anchor, focus } = selected();
    if (anchor.index !== focus.index) return;
    part();
    editors()[focus.index]?.focus({ anchor: anchor.at, focus: focus.at });
  }

  /** The entries in which something is selected, as one text. */
  function written(): { first: number; count: number; writing: Writing } {
    const { anchor, focus } = selected();
    const first = Math.min(anchor.index, focus.index);
    const count = Math.abs(anchor.index - focus.index) + 1;
    const texts = entries.texts.slice(first, first + count);
    const within = (place: PlaceInEntries) => ({ ...place, index: place.index - first });
    return { first, count, writing: asOneText(texts, within(anchor), within(focus), entries.isNumbered) };
  }

  /** Does a command with what is selected, and has the writer go on in one of the entries. That one's index is given back. */
  function change(command: (writing: Writing) => Writing): number {
    const { first, count, writing } = written();
    const made = withCitations(command(writing), writing);
    const { texts, anchor, focus } = entriesOf(made);
    part();
    // An undo leads back here.
    editors()[first]?.focus(caretAt(endsOf(writing)[0]));
    replace(entries, [first, count], texts, first + focus.index, focus.at, made);
    if (made.caret.anchor !== made.caret.focus) select(first, anchor, focus);
    return first + focus.index;
  }

  function select(first: number, anchor: PlaceInEntries, focus: PlaceInEntries): void {
    const [from, to] = [anchor, focus].map(({ index, at }): [Node, number] => {
      editors()[first + index]?.focus(caretAt(at));
      const { focusNode, focusOffset = 0 } = getSelection() ?? {};
      return [focusNode ?? box, focusOffset];
    }) as [[Node, number], [Node, number]];
    join();
    getSelection()?.setBaseAndExtent(...from, ...to);
  }

  /** Gives an event to the entry in which the writer is by now. */
  function goOn(event: KeyboardEvent | ClipboardEvent): void {
    event.stopPropagation();
    const copy = new (event.constructor as typeof Event)(event.type, event);
    if (!document.activeElement?.dispatchEvent(copy)) event.preventDefault();
  }

  function take(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
  }

  function onKey(event: KeyboardEvent): void {
    if (!areJoined()) {
      joinByArrow(event);
      joinAll(event);
      return;
    }
    settle();
    if (!areJoined()) goOn(event);
    else if (isForAll(event)) selectAll(event);
    else if (isForEntry(event))
      replaceSelected((own) => {
        goOn(event);
        if (event.key !== 'Enter') own?.awaitLetter();
      });
    else if (event.key === 'Backspace' || event.key === 'Delete') {
      change(eraseSelected);
      take(event);
    }
  }

  /** Puts something in the place of what is selected. One undo takes both back. */
  function replaceSelected(put: (own?: EditorHandle) => void): void {
    asOneStep(() => put(editors()[change(eraseSelected)]));
  }

  /** Control+A selects all of an entry and then, or in an empty one, all of them. */
  function joinAll(event: KeyboardEvent): void {
    const own = editors()[indexOf(event.target as Node)];
    if (!isForAll(event) || !own || editors().length < 2) return;
    const { anchor, focus } = own.selected();
    if (Math.abs(focus - anchor) >= own.place().text.length) selectAll(event);
  }

  function selectAll(event: KeyboardEvent): void {
    take(event);
    part();
    select(0, { index: 0, at: 0 }, { index: editors().length - 1, at: Number.POSITIVE_INFINITY });
  }

  /** Shift and an arrow go on from the last letter of an entry to the next one. */
  function joinByArrow(event: KeyboardEvent): void {
    const own = indexOf(event.target as Node);
    const text = editors()[own]?.el;
    const step = text && event.shiftKey && !event.altKey ? wayOut(event, text) : 0;
    if (!step || !editors()[own + step]) return;
    event.stopPropagation();
    join();
  }

  /** So does the mouse, and a click with Shift. */
  function joinByPointer({ type, buttons, shiftKey, target }: PointerEvent): void {
    if (buttons !== 1 || areJoined() || (type === 'pointerdown' && !shiftKey)) return;
    const own = editors()[indexOf(getSelection()?.anchorNode ?? null)];
    if (own && !own.el.contains(target as Node)) join();
  }

  function onClipboard(event: ClipboardEvent): void {
    const { type, clipboardData } = event;
    if (!areJoined() || !clipboardData) return;
    if (type === 'paste') {
      replaceSelected(() => goOn(event));
      return;
    }
    take(event);
    const { writing } = written();
    writeTransfer(type === 'cut' ? copyToMove(writing) : copyWords(writing), clipboardData);
    if (type === 'cut') noteLeaving(entries, change(cut))();
  }

  /** Letters, also those that come from no key, such as what is dictated. Nothing is to be typed into all. */
  function onInput(event: InputEvent): void {
    if (!areJoined()) return;
    take(event);
    const { inputType, data, isComposing } = event;
    const mark = MARKS.get(inputType as 'formatBold');
    if (mark) change((writing) => toggleMark(writing, mark));
    // A letter that is being composed comes again when it is done.
    if (!mark && data) replaceSelected((own) => !isComposing && own?.type(data.split('\n')));
  }

  /** Words of one entry can be dragged out of it. */
  function onDrag(event: DragEvent): void {
    if (areJoined()) settle();
    if (areJoined()) take(event);
  }

  // The entries' own listeners come later.
  box.addEventListener('keydown', onKey, true);
  box.addEventListener('beforeinput', onInput, true);
  box.addEventListener('dragstart', onDrag, true);
  for (const type of ['pointerdown', 'pointermove'] as const) box.addEventListener(type, joinByPointer, true);
  for (const type of ['copy', 'cut', 'paste'] as const) box.addEventListener(type, onClipboard, true);
}

/** For the box around the rows of a list: `<div ${acrossEntries(entries)}>`. There, several can be selected and changed at once. */
export const acrossEntries = (entries: Entries) => wired((box: HTMLElement) => wire(box, entries));
