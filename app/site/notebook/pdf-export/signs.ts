import type { jsPDF } from 'jspdf';

// Signs that a PDF's fonts lack, such as "🙏", are drawn as the page shows them.

/** Until then each is a letter of private use, of which lines are made as of any other. No font has it, which makes it as wide as high. */
const FIRST = 0xf0000;
const LETTER = /([\u{f0000}-\u{ffffd}])/u;
const signs: string[] = [];

export function letterFor(sign: string): string {
  const place = signs.indexOf(sign);
  return String.fromCodePoint(FIRST + (place < 0 ? signs.push(sign) - 1 : place));
}

export const isSign = (letter: string) => LETTER.test(letter);
export const cutAtSigns = (text: string) => text.split(LETTER).filter(Boolean);

const FACE = 'Signs, sans-serif';
/** How many points a picture has for each of the letter's, so that it is sharp on paper. */
const SHARPNESS = 8;

/** The page has loaded only those signs that it shows. */
export const loadSigns = (text: string) => document.fonts.load(`1em ${FACE}`, text);

/** The pictures of signs that have been drawn, by their sign, size and colour. */
const pictures = new Map<string, string>();

/** Draws a sign on a line, in the size and colour of the text. */
export function drawSign(pdf: jsPDF, letter: string, x: number, y: number): void {
  const sign = signs[(letter.codePointAt(0) ?? 0) - FIRST] ?? '';
  const [size, colour] = [pdf.getFontSize(), pdf.getTextColor()];
  const name = `${sign} ${size} ${colour}`;
  const picture = pictures.get(name) ?? pictureOf(sign, size, colour);
  pictures.set(name, picture);
  pdf.addImage(picture, 'PNG', x, y - size, size, HEIGHT * size, name, 'FAST');
}

/** How high a picture is for its width: some signs reach below their line. */
const HEIGHT = 1.25;

function pictureOf(sign: string, size: number, colour: string): string {
  const picture = document.createElement('canvas');
  const width = size * SHARPNESS;
  [picture.width, picture.height] = [width, HEIGHT * width];
  const context = picture.getContext('2d');
  if (context) {
    context.font = `${width}px ${FACE}`;
    context.textAlign = 'center';
    context.fillStyle = colour;
    context.fillText(sign, width / 2, width, width);
  }
  return picture.toDataURL();
}
