import { html, nothing } from '../../lib/page/page';
import { applyEdit } from '../core/views/text-field';
import { type Format, formatEdit } from './formatting';

const SIGNS: Record<Format, string> = {
  bold: 'B',
  italic: 'I',
  h1: 'H1',
  h2: 'H2',
  quote: '❝',
  bullet: '•',
  hr: '──',
};

const KEYS = new Map<string, Format>([
  ['b', 'bold'],
  ['i', 'italic'],
]);

function applyFormat(field: Element | null, format: Format): void {
  if (!(field instanceof HTMLTextAreaElement)) return;
  applyEdit(field, formatEdit(field.value, field.selectionStart, field.selectionEnd, format));
}

/** The buttons, each with its tooltip, that format the text area of that id. It keeps the focus meanwhile. */
export function formatBar(fieldId: string, titles: [Format, string][]) {
  const button = ([format, title]: [Format, string]) =>
    html`<button type="button" class="hub-icon-btn hub-btn-small" data-nb="fmt" data-fmt=${format} title=${title}
      aria-label=${/\w/.test(SIGNS[format]) ? nothing : title}
      @click=${() => applyFormat(document.getElementById(fieldId), format)}>${SIGNS[format]}</button>`;
  return html`<div class="nb-format-bar" role="group" aria-label="Formatting"
    @mousedown=${(event: Event) => event.preventDefault()}>${titles.map(button)}</div>`;
}

/** Ctrl+B and Ctrl+I in a text area. */
export function formatByKey(event: KeyboardEvent): void {
  const format = KEYS.get(event.key.toLowerCase());
  if (!format || !(event.ctrlKey || event.metaKey) || event.shiftKey || event.altKey) return;
  event.preventDefault();
  applyFormat(event.currentTarget as Element, format);
}
