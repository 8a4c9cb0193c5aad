import { keepBeforeLeaving } from '../../lib/page/leaving';
import { fieldValue, html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { changeNote } from '../actions/note-actions';
import { asTag } from '../core/notes';
import type { NotebookNote } from '../core/types';
import type { NotebookPage } from '../shell/state';

const MAX_LENGTH = 24;

/** What had the focus before tags were entered. */
let before: Element | null = null;

export function tagRow(page: NotebookPage, { id, tags = [] }: NotebookNote) {
  const chip = (
    tag: string,
  ) => html`<span class="nb-tag hub-chip" @click=${ignoreSecondClick}>${tag}<button type="button" data-nb="rmtag"
    title="Remove tag" aria-label="Remove tag ${tag}" @click=${() => removeTag(page, id, tag)}>✕</button></span>`;
  function addTag(): void {
    before = document.activeElement;
    page.state.taggingId = id;
    page.repaint();
    document.getElementById('nb-tag-input')?.focus();
  }
  const button = html`<button type="button" class="hub-btn-quiet hub-btn-small" data-nb="addtag" @click=${addTag}>+ tag</button>`;
  return html`<span class="nb-tags">${tags.map(chip)}${page.state.taggingId === id ? tagEntry(page, id) : button}</span>`;
}

/** A tag that was typed is kept by leaving the page, as it is by a click beside it. */
export function keepTagOnLeaving(): void {
  keepBeforeLeaving(() => document.getElementById('nb-tag-input')?.blur());
}

function removeTag(page: NotebookPage, id: string, tag: string): void {
  changeNote(page, id, ({ tags = [] }) => ({ tags: tags.filter((_, index) => index !== tags.indexOf(tag)) }));
}

function tagEntry(page: NotebookPage, id: string) {
  function add(typed: string): void {
    const tags = page.notebook.find(id)?.tags ?? [];
    const added = [...new Set(typed.split(',').map(asTag))].filter((tag) => tag && !tags.includes(tag));
    if (added.length > 0) changeNote(page, id, { tags: [...tags, ...added] });
  }
  /** Ends the entry of tags. The field goes and so loses the focus, which calls this again when all is over. */
  function finish(typed = ''): void {
    if (page.state.taggingId !== id) return;
    page.state.taggingId = undefined;
    add(typed);
    page.repaint();
  }
  /** Behind a tag, most want to write the next one. */
  function onKey(event: KeyboardEvent): void {
    if (!['Enter', ',', 'Escape'].includes(event.key) || event.isComposing) return;
    event.preventDefault();
    const field = event.currentTarget as HTMLInputElement;
    if (event.key === 'Escape' || (event.key === 'Enter' && !field.value.trim())) {
      finish();
      const heir = before?.matches('input, textarea') ? before : document.querySelector('[data-nb="addtag"]');
      (heir as HTMLElement | null)?.focus({ preventScroll: true });
    } else {
      add(field.value);
      field.value = '';
    }
  }
  return html`<input id="nb-tag-input" placeholder="tag name" aria-label="New tag" maxlength=${MAX_LENGTH}
    autocomplete="off" @keydown=${onKey} @blur=${(event: Event) => finish(fieldValue(event))}>`;
}
