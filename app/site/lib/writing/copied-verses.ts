import type { Book } from '../bible/books';
import {
  type BookPassage,
  cutAtRefs,
  readBookPassage,
  writePassage,
  writePassages,
} from '../bible/references';
import { bookName } from '../bible/shown-name';
import { textByLines, type VerseRow } from '../bible/verse-text';
import { NOTE_TYPE, VERSE_TYPE } from './clipboard';
import { wordAround } from './spaces';

/** A verse, or a longer passage, on the page, and the element that holds its text. */
export interface ShownVerse extends BookPassage {
  element: Element;
}

interface CopiedPassage extends BookPassage {
  rows: VerseRow[];
}

export const lettersOf = (text: string | null) => (text ?? '').replace(/\P{L}/gu, '');

/** Fewer words are only words, unless they are a whole verse: nobody cites "living water". */
export const ENOUGH_TO_CITE = 4;

/** A text as a copy has it, without what stands in it only on the page. */
function textOf(range: Range, asides: string): string {
  if (!asides) return String(range);
  const copy = range.cloneContents();
  for (const aside of copy.querySelectorAll(asides)) aside.remove();
  return copy.textContent ?? '';
}

/** What is selected of an element. */
export function partOf(selected: Range, element: Element): Range {
  const part = document.createRange();
  part.selectNodeContents(element);
  if (selected.compareBoundaryPoints(Range.START_TO_START, part) > 0)
    part.setStart(selected.startContainer, selected.startOffset);
  if (selected.compareBoundaryPoints(Range.END_TO_END, part) < 0)
    part.setEnd(selected.endContainer, selected.endOffset);
  return part;
}

/** What is selected of an element's text, and that with the whole of its words. */
function selectedIn(selected: Range, element: Element, asides: string) {
  const [part, before] = [partOf(selected, element), document.createRange()];
  before.selectNodeContents(element);
  const text = textOf(before, asides);
  before.setEnd(part.startContainer, part.startOffset);
  const [exactly, start] = [textOf(part, asides), textOf(before, asides).length];
  if (lettersOf(exactly) === lettersOf(text)) return { exactly, words: text.trim(), isWhole: true };
  const end = start + exactly.length;
  const [[from], [, to]] = [wordAround(text, start) ?? [start], wordAround(text, end) ?? [end, end]];
  return { exactly, words: text.slice(from, to).trim(), isWhole: false };
}

/**
 * Whoever selects verses, or a part of them, and copies or drags that, has a passage too: a sermon quotes it, and a note cites it. Others
 * get the words, without what stands around them.
 */
export function takeVerses(event: ClipboardEvent | DragEvent, shown: () => ShownVerse[], asides = ''): void {
  const isCopied = event instanceof ClipboardEvent;
  const data = isCopied ? event.clipboardData : event.dataTransfer;
  const selection = getSelection();
  // A link that is dragged is that, whatever is selected around it.
  if (!selection || selection.isCollapsed || !data || (!isCopied && event.target instanceof Element)) return;
  const range = selection.getRangeAt(0);
  const verses = shown()
    .filter(({ element }) => range.intersectsNode(element))
    .map((verse) => ({ ...verse, ...selectedIn(range, verse.element, asides) }))
    .filter(({ exactly }) => lettersOf(exactly));
  const [first] = verses;
  if (!first) return;
  if (!first.isWhole && verses.flatMap(({ words }) => words.split(/\s+/)).length < ENOUGH_TO_CITE) return;
  const passages = asPassages(verses);
  const text = textByLines(...passages.map(({ book, rows }) => ({ book: book.name, rows })));
  const isPart = verses.length === 1 && !first.isWhole;
  data.setData(VERSE_TYPE, JSON.stringify({ ref: writePassages(passages), text, ...(isPart && { isPart }) }));
  data.setData(NOTE_TYPE, `${text}  — ${writePassages(passages, shownName)}`);
  const exactly = verses.map((verse) => verse.exactly).join('\n');
  data.setData('text/plain', asSelected(String(selection).trim(), exactly, passages));
  if (isCopied) event.preventDefault();
}

const shownName = ({ id }: Book) => bookName(id);

/** What other programs get: the words, and the references that are selected with them, but none of a list's buttons. */
function asSelected(seen: string, words: string, passages: CopiedPassage[]): string {
  if (lettersOf(seen) === lettersOf(words)) return seen;
  const isCited = cutAtRefs(seen).some((piece) => typeof piece !== 'string' && piece.spec.includes(':'));
  if (!isCited) return words;
  return passages
    .map((passage) => `${writePassage(passage, shownName)}\n${textByLines({ rows: passage.rows })}`)
    .join('\n\n');
}

/** What stands around verses wherever they are listed, besides their references. */
const AROUND_VERSES = 'a, button, summary, h2, h3, h4, h5, sup, small, .hub-chip';

/**
 * On the whole page, the same for verses that are shown anywhere: an element's `data-passage` is the reference of its text. Where
 * something else is written between them, all is copied as it stands.
 */
export function citeCopiedVerses(): void {
  for (const type of ['copy', 'dragstart'] as const) window.addEventListener(type, takeQuotedVerses);
}

function takeQuotedVerses(event: ClipboardEvent | DragEvent): void {
  const data = event instanceof ClipboardEvent ? event.clipboardData : event.dataTransfer;
  const selection = getSelection();
  if (!selection || selection.isCollapsed || data?.types.includes(VERSE_TYPE)) return;
  const range = selection.getRangeAt(0);
  const quoted = [...document.querySelectorAll<HTMLElement>('[data-passage]')].filter((element) =>
    range.intersectsNode(element),
  );
  const verses = quoted.flatMap((element) => {
    const passage = readBookPassage(element.dataset.passage ?? '');
    return passage ? { ...passage, element } : [];
  });
  if (verses.length === 0 || verses.length < quoted.length) return;
  const isWithin = quoted.some((element) => element.contains(range.commonAncestorContainer));
  const between = isWithin ? [] : cutAtRefs(textOf(range, `[data-passage], ${AROUND_VERSES}`));
  if (between.some((piece) => typeof piece === 'string' && lettersOf(piece))) return;
  takeVerses(event, () => verses, 'sup');
}

/** Verses that follow each other are one passage. */
export function asPassages(verses: (BookPassage & { words: string })[]): CopiedPassage[] {
  const passages: CopiedPassage[] = [];
  for (const { book, c, v, c2, v2, words } of verses) {
    const row: VerseRow = [c, v ?? 1, [words]];
    const last = passages.at(-1);
    const isSameChapter = last?.book === book && last.c === c && !last.c2 && !c2;
    const before = isSameChapter ? (last.v2 ?? last.v) : null;
    // A list may have a verse twice, for two of its words.
    if (before && before === v) continue;
    if (last && before && before + 1 === v) {
      last.rows.push(row);
      last.v2 = v2 ?? v;
    } else {
      passages.push({ book, c, v, v2, c2, rows: [row] });
    }
  }
  return passages;
}
