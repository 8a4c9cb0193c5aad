import { isEmptyParagraph, parseInitialContent, type RichNode } from '../core/rich-text/tree';
import type { EditorHandle } from '../page-names';
import {
  type Caret,
  caretAt,
  caretOf,
  endOf,
  type Point,
  pointAt,
  positionOf,
  select,
  selectionIn,
} from './caret';
import { jsonToDOM } from './draw';
import { createHistory, type Version } from './history';
import { type Reading, readSurface } from './read';

/**
 * The editable element and what it holds. Typing is the browser's; after each change, whoever made it, the elements
 * are read, and drawn anew where they hold anything that the tree doesn't. So what is seen is what is stored.
 */
export interface Surface {
  el: HTMLElement;
  /** Reads the elements as a tree, and makes them tidy. */
  tree(): RichNode;
  /** The selection within the element; else where the caret last was; else the end. */
  caret(): Caret;
  /** The place in the elements that a position means; without one, the end. */
  pointAt(position?: number): Point;
  focus(caret?: Caret): void;
  /** Notes where the caret is. To be called when the page's selection has moved within the element. */
  rememberCaret(): void;
  /**
   * One step of the history. The edit tells where the caret goes: to a point, or to where it stood in the text before.
   * If it tells nothing, the browser has moved it.
   */
  change(edit: () => Point | 'as before' | undefined): void;
  /** False where there is nothing to go back or forward to. */
  travel(direction: 'undo' | 'redo'): boolean;
  /** Takes over what somebody else has made of the text. The caret goes along with the words around it. */
  receive: EditorHandle['receive'];
}

export function createSurface(el: HTMLElement, value: unknown, onChange: (json: string) => void): Surface {
  const history = createHistory();
  let remembered: number | undefined;
  /** The selection when the change that is being made began. */
  let caretBefore: Caret | undefined;
  let isChanging = false;
  let isComposing = false;
  let ownEdits: Parameters<EditorHandle['receive']>[2];
  el.replaceChildren(...jsonToDOM(parseInitialContent(value)));
  let json = JSON.stringify(tidy().tree);

  function caret({ leaves } = readSurface(el)): Caret {
    const selection = selectionIn(el);
    const end = endOf(leaves.at(-1));
    return selection ? caretOf(selection, leaves) : caretAt(Math.min(remembered ?? end, end));
  }

  /** Puts the caret somewhere. A selection that is elsewhere stays there: setting it would take the focus along. */
  function place(wanted: Caret, isHere: boolean, { leaves }: Reading): void {
    remembered = Math.max(wanted.anchor, wanted.focus);
    if (isHere) select(wanted, leaves);
  }

  function tidy(): Reading {
    let reading = readSurface(el);
    // A letter that is being composed ends when its elements are touched.
    if (!reading.isTidy && !isComposing) {
      const before = selectionIn(el) && caret(reading);
      el.replaceChildren(...jsonToDOM(reading.tree));
      reading = readSurface(el);
      if (before) place(before, true, reading);
    }
    const { content = [] } = reading.tree;
    el.classList.toggle(
      'is-empty',
      el.textContent === '' && content.length === 1 && content.every(isEmptyParagraph),
    );
    return reading;
  }

  function store(kind: string): void {
    const reading = tidy();
    const after = { json: JSON.stringify(reading.tree), caret: caret(reading) };
    const before = { json, caret: caretBefore ?? after.caret };
    caretBefore = undefined;
    remembered = after.caret.focus;
    if (after.json === json) return;
    history.record(before, after, kind);
    json = after.json;
    onChange(json);
  }

  function show(version: Version): void {
    el.replaceChildren(...jsonToDOM(parseInitialContent(version.json)));
    const reading = tidy();
    place(version.caret, document.activeElement === el, reading);
    json = JSON.stringify(reading.tree);
    onChange(json);
    notifyInput(el);
    revealCaret(el);
  }

  function travel(direction: 'undo' | 'redo'): boolean {
    const own = ownEdits?.();
    const version = own ? undefined : history[direction]();
    own?.[direction]();
    if (version) show(version);
    return own !== undefined || version !== undefined;
  }

  el.addEventListener('beforeinput', (event) => {
    const direction = DIRECTIONS.get(event.inputType);
    if (!direction) {
      caretBefore = caret();
      return;
    }
    event.preventDefault();
    // The browser has one history for the whole page, and comes here from other fields, too.
    if (document.activeElement === el) travel(direction);
  });
  el.addEventListener('input', (event) => {
    const kind = event instanceof InputEvent ? event.inputType : '';
    const direction = DIRECTIONS.get(kind);
    // An undo that a script has asked of the browser can't be prevented, only replaced.
    if (direction) show((document.activeElement === el && history[direction]()) || { json, caret: caret() });
    else if (!isChanging) store(kind);
  });
  el.addEventListener('compositionstart', () => {
    isComposing = true;
  });
  el.addEventListener('compositionend', () => {
    isComposing = false;
    store('insertCompositionText');
  });

  return {
    el,
    tree: () => tidy().tree,
    caret,
    pointAt(position) {
      const { leaves } = readSurface(el);
      return pointAt(position ?? endOf(leaves.at(-1)), leaves);
    },
    focus(wanted) {
      const target = wanted ?? (selectionIn(el) ? undefined : caret());
      el.focus({ preventScroll: true });
      if (target) place(target, true, readSurface(el));
    },
    rememberCaret() {
      const { anchor, focus } = caret();
      remembered = Math.max(anchor, focus);
    },
    change(edit) {
      const before = caret(tidy());
      const isHere = selectionIn(el) !== undefined;
      isChanging = true;
      try {
        const goal = edit();
        const wanted = Array.isArray(goal) ? caretAt(positionOf(goal, readSurface(el).leaves)) : before;
        if (goal) place(wanted, isHere, tidy());
      } finally {
        isChanging = false;
        caretBefore = before;
        notifyInput(el);
      }
    },
    travel,
    receive(value, move, given) {
      const { anchor, focus } = caret();
      el.replaceChildren(...jsonToDOM(parseInitialContent(value)));
      const reading = tidy();
      place({ anchor: move(anchor), focus: move(focus) }, document.activeElement === el, reading);
      json = JSON.stringify(reading.tree);
      history.clear();
      ownEdits = given;
      onChange(json);
    },
  };
}

const DIRECTIONS = new Map<string, 'undo' | 'redo'>([
  ['historyUndo', 'undo'],
  ['historyRedo', 'redo'],
]);

/** Tells of the editor's own changes in the way in which others hear of typing. */
function notifyInput(el: HTMLElement): void {
  el.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

/** Scrolls to the caret, which the browser does only after its own changes. */
export function revealCaret(el: HTMLElement): void {
  const node = selectionIn(el)?.focusNode;
  (node instanceof Element ? node : node?.parentElement)?.scrollIntoView({ block: 'nearest' });
}
