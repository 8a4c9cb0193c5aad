import { positionAfterSameWords } from '../../lib/live/text-edit';
import { sameJson } from '../../lib/store/json';
import { type Caret, caretAt, type MoveCaret, moveSelected } from '../../lib/writing/caret';
import { createFollower } from '../../lib/writing/own-sentence';
import { type Gap, gapAt, isBelowLine } from '../../lib/writing/spaces';
import { createStretches } from '../../lib/writing/stretches';
import { withCitations } from '../core/rich-text/citing';
import { blocksOf, isRule, linesOf, placeAt } from '../core/rich-text/lines';
import {
  isEmptyParagraph,
  isVerse,
  parseInitialContent,
  type RichNode,
  VERSE_CLASS,
} from '../core/rich-text/tree';
import { beginStep, followCaret, isInPhrase, isWriter, noteWhereItLeads } from '../documents/history';
import type { EditorHandle } from '../page-names';
import {
  blockAround,
  caretOf,
  closestIn,
  elementOf,
  endOf,
  type Point,
  positionOf,
  select,
  selectionIn,
} from './caret';
import { blocksToShow, jsonToDOM, nodeToDOM, turnLines } from './draw';
import { type Leaf, type Reading, readSurface, textOfLeaves } from './read';
import { typeWhole } from './text/edits';
import { isAtEdge, marksToType, withLooksOf } from './text/marks';
import {
  backInVerse,
  type ForNextLetter,
  type Lasting,
  lateStill,
  type Waiting,
  type Writing,
  withWhatLasts,
  wordsAt,
} from './text/writing';

/**
 * The editable element and what it holds. Letters are typed by the browser, and read afterwards; all else is a command,
 * which makes a new text that is drawn. Either way, what is seen is what is stored.
 */
export interface Surface {
  el: HTMLElement;
  tree(): RichNode;
  /** The text with the caret: with the selection here, else where that last was, else at the end. */
  writing(): Writing;
  /** The same as a letter comes to it: with its marks where the browser would give it others. */
  toType(): Writing;
  /** Does a command. It is a step of the history, or goes on with the last one's stretch where a key of that kind asks for it. */
  change(command: Command, key?: Key): boolean;
  /** Does something now, or when the letter is done that is being composed: that would end if its elements were touched. */
  whenComposed(run: () => void): void;
  positionOf(point: Point): number;
  /** The position at a point of the window. */
  positionAt(x: number, y: number): number;
  /** Whether the writer has been in the text yet. */
  hasCaret(): boolean;
  focus(caret?: Caret): void;
  /** Puts the caret back where it was: with the focus, the browser puts it at the beginning. */
  comeBack(): void;
  /** Has the next letter be one step with what has just been done: that has only made room for it. */
  awaitLetter(): void;
  /** Notes where the caret is. To be called when the page's selection has moved within the element. */
  rememberCaret(): void;
  show: EditorHandle['show'];
  /** Takes over what somebody else has made of the text. The caret goes along with the words around it. */
  receive: EditorHandle['receive'];
  /** What is being dragged out of the text. Its ends go along with their words, as the caret does. */
  held?: { from: number; to: number };
}

/** What a key makes of a text. Undefined where it means nothing there. */
export type Command = (writing: Writing) => Writing | undefined;

type Key = Pick<InputEvent, 'inputType' | 'data'>;

export function createSurface(
  el: HTMLElement,
  value: unknown,
  onChange: (json: string, isOthers?: boolean) => void,
): Surface {
  const stretches = createStretches();
  let remembered: Caret | undefined;
  /** Where the next letter isn't the browser's, and what waits for it there. */
  let waiting: { at: Caret; what: Waiting } | undefined;
  /** Where the next words lack a space, in which text. Before those behind the caret, they still do for whoever comes back. */
  let missing: { at: Caret; json: string; gap: Gap } | undefined;
  /** What is still known of earlier commands. */
  let lasting: Lasting = {};
  /** The text when the composing of a letter began. */
  let composed: Writing | undefined;
  let isOwnNews = false;
  let caretBefore: Caret | undefined;
  const follow = createFollower();
  el.replaceChildren(...jsonToDOM(parseInitialContent(value)));
  let reading = tidy();
  let json = JSON.stringify(reading.tree);

  function caret({ leaves } = reading): Caret {
    const selection = selectionIn(el);
    return selection ? caretOf(selection, leaves) : lastCaret(leaves);
  }

  function lastCaret(leaves: Leaf[]): Caret {
    const end = endOf(leaves.at(-1));
    const { anchor, focus } = remembered ?? caretAt(end);
    return { anchor: Math.min(anchor, end), focus: Math.min(focus, end) };
  }

  /** Whether a height in the window is below the last line. There the browser would find a place amid its words. */
  const isBelowWords = (y: number) => y > (el.lastElementChild?.getBoundingClientRect().bottom ?? 0);

  const hasCaret = () => remembered !== undefined || selectionIn(el) !== undefined;

  const isWaitingAt = (at: Caret) => sameJson(waiting?.at, at);

  function writing(): Writing {
    const at = caret();
    const lines = linesOf(reading.tree.content ?? []);
    return { lines, caret: at, ...lasting, ...(isWaitingAt(at) && waiting?.what) };
  }

  function toType(): Writing {
    const now = writing();
    const { anchor, focus } = now.caret;
    // Between a rule and the line below it the browser can select nothing, and would take the rule away for that.
    const isNothingSelected = anchor === focus && selectionIn(el)?.isCollapsed === false;
    return (isWaitingAt(now.caret) && !isOnlyBeforeSpace(waiting)) || isNothingSelected || isAtEdge(now)
      ? { ...now, marks: marksToType(now) }
      : now;
  }

  /** The verse before whose first letter a caret is, or behind whose last one. */
  function verseAt({ anchor, focus }: Caret): { verse: HTMLElement; isBefore: boolean } | undefined {
    const node = anchor === focus ? selectionIn(el)?.focusNode : undefined;
    const verse = closestIn(el, node ?? null, `.${VERSE_CLASS}`);
    const words = verse ? reading.leaves.filter((leaf) => verse.contains(leaf.node)) : [];
    const isBefore = words[0]?.at === focus;
    return verse && (isBefore || endOf(words.at(-1)) === focus) ? { verse, isBefore } : undefined;
  }

  /** What is typed beside a verse, or behind a line that came with its end, gets a line of its own, and there the caret is shown. */
  function showBesideLine(at: Caret): void {
    const { beside, inVerse } = waiting?.what ?? {};
    const { verse, isBefore } = (inVerse === undefined && verseAt(at)) || {};
    const line = isBelowLine(beside) ? blockAround(selectionIn(el)?.focusNode ?? null) : verse;
    el.classList.toggle('is-beside-line', !!line);
    if (!line) return;
    const { offsetTop, offsetLeft, clientHeight } = line;
    el.style.setProperty('--gap-top', isBefore ? `${offsetTop}px - 0.6em` : `${offsetTop + clientHeight}px`);
    el.style.setProperty('--gap-start', `${offsetLeft}px`);
  }

  /** What is done from elsewhere leads back to the caret, too, and to what waits there. */
  function tellWhereCaretIs(): void {
    const at = caret();
    followCaret(el, at, isWaitingAt(at) ? waiting?.what : undefined);
  }

  function rememberCaret(): void {
    const last = remembered;
    remembered = caret();
    if (!isWaitingAt(remembered)) {
      const beside = waiting?.what.beside;
      if (waiting && beside) missing = { at: waiting.at, json, gap: beside };
      const gap = missing?.json === json ? gapAt(missing.gap, missing.at, remembered) : undefined;
      waiting = gap && { at: remembered, what: { beside: gap } };
      if (missing?.gap !== 'gap behind') missing = undefined;
    }
    // Only the writer's own keys and clicks move the caret without a command. At a verse's last letter they mean that.
    if (!sameJson(last, remembered) && verseAt(remembered)?.isBefore === false)
      waiting = { at: remembered, what: { inVerse: wordsAt(writing()) } };
    if (lasting.late !== undefined) {
      const now = writing();
      lasting.late = lateStill(now, now);
    }
    tellWhereCaretIs();
    showBesideLine(remembered);
  }

  /** Has what is dragged go along with its words, where the text has changed from elsewhere. */
  function moveHeld(move: MoveCaret): void {
    const { held } = surface;
    if (!held) return;
    const { anchor: from, focus: to } = move({ anchor: held.from, focus: held.to });
    Object.assign(held, { from, to });
  }

  /** Puts the caret somewhere. A selection that is elsewhere stays there: setting it would take the focus along. */
  function place(wanted: Caret, isHere: boolean): void {
    remembered = wanted;
    if (isHere) select(wanted, reading.leaves);
  }

  function tidy(): Reading {
    let found = readSurface(el);
    // A letter that is being composed ends when its elements are touched.
    if (!found.isTidy && !composed) {
      const before = selectionIn(el) && caret(found);
      el.replaceChildren(...jsonToDOM(found.tree));
      found = readSurface(el);
      if (before) select(before, found.leaves);
    }
    if (!composed) turnLines(el);
    const { content = [] } = found.tree;
    const isEmpty = el.textContent === '' && content.length === 1 && content.every(isEmptyParagraph);
    el.classList.toggle('is-empty', isEmpty);
    return found;
  }

  /** Draws a text: of its blocks, only those that differ. */
  function draw(blocks: RichNode[]): void {
    const shown = reading.tree.content ?? [];
    const shorter = Math.min(shown.length, blocks.length);
    let [start, end] = [0, 0];
    while (start < shorter && sameJson(shown[start], blocks[start])) start++;
    while (end < shorter - start && sameJson(shown.at(-1 - end), blocks.at(-1 - end))) end++;
    const next = el.children[shown.length - end] ?? null;
    for (const old of [...el.children].slice(start, shown.length - end)) old.remove();
    for (const node of blocks.slice(start, blocks.length - end).flatMap(nodeToDOM))
      el.insertBefore(node, next);
    reading = tidy();
  }

  /** Whether a key goes on with the last step. */
  function isNext(...key: Parameters<typeof stretches.goesOn>): boolean {
    if (!isInPhrase()) stretches.end();
    return stretches.goesOn(...key);
  }

  /** Begins a step of the history, which leads back to this caret. */
  function begin(before: Caret, waits?: ForNextLetter): void {
    followCaret(el, before, waits);
    beginStep();
  }

  /** Stores what has been read. False where nothing has changed. */
  function store(isOthers = false): boolean {
    const before = json;
    json = JSON.stringify(reading.tree);
    if (json === before) return false;
    // Others may write where the writer isn't.
    if (!isOthers || isWriter(el)) tellWhereCaretIs();
    onChange(json, isOthers);
    return true;
  }

  /** Whether a letter is being composed where the browser does wrong, and is put in when it is done. */
  const isBeside = (begun: Writing | undefined, data: string | null) =>
    begun !== undefined && !isTypedByBrowser(begun, data);

  function change(command: Command, key?: Key, before = writing()): boolean {
    const made = command(before);
    if (!made) return false;
    const after = withWhatLasts(withCitations(made, before), before);
    const isHere = selectionIn(el) !== undefined;
    const isChanged = after.lines !== before.lines;
    if (isChanged) draw(blocksOf(after.lines));
    place(after.caret, isHere);
    const { lines, caret: at, moved, begun, late, parted, initial, blanks, ...what } = after;
    lasting = { moved, begun, late, parted, initial, blanks };
    waiting = Object.values(what).some(Boolean) ? { at, what } : undefined;
    missing = undefined;
    showBesideLine(at);
    const goesOn = key && isNext(key.inputType, key.data, before.caret, after.caret);
    // A key that only leads elsewhere begins no stretch: the next letter would go on with it, and begin no step.
    if (!key || !(isChanged || goesOn)) stretches.end();
    if (isChanged && !goesOn) begin(before.caret, before);
    if (store()) {
      notifyInput();
      if (isHere) revealCaret(el);
    } else if (goesOn) {
      // A space that only goes over the next one belongs to the step, too.
      followCaret(el, at, what);
      noteWhereItLeads();
    }
    return true;
  }

  /** Tells of the editor's own changes in the way in which others hear of typing. */
  function notifyInput(): void {
    isOwnNews = true;
    el.dispatchEvent(new InputEvent('input', { bubbles: true }));
    isOwnNews = false;
  }

  el.addEventListener('beforeinput', () => {
    caretBefore = caret();
  });
  el.addEventListener('input', (event) => {
    if (isOwnNews) return;
    const { inputType = '', data = null } = event instanceof InputEvent ? event : {};
    if (isBeside(composed, data)) {
      reading = tidy();
      return;
    }
    const before = caretBefore ?? caret();
    caretBefore = undefined;
    if (inputType.startsWith('history')) {
      // An undo that a script has asked of the browser can't be prevented, only replaced.
      el.replaceChildren(...jsonToDOM(parseInitialContent(json)));
      reading = tidy();
      place(before, document.activeElement === el);
      return;
    }
    const { content = [] } = reading.tree;
    reading = tidy();
    const after = caret();
    const waited = isWaitingAt(before) ? waiting?.what : undefined;
    missing = undefined;
    const isBeforeSpace = isWaitingAt(before) && isOnlyBeforeSpace(waiting) && inputType.startsWith('insert');
    waiting = isBeforeSpace ? { at: after, what: { beside: 'space behind' } } : undefined;
    if (inputType.startsWith('delete')) {
      const { looks } = withLooksOf(linesOf(content), after.focus, after.focus + 1, writing());
      if (looks) waiting = { at: after, what: { looks } };
    }
    remembered = after;
    if (!isNext(inputType, data, before, after)) begin(before, waited);
    store();
  });
  // A click into a verse means that, also where the caret was behind it already, and one below it one's own words.
  el.addEventListener('click', ({ clientY }) => {
    if (isBelowWords(clientY) && selectionIn(el)?.isCollapsed)
      place(caretAt(endOf(reading.leaves.at(-1))), true);
    rememberCaret();
    if (waiting) Object.assign(waiting.what, { closed: undefined, pasted: undefined });
    const at = caret();
    const { verse, isBefore } = verseAt(at) ?? {};
    if (!verse || isBefore) return;
    const isWithin = clientY < verse.getBoundingClientRect().top + verse.clientHeight;
    waiting = { at, what: { ...waiting?.what, inVerse: isWithin ? wordsAt(writing()) : undefined } };
    showBesideLine(at);
  });
  // The document's history begins a step where the writer comes back.
  el.addEventListener('blur', () => stretches.end());
  el.addEventListener('compositionstart', () => {
    composed = toType();
  });
  el.addEventListener('compositionend', ({ data }) => {
    const before = composed;
    composed = undefined;
    reading = tidy();
    if (before && isBeside(before, data) && data)
      change(() => typeWhole(before, data), { inputType: 'insertCompositionText', data }, before);
    else store();
    stretches.endComposing();
  });

  const surface: Surface = {
    el,
    tree: () => reading.tree,
    writing,
    toType,
    change,
    whenComposed(run) {
      if (composed) el.addEventListener('compositionend', run, { once: true });
      else run();
    },
    positionOf: (point) => positionOf(point, reading.leaves),
    positionAt(x, y) {
      const range = document.caretRangeFromPoint(x, y);
      const isHere = range && !isBelowWords(y) && el.contains(range.startContainer);
      return isHere
        ? positionOf([range.startContainer, range.startOffset], reading.leaves)
        : endOf(reading.leaves.at(-1));
    },
    hasCaret,
    focus(wanted) {
      el.focus({ preventScroll: true });
      if (wanted || !selectionIn(el)) place(wanted ?? caret(), true);
      // The page tells of its selection only later.
      tellWhereCaretIs();
    },
    comeBack: () => place(lastCaret(reading.leaves), true),
    awaitLetter() {
      const at = caret();
      stretches.goesOn('insertText', '', at, at);
    },
    rememberCaret,
    show(value) {
      const [text, before] = [textOfLeaves(reading.leaves), writing()];
      const isHere = document.activeElement === el;
      // Where nobody has been yet, the caret belongs at the end.
      const isKnown = hasCaret();
      draw(blocksToShow(parseInitialContent(value)));
      json = JSON.stringify(reading.tree);
      // An undo within a verse leads back into that.
      const { caret: at, ...what } = backInVerse(before, linesOf(reading.tree.content ?? [])) ?? {};
      waiting = at && { at, what };
      missing = undefined;
      const now = textOfLeaves(reading.leaves);
      const move: MoveCaret = (old) => moveSelected(old, (at) => positionAfterSameWords(text, now, at));
      moveHeld(move);
      if (isKnown) place(move(before.caret), isHere);
      lasting.late = lateStill(writing(), before);
      // The next step of the history may begin before the writer is back.
      if (remembered && isWriter(el)) followCaret(el, remembered);
      stretches.end();
    },
    receive(value, move) {
      const [text, before, isKnown] = [textOfLeaves(reading.leaves), caret(), hasCaret()];
      const shown = move(before);
      const isPlace = before.anchor === before.focus && shown.anchor === shown.focus;
      if (waiting) waiting.at = move(waiting.at);
      el.replaceChildren(...jsonToDOM(parseInitialContent(value)));
      reading = tidy();
      const isHere = document.activeElement === el;
      const now = textOfLeaves(reading.leaves);
      const led = follow(text, now, before.focus, shown.focus).at;
      // Whoever has left a line at its end adds a verse below it, also where others have gone on with that line.
      const isLeftAtEnd = !isHere && /^(\n|$)/.test(text.slice(before.focus));
      const moved = isPlace ? caretAt(isLeftAtEnd ? led + now.slice(led).search(/\n|$/) : led) : shown;
      if (isKnown) place(moved, isHere);
      stretches.move(move);
      moveHeld(move);
      store(true);
    },
  };
  return surface;
}

/** Whether nothing waits but the space that is the next one. Until that is typed, the letters are the browser's. */
const isOnlyBeforeSpace = (waiting?: { what: Waiting }) =>
  waiting?.what.beside === 'space behind' && Object.values(waiting.what).filter(Boolean).length === 1;

/**
 * Whether the browser would do right with what is typed: letters in the midst of a line's words, which they are to look like. Behind
 * the end of a line among them, it would lose the caret.
 */
export function isTypedByBrowser({ lines, caret, marks, beside }: Writing, typed: string | null): boolean {
  const line = lines[placeAt(lines, caret.focus).index];
  return (
    !typed?.includes('\n') &&
    !(typed === ' ' && beside === 'space behind') &&
    !marks &&
    caret.anchor === caret.focus &&
    !!line &&
    !isVerse(line.kind) &&
    !isRule(line)
  );
}

/** Scrolls to the caret, which the browser does only after its own changes. */
export const revealCaret = (el: HTMLElement) => reveal(selectionIn(el)?.focusNode);

/** Scrolls to the selected words, and where they don't fit to the first. Those of a whole line end in the one below. */
export function revealSelection(el: HTMLElement): void {
  const selection = selectionIn(el);
  if (!selection) return;
  const { startContainer, endContainer } = selection.getRangeAt(0);
  reveal(endContainer);
  reveal(startContainer);
}

const reveal = (node: Node | null = null) => elementOf(node)?.scrollIntoView({ block: 'nearest' });
