/*
 * Builds the page element in which a live document's sections are edited, one plain textarea for
 * each. What is typed goes through the section's bound field into the document, and changes come
 * back through `documents.onChange`: one that names a section with a known field refreshes that
 * field, any other redraws the list. Fields are kept by section id across redraws, and `shown`
 * holds the ids of the last one. Whoever creates a surface has to call `remove()`, which ends the
 * listening and the bindings.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { kindLabel } from '../../builder/core/kinds';
import { isQuotedIn } from '../../builder/core/quoted';
import { withEllipsis } from '../../lib/basics/wording';
import { createBoundField, type TextField } from '../../lib/live/bound-field';
import type { OwnEdits } from '../../lib/live/own-edits';
import { html, nothing, render } from '../../lib/page/page';
import { asWritten } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { quotationView } from '../../lib/ui/verses-view';
import { verseOfTransfer, wordsForSentence } from '../../lib/writing/clipboard';
import { turnPage } from '../../lib/writing/page-keys';
import { movingHabits } from '../../notebook/core/views/text-keys';
import { createDrafts } from '../core/drafts';
import { faceView, type Person } from '../core/person';
import type { Documents, LiveDocument } from './documents';
import type { SectionHead } from './text/live-text';

const TOO_MUCH = 'That is too much for a text in which all write. It was not added.';
/** More doesn't fit into a notice. */
const MAX_NOTICE_TITLE = 80;

/** A place in which a live document is read and written. */
export interface Surface {
  element: HTMLElement;
  remove(): void;
}

export function createSurface(documents: Documents, document: LiveDocument): Surface {
  const element = window.document.createElement('div');
  element.className = 'qv-collab-live';
  // Lets a script focus the element without making it a tab stop; `tellOfRemoval` depends on that.
  element.tabIndex = -1;
  const fields = new Map<string, ReturnType<typeof createBoundField>>();
  let shown = new Set<string>();

  /** The user's edits, for a section's field. They lead the user to where the last one was, be it in another section. */
  function ownEditsOf(sectionId: string): OwnEdits {
    const own = document.ownEdits(sectionId);
    const travel = (direction: 'undo' | 'redo') => () => {
      // The step returns only a caret and not its section, so all texts are taken before it and
      // compared afterwards.
      const before = new Map(document.heads().map(({ id }) => [id, document.plain(id)]));
      const caret = own[direction]();
      const changed = document.heads().find(({ id }) => document.plain(id) !== before.get(id));
      const field = changed && textareaOf(changed.id);
      // A field that already has the focus is left alone; the caret is returned in either case.
      if (field && !field.matches(':focus')) {
        field.focus();
        if (caret) field.setSelectionRange(caret.anchor, caret.focus);
      }
      return caret;
    };
    return { ...own, undo: travel('undo'), redo: travel('redo') };
  }

  const textareaOf = (id: string) =>
    element.querySelector<HTMLTextAreaElement>(`[data-section="${CSS.escape(id)}"]`);

  function fieldOf(id: string) {
    const known = fields.get(id);
    if (known) return known;
    const field = createBoundField(
      () => document.plain(id),
      (element) => field.betweenLetters(() => write(element), true),
      () => ownEditsOf(id),
    );
    function write(element: TextField): void {
      // Read before `field.show()`, which may change the element. If the text then differs from
      // what was typed, the caret goes where the document puts it; `false` means that the text was
      // refused.
      const { value, selectionEnd } = element;
      const caret = document.writePlain(id, value, selectionEnd);
      field.show();
      if (caret === false) toast(TOO_MUCH);
      else if (element.value !== value) element.setSelectionRange(caret, caret);
    }
    fields.set(id, field);
    return field;
  }

  /** Quotes a verse that is pasted or dropped, as the owner's editor does. Other words are the browser's. */
  function takeVerse(event: ClipboardEvent | DragEvent, id: string): void {
    const isDrop = event instanceof DragEvent;
    const data = isDrop ? event.dataTransfer : event.clipboardData;
    const verse = verseOfTransfer(data);
    // Leaving before `preventDefault()` is what lets the browser insert ordinary words itself.
    if (!data || !verse?.txt) return;
    event.preventDefault();
    const field = event.currentTarget as HTMLTextAreaElement;
    field.focus();
    if (isDrop) {
      // A drop goes where the pointer is, not to the old selection. Without a position there it
      // goes to the beginning.
      const place = window.document.caretPositionFromPoint(event.clientX, event.clientY)?.offset ?? 0;
      field.setSelectionRange(place, place);
    }
    const { value, selectionStart, selectionEnd } = field;
    // Only the caret's own line counts: with the caret at the end of "one\nsee also", `before` is
    // "see also" and `behind` is empty.
    const before = value.slice(0, selectionStart).split('\n').at(-1) ?? '';
    const [behind = ''] = value.slice(selectionEnd).split('\n');
    const words = isDrop ? undefined : wordsForSentence(data, [before, behind]);
    // Even without words this removes the selected text, so that a quoted verse replaces it.
    // `setRangeText` fires no input event, hence the one sent by hand: the document must have the
    // new text before `quote` gets a position in it.
    field.setRangeText(words ?? '', selectionStart, selectionEnd, 'end');
    if (field.value !== value) field.dispatchEvent(new Event('input'));
    const caret = words ? undefined : document.quote(id, verse, field.selectionEnd);
    if (caret === false) toast(TOO_MUCH);
    else if (caret !== undefined) field.setSelectionRange(caret, caret);
  }

  // Asked for anew at each use, since the session can change while the surface stands.
  const drafts = () => createDrafts(window.QvCollab?.session()?.id);
  const placeOf = (id = '') => `${document.id}/${id}`;

  function draw(): void {
    const heads = document.heads();
    // What was kept of a section as it was removed stands there again when it is back.
    for (const { id } of heads) if (!shown.has(id)) drafts().drop(placeOf(id));
    // Replaced only after the loop, which needs the ids of the previous drawing to tell which
    // sections are new.
    shown = new Set(heads.map(({ id }) => id));
    const writers = document.writers();
    // Found before rendering, because a textarea that is moved or taken out loses the focus.
    const written = element.querySelector<HTMLTextAreaElement>('textarea:focus');
    render(
      // A section keeps its field, whichever others come and go: somebody may be writing there.
      repeat(
        heads,
        ({ id }) => id,
        (head) => sectionView(head, writers.get(head.id)),
      ),
      element,
    );
    // Binding has to follow the rendering: a new section has no textarea until then.
    for (const { id } of heads) fieldOf(id).bind(textareaOf(id));
    if (written?.isConnected) written.focus({ preventScroll: true });
    else if (written) tellOfRemoval(written);
  }

  /** The section in which the user was writing is gone for all. Their words aren't. */
  function tellOfRemoval({ value, dataset, ariaLabel }: HTMLTextAreaElement): void {
    // The textarea is off the page by now but still holds its last value.
    drafts().keep(placeOf(dataset.section), value);
    const title = withEllipsis(ariaLabel ?? '', MAX_NOTICE_TITLE);
    toast(`“${title}” has been removed for everybody. You can keep its text when you leave the session.`);
    // The next keys were meant for it: here they do nothing.
    element.focus({ preventScroll: true });
  }

  function sectionView({ id, type, title, verses }: SectionHead, writer: Person | undefined) {
    const take = (event: ClipboardEvent | DragEvent) => takeVerse(event, id);
    /** An added verse stands in the text, too. */
    const isBelow = ({ ref, text }: { ref: string; text: string }) =>
      !isQuotedIn(document.notes(id), { ref, txt: text });
    return html`<section>
      <header>
        ${type ? html`<span class="hub-eyebrow">${kindLabel(type)}</span>` : nothing}
        ${title ? html`<h4>${asWritten(title)}</h4>` : nothing}
        ${writer ? html`<span class="qv-collab-writer">${faceView(writer)} ${writer.name} is here</span>` : nothing}
      </header>
      <textarea rows="4" placeholder="Add notes…" aria-label=${asWritten(title) || kindLabel(type)} data-section=${id}
        @focus=${() => document.focus(id)} @input=${() => document.focus(id)} @blur=${() => document.focus()}
        @paste=${take} @drop=${take} @keydown=${turnPage} ${movingHabits()}></textarea>
      ${verses.filter(isBelow).map(({ ref, text }) => html`<blockquote class="hub-quote"><strong class="hub-ref">${ref}</strong> ${quotationView(ref, text)}</blockquote>`)}
    </section>`;
  }

  // A section without a field yet, or a change that names none, leads to a full drawing.
  const stop = documents.onChange((changed, sectionId, move) => {
    if (changed !== document) return;
    const field = sectionId && fields.get(sectionId);
    if (field) field.show(move);
    else draw();
  });
  draw();
  return {
    element,
    remove(): void {
      // Stopped first, so that no later change draws or binds again.
      stop();
      for (const field of fields.values()) field.unbind();
      element.remove();
    },
  };
}
