/*
 * Draws a row of formatting buttons for one text area. A click looks the area up by its id at that
 * moment and hands it to `change`, with the button's command from FORMATS.
 */
import { html, nothing } from '../../lib/page/page';
import { change } from '../../lib/writing/written-field';
import { FORMATS, type Format } from '../core/text/formats';

const SIGNS: Record<Format, string> = {
  bold: 'B',
  italic: 'I',
  h1: 'H1',
  h2: 'H2',
  quote: '❝',
  bullet: '•',
  hr: '──',
};

/** The buttons, each with its tooltip, that format the text area of that id. It keeps the focus meanwhile. */
export function formatBar(fieldId: string, titles: [Format, string][]) {
  function format(name: Format): void {
    const field = document.getElementById(fieldId);
    if (field instanceof HTMLTextAreaElement) change(field, FORMATS[name]);
  }
  // A sign without a letter or digit, such as ❝, gets the title as its aria-label; B or H1 is read
  // out as it stands.
  const button = ([name, title]: [Format, string]) =>
    html`<button type="button" class="hub-icon-btn hub-btn-small" data-nb="fmt" data-fmt=${name} title=${title}
      aria-label=${/\w/.test(SIGNS[name]) ? nothing : title} @click=${() => format(name)}>${SIGNS[name]}</button>`;
  return html`<div class="nb-format-bar" role="group" aria-label="Formatting"
    @mousedown=${(event: Event) => event.preventDefault()}>${titles.map(button)}</div>`;
}
