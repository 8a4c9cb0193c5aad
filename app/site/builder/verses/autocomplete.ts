import { debounced } from '../../lib/basics/timing';
import { html } from '../../lib/page/page';
import { createSuggestions } from '../../lib/ui/suggestions';
import { refAtEnd } from './references';

interface Verse {
  ref: string;
  text: string;
}

/** Offers the verse whose reference stands before the caret of a plain text area. */
export interface Autocomplete {
  /** Offers verses in a text area. Its text stays as it is: what becomes of the verse is the caller's business. */
  attach(area: HTMLTextAreaElement, onInsert: (verse: Verse) => void): void;
  hide(): void;
}

const PAUSE_MS = 250;

const takers = new WeakMap<Element, (verse: Verse) => void>();
const dropdown = createSuggestions<Verse>({
  id: 'bxVerseOffer',
  className: 'bx-ac',
  label: 'Verse to insert',
  choosesFirst: true,
  takesByTab: true,
  atCaret: true,
  sharesEscape: true,
  row: ({ ref, text }) => html`<div class="bx-ac-item"><strong>${ref}</strong> <span>${text}</span></div>`,
  take(verse, area) {
    takers.get(area)?.(verse);
    area.focus();
  },
});
const lookUpSoon = debounced(PAUSE_MS, lookUp);
/** The number of the latest lookup, which alone may show its verse. */
let turn = 0;

export const autocomplete: Autocomplete = { attach, hide };

function attach(area: HTMLTextAreaElement, onInsert: (verse: Verse) => void): void {
  if (!takers.has(area)) {
    area.addEventListener('input', () => lookUpSoon(area));
    // The offer has one row, so the arrows go on moving the caret.
    area.addEventListener('keydown', (event) => event.key.startsWith('Arrow') || dropdown.onKey(event));
    area.addEventListener('blur', hide);
  }
  takers.set(area, onInsert);
}

function hide(): void {
  turn++;
  dropdown.hide();
}

async function lookUp(area: HTMLTextAreaElement): Promise<void> {
  const [ref, own] = [refAtEnd(area.value.slice(0, area.selectionStart)), ++turn];
  const found = ref ? await window.BX_Verse?.fetchQuotes(ref) : undefined;
  if (own !== turn) return;
  if (!found || 'error' in found || document.activeElement !== area) hide();
  else
    dropdown.show(
      area,
      found.quotes.map(({ ref, txt }) => ({ ref, text: txt })),
    );
}
