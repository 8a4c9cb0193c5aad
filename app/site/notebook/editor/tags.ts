import { fieldValue, html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { changeNote } from '../actions/note-actions';
import { asTag } from '../core/notes';
import type { NotebookNote } from '../core/types';
import type { NotebookPage } from '../shell/state';

const MAX_LENGTH = 24;

export function tagRow(page: NotebookPage, { id, tags = [] }: NotebookNote) {
  const chip = (
    tag: string,
  ) => html`<span class="nb-tag hub-chip" @click=${ignoreSecondClick}>${tag}<button type="button" data-nb="rmtag"
    title="Remove tag" aria-label="Remove tag ${tag}" @click=${() => removeTag(page, id, tag)}>✕</button></span>`;
  function addTag(): void {
    page.state.taggingId = id;
    page.repaint();
    document.getElementById('nb-tag-input')?.focus();
  }
  const button = html`<button type="button" class="hub-btn-quiet hub-btn-small" data-nb="addtag" @click=${addTag}>+ tag</button>`;
  return html`<span class="nb-tags">${tags.map(chip)}${page.state.taggingId === id ? tagEntry(page, id) : button}</span>`;
}

/** A tag that was typed is kept by leaving the page, as it is by a click beside it. */
export function keepTagOnLeaving(): void {
  for (const type of ['beforeunload', 'pagehide'])
    window.addEventListener(type, () => document.getElementById('nb-tag-input')?.blur(), { capture: true });
}

function removeTag(page: NotebookPage, id: string, tag: string): void {
  changeNote(page, id, ({ tags = [] }) => ({ tags: tags.filter((_, index) => index !== tags.indexOf(tag)) }));
}

function tagEntry(page: NotebookPage, id: string) {
  /** Ends the entry of a tag. The field goes and so loses the focus, which calls this again when all is over. */
  function finish(typed: string): void {
    if (page.state.taggingId !== id) return;
    page.state.taggingId = undefined;
    const tag = asTag(typed);
    const tags = page.notebook.find(id)?.tags ?? [];
    if (tag && !tags.includes(tag)) changeNote(page, id, { tags: [...tags, tag] });
    else page.repaint();
  }
  function onKey(event: KeyboardEvent): void {
    if (!['Enter', ',', 'Escape'].includes(event.key) || event.isComposing) return;
    event.preventDefault();
    finish(event.key === 'Escape' ? '' : fieldValue(event));
    document.querySelector<HTMLElement>('[data-nb="addtag"]')?.focus();
  }
  return html`<input id="nb-tag-input" placeholder="tag name" aria-label="New tag" maxlength=${MAX_LENGTH}
    autocomplete="off" @keydown=${onKey} @blur=${(event: Event) => finish(fieldValue(event))}>`;
}
