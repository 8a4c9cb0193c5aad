/*
 * Draws the items of both trays, with a form to add references and buttons to place, copy or
 * remove each one. renderTray takes a box and remembers it; refreshTray serves later changes,
 * drawing into that box while it is on the page and otherwise updating just the count on the tab.
 * Verses that came without text are drawn at once and looked up in the background. The results
 * stay in a map shared by all drawings, and each finished lookup refreshes the tray.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneHereYet } from '../../lib/ui/none-yet';
import { confirm } from '../../lib/ui/overlays/questions';
import { isSoonWhole } from '../../lib/ui/prepared';
import { stayInText } from '../../lib/ui/stay-in-text';
import { whileBusy } from '../../lib/ui/while-busy';
import { VERSE_TYPE } from '../../lib/writing/clipboard';
import { addressOf, trayStore } from '../../tray/core/items';
import { takeTypedPassages } from '../../tray/core/typed';
import {
  copyTrayItem,
  type ShownTrayItem,
  type TrayItemTexts,
  trayItemTexts,
} from '../../words/core/tray-item';
import { addAllVerses, addToSection } from './placing';
import { clearAll, legacyTray, removeItem, resolveVerse, type TrayEntry, unifiedItems } from './tray-entries';

/** The texts that entries came without, by reference. A lookup that has failed is repeated only at the user's wish. */
const lookups = new Map<string, { text?: string; hasFailed?: boolean }>();
/**
 * Kept after the tab is left, so being set doesn't mean being visible; refreshTray asks
 * isConnected for that.
 */
let shownIn: HTMLElement | undefined;
/** The item with which another tool has opened the builder. It may have been there long, below many others. */
const sentId = new URLSearchParams(location.search).get('item');
/**
 * Set by the first drawing that contains the sent item, so that later redraws don't scroll the
 * list away from where the user has moved it.
 */
let isSentSeen = false;

/**
 * The entry's own text wins over a looked-up one. The result is '' while a lookup runs, after it
 * has failed, and for other kinds without text.
 */
const textOf = ({ text, ref, kind }: TrayEntry) => text || (kind === 'verse' && lookups.get(ref)?.text) || '';

export function renderTray(box: HTMLElement): void {
  shownIn = box;
  const entries = unifiedItems();
  // Having a record at all, even an empty or failed one, stops another lookup. Without this test a
  // failed verse would loop: lookup, refresh, drawing, lookup again.
  for (const entry of entries)
    if (entry.kind === 'verse' && !entry.text && !lookups.has(entry.ref)) void lookUp(entry);
  render(trayView(entries), box);
  updateTrayBadge(entries.length);
  // Null while the item isn't in the list, which leaves isSentSeen false, so a later drawing tries
  // again.
  const sent = isSentSeen ? null : box.querySelector('.bx-tray-item[aria-current]');
  sent?.scrollIntoView({ block: 'center' });
  isSentSeen ||= sent !== null;
}

/** Draws the tray after a change: the badge always, the list while it is on the page. */
export function refreshTray(): void {
  if (shownIn?.isConnected) renderTray(shownIn);
  else updateTrayBadge(unifiedItems().length);
}

function updateTrayBadge(count: number): void {
  const tab = document.querySelector<HTMLElement>('.bx-tab[data-tab="tray"]');
  // The count is missing at first, so even an initial 0 gets past this test; after that only a
  // changed number is drawn.
  if (!tab || tab.dataset.count === String(count)) return;
  tab.dataset.count = String(count);
  render(count > 0 ? html` <span class="hub-count">${count}</span>` : nothing, tab);
}

async function lookUp(entry: TrayEntry): Promise<void> {
  // Runs before the first wait, so two entries with the same reference share one lookup within a
  // single drawing.
  lookups.set(entry.ref, {});
  const verse = await resolveVerse(entry);
  lookups.set(entry.ref, { text: verse?.txt, hasFailed: !verse });
  refreshTray();
}

function trayView(entries: TrayEntry[]) {
  const hint =
    entries.length > 0
      ? html`Tap <strong>＋ Add</strong> to put it into a section. Items sync across every tool.`
      : noneHereYet(
          trayStore.key,
          html`Nothing collected yet.<br><br>Collect from any tool with the <strong>＋ Builder</strong> button on a verse, a Strong’s entry, or a saved snippet. Or type a reference below to add one directly.`,
        );
  // A function, so that the list and its buttons are built only when there are entries. Rows are
  // keyed by id, which keeps each element with its item when a new one arrives on top.
  const list =
    () => html`<ul id="bxTrayList" class="bx-rail-stack" @click=${ignoreSecondClick}>${repeat(entries, ({ _id }) => _id, row)}</ul>
    ${entries.some(({ kind }) => kind === 'verse') ? html`<button type="button" @click=${whileBusy(addAllVerses)}>＋ Add all verses to section</button>` : nothing}
    <button type="button" class="hub-btn-quiet" @click=${whileBusy(askToClear)}>Clear all</button>`;
  return html`<p class="hub-hint">${hint}</p>
    <form class="bx-tray-add hub-field-row" data-adds @mousedown=${stayInText} @submit=${quickAdd}>
      <input id="bxTrayAdd" data-takes="references only" placeholder="Add: John 3:16, Acts 2:38…" aria-label="Reference to add" autocomplete="off" spellcheck="false">
      <button id="bxTrayAddGo">＋ Add</button>
    </form>
    ${entries.length > 0 ? list() : nothing}`;
}

/**
 * Uses the old tray only where the shared one is absent. It doesn't refresh: rail.ts listens for
 * changes to both trays.
 */
function quickAdd(event: SubmitEvent): void {
  for (const ref of takeTypedPassages(event)) {
    if (window.BuilderTray) window.BuilderTray.pushVerse(ref, 'Builder');
    else legacyTray.push(ref);
  }
}

async function askToClear(): Promise<void> {
  await isSoonWhole();
  // Read before the question, as items may be added while it is open; clearAll hands this list to
  // the shared tray, but empties the old one outright.
  const asked = window.BuilderTray?.items();
  if (!(await confirm({ message: 'Clear all tray items? This affects every tool.', danger: true }))) return;
  clearAll(asked);
  refreshTray();
}

/**
 * Puts back the `id` that unifiedItems renamed, and fills in looked-up text, so that Copy has it
 * too.
 */
const asShown = (entry: TrayEntry): ShownTrayItem => ({ ...entry, id: entry._id, text: textOf(entry) });

function wordsOf(entry: TrayEntry): Pick<TrayItemTexts, 'head' | 'body'> {
  const texts = trayItemTexts(asShown(entry), { namesLanguage: true });
  // Only a verse without a body gets a placeholder: "Loading…" until its lookup is recorded as
  // failed.
  if (entry.kind !== 'verse' || texts.body) return texts;
  return {
    ...texts,
    body: phrase(lookups.get(entry.ref)?.hasFailed ? 'Verse text unavailable' : 'Loading…'),
  };
}

function row(entry: TrayEntry) {
  const { _id, kind, ref, source } = entry;
  const { head, body } = wordsOf(entry);
  const isVerse = kind === 'verse';
  const address = addressOf(entry);
  // The document stays open, and the row is what one drags.
  const name = address ? html`<a href=${address} target="_blank" draggable="false">${head}</a>` : head;
  // An entry with text of its own never counts as failed, even if another with the same reference
  // does. Retry deletes the record, and the refresh after it then starts a new lookup.
  const hasFailed = isVerse && !entry.text && lookups.get(ref)?.hasFailed;
  // For other kinds `nothing` removes the attribute or listener, so only verses can be dragged.
  const ofVerse = (value: unknown) => (isVerse ? value : nothing);
  const button = (label: string, run: () => unknown) =>
    html`<button type="button" class="hub-btn-quiet hub-btn-small" @click=${run}>${label}</button>`;
  const andRefresh = (change: () => unknown) => () => {
    change();
    refreshTray();
  };
  // aria-current marks the sent item, and renderTray finds the row to scroll to by it.
  return html`<li class="hub-card bx-tray-item" aria-current=${_id === sentId || nothing} draggable=${ofVerse('true')} data-drag-ref=${ofVerse(ref)}
    data-drag-text=${ofVerse(textOf(entry))} @dragstart=${ofVerse(startDrag)} @dragend=${endDrag}>
    <div class="bx-tray-head">
      ${ofVerse(html`<span class="bx-tray-handle" title="Drag into editor" aria-hidden="true">⋮⋮</span>`)}
      <strong>${name}</strong> ${source ? html`<span class="hub-badge">${source}</span>` : nothing}
    </div>
    <p class="bx-tray-text hub-excerpt ${hasFailed ? 'failed' : ''}" data-preview-ref=${ofVerse(ref)}>${body}</p>
    <div class="bx-tray-actions">
      ${button('＋ Add to section', () => addToSection(entry))}
      ${
        hasFailed
          ? button(
              'Retry text',
              andRefresh(() => lookups.delete(ref)),
            )
          : nothing
      }
      ${button('Copy', () => copyTrayItem(asShown(entry)))}
      ${button(
        'Remove',
        andRefresh(() => removeItem(entry)),
      )}
    </div>
  </li>`;
}

function startDrag({ currentTarget, dataTransfer }: DragEvent): void {
  const { dataset, classList } = currentTarget as HTMLElement;
  const verse = { ref: dataset.dragRef ?? '', text: dataset.dragText ?? '' };
  classList.add('dragging');
  // Set besides the drag data because browsers let a page read that data only at the drop, not
  // while the drag is still moving.
  window._bxDragVerse = verse;
  if (!dataTransfer) return;
  dataTransfer.effectAllowed = 'copy';
  dataTransfer.setData(VERSE_TYPE, JSON.stringify(verse));
  dataTransfer.setData('text/plain', `${verse.ref} — ${verse.text}`);
}

/**
 * The browser fires this after a cancelled drag as well as a drop, so the shared verse doesn't
 * outlast the drag.
 */
function endDrag({ currentTarget }: DragEvent): void {
  (currentTarget as HTMLElement).classList.remove('dragging');
  window._bxDragVerse = null;
}
