import { textByLines } from '../../lib/bible/verse-text';
import { NOTE_TYPE, VERSE_TYPE } from '../../lib/writing/clipboard';
import { wordAround } from '../../lib/writing/spaces';
import { positionName } from '../core/address';
import { reader } from '../page-names';
import { buildCopyStr } from '../study-rail/copy-formats';
import { displayRef } from './loaded-books';

const lettersOf = (text: string | null) => (text ?? '').replace(/\P{L}/gu, '');

/** Fewer words are only words, unless they are a whole verse: nobody cites "living water". */
const ENOUGH_TO_CITE = 4;

/** What is selected of an element's text, and that with the whole of its words. */
function selectedIn(selected: Range, element: Element): { exactly: string; words: string } {
  const part = document.createRange();
  part.selectNodeContents(element);
  const before = part.cloneRange();
  if (selected.compareBoundaryPoints(Range.START_TO_START, part) > 0)
    part.setStart(selected.startContainer, selected.startOffset);
  if (selected.compareBoundaryPoints(Range.END_TO_END, part) < 0)
    part.setEnd(selected.endContainer, selected.endOffset);
  before.setEnd(part.startContainer, part.startOffset);
  const [text, exactly, start] = [element.textContent ?? '', String(part), String(before).length];
  if (lettersOf(exactly) === lettersOf(text)) return { exactly, words: text };
  const end = start + exactly.length;
  const [[from], [, to]] = [wordAround(text, start) ?? [start], wordAround(text, end) ?? [end, end]];
  return { exactly, words: text.slice(from, to).trim() };
}

/**
 * Whoever selects verses, or a part of them, and copies or drags that, has a passage too: a sermon quotes it, and a note cites it. Others
 * get the words, without the headings around them.
 */
export function takePassage(event: ClipboardEvent | DragEvent): void {
  const isCopied = event instanceof ClipboardEvent;
  const data = isCopied ? event.clipboardData : event.dataTransfer;
  const selection = getSelection();
  // A link that is dragged is that, whatever is selected around it.
  if (!selection || selection.isCollapsed || !data || (!isCopied && event.target instanceof Element)) return;
  const range = selection.getRangeAt(0);
  const verses = [...document.querySelectorAll('#verses .vtxt')]
    .filter((text) => range.intersectsNode(text))
    .map((text) => ({
      text,
      number: Number(text.closest<HTMLElement>('.verse')?.dataset.v),
      ...selectedIn(range, text),
    }))
    .filter(({ exactly }) => lettersOf(exactly));
  const [first, last] = [verses[0], verses.at(-1)];
  if (!first || !last) return;
  const isWhole = first.words === first.text.textContent;
  if (!isWhole && verses.flatMap(({ words }) => words.split(/\s+/)).length < ENOUGH_TO_CITE) return;
  const { bid, c } = reader.state;
  const place = { bid, c, v: first.number, rangeEnd: last === first ? null : last.number };
  const ref = positionName(place);
  const text = textByLines({ rows: verses.map(({ number, words }) => [c, number, [words]]) });
  const [seen, parts] = [String(selection).trim(), verses.map(({ exactly }) => exactly)];
  data.setData(VERSE_TYPE, JSON.stringify({ ref, text }));
  data.setData(NOTE_TYPE, buildCopyStr({ ref: displayRef(place), text }, 'plain'));
  data.setData('text/plain', lettersOf(seen) === lettersOf(parts.join('')) ? seen : parts.join('\n'));
  if (isCopied) event.preventDefault();
}
