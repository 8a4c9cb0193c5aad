/*
 * Shows one study in a dialog, with its items, and lets the user remove an item or delete the
 * study. A single dialog serves all studies, and `currentId` remembers which one it holds.
 * `openStudy` is the one way in: it fetches the study, draws it, opens the dialog and notes the id
 * in the address, which closing empties again. `refreshStudy` takes the same path after a change.
 */
import { countOf, dotted, withEllipsis } from '../../lib/basics/wording';
import { noteInAddress } from '../../lib/links/parameters';
import { html, nothing } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { closeButtonView, createDialog } from '../../lib/ui/overlays/dialog';
import { redraw } from '../../lib/ui/overlays/layers';
import { toastAction } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import { emptyState } from '../../lib/ui/states';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { titleOf } from '../../my-library/core/title-and-address';
import { fmtDate } from '../core/dates';
import type { Study, StudyItem } from '../core/studies';
import { isPassage, kindOfItem, labelForKind, linkFor } from '../core/study-items';

// Whoever goes to one of its items comes back to the open study.
const dialog = createDialog({ id: 'jnStudyDialog', onClose: () => noteInAddress({ study: '' }) });
/**
 * Keeps its value after closing, so it says which study is open only while the dialog is.
 */
let currentId = '';

/** Opens a study's dialog. False where no study has this id. */
export function openStudy(id: string): boolean {
  const study = window.JourneyStudies?.get(id);
  // Leaves before anything is changed: a dialog that is already open keeps its content, and the
  // address its id.
  if (!study) return false;
  currentId = id;
  dialog.element.ariaLabel = titleOf('study', study.title);
  redraw(view(study), dialog.element);
  dialog.open();
  noteInAddress({ study: id });
  return true;
}

/** Draws the open study anew. One that was deleted elsewhere stays as it was until the dialog closes. */
export function refreshStudy(): void {
  // This calls `openStudy` on a dialog that is open already, so that function has to bear being
  // repeated.
  if (dialog.isOpen()) openStudy(currentId);
}

async function deleteStudy(id: string): Promise<void> {
  const isSure = await confirm({
    title: 'Delete this study?',
    message: 'Items you saved elsewhere (verses, notes, chats) are not affected.',
    ok: 'Delete',
    danger: true,
  });
  if (!isSure) return;
  // Closing comes first, so that the dialog does not go on showing a study that is gone.
  dialog.close();
  window.JourneyStudies?.remove(id);
}

function view(study: Study) {
  const { title, description, items, updated } = study;
  // Removing an item moves the next one up under the pointer, where the second click of a double
  // click would remove that as well. The list therefore ignores it.
  const list =
    items.length > 0
      ? html`<ul class="hub-list" @click=${ignoreSecondClick}>${items.map((item) => itemRow(study, item))}</ul>`
      : emptyState(
          'Open Explorer, Reader, or Word Study and use "Add to study" to drop items into this folder.',
          {
            title: 'Nothing here yet',
          },
        );
  return html`<div class="hub-modal jn-dialog">
    <div class="hub-modal-head">
      <hgroup>
        <p class="hub-eyebrow">${fmtDate(updated)} · ${countOf(items.length, 'item')}</p>
        <h2>${titleOf('study', title)}</h2>
      </hgroup>
      ${closeButtonView(dialog.close)}
    </div>
    <div class="hub-modal-body">
      ${description ? html`<p class="jn-study-description hub-typed" dir=${typedDirection(description)}>${typedView(description)}</p>` : nothing} ${list}
    </div>
    <div class="hub-modal-foot">
      <button type="button" class="jn-delete-study hub-btn-danger" @click=${() => deleteStudy(study.id)}>Delete study</button>
      <button type="button" @click=${() => dialog.close()}>${t('common.close', 'Close')}</button>
    </div>
  </div>`;
}

/** What was filed with an item, which may be all that is left of it. */
function noteView(note: string) {
  // Folded at first, so that a long text does not push the other items away.
  return html`<details class="jn-item-note">
    <summary>Text</summary>
    <p class="hub-typed" dir=${typedDirection(note)}>${typedView(note)}</p>
  </details>`;
}

function itemRow(study: Study, item: StudyItem) {
  const { id, kind, label, ref, canonical, source, note, ts } = item;
  const address = linkFor(item);
  // The first of these that is not empty names the item, down to its bare kind, such as "verse
  // item".
  const title = label || ref || canonical || `${kind} item`;
  // A verse's reference stands above its label, which is often the verse's words alone.
  const passage = ref && isPassage(ref) && !title.includes(ref) ? ref : undefined;
  function remove(): void {
    const studies = window.JourneyStudies;
    // Undo is offered only if the store did remove something. It names the item by the study this
    // row was drawn from and by its id.
    if (!studies?.removeItem(study.id, id)) return;
    toastAction(phrase`Removed ${withEllipsis(title, 40)}.`, 'Undo', () => studies.restoreItem(study, id));
  }
  // The note is left out where it is blank or already serves as the title. A source such as
  // `collab:reader` is shown without its prefix, as "reader", and an item without an address gets
  // no link.
  return html`<li class="jn-item hub-row">
    <div class="hub-row-main">
      ${passage ? html`<p class="hub-eyebrow hub-accent">${passage}</p>` : nothing}
      <p class="jn-item-title hub-quote hub-excerpt">${title}</p>
      <small>${dotted(phrase(labelForKind(kindOfItem(item))), phrase(source?.replace(/^collab:/, '') ?? ''), fmtDate(ts))}</small>
      ${note.trim() && note !== title ? noteView(note) : nothing}
    </div>
    ${address ? html`<a class="hub-btn-text hub-accent" href=${address}>Open</a>` : nothing}
    <button type="button" class="hub-icon-btn hub-btn-small" aria-label="Remove"
      @click=${remove}>✕</button>
  </li>`;
}
