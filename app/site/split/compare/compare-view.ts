/*
 * Draws a passage in several translations: a head with its name and two buttons, a row of
 * translations to choose from, and the texts below. Nothing is fetched or kept here. The caller
 * passes the whole state and its callbacks, and renders the returned template again after each
 * change.
 */
import { html } from '../../lib/page/page';
import { choiceButtons } from '../../lib/ui/choices';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { type ComparedText, ON_THE_WEBSITE, TRANSLATIONS } from '../../read/core/compare';

export interface Comparison {
  /** Ids of translations, in the order in which the user chose them. */
  versions: string[];
  /** Names the passage. */
  label: string;
  /**
   * In loadCompare, 'failed' stands for a request that threw, 'not served' for an answer of null
   * or undefined, and 'no passage' for a neighbouring pane that gave no place.
   */
  texts: ComparedText[] | 'loading' | 'failed' | 'no passage' | 'not served';
}

interface CompareActions {
  toggleVersion(id: string): void;
  refresh(): void;
  close(): void;
}

/**
 * Gives both the buttons and the headings their short names. A version that isn't listed is headed
 * by its id in capitals.
 */
const COMPARE_VERSIONS = new Map<string, string>(TRANSLATIONS.map(([id, short]) => [id, short]));

export function compareView({ versions, label, texts }: Comparison, actions: CompareActions) {
  return html`<div class="split-compare-head">
      <h2 class="hub-one-line">Compare translations</h2>
      <span class="split-compare-ref">${label}</span>
      <button type="button" class="hub-icon-btn hub-btn-small" title="Refresh" aria-label="Refresh comparison"
        @click=${actions.refresh}>${icon(icons.refresh)}</button>
      <button type="button" class="hub-icon-btn hub-btn-small" title="Close" aria-label="Close comparison"
        @click=${actions.close}>${icon(icons.close)}</button>
    </div>
    <div class="split-compare-pills hub-chips" role="group" aria-label="Translations">
      ${choiceButtons([...COMPARE_VERSIONS], (id) => versions.includes(id), actions.toggleVersion)}
    </div>
    <div class="split-compare-body" tabindex="0">${textsView(texts)}</div>`;
}

function textsView(texts: Comparison['texts']) {
  if (texts === 'loading') return loadingState();
  if (texts === 'failed') return failedState('Could not load translations.');
  if (texts === 'no passage')
    return emptyState('Open the Study Bible in the adjacent pane to compare a passage.');
  if (texts === 'not served')
    return emptyState(ON_THE_WEBSITE, { title: 'No translations available for this passage.' });
  // The four words must be tested before this line, because a string has a length too. An empty
  // list would otherwise leave the body blank.
  if (texts.length === 0) return emptyState('No translations available for this passage.');
  // An empty text counts as missing, so its translation keeps its heading and says so.
  return texts.map(
    ({ version, text }) => html`<div class="split-compare-text">
      <h3 class="hub-eyebrow">${COMPARE_VERSIONS.get(version) ?? version.toUpperCase()}</h3>
      <p class="hub-scripture">${text || html`<em>Unavailable</em>`}</p>
    </div>`,
  );
}
