/*
 * Turns the state into templates for the documents' pane and passes what the user does to the
 * actions; it keeps no state of its own. Whether state.open is set decides between the two faces
 * of the pane: the lists of lost and shared documents, or the editor. The face not in use is
 * hidden rather than left out, so the field elements handed in as EditorParts keep their place in
 * the page. Actions return nothing to the view: their results arrive with the next drawing.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { asText } from '../../lib/basics/values';
import { dotted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { emptyState } from '../../lib/ui/states';
import { stayInText } from '../../lib/ui/stay-in-text';
import { quotationView } from '../../lib/ui/verses-view';
import { quotationOf } from '../../notebook/core/references/quotations';
import { giftView } from '../../shared/friends/core/gift-view';
import type { CostudyDocMeta, DocRef, OpenDocMeta, Viewer } from '../documents/types';
import type { LostDoc } from './lost';
import { nameOfRef, timeAgo, titleOf } from './wording';

export interface DocsState {
  /**
   * Decides whether "New Doc" is enabled and which hint an empty list shows. Documents in metas
   * are listed either way.
   */
  hasSession: boolean;
  /** The last thing that the documents said of their connection. */
  statusMessage: string;
  /**
   * Also the source of the open document's owner and gift, which editorView looks up here by id.
   */
  metas: CostudyDocMeta[];
  /**
   * While this is set, both lists are hidden and the editor is shown.
   */
  open: OpenDocMeta | undefined;
  /**
   * Those of the open document only; emptied whenever one is opened or closed.
   */
  viewers: Viewer[];
  /** What others have deleted, until the user has kept it or lets it go. */
  lost: LostDoc[];
}

export interface DocsActions {
  create(): void;
  importNote(): void;
  open(id: string): void;
  remove(id: string): void;
  /**
   * Saves the text to the notebook and lets it go if that succeeds, whereas letGo drops it
   * unsaved.
   */
  keepLost(doc: LostDoc): void;
  letGo(doc: LostDoc): void;
  back(): void;
  focus(): void;
  save(): void;
  share(): void;
  putGift(gift: string): void;
  /**
   * Takes the field itself and not its text, so that the action can empty it on success or select
   * what couldn't be read.
   */
  addRef(field: HTMLInputElement): void;
}

/** The editor's fields, which the documents fill and listen to themselves. */
export interface EditorParts {
  title: HTMLInputElement;
  /** Holds the body's field, unless that is in the focus overlay. */
  bodyPlace: HTMLElement;
}

const SESSION_EMPTY = 'Start or join a Co-Study session to collaborate on documents.';

export function docsView(state: DocsState, parts: EditorParts, actions: DocsActions) {
  const { hasSession, metas, open, lost } = state;
  // Shown only if no document is open and metas is empty. Lost documents don't count: with two of
  // them and no metas, their list and this hint appear together.
  const empty = hasSession ? 'No documents yet. Create one to start collaborating.' : SESSION_EMPTY;
  // The rows are keyed by id, so a row keeps its element when the list changes its order. Lost
  // documents carry no id and are drawn by position.
  return html`<div class="hub-actions" @click=${ignoreSecondClick}>
      <button type="button" class="hub-btn-small" ?disabled=${!hasSession} @click=${actions.create}>New Doc</button>
      <button type="button" class="hub-btn-small" @click=${actions.importNote}>From Notebook</button>
    </div>
    <ul class="hub-list" ?hidden=${open || lost.length === 0}>
      ${lost.map((doc) => lostView(doc, actions))}
    </ul>
    <ul class="csd-list hub-list" ?hidden=${open || metas.length === 0} @click=${ignoreSecondClick}>
      ${repeat(
        metas,
        ({ id }) => id,
        (meta) => rowView(meta, actions),
      )}
    </ul>
    ${open || metas.length > 0 ? nothing : emptyState(empty)}
    ${editorView(state, parts, actions)}`;
}

function rowView({ id, title, updatedAt, ownerName }: CostudyDocMeta, actions: DocsActions) {
  // The text and the "Open" button are siblings, each with its own handler, so a click on the
  // button doesn't pass through the text's handler and open the document twice.
  return html`<li class="hub-row" data-id=${id}>
    <div class="hub-row-main" @click=${() => actions.open(id)}>
      <p class="hub-title hub-excerpt">${titleOf(title)}</p>
      <small>${dotted(timeAgo(updatedAt), ownerName)}</small>
    </div>
    <button type="button" class="hub-btn-small" @click=${() => actions.open(id)}>Open</button>
    <button type="button" class="hub-btn-text hub-danger" @click=${() => actions.remove(id)}>Delete</button>
  </li>`;
}

function lostView(doc: LostDoc, actions: DocsActions) {
  // The fate is shown as it comes: it was put into the user's language when the loss was recorded.
  return html`<li class="hub-row">
    <div class="hub-row-main">
      <p class="hub-title hub-excerpt">${titleOf(doc.title)}</p>
      <small>${doc.fate}</small>
    </div>
    <button type="button" class="hub-btn-small" @click=${() => actions.keepLost(doc)}>Save to Notebook</button>
    <button type="button" class="hub-btn-text" @click=${() => actions.letGo(doc)}>Let go</button>
  </li>`;
}

function editorView(
  { open, metas, viewers, statusMessage }: DocsState,
  parts: EditorParts,
  actions: DocsActions,
) {
  // With nothing open, or a document that isn't listed, the empty object leaves owner and gift
  // undefined, and the line below names no owner.
  const { ownerName: owner, gift } = metas.find(({ id }) => id === open?.id) ?? {};
  const refs = open?.refs ?? [];
  const addRef = (event: SubmitEvent) => {
    // Without this the browser would submit the form and load a page. The form has no button:
    // Enter in its single field submits it, and that field is what the query finds.
    event.preventDefault();
    actions.addRef((event.target as HTMLFormElement).querySelector('input') as HTMLInputElement);
  };
  // Drawn even when nothing is open. The title field and the body's place are inserted as
  // elements, so a redraw leaves their text and caret alone.
  return html`<div class="csd-editor" ?hidden=${!open} @mousedown=${stayInText}>
    <div class="csd-editor-head">
      <button type="button" class="hub-btn-quiet hub-btn-small" @click=${actions.back}>Back</button>
      ${parts.title}
      <button type="button" class="hub-btn-quiet hub-btn-small" @click=${actions.focus}>Focus</button>
    </div>
    ${giftView(gift, actions.putGift)}
    ${parts.bodyPlace}
    <div class="hub-actions" @click=${ignoreSecondClick}>
      <button type="button" class="hub-btn-primary hub-btn-small" @click=${actions.save}>Save to Notebook</button>
      <button type="button" class="hub-btn-small" @click=${actions.share}>Share</button>
      <form class="csd-add-ref" data-adds @submit=${addRef}>
        <input data-takes="references only" placeholder="Add reference (e.g. John 3:16)" aria-label="Add reference" autocomplete="off">
      </form>
    </div>
    <div class="hub-chips" ?hidden=${viewers.length === 0}>${viewers.map(chipView)}</div>
    <ul class="csd-refs" ?hidden=${refs.length === 0} tabindex="0" aria-label="References">${refs.map(refView)}</ul>
    <small class="csd-meta-note">${dotted(owner && phrase`Owner: ${owner}`, statusMessage)}</small>
  </div>`;
}

function chipView({ name, color }: Viewer) {
  // The colour goes into a custom property, from which the style sheet can tint the dot.
  return html`<span class="hub-chip"><span class="hub-dot" style="--tone: ${color}"></span>${name || phrase('Member')}</span>`;
}

function refView(entry: DocRef) {
  const ref = nameOfRef(entry);
  // A reference held as a plain string has no verses: its text is empty and only the name is
  // drawn. A record's text is turned into a quotation and follows the name.
  const text = typeof entry === 'string' ? '' : quotationOf({ ref, text: asText(entry.text) });
  return html`<li class="hub-edge">
    <strong>${ref}</strong>${text ? html`<span class="hub-quote hub-excerpt">${quotationView(ref, text)}</span>` : nothing}
  </li>`;
}
