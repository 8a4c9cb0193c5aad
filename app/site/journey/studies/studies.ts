/*
 * Draws the tab of studies: a search field over a grid of cards, each of which opens its study.
 * `renderStudies` fetches the list from the store and has to be called after a change there.
 * Typing only sets `query` and draws again from the list already held.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { countOf } from '../../lib/basics/wording';
import { elementById, html, nothing } from '../../lib/page/page';
import { noneYet } from '../../lib/ui/none-yet';
import { hintAbove } from '../../lib/ui/states';
import { titleOf } from '../../my-library/core/title-and-address';
import { createMeaning } from '../../topics/core/own-work';
import { fmtDate } from '../core/dates';
import type { Study } from '../core/studies';
import { drawList, searchField } from '../core/views/parts';
import { hintFor, studiesFound } from './found';
import { openStudy } from './study-dialog';

let query = '';
/** As they were after the last change: to copy them all would take too long for a key. */
let studies: Study[] = [];
/**
 * `draw` can be handed over above its own declaration because function declarations are hoisted.
 */
const meaningOf = createMeaning('#jnStudies input', draw);

export function renderStudies(): void {
  studies = window.JourneyStudies?.list() ?? [];
  draw();
}

function draw(): void {
  drawList(
    html`<div class="hub-actions">${searchField('Search your studies…', 'Search your studies', query, search, find)}</div>
      ${grid()}`,
    elementById('jnStudies'),
  );
}

function search(text: string): void {
  query = text;
  draw();
}

/**
 * Searches without `meaningOf`, unlike the grid, so by words and passages alone.
 */
const find = (text: string) => studiesFound(studies, text);

/**
 * The hint is worked out from the studies found, so both use the same query and meaning. An empty
 * grid has two reasons: a query that matches nothing, or no studies at all. A query of spaces
 * alone counts as none.
 */
function grid() {
  const found = studiesFound(studies, query, meaningOf);
  const hint = hintFor(found, query, meaningOf);
  if (found.length > 0)
    return html`${hintAbove(hint)}
      <div class="hub-cards">${repeat(found, ({ id }) => id, card)}</div>`;
  if (query.trim()) return noneYet('Try a different search.', { title: 'No studies match' });
  return noneYet(
    'Create your first study to organize verses, notes, chats, and sermons around a topic or passage.',
    { title: 'No studies yet' },
  );
}

/**
 * An untitled study gets the name that `titleOf` gives it, both on the card and in its spoken
 * label.
 */
function card({ id, title, description, items, updated }: Study) {
  const name = titleOf('study', title);
  return html`<button type="button" class="jn-study hub-card hub-edge hub-accent" aria-label="Open study: ${name}"
    @click=${() => openStudy(id)}>
    <span class="hub-title hub-excerpt">${name}</span>
    ${description ? html`<span class="hub-hint hub-excerpt">${description}</span>` : nothing}
    <small class="jn-study-foot"><span>${countOf(items.length, 'item')}</span> <span>${fmtDate(updated)}</span></small>
  </button>`;
}
