/*
 * Draws the document viewer from viewing: a title bar, an empty area for the paper, the list of
 * annotations and the editor's popover. Clicking an item leads to its passage, and a read-only
 * reader can mark it as resolved; both paths end in another drawing of this view. Without the
 * renderer only the bar, the area and a message put there from outside remain.
 */
import { html, nothing } from '../../lib/page/page';
import { shortened } from '../core/shortened';
import { goToAnnotation, resolveAnnotation } from './annotations';
import { editorView } from './editor';
import type { Annotation, Viewing } from './viewing';

export function viewerView(viewing: Viewing, close: () => void) {
  const { config, isPdf, isBare } = viewing;
  // The area has no bindings, because the rendered paper and its marks are put there by other code
  // and must outlive each drawing.
  return html`<header class="dv-topbar academy-bar">
      <h1 class="dv-topbar-title hub-title hub-one-line">${config.fileName || 'Document'}</h1>
      ${isBare ? nothing : html`<span class="dv-topbar-badge hub-badge">${isPdf ? 'PDF' : 'Word Document'}</span>`}
      <button type="button" class="dv-topbar-close" id="dvClose" aria-label="Close document viewer" autofocus
        @click=${close}>Close</button>
    </header>
    <div class="dv-body">
      <main class="dv-doc-area" id="dvDocArea" tabindex="0"></main>
      ${isBare ? nothing : sidebar(viewing)}
    </div>
    ${editorView(viewing)}`;
}

function sidebar(viewing: Viewing) {
  // Numbers follow the order of this list. It is read oldest first and new annotations go to the
  // end, so a note keeps its number while the viewer is open.
  const { annotations } = viewing;
  return html`<aside class="dv-sidebar academy-notes" id="dvSidebar" aria-label="Annotations">
    <h2 class="dv-sidebar-head">Notes <span class="dv-sidebar-count" id="dvAnnotCount">${annotations.length}</span></h2>
    <div class="dv-sidebar-list" id="dvSidebarList">
      ${
        annotations.length > 0
          ? html`<ul class="hub-list">${annotations.map((one, index) => item(viewing, one, index + 1))}</ul>`
          : html`<p class="dv-sidebar-empty hub-hint">${emptyText(viewing)}</p>`
      }
    </div>
  </aside>`;
}

function emptyText({ isLoaded, config }: Viewing): string {
  // Until loading has finished, an empty list doesn't prove that there are none, and selecting
  // text has no effect yet. So no hint is given.
  if (!isLoaded) return 'No annotations yet.';
  return config.readOnly ? 'No annotations on this document.' : 'Select text to add a note.';
}

function item(viewing: Viewing, annotation: Annotation, number: number) {
  const { id, page_number, anchor_text, comment, resolved } = annotation;
  const { config, active, resolving } = viewing;
  // Set from the click until the answer arrives; it locks the button and changes its label for
  // this one item.
  const isAsked = resolving.has(id);
  // The active class is what activate looks for when it scrolls the list. Only a read-only viewer
  // gets the resolve button, and it gives way to the chip once the annotation is resolved.
  return html`<li class="dv-sidebar-item academy-note ${resolved ? 'resolved' : ''} ${active === id ? 'active' : ''}" data-annot-id=${id}
    aria-label="Annotation ${number}">
    <button type="button" class="dv-sidebar-open academy-note-open" @click=${() => goToAnnotation(viewing, id)}>
      <span class="dv-sidebar-item-num">Note ${number}${page_number ? ` · Page ${page_number}` : ''}</span>
      <span class="dv-sidebar-item-quote hub-quote">${shortened(anchor_text, 55)}</span>
      <span class="dv-sidebar-item-comment">${comment}</span>
    </button>
    ${resolved ? html`<span class="dv-sidebar-resolved-chip hub-badge hub-ok">Resolved</span>` : nothing}
    ${
      config.readOnly && !resolved
        ? html`<button type="button" class="dv-sidebar-resolve-btn hub-btn-small" data-resolve=${id} ?disabled=${isAsked}
            @click=${() => resolveAnnotation(viewing, annotation)}>${isAsked ? 'Saving...' : 'Mark resolved'}</button>`
        : nothing
    }
  </li>`;
}
