import { BOLD } from '../basics/pieces';
import { html } from '../page/page';

/** A stretch of an answer's text. */
export interface Run {
  text: string;
  isBold: boolean;
}

export type ProseBlock = { heading: string } | { runs: Run[] };

/** What makes bold text a heading. The services differ. */
const HEADINGS = {
  'ends a line': /\*\*([^*\n]+)\*\*\s*\n/,
  'is a line': /(?:^|\n)\*\*([^*\n]+)\*\*[ \t]*(?=\n|$)/,
};

/** Reads the little Markdown in which the services answer: headings, paragraphs, bold text. */
export function parseProse(markdown: string, heading: keyof typeof HEADINGS): ProseBlock[] {
  return markdown
    .split(HEADINGS[heading])
    .flatMap((part, index): ProseBlock[] => (index % 2 ? [{ heading: part }] : paragraphsOf(part.trim())));
}

function paragraphsOf(text: string): { runs: Run[] }[] {
  const paragraphs: Run[][] = [[]];
  for (const [index, stretch] of text.split(BOLD).entries()) {
    for (const [place, piece] of stretch.split(/\n{2,}/).entries()) {
      if (place > 0) paragraphs.push([]);
      if (piece) paragraphs.at(-1)?.push({ text: piece, isBold: index % 2 === 1 });
    }
  }
  return paragraphs.filter((runs) => runs.some((run) => run.text.trim())).map((runs) => ({ runs }));
}

/** Draws the runs of a paragraph. `draw` makes links of whatever the tool knows in a text. */
export function runsView(runs: Run[], draw: (text: string) => unknown) {
  return runs.map(({ text, isBold }) => (isBold ? html`<strong>${draw(text)}</strong>` : draw(text)));
}
