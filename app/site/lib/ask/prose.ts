import { BOLD } from '../basics/pieces';
import { html, nothing } from '../page/page';

/** A stretch of an answer's text. */
export interface Run {
  text: string;
  isBold: boolean;
}

/** Items with bullets, or with numbers from a first one on: a list may go on behind an explanation. */
interface List {
  items: Run[][];
  first?: number | undefined;
}

export type ProseBlock = { heading: string } | { runs: Run[] } | List;

/** Bold text that is a line by itself. */
const HEADING = /(?:^|\n)\*\*([^*\n]+)\*\*[ \t]*(?=\n|$)/;

const ITEM = /^[ \t]*(•|[1-9]\d*[.)])[ \t]+(?=\S)/;

/** Emphasis that isn't bold: it has no look of its own here. */
const EMPHASIS =
  /(?<![*\w])\*([^*\s](?:[^*\n]*[^*\s])?)\*(?![*\w])|(?<!\w)_([^_\s](?:[^_\n]*[^_\s])?)_(?!\w)/g;
const QUOTE = /^[ \t]*(?:>[ \t]?)+/gm;

/**
 * An answer with "•" before its items, with its headings in bold, as which the services write most of them, and with quotes as
 * plain lines.
 */
function withOurSigns(markdown: string): string {
  return markdown
    .replace(QUOTE, '')
    .replace(
      /^[ \t]*#{1,6}[ \t]+(.*\S)[ \t]*$/gm,
      (_, heading: string) => `**${heading.replaceAll('*', '')}**`,
    )
    .replace(/^([ \t]*)[-*][ \t]+(?=\S)/gm, '$1• ')
    .replace(EMPHASIS, '$1$2');
}

/** Reads the little Markdown in which the services answer: headings, paragraphs, lists, bold text. */
export function parseProse(markdown: string): ProseBlock[] {
  return withOurSigns(markdown)
    .split(HEADING)
    .flatMap((part, index): ProseBlock[] => (index % 2 ? [{ heading: part }] : blocksOf(part.trim())));
}

function blocksOf(text: string): ProseBlock[] {
  const blocks: ProseBlock[] = [];
  let prose: string[] = [];
  /** The number with which the last list would go on. */
  let next = 1;
  function endProse(): void {
    blocks.push(...paragraphsOf(prose.join('\n').trim()));
    prose = [];
  }
  for (const line of text.split('\n')) {
    const sign = ITEM.exec(line);
    const number = Number.parseInt(sign?.[1] ?? '', 10) || undefined;
    const open = prose.join('').trim() ? undefined : blocks.at(-1);
    const list = open && 'items' in open && !open.first === !number ? open : undefined;
    // Any other number, such as a year, belongs to the text.
    const isItem = sign && (list || !number || number === 1 || number === next);
    if (!isItem) {
      prose.push(line);
      continue;
    }
    endProse();
    const item = runsOf(line.slice(sign[0].length));
    if (list) list.items.push(item);
    else blocks.push({ items: [item], first: number });
    if (number) next = (list?.first ?? number) + (list?.items.length ?? 1);
  }
  endProse();
  return blocks;
}

function paragraphsOf(text: string): { runs: Run[] }[] {
  const paragraphs: Run[][] = [[]];
  for (const { text: stretch, isBold } of runsOf(text)) {
    for (const [place, piece] of stretch.split(/\n{2,}/).entries()) {
      if (place > 0) paragraphs.push([]);
      if (piece) paragraphs.at(-1)?.push({ text: piece, isBold });
    }
  }
  return paragraphs.filter((runs) => runs.some((run) => run.text.trim())).map((runs) => ({ runs }));
}

function runsOf(text: string): Run[] {
  return text
    .split(BOLD)
    .map((stretch, index) => ({ text: stretch, isBold: index % 2 === 1 }))
    .filter((run) => run.text);
}

type Draw = (text: string) => unknown;

/** Draws the runs of a paragraph. `draw` makes links of whatever the tool knows in a text. */
function runsView(runs: Run[], draw: Draw) {
  return runs.map(({ text, isBold }) => (isBold ? html`<strong>${draw(text)}</strong>` : draw(text)));
}

/** Draws an answer's blocks. Its headings stand at different levels. */
export function proseView(blocks: ProseBlock[], draw: Draw, headingView: (heading: unknown) => unknown) {
  return blocks.map((block) => {
    if ('heading' in block) return headingView(draw(block.heading));
    if ('runs' in block) return html`<p>${runsView(block.runs, draw)}</p>`;
    const items = block.items.map((item) => html`<li>${runsView(item, draw)}</li>`);
    return block.first ? html`<ol start=${block.first}>${items}</ol>` : html`<ul>${items}</ul>`;
  });
}

/** Draws an answer with its lines as they came, for a place that keeps them. */
export function linesView(markdown: string, draw: Draw = (text) => text) {
  return markdown ? runsView(runsOf(withOurSigns(markdown)), draw) : nothing;
}

/** An answer as it reads where nothing can be bold. */
export function plainLines(markdown: string): string {
  return withOurSigns(markdown).replace(BOLD, '$1');
}
