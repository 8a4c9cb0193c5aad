/*
 * Draws the planner's library: the search field, the filters, the sort order, the form for a new
 * collection and the cards of the plans found. What the user chooses lives in the planner's state,
 * not here. Handlers pass a choice to planner.update, and the next call of libraryView works out
 * from that state which plans are visible. The smaller views get the plans and collections handed
 * in, so that all of them draw from the same lists.
 */
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { countOf } from '../../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { asWritten, phrase } from '../../../lib/page/translate';
import { filterChips } from '../../../lib/ui/choices';
import { noneYet, onceWhole } from '../../../lib/ui/none-yet';
import { type Option, optionsView } from '../../../lib/ui/options';
import type { PlanCollection, StudyPlan } from '../../core/plans/records';
import { NOWHERE } from '../../core/views/parts';
import { startAPlan } from '../composer/composer';
import { showCollectionDialog } from '../dialogs';
import { type Choices, colorOf, focusOn } from '../parts';
import { NO_FILTER, type Planner } from '../state';
import {
  activeCollection,
  allPlanTags,
  collectionChoices,
  collectionOf,
  plansFound,
  visiblePlans,
} from '../view-model';
import { newCollectionForm, toggleNewCollection } from './new-collection';
import { planCard } from './plan-card';

/**
 * The option for no tag needs a value of its own, while the state says the same with an empty
 * string. onTag translates one way, and the select's chosen value the other.
 */
const ALL_TAGS = '__all';
const STATUSES: Choices<string> = [
  ['all', 'All'],
  ['progress', 'In progress'],
  ['completed', 'Completed'],
  ['starred', 'Starred'],
];
/**
 * The first of each pair goes into state.sort, and the second is what the user reads.
 */
const ORDERS: Choices<string> = [
  ['recent', 'Recent'],
  ['name', 'Name'],
  ['progress', 'Progress'],
  ['duration', 'Duration'],
];

/**
 * The live directive compares with what the field holds now, not with what was drawn last. Without
 * it, text the user has typed could stay in the field after the query has been cleared.
 */
function searchAndStatus({ state, update }: Planner, all: StudyPlan[]) {
  return html`<div class="hub-actions">
    <div class="pl-search">
      <span aria-hidden="true">⌕</span>
      <input type="search" id="plSearch" placeholder="Search plans, themes, and sessions…" aria-label="Search plans"
        .value=${live(state.query)} @focus=${() => plansFound(all, NOWHERE)}
        @input=${(event: Event) => update({ query: fieldValue(event) })}>
    </div>
    ${filterChips('Filter by status', STATUSES, state.status, (status) => update({ status }))}
  </div>`;
}

function filterLists({ state, update }: Planner, all: StudyPlan[], collections: PlanCollection[]) {
  // Without an active collection the dot is hollow, and colorOf falls back to its default colour.
  const active = activeCollection(state, collections);
  const tags: Option[] = [
    [ALL_TAGS, 'All tags'],
    ...allPlanTags(all).map((tag) => [tag, asWritten(tag)] as const),
  ];
  const onTag = (event: Event) => update({ tag: fieldValue(event) === ALL_TAGS ? '' : fieldValue(event) });
  return html`<div class="pl-lists">
    <label class="hub-field">
      <span><span class="hub-dot ${active ? '' : 'is-hollow'}" data-pl-color=${colorOf(active)}></span> Collection</span>
      <select id="plCollectionFilter" aria-label="Filter by collection"
        @change=${(event: Event) => update({ collectionId: fieldValue(event) })}>
        ${optionsView(collectionChoices(all, collections), state.collectionId)}
      </select>
    </label>
    <label class="hub-field">Sort
      <select aria-label="Sort plans" @change=${(event: Event) => update({ sort: fieldValue(event) })}>
        ${optionsView(ORDERS, state.sort)}
      </select>
    </label>
    <label class="hub-field">Tag
      <select aria-label="Filter by tag" @change=${onTag}>${optionsView(tags, state.tag || ALL_TAGS)}</select>
    </label>
  </div>`;
}

function noPlans(planner: Planner) {
  return noneYet('Describe what you want to study in the studio and build your first plan.', {
    mark: '⊞',
    title: 'No study plans yet',
    actions: html`<button type="button" class="hub-btn-primary" @click=${() => startAPlan(planner)}>Start a plan</button>`,
  });
}

/**
 * For a library that has plans of which the present filters let none through.
 */
function noneInView({ update }: Planner) {
  function clearAllFilters(): void {
    update(NO_FILTER);
    // Clearing the filters brings the cards back and removes the button that was clicked, so the
    // focus has to move to something that stays.
    focusOn('plSearch');
  }
  return noneYet('Try a different search, collection, status, or tag.', {
    mark: '⊞',
    title: 'No plans in this view',
    actions: html`<button type="button" @click=${clearAllFilters}>Clear filters</button>`,
  });
}

function cardsView(planner: Planner, visible: StudyPlan[], collections: PlanCollection[]) {
  const card = (plan: StudyPlan) =>
    planCard(plan, collectionOf(plan, collections), () => planner.openPlan(plan.id));
  // Keyed by id, a card's element moves along with its plan when the order changes, and does not
  // get filled with another plan.
  return html`<div class="pl-cards hub-cards">${repeat(visible, ({ id }) => id, card)}</div>`;
}

/**
 * Takes the unfiltered list, because the counts, the tags on offer and the choice between the two
 * empty views depend on it.
 */
export function libraryView(planner: Planner, all: StudyPlan[]) {
  const { state } = planner;
  const collections = planner.plans.collections();
  const active = activeCollection(state, collections);
  const visible = visiblePlans(all, state, planner.meaningOf);
  // With one of three plans visible this reads "1 of 3 plans". When the filters hide nothing it is
  // just "3 plans".
  const count =
    visible.length === all.length
      ? phrase(countOf(all.length, 'plan'))
      : phrase`${visible.length} of ${all.length} plans`;
  // Only the function is chosen here. It is called at the end, if there is no card to draw.
  const empty = all.length === 0 ? noPlans : noneInView;
  return html`<div class="pl-library-head">
      <div>
        <p class="hub-eyebrow">Library</p>
        <h3 class="hub-title" id="plLibraryTitle" tabindex="-1">Your study plans</h3>
      </div>
      <p class="hub-hint" id="plCount" role="status">${onceWhole(() => count)}</p>
    </div>
    ${searchAndStatus(planner, all)}
    ${filterLists(planner, all, collections)}
    <div class="hub-actions">
      <button type="button" class="hub-btn-small" id="plNewCollection" aria-expanded=${state.newCollectionOpen}
        @click=${() => toggleNewCollection(planner)}>+ New collection</button>
      ${
        active
          ? html`<button type="button" class="hub-btn-small"
              @click=${() => showCollectionDialog(planner, active)}>Edit collection</button>`
          : nothing
      }
    </div>
    ${newCollectionForm(planner)}
    ${visible.length > 0 ? cardsView(planner, visible, collections) : empty(planner)}`;
}
