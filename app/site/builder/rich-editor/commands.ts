import { enterText } from '../../lib/ui/stay-in-text';
import type { Caret } from '../../lib/writing/caret';
import { asHighlight, type RichMark } from '../core/rich-text/tree';
import type { EditorHandle } from '../page-names';
import { closestIn, selectionIn } from './caret';
import { pieceOfMarkup } from './clipboard';
import { revealCaret, type Surface } from './surface';
import { toggleHeading, toggleList } from './text/blocks';
import { insert, typeOn } from './text/edits';
import { highlight, marksToType, toggleMark } from './text/marks';
import { append, belowAll, inOwnLine, insertVerses, quoteLine } from './text/verses';

const BLOCKS = { heading: 'h2, h3', bulletList: 'ul', orderedList: 'ol' };

export function createHandle(surface: Surface): EditorHandle {
  const { el } = surface;
  const setHighlight = (colour?: string) =>
    void surface.change((writing) => highlight(writing, asHighlight(colour)));
  const clearHighlight = () => void surface.change((writing) => highlight(writing));

  function enter(caret?: Caret): void {
    if (!caret && document.activeElement !== el) enterText(el, { preventScroll: true });
    surface.focus(caret);
  }

  return {
    el,
    focus(caret) {
      enter(caret);
      revealCaret(el);
    },
    isActive(kind, { level } = {}) {
      if (!selectionIn(el)) return false;
      const selector = kind === 'heading' && level ? `h${level}` : BLOCKS[kind as keyof typeof BLOCKS];
      if (selector) {
        // Of the lists around a line, the innermost gives it its sign.
        const blocks = kind === 'heading' ? selector : 'ul, ol';
        const node = getSelection()?.getRangeAt(0).startContainer ?? null;
        return closestIn(el, node, blocks)?.matches(selector) ?? false;
      }
      return marksToType(surface.writing()).some((mark: RichMark) => mark.type === kind);
    },
    toggleMark(kind, { color } = {}) {
      if (kind === 'highlight') return setHighlight(color);
      surface.focus();
      surface.change((writing) => toggleMark(writing, kind));
    },
    applyHighlight: setHighlight,
    removeHighlight: clearHighlight,
    setHighlight,
    clearHighlight,
    toggleBlock(kind, { level = 2 } = {}) {
      surface.focus();
      surface.change((writing) => {
        const begun = inOwnLine(writing);
        return kind === 'heading' ? toggleHeading(begun, level) : toggleList(begun, kind);
      });
    },
    type(lines) {
      enter();
      surface.change((writing) => typeOn(writing, lines), {
        inputType: 'insertText',
        data: lines.join('\n'),
      });
      revealCaret(el);
    },
    insertHTML(html) {
      const piece = pieceOfMarkup(html);
      surface.focus();
      if (piece) surface.change((writing) => insert(writing, piece));
    },
    insertBlocks: (blocks, { whileWriting } = {}) =>
      void surface.change((writing) =>
        insertVerses(surface.hasCaret() ? writing : belowAll(writing), blocks, whileWriting),
      ),
    quoteLine: (reference, blocks) => void surface.change((writing) => quoteLine(writing, reference, blocks)),
    append: (blocks) => void surface.change((writing) => append(writing, blocks)),
    caret: () => surface.writing().caret.focus,
    show: surface.show,
    receive: surface.receive,
    getJSON: surface.tree,
    _refreshToolbar() {},
  };
}
