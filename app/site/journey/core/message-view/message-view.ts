/*
 * Draws the searchable, filterable list of messages into a given element and joins it to quick
 * capture, the compose dialog and the reading dialog. The chosen filter and the typed query are
 * the only state held here; `narrow` replaces them, rewinds the growing list and draws again.
 * Every drawing asks `window.MessageBank` anew, so a change of the store shows once
 * `renderMessages` is called, which refreshes the open dialog as well. A tag clicked in that
 * dialog comes back as a filter.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { growingList } from '../../../lib/ui/growing-list';
import { noneYet } from '../../../lib/ui/none-yet';
import { hintAbove } from '../../../lib/ui/states';
import { tabKeys } from '../../../lib/ui/tabs';
import { createMeaning } from '../../../topics/core/own-work';
import { hintFor } from '../message-lists';
import { CATEGORIES } from '../messages';
import { drawList, searchField } from '../views/parts';
import { mbCard } from './card';
import { openMbCompose } from './compose';
import { categoryLabel, listOptions, tagFilter, tagOf } from './filters';
import { createMessageDialog } from './open-message';
import type { MessageViewOptions } from './options';
import { createQuickCapture } from './quick-capture';

export interface MessageView {
  /** Draws the view. To be called after every change of the store, for as long as it is in sight. */
  renderMessages(): void;
  /**
   * Goes straight to the dialog, so the message need not be among the cards in sight.
   */
  openMbView(id: string): void;
}

const FILTERS: [value: string, label: string][] = [
  ['all', 'All'],
  ['pinned', '⊛ Pinned'],
  ['starred', '◈ Starred'],
  ...CATEGORIES.map((category): [string, string] => [category, categoryLabel(category)]),
  ['archived', '⊘ Archived'],
];

const CARDS_AT_ONCE = 30;

/** The message bank as people use it: quick capture, search, filters, cards, and the dialogs behind them. */
export function createMessageView(box: HTMLElement, options: MessageViewOptions): MessageView {
  let wanted = { filter: 'all', query: '' };
  // A tag empties the query too, since a query that stays would hide the tag's hint.
  const dialog = createMessageDialog(options, (tag) => narrow({ filter: tagFilter(tag), query: '' }));
  // Made once and put into each drawing as the same element, so its field keeps what is being
  // typed.
  const quickCapture = createQuickCapture(options, dialog.open);
  const meaningOf = createMeaning(`#${box.id} input[type="search"]`, renderMessages);
  const growing = growingList(CARDS_AT_ONCE, box.closest('.hub-content'), renderMessages);

  function narrow(change: Partial<typeof wanted>): void {
    wanted = { ...wanted, ...change };
    // Comes before the drawing, because `list` asks `growing` which cards to show.
    growing.rewind();
    renderMessages();
  }

  function renderMessages(): void {
    drawList(view(), box);
    dialog.refresh();
    // Needs the finished drawing; without cards there is no such list and this passes null.
    growing.followEnd(box.querySelector('.mb-list'));
  }

  function view() {
    const tag = wanted.query.trim() ? undefined : tagOf(wanted.filter);
    return html`${quickCapture}
      <div class="hub-actions">
        <button type="button" @click=${() => openMbCompose({ onSaved: dialog.open })}>${phrase(options.composeLabel)}</button>
        ${searchField(
          'Search messages…',
          'Search messages',
          wanted.query,
          (query) => narrow({ query }),
          (text) => window.MessageBank?.search(text),
        )}
      </div>
      ${filterChips()} ${tag ? html`<p class="hub-hint">Tagged “${tag}”</p>` : nothing} ${list()}`;
  }

  function filterChips() {
    const { filtersAreTabs: areTabs } = options;
    // One chip always takes the Tab key, also where none is chosen.
    const stop = tagOf(wanted.filter) === undefined ? wanted.filter : 'all';
    // As tabs, the chips but one leave the Tab order: with "pinned" chosen that one is "pinned",
    // with a tag chosen it is "all", though no chip is active then.
    const chip = ([filter, label]: [string, string]) => {
      const isChosen = filter === wanted.filter;
      return html`<button type="button" class="hub-chip ${isChosen ? 'active' : ''}" data-mb-filter=${filter}
        role=${areTabs ? 'tab' : nothing} tabindex=${areTabs && filter !== stop ? -1 : nothing}
        aria-selected=${areTabs ? isChosen : nothing} aria-pressed=${areTabs ? nothing : isChosen}
        @click=${() => narrow({ filter })}>${phrase(label)}</button>`;
    };
    return html`<div class="mb-filters hub-chips" role=${areTabs ? 'tablist' : 'group'} aria-label="Filter messages"
      @keydown=${tabKeys}>${FILTERS.map(chip)}</div>`;
  }

  function list() {
    const query = wanted.query.trim();
    // Undefined only where there is no store, which is told apart from an empty result below.
    const messages = window.MessageBank?.search(query, listOptions(wanted.filter, query !== ''), meaningOf);
    if (!messages) return options.withoutStore;
    if (messages.length === 0) {
      if (!query && wanted.filter === 'all') return options.empty();
      return noneYet(query ? 'Try a different search.' : 'Try another filter.', {
        title: 'No messages match',
      });
    }
    // Keyed by id, so a card keeps its element when the order changes.
    const cards = repeat(
      growing.begin(messages),
      ({ id }) => id,
      (message) => mbCard(message, dialog.open, options.cardHint),
    );
    // Judged by everything found, not just by the cards drawn so far.
    const hint = hintFor(messages, query, meaningOf);
    return html`${hintAbove(hint)}
      <ul class="mb-list hub-cards" @click=${ignoreSecondClick}>${cards}</ul>`;
  }

  return { renderMessages, openMbView: dialog.open };
}
