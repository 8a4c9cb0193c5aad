import { html, nothing } from '../../lib/page/page';
import { shortened } from '../core/shortened';
import { goToAnnotation, resolveAnnotation } from './annotations';
import type { Annotation, Viewing } from './viewing';

export interface ViewerActions {
  close(): void;
  save(comment: string): void;
  cancel(): void;
}

export function viewerView(viewing: Viewing, actions: ViewerActions) {
  const { config, isPdf, isBare } = viewing;
  return html`<header class="dv-topbar">
      <h1 class="dv-topbar-title">${config.fileName || 'Document'}</h1>
      ${isBare ? nothing : html`<span class="dv-topbar-badge hub-badge">${isPdf ? 'PDF' : 'Word Document'}</span>`}
      <button type="button" class="dv-topbar-close" id="dvClose" aria-label="Close document viewer" autofocus
        @click=${actions.close}>Close</button>
    </header>
    <div class="dv-body">
      <main class="dv-doc-area" id="dvDocArea" tabindex="0"></main>
      ${isBare ? nothing : sidebar(viewing)}
    </div>
    ${editor(viewing, actions)}`;
}

function sidebar(viewing: Viewing) {
  const { annotations } = viewing;
  return html`<aside class="dv-sidebar" id="dvSidebar" aria-label="Annotations">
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
  if (!isLoaded) return 'No annotations yet.';
  return config.readOnly ? 'No annotations on this document.' : 'Select text to add a note.';
}

function item(viewing: Viewing, annotation: Annotation, number: number) {
  const { id, page_number, anchor_text, comment, resolved } = annotation;
  const { config, active, resolving } = viewing;
  const isAsked = resolving.has(id);
  return html`<li class="dv-sidebar-item ${resolved ? 'resolved' : ''} ${active === id ? 'active' : ''}" data-annot-id=${id}
    aria-label="Annotation ${number}">
    <button type="button" class="dv-sidebar-open" @click=${() => goToAnnotation(viewing, id)}>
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

function editor({ passage, element }: Viewing, { save, cancel }: ViewerActions) {
  if (!passage) return nothing;
  const submit = () => save(element.querySelector<HTMLTextAreaElement>('#dvAnnotText')?.value.trim() ?? '');
  return html`<div class="dv-select-popover" id="dvSelectPopover" role="dialog" aria-label="Add a note"
    style="--left: ${passage.left}px; --top: ${passage.top}px">
    <p class="dv-select-popover-label">Add a note</p>
    <p class="dv-select-popover-quote hub-quote">${shortened(passage.words, 60)}</p>
    <textarea id="dvAnnotText" class="jx-textarea" rows="3" placeholder="Your comment on this passage..."
      aria-label="Annotation comment"></textarea>
    <div class="hub-actions">
      <button type="button" class="dv-popover-btn hub-btn-small" id="dvAnnotCancel" ?disabled=${passage.isSaving} @click=${cancel}>Cancel</button>
      <button type="button" class="dv-popover-btn primary hub-btn-small hub-btn-primary" id="dvAnnotSave" ?disabled=${passage.isSaving}
        @click=${submit}>${passage.isSaving ? 'Saving...' : 'Save Note'}</button>
    </div>
    <p class="dv-popover-msg hub-field-error" id="dvAnnotMsg" role="alert">${passage.message}</p>
  </div>`;
}
