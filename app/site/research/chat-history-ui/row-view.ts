/*
 * Draws one entry of the library's list as a lit-html template: checkbox, title, snippet, line of
 * badges and tags, pin button and menu button. It keeps no state of its own. Each drawing reads
 * the selection and the active ids from the drawer, and a click goes back through the drawer's
 * `change` and `toggleMenu` or to an action on the record. The search tokens only decide which
 * words are marked.
 */
import { live } from 'lit-html/directives/live.js';
import { dateWriter, relativeTime } from '../../lib/basics/dates';
import { toggled } from '../../lib/basics/values';
import { foundWords } from '../../lib/bible/marked-text';
import { copyLink } from '../../lib/export/clipboard';
import { html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { MenuRow } from '../../lib/ui/overlays/menu';
import { isReceived } from '../../topics/core/saved-items';
import { giftOf } from '../core/saved';
import { cutAtTokens } from '../core/search';
import type { LibraryEntry, LibraryHit } from '../core/types';
import { kindLabel, modeLabel } from './labels';
import { itemText, MATCH_REASONS, snippetFor } from './listing';
import { deleteRecords, editTags, folderPicker, rename, togglePin } from './organising';
import { copy, exportRecords, linkTo, openInNewTab, shareItem } from './passing-on';
import { activateRecord } from './recall';
import type { Drawer } from './state';

const dateAndTime = dateWriter({ dateStyle: 'medium', timeStyle: 'short' });

export function rowView(drawer: Drawer, hit: LibraryHit, tokens: RegExp[]) {
  const { id, title, pinned } = hit.item;
  const { selectMode, selected } = drawer.view;
  // Left out of the row when it is empty or merely repeats the title.
  const snippet = snippetFor(hit);
  // Nowhere else can it be read whole.
  const gift = hit.item.saved && isReceived(hit.item.saved) && giftOf(hit.item.saved);
  // The parts at odd places are the found words. With a token for "grace", "The grace of God" is
  // cut into "The ", "grace" and " of God", and part 1 is marked. Without tokens the text goes in
  // whole.
  const marked = (text: string) =>
    tokens.length > 0
      ? cutAtTokens(tokens, text).map((part, index) => (index % 2 ? foundWords(part) : part))
      : text;
  const pinLabel = pinned ? 'Unpin' : 'Pin';
  // The view's set is read-only, so a new one takes its place: with a and b selected, toggling b
  // hands over a set of a alone.
  const toggleSelected = () => drawer.change({ selected: new Set(toggled(selected, id)) });
  // The title button has no handler of its own: its click, by mouse or keyboard, bubbles up to the
  // main part of the row and ends here. The checkbox stands outside that part, or one click on it
  // would toggle twice.
  const choose = () => (selectMode ? toggleSelected() : activateRecord(hit, drawer.close));
  // What doesn't apply is false and drops out, so the class gets "selected active", one of the
  // two, or nothing.
  const marks = [selected.has(id) && 'selected', drawer.contents.activeIds.has(id) && 'active'].filter(
    Boolean,
  );

  // The user's click changes the checkbox by itself, so `live` compares with what the page really
  // shows and not with what was last drawn. On the pin button, `detail` counts the clicks in a
  // row: the second of a double click is 2 and is ignored, lest it undo the first, while a key
  // press gives 0 and counts.
  return html`<li class="exp-lib-row ${marks.join(' ')}" data-id=${id}>
    ${
      selectMode
        ? html`<input type="checkbox" aria-label="Select ${title}" .checked=${live(selected.has(id))} @change=${toggleSelected}>`
        : nothing
    }
    <div class="exp-lib-main" @click=${choose}>
      <button type="button" class="exp-lib-title hub-title" aria-label="Open ${title}">${marked(title)}</button>
      ${gift ? html`<div class="hub-gift"><p>${marked(gift)}</p></div>` : nothing}
      ${snippet && snippet !== title ? html`<p class="exp-lib-snippet hub-excerpt">${marked(snippet)}</p>` : nothing}
      ${metaLine(drawer, hit)}
    </div>
    <button type="button" class="exp-lib-pin hub-icon-btn hub-btn-small" aria-pressed=${pinned} aria-label=${pinLabel}
      title=${pinLabel} @click=${({ detail }: MouseEvent) => detail < 2 && togglePin(hit.item)}>${icon(icons.pin)}</button>
    <button type="button" class="hub-icon-btn hub-btn-small" aria-haspopup="menu" aria-expanded="false"
      aria-label="More actions for ${title}"
      @click=${({ currentTarget }: Event) => drawer.toggleMenu(currentTarget as Element, rowMenu(drawer, hit))}
      >${icon(icons.more)}</button>
  </li>`;
}

/**
 * Only the first match is named. For a hit without matches it is undefined, and the badge is left
 * out.
 */
function metaLine(drawer: Drawer, { item, matches: [match] }: LibraryHit) {
  const { badge, name, drawing } = modeLabel(item.mode);
  const tagChip = (tag: string) => {
    const showTag = (event: Event) => {
      // The chip lies inside the part of the row that opens or selects the record, which this
      // click must not reach.
      event.stopPropagation();
      drawer.change({ rail: { type: 'tag', id: tag } });
    };
    return html`<button type="button" class="exp-lib-tag hub-btn-text" @click=${showTag}>${asWritten(`#${tag}`)}</button>`;
  };
  return html`<div class="exp-lib-meta">
    <span class="exp-lib-mode hub-badge" title=${name}>${icon(drawing)} ${badge}</span>
    <span class="exp-lib-kind">${phrase(kindLabel(item.kind))}</span>
    ${match ? html`<span class="hub-badge hub-warn" title="Match location">${MATCH_REASONS[match.field]}</span>` : nothing}
    ${item.folderName ? html`<span>${icon(icons.folder)} ${item.folderName}</span>` : nothing}
    ${item.tags.map(tagChip)}
    ${item.pinned ? html`<span title="Pinned">Pinned</span>` : nothing}
    ${dateView(item)}
  </div>`;
}

function dateView({ updated }: LibraryEntry) {
  const age = relativeTime(updated, { yesterday: true });
  // An empty age is returned as it is, so no time element is drawn. Otherwise the exact date is in
  // the tooltip.
  return age && html`<time title=${dateAndTime(updated)}>${age}</time>`;
}

/**
 * Called at the click and not while drawing, so the entry for sharing appears if
 * `QvShareWithFriend` is there by then. Actions that work on many records get a list of one.
 */
function rowMenu(drawer: Drawer, hit: LibraryHit): MenuRow[] {
  const { item } = hit;
  return [
    { label: 'Open', run: () => activateRecord(hit, drawer.close) },
    { label: 'Open in new tab', run: () => openInNewTab(item) },
    ...(window.QvShareWithFriend ? [{ label: 'Share with friend', run: () => shareItem(item) }] : []),
    'separator',
    { label: 'Rename', run: () => rename(item) },
    { label: item.pinned ? 'Unpin' : 'Pin', run: () => togglePin(item) },
    { label: 'Move to folder', run: () => folderPicker(drawer, [item.id], 'item') },
    { label: 'Edit tags', run: () => editTags([item]) },
    'separator',
    { label: 'Copy text', run: async () => copy(await itemText(item)) },
    { label: 'Copy link', run: () => copyLink(linkTo(item)) },
    { label: 'Export', run: () => exportRecords([item]) },
    'separator',
    { label: 'Delete', danger: true, run: () => deleteRecords(drawer, [item]) },
  ];
}
