import type { jsPDF } from 'jspdf';
import type { Direction } from '../../lib/basics/direction';
import type { Face, Piece } from './layouts';

// Signs that a PDF's fonts lack, such as "🙏", and words in other letters are drawn as the page shows them.

/** Until then each sign is a letter of private use, of which lines are made as of any other. No font has it, which makes it as wide as high. */
const FIRST = 0xf0000;
const LETTER = /([\u{f0000}-\u{ffffd}])/u;
const signs: string[] = [];

export function letterFor(sign: string): string {
  const place = signs.indexOf(sign);
  return String.fromCodePoint(FIRST + (place < 0 ? signs.push(sign) - 1 : place));
}

const signFor = (letter: string) => signs[(letter.codePointAt(0) ?? 0) - FIRST] ?? '';

export const isSign = (letter: string) => LETTER.test(letter);
export const cutAtSigns = (text: string) => text.split(LETTER).filter(Boolean);

const SIGNS = 'Signs, sans-serif';
/** The page's own faces for reading have Cyrillic, too; the user's system has the rest. */
const wordsFont = (face: Face, size: number) =>
  `${face} ${size}px ${getComputedStyle(document.documentElement).getPropertyValue('--font-serif') || 'serif'}`;

/** The pictures of the document that is being written: a sign may stand there a thousand times. */
const pictures = new Map<string, string>();

/** Gets a document's letters ready. The page has loaded only those that it shows. */
export async function loadFaces(text: string): Promise<void> {
  pictures.clear();
  const faces = (['normal', 'bold', 'italic'] as const).map((face) => wordsFont(face, 1));
  await Promise.all([`1em ${SIGNS}`, ...faces].map((font) => document.fonts.load(font, text)));
}

/** Draws a sign on a line, in the size and colour of the text. */
export function drawSign(pdf: jsPDF, letter: string, x: number, y: number): void {
  const size = pdf.getFontSize();
  drawPicture(pdf, signFor(letter), `${size}px ${SIGNS}`, size, x, y);
}

const asShown = (text: string) => text.replace(new RegExp(LETTER, 'gu'), signFor);

let measure: CanvasRenderingContext2D | null | undefined;

export function widthOfWords(pdf: jsPDF, { text, face }: Piece): number {
  measure ??= document.createElement('canvas').getContext('2d');
  if (!measure) return 0;
  measure.font = wordsFont(face, pdf.getFontSize());
  return measure.measureText(asShown(text)).width;
}

/** Draws words as the page shows them, from where they begin, and tells where they end. */
export function drawWords(pdf: jsPDF, piece: Piece, start: number, y: number, isFromRight: boolean): number {
  const width = widthOfWords(pdf, piece);
  const left = isFromRight ? start - width : start;
  const font = wordsFont(piece.face, pdf.getFontSize());
  drawPicture(pdf, asShown(piece.text), font, width, left, y, isFromRight ? 'rtl' : 'ltr');
  return isFromRight ? left : left + width;
}

/** How many points a picture has for each of the page's, so that it is sharp on paper. */
const SHARPNESS = 6;
/** How far a picture reaches above its line, and below it, for each point of its size. */
const [ABOVE, BELOW] = [1.25, 0.5];

function drawPicture(
  pdf: jsPDF,
  text: string,
  font: string,
  width: number,
  x: number,
  y: number,
  direction: Direction = 'ltr',
): void {
  const [size, colour] = [pdf.getFontSize(), pdf.getTextColor()];
  const height = (ABOVE + BELOW) * size;
  const name = `${text} ${font} ${colour}`;
  function draw(): string {
    const picture = document.createElement('canvas');
    [picture.width, picture.height] = [Math.ceil(width * SHARPNESS) || 1, Math.ceil(height * SHARPNESS)];
    const context = picture.getContext('2d');
    if (context) {
      context.scale(SHARPNESS, SHARPNESS);
      Object.assign(context, { font, direction, textAlign: 'center', fillStyle: colour });
      context.fillText(text, width / 2, ABOVE * size, width);
    }
    return picture.toDataURL();
  }
  const picture = pictures.get(name) ?? draw();
  pictures.set(name, picture);
  pdf.addImage(picture, 'PNG', x, y - ABOVE * size, width, height, name, 'FAST');
}
