/*
 * Draws the advanced search panel from the shared `advanced` state and writes the user's input
 * back to it. Most handlers go through `change`, which merges new values and redraws; edits within
 * a row alter the row object in place. Rows are told apart by object identity, both in drawing and
 * in removal, so an edit must not replace the object. `runAdvancedSearch` is called without
 * arguments, so the state has to be set before it.
 */
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { LANGUAGE_NAMES, parseStrongsId } from '../../lib/bible/lexicon';
import { elementById, fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { optionsView } from '../../lib/ui/options';
import { redraw } from '../../lib/ui/overlays/layers';
import type { Scope } from '../results/occurrences';
import { advanced } from '../state';
import { FORM_SELECTS, type FormSelect } from './forms';
import { type AdvancedRow, emptyRow, MAX_ROWS, rowsOfList } from './rows';
import { runAdvancedSearch } from './search';

const SCOPES: Record<Scope, string> = { all: 'All', OT: 'OT', NT: 'NT' };

/** Opens the panel with these rows, and with the scope that the page's address names. */
export function rebuildAdvRows(list: string): void {
  // Only the exact names "OT" and "NT" count; a missing or other value gives "all".
  const named = new URLSearchParams(location.search).get('scope');
  const scope = named === 'OT' || named === 'NT' ? named : 'all';
  change({ isOpen: true, rows: rowsOfList(list), scope });
}

/** Finds the verses in which all these numbers stand. */
export function searchTogether(ids: string[]): Promise<void> {
  // The ids are joined with commas because `rowsOfList` reads that form. It keeps the first
  // `MAX_ROWS` ids, so a fourth would be left out.
  change({ isOpen: true, rows: rowsOfList(ids.join()), scope: 'all' });
  return runAdvancedSearch();
}

export function drawAdvSearch(): void {
  redraw(panelView(), elementById('advSearchPanel'));
}

/**
 * Merges into the one imported object instead of replacing it, so other modules that import it see
 * the change.
 */
function change(changes: Partial<typeof advanced>): void {
  Object.assign(advanced, changes);
  drawAdvSearch();
}

function toggleAdvSearch(): void {
  const { isOpen, rows } = advanced;
  // Opening without rows starts with an empty one. Closing keeps the rows, so they are there again
  // at the next opening.
  change({ isOpen: !isOpen, rows: !isOpen && rows.length === 0 ? [emptyRow()] : rows });
}

function addAdvRow(): void {
  change({ rows: [...advanced.rows, emptyRow()] });
  // Relies on `change` having drawn the new row already; otherwise the focus would go to the row
  // before it.
  elementById('advRows').querySelector<HTMLElement>('.adv-row:last-of-type input')?.focus();
}

function advSidChanged(row: AdvancedRow, text: string): void {
  // Plain typing doesn't redraw. Going from a Greek number to a Hebrew one does, through the
  // change of language. Text that can't be read as a number leaves the language alone.
  row.text = text;
  const language = parseStrongsId(text)?.language;
  if (language && language !== row.lang) advLangChanged(row, language);
}

function advLangChanged(row: AdvancedRow, lang: string): void {
  // The forms are dropped because codes differ by language: `P` as part of speech is Pronoun in
  // Greek but Preposition in Hebrew.
  Object.assign(row, { lang, filter: {} });
  drawAdvSearch();
}

function panelView() {
  const { isOpen, scope, rows } = advanced;
  const submit = (event: Event) => {
    event.preventDefault();
    runAdvancedSearch();
  };
  const scopeButton = ([name, label]: [string, string]) => html`<button type="button" data-scope=${name}
    class=${name === scope ? 'active' : ''} aria-pressed=${name === scope}
    @click=${() => change({ scope: name as Scope })}>${phrase(label)}</button>`;
  // Choosing "Any" stores an empty string, which must not count as a chosen form.
  const hasForms = rows.some(({ filter }) => Object.values(filter).some(Boolean));

  // Rows are keyed by their objects, so when the second of three is removed, the third keeps its
  // own elements and merely gets a new number.
  return html`<button type="button" class="st-fold" aria-expanded=${isOpen} aria-controls="advSearchBody" @click=${toggleAdvSearch}>
      <span id="advSearchIcon" class="st-fold-mark" aria-hidden="true">${isOpen ? '▾' : '▸'}</span> Morphological Intersection
    </button>
    <form id="advSearchBody" class="hub-stack ${isOpen ? 'open' : ''}" ?hidden=${!isOpen} @submit=${submit}>
      <div class="segments" role="group" aria-label="Scope of the advanced search">${Object.entries(SCOPES).map(scopeButton)}</div>
      <div id="advRows">${repeat(rows, (row) => row, rowView)}</div>
      <button type="button" class="hub-btn-text" ?hidden=${rows.length >= MAX_ROWS} @click=${addAdvRow}>+ Add another word</button>
      <p class="hub-hint" ?hidden=${!hasForms}>The text carries no grammatical codes, so the chosen forms don't narrow the result.</p>
      <div class="hub-actions">
        <button class="hub-btn-primary">Search</button>
        <button type="button" @click=${() => change({ rows: [], scope: 'all' })}>Clear</button>
      </div>
    </form>`;
}

function rowView(row: AdvancedRow, index: number) {
  // Compares objects, not text, so another row with the same number stays.
  const remove = () => change({ rows: advanced.rows.filter((other) => other !== row) });
  const formSelect = ({ name, label, options }: FormSelect) =>
    selectView(label, phrase`Any ${phrase(label)}`, options, row.filter[name] ?? '', (value) => {
      row.filter[name] = value;
      drawAdvSearch();
    });
  // `live` compares with what stands in the field now, not with the value last drawn, which can
  // lag behind because typing alone doesn't redraw. The first row has no Remove button.
  return html`<div class="adv-row" role="group" aria-label="Word ${index + 1}">
    <span>${index + 1}.</span>
    <div class="adv-number">
      <input type="text" placeholder="Strong's (G2424, H3068)" aria-label="Strong's number" autocomplete="off"
        spellcheck="false" .value=${live(row.text)} @input=${(event: Event) => advSidChanged(row, fieldValue(event))}>
      ${
        index > 0
          ? html`<button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove" @click=${remove}>×</button>`
          : nothing
      }
    </div>
    ${selectView('Language', 'Language', LANGUAGE_NAMES, row.lang, (lang) => advLangChanged(row, lang))}
    ${row.lang ? FORM_SELECTS[row.lang].map(formSelect) : nothing}
  </div>`;
}

function selectView(
  label: string,
  none: string,
  options: Record<string, string>,
  chosen: string,
  choose: (value: string) => void,
) {
  // The first option has an empty value and stands for no choice. For the language this empties
  // `lang`, and the row then shows no form selects.
  return html`<select aria-label=${label} @change=${(event: Event) => choose(fieldValue(event))}>
    ${optionsView([['', `— ${none} —`], ...Object.entries(options)], chosen)}
  </select>`;
}
