import { isLeap, keyName } from '../../lib/ui/command-key';
import { tellOfPicture } from '../../lib/ui/pastes';
import { cameByArrows, watchArrows } from '../../lib/writing/by-arrows';
import { caretAt } from '../../lib/writing/caret';
import { watchClicks } from '../../lib/writing/chosen';
import { verseOfTransfer, wordsForSentence } from '../../lib/writing/clipboard';
import { watchCopies } from '../../lib/writing/copied';
import type { LineLeft } from '../../lib/writing/lines-left';
import { areLines } from '../../lib/writing/spaces';
import { ownsTabKey, watchTabKey } from '../../lib/writing/tab-key';
import { lengthOf, lengthOfAll, letterAt, placeAt, textIn } from '../core/rich-text/lines';
import { DEFAULT_HIGHLIGHT, isVerse, verseParagraph } from '../core/rich-text/tree';
import { asOneStep } from '../documents/history';
import { travel } from '../documents/undo';
import type { EditorHandle } from '../page-names';
import { extendByRow, selectionIn } from './caret';
import { pieceOfTransfer, plainPieceOfTransfer, wayToCopy, writeTransfer } from './clipboard';
import { readLastHighlightColor } from './highlight/colours';
import { type Command, isTypedByBrowser, revealCaret, type Surface } from './surface';
import * as edits from './text/edits';
import { marksToType, toggleMark } from './text/marks';
import { type Piece, textPiece } from './text/piece';
import { withoutSign } from './text/typed-lists';
import { insertVerses, ownWordsBeside } from './text/verses';
import { backToWords, endsOf, isInNextLine, pressedAnew, type Writing } from './text/writing';

/** So long rests whoever looks at what a key has done before they press it again. */
const PAUSE_MS = 400;
/** So long somebody who taps without looking may go on after a verse has stopped them. */
const UNSEEN_MS = 1000;

/** The marks that the browser's own commands for them mean. */
export const MARKS = new Map([
  ['formatBold', 'bold'],
  ['formatItalic', 'italic'],
  ['formatUnderline', 'underline'],
  ['formatStrikeThrough', 'strike'],
] as const);

/** The empty line that the last cut has left in an editor of this page, and what is to be pasted elsewhere. */
let lineLeft: { surface: Surface; left: LineLeft; text: string } | undefined;

/** Wires an editor's keys, and the clipboard. Letters within a line are left to the browser. */
export function wireKeys(surface: Surface, handle: EditorHandle): void {
  const { el } = surface;
  /** The text before a key took the sign off a point. Typed again, it is to be the same point. */
  let left: Writing['left'];
  watchTabKey(el);
  const beginList = (writing: Writing) => edits.beginList({ ...writing, left }, el.dataset.sign);

  /** A tab behind a sign that begins a list, or a point, as on a typewriter. Undefined anywhere else. */
  function behindSign(writing: Writing): Writing | undefined {
    const typed = edits.type(writing, '\t');
    return writing.caret.anchor === writing.caret.focus && beginList(typed) ? typed : undefined;
  }

  el.addEventListener('click', ({ detail }) => {
    if (detail !== 3) return;
    const writing = surface.writing();
    if (writing.caret.anchor !== writing.caret.focus) surface.focus(edits.wholeLines(writing));
  });
  const written = () => {
    const { lines, caret } = surface.writing();
    return { text: textIn(lines), caret };
  };
  watchClicks(el, written, surface.focus);
  watchCopies();
  watchArrows(el, () => {
    const { lines, caret } = surface.writing();
    return placeAt(lines, caret.focus).offset === 0;
  });

  function shortcutOf(event: KeyboardEvent): (() => unknown) | undefined {
    const [letter, { shiftKey }] = [keyName(event), event];
    if (letter === 'Z' && !shiftKey) return () => travel('undo');
    if (letter === 'Z' || letter === 'Y') return () => travel('redo');
    if (shiftKey && letter === 'H')
      return () => handle.applyHighlight(readLastHighlightColor() || DEFAULT_HIGHLIGHT);
    const mark = ({ B: 'bold', I: 'italic', U: 'underline' } as const)[letter];
    return mark && !shiftKey ? () => handle.toggleMark(mark) : undefined;
  }

  /** Whether the last key asks for a text as it is, without a look that its signs may mean. */
  let isAsItIs = false;
  /** Whether that key is still held, or pressed again without a pause, as one does who doesn't look. */
  let isHeld = false;
  let pressed = { key: '', at: 0, isRepeated: false };
  /** When a key last erased where no verse had stopped it. */
  let openAt = 0;

  el.addEventListener('keydown', (event) => {
    const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing } = event;
    isHeld = event.repeat || (key === pressed.key && event.timeStamp - pressed.at < PAUSE_MS);
    pressed = { key, at: event.timeStamp, isRepeated: event.repeat };
    isAsItIs = shiftKey && (ctrlKey || metaKey) && keyName(event) === 'V';
    // The news of a moved selection comes late: after the next key, or after a dialog that a shortcut opens has taken the focus.
    surface.rememberCaret();
    const isPlainTab = key === 'Tab' && !ctrlKey && !metaKey && !altKey;
    const tab = (writing: Writing) => (!shiftKey && behindSign(writing)) || edits.tab(writing, shiftKey);
    if (isPlainTab && ownsTabKey(el) && surface.change(tab)) {
      event.preventDefault();
      const { lines, caret } = surface.writing();
      if (letterAt(lines, caret.focus - 1) === '\t') surface.change(beginList);
    }
    const isBare = !shiftKey && !ctrlKey && !metaKey && !altKey;
    const isBack = isBare && !isComposing && (key === 'ArrowLeft' || key === 'ArrowUp');
    if (isBack && surface.change(backToWords)) event.preventDefault();
    const isEdge = isBare && (key === 'Home' || key === 'End');
    const edge = isEdge ? edits.edgeOfLines(surface.writing(), key === 'End') : undefined;
    if (edge !== undefined) {
      event.preventDefault();
      surface.focus(caretAt(edge));
    }
    const isSelecting = shiftKey && !isComposing && /^(Arrow(Down|Right)|End)$/.test(key);
    const below = isSelecting ? edits.belowGap(surface.writing()) : undefined;
    if (below !== undefined) surface.focus(caretAt(below));
    const isArrow = key === 'ArrowUp' || key === 'ArrowDown';
    const isExtended = isArrow && shiftKey && !altKey && !metaKey && !isComposing;
    const isEnd = key === 'End' && ctrlKey && !altKey;
    // Where the caret is seen in a line of its own, the browser would go on from the last letter above.
    const isInGap = key === 'ArrowDown' && !ctrlKey && !altKey && isInNextLine(surface.writing());
    // The browser would go on into the midst of the next paragraph, and at the end of all into the verse there.
    if ((isInGap || isEnd || (isArrow && isLeap(event))) && !metaKey && !isComposing) {
      event.preventDefault();
      const writing = surface.writing();
      const focus = isEnd ? lengthOfAll(writing.lines) : edits.lineBeside(writing, key === 'ArrowDown');
      surface.focus({ anchor: shiftKey ? writing.caret.anchor : focus, focus });
      revealCaret(el);
    } else if (isExtended && extendByRow(el, key === 'ArrowDown')) {
      event.preventDefault();
      revealCaret(el);
    }
    // Some keyboards type letters by Control and Alt together.
    const run = (ctrlKey || metaKey) && !altKey && !isComposing && shortcutOf(event);
    if (!run) return;
    event.preventDefault();
    run();
    handle._refreshToolbar();
  });

  /** What a key means for the text. Undefined where the browser does it as well. */
  function commandOf(event: InputEvent): Command | undefined {
    const { inputType, data } = event;
    const mark = MARKS.get(inputType as 'formatBold');
    if (mark) return (writing) => toggleMark(writing, mark);
    if (inputType === 'insertParagraph') return edits.enter;
    if (inputType === 'insertLineBreak') return edits.breakLine;
    if (inputType === 'insertText' && data) {
      const now = surface.toType();
      left = now.left ?? left;
      return isTypedByBrowser(now, data) ? undefined : (writing) => edits.typeWhole(writing, data);
    }
    return /^delete/.test(inputType) && !isLetterErased(inputType)
      ? (writing) => eraseBy(event, isStopped(writing) ? writing : pressedAnew(writing))
      : undefined;
  }

  /** Whether a key is still to stop at a verse to which it has led. Whoever taps on means the verse. */
  function isStopped({ closed }: Writing): boolean {
    if (closed === undefined) openAt = pressed.at;
    return isHeld && (pressed.isRepeated || pressed.at - openAt < UNSEEN_MS);
  }

  /** Whether a key takes away no more than one of several letters. */
  function isLetterErased(inputType: string): boolean {
    const step = { deleteContentBackward: -1, deleteContentForward: 0 }[inputType];
    const { focusNode, focusOffset = 0, isCollapsed } = selectionIn(el) ?? {};
    if (step === undefined || !isCollapsed || !(focusNode instanceof Text)) return false;
    const letter = focusNode.data[focusOffset + step];
    const writing = surface.writing();
    const line = writing.lines[placeAt(writing.lines, writing.caret.focus).index];
    const isWaiting = writing.marks || writing.beside || writing.filled;
    return !!letter && letter !== '\n' && !isWaiting && !!line && !isVerse(line.kind) && lengthOf(line) > 1;
  }

  function eraseBy(event: InputEvent, writing: Writing): Writing | undefined {
    const { inputType } = event;
    const [from, to] = endsOf(writing);
    if (from < to) return edits.eraseWords(writing, from, to);
    const isBackward = inputType.endsWith('Backward');
    const begun = isBackward && edits.eraseBeginning(writing);
    if (begun) return begun;
    const [range] = event.getTargetRanges();
    const ends = range && [
      surface.positionOf([range.startContainer, range.startOffset]),
      surface.positionOf([range.endContainer, range.endOffset]),
    ];
    const eraseRange = inputType.includes('Word') ? edits.eraseWord : edits.erase;
    if (ends && ends[0] !== ends[1]) return eraseRange(writing, Math.min(...ends), Math.max(...ends));
    return isBackward ? edits.erase(writing, from - 1, from) : edits.erase(writing, from, from + 1);
  }

  el.addEventListener('beforeinput', (event) => {
    const { inputType } = event;
    if (inputType.startsWith('history')) {
      event.preventDefault();
      // The browser has one history for the whole page, and comes here from other fields, too.
      if (document.activeElement === el) travel(inputType === 'historyUndo' ? 'undo' : 'redo');
      return;
    }
    // What another field takes stays here as well: its own undo wouldn't bring it back.
    if (inputType === 'deleteByDrag') return event.preventDefault();
    // A sign that comes from no key, as from a list of signs, may be here before that news, too.
    if (!event.isComposing) surface.rememberCaret();
    const command = event.isComposing ? undefined : commandOf(event);
    if (!command) return;
    event.preventDefault();
    surface.change(command, event);
    if (inputType === 'insertText' && event.data === ' ') surface.change(beginList);
  });

  el.addEventListener('input', (event) => {
    if (event instanceof InputEvent && event.inputType === 'insertText' && event.data === ' ')
      surface.change(beginList);
  });

  el.addEventListener('paste', (event) => {
    event.preventDefault();
    const data = event.clipboardData;
    const verse = verseOfTransfer(data);
    const beside = ownWordsBeside(surface.writing());
    const quoted = data && wordsForSentence(data, beside);
    if (verse?.txt && !quoted) {
      surface.change((writing) => insertVerses(writing, [verseParagraph(verse.ref, verse.txt)]));
      return;
    }
    const marks = marksToType(surface.writing());
    const piece = quoted
      ? { ...textPiece({ type: 'text', text: quoted, marks }), was: 'words' as const }
      : data && (isAsItIs ? plainPieceOfTransfer : pieceOfTransfer)(data, marks, beside[0]);
    isAsItIs = false;
    // An empty text that stands behind a sign is a point, too.
    const hasOwnSign = el.dataset.sign && !el.textContent;
    if (piece) putIn(hasOwnSign ? { ...piece, lines: piece.lines.map(withoutSign) } : piece);
    if (data) tellOfPicture(data);
  });

  /** Pastes. Of what was cut elsewhere, no empty line is left there. */
  function putIn(pasted: Piece): void {
    const piece = { ...pasted, isInPoint: el.dataset.sign !== undefined };
    const source = lineLeft?.text === textIn(piece.lines).trim() ? lineLeft : undefined;
    lineLeft = undefined;
    const isForLine = areLines(piece.was) && !piece.isFromElsewhere && cameByArrows(el);
    const put = () =>
      surface.change((writing) => edits.paste(isForLine ? edits.atLineStart(writing) : writing, piece));
    if (!source?.surface.el.isConnected) return void put();
    const isElsewhere = source.surface !== surface;
    asOneStep(() => {
      source.surface.change((writing) => edits.withoutLineLeft(writing, source.left, isElsewhere));
      put();
    });
  }

  for (const type of ['copy', 'cut'] as const) {
    el.addEventListener(type, (event) => {
      const writing = surface.writing();
      const [from, to] = endsOf(writing);
      if (!selectionIn(el) || from === to || !event.clipboardData) return;
      event.preventDefault();
      const way = wayToCopy(el, writing.caret);
      const piece = type === 'copy' && way === edits.copyToMove ? edits.copyWords(writing) : way(writing);
      writeTransfer(piece, event.clipboardData);
      lineLeft = undefined;
      if (type !== 'cut') return;
      surface.change(edits.cut);
      const { left } = surface.writing().cut ?? {};
      if (left) lineLeft = { surface, left, text: textIn(piece.lines).trim() };
    });
  }
}
