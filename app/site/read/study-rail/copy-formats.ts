/*
 * Offers the forms in which verses can be copied, in a menu made anew for each opening, and copies
 * in the chosen one. The choice is stored and marked the next time the menu is drawn; it is never
 * applied without asking.
 */
import { copyPassage } from '../../lib/export/clipboard';
import { html, render } from '../../lib/page/page';
import { readText, writeText } from '../../lib/store/storage';
import { createPopover, type Popover } from '../../lib/ui/overlays/popover';
import { buildCopyStr, type Copied, type FormatId } from '../core/copied-forms';
import { afterNoteEditor } from '../notes/note-editor';

const FORMAT_KEY = 'qv_copy_fmt_v1';

const formats: { id: FormatId; name: string; copied: string }[] = [
  { id: 'plain', name: 'Plain text', copied: 'Copied (Plain)' },
  { id: 'ref_first', name: 'Reference first', copied: 'Copied (Ref first)' },
  { id: 'md', name: 'Markdown blockquote', copied: 'Copied (Markdown)' },
];

let menu: Popover | undefined;

/** Asks in which form to copy the verses of a reference, in a menu under the button that was pressed. */
export function copyVerses(ref: string, verses: Copied, button: HTMLElement): void {
  // A second press on the same button closes its menu instead of opening another.
  if (button.ariaExpanded === 'true') {
    closeCopyMenu();
    return;
  }
  const popover = createPopover({
    className: 'copy-fmt-pop hub-menu',
    label: 'Copy as',
    gap: 4,
    escape: afterNoteEditor(closeCopyMenu),
    // The next opening makes a new popover, so a closed one would otherwise stay behind in the
    // page.
    onClose: () => popover.element.remove(),
  });
  render(menuView(ref, verses), popover.element);
  popover.open(button);
  popover.element.querySelector('button')?.focus();
  menu = popover;
}

function menuView(ref: string, verses: Copied) {
  const last = readText(FORMAT_KEY);
  // The menu closes before the copying starts, and the form is remembered whether or not the
  // copying succeeds.
  const choose = ({ id, copied }: (typeof formats)[number]) => {
    closeCopyMenu();
    writeText(FORMAT_KEY, id);
    void copyPassage({ ref, text: verses.text }, buildCopyStr(verses, id), copied);
  };
  return html`<div class="hub-menu-heading">Copy as</div>
    ${formats.map(
      (format) => html`<button
        type="button"
        class="hub-menu-item ${format.id === last ? 'active' : ''}"
        aria-current=${format.id === last}
        @click=${() => choose(format)}
      >${format.name}</button>`,
    )}`;
}

/**
 * Does nothing before the first menu has been opened.
 */
function closeCopyMenu(): void {
  menu?.close();
}
