/*
 * Draws the outline of the open document and lets the writer move about in it. The document's
 * layout decides the entries: devotional and teaching parts are plain rows, quick points jump to
 * their card, and sections can be clicked, dragged and dropped. A click on a section makes it
 * active, redraws, scrolls to its block and flashes it. A drop reorders the sections and then
 * takes the same path for the one that moved.
 */
import { classMap } from 'lit-html/directives/class-map.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { countOf } from '../../lib/basics/wording';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeRails } from '../../lib/ui/rails';
import { comeBackToText } from '../../lib/ui/stay-in-text';
import { layoutOf } from '../core/contents';
import { DEVOTIONAL_PARTS, kindLabel } from '../core/kinds';
import { countWords } from '../core/rich-text/plain';
import type { Doc, DocSection } from '../core/types';
import { scrollTo } from '../documents/scrolling';
import { moveSectionOnto } from '../documents/sections';
import { currentDoc, enterSection, redraw, state } from '../documents/state';

const FLASH_MS = 900;

export function refreshOutline(): void {
  render(outlineView(currentDoc()), elementById('outline'));
}

function outlineView(doc: Doc | null) {
  const layout = doc && layoutOf(doc);
  if (layout === 'devotional')
    return Object.values(DEVOTIONAL_PARTS)
      .map((part) => phrase(part))
      .map(fixedEntry);
  if (doc && layout === 'teaching') {
    // The points carry a number of their own beside the row's. With the introduction as row 1, the
    // first point is row 2 and its title begins with "1.".
    const points = doc.teachingOutline.points.map(
      ({ title }, index) => `${index + 1}. ${title || phrase('Teaching Point')}`,
    );
    return [phrase('Introduction'), ...points, phrase('Conclusion'), phrase('Review Questions')].map(
      fixedEntry,
    );
  }
  if (doc && layout === 'quickpoints') {
    if (doc.quickPoints.length === 0) return html`<p class="hub-hint">No points yet</p>`;
    return doc.quickPoints.map(
      ({ id, title }, index) =>
        html`<button type="button" class="hub-row bx-outline-item" @click=${() => goTo(`qp_${id}`)}>
          ${entryParts(index, title || phrase('Untitled point'))}</button>`,
    );
  }
  // Keyed by id, so that an entry's element follows its section when the order changes. Other
  // layouts have returned by now.
  if (doc?.sections.length) return repeat(doc.sections, ({ id }) => id, sectionEntry);
  // Nothing is shown while a document is still opening, so the hint that there are no sections
  // doesn't flash up.
  if (state.isOpening) return nothing;
  return html`<p class="hub-hint">No sections yet.</p><p class="hub-hint">Use a template or add sections.</p>`;
}

function entryParts(index: number, title: unknown, facts?: string) {
  return html`<span class="bx-outline-number">${index + 1}</span>
    <span class="hub-row-main"><span class="bx-outline-title">${title}</span> ${facts ? html`<small>${facts}</small>` : nothing}</span>`;
}

function fixedEntry(title: string, index: number) {
  return html`<div class="hub-row bx-outline-item">${entryParts(index, title)}</div>`;
}

function sectionEntry({ id, kind, title, notes, verses }: DocSection, index: number) {
  const active = id === state.activeSectionId;
  // A section with three verses gets a third fact, "3✈"; one without verses has only its kind and
  // its word count.
  const facts = [
    kindLabel(kind),
    countOf(countWords(notes), 'word'),
    ...(verses.length > 0 ? [`${verses.length}✈`] : []),
  ];
  return html`<button type="button" class="hub-row bx-outline-item ${classMap({ active })}" data-id=${id}
    aria-current=${active} draggable="true" @click=${() => showSection(id)}
    @dragstart=${onDrag} @dragend=${onDrag} @dragover=${onDrag} @dragleave=${onDrag} @drop=${onDrag}>
    ${entryParts(index, title || html`<i>${phrase(kindLabel(kind))}</i>`, facts.map(phrase).join(' · '))}
  </button>`;
}

function showSection(id: string): void {
  enterSection(id);
  // Redrawn before the block is looked up below, so that the flash goes to an element that is in
  // the page now.
  redraw('words');
  goTo(`block_${id}`);
  const block = document.getElementById(`block_${id}`);
  block?.classList.add('flash');
  setTimeout(() => block?.classList.remove('flash'), FLASH_MS);
}

/**
 * Takes any block or card by its element id. Coming back to the text must not scroll by itself,
 * because scrollTo does that right after; a target without an editor passes undefined.
 */
function goTo(elementId: string): void {
  closeRails();
  const text = document.getElementById(elementId)?.querySelector<HTMLElement>('.bx-editor-content');
  comeBackToText(text, { preventScroll: true });
  scrollTo(elementId);
}

/**
 * One handler serves all the drag events of an entry. For dragstart and dragend the entry is the
 * section being dragged, for the others the one beneath the pointer.
 */
function onDrag(event: DragEvent): void {
  const { type, dataTransfer } = event;
  const entry = event.currentTarget as HTMLElement;
  const id = entry.dataset.id ?? '';
  if (type === 'dragstart' && dataTransfer) {
    dataTransfer.setData('text/plain', id);
    dataTransfer.effectAllowed = 'move';
  }
  if (type === 'dragstart' || type === 'dragend') entry.classList.toggle('dragging', type === 'dragstart');
  // Entries allow a move when their drag starts, so a drag that allows copying only comes from
  // elsewhere and isn't marked as droppable.
  const isTarget = dataTransfer?.effectAllowed !== 'copy';
  // Toggled on each event, so leaving, dropping or ending the drag clears the mark without a case
  // of its own.
  entry.classList.toggle('bx-drop-before', type === 'dragover' && isTarget);
  // A browser permits a drop only where dragover was cancelled, and cancelling the drop keeps it
  // from handling the data itself.
  if ((type === 'dragover' && isTarget) || type === 'drop') event.preventDefault();
  if (type !== 'drop') return;
  // Browsers reveal the dragged data only at the drop, so dragover can't look at the id. Text
  // dragged in from elsewhere may arrive here, hence the test for a block below.
  const moved = dataTransfer?.getData('text/plain') ?? '';
  moveSectionOnto(moved, id);
  // The writer goes on in it, wherever it stands now.
  if (document.getElementById(`block_${moved}`)) showSection(moved);
}
