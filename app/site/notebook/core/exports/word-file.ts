import { type Direction, directionOf } from '../../../lib/basics/direction';
import { cutAtHebrew, cutWithinHebrew } from '../../../lib/basics/hebrew';
import { escapeHtml } from '../../../lib/basics/markup';
import { zipOf } from '../../../lib/export/zip';

export const DOCX_TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

/** A stretch of a paragraph that looks the same throughout. */
export interface WordRun {
  text: string;
  bold?: boolean;
  italic?: boolean;
  /** The address that the words lead to. */
  link?: string;
}

export type WordStyle = 'Heading1' | 'Heading2' | 'Quote' | 'Bold' | 'Scripture' | 'metadata';

/** The settings of a paragraph and of its letters, as XML. */
interface Look {
  isHeading?: boolean;
  paragraph?: string;
  letters?: string;
}

// Each with its twin for Hebrew, which Word keeps apart.
const BOLD = '<w:b/><w:bCs/>';
const ITALIC = '<w:i/><w:iCs/>';
const UNDERLINE = '<w:u w:val="single"/>';
const size = (halfPoints: number) => `<w:sz w:val="${halfPoints}"/><w:szCs w:val="${halfPoints}"/>`;

const heading = (level: number, halfPoints: number): Look => ({
  isHeading: true,
  paragraph: `<w:spacing w:before="240" w:after="80"/><w:outlineLvl w:val="${level - 1}"/>`,
  letters: BOLD + size(halfPoints),
});

/** How each style looks. The file has no part for styles, so each paragraph brings its look along. */
const LOOKS: Record<WordStyle, Look> = {
  Heading1: heading(1, 32),
  Heading2: heading(2, 26),
  Quote: { paragraph: '<w:ind w:left="720" w:right="720"/>', letters: ITALIC },
  Bold: { letters: BOLD },
  Scripture: { paragraph: '<w:ind w:left="360"/>' },
  metadata: { letters: `<w:color w:val="666666"/>${size(18)}` },
};

/** The paragraph begins at the right, and whatever is called left in its settings is there. */
const FROM_THE_RIGHT = '<w:bidi/>';

/** A paragraph of a document's XML. It runs as its words do. */
export function wPara(text: string | WordRun[] = '', style?: WordStyle): string {
  const { isHeading, paragraph = '', letters } = style ? LOOKS[style] : {};
  const runs = typeof text === 'string' ? [{ text }] : text;
  const isFromRight = directionOf(runs.map((run) => run.text).join('')) === 'rtl';
  // Word reads them in this order only.
  const settings = [
    style ? `<w:pStyle w:val="${style}"/>` : '',
    isHeading ? '<w:keepNext/>' : '',
    isFromRight ? FROM_THE_RIGHT : '',
    paragraph,
  ].join('');
  return `<w:p>${settings && `<w:pPr>${settings}</w:pPr>`}${wRuns(runs, isFromRight, letters)}</w:p>`;
}

/**
 * An item of a list, whose signs stand at the given side. The file has no part for numbering: its bullet or number is text, which hangs
 * before the words.
 */
export function wListPara(runs: WordRun[], depth = 0, sign = '•', side: Direction = 'ltr'): string {
  const isFromRight = side === 'rtl';
  const settings = `${isFromRight ? FROM_THE_RIGHT : ''}<w:ind w:left="${720 + depth * 360}" w:hanging="360"/>`;
  const bullet = `<w:r>${isFromRight ? '<w:rPr><w:rtl/></w:rPr>' : ''}<w:t>${sign}</w:t><w:tab/></w:r>`;
  return `<w:p><w:pPr>${settings}</w:pPr>${bullet}${wRuns(runs, isFromRight)}</w:p>`;
}

function wRuns(runs: WordRun[], isFromRight: boolean, letters = ''): string {
  const lookOf = ({ bold, italic, link }: WordRun) =>
    (bold ? BOLD : '') + (italic && letters !== ITALIC ? ITALIC : '') + letters + (link ? UNDERLINE : '');
  return runs
    .map((run) => {
      const words = wRun(run.text, lookOf(run), isFromRight);
      return run.link ? linkTo(run.link, words) : words;
    })
    .join('');
}

/** A link within the text itself: the file has no part for addresses. */
function linkTo(address: string, words: string): string {
  const mark = (type: string) => `<w:r><w:fldChar w:fldCharType="${type}"/></w:r>`;
  const target = `<w:r><w:instrText xml:space="preserve">HYPERLINK "${xmlEsc(address)}"</w:instrText></w:r>`;
  return mark('begin') + target + mark('separate') + words + mark('end');
}

/** Word sets several Hebrew words in their order only where they are marked as running from right to left. */
function wRun(text: string, letters: string, isFromRight: boolean): string {
  return (isFromRight ? cutWithinHebrew : cutAtHebrew)(text)
    .map((part, place) => {
      const look = letters + (place % 2 ? '<w:rtl/>' : '');
      return (
        part &&
        `<w:r>${look && `<w:rPr>${look}</w:rPr>`}<w:t xml:space="preserve">${xmlEsc(part)}</w:t></w:r>`
      );
    })
    .join('');
}

/** The characters that XML forbids. With one of them, as pasted texts have them, no program opens the document. */
const FORBIDDEN = /[^\t\n\r\u0020-\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu;

function xmlEsc(text: string): string {
  return escapeHtml(text.replace(FORBIDDEN, '')).replaceAll('&#39;', '&apos;');
}

const DECLARATION = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>';
const SCHEMAS = 'http://schemas.openxmlformats.org';

const CONTENT_TYPES =
  `<Types xmlns="${SCHEMAS}/package/2006/content-types">` +
  '<Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>' +
  '<Default Extension="xml" ContentType="application/xml"/>' +
  `<Override PartName="/word/document.xml" ContentType="${DOCX_TYPE}.main+xml"/></Types>`;

const MAIN_PART = `<Relationship Id="rId1" Type="${SCHEMAS}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/>`;

const NAMESPACES =
  'xmlns:wpc="http://schemas.microsoft.com/office/word/2010/wordprocessingCanvas" ' +
  `xmlns:w="${SCHEMAS}/wordprocessingml/2006/main" xmlns:r="${SCHEMAS}/officeDocument/2006/relationships"`;

/** The page: US letter with margins of an inch, in twentieths of a point. */
const PAGE =
  '<w:sectPr><w:pgSz w:w="12240" w:h="15840"/>' +
  '<w:pgMar w:top="1440" w:right="1440" w:bottom="1440" w:left="1440"/></w:sectPr>';

/** The bytes of a Word document. */
export function buildDocxZip(paragraphs: string[]): Uint8Array<ArrayBuffer> {
  const relationships = (list: string) =>
    `<Relationships xmlns="${SCHEMAS}/package/2006/relationships">${list}</Relationships>`;
  const parts = {
    '[Content_Types].xml': CONTENT_TYPES,
    '_rels/.rels': relationships(MAIN_PART),
    'word/_rels/document.xml.rels': relationships(''),
    'word/document.xml': `<w:document ${NAMESPACES}><w:body>${paragraphs.join('')}${PAGE}</w:body></w:document>`,
  };
  return zipOf(Object.entries(parts).map(([name, xml]) => [name, DECLARATION + xml]));
}
