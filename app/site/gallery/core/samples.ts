import { bookById } from '../../lib/bible/books';
import { fetchVerses } from '../../lib/bible/verse-loader';
import { verseText } from '../../lib/bible/verse-text';
import { zipOf } from '../../lib/export/zip';
import { loadScript } from '../../lib/page/load-script';
import { buildDocxZip, DOCX_TYPE, wPara } from '../../notebook/core/exports/word-file';

/** A chapter's number and its verses. */
type Chapter = [number: number, verses: string[]];

async function chaptersOf(bookId: string): Promise<Chapter[]> {
  const chapters = new Map<number, string[]>();
  for (const [chapter, verse, tokens] of await fetchVerses('/strongs/', bookId)) {
    chapters.set(chapter, [...(chapters.get(chapter) ?? []), `${verse} ${verseText(tokens)}`]);
  }
  return [...chapters];
}

/** Files of every kind that the library can show, made of the Bible's text on this device. */

export async function pdfOf(bookId: string, pages = Infinity): Promise<Blob> {
  await loadScript('/shared/pdf-writer.js');
  if (!window.jspdf) throw new Error('The PDF writer could not be loaded.');
  const pdf = new window.jspdf.jsPDF({ unit: 'pt', format: 'letter' });
  const lines: string[] = [];
  pdf.setFont('times', 'normal').setFontSize(15);
  for (const [chapter, verses] of await chaptersOf(bookId)) {
    lines.push(`${bookById(bookId)?.name} ${chapter}`, '');
    for (const verse of verses) lines.push(...(pdf.splitTextToSize(verse, 440) as string[]));
    lines.push('');
  }
  const perPage = 32;
  const count = Math.min(Math.ceil(lines.length / perPage), pages);
  for (let page = 0; page < count; page++) {
    if (page > 0) pdf.addPage();
    lines.slice(page * perPage, (page + 1) * perPage).forEach((line, row) => {
      pdf.text(line, 86, 90 + row * 20);
    });
    pdf.text(String(page + 1), 306, 750, { align: 'center' });
  }
  return pdf.output('blob');
}

export async function docxOf(bookId: string): Promise<Blob> {
  const chapters = await chaptersOf(bookId);
  const paragraphs = chapters.flatMap(([chapter, verses]) => [
    wPara(`${bookById(bookId)?.name} ${chapter}`, 'Heading1'),
    ...verses.map((verse) => wPara(verse)),
  ]);
  return new Blob([buildDocxZip(paragraphs)], { type: DOCX_TYPE });
}

export async function epubOf(bookId: string): Promise<Blob> {
  const title = bookById(bookId)?.name ?? bookId;
  const chapters = await chaptersOf(bookId);
  const page = (heading: string, body: string) =>
    `<?xml version="1.0" encoding="UTF-8"?><html xmlns="http://www.w3.org/1999/xhtml" xmlns:epub="http://www.idpf.org/2007/ops"><head><title>${heading}</title></head><body><h1>${heading}</h1>${body}</body></html>`;
  const names = chapters.map(([chapter]) => `c${chapter}`);
  const links = chapters.map(([chapter]) => `<li><a href="c${chapter}.xhtml">Chapter ${chapter}</a></li>`);
  const manifest = names.map(
    (id) => `<item id="${id}" href="${id}.xhtml" media-type="application/xhtml+xml"/>`,
  );
  const book = zipOf([
    ['mimetype', 'application/epub+zip'],
    [
      'META-INF/container.xml',
      '<?xml version="1.0"?><container version="1.0" xmlns="urn:oasis:names:tc:opendocument:xmlns:container"><rootfiles><rootfile full-path="package.opf" media-type="application/oebps-package+xml"/></rootfiles></container>',
    ],
    [
      'package.opf',
      `<?xml version="1.0"?><package version="3.0" unique-identifier="id" xmlns="http://www.idpf.org/2007/opf"><metadata xmlns:dc="http://purl.org/dc/elements/1.1/"><dc:identifier id="id">${bookId}</dc:identifier><dc:title>${title}</dc:title><dc:language>en</dc:language><meta property="dcterms:modified">2026-01-01T00:00:00Z</meta></metadata><manifest><item id="nav" href="contents.xhtml" media-type="application/xhtml+xml" properties="nav"/>${manifest.join('')}</manifest><spine>${names.map((id) => `<itemref idref="${id}"/>`).join('')}</spine></package>`,
    ],
    ['contents.xhtml', page('Contents', `<nav epub:type="toc"><ol>${links.join('')}</ol></nav>`)],
    ...chapters.map(([chapter, verses]): [string, string] => [
      `c${chapter}.xhtml`,
      page(`${title} ${chapter}`, verses.map((verse) => `<p>${verse}</p>`).join('')),
    ]),
  ]);
  return new Blob([book], { type: 'application/epub+zip' });
}

/** A few seconds of a scale. */
export function audioOf(seconds = 90): Blob {
  const rate = 4000;
  const sound = new DataView(new ArrayBuffer(44 + rate * seconds));
  const write = (place: number, text: string) =>
    [...text].forEach((letter, index) => {
      sound.setUint8(place + index, letter.charCodeAt(0));
    });
  write(0, 'RIFF');
  sound.setUint32(4, sound.byteLength - 8, true);
  write(8, 'WAVEfmt ');
  sound.setUint32(16, 16, true);
  sound.setUint16(20, 1, true);
  sound.setUint16(22, 1, true);
  sound.setUint32(24, rate, true);
  sound.setUint32(28, rate, true);
  sound.setUint16(32, 1, true);
  sound.setUint16(34, 8, true);
  write(36, 'data');
  sound.setUint32(40, rate * seconds, true);
  const scale = [262, 294, 330, 349, 392, 440, 494, 523];
  for (let at = 0; at < rate * seconds; at++) {
    const tone = scale[Math.floor(at / rate) % scale.length] ?? 262;
    sound.setUint8(44 + at, 128 + 40 * Math.sin((2 * Math.PI * tone * at) / rate));
  }
  return new Blob([sound.buffer], { type: 'audio/wav' });
}

function drawHills(canvas: HTMLCanvasElement, at = 0): void {
  const pen = canvas.getContext('2d');
  if (!pen) return;
  const { width, height } = canvas;
  const sky = pen.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, '#e9d8b8');
  sky.addColorStop(1, '#f7efe0');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, width, height);
  ['#b9a37a', '#8c7a55', '#5d5238'].forEach((colour, row) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, height);
    for (let x = 0; x <= width; x += 8) {
      pen.lineTo(
        x,
        height * (0.45 + row * 0.15) + Math.sin(x / (90 - row * 20) + row * 2 + at) * height * 0.08,
      );
    }
    pen.lineTo(width, height);
    pen.fill();
  });
}

export function imageOf(): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 1600, height: 1000 });
  drawHills(canvas);
  return new Promise((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('No picture.')))),
  );
}

export async function videoOf(): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  drawHills(canvas);
  const recorder = new MediaRecorder(canvas.captureStream(10), { mimeType: 'video/webm' });
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => parts.push(data);
  const over = new Promise((resolve) => {
    recorder.onstop = resolve;
  });
  recorder.start();
  for (let frame = 0; frame < 20; frame++) {
    drawHills(canvas, frame / 5);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  recorder.stop();
  await over;
  return new Blob(parts, { type: 'video/webm' });
}
