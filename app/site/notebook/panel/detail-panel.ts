/*
 * Draws the panel beside a note, with its tabs for AI, cross-references and history. What is open
 * is kept in page.state: showDetailPanel sets the tab, forgets the viewed version and asks for a
 * repaint, and drawDetailPanel fills the page's elements from that state. The listeners for
 * closing from outside and by Escape are added once by watchDetailPanel. Choosing a version also
 * goes through the state, so a repaint shows the same choice again.
 */
import { guard } from 'lit-html/directives/guard.js';
import { keyed } from 'lit-html/directives/keyed.js';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { onSpareEscape } from '../../lib/ui/overlays/layers';
import { leaveFocus } from '../../lib/ui/stay-in-text';
import { type Tab, tabList } from '../../lib/ui/tabs';
import { versionsOf } from '../core/history';
import type { NotebookNote, NoteSnapshot } from '../core/types';
import { crossRefsView } from '../core/views/cards';
import { diffView, restoreVersion, versionsView } from '../core/views/history';
import type { DetailTab, NotebookPage } from '../shell/state';
import { isNeeded, renderAIPanel } from './assistant-tab';

const TABS: Tab<DetailTab>[] = [
  { name: 'ai', label: 'AI' },
  { name: 'xrefs', label: 'Cross-Refs' },
  { name: 'history', label: 'History' },
];

/** Opens the panel on a tab; without one it closes. */
export function showDetailPanel(page: NotebookPage, tab: DetailTab | undefined): void {
  page.state.detailPanel = tab;
  // With nothing viewed, the next draw takes the note up afresh, at the first version that
  // versionsOf gives. A version chosen earlier therefore doesn't outlast a change of tab.
  page.state.viewed = undefined;
  page.repaint();
}

export function watchDetailPanel(page: NotebookPage): void {
  // With no tab open this does nothing, so an ordinary click in the sidebar causes no repaint
  // here.
  const closeFromOutside = () => page.state.detailPanel && showDetailPanel(page, undefined);
  for (const id of ['nb-sidebar', 'nb-detail-backdrop'])
    elementById(id).addEventListener('click', closeFromOutside);
  elementById('nb-detail-panel').addEventListener('mousedown', leaveFocus);
  onSpareEscape(({ target }) => {
    if (elementById('nb-detail-panel').contains(target as Node)) closeFromInside(page);
  });
}

/** Closes the panel, and gives the focus back to the button of its tab, unless a click has left it in the text. */
function closeFromInside(page: NotebookPage): void {
  // The button and the focus are looked up before the panel closes: drawing it closed takes away
  // its content, and the focused element with it, and this button is found only while it is marked
  // as pressed.
  const button = document.querySelector<HTMLElement>('.nb-panel-buttons [aria-pressed="true"]');
  const hadFocus = elementById('nb-detail-panel').contains(document.activeElement);
  showDetailPanel(page, undefined);
  if (hadFocus) button?.focus();
}

export function drawDetailPanel(page: NotebookPage, note: NotebookNote | undefined): void {
  const { state } = page;
  const tab = state.detailPanel;
  // The ids are compared, not the objects, so a repaint of the same note keeps the version that
  // was chosen. Only another note, or none, resets it and drops the requests that isNeeded turns
  // down.
  if (state.viewed?.note.id !== note?.id) {
    state.viewed = note && { note, version: versionsOf(note)[0] };
    state.requests = state.requests.filter(isNeeded);
  }
  elementById('nb-main').classList.toggle('has-detail', !!tab);
  elementById('nb-detail-backdrop').hidden = !tab;
  render(tab ? panelView(page, tab) : nothing, elementById('nb-detail-panel'));
}

function panelView(page: NotebookPage, selected: DetailTab) {
  const { viewed } = page.state;
  const onSelect = (tab: DetailTab) => showDetailPanel(page, tab);
  // The result is keyed by the note's id below, so another note gets new elements instead of
  // taking over the old note's fields.
  const content = (note: NotebookNote, version?: NoteSnapshot) => {
    if (selected === 'ai') return renderAIPanel(page, note);
    return selected === 'xrefs' ? renderXrefsPanel(page, note) : historyTab(page, note, version);
  };
  return html`<div class="nb-detail-head">
      ${tabList({ tabs: TABS, selected, onSelect, label: 'About this note' })}
      <button type="button" class="hub-icon-btn hub-btn-small" title="Close panel" aria-label="Close panel"
        @click=${() => closeFromInside(page)}>✕</button>
    </div>
    <div class="nb-detail-body" role="tabpanel">
      ${viewed ? keyed(viewed.note.id, content(viewed.note, viewed.version)) : html`<p class="hub-hint">No note selected.</p>`}
    </div>`;
}

function renderXrefsPanel(page: NotebookPage, note: NotebookNote) {
  return html`<h2 class="hub-eyebrow">Cross-References (${note.crossRefs?.length ?? 0})</h2>
    ${crossRefsView(page, note, { emptyText: 'No cross-references yet.', reasonPlaceholder: 'Reason (optional)…' })}`;
}

function historyTab(page: NotebookPage, note: NotebookNote, chosen: NoteSnapshot | undefined) {
  const heading = html`<h2 class="hub-eyebrow">Version History</h2>`;
  if (!chosen)
    return html`${phrase(heading)}<p class="hub-hint">No history yet — start writing to create snapshots.</p>`;
  function choose(version: NoteSnapshot): void {
    // The note stays the same here, so drawDetailPanel finds an equal id and leaves the chosen
    // version alone.
    page.state.viewed = { note, version };
    page.repaint();
    // This has to follow the repaint, since it measures the comparison as it stands on the page.
    showFirstChange();
  }
  // The comparison is guarded, since it is dear, and the page is drawn at every key.
  return html`${phrase(heading)} ${versionsView(note, chosen, choose)}
    <h3 class="hub-eyebrow">Changes from selected</h3>
    ${guard([note, chosen], () => diffView(chosen, note))}
    <div class="nb-restore" @click=${ignoreSecondClick}>
      <button type="button" data-nb="restore" @click=${() => restoreVersion(page, note.id, chosen)}>↩ Restore</button>
    </div>`;
}

/** Scrolls to the first change, which in a long note would lie out of sight. */
function showFirstChange(): void {
  const pane = document.querySelector('.nb-diff');
  const change = pane?.querySelector('.nb-diff-added, .nb-diff-removed');
  if (!pane || !change) return;
  // The change comes to rest a quarter of the way down the pane, with some text above it. With the
  // change at 500, the pane's top at 100 and a height of 400, it scrolls by 500 - 100 - 100 = 300,
  // which leaves the change 100 below the top.
  pane.scrollTop +=
    change.getBoundingClientRect().top - pane.getBoundingClientRect().top - pane.clientHeight / 4;
}
