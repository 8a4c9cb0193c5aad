/*
 * Draws one entry of the notes panel as a list item: heading, marked verses, typed text, tags and
 * buttons. Nothing is remembered here: the row and the panel's state go in, clicks and typing go
 * out through the panel's actions, and a change is seen at the next drawing. The question before a
 * deletion and the field for tags belong to the one row whose id the state names. Notes can be
 * edited and are deleted after a question, while highlights and bookmarks are removed at once.
 */
import { dateWriter } from '../../lib/basics/dates';
import { readerLink } from '../../lib/links/resource';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { markedVerses } from './marked-verses';
import type { NotesPanelRow } from './rows';
import type { PanelActions, PanelState } from './view';

/**
 * Shared by all rows, so the format is set up once. In English it gives a date such as "Mar 3,
 * 2026".
 */
const date = dateWriter({ month: 'short', day: 'numeric', year: 'numeric' });

export function rowView(row: NotesPanelRow, { tagDraft, confirming }: PanelState, actions: PanelActions) {
  const { kind, id, text, tags, isUnsaved } = row;
  const verses = markedVerses(row);
  // Asking puts the button that confirms where "Delete" has just been, so the second click of a
  // double click could answer the question unread.
  return html`<li class="qv-ntp-row qv-ntp-${kind} hub-edge" @click=${ignoreSecondClick}>
    ${heading(row, actions)} ${verses ? html`<p class="hub-quote hub-excerpt">${verses}</p>` : nothing}
    ${text ? html`<p class="hub-typed" dir=${typedDirection(text)}>${typedView(text)}</p>` : nothing}
    ${isUnsaved ? html`<small class="unote-draft">${t('reader.notes.unsaved', 'Not saved yet')}</small>` : nothing}
    ${
      tags.length > 0
        ? html`<p class="hub-chips refchip">${tags.map((tag) => html`<span class="hub-chip">${tag}</span>`)}</p>`
        : nothing
    }
    <div class="qv-ntp-actions hub-actions">
      <button type="button" class="hub-btn-text" @click=${() => actions.open(row)}>${t('reader.notes.open', 'Open')}</button>
      ${
        kind === 'note'
          ? [editButtons(row, actions), deleteButtons(row, confirming === id, actions)]
          : dangerButton(t('reader.notes.remove', '✕ Remove'), () => actions.remove(row))
      }
    </div>
    ${tagDraft?.id === id ? tagEditor(tagDraft.text, actions) : nothing}
  </li>`;
}

/**
 * `at` is 0 when the time is unknown; no date is drawn then, as 0 would be written as a day in
 * 1970.
 */
function heading(row: NotesPanelRow, { open }: PanelActions) {
  const { kind, ref, color, at } = row;
  const follow = (event: MouseEvent) => {
    const isForBrowser = event.ctrlKey || event.metaKey || event.shiftKey || event.altKey;
    if (!isForBrowser) event.preventDefault();
    open(row);
  };
  return html`<header>
    ${
      kind === 'highlight'
        ? html`<span class="hub-dot" title=${color} data-highlight=${color}></span>`
        : nothing
    }
    <a class="hub-title" href=${readerLink(ref)} @click=${follow}>${ref}</a>
    <small class="hub-eyebrow">${t(`reader.notes.kind.${kind}`, kind)}</small>
    ${
      // By this class, a date such as "Mar 3" isn't taken for a chapter of Mark.
      at ? html`<time class="refchip">${date(at)}</time>` : nothing
    }
  </header>`;
}

/**
 * The field for the tags isn't drawn here: `rowView` adds it below the buttons once the state's
 * `tagDraft` has this row's id.
 */
function editButtons(row: NotesPanelRow, { editNote, editTags }: PanelActions) {
  const edit = html`<button type="button" class="hub-btn-text" @click=${() => editNote(row)}>${t('reader.study.editNote', '✎ Edit')}</button>`;
  // The tags that are typed with a note are saved with it.
  if (row.isUnsaved) return edit;
  return html`${edit}
    <button type="button" class="hub-btn-text" @click=${() => editTags(row)}>${t('reader.notes.tagsBtn', '# Tags')}</button>`;
}

/**
 * The first click deletes nothing, it only hands the note's id to `confirmDelete`. When the
 * state's `confirming` equals that id, the next drawing has "Delete?" and "Cancel" instead. There
 * is room for one id, so a question about another note replaces this one.
 */
function deleteButtons(row: NotesPanelRow, isAsked: boolean, { confirmDelete, remove }: PanelActions) {
  if (!isAsked) {
    return dangerButton(t('reader.study.deleteNote', '✕ Delete'), () => confirmDelete(row.id));
  }
  return html`${dangerButton(`${t('reader.study.deleteNote', 'Delete')}?`, () => remove(row))}
    <button type="button" class="qv-ntp-keep hub-btn-text" @click=${() => confirmDelete(undefined)}>
      ${t('reader.study.cancel', 'Cancel')}
    </button>`;
}

function dangerButton(label: string, run: () => void) {
  return html`<button type="button" class="qv-ntp-danger hub-btn-text" @click=${run}>${label}</button>`;
}

/**
 * A form, so that Enter in the field saves just as the button does. Each change of the text goes
 * out by `typeTags` and comes back as `text`, so a drawing in between doesn't lose it.
 */
function tagEditor(text: string, { typeTags, saveTags, closeTags }: PanelActions) {
  const save = (event: Event) => {
    // Otherwise the browser would send the form itself and load the page anew.
    event.preventDefault();
    saveTags();
  };
  return html`<form class="hub-actions" @submit=${save}>
    <input
      id="ntTagInput"
      autocomplete="off"
      spellcheck="false"
      placeholder=${t('reader.study.tagsPlaceholder', 'Tags (comma separated)')}
      aria-label=${t('reader.study.tags', 'Tags')}
      .value=${text}
      @input=${(event: Event) => typeTags(fieldValue(event))}
    >
    <button class="hub-btn-primary">${t('reader.study.save', 'Save')}</button>
    <button type="button" @click=${closeTags}>${t('reader.study.cancel', 'Cancel')}</button>
  </form>`;
}
