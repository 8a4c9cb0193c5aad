import { noChange } from 'lit-html';
import { Directive, directive, type ElementPart } from 'lit-html/directive.js';
import { isSaveKey, keyName } from '../../../lib/ui/command-key';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { isChosenWord, watchWord } from '../../../lib/writing/chosen-word';
import { NOTE_TYPE, WAS_TYPE } from '../../../lib/writing/clipboard';
import type { LineLeft } from '../../../lib/writing/lines-left';
import { areLines, isOpenLine, type Was } from '../../../lib/writing/spaces';
import { ownsTabKey, watchTabKey } from '../../../lib/writing/tab-key';
import { type Command, lineAt, replaced } from '../../../lib/writing/written';
import { change, select, wireHistory, writtenIn } from '../../../lib/writing/written-field';
import {
  beginList,
  copyOut,
  cut,
  enter,
  erase,
  eraseBeside,
  eraseSign,
  FORMATS,
  makeRoom,
  move,
  paste,
  putIn,
  tab,
  typeOver,
  withoutLineLeft,
} from '../text/commands';
import { textOfMarkup } from '../text/from-markup';
import { isItem, signOf } from '../text/signs';

/** A key in a note's text. */
function noteKey(event: KeyboardEvent): void {
  run(event, commandOf(event));
}

/**
 * Home leads to a line's first word, and whoever is there already to its sign. From whole lines, which are selected up to the next one,
 * both keys lead to an edge of the last one.
 */
function toEdge(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, currentTarget } = event;
  if ((key !== 'Home' && key !== 'End') || ctrlKey || metaKey || altKey) return;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  if (!shiftKey && caret.anchor < caret.focus && text[caret.focus - 1] === '\n') {
    select(field, caretAt(caret.focus - 1));
    if (key === 'End') event.preventDefault();
  }
  const { line, start, offset } = lineAt(writtenIn(field));
  const sign = signOf(line).length;
  if (key !== 'Home' || !sign || offset === sign) return;
  event.preventDefault();
  // Only the browser knows where a long line is broken.
  getSelection()?.modify(shiftKey ? 'extend' : 'move', 'backward', 'lineboundary');
  const { anchor, focus } = writtenIn(field).caret;
  const place = start + sign;
  if (focus === start) select(field, { anchor: shiftKey ? anchor : place, focus: place });
}

/** What is typed or erased. */
function eraseOrType(event: InputEvent): void {
  const { inputType = '', data } = event;
  // What another field takes stays here as well: its own undo wouldn't bring it back.
  if (inputType === 'deleteByDrag') event.preventDefault();
  if (inputType.startsWith('delete')) run(event, erase);
  const end = /^deleteContent(Backward|Forward)$/.exec(inputType)?.[1];
  if (end) run(event, (written) => eraseBeside(written, end === 'Backward'));
  if (inputType === 'insertText' && data) run(event, (written) => typeOver(written, data));
}

/** What has been typed. */
function beginByTyping(event: Event): void {
  if (event instanceof InputEvent && event.inputType === 'insertText' && event.data === ' ')
    run(event, beginList);
}

/** The empty line that the last cut has left in a field, and what is to be pasted elsewhere. */
const linesLeft = new WeakMap<HTMLTextAreaElement, { left: LineLeft; text: string }>();

/** Cuts or copies, and says what it was. */
function copyWords(event: ClipboardEvent): void {
  const { type, clipboardData } = event;
  const field = event.currentTarget as HTMLTextAreaElement;
  const written = writtenIn(field);
  const [moved, seen] = [copyOut(written, true), copyOut(written)];
  // What is copied leaves its signs, but takes a last line's end along, too.
  const isWord = moved.was === 'one line' && (type === 'copy' || isChosenWord(field, written.caret));
  const { words, was } = isWord
    ? { ...seen, was: 'words' as const }
    : type === 'cut' || areLines(moved.was)
      ? moved
      : seen;
  if (!words || !clipboardData) return;
  const text = isOpenLine(was) ? words.replace(/\n$/, '') : words;
  // Of a single line other fields get the words that are seen to be selected.
  clipboardData.setData('text/plain', was === 'one line' ? seen.words : text);
  if (was === 'one line') clipboardData.setData(NOTE_TYPE, text);
  clipboardData.setData(WAS_TYPE, was);
  event.preventDefault();
  linesLeft.delete(field);
  if (type !== 'cut') return;
  const made = cut(written);
  change(field, () => made);
  if (made.left) linesLeft.set(field, { left: made.left, text });
}

/**
 * Pastes: what one of these fields, a sermon's editor or another program has copied with its signs, where they mean a look.
 * What is too long is the browser's, which tells of that.
 */
function pasteWords(event: ClipboardEvent, isNote: boolean): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  const [note, was, html = '', plain = ''] = [NOTE_TYPE, WAS_TYPE, 'text/html', 'text/plain'].map((type) =>
    event.clipboardData?.getData(type).replace(/\r\n?/g, '\n'),
  );
  const text = html && !was ? textOfMarkup(html, plain, isNote) : plain;
  const words = (isNote && note) || text;
  const source = linesLeft.get(field);
  linesLeft.delete(field);
  const isMoved = source && [note, plain].includes(source.text);
  const written = isMoved ? withoutLineLeft(writtenIn(field), source.left) : writtenIn(field);
  const asIs = words === plain ? undefined : replaced(written.text, endsOf(written.caret), words);
  const pasted = was ? putIn(written, words, was as Was) : words && (paste(written, words) ?? asIs);
  if (pasted && (field.maxLength < 0 || pasted.text.length <= field.maxLength)) run(event, () => pasted);
}

/** What is dragged within a text is moved by a command. All else that is dropped is the browser's. */
function moveByDrag(event: DragEvent): void {
  const { clientX, clientY, ctrlKey, altKey, dataTransfer, currentTarget } = event;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const place = document.caretPositionFromPoint(clientX, clientY);
  const dragged = text.slice(...endsOf(caret));
  const isOwn = document.activeElement === field && dataTransfer?.getData('text/plain') === dragged;
  if (!isOwn || !dragged || ctrlKey || altKey || place?.offsetNode !== field) return;
  run(event, (written) => move(written, place.offset));
}

class NoteHabits extends Directive {
  #isWired = false;

  render(_isNote = false) {
    return noChange;
  }

  override update({ element }: ElementPart, [isNote = false]: [isNote?: boolean]) {
    const field = element as HTMLTextAreaElement;
    if (!this.#isWired) {
      watchTabKey(field);
      // A note's outlives its field.
      if (!isNote) wireHistory(field);
      field.addEventListener('keydown', isNote ? noteKey : listKey);
      field.addEventListener('keydown', toEdge);
      watchWord(field, () => writtenIn(field).caret);
      field.addEventListener('beforeinput', eraseOrType);
      field.addEventListener('input', beginByTyping);
      field.addEventListener('compositionstart', (event) => run(event, makeRoom));
      for (const type of ['cut', 'copy'] as const) field.addEventListener(type, copyWords);
      field.addEventListener('paste', (event) => pasteWords(event, isNote));
      field.addEventListener('drop', moveByDrag);
    }
    this.#isWired = true;
    return noChange;
  }
}

/**
 * Gives any field in which people write notes the habits of the notebook: `<textarea ${noteHabits()}>`, behind listeners that
 * have a first claim to a key. Lists go on, Tab moves their items, words that are moved keep their spaces, and lines their
 * ends, and undo goes back phrase by phrase. Other signs than those of lists, and a history that others know, are a note's own:
 * `noteHabits(true)`.
 */
export const noteHabits = directive(NoteHabits);

/** A key in a text elsewhere. Only in lists Tab stays there. */
function listKey(event: KeyboardEvent): void {
  const command = event.ctrlKey || event.metaKey ? undefined : commandOf(event);
  const isMeant = (line: string) => isItem(line) || (event.shiftKey && line.startsWith('\t'));
  run(event, (written) => (isMeant(lineAt(written).line) ? command?.(written) : undefined));
}

/**
 * For the keys around a short text and its buttons. Whoever has left the text by Tab, and goes on typing, meant that to be a
 * letter. So the words go on in the text, where else their first space would press the button.
 */
export function backToText({ key, ctrlKey, metaKey, altKey, target, currentTarget }: KeyboardEvent): void {
  const isLetter = /^\S$/u.test(key) && !ctrlKey && !metaKey && !altKey;
  const field = (currentTarget as Element).querySelector('textarea');
  if (!isLetter || !field || !(target instanceof HTMLButtonElement)) return;
  change(field, ({ text, caret }) => {
    const [, end] = endsOf(caret);
    return replaced(text, [end, end], '\t');
  });
}

/** The same where the text is sent, or saved, from within: `@keydown=${keysAround(send)}`. */
export const keysAround = (send: () => unknown) => (event: KeyboardEvent) => {
  backToText(event);
  if (isSaveKey(event)) send();
};

function run(event: Event, command: Command | undefined): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  if (!event.defaultPrevented && command && change(field, command)) event.preventDefault();
}

/** What a key means for a text. The rest is the browser's. */
function commandOf(event: KeyboardEvent): Command | undefined {
  const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing, currentTarget } = event;
  if (altKey || isComposing) return undefined;
  if (ctrlKey || metaKey)
    return shiftKey ? undefined : { B: FORMATS.bold, I: FORMATS.italic }[keyName(event)];
  if (key === 'Tab')
    return ownsTabKey(currentTarget as HTMLElement) ? (written) => tab(written, shiftKey) : undefined;
  return shiftKey ? undefined : { Enter: enter, Backspace: eraseSign }[key];
}
