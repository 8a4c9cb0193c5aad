/*
 * Builds the bytes of a Word document. The paragraph functions return strings of XML, which
 * `buildDocxZip` joins in the order given, sets into the main part and zips with the parts that
 * lead to it. Text is escaped in `wRun` on its way into a paragraph; `buildDocxZip` takes its
 * strings as finished XML.
 */
import { escapeHtml } from '../markup';
import { zipOf } from './zip';

export const DOCX_TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

/** A stretch of a paragraph that looks the same throughout. */
export interface WordRun {
  text: string;
  bold?: boolean;
  italic?: boolean;
}

export type WordStyle = 'Heading1' | 'Heading2' | 'Quote' | 'Bold' | 'Scripture' | 'metadata';

/** Each of these makes one paragraph of a document's XML. */
export function wPara(text = '', style?: WordStyle): string {
  // Without text there is no run, so `wPara()` gives an empty paragraph, a blank line. The
  // properties have to stand before the runs.
  return `<w:p>${style ? `<w:pPr><w:pStyle w:val="${style}"/></w:pPr>` : ''}${text ? wRun({ text }) : ''}</w:p>`;
}

export function wParaInline(runs: WordRun[]): string {
  return `<w:p>${runs.map(wRun).join('')}</w:p>`;
}

export function wListPara(text: string): string {
  return `<w:p><w:pPr><w:numPr><w:ilvl w:val="0"/><w:numId w:val="1"/></w:numPr></w:pPr>${wRun({ text })}</w:p>`;
}

function wRun({ text, bold, italic }: WordRun): string {
  const look = `${bold ? '<w:b/>' : ''}${italic ? '<w:i/>' : ''}`;
  // A plain run gets no `w:rPr` at all. Without `preserve`, blanks at the edges of a run may be
  // lost, and the words of neighbouring runs would stick together.
  return `<w:r>${look && `<w:rPr>${look}</w:rPr>`}<w:t xml:space="preserve">${xmlEsc(text)}</w:t></w:r>`;
}

/** One such character, as pasted texts have them, and no program opens the document. */
const FORBIDDEN = /[^\t\n\r\u0020-\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu;

/**
 * The pattern reads by whole code points, so an emoji stays and half a surrogate pair goes.
 */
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

/**
 * The target has to match the name of the main part in `buildDocxZip`.
 */
const MAIN_PART = `<Relationship Id="rId1" Type="${SCHEMAS}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/>`;

const NAMESPACES =
  'xmlns:wpc="http://schemas.microsoft.com/office/word/2010/wordprocessingCanvas" ' +
  `xmlns:w="${SCHEMAS}/wordprocessingml/2006/main" xmlns:r="${SCHEMAS}/officeDocument/2006/relationships"`;

/** US letter with margins of an inch, in twentieths of a point. */
const PAGE =
  '<w:sectPr><w:pgSz w:w="12240" w:h="15840"/>' +
  '<w:pgMar w:top="1440" w:right="1440" w:bottom="1440" w:left="1440"/></w:sectPr>';

/** The bytes of a Word document. */
export function buildDocxZip(paragraphs: string[]): Uint8Array<ArrayBuffer> {
  const relationships = (list: string) =>
    `<Relationships xmlns="${SCHEMAS}/package/2006/relationships">${list}</Relationships>`;
  // `PAGE` comes after the paragraphs because the section's properties must be the last element of
  // the body.
  const parts = {
    '[Content_Types].xml': CONTENT_TYPES,
    '_rels/.rels': relationships(MAIN_PART),
    'word/_rels/document.xml.rels': relationships(''),
    'word/document.xml': `<w:document ${NAMESPACES}><w:body>${paragraphs.join('')}${PAGE}</w:body></w:document>`,
  };
  return zipOf(Object.entries(parts).map(([name, xml]) => [name, DECLARATION + xml]));
}
