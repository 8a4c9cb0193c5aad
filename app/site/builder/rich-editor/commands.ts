import { asHighlight, type RichMark } from '../core/rich-text/tree';
import type { EditorHandle } from '../page-names';
import { closestIn, selectionIn } from './caret';
import { pieceOfMarkup } from './clipboard';
import { revealCaret, type Surface } from './surface';
import {
  append,
  highlight,
  insert,
  insertVerses,
  marksToType,
  toggleHeading,
  toggleList,
  toggleMark,
} from './text/edits';

const BLOCKS = { heading: 'h2, h3', bulletList: 'ul', orderedList: 'ol' };

export function createHandle(surface: Surface): EditorHandle {
  const { el } = surface;
  const setHighlight = (colour?: string) =>
    void surface.change((writing) => highlight(writing, asHighlight(colour)));
  const clearHighlight = () => void surface.change((writing) => highlight(writing));

  return {
    el,
    focus(caret) {
      surface.focus(caret);
      revealCaret(el);
    },
    isActive(type, { level } = {}) {
      if (!selectionIn(el)) return false;
      const selector = type === 'heading' && level ? `h${level}` : BLOCKS[type as keyof typeof BLOCKS];
      if (selector)
        return closestIn(el, getSelection()?.getRangeAt(0).startContainer ?? null, selector) !== undefined;
      return marksToType(surface.writing()).some((mark: RichMark) => mark.type === type);
    },
    toggleMark(type, { color } = {}) {
      if (type === 'highlight') return setHighlight(color);
      surface.focus();
      surface.change((writing) => toggleMark(writing, type));
    },
    applyHighlight: setHighlight,
    removeHighlight: clearHighlight,
    setHighlight,
    clearHighlight,
    toggleBlock(type, { level = 2 } = {}) {
      surface.focus();
      surface.change((writing) =>
        type === 'heading' ? toggleHeading(writing, level) : toggleList(writing, type),
      );
    },
    insertHTML(html) {
      const piece = pieceOfMarkup(html);
      surface.focus();
      if (piece) surface.change((writing) => insert(writing, piece));
    },
    insertBlocks: (blocks, { keepsSentences } = {}) =>
      void surface.change((writing) => insertVerses(writing, blocks, keepsSentences)),
    append: (blocks) => void surface.change((writing) => append(writing, blocks)),
    caret: () => surface.writing().caret.focus,
    show: surface.show,
    receive: surface.receive,
    getJSON: surface.tree,
    _refreshToolbar() {},
  };
}
