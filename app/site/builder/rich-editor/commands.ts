import { asHighlight, type RichNode } from '../core/rich-text/tree';
import type { EditorHandle } from '../page-names';
import {
  betweenSentences,
  cutAfter,
  indentItems,
  insertApart,
  insertFlowing,
  LINES,
  lift,
  lineAt,
  makePlain,
  toggleHeading,
  toggleList,
  wordsAround,
} from './blocks';
import { closestIn, type Point, selectionIn } from './caret';
import { blocksOfMarkup } from './clipboard';
import { deleteSelected } from './deleting';
import { element, nodeToDOM } from './draw';
import { applyHighlight, expandRangeToMark, normalizeRange, removeHighlight } from './highlight/engine';
import { revealCaret, type Surface } from './surface';

const SELECTORS = {
  bold: 'strong, b',
  italic: 'em, i',
  underline: 'u',
  strike: 's, strike',
  code: 'code',
  highlight: 'mark',
  heading: 'h2, h3',
  bulletList: 'ul',
  orderedList: 'ol',
};

export function createHandle(surface: Surface): EditorHandle {
  const { el } = surface;

  function changeHighlight(edit: (range: Range) => void): void {
    surface.change(() => {
      const selection = getSelection();
      const range = selection?.rangeCount ? normalizeRange(el, selection.getRangeAt(0)) : undefined;
      if (range) edit(expandRangeToMark(el, range));
      return 'as before';
    });
  }
  const setHighlight = (colour?: string) =>
    changeHighlight((range) => applyHighlight(el, range, asHighlight(colour)));
  const clearHighlight = () => changeHighlight((range) => removeHighlight(el, range));

  return {
    el,
    focus() {
      surface.focus();
      revealCaret(el);
    },
    isActive(type, { level } = {}) {
      const selector = type === 'heading' && level ? `h${level}` : SELECTORS[type];
      return closestIn(el, selectionIn(el)?.getRangeAt(0).startContainer ?? null, selector) !== undefined;
    },
    toggleMark(type, { color } = {}) {
      if (type === 'highlight') return setHighlight(color);
      surface.focus();
      surface.change(() => void document.execCommand(type === 'strike' ? 'strikeThrough' : type));
    },
    applyHighlight: setHighlight,
    removeHighlight: clearHighlight,
    setHighlight,
    clearHighlight,
    toggleBlock(type, { level = 2 } = {}) {
      surface.focus();
      surface.change(() => {
        const lines = selectedLines(surface);
        if (type === 'heading') toggleHeading(el, lines, `h${level}`);
        else toggleList(el, lines, type === 'bulletList' ? 'ul' : 'ol');
        return 'as before';
      });
    },
    insertHTML: (html) => paste(surface, blocksOfMarkup(html)),
    insertBlocks(blocks, { keepsSentences = false } = {}) {
      surface.change(() => {
        const { anchor, focus } = surface.caret();
        const point = surface.pointAt(Math.max(anchor, focus));
        return insertApart(el, keepsSentences ? betweenSentences(el, point) : point, elementsOf(blocks));
      });
    },
    append(blocks) {
      surface.change(() => {
        if (el.lastElementChild?.matches('p') && !el.lastElementChild.textContent)
          el.lastElementChild.remove();
        el.append(...elementsOf(blocks));
        return [el, el.childNodes.length];
      });
    },
    caret: () => surface.caret().focus,
    receive: surface.receive,
    getJSON: surface.tree,
    _refreshToolbar() {},
  };
}

const elementsOf = (blocks: RichNode[]) =>
  blocks.flatMap(nodeToDOM).filter((node) => node instanceof Element);

/** What is selected, without a last line of which that is only the beginning. */
function selectedLines(surface: Surface): Range {
  const { anchor, focus } = surface.caret();
  const [from, to] = [Math.min(anchor, focus), Math.max(anchor, focus)];
  const [end, before] = [to, Math.max(from, to - 1)].map(surface.pointAt) as [Point, Point];
  const range = new Range();
  range.setStart(...surface.pointAt(from));
  range.setEnd(...(lineAt(surface.el, end[0]) === lineAt(surface.el, before[0]) ? end : before));
  return range;
}

/** Puts blocks in the place of the selection, which stays where there are none. */
export function paste(surface: Surface, blocks: RichNode[]): void {
  if (blocks.length === 0) return;
  surface.focus();
  surface.change(() => {
    deleteSelected(surface);
    surface.tree();
    return insertFlowing(surface.el, surface.pointAt(surface.caret().focus), elementsOf(blocks));
  });
  revealCaret(surface.el);
}

/**
 * Enter where the browser doesn't do what it should. An empty line ends a quote, which no button does; and the end of
 * an item's line begins an item there, not below what follows in the same item. False anywhere else.
 */
export function enterLine(surface: Surface): boolean {
  const { isCollapsed, focusNode, focusOffset = 0 } = selectionIn(surface.el) ?? {};
  const line = isCollapsed && focusNode ? lineAt(surface.el, focusNode) : undefined;
  if (!line || !focusNode) return false;
  if (line.matches('blockquote > *') && !line.textContent) {
    surface.change(() => {
      lift(surface.el, line);
      return 'as before';
    });
    return true;
  }

  const item = line.parentElement;
  const isFollowed = item?.matches('li') && line.nextElementSibling;
  if (!isFollowed || !line.textContent || wordsAround(line, [focusNode, focusOffset]).hasAfter) return false;
  surface.change(() => {
    const begun = element('p', [element('br')]);
    item.after(element('li', [begun, cutAfter(line, item)]));
    return [begun, 0];
  });
  return true;
}

/**
 * Backspace at the very beginning, where there is nothing to delete: the first line leaves its list or its quote, or is
 * no heading any more. False anywhere else.
 */
export function unwrapFirstLine(surface: Surface): boolean {
  const { isCollapsed, focusNode, focusOffset } = selectionIn(surface.el) ?? {};
  const line = isCollapsed && focusNode ? lineAt(surface.el, focusNode) : undefined;
  const isFirst =
    focusOffset === 0 && line === surface.el.querySelector(LINES) && surface.caret().focus === 0;
  if (!line || !isFirst || (line.matches('p') && line.parentElement === surface.el)) return false;
  surface.change(() => {
    makePlain(surface.el, line);
    return 'as before';
  });
  return true;
}

/** What a list begins with where it is typed as on a typewriter. */
const LIST_SIGN = /^(?:[-*•]|(1[.)]))\s$/;

/** Makes a list of a line that has just begun as one. It is a step of its own, so an undo leaves what was typed. */
export function beginList(surface: Surface): void {
  const { el } = surface;
  const { isCollapsed, focusNode, focusOffset = 0 } = selectionIn(el) ?? {};
  const line = isCollapsed && focusNode ? lineAt(el, focusNode) : undefined;
  if (!line?.matches('p') || line.parentElement !== el || !focusNode) return;
  const typed = new Range();
  typed.setStart(line, 0);
  typed.setEnd(focusNode, focusOffset);
  const sign = LIST_SIGN.exec(String(typed));
  if (!sign) return;
  surface.change(() => {
    typed.deleteContents();
    const mark = new Text();
    line.prepend(mark);
    if (!line.textContent) line.append(element('br'));
    const range = new Range();
    range.selectNode(line);
    toggleList(el, range, sign[1] ? 'ol' : 'ul');
    return [mark, 0];
  });
}

/** Tab in a list: moves the selected items a level in, or out with Shift. False anywhere else. */
export function indent(surface: Surface, isOutwards: boolean): boolean {
  const range = selectionIn(surface.el)?.getRangeAt(0);
  if (!range || !closestIn(surface.el, range.startContainer, 'li')) return false;
  let isMoved = false;
  surface.change(() => {
    isMoved = indentItems(surface.el, selectedLines(surface), isOutwards);
    return 'as before';
  });
  return isMoved;
}
