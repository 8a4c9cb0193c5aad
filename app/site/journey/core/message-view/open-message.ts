/*
 * Shows one message in a dialog and carries out what its buttons ask: pin, star, archive, copy,
 * delete, edit, or filter by a tag. `open` looks the message up, draws it and notes its id in the
 * address, which is emptied again on closing. The message last found stays in `shown`, from which
 * each drawing is made, and a running timer stands for the "Copied" state of the button. Pinning
 * and starring leave the dialog open and count on `refresh` being called after the store has
 * changed.
 */
import { dotted } from '../../../lib/basics/wording';
import { copyFormatted } from '../../../lib/export/clipboard';
import { noteInAddress } from '../../../lib/links/parameters';
import { ownLink, readerLink } from '../../../lib/links/resource';
import { html, nothing } from '../../../lib/page/page';
import { phrase, t } from '../../../lib/page/translate';
import { closeButtonView, createDialog } from '../../../lib/ui/overlays/dialog';
import { redraw } from '../../../lib/ui/overlays/layers';
import { confirm, prompt } from '../../../lib/ui/overlays/questions';
import { linesView } from '../../../lib/ui/verses-view';
import { NOTE_TYPE } from '../../../lib/writing/clipboard';
import { typedDirection, typedView } from '../../../lib/writing/turning';
import { TOOLS, toolAt } from '../../../shared/tools/core/tools';
import { asMarkup, asNote, piecesOf } from '../copied-message';
import { fmtDate } from '../dates';
import { type Message, refsOf, type VerseAnchor } from '../messages';
import { openMbCompose } from './compose';
import { categoryLabel } from './filters';
import type { MessageViewOptions } from './options';

export interface MessageDialog {
  /** Does nothing for a message that doesn't exist. */
  open(id: string): void;
  /** Shows the open message as it is now; as it was, where it has been deleted elsewhere. */
  refresh(): void;
}

/** The dialog in which one message is read, with all that can be done to it. */
export function createMessageDialog(
  options: MessageViewOptions,
  onTag: (tag: string) => void,
): MessageDialog {
  // Whoever goes to one of its verses comes back to the open message.
  const dialog = createDialog({ id: 'mbViewDialog', onClose: () => noteInAddress({ msg: '' }) });
  // Isn't emptied on closing or when a lookup fails, so there is still something to draw once the
  // message is gone from the store.
  let shown: Message | undefined;
  // Set only while the Copy button shows its tick; `view` reads it as a flag.
  let copiedTimer: ReturnType<typeof setTimeout> | undefined;

  // Draws in either case, and tells whether the store still has the message. `open` stops at
  // false, `refresh` doesn't mind it.
  function show(id: string): boolean {
    const message = window.MessageBank?.get(id);
    if (message) shown = message;
    draw();
    return Boolean(message);
  }

  function draw(): void {
    if (!shown) return;
    dialog.element.ariaLabel = shown.title || '(untitled)';
    redraw(view(shown), dialog.element);
  }

  function open(id: string): void {
    // Without this, the tick earned by one message would still stand on the next one opened.
    endCopied();
    if (!show(id)) return;
    dialog.open();
    noteInAddress({ msg: id });
  }

  function endCopied(): void {
    clearTimeout(copiedTimer);
    copiedTimer = undefined;
    draw();
  }

  // The plain text comes from the store's export, and the form for notes goes with it. Markup is
  // added only for a message with a link. Where the clipboard refuses, the text is offered in a
  // prompt to be copied by hand.
  async function copy(message: Message): Promise<void> {
    const text = window.MessageBank?.export([message.id]);
    if (!text) return;
    const forNotes = { [NOTE_TYPE]: asNote(message) };
    const formatted = message.link ? { ...forNotes, 'text/html': asMarkup(message) } : forNotes;
    if (await copyFormatted(text, formatted, '', '')) {
      // A second copy starts the time afresh; otherwise the first timer would take the tick away
      // too early. The drawing has to follow the new timer, as that is what makes the tick appear.
      clearTimeout(copiedTimer);
      copiedTimer = setTimeout(endCopied, options.copiedMs);
      draw();
    } else {
      await prompt({ message: options.copyPrompt, value: text, rows: 8 });
    }
  }

  async function remove({ id, title }: Message): Promise<void> {
    const message = phrase`Delete "${title || phrase('this message')}"? This cannot be undone.`;
    // Declining leaves the dialog open with the message in it.
    if (await confirm({ message, ok: 'Delete', danger: true }))
      closeAnd(() => window.MessageBank?.remove(id));
  }

  // Closing comes first, so that the action can open the compose dialog in its place, or remove
  // the message it showed.
  function closeAnd(action: () => unknown): void {
    dialog.close();
    action();
  }

  function tool(sign: string, label: string, action: () => unknown, tooltip = label) {
    return html`<button type="button" class="hub-btn-quiet" title=${options.hasTooltips ? tooltip : nothing}
      @click=${action}>${sign} ${label}</button>`;
  }

  function view(message: Message) {
    const { id, title, category, body, tags, link, pinned, starred, archived, updatedAt } = message;
    const bank = window.MessageBank;
    const eyebrow = [categoryLabel(category), pinned && '⊛', starred && '◈', fmtDate(updatedAt)];
    const verse = (ref: string) => html`<a class="mb-verse hub-chip" href=${readerLink(ref)}>${ref}</a>`;
    const address = ownLink(link);
    const key = toolAt(address);
    // An empty array rather than `nothing`, because `flat` drops it: without link and verses,
    // `chips` gets no entries and draws no row, whereas `nothing` would count as one.
    const origin = key
      ? html`<a class="mb-verse hub-chip" href=${address}>${phrase('Open in')} ${phrase(TOOLS[key].name)}</a>`
      : [];
    const tag = (name: string) =>
      html`<button type="button" class="hub-chip" @click=${() => closeAnd(() => onTag(name))}>${name}</button>`;
    return html`<div class="hub-modal jn-dialog mb-view">
      <div class="hub-modal-head">
        <hgroup>
          <p class="hub-eyebrow">${dotted(...eyebrow)}</p>
          <h2>${typedView(title) || phrase('(untitled)')}</h2>
        </hgroup>
        ${closeButtonView(dialog.close)}
      </div>
      <div class="hub-modal-body hub-stack" tabindex="0">
        ${chips([origin, refsOf(message).map(verse)].flat())}
        ${body ? html`<p class="mb-view-body hub-quote hub-typed" dir=${typedDirection(body)}>${piecesOf(message).map(pieceView)}</p>` : nothing}
        ${chips(tags.map(tag))}
      </div>
      <div class="hub-modal-foot">
        <div class="mb-view-tools">
          ${tool('⊛', pinned ? 'Unpin' : 'Pin', () => bank?.pin(id))}
          ${tool(starred ? '◈' : '◇', starred ? 'Unstar' : 'Star', () => bank?.star(id))}
          ${tool('⊘', archived ? 'Unarchive' : 'Archive', () => closeAnd(() => bank?.archive(id)))}
          ${tool(copiedTimer ? '✓' : '⎘', copiedTimer ? 'Copied' : 'Copy', () => copy(message), 'Copy to clipboard')}
        </div>
        <button type="button" class="hub-btn-danger" @click=${() => remove(message)}>Delete</button>
        <button type="button" @click=${() => closeAnd(() => openMbCompose({ message, onSaved: open }))}>Edit</button>
        <button type="button" class="hub-btn-primary" @click=${() => dialog.close()}>${t('common.close', 'Close')}</button>
      </div>
    </div>`;
  }

  // Looks the message up again by its id, and leaves a closed dialog alone.
  return { open, refresh: () => shown && dialog.isOpen() && show(shown.id) };
}

function chips(all: unknown[]) {
  return all.length > 0 ? html`<div class="hub-chips">${all}</div>` : nothing;
}

/**
 * A string is what was typed; anything else is a passage found in the body, drawn with its
 * reference.
 */
const pieceView = (piece: string | VerseAnchor) =>
  typeof piece === 'string' ? typedView(piece) : linesView(piece.ref, piece.text);
