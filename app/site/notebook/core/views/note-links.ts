/*
 * Shows which notes link to the present one, and offers titles while somebody types a link. Each
 * input reads the words before the caret, looks for matching notes and shows their titles; the one
 * that is taken goes into the field as a link. Notes are fetched anew each time, so the list
 * follows what is stored.
 */
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { comeBackToText } from '../../../lib/ui/stay-in-text';
import { createSuggestions, type Suggestions } from '../../../lib/ui/suggestions';
import { change, type Field } from '../../../lib/writing/written-field';
import type { FrontEnd } from '../front-end';
import { shownTitle } from '../notes';
import { findBackLinks, getNoteMatches, typedLink, withLink } from '../text/note-links';
import type { NotebookNote } from '../types';

/** "Linked from": the notes that link to this one. */
export function backLinksView(front: FrontEnd, note: NotebookNote) {
  const linking = findBackLinks(front.notebook.load().notes, note);
  if (linking.length === 0) return nothing;
  function open({ currentTarget }: Event, id: string): void {
    // The surrounding editor is found before the other note is selected, while the pressed chip
    // still stands in it. Its textarea is sought only afterwards, so the focus goes to the field
    // that is there by then.
    const editor = (currentTarget as Element).closest('#nb-editor, .bn-body');
    front.selectNote(id);
    comeBackToText(editor?.querySelector('textarea'), { preventScroll: true });
  }
  const pill = (note: NotebookNote) =>
    html`<button type="button" class="hub-chip" data-nb="selectnote" @click=${(event: Event) => open(event, note.id)}>${shownTitle(note)}</button>`;
  return html`<section class="nb-backlinks">
    <h3 class="hub-eyebrow">Linked from</h3>
    <div class="hub-chips">${linking.map(pill)}</div>
  </section>`;
}

/** Offers titles while a "[[" is open in a note's text field. */
export interface LinkSuggestions extends Omit<Suggestions<string>, 'show'> {
  /** For the field's `input`; `onKey` is for its `keydown`, and `hide` for its `blur`. The element stands after it. */
  onInput(event: Event): void;
}

export function createLinkSuggestions(id: string, notes: () => NotebookNote[]): LinkSuggestions {
  // `show` is held back from the result: callers open the list only through `onInput`.
  const { show, ...list } = createSuggestions<string>({
    id,
    className: 'nb-link-box',
    label: 'Link to a note',
    inPlace: true,
    choosesFirst: true,
    atCaret: true,
    // The row of a note without a title reads "Untitled", but `take` still gets the title itself.
    row: (title) =>
      html`<span class="hub-one-line" data-title=${title}>${title || phrase('Untitled')}</span>`,
    take: (title, field) => insertNoteLink(field, title),
  });

  function onInput({ currentTarget }: Event): void {
    const field = currentTarget as HTMLTextAreaElement;
    const typed = typedLink(field.value, field.selectionStart);
    // Undefined means that no link is being typed, and the empty list takes the place of earlier
    // matches. Titles are passed on, not ids, so notes of the same name give the same link.
    show(field, typed === undefined ? [] : getNoteMatches(notes(), typed).map(({ title }) => title));
  }

  return { ...list, onInput };
}

function insertNoteLink(field: Field, title: string): void {
  change(field, (written) => withLink(written, title));
}
