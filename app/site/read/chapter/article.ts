/*
 * Swaps the reading pane between a study article and the chapter. Showing an article hides the
 * pane and draws after a short delay, unless a later drawing has begun by then; going back has the
 * reader draw the chapter again. Both work through reader.state, whose book and chapter stay
 * untouched and label the way back.
 */
import { bookName } from '../../lib/bible/shown-name';
import { html, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { closeRails } from '../../lib/ui/rails';
import { NO_RANGE } from '../core/address';
import { element } from '../elements';
import { reader } from '../page-names';
import { returnToPlace } from './hold-place';
import { startDrawing } from './render';
import { studyArticles } from './study-texts';

const FADE_MS = 90;

/** Shows a study article in place of the chapter. The address keeps the chapter. */
export function showArticle(id: string): void {
  const article = studyArticles().find((other) => other.id === id);
  if (!article) return;
  reader.state.view = 'article';
  Object.assign(reader.state, NO_RANGE);
  closeRails();
  // The view must be set before this, since startDrawing hides the chapter navigation by it. It
  // also clears the pane's style, so the opacity is set afterwards.
  const isLatest = startDrawing();
  const pane = element('readPane');
  pane.style.cssText = 'opacity: 0';
  setTimeout(() => {
    if (!isLatest()) return;
    render(articleView(article), pane);
    pane.style.cssText = 'transition: opacity 0.2s ease';
    element('readWrap').scrollTop = 0;
    reader.renderStudy();
  }, FADE_MS);
}

function articleView({ t: title, b: body }: { t: string; b: string }) {
  const { bid, c } = reader.state;
  const back = t('reader.study.backTo', '← Back to {book} {chap}', { book: bookName(bid), chap: c });
  return html`<h1 id="chapterTitle" class="ch-title">${title}</h1>
    ${body.split('\n\n').map((paragraph) => html`<p class="article-text">${paragraph}</p>`)}
    <button type="button" class="article-back refchip" @click=${backToRead}>${back}</button>`;
}

export function backToRead(): void {
  reader.state.view = 'read';
  reader.renderRead();
  // Drawing lets go of the held place, so this comes after it. A selected verse is scrolled to
  // instead.
  if (!reader.state.v) returnToPlace();
}
