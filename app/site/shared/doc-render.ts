import { findParagraphIndex, selectionAncestorWithClass } from '../academy/core/places';
import { fileExt } from '../academy/documents/file-name';
import { type DocRenderHandle, type DocRenderOptions, mount } from '../academy/documents/mount';
import { loadScript } from '../lib/page/load-script';

/** Shows PDF and Word files in a page, with text that can be selected and found again. */
export interface DocRender {
  /**
   * Fulfils when every page and its text, or the whole Word document, is there, or a message in its place; never
   * rejects. Pages are `.dv-page`, their texts `.dv-text-layer`, a Word document is `#dvDocxContainer`.
   */
  mount(container: HTMLElement | null | undefined, options?: DocRenderOptions): Promise<DocRenderHandle>;
  /** Fulfils when the script has run or has failed. */
  loadScript(address: string): Promise<unknown>;
  util: {
    fileExt: typeof fileExt;
    esc(value: unknown): string;
    selectionAncestorWithClass: typeof selectionAncestorWithClass;
    findParagraphIndex: typeof findParagraphIndex;
  };
}

declare global {
  interface Window {
    DocRender?: DocRender;
  }
}

window.DocRender = {
  mount,
  loadScript,
  util: { fileExt, esc, selectionAncestorWithClass, findParagraphIndex },
};

function esc(value: unknown): string {
  const text = String(value ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;');
  return text.replaceAll('>', '&gt;').replaceAll('"', '&quot;');
}
