import type { jsPDF } from 'jspdf';
import { directionOf } from '../../lib/basics/direction';
import { phrase } from '../../lib/page/translate';
import { scholarlyTypeface, standardTypeface, type Typeface } from './fonts';
import { COLOURS, type Layout, type Piece, type Step } from './layouts';
import { loadWriter } from './libraries';
import { payloadLines } from './payload';
import { cutAtSigns, drawSign, drawWords, isSign, loadFaces, widthOfWords } from './signs';
import { fitsStandardFonts, printable, visualRuns, wordsOf } from './text';

// The page is US letter. All places are in points from its top left corner.
const WIDTH = 612;
const MARGIN = 64;
const LAST_BASELINE = 702;
/** How far an item's sign hangs before its text, and the least room between them, which a long number needs. */
const SIGN_WIDTH = 14;
const SIGN_GAP = 5;
const FOOTER_BASELINE = 766;
const PAYLOAD_BASELINE = 785;
const PAYLOAD_LINE_HEIGHT = 3.4;
/** How many unseen lines a page holds. Then they begin at its foot again, since a reader skips what stands above it. */
const PAYLOAD_LINES_ON_A_PAGE = 230;

/** Options that keep the library from reordering what is in order already. */
const AS_IT_STANDS = { isInputVisual: true, isOutputVisual: true, isInputRtl: false, isOutputRtl: false };

/** The bytes of a layout's file. */
export async function build({ title, subject, footer, steps, payload }: Layout): Promise<ArrayBuffer> {
  const { jsPDF } = await loadWriter();
  const pdf = new jsPDF({ unit: 'pt', format: 'letter', compress: true, putOnlyUsedFonts: true });
  pdf.setProperties({ title, subject, author: 'Draftwell', creator: 'Quorvel' });
  const text = steps.map((step) => (step !== 'rule' && 'text' in step ? step.text : '')).join('\n');
  const isPlain = fitsStandardFonts(printable(text));
  if (!isPlain) await loadFaces(text);
  const typeface = isPlain ? standardTypeface(pdf) : await scholarlyTypeface(pdf);
  drawSteps(pdf, typeface, steps);
  drawFooters(pdf, footer);
  // The record comes last: a reader takes the end of the file's text for the end of the record's last line.
  drawUnseen(pdf, payloadLines(payload));
  return pdf.output('arraybuffer');
}

function drawSteps(pdf: jsPDF, typeface: Typeface, steps: Step[]): void {
  let y = MARGIN;
  function makeRoom(height: number): void {
    if (y + height <= LAST_BASELINE) return;
    pdf.addPage();
    y = MARGIN;
  }
  for (const step of steps) {
    if (step === 'rule') {
      makeRoom(14);
      pdf
        .setDrawColor(COLOURS.gold)
        .setLineWidth(1)
        .line(MARGIN, y, WIDTH - MARGIN, y);
      // Text stands on its baseline, and needs room for its capitals.
      y += 18;
    } else if ('space' in step) {
      y += step.space;
    } else {
      const {
        size = 11,
        face = 'normal',
        colour = 'ink',
        lineHeight = 1.42 * size,
        indent = 0,
        gap = 6,
        sign,
        link,
        pieces = [{ text: step.text, face }],
        direction = directionOf(step.text) ?? 'ltr',
        side = direction,
      } = step;
      const left = MARGIN + indent;
      pdf.setFontSize(size).setTextColor(COLOURS[colour]);
      // What runs from the right is drawn with all that stands in it, or its order would be lost.
      const drawable: Typeface = (text, face) => (direction === 'rtl' ? undefined : typeface(text, face));
      const [edge, inwards] = side === 'rtl' ? [WIDTH - left, -1] : [left, 1];
      for (const [place, line] of brokenLines(pdf, drawable, pieces, WIDTH - MARGIN - left).entries()) {
        makeRoom(lineHeight);
        const draw = ({ text, face }: Piece, x: number, from = direction) => {
          const known = from === 'rtl' ? undefined : typeface(text, face);
          return known === undefined
            ? drawWords(pdf, { text, face }, x, y, from === 'rtl')
            : drawLine(pdf, known, x, y);
        };
        if (sign && place === 0) {
          const piece: Piece = { text: sign, face: 'normal' };
          const room = Math.max(SIGN_WIDTH, widthOf(pdf, drawable, piece) + SIGN_GAP);
          draw(piece, edge - inwards * room, side);
        }
        const width = line.reduce((sum, piece) => sum + widthOf(pdf, drawable, piece), 0);
        const start = side === direction ? edge : edge + inwards * width;
        const end = line.reduce((x, piece) => draw(piece, x), start);
        if (link) pdf.link(Math.min(start, end), y - size, Math.abs(end - start), lineHeight, { url: link });
        y += lineHeight;
      }
      y += gap;
    }
  }
}

function widthOf(pdf: jsPDF, typeface: Typeface, piece: Piece): number {
  const text = typeface(piece.text, piece.face);
  return text === undefined ? widthOfWords(pdf, piece) : pdf.getTextWidth(text);
}

/** A text's lines. Where some words stand out, or are in letters that no font has, each word finds its own place. */
function brokenLines(pdf: jsPDF, typeface: Typeface, pieces: Piece[], width: number): Piece[][] {
  const [first, ...others] = pieces;
  const whole = first && others.length === 0 ? typeface(printable(first.text), first.face) : undefined;
  if (first && whole !== undefined) {
    const lines: string[] = pdf.splitTextToSize(whole, width);
    return lines.map((text) => [{ ...first, text }]);
  }
  const isDrawn = ({ text, face }: Piece) => typeface(text, face) === undefined;
  const lines: Piece[][] = [[]];
  let x = 0;
  function begin(): void {
    lines.push([]);
    x = 0;
  }
  for (const { text, face } of pieces) {
    for (const [row, words] of printable(text).split('\n').map(wordsOf).entries()) {
      if (row > 0) begin();
      // A word that is longer than a line, such as an address, goes on in the next one.
      const fitting = words.flatMap((word) =>
        /^\s*\S+\s*$/.test(word) && widthOf(pdf, typeface, { text: word, face }) > width ? [...word] : word,
      );
      for (const word of fitting) {
        const isNext = x > 0 && x + widthOf(pdf, typeface, { text: word.trimEnd(), face }) > width;
        if (isNext) begin();
        const piece = { text: isNext ? word.trimStart() : word, face };
        const last = lines.at(-1)?.at(-1);
        // Words that are written together stand in their own order.
        if (last?.face === face && isDrawn(last) === isDrawn(piece)) last.text += word;
        else lines.at(-1)?.push(piece);
        x += widthOf(pdf, typeface, piece);
      }
    }
  }
  return lines;
}

/** Draws a stretch of a line, and tells where it ends. */
function drawLine(pdf: jsPDF, line: string, left: number, y: number): number {
  let x = left;
  for (const run of visualRuns(line).flatMap(cutAtSigns)) {
    if (isSign(run)) drawSign(pdf, run, x, y);
    else pdf.text(run, x, y, AS_IT_STANDS);
    x += pdf.getTextWidth(run);
  }
  return x;
}

function drawFooters(pdf: jsPDF, footer: string): void {
  const pages = pdf.getNumberOfPages();
  for (let page = 1; page <= pages; page++) {
    pdf.setPage(page).setFont('times', 'italic').setFontSize(8).setTextColor(COLOURS.footerGrey);
    pdf.text(footer, MARGIN, FOOTER_BASELINE);
    pdf.text(phrase`Page ${page} of ${pages}`, WIDTH - MARGIN, FOOTER_BASELINE, { align: 'right' });
  }
}

function drawUnseen(pdf: jsPDF, lines: string[]): void {
  pdf.setFont('helvetica', 'normal').setFontSize(3).setTextColor(COLOURS.white);
  for (const [place, line] of lines.entries()) {
    const y = PAYLOAD_BASELINE - PAYLOAD_LINE_HEIGHT * (place % PAYLOAD_LINES_ON_A_PAGE);
    // The lines are invisible rather than white, which would eat into the page's own text.
    pdf.text(line, MARGIN, y, { renderingMode: 'invisible' });
  }
}
