import { messageOf } from '../../lib/basics/errors';
import { addStyle } from '../../lib/page/page';
import { say } from '../core/message';
import css from './documents.css';
import { fileExt } from './file-name';
import { renderPdf } from './pdf';
import type { Showing } from './showing';
import { renderWord } from './word';

export interface DocRenderOptions {
  url?: string;
  /** Its ending tells the format where none is given. */
  fileName?: string;
  /** "pdf", or "docx" or "doc" for a Word file, in any letter case. */
  format?: string;
  /** False for the pages of a PDF without their text. */
  textLayer?: boolean;
}

export interface DocRenderHandle {
  /** Empties the container and lets go of the document. */
  destroy(): void;
  getTextLayers(): HTMLElement[];
  getContainer(): HTMLElement | null | undefined;
}

export async function mount(
  container: HTMLElement | null | undefined,
  options: DocRenderOptions = {},
): Promise<DocRenderHandle> {
  const ending = new AbortController();
  const handle: DocRenderHandle = {
    destroy() {
      ending.abort();
      container?.replaceChildren();
    },
    getTextLayers: () => [...(container?.querySelectorAll<HTMLElement>('.dv-text-layer') ?? [])],
    getContainer: () => container,
  };
  if (!container) return handle;

  addStyle('dv-document-style', css);
  const { url = '', textLayer, signal } = { ...options, signal: ending.signal };
  const showing: Showing = { container, url, textLayer: textLayer !== false, signal };
  const render = isPdf(options) ? renderPdf : renderWord;
  try {
    await render(showing);
  } catch (error) {
    if (!signal.aborted) say(container, `Error rendering document: ${messageOf(error)}`);
  }
  return handle;
}

function isPdf({ format, fileName }: DocRenderOptions): boolean {
  const given = format?.toLowerCase() ?? '';
  return (/^(pdf|docx?)$/.test(given) ? given : fileExt(fileName)) === 'pdf';
}
