import { html, render } from '../page/page';
import css from './print.css';

export interface PrintedDocument {
  /** Heads the sheets, and names the file when the user saves a PDF. */
  title: string;
  /** A template, or elements that may leave the page. */
  body: unknown;
  /** The document's own styles. They may use the tokens, which are those of the light theme. */
  styles?: string;
}

/**
 * Happens to a field whose text is about to stand on paper as it was typed. Who knows its signs draws it, without them, in
 * the event's `detail`, and prevents the default.
 */
export const WRITE_OUT = 'qv-write-out';

const FRAME_ID = 'qvPrintFrame';

/**
 * Opens the print dialog for a document that isn't the page. The application's window opens no other, so the document
 * stands in a frame that nobody sees. A second wish while the first is being prepared is a double click.
 */
export async function printDocument({ title, body, styles = '' }: PrintedDocument): Promise<void> {
  const earlier = document.getElementById(FRAME_ID);
  if (earlier?.ariaBusy) return;
  earlier?.remove();

  const frame = hiddenFrame();
  const pageTitle = document.title;
  try {
    const view = await opened(frame);
    const sheet = view.document;
    sheet.title = title;
    sheet.documentElement.lang = document.documentElement.lang;
    render(html`<style .textContent=${css + styles}></style>`, sheet.head);
    render(body, sheet.body);
    await complete(sheet);
    view.addEventListener('afterprint', () => setTimeout(() => frame.remove()));
    // The dialog takes the file's name from the page, not from the frame.
    document.title = title;
    view.print();
  } finally {
    document.title = pageTitle;
    frame.ariaBusy = null;
  }
}

function hiddenFrame(): HTMLIFrameElement {
  const frame = document.createElement('iframe');
  frame.id = FRAME_ID;
  frame.ariaBusy = 'true';
  frame.inert = true;
  // No script runs in it, whatever the document holds.
  frame.sandbox.add('allow-same-origin', 'allow-modals');
  // Not `hidden`: what isn't laid out loads no fonts.
  frame.style.cssText = 'position: fixed; top: 0; width: 0; height: 0; border: 0; visibility: hidden';
  const tokens = document.querySelector('link[href*="/shared/tokens.css"]')?.outerHTML ?? '';
  frame.srcdoc = `<!doctype html>${tokens}`;
  return frame;
}

function opened(frame: HTMLIFrameElement): Promise<Window> {
  return new Promise((resolve) => {
    frame.addEventListener('load', () => resolve(frame.contentWindow as Window));
    document.body.append(frame);
  });
}

/** Waits for a sheet's fonts and pictures: printed before, it has gaps in their places. */
async function complete(sheet: Document): Promise<void> {
  // Laying the text out tells which fonts it needs.
  sheet.body.getBoundingClientRect();
  await Promise.allSettled([sheet.fonts.ready, ...[...sheet.images].map((image) => image.decode())]);
}
