/*
 * Shows one document in a dialog, cut into numbered sections, and can scroll to one of them.
 * createReader() makes a single dialog that is redrawn for each state: waiting, the document, or a
 * failure with a retry. Since loading takes time, open() marks itself as the latest call and draws
 * its outcome only while that still holds.
 */
import { messageOf } from '../../lib/basics/errors';
import { dotted } from '../../lib/basics/wording';
import { html, render, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { failedState, loadingState } from '../../lib/ui/states';
import { loadDocument } from './corpus';

/** Shows one document of the corpus over the page. */
export function createReader() {
  const dialog = createDialog({ id: 'lib-reader' });
  let latest: object | undefined;

  function draw(body: unknown, title = '', meta = ''): void {
    dialog.element.ariaLabel = title || 'Document';
    render(
      html`<div class="lib-reader hub-modal wide">
        <div class="hub-modal-head">
          <hgroup>
            <h2 id="lib-reader-title">${title}</h2>
            <p id="lib-reader-meta" class="hub-hint">${meta}</p>
          </hgroup>
          <button type="button" id="lib-reader-close" @click=${dialog.close}>Close</button>
        </div>
        <div id="lib-reader-body" class="hub-modal-body" tabindex="0" autofocus>${body}</div>
      </div>`,
      dialog.element,
    );
  }

  /** Section 0 is the beginning. */
  async function open(slug: string, section = 0): Promise<void> {
    // A new object equals nothing but itself, so it tells this call from a later one, even for the
    // same slug.
    const own = {};
    latest = own;
    draw(loadingState('Loading document…'));
    dialog.open();
    try {
      const { document: work, chunks } = await loadDocument(slug);
      if (latest !== own) return;
      const { title, author, year_or_date } = work;
      const source = dotted(title, author, year_or_date);
      draw(
        html`<div data-source=${source}>${chunks.map(chunkView)}</div>`,
        title,
        dotted(author, year_or_date, work.work_type),
      );
      // Looked up after the drawing, which creates the elements with these ids. If there is no
      // such section, nothing scrolls and the document stays open.
      const wanted = section === 0 ? null : document.getElementById(`chunk-${section}`);
      wanted?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
    } catch (error) {
      // An overtaken call keeps its failure to itself, or it would cover the newer document. The
      // retry asks for the same section again.
      if (latest === own)
        draw(failedState(phrase`Failed to open. ${messageOf(error)}`, { retry: () => open(slug, section) }));
    }
  }

  return { open, close: dialog.close };
}

/**
 * The id must keep the form that open() looks for: ordinal 12 gives "chunk-12". Without the
 * cleanup script the text is shown as it came.
 */
function chunkView({ ordinal, content }: { ordinal: number; content: string }) {
  return html`<section class="lib-chunk" id="chunk-${ordinal}" data-section="§${ordinal}">
    <small>§${ordinal}</small>
    <p class="hub-typed">${window.QVTextCleanup?.clean(content) ?? content}</p>
  </section>`;
}
