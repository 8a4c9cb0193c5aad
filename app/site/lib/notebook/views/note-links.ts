import { html, nothing, render } from '../../page';
import type { FrontEnd } from '../front-end';
import { findBackLinks, getNoteMatches, linkInsertion, typedLink } from '../text/note-links';
import type { NotebookNote } from '../types';
import { applyEdit } from './text-field';

/** "Linked from": the notes that link to this one. */
export function backLinksView(front: FrontEnd, note: NotebookNote) {
  const linking = findBackLinks(front.notebook.load().notes, note);
  if (linking.length === 0) return nothing;
  const pill = ({ id, title }: NotebookNote) =>
    html`<button type="button" class="hub-chip" data-nb="selectnote" @click=${() => front.selectNote(id)}>${title || 'Untitled'}</button>`;
  return html`<section class="nb-backlinks">
    <h3 class="hub-eyebrow">Linked from</h3>
    <div class="hub-chips">${linking.map(pill)}</div>
  </section>`;
}

/** Offers titles while a "[[" is open in a note's text field. */
export interface LinkSuggestions {
  /** Stands right after the field. */
  element: HTMLElement;
  /** For the field's `input`, `keydown` and `blur`. */
  onInput(event: Event): void;
  onKey(event: KeyboardEvent): void;
  hide(): void;
}

export function createLinkSuggestions(notes: () => NotebookNote[]): LinkSuggestions {
  const element = document.createElement('div');
  let field: HTMLTextAreaElement | undefined;
  let titles: string[] = [];
  let chosen = 0;

  function show(offered: string[], place = 0): void {
    titles = offered;
    chosen = Math.max(Math.min(place, titles.length - 1), 0);
    element.hidden = titles.length === 0;
    const entry = (title: string, index: number) =>
      html`<div class="nb-link-entry" role="option" aria-selected=${index === chosen} data-title=${title}
        @click=${() => insertNoteLink(title)}>${title || 'Untitled'}</div>`;
    render(titles.map(entry), element);
    // The box alone scrolls: the text around it stays where the caret is.
    const { offsetTop = 0, offsetHeight = 0 } =
      element.querySelector<HTMLElement>('[aria-selected="true"]') ?? {};
    element.scrollTop = offsetTop - (element.clientHeight - offsetHeight) / 2;
  }

  function hide(): void {
    if (titles.length > 0) show([]);
  }

  function insertNoteLink(title: string): void {
    // The caret may have been moved away, and all between it and the brackets would be lost.
    const isStillTyped = field && typedLink(field.value, field.selectionStart) !== undefined;
    const edit = field && linkInsertion(field.value, field.selectionStart, title);
    if (field && edit && isStillTyped) applyEdit(field, edit);
    hide();
  }

  function onInput({ currentTarget }: Event): void {
    field = currentTarget as HTMLTextAreaElement;
    const typed = typedLink(field.value, field.selectionStart);
    if (typed === undefined) hide();
    else show(getNoteMatches(notes(), typed).map(({ title }) => title));
  }

  function onKey(event: KeyboardEvent): void {
    if (titles.length === 0 || event.isComposing) return;
    if (event.key === 'ArrowDown') show(titles, chosen + 1);
    else if (event.key === 'ArrowUp') show(titles, chosen - 1);
    else if (event.key === 'Enter') insertNoteLink(titles[chosen] ?? '');
    else if (event.key === 'Escape') hide();
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  Object.assign(element, {
    className: 'nb-link-box',
    role: 'listbox',
    ariaLabel: 'Link to a note',
    hidden: true,
  });
  // The field keeps the focus.
  element.addEventListener('mousedown', (event) => event.preventDefault());
  return { element, onInput, onKey, hide };
}
