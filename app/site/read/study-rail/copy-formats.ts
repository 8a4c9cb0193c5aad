import { html, render } from '../../lib/page';
import { readText, writeText } from '../../lib/store/storage';
import { versePlainText, verseRef } from '../chapter/verse-resource';
import { keepTabInside, placeUnder } from '../popover';
import { copyToClipboard } from './sharing';

type FormatId = 'plain' | 'ref_first' | 'md';

const FORMAT_KEY = 'qv_copy_fmt_v1';

const formats: { id: FormatId; name: string; copied: string }[] = [
  { id: 'plain', name: 'Plain text', copied: 'Copied (Plain)' },
  { id: 'ref_first', name: 'Reference first', copied: 'Copied (Ref first)' },
  { id: 'md', name: 'Markdown blockquote', copied: 'Copied (Markdown)' },
];

let menu: { element: HTMLElement; button: HTMLElement; watch: AbortController } | undefined;

export function buildCopyStr(verse: number, format: FormatId): string {
  const [text, ref] = [versePlainText(verse), verseRef(verse)];
  if (format === 'ref_first') return `${ref} — ${text}`;
  if (format === 'md') return `> ${text}\n> — ${ref} (KJV)`;
  return `${text}  — ${ref}`;
}

/** Asks in which form to copy a verse, in a menu under the button that was pressed. */
export function copyVerse(verse: number, button: HTMLElement): void {
  closeCopyMenu();
  const element = document.createElement('div');
  const watch = new AbortController();
  const { signal } = watch;
  element.className = 'copy-fmt-pop';
  element.role = 'group';
  element.ariaLabel = 'Copy as';
  render(menuView(verse), element);
  element.addEventListener('keydown', keepTabInside);
  document.body.append(element);
  placeUnder(button, element);
  element.querySelector('button')?.focus();
  const closeFromOutside = ({ target }: Event) => {
    if (!element.contains(target as Node)) closeCopyMenu();
  };
  document.addEventListener('click', closeFromOutside, { capture: true, signal });
  menu = { element, button, watch };
}

function menuView(verse: number) {
  const last = readText(FORMAT_KEY);
  const choose = ({ id, copied }: (typeof formats)[number]) => {
    closeCopyMenu();
    writeText(FORMAT_KEY, id);
    copyToClipboard(buildCopyStr(verse, id), copied);
  };
  return html`<span class="copy-fmt-label">Copy as</span>
    ${formats.map(
      (format) => html`<button
        type="button"
        class=${format.id === last ? 'active' : ''}
        aria-current=${format.id === last}
        @click=${() => choose(format)}
      >${format.name}</button>`,
    )}`;
}

/** False when it wasn't open. */
export function closeCopyMenu(): boolean {
  if (!menu) return false;
  const { element, button, watch } = menu;
  menu = undefined;
  watch.abort();
  if (element.contains(document.activeElement)) button.focus({ preventScroll: true });
  element.remove();
  return true;
}
