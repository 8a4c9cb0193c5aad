/*
 * Builds the sample page's template from a filter and two callbacks, and keeps no state of its
 * own. `pageView` joins the parts: toolbar and shelf follow the filter, while the figures,
 * highlights and words are the same under any filter. Typing, choosing a chip or pressing “Show
 * all” calls `narrow` with just the fields that change. The page then looks different only once
 * the caller has run `pageView` again with the new filter.
 */
import { relativeTime } from '../../lib/basics/dates';
import { linkOf } from '../../lib/links/resource';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { filterChips } from '../../lib/ui/choices';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { emptyState } from '../../lib/ui/states';
import { highlights, type Kind, type Study, studies, words } from './studies';

/**
 * An undefined `kind` lets every kind through, and an empty `search` every title. A study must
 * meet both conditions to be shown.
 */
export interface Filter {
  search: string;
  kind: Kind | undefined;
}

interface Actions {
  narrow(change: Partial<Filter>): void;
  print(): void;
}

/**
 * Each pair holds a filter value and its label. The `undefined` of “All” is passed on as a field
 * of the change, so that it overwrites the kind chosen before; a change without that field would
 * leave the old kind standing.
 */
const KINDS = [
  [undefined, 'All'],
  ['Sermon', 'Sermon'],
  ['Study', 'Study'],
  ['Lesson', 'Lesson'],
] as const;
/**
 * Names of CSS custom properties, which `card` puts inside `var()`. The `Record` type makes the
 * compiler ask for a tone when a kind is added.
 */
const TONES: Record<Kind, string> = { Sermon: '--cat-2', Study: '--cat-1', Lesson: '--cat-3' };

export function pageView(filter: Filter, actions: Actions) {
  return html`<header class="hub-page-head">
      <hgroup>
        <h1>My studies</h1>
        <p>What you are preparing, and what you have gathered for it.</p>
      </hgroup>
      <div class="hub-actions">
        <button type="button" @click=${actions.print}>${icon(icons.printer)} Print</button>
        <a class="hub-btn-primary" href="/read/">Continue reading</a>
      </div>
    </header>
    <section class="hub-stack" aria-label="Studies">
      ${toolbar(filter, actions)} ${shelf(filter, actions)}
    </section>
    <section class="hub-stats" aria-label="This month">
      <div><strong class="hub-accent">12</strong> <small>day streak</small></div>
      <div><strong>41</strong> <small>chapters read</small></div>
      <div><strong>${highlights.length}</strong> <small>highlights</small></div>
      <div><strong>${words.length}</strong> <small>words studied</small></div>
    </section>
    <section class="sample-columns">${highlightList()} ${wordTable()}</section>`;
}

/**
 * The field's value is bound to the filter, so “Show all” empties the box as well as the filter
 * behind it.
 */
function toolbar({ search, kind }: Filter, { narrow }: Actions) {
  return html`<div class="hub-actions">
    <input
      type="search"
      placeholder="Search your studies…"
      aria-label="Search your studies"
      .value=${search}
      @input=${(event: Event) => narrow({ search: fieldValue(event) })}
    >
    ${filterChips('Kind', KINDS, kind, (choice) => narrow({ kind: choice }))}
  </div>`;
}

function shelf({ search, kind }: Filter, { narrow }: Actions) {
  // Both sides are compared in lower case: “ RUTH ” becomes “ruth” and finds “Ruth: kindness in
  // the days of the judges”. Only titles are searched, so the tag “abiding” finds nothing.
  const wanted = search.trim().toLowerCase();
  const shown = studies.filter(
    (study) => (!kind || study.kind === kind) && study.title.toLowerCase().includes(wanted),
  );
  if (shown.length > 0) return html`<ul class="hub-cards">${shown.map(card)}</ul>`;
  return emptyState('No study matches your search.', {
    mark: icon(icons.search),
    title: 'Nothing found',
    actions: html`<button type="button" @click=${() => narrow({ search: '', kind: undefined })}>Show all</button>`,
  });
}

/**
 * The passage serves twice, as words to read and as the `ref` of the card's link. The badge needs
 * `done` to equal `sections`: Ruth, with 4 of 4, is ready, and the vine, with 3 of 5, isn't.
 */
function card({ title, kind, passage, summary, tags, done, sections, updatedAt }: Study) {
  return html`<li class="hub-card">
    <p class="hub-eyebrow" style="--tone: var(${TONES[kind]})">${kind} · ${passage}</p>
    <h2 class="hub-title"><a class="hub-card-link" href=${linkOf({ type: 'verse', ref: passage })}>${title}</a></h2>
    <p class="hub-hint hub-excerpt">${summary}</p>
    <footer>
      <div class="hub-row">
        <div class="hub-row-main hub-chips">
          ${done === sections ? html`<span class="hub-badge hub-ok">✓ Ready</span>` : nothing}
          ${tags.map((tag) => html`<span class="hub-chip">${tag}</span>`)}
        </div>
        <time>${relativeTime(updatedAt)}</time>
      </div>
      <progress value=${done} max=${sections} aria-label="Sections written"></progress>
    </footer>
  </li>`;
}

function highlightList() {
  const rows = highlights.map(
    ({ ref, colour, text, at }) => html`<li class="hub-row">
      <div class="hub-row-main hub-edge" data-highlight=${colour}>
        <p class="hub-quote">${text}</p>
        <small>${ref}</small>
      </div>
      <time>${relativeTime(at)}</time>
    </li>`,
  );
  return html`<div>
    <header class="hub-head">
      <h2>Recent highlights</h2>
      <a class="hub-btn-text hub-accent" href="/read/">Open the reader →</a>
    </header>
    <ul class="hub-list">${rows}</ul>
  </div>`;
}

function wordTable() {
  // `lang` and `<bdi>` keep a Hebrew word's right-to-left order from disturbing what stands around
  // it. The number is both the link's words and its `id`.
  const rows = words.map(
    ({ word, lang, gloss, number, times }) => html`<tr>
      <td class="hub-quote"><bdi lang=${lang}>${word}</bdi></td>
      <td>${gloss}</td>
      <td><a href=${linkOf({ type: 'strongs', id: number })}>${number}</a></td>
      <td class="number">${times}</td>
    </tr>`,
  );
  return html`<div>
    <header class="hub-head"><h2>Words</h2></header>
    <div class="hub-table">
      <table>
        <thead><tr><th>Word</th><th>Rendered</th><th>Number</th><th class="number">Times</th></tr></thead>
        <tbody>${rows}</tbody>
      </table>
    </div>
  </div>`;
}
