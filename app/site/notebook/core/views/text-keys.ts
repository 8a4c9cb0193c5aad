import { inOneParagraph, withFirmNumbers } from '../../../lib/bible/verse-text';
import { phrase } from '../../../lib/page/translate';
import { wired } from '../../../lib/page/wired';
import { isSaveKey, keyName } from '../../../lib/ui/command-key';
import { goOnAfterReload } from '../../../lib/writing/after-reload';
import { cameByArrows, watchArrows } from '../../../lib/writing/by-arrows';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { isChosen, watchClicks } from '../../../lib/writing/chosen';
import {
  NOTE_TYPE,
  noteIn,
  VERSE_TYPE,
  verseOfTransfer,
  WAS_TYPE,
  wordsForSentence,
  wordsToDrop,
} from '../../../lib/writing/clipboard';
import { watchCopies, withWhatItWas } from '../../../lib/writing/copied';
import { withSymbols } from '../../../lib/writing/foreign-markup';
import type { LineLeft } from '../../../lib/writing/lines-left';
import { turnPage } from '../../../lib/writing/page-keys';
import { areLines, besideWord, isBelowLine, type Was } from '../../../lib/writing/spaces';
import { ownsTabKey, watchTabKey } from '../../../lib/writing/tab-key';
import { type Command, lineAt, replaced, type Written } from '../../../lib/writing/written';
import { change, select, wireHistory, writtenIn } from '../../../lib/writing/written-field';
import { inOwnLine, withCard } from '../references/inserting';
import { asQuotation } from '../references/quotations';
import { withFirmDashes } from '../references/written-quotations';
import { breakLine, enter, erase, eraseBeside, eraseWord, makeRoom, typeOver } from '../text/commands';
import { copy } from '../text/copying';
import { beginList, eraseSign, FORMATS, tab } from '../text/formats';
import { textOfMarkup } from '../text/from-markup';
import { beginningOf, inBegunLine, indentInPoint, wordsBeside } from '../text/lines';
import { forOtherFields } from '../text/markdown';
import { besideMarks, besideSign } from '../text/marks';
import { closed, cut, isCutThere, move, paste, putIn, withoutLineLeft } from '../text/moving';
import { withVerseNumbers } from '../text/numbers';
import { beforeWords, isItem, isQuotation, signOf, withOurLists } from '../text/signs';
import {
  fromBelowLine,
  leaveSign,
  passSigns,
  placeOfWord,
  selectLines,
  toEdge,
  toTop,
  toWords,
} from './caret-keys';

/** A key in a note's text. */
function noteKey(event: KeyboardEvent): void {
  run(event, commandOf(event));
}

/** Texts in which somebody has just typed a sign by hand, and means that if they erase it. */
const typedSigns = new WeakMap<HTMLTextAreaElement, string>();

/** A key that erases beside marked words means their letters. */
function passMarks({ key, altKey, currentTarget }: KeyboardEvent): void {
  const field = currentTarget as HTMLTextAreaElement;
  if (altKey || !/^(Backspace|Delete)$/.test(key) || typedSigns.get(field) === field.value) return;
  const written = writtenIn(field);
  const beside = besideMarks(written, key === 'Backspace');
  if (beside !== written) select(field, beside.caret);
}

/** What is typed or erased. */
function eraseOrType(event: InputEvent): void {
  const { inputType = '', data } = event;
  const field = event.currentTarget as HTMLTextAreaElement;
  // What another field takes stays here as well: its own undo wouldn't bring it back.
  if (inputType === 'deleteByDrag') event.preventDefault();
  if (inputType.startsWith('delete')) run(event, erase, event);
  const [, what, end] = /^delete(Content|Word)(Backward|Forward)$/.exec(inputType) ?? [];
  if (what === 'Content') run(event, (written) => eraseBeside(written, end === 'Backward'), event);
  if (what === 'Word')
    run(event, (written) => eraseWord(written, placeOfWord(field, end === 'Backward')), event);
  if (inputType === 'insertText' && data) {
    run(event, (written) => typeOver(written, data), event);
    if (event.defaultPrevented && data === ' ') change(field, beginList);
  }
  if (inputType === 'insertLineBreak') run(event, breakLine);
}

/** What has been typed. */
function beginByTyping(event: Event): void {
  if (!(event instanceof InputEvent) || event.inputType !== 'insertText') return;
  const field = event.currentTarget as HTMLTextAreaElement;
  if (event.data === '*' || event.data === '_') typedSigns.set(field, field.value);
  if (event.data === ' ') run(event, beginList);
}

/** The empty line that the last cut has left in a field, and what is to be pasted elsewhere. */
const linesLeft = new WeakMap<HTMLTextAreaElement, { left: LineLeft; text: string }>();

/** Cuts or copies, and says what it was. Only notes and sermons read a note's signs. */
function copyWords(event: ClipboardEvent, isNote: boolean): void {
  const { type, clipboardData } = event;
  const field = event.currentTarget as HTMLTextAreaElement;
  const written = writtenIn(field);
  const chosen = (['line', 'word'] as const).find((what) => isChosen(what, field, written.caret));
  const { words, seen, was } = copy(written, { isNote, isCut: type === 'cut', chosen });
  if (!words || !clipboardData) return;
  // Of a single line other fields get the words that are seen to be selected.
  const plain = was === 'one line' ? seen : words;
  clipboardData.setData('text/plain', isNote ? forOtherFields(plain) : plain);
  clipboardData.setData(NOTE_TYPE, words);
  clipboardData.setData(WAS_TYPE, was);
  event.preventDefault();
  linesLeft.delete(field);
  if (type !== 'cut') return;
  const made = cut(written);
  change(field, () => made);
  if (made.left) linesLeft.set(field, { left: made.left, text: words });
}

/**
 * A passage that was copied or is dragged: a note quotes it, and other fields cite it. In a point of a list it is one paragraph. Its
 * reference stands first where it was copied so.
 */
function passageIn(data: DataTransfer | null, line: string, isNote: boolean): string | undefined {
  if (!data?.getData(VERSE_TYPE)) return undefined;
  const text = data.getData(NOTE_TYPE) || data.getData('text/plain');
  if (isItem(line)) return inOneParagraph(text.replace(/^> /gm, ''));
  const verse = verseOfTransfer(data, withFirmNumbers);
  if (!verse?.txt) return withFirmNumbers(text);
  const reference = `${phrase(verse.ref)} — `;
  const isNamedFirst = text.startsWith(reference);
  const quotation = isNamedFirst
    ? `> ${reference}${inOneParagraph(verse.txt)}`
    : asQuotation(verse.ref, verse.txt);
  if (isNote) return quotation;
  return isNamedFirst ? withFirmDashes(quotation.slice(2), quotation) : withFirmNumbers(text);
}

/** What stands before and behind the caret in its line, without that one's sign. */
function besideCaret({ text, caret }: Written): [before: string, behind: string] {
  const [before, behind] = wordsBeside(text, ...endsOf(caret));
  return [before.slice(signOf(before).length), behind];
}

/** What is pasted or dropped, as a text: what one of these fields, a sermon's editor or another program gives with its signs, where they mean a look. */
function wordsOf(data: DataTransfer | null, written: Written, isNote: boolean) {
  const { line } = lineAt(written);
  const note = data ? noteIn(data, besideCaret(written)[0]) : '';
  const [was = '', html = '', plain = ''] = [WAS_TYPE, 'text/html', 'text/plain'].map((type) =>
    data?.getData(type).replace(/\r\n?/g, '\n'),
  );
  const isList = /<[uo]l\b/i.test(html);
  const others = was ? plain : withSymbols(html ? textOfMarkup(html, plain, isNote) : plain);
  // A point that was cut by its words is one among others, too.
  const sign = was === 'one line' && isItem(note) && !isItem(plain) ? signOf(note) : '';
  const text = was
    ? withFirmDashes(sign + plain, note)
    : withOurLists(isList ? others : withVerseNumbers(others));
  const clause = data && wordsForSentence(data, besideCaret(written));
  const words = clause || passageIn(data, line, isNote) || (isNote && note) || text;
  // A passage has lines of its own, but in a point of a list.
  const isPassage = isNote ? isQuotation(words) : !clause && Boolean(verseOfTransfer(data)?.txt);
  // Whole lines of a text come above the line before which they are pasted, and leave the caret there.
  const isQuoted = isPassage && was !== 'lines' && !isCutThere(written, words) && !isItem(line);
  // In other fields a quotation has no sign, and only a note's form of it tells what it is.
  const signed = isNote ? '' : note || words;
  return { note, plain, was: was as Was | '', words, signed, isQuoted };
}

/** A text with what is pasted or dropped there. Undefined where the browser does as well. */
function withWords(
  written: Written,
  { words, signed, was, plain, isQuoted }: ReturnType<typeof wordsOf>,
  isPasted: boolean,
): Written | undefined {
  const { text, caret } = written;
  if (isQuoted && caret.anchor === caret.focus) return withCard(written, asCard(words));
  if (was || isQuoted) return closed(putIn(written, words, was || 'lines'), signed);
  if (!words) return undefined;
  const pasted = paste(written, words, isPasted ? undefined : 'words');
  const made = closed(pasted ?? replaced(text, endsOf(caret), words), signed);
  // What is dropped may have another place than the browser's.
  const isBrowsers = isPasted && words === plain && !pasted && !made.gap;
  return isBrowsers ? undefined : made;
}

/** Puts what is pasted or dropped in a text. What is too long is the browser's, which tells of that. */
function putWords(event: Event, written: Written, given: ReturnType<typeof wordsOf>): void {
  const { maxLength } = event.currentTarget as HTMLTextAreaElement;
  const put = withWords(written, given, event.type === 'paste');
  const isOver = written.caret.anchor !== written.caret.focus;
  // Whoever comes back there later finds their own line, too.
  const made = put?.gap === 'own words' && !isOver ? inOwnLine(put) : put;
  if (made && (maxLength < 0 || made.text.length <= maxLength)) run(event, () => made);
}

function pasteWords(event: ClipboardEvent, isNote: boolean): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  const known = withWhatItWas(event.clipboardData);
  known?.setData(NOTE_TYPE, forOtherFields(known.getData(NOTE_TYPE)));
  const pasted = wordsOf(known ?? event.clipboardData, writtenIn(field), isNote);
  const source = linesLeft.get(field);
  linesLeft.delete(field);
  const isMoved = source && [pasted.note, pasted.plain].includes(source.text);
  const written = isMoved ? withoutLineLeft(writtenIn(field), source.left) : writtenIn(field);
  const { line, start } = lineAt(written);
  // From the last line, Down leads to the end of all, and that is meant. So is a point that has only begun.
  const isMeant = written.caret.focus === written.text.length || line === beginningOf(written);
  const isForLine = pasted.was && areLines(pasted.was) && cameByArrows(field) && !isMeant;
  putWords(event, isForLine ? { ...written, caret: caretAt(start) } : written, pasted);
}

/** Whether the caret is before a line's words, be it behind its sign. */
function isAtWords(field: HTMLTextAreaElement): boolean {
  const { line, offset } = lineAt(writtenIn(field));
  return offset <= beforeWords(line).length;
}

/**
 * A press beside whole lines selects anew. The browser would take hold of them also by the beginning of the line below, where their end
 * is selected.
 */
function pressBesideLines({ clientX, clientY, button, detail, shiftKey, currentTarget }: MouseEvent): void {
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const [from, to] = endsOf(caret);
  const place = document.caretPositionFromPoint(clientX, clientY);
  const isBeside =
    (place?.offset === to && text[to - 1] === '\n') || (place?.offset === from && text[from] === '\n');
  const isPlain = button === 0 && detail === 1 && !shiftKey;
  if (isPlain && from < to && place?.offsetNode === field && isBeside) select(field, caretAt(place.offset));
}

/** A text that gets lines of its own. */
const asCard = (text: string) => ({ ref: '', text: '', sourceTool: '', insertOverride: text });

/** What is dragged within a text is moved or copied, whole verses get lines of their own, but in a list, and all else comes as if it were pasted there. */
function dropWords(event: DragEvent, isNote: boolean): void {
  const { clientX, clientY, ctrlKey, altKey, dataTransfer, currentTarget } = event;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const place = document.caretPositionFromPoint(clientX, clientY);
  if (place?.offsetNode !== field) return;
  const target = { text, caret: caretAt(place.offset) };
  const { line } = lineAt(target);
  const isInSentence = dataTransfer && wordsToDrop(dataTransfer, besideCaret(target));
  const passage = isInSentence ? undefined : passageIn(dataTransfer, line, isNote);
  if (passage) {
    run(event, () => (isItem(line) ? putIn(target, passage, 'words') : withCard(target, asCard(passage))));
    return;
  }
  const dragged = text.slice(...endsOf(caret));
  const isOwn = document.activeElement === field && dataTransfer?.getData('text/plain') === dragged;
  if (isOwn && !dragged) return;
  const beside = { text, caret: caretAt(besideSign(text, besideWord(text, place.offset))) };
  const how = { isCopied: ctrlKey || altKey, isLine: isChosen('line', field, caret) };
  if (isOwn) run(event, (written) => move(written, place.offset, how));
  else putWords(event, beside, wordsOf(dataTransfer, target, isNote));
}

/** Gives a field the habits of the notebook, as `noteHabits` does where it is drawn. */
export function giveNoteHabits(field: HTMLTextAreaElement, isNote: boolean): void {
  watchTabKey(field);
  // A note's history outlives its field, and its page knows where its writer is.
  if (!isNote) {
    wireHistory(field);
    goOnAfterReload(field);
  }
  if (isNote) field.addEventListener('keydown', passMarks);
  field.addEventListener('keydown', isNote ? noteKey : listKey);
  for (const go of [fromBelowLine, toEdge, toTop, toWords, selectLines, passSigns, turnPage])
    field.addEventListener('keydown', go);
  watchClicks(
    field,
    () => writtenIn(field),
    (caret) => select(field, caret),
  );
  field.addEventListener('beforeinput', eraseOrType);
  field.addEventListener('input', beginByTyping);
  field.addEventListener('compositionstart', (event) => run(event, makeRoom));
  moveWordsWhole(field, isNote);
  field.addEventListener('mousedown', pressBesideLines);
  field.addEventListener('click', () => leaveSign(field));
  field.addEventListener('keyup', ({ key }) => /^Page(Up|Down)$/.test(key) && leaveSign(field));
}

/** In any field, words that are cut, copied, pasted or dragged keep their spaces, and lines their ends. */
export function moveWordsWhole(field: HTMLTextAreaElement, isNote = false): void {
  for (const type of ['cut', 'copy'] as const)
    field.addEventListener(type, (event) => copyWords(event, isNote));
  watchArrows(field, () => isAtWords(field));
  watchCopies();
  field.addEventListener('paste', (event) => pasteWords(event, isNote));
  field.addEventListener('drop', (event) => dropWords(event, isNote));
}

/**
 * Gives any field in which people write notes the habits of the notebook: `<textarea ${noteHabits()}>`, behind listeners that
 * have a first claim to a key. Lists go on, Tab moves their items, words that are moved keep their spaces, and lines their
 * ends, and undo goes back phrase by phrase. Other signs than those of lists, and a history that others know, are a note's own:
 * `noteHabits(true)`.
 */
export const noteHabits = (isNote = false) =>
  wired((field: HTMLTextAreaElement) => giveNoteHabits(field, isNote));

/** Only those of them with which words are moved. Letters are the browser's there, and so a line that waits for them is begun at once. */
export const movingHabits = () =>
  wired((field: HTMLTextAreaElement) => {
    moveWordsWhole(field);
    const begin = () =>
      change(field, (written) => (isBelowLine(written.gap) ? inBegunLine(written) : undefined));
    for (const type of ['paste', 'drop']) field.addEventListener(type, begin);
  });

/** Whether a form goes on with a field, for which the words behind a Tab are meant. */
function isBeforeField(field: HTMLTextAreaElement): boolean {
  const fields = [...(field.form?.elements ?? [])];
  return fields[fields.indexOf(field) + 1] instanceof HTMLInputElement;
}

/** Whether the caret is behind a word of its line. */
const isBehindWords = ({ line, offset }: ReturnType<typeof lineAt>) =>
  line.slice(beforeWords(line).length, offset).trim() !== '';

/**
 * A key in a text elsewhere. Tab stays there in lists, and where a line begins below another. Behind words it leads on, also behind those of a
 * point where another field follows.
 */
function listKey(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, currentTarget } = event;
  const command = ctrlKey || metaKey ? undefined : commandOf(event);
  const isSetIn = ({ line, index, offset }: ReturnType<typeof lineAt>) =>
    key === 'Tab' && (shiftKey ? line.startsWith('\t') : index > 0 && !line.slice(0, offset).trim());
  const mayLeadOn = key === 'Tab' && !shiftKey && isBeforeField(currentTarget as HTMLTextAreaElement);
  run(event, (written) => {
    const [from, to] = endsOf(written.caret);
    // Where something is selected, the line in which that begins is the one that stays.
    const start = { text: written.text, caret: caretAt(from) };
    const place = lineAt(start);
    if (mayLeadOn && from === to && isBehindWords(place)) return undefined;
    const isInPoint = key === 'Enter' && indentInPoint(start) !== '';
    return isItem(place.line) || isSetIn(place) || isInPoint ? command?.(written) : undefined;
  });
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

function run(event: Event, command: Command | undefined, key?: InputEvent): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  if (!event.defaultPrevented && command && change(field, command, key)) event.preventDefault();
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
