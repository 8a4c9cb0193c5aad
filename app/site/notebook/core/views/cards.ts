import { cutAtMatches } from '../../../lib/basics/pieces';
import { readPassages } from '../../../lib/bible/references';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { stayInText } from '../../../lib/ui/stay-in-text';
import { giveBack } from '../../../lib/ui/typed-ahead';
import { change, writtenIn } from '../../../lib/writing/written-field';
import type { FrontEnd } from '../front-end';
import { addCrossRef, addScriptureByRef, removeCrossRef, removeRefs } from '../references/attach';
import { stripMarginalia } from '../references/cards';
import { isBehindCard, withCard } from '../references/inserting';
import { cardLink, nameOfCard, passagesOf, readerLink } from '../references/parse';
import type { NotebookNote, NoteCrossRef, NoteRef } from '../types';

export interface ScriptureOptions {
  emptyText: string;
  insertTitle: string;
  /** The note's text field. Without one, as of a locked note, nothing can be inserted. */
  field?: () => HTMLTextAreaElement | null;
}

/** "Attached Scriptures": a note's cards, and the row that adds one. */
export function scripturesView(
  front: FrontEnd,
  note: NotebookNote,
  { emptyText, insertTitle, field }: ScriptureOptions,
) {
  const opener = (name: string, link: string) =>
    html`<a class="hub-icon-btn hub-btn-small" href=${link} target="_blank" title="Open" aria-label="Open ${name}">↗</a>`;
  const cardView = (card: NoteRef) => html`<li class="nb-ref hub-edge">
    <div class="nb-ref-head">
      <strong class="nb-ref-name">${nameOfCard(card)}</strong>
      ${card.sourceTool ? html`<span class="hub-chip">${phrase(card.sourceTool)}</span>` : nothing}
      <span class="nb-ref-actions" @click=${ignoreSecondClick}>
        ${
          field
            ? html`<button type="button" class="hub-btn-text hub-accent" data-nb="insert" title=${insertTitle}
                @click=${() => insertRef(front, field(), card)}>Insert ↓</button>`
            : nothing
        }
        <button type="button" class="hub-btn-text" data-nb="rm" @click=${() => removeRefs(front, note.id, [card])}>Remove</button>
        ${cardLink(card) ? opener(nameOfCard(card), cardLink(card)) : nothing}
      </span>
    </div>
    <p class="nb-ref-text hub-quote hub-typed">${versesOf(card)}</p>
  </li>`;
  return html`<section class="nb-scriptures">
    <h3 class="hub-eyebrow">Attached Scriptures</h3>
    ${note.refs.length > 0 ? html`<ul class="nb-refs">${note.refs.map(cardView)}</ul>` : html`<p class="hub-hint">${phrase(emptyText)}</p>`}
    <form class="nb-add-row hub-field-row wrap nb-add-scripture" data-adds @mousedown=${stayInText} @submit=${onAdd(([ref = ''], before) => addScriptureByRef(front, note.id, ref, before))}>
      <input placeholder="Add: John 3:16, Rom 8, Heb 11…" data-takes="references only" aria-label="Add scripture" autocomplete="off">
      <button data-nb="addscripture">+ Add</button>
    </form>
  </section>`;
}

/** The text of a card, with each verse known to whoever copies it. */
export function versesOf(card: NoteRef) {
  const [passage] = readPassages(passagesOf(card));
  return cutAtMatches(
    stripMarginalia(card.text),
    /^(\d+:\d+) (.+)$/gm,
    ([, place, words]) =>
      passage && html`${place} <span data-passage="${passage.book.name} ${place}">${words}</span>`,
  );
}

/** Inserts a card at the field's selection, which is remembered while the field is hidden or hasn't the focus. */
function insertRef(front: FrontEnd, field: HTMLTextAreaElement | null, card: NoteRef): void {
  if (!field) return;
  if (isBehindCard(writtenIn(field), card)) {
    front.toast(phrase`${nameOfCard(card)} is already there`);
    field.focus();
    return;
  }
  front.toast(phrase`Inserted ${nameOfCard(card)} into note`);
  change(field, (written) => withCard(written, card));
  front.render();
}

export interface CrossRefOptions {
  emptyText: string;
  reasonPlaceholder: string;
}

/** A note's cross-references, and the row that adds one. */
export function crossRefsView(
  front: FrontEnd,
  note: NotebookNote,
  { emptyText, reasonPlaceholder }: CrossRefOptions,
) {
  const { id, crossRefs = [] } = note;
  const cardView = (card: NoteCrossRef) => html`<li class="nb-xref hub-row" @click=${ignoreSecondClick}>
    <div class="hub-row-main">
      <strong class="nb-ref-name">${nameOfCard(card)}</strong>
      ${card.reason ? html`<small class="nb-xref-reason">${card.reason}</small>` : nothing}
    </div>
    <a class="hub-icon-btn hub-btn-small" href=${readerLink(card)} target="_blank" title="Open in Reader"
      aria-label="Open ${nameOfCard(card)} in Reader">↗</a>
    <button type="button" class="hub-icon-btn hub-btn-small" data-nb="rmxref" title="Remove" aria-label="Remove ${nameOfCard(card)}"
      @click=${() => removeCrossRef(front, id, card)}>✕</button>
  </li>`;
  return html`
    ${crossRefs.length > 0 ? html`<ul class="nb-xrefs hub-list">${crossRefs.map(cardView)}</ul>` : html`<p class="hub-hint">${phrase(emptyText)}</p>`}
    <form class="nb-add-row hub-field-row wrap" data-adds @mousedown=${stayInText} @submit=${onAdd(([ref = '', reason = ''], before) => addCrossRef(front, id, ref, reason, before))}>
      <input placeholder="John 3:16…" data-takes="references only" aria-label="Cross-reference" maxlength="60" autocomplete="off">
      <input placeholder=${reasonPlaceholder} aria-label="Reason" maxlength="100" autocomplete="off">
      <button data-nb="addxref">+ Add</button>
    </form>`;
}

/** What was last entered in a form, while it is being looked up. */
const awaited = new WeakMap<HTMLFormElement, Promise<boolean>>();

/**
 * Makes the listener of a form that takes one thing after another: its first field is free for the next at once, and they are added in
 * their order, each when the one before it is there. What can't be added is back in its fields.
 */
function onAdd(add: (typed: string[], before?: Promise<boolean>) => Promise<boolean>) {
  return async (event: SubmitEvent): Promise<void> => {
    event.preventDefault();
    const form = event.currentTarget as HTMLFormElement;
    const fields = [...form.querySelectorAll('input')];
    const typed = fields.map(({ value }) => value);
    for (const field of fields) field.value = '';
    if (form.contains(document.activeElement)) fields[0]?.focus();
    const answer = add(typed, awaited.get(form));
    awaited.set(form, answer);
    if (await answer) return;
    for (const [index, field] of fields.entries()) giveBack(field, typed[index] ?? '');
  };
}
