/*
 * Opens an EPUB in the page and connects it to the reader's progress, zoom and navigation. The
 * file's address comes first, then the reader script if it isn't loaded yet, then the book itself;
 * showBook draws the controls around the book's element and starts it. Every wait is followed by a
 * check of the opening's signal, since the user may have moved on. Failures to open end in a
 * message that can still offer the download.
 */
import { messageOf } from '../../../lib/basics/errors';
import { loadScript } from '../../../lib/page/load-script';
import { html, render } from '../../../lib/page/page';
import type { BookChapter, BookView } from '../../../shared/epub-reader';
import { addressOr, showBlock, showContent, showUnavailable } from '../content';
import type { Opening, Place } from '../opening';
import { offerResume, type ProgressKeeper } from '../progress';

/** Levels of the table of contents that are listed. */
const DEEPEST = 3;

export async function showEpub(opening: Opening, progress: ProgressKeeper): Promise<void> {
  const { signal } = opening;
  showBlock(opening, { message: 'Loading reader...' });
  const url = await addressOr(opening, 'this title', () => void showEpub(opening, progress));
  if (!url) return;
  if (!window.EpubReader) await loadScript('/shared/epub-reader.js');
  if (signal.aborted) return;
  if (!window.EpubReader) {
    const message =
      'The EPUB reader could not be loaded in this browser. You can download the file or open it externally.';
    return showUnavailable(opening, message);
  }
  try {
    const view = await window.EpubReader.open(url, signal);
    // The view is not yet in opening.viewer here, so nothing else could close it.
    if (signal.aborted) return view.close();
    await showBook(opening, progress, view);
  } catch (error) {
    // An abandoned opening may well fail because of the abort itself, which is no news for the
    // user.
    if (signal.aborted) return;
    const reason = messageOf(error, '');
    showUnavailable(opening, `This EPUB could not be opened${reason ? `: ${reason}` : '.'}`);
  }
}

async function showBook(opening: Opening, progress: ProgressKeeper, view: BookView): Promise<void> {
  // Kept in this closure and not in the opening: toggling the contents redraws only this box.
  let isListed = false;
  const toggle = (shown = !isListed) => {
    isListed = shown;
    draw();
  };
  const go = (href: string) => {
    void view.goTo(href);
    // Choosing a chapter also folds the list away, so the page it leads to can be seen.
    toggle(false);
  };
  // Starts empty, because draw needs the box. Later draws go into the same box, around the same
  // book element.
  const box = showContent(opening, html``);
  const draw = () => render(bookView(view, isListed, toggle, go), box);
  draw();
  // Set before start is awaited, so the book can be turned, zoomed and closed while it is still
  // starting.
  opening.viewer = {
    turn: (by) => void view.turn(by),
    goTo: ({ locator }: Place) => locator && void view.goTo(locator),
    zoom: view.enlarge,
    destroy: view.close,
  };
  await view.start(({ cfi, fraction, isMove }) => {
    if (opening.signal.aborted) return;
    // Only a move of the reader is reported as progress; a position the book takes by itself is
    // merely shown.
    const tell = isMove ? progress.report : progress.show;
    // A fraction of 0.25 becomes 25 percent. An unknown fraction stays undefined, where
    // multiplying it would give NaN.
    tell(cfi ?? null, fraction === undefined ? undefined : fraction * 100);
  });
  if (!opening.signal.aborted) offerResume(opening);
}

function bookView(
  view: BookView,
  isListed: boolean,
  toggle: (shown?: boolean) => void,
  go: (href: string) => void,
) {
  return html`<div class="jxlr-epub">
    <div class="hub-actions">
      <button type="button" id="jxlrEpubPrev" title="Previous page" @click=${() => view.turn(-1)}>Prev</button>
      <button type="button" id="jxlrEpubToc" aria-expanded=${isListed} aria-controls="jxlrEpubTocPanel"
        @click=${() => toggle()}>Contents</button>
      <button type="button" id="jxlrEpubNext" title="Next page" @click=${() => view.turn(1)}>Next</button>
    </div>
    <div id="jxlrEpubTocPanel" ?hidden=${!isListed}>${chapters(view.contents, go)}</div>
    <div id="jxlrEpubView">${view.element}</div>
  </div>`;
}

/**
 * Levels count from 0 and DEEPEST itself is still listed, so four levels show, indented by 10, 24,
 * 38 and 52 pixels. Anything nested deeper is left out.
 */
function chapters(list: BookChapter[], go: (href: string) => void, level = 0): unknown[] {
  if (level > DEEPEST) return [];
  return list.map(
    ({ label, href, subitems }) => html`<button type="button" class="jxlr-epub-toc-item hub-btn-text"
        style="padding-left: ${10 + 14 * level}px" @click=${() => href && go(href)}>${label || href || 'Section'}</button>
      ${chapters(subitems ?? [], go, level + 1)}`,
  );
}
