import { listsAround, signOfItem } from '../../../builder/core/rich-text/foreign-signs';
import { VERSE_CLASS } from '../../../builder/core/rich-text/tree';
import {
  looksByStyle,
  PLAIN_BLOCKS,
  ROW,
  readForeignWays,
  UNSEEN,
  withLettersForSymbols,
} from '../../../lib/writing/foreign-markup';
import { type Run, writtenRun } from './markdown';
import { indentOf, setIn, signOfHeading } from './signs';

interface Line {
  /** Where it stands. */
  element: Element;
  runs: Run[];
}

const LINES = /^(p|li|[uo]l|h[1-6]|pre|blockquote)$/;

/**
 * What another program has copied, with a sign wherever its markup says what a note can say, too: before items of lists and,
 * unless they are all that the field knows, before headings and quotations, and around strong words. The lines are laid out as
 * they are in the plain text.
 */
export function textOfMarkup(html: string, text: string, isNote: boolean): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  const isChanged = readForeignWays(body, text);
  const begun = new Set<Element>();
  const found = linesIn(body);
  const isRow = found.at(-1)?.element.matches(ROW);
  const levels = found.flatMap(({ element }) => headingLevel(element) ?? []);
  const lines = found.map(({ element, runs }, _, { length }) => {
    const plain = runs.map((run) => run.text).join('');
    // A single line goes on in one that is there.
    const sign = length > 1 ? signOfPoint(element, begun) || signOfBlock(element, isNote, levels) : '';
    const words = isNote && !sign.startsWith('#') ? runs.map(wordsOfRun).join('') : plain;
    return {
      words: sign + words.trim(),
      plain,
      isPlain: !sign && words === plain,
      list: outermostList(element),
    };
  });
  // Only the plain text tells that others have taken the last line's end along.
  const end = text.endsWith('\n') || (lines.length > 1 && isRow) ? '\n' : '';
  if (!isChanged && lines.every(({ isPlain }) => isPlain)) return text.replace(/\n$/, '') + end;
  let laidOut = text.split('\n');
  const written = lines.flatMap(({ words, plain, list }, index) => {
    const said = [plain, withLettersForSymbols(plain)].map(lettersOf);
    const place = laidOut
      .slice(0, FAR)
      .findIndex((line) => line.trim() && said.some((letters) => lettersOf(line).includes(letters)));
    const above = laidOut.slice(0, Math.max(place, 0));
    const indent = list || lines.length < 2 ? '' : indentOf(laidOut[place] ?? '');
    laidOut = laidOut.slice(place + 1);
    // Within a list, an empty line is only the distance that a page has between points.
    const isWithinList = list !== undefined && list === lines[index - 1]?.list;
    const other = above.findLastIndex((line) => line.trim());
    const isBegun = index > 0 || other < 0;
    return [...(isBegun && !isWithinList ? above.slice(other + 1).map(() => '') : []), setIn(words, indent)];
  });
  return written.join('\n') + end;
}

/** How many lines the plain text may have that the markup hasn't, such as the names of pictures. */
const FAR = 12;

/** What is the same in both, whatever signs stand around the words. */
const lettersOf = (line: string) => line.replace(/\P{L}/gu, '').toLowerCase();

function outermostList(element: Element | null | undefined): Element | undefined {
  const list = element?.closest('ul, ol');
  return list ? (outermostList(list.parentElement) ?? list) : undefined;
}

/** The numbers of verses need no signs around them. */
const wordsOfRun = (run: Run) => (/\p{L}/u.test(run.text) ? writtenRun(run) : run.text);

/** The first line of each item has the item's sign. */
function signOfPoint(element: Element, begun: Set<Element>): string {
  const item = element.closest('li');
  if (!item || begun.has(item)) return '';
  begun.add(item);
  return `${'\t'.repeat(listsAround(item) - 1)}${signOfItem(item)} `;
}

function headingLevel(element: Element): number | undefined {
  const heading = element.closest('h1, h2, h3, h4, h5, h6');
  return heading ? Number(heading.localName[1]) : undefined;
}

/** What explains a point is as far in as its words. */
function signOfBlock(element: Element, isNote: boolean, levels: number[]): string {
  const level = isNote && headingLevel(element);
  if (level) return `${signOfHeading(level, levels)} `;
  const quotation = isNote && element.closest<HTMLElement>(`blockquote, .${VERSE_CLASS}`);
  // That of a note that is shown as it reads stands in no list, but says how far in it is.
  const depth = quotation ? Number(quotation.style.getPropertyValue('--depth')) : 0;
  return (quotation ? '> ' : '') + '\t'.repeat(listsAround(element) || depth);
}

function linesIn(body: Element): Line[] {
  const lines: Line[] = [];
  let line: Line | undefined;

  function add(element: Element, data: string, look: Omit<Run, 'text'>): void {
    const last = line?.runs.at(-1);
    const text = /(^|\s)$/.test(last?.text ?? '') ? data.trimStart() : data;
    if (!text) return;
    if (!line) {
      line = { element, runs: [] };
      lines.push(line);
    }
    if (last && last.bold === look.bold && last.italic === look.italic) last.text += text;
    else line.runs.push({ text, ...look });
  }

  function read(element: HTMLElement, outer: Omit<Run, 'text'>, keepsLines: boolean): void {
    const { localName, style } = element;
    if (UNSEEN.test(localName) || style?.display === 'none') return;
    const isLine = LINES.test(localName) || PLAIN_BLOCKS.test(localName);
    if (isLine || localName === 'br') line = undefined;
    const isKept =
      keepsLines || localName === 'pre' || Boolean(style?.whiteSpaceCollapse?.startsWith('preserve'));
    const look = {
      bold: outer.bold || /^(b|strong)$/.test(localName),
      italic: outer.italic || /^(i|em)$/.test(localName),
      ...looksByStyle(element),
    };
    for (const node of element.childNodes) {
      if (node instanceof Element) read(node as HTMLElement, look, isKept);
      if (!(node instanceof Text)) continue;
      const pieces = isKept ? node.data.split('\n') : [node.data.replace(/\s+/g, ' ')];
      for (const [index, piece] of pieces.entries()) {
        if (index > 0) line = undefined;
        add(element, piece, look);
      }
    }
    if (isLine) line = undefined;
  }

  read(body as HTMLElement, { bold: false, italic: false }, false);
  return lines;
}
