/*
 * Wraps an editing surface in the handle through which toolbars and other callers work the editor.
 * Nearly all edits take one path: a function from the text modules gets the current writing and
 * returns the next, and `surface.change` applies it. The handle keeps no text or caret of its own,
 * so each query reads the surface or the page's selection anew. Blocks that arrive late are placed
 * by comparing the text they were asked from with the text of now.
 */
import { positionAfterSameWords } from '../../lib/live/text-edit';
import { enterText } from '../../lib/ui/stay-in-text';
import { type Caret, caretAt } from '../../lib/writing/caret';
import { isAmidLine } from '../../lib/writing/spaces';
import { textIn } from '../core/rich-text/lines';
import { asHighlight, type RichMark } from '../core/rich-text/tree';
import type { EditorHandle, PlaceInText } from '../page-names';
import { closestIn, selectionIn } from './caret';
import { pieceOfMarkup } from './clipboard';
import { revealCaret, revealSelection, type Surface } from './surface';
import { toggleHeading, toggleList } from './text/blocks';
import { insert, typeOn } from './text/edits';
import { carry } from './text/edits/going-on';
import { highlight, marksToType, toggleMark } from './text/marks';
import { append, belowAll, inOwnLine, insertLate, insertVerses, quoteLine } from './text/verses';
import type { Writing } from './text/writing';

const BLOCKS = { heading: 'h2, h3', bulletList: 'ul', orderedList: 'ol' };

/**
 * Of a selection only the focus end counts, the one that moves.
 */
const placeIn = ({ lines, caret }: Writing): PlaceInText => ({ text: textIn(lines), at: caret.focus });

/** Where a place is in a text by now: before what has been written there since. */
function placeNow({ text, at }: PlaceInText, now: string): number {
  // Where the text before the place is unchanged, the offset still holds: asked at 2 in "ab cd",
  // it stays 2 in "ab xx cd". Only an edit further up needs the comparison of words.
  return now.startsWith(text.slice(0, at)) ? at : positionAfterSameWords(text, now, at);
}

export function createHandle(surface: Surface): EditorHandle {
  const { el } = surface;
  const setHighlight = (colour?: string) =>
    void surface.change((writing) => highlight(writing, asHighlight(colour)));
  const clearHighlight = () => void surface.change((writing) => highlight(writing));

  /** Where whoever comes from elsewhere writes on. */
  function placeToGoOn(): Caret | undefined {
    enterText(el, { preventScroll: true });
    const { text, at } = placeIn(surface.writing());
    return isAmidLine(text, at) ? caretAt(text.length) : undefined;
  }

  function enter(caret?: Caret): void {
    // A given caret wins. An editor that has the focus already gets none, so its caret isn't moved
    // to the end of the text.
    surface.focus(caret ?? (document.activeElement === el ? undefined : placeToGoOn()));
  }

  return {
    el,
    focus(caret, { marks, looks, beside } = {}) {
      enter(caret);
      // One of the three is enough to replace them all: those left out become undefined.
      if (marks || looks || beside) surface.change((writing) => ({ ...writing, marks, looks, beside }));
      revealSelection(el);
    },
    isActive(kind, { level } = {}) {
      if (!selectionIn(el)) return false;
      const selector = kind === 'heading' && level ? `h${level}` : BLOCKS[kind as keyof typeof BLOCKS];
      // In a bullet list within a numbered one, `closestIn` finds the `ul`, so only bulletList is
      // active. Searching for `ol` alone would find the outer list too.
      if (selector) {
        // Of the lists around a line, the innermost gives it its sign.
        const blocks = kind === 'heading' ? selector : 'ul, ol';
        const node = getSelection()?.getRangeAt(0).startContainer ?? null;
        return closestIn(el, node, blocks)?.matches(selector) ?? false;
      }
      // A kind without a selector is taken for a mark.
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
        // Both steps belong to one change, so the toggle works on the lines that `inOwnLine`
        // gives, not on those of the surface.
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
    awaitLetter: surface.awaitLetter,
    insertHTML(html) {
      const piece = pieceOfMarkup(html);
      surface.focus();
      if (piece) surface.change((writing) => insert(writing, piece));
    },
    insertBlocks: (blocks, { whileWriting, asked } = {}) =>
      surface.whenComposed(() =>
        surface.change((writing) => {
          if (!surface.hasCaret()) return insertVerses(belowAll(writing), blocks, whileWriting);
          const here = placeIn(writing);
          // Stays undefined where the caller names no place; 0 is a real one, hence the comparison
          // with undefined below.
          const place = asked && placeNow(asked, here.text);
          // With the focus elsewhere and the caret still at the place, nobody has written on, and
          // the blocks go in at the caret.
          const hasGoneOn = document.activeElement === el || place !== here.at;
          if (place === undefined || !hasGoneOn) return insertVerses(writing, blocks, whileWriting);
          // The last argument says whether the place asked from ended a line: in "ab\ncd" it is
          // true at 2 and false at 1.
          return insertLate(writing, blocks, place, /^(\n|$)/.test(asked?.text.slice(asked.at) ?? ''));
        }),
      ),
    quoteLine: (reference, blocks) => void surface.change((writing) => quoteLine(writing, reference, blocks)),
    append: (blocks) => void surface.change((writing) => append(writing, blocks)),
    caret: () => surface.writing().caret.focus,
    selected: () => surface.writing().caret,
    waits() {
      const writing = surface.writing();
      const { marks, looks } = carry(writing, [], 0);
      return { marks, looks, beside: writing.beside };
    },
    positionOf: surface.positionOf,
    place: () => placeIn(surface.writing()),
    show: surface.show,
    receive: surface.receive,
    getJSON: surface.tree,
    _refreshToolbar() {},
  };
}
