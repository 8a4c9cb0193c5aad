import { escapeHtml } from '../basics/markup';
import { slugOf } from '../basics/wording';
import { html, render } from '../page/page';
import { download } from './download';

/** By their values, in the order in which they are offered. */
export const CITATION_STYLES = { chicago: 'Chicago / Turabian', mla: 'MLA', apa: 'APA' };

/** Any style that isn't known is the first. */
export function citeVerse(ref: string, style: string): string {
  if (style === 'mla') return `The Holy Bible. King James Version. American Bible Society, 1999. ${ref}.`;
  if (style === 'apa') return `The Holy Bible, King James Version. (1999). American Bible Society. (${ref})`;
  return `The Holy Bible, King James Version (New York: American Bible Society, 1999), ${ref}.`;
}

/** A file's name without its ending. A title in another script leaves nothing to make one of. */
export function fileStem(title: string, otherwise = 'research'): string {
  return slugOf(title) || otherwise;
}

/** Blank lines part paragraphs; a single line break stays one. */
export function paragraphsOf(text: string) {
  const broken = (block: string) =>
    block.split('\n').map((line, index) => (index > 0 ? html`<br>${line}` : line));
  return text.split(/\n{2,}/).map((block) => html`<p>${broken(block)}</p>`);
}

export function saveTextFile(title: string, lines: string[]): void {
  download(`${fileStem(title)}.txt`, lines.join('\n'), 'text/plain;charset=utf-8');
}

const WORD_NAMESPACES =
  'xmlns:o="urn:schemas-microsoft-com:office:office" xmlns:w="urn:schemas-microsoft-com:office:word" xmlns="http://www.w3.org/TR/REC-html40"';

/** Hands the user a template as a page that Word opens as its own. The styles know no tokens. */
export function saveWordPage(title: string, body: unknown, styles: string): void {
  const box = document.createElement('div');
  render(body, box);
  // The template's own marks, which are the only comments there can be.
  const markup = box.innerHTML.replace(/<!--.*?-->/g, '');
  download(`${fileStem(title)}.doc`, wordPage(title, markup, styles), WORD_PAGE_TYPE);
}

export const WORD_PAGE_TYPE = 'application/vnd.ms-word';

/** Such a page around markup in which every text is escaped already. */
export function wordPage(title: string, markup: string, styles = ''): string {
  const head = `<meta charset="utf-8"><title>${escapeHtml(title)}</title><style>${styles}</style>`;
  const page = `<html ${WORD_NAMESPACES}><head>${head}</head><body>${markup}</body></html>`;
  // Word processors guess what a .doc is from its bytes, and may take dashes for the codes of an older format.
  return page.replace(/\P{ASCII}/gu, (sign) => `&#${sign.codePointAt(0)};`);
}

/** For `printDocument`. Paper has the house colour, whichever accent the screen has. */
export const RESEARCH_PRINT_STYLES = `
  body { max-width: 6.5in; margin: 0 auto; font: 11pt / 1.75 Georgia, var(--font-serif); }
  h1 { padding-bottom: 6pt; border-bottom: 2pt solid #7a1f2b; font-size: 18pt; }
  h2 { color: #7a1f2b; }
  ol { font-size: 10pt; }`;
