import { repeat } from 'lit-html/directives/repeat.js';
import { asSearched, patternOf } from '../../lib/basics/searched';
import { countOf } from '../../lib/basics/wording';
import { elementById, html, nothing } from '../../lib/page/page';
import { noneYet } from '../../lib/ui/none-yet';
import { fmtDate } from '../core/dates';
import type { Study } from '../core/studies';
import { drawList, searchField } from '../core/views/parts';
import { openStudy } from './study-dialog';

let query = '';

export function renderStudies(): void {
  drawList(
    html`<div class="hub-actions">${searchField('Search your studies…', 'Search your studies', query, search)}</div>
      ${grid()}`,
    elementById('jnStudies'),
  );
}

function search(text: string): void {
  query = text;
  renderStudies();
}

function grid() {
  const wanted = patternOf(query.trim());
  const studies = (window.JourneyStudies?.list() ?? []).filter(({ title, description }) =>
    [title, description].some((text) => wanted.test(asSearched(text))),
  );
  if (studies.length > 0) return html`<div class="hub-cards">${repeat(studies, ({ id }) => id, card)}</div>`;
  if (query.trim()) return noneYet('Try a different search.', { title: 'No studies match' });
  return noneYet(
    'Create your first study to organize verses, notes, chats, and sermons around a topic or passage.',
    { title: 'No studies yet' },
  );
}

function card({ id, title, description, items, updated }: Study) {
  return html`<button type="button" class="jn-study hub-card hub-edge hub-accent" aria-label="Open study: ${title}"
    @click=${() => openStudy(id)}>
    <span class="hub-title hub-excerpt">${title}</span>
    ${description ? html`<span class="hub-hint hub-excerpt">${description}</span>` : nothing}
    <small class="jn-study-foot"><span>${countOf(items.length, 'item')}</span> <span>${fmtDate(updated)}</span></small>
  </button>`;
}
