import { keyed } from 'lit-html/directives/keyed.js';
import { html } from '../lib/page';

/**
 * A text in an element of its own, which a new text replaces: where the hover previews have marked references, the
 * text's nodes are no longer those that were drawn, and can't be changed in place.
 */
export function prose(className: string, text: string) {
  return keyed(text, html`<p class=${className}>${text}</p>`);
}
