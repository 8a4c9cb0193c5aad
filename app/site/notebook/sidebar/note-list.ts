import { guard } from 'lit-html/directives/guard.js';
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { MINUTE, relativeTime } from '../../lib/basics/dates';
import { cut } from '../../lib/basics/values';
import { html, nothing } from '../../lib/page/page';
import { asWritten } from '../../lib/page/translate';
import { type GrowingList, growingList } from '../../lib/ui/growing-list';
import { onceWhole } from '../../lib/ui/none-yet';
import { closeRails } from '../../lib/ui/rails';
import { comeBackToText } from '../../lib/ui/stay-in-text';
import { typedView } from '../../lib/writing/turning';
import { openCtxMenu } from '../actions/context-menus';
import { ALL } from '../core/folders';
import { storedSort } from '../core/listing';
import { shownTitle } from '../core/notes';
import { excerptOf } from '../core/text/excerpt';
import { type NotebookNote, STUDY_TYPES } from '../core/types';
import { statusBadge } from '../core/views/labels';
import { endDrag, startDrag } from '../folders/dragging';
import { toneOf } from '../shell/colours';
import { clearSearchButton } from '../shell/search';
import { type NotebookPage, queryOf } from '../shell/state';
import { emptyListText } from '../shell/wording';
import { toggleCheckRow } from './bulk';

/** Each letter of a search draws them anew, and the rest follows in the next frames. */
const CARDS_AT_ONCE = 12;
const EXCERPT_LENGTH = 80;

let growing: GrowingList | undefined;
let listed = '';

/**
 * The notes to draw now: down to the shown one and somewhat further. Another list begins at the top again, and a search stays there: it is
 * read from its best notes on, and the shown one may be the last of a thousand.
 */
function notesToDraw(page: NotebookPage, notes: NotebookNote[]): NotebookNote[] {
  growing ??= growingList(CARDS_AT_ONCE, null, page.repaint);
  const query = queryOf(page.state);
  const list = [page.state.view, query, storedSort()].join('\n');
  if (list !== listed) growing.rewind();
  listed = list;
  const shownPlace = query ? 0 : notes.findIndex(({ id }) => id === page.state.noteId);
  return growing.begin(notes, shownPlace + CARDS_AT_ONCE);
}

/** To be called when the list has been drawn: it grows as it is scrolled. */
export function followNoteList(): void {
  growing?.followEnd([...document.querySelectorAll('.nb-cards')].at(-1));
}

export function noteList(page: NotebookPage, visible: NotebookNote[]) {
  const notes = notesToDraw(page, visible);
  const pinned = notes.filter((note) => note.pinned);
  const others = notes.filter((note) => !note.pinned);
  const label = (text: string) => html`<h2 class="nb-list-label hub-eyebrow">${text}</h2>`;
  return html`<div id="nb-list" class=${page.state.selectMode ? 'selecting' : ''} @keydown=${(event: KeyboardEvent) => walkCards(page, event)}>
    ${pinned.length > 0 ? [label('Pinned'), cards(page, pinned)] : nothing}
    ${pinned.length > 0 && others.length > 0 ? label('Notes') : nothing}
    ${others.length > 0 ? cards(page, others) : nothing}
    ${notes.length === 0 ? emptyList(page) : nothing}
  </div>`;
}

function emptyList(page: NotebookPage) {
  const { view } = page.state;
  const query = queryOf(page.state);
  const invitation = view === ALL && !query ? html`<br>Click <strong>New note</strong> to start.` : nothing;
  return html`<div class="hub-state">
    <p>${onceWhole(() => [emptyListText(view, query), invitation], nothing)}</p>
    ${query ? clearSearchButton(page) : nothing}
  </div>`;
}

/** The cards. The list is drawn at every key, but a card only when something of it has changed, or its age may have. */
function cards(page: NotebookPage, notes: NotebookNote[]) {
  const { noteId, selectedIds } = page.state;
  const selected = new Set(selectedIds);
  const minute = Math.floor(Date.now() / MINUTE);
  function card(note: NotebookNote) {
    const looks: CardLooks = {
      isShown: note.id === noteId,
      isSelected: selected.has(note.id),
    };
    return guard([note, minute, looks.isShown, looks.isSelected], () => cardView(page, note, looks));
  }
  return html`<ul class="nb-cards">${repeat(notes, ({ id }) => id, card)}</ul>`;
}

interface CardLooks {
  isShown: boolean;
  isSelected: boolean;
}

function cardView(page: NotebookPage, note: NotebookNote, { isShown, isSelected }: CardLooks) {
  const { id, folder } = note;
  const title = shownTitle(note);
  const date = relativeTime(note.updatedAt || note.createdAt);
  const excerpt = cut(excerptOf(note), EXCERPT_LENGTH);
  const type = STUDY_TYPES.get(note.studyType ?? '');
  // The list is one stop for the Tab key, however long it is.
  const tabindex = isShown ? 0 : -1;
  const mark = (sign: string, name: string) =>
    html`<span class="nb-card-mark" role="img" title=${name} aria-label=${name}>${sign}</span>`;
  function open({ target, pointerType }: PointerEvent): void {
    if (target instanceof HTMLInputElement) return;
    page.selectNote(id);
    closeRails();
    // Whoever has a keyboard goes on by it. A finger would bring one up, over the text.
    if (pointerType !== 'touch') comeBackToText(document.getElementById('nb-body'), { preventScroll: true });
  }
  return html`<li class="nb-card" data-nb="notecard" data-id=${id} aria-current=${isShown} ?data-selected=${isSelected}
    style=${toneOf(note.color)} draggable="true" @click=${open}
    @contextmenu=${(event: MouseEvent) => openCtxMenu(page, event, id)}
    @dragstart=${(event: DragEvent) => startDrag(event, id)} @dragend=${endDrag}>
    <div class="nb-card-head">
      <input type="checkbox" data-nb="cardcb" aria-label="Select ${title}" tabindex=${tabindex}
        .checked=${live(isSelected)} @change=${() => toggleCheckRow(page, id)}>
      <button type="button" class="nb-card-title" tabindex=${tabindex}>${typedView(title)}</button>
      ${note.pinned ? mark('✦', 'Pinned') : nothing} ${note.encrypted ? mark('🔒', 'Encrypted') : nothing}
      ${statusBadge(note.status)}
    </div>
    ${excerpt ? html`<p class="nb-card-excerpt">${typedView(excerpt)}</p>` : nothing}
    <div class="nb-card-meta">
      ${date ? html`<span>${date}</span>` : nothing} ${type ? html`<span>${type}</span>` : nothing}
      ${folder ? html`<span class="nb-card-folder" title=${asWritten(folder)}>${folder}</span>` : nothing}
    </div>
  </li>`;
}

/** The arrow keys go from title to title, opening each note, or from checkbox to checkbox. */
function walkCards(page: NotebookPage, event: KeyboardEvent): void {
  if (event.key === 'End') {
    // The last card has to be there first.
    growing?.begin([], Number.POSITIVE_INFINITY);
    page.repaint();
  }
  const target = event.target as HTMLElement;
  const row = [
    ...(event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>(`.nb-card ${target.localName}`),
  ];
  const index = row.indexOf(target);
  const next = { ArrowUp: index - 1, ArrowDown: index + 1, Home: 0, End: row.length - 1 }[event.key];
  if (index < 0 || next === undefined) return;
  event.preventDefault();
  row[next]?.focus();
  const id = row[next]?.closest('li')?.dataset.id;
  if (id && target.matches('.nb-card-title')) page.selectNote(id);
}
