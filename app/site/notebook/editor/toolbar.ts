/*
 * Draws the toolbar of a note and fills its two popups, one with colours and one with further
 * actions. Both popups are created once and shared by all notes: a click on their button renders
 * the contents for the note at hand and then toggles the popup. The bar keeps no state of its own.
 * What is pressed, hidden or differently labelled follows from the note and `page.state` at each
 * call, so it must be drawn again when these change.
 */
import { html, nothing, render } from '../../lib/page/page';
import { createMenu } from '../../lib/ui/overlays/menu';
import { createPopover, type Popover } from '../../lib/ui/overlays/popover';
import { enterText } from '../../lib/ui/stay-in-text';
import { commandRows } from '../actions/commands';
import { changeNote, togglePin } from '../actions/note-actions';
import type { NotebookNote } from '../core/types';
import { lockNote, unlockNote } from '../locking/lock';
import { textOf } from '../locking/unlocked-copy';
import { showDetailPanel } from '../panel/detail-panel';
import { COLORS, labelOf, toneOf } from '../shell/colours';
import type { DetailTab, NotebookPage } from '../shell/state';
import { enterFocus } from './focus-mode';
import { showPreview, showText } from './preview-mode';

const colourPopover = createPopover({ className: 'nb-colours', label: 'Color label' });
const moreMenu: Popover = createMenu({
  id: 'nb-more-menu',
  label: 'More actions',
  align: 'end',
  // Takes the rows away on closing, as they act on the one note for which they were made.
  // `moreMenu` is read only when this runs, by which time it is assigned.
  onClose: () => render(nothing, moreMenu.element),
});

/** Closes the toolbar's popover and menu, which belong to the note for which they were opened. */
export function closePopups(): void {
  colourPopover.close();
  moreMenu.close();
}

export function toolbar(page: NotebookPage, note: NotebookNote) {
  const { id, pinned = false } = note;
  const { previewMode, detailPanel } = page.state;
  // Only undefined means locked. A note whose text is empty is not, so a test for a falsy text
  // would be wrong here.
  const isLocked = textOf(page.state, note) === undefined;
  // The button of the tab that is showing passes undefined instead of its tab, so a second click
  // takes back the first.
  const panelButton = (action: string, label: string, title: string, tab: DetailTab) =>
    button(
      action,
      label,
      title,
      () => showDetailPanel(page, detailPanel === tab ? undefined : tab),
      detailPanel === tab,
    );
  // "Edit" is there only during the preview. Its click lets `showText` end the preview first, and
  // then hands the field to `enterText`.
  return html`<div class="nb-toolbar">
    <div role="group" aria-label="Note">
      ${button('focus', '⛶ Focus', 'Distraction-free writing (⌘⇧F)', () => enterFocus(page))}
      ${button('pin', pinned ? 'Pinned' : 'Pin', pinned ? 'Unpin' : 'Pin to top', () => togglePin(page, id), pinned)}
      <button type="button" class="hub-btn-quiet hub-btn-small" data-nb="colorpicker" title="Color label"
        aria-expanded="false" @click=${(event: Event) => toggleColours(page, note, event)}
        ><span class="hub-dot" style=${toneOf(note.color)}></span> Color</button>
    </div>
    <div role="group" aria-label="View" ?hidden=${isLocked}>
      ${button('prevtab', 'Preview', 'Preview rendered markdown', () => showPreview(page), previewMode)}
      ${previewMode ? button('writetab', 'Edit', 'Back to edit', () => enterText(showText(page), { preventScroll: true })) : nothing}
    </div>
    <div role="group" aria-label="Tools">
      ${
        isLocked
          ? button('unlockbtn', 'Unlock', 'Unlock encrypted note', () => unlockNote(page, id), true)
          : button('lockbtn', 'Lock', 'Encrypt note', () => lockNote(page, id))
      }
      <span class="nb-panel-buttons">
        ${panelButton('history', 'History', 'Version history', 'history')}
        ${panelButton('aitoggle', '✦ AI', 'AI Study Assistant', 'ai')}
        ${panelButton('xrefstoggle', 'Xrefs', 'Cross-references', 'xrefs')}
      </span>
    </div>
    <button type="button" class="hub-icon-btn hub-btn-small" data-nb="moremenu" title="More actions"
      aria-label="More actions" aria-haspopup="menu" aria-expanded="false"
      @click=${(event: Event) => toggleMoreMenu(page, id, event)}>⋯</button>
  </div>`;
}

/**
 * Without `isActive` the button gets no aria-pressed and counts as a plain one, while false marks
 * a toggle that is off. Hence `??`, as `||` would treat both alike.
 */
function button(action: string, label: string, title: string, run: () => unknown, isActive?: boolean) {
  return html`<button type="button" class="hub-btn-quiet hub-btn-small" data-nb=${action} title=${title}
    aria-pressed=${isActive ?? nothing} @click=${run}>${label}</button>`;
}

/**
 * `currentTarget` is the button even if the click fell on the dot inside it. It must be read while
 * the event is handled, since it is null afterwards.
 */
function toggleColours(page: NotebookPage, note: NotebookNote, { currentTarget }: Event): void {
  function setNoteColor(color: string): void {
    colourPopover.close();
    changeNote(page, note.id, { color });
  }
  const dots = COLORS.map(({ id, label }) => {
    // The note's colour is compared by way of `labelOf`, which gives an entry with an id like
    // those in COLORS. The chosen dot is also the one marked for the focus.
    const isChosen = id === labelOf(note.color).id;
    return html`<button type="button" class="hub-icon-btn" data-nb="color" data-color=${id} title=${label}
      aria-label=${label} aria-pressed=${isChosen} ?autofocus=${isChosen} @click=${() => setNoteColor(id)}
      ><span class="hub-dot" style=${toneOf(id)}></span></button>`;
  });
  // The dots are rendered before the popup is toggled, so it never opens with those of another
  // note.
  render(dots, colourPopover.element);
  colourPopover.toggle(currentTarget as Element);
}

function toggleMoreMenu(page: NotebookPage, id: string, { currentTarget }: Event): void {
  const rows = commandRows(page, id, [
    'pdf',
    'md',
    'docx',
    'import',
    'share',
    'share-friend',
    'builder',
    'copy',
  ]);
  // A click that closes the menu renders the rows too, and `onClose` then removes them again.
  render(rows, moreMenu.element);
  moreMenu.toggle(currentTarget as Element);
}
