import { download } from '../../lib/export/download';
import { fileStem } from '../../lib/export/file-names';
import { WORD_PAGE_TYPE, wordPage } from '../../lib/export/word-page';
import { html, render, withLineBreaks } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';

/** The styles of a citation, in the order in which they are offered. */
export const CITATION_STYLES = { chicago: 'Chicago / Turabian', mla: 'MLA', apa: 'APA' };

/** A verse's citation. An unknown style is taken for the first. */
export function citeVerse(ref: string, style: string): string {
  if (style === 'mla') return `The Holy Bible. King James Version. American Bible Society, 1999. ${ref}.`;
  if (style === 'apa') return `The Holy Bible, King James Version. (1999). American Bible Society. (${ref})`;
  return `The Holy Bible, King James Version (New York: American Bible Society, 1999), ${ref}.`;
}

/** A text's paragraphs, which blank lines part. A single line break stays one. */
export function paragraphsOf(text: string) {
  return text.split(/\n{2,}/).map((block) => html`<p>${withLineBreaks(block)}</p>`);
}

export function saveTextFile(title: string, lines: string[]): void {
  saveFile(`${fileStem(title, 'research')}.txt`, lines.join('\n'), 'text/plain;charset=utf-8');
}

/** Hands the user a template as a document for word processors. */
export function saveWordPage(title: string, body: unknown): void {
  const box = document.createElement('div');
  render(body, box);
  // Takes out the template's own marks, which are the only comments there can be.
  const markup = box.innerHTML.replace(/<!--.*?-->/g, '');
  saveFile(`${fileStem(title, 'research')}.doc`, wordPage(title, markup), WORD_PAGE_TYPE);
}

function saveFile(name: string, content: string, type: string): void {
  try {
    download(name, content, type);
    toast(phrase`Exported ${name}`);
  } catch {
    toast('Export failed');
  }
}
