import { html, render } from '../../lib/page';
import { refAtEnd } from './references';

interface Verse {
  ref: string;
  text: string;
}

/** Offers the verse whose reference stands before the caret of a plain text area. */
export interface Autocomplete {
  /** The typed text stays as it is: what becomes of the verse is the caller's business. */
  attach(area: HTMLTextAreaElement, onInsert: (verse: Verse) => void): void;
  hide(): void;
}

const PAUSE_MS = 250;
const BLUR_MS = 150;
const ROOM_AT_RIGHT = 340;

const takers = new WeakMap<HTMLTextAreaElement, (verse: Verse) => void>();
let offer: { area: HTMLTextAreaElement; verse: Verse } | undefined;
let dropdown: HTMLElement | undefined;
let timer = 0;
/** Only the latest lookup may show its verse. */
let turn = 0;

export const autocomplete: Autocomplete = { attach, hide };

function attach(area: HTMLTextAreaElement, onInsert: (verse: Verse) => void): void {
  if (!takers.has(area)) {
    area.addEventListener('input', () => {
      clearTimeout(timer);
      timer = window.setTimeout(() => lookUp(area), PAUSE_MS);
    });
    area.addEventListener('keydown', (event) => {
      if (offer?.area !== area) return;
      if (event.key === 'Escape') hide();
      else if (event.key === 'Enter' || event.key === 'Tab') commit(event);
    });
    area.addEventListener('blur', () => setTimeout(hide, BLUR_MS));
  }
  takers.set(area, onInsert);
}

function hide(): void {
  turn++;
  offer = undefined;
  if (dropdown) dropdown.hidden = true;
}

function commit(event: Event): void {
  if (!offer) return;
  event.preventDefault();
  const { area, verse } = offer;
  takers.get(area)?.(verse);
  hide();
  area.focus();
}

async function lookUp(area: HTMLTextAreaElement): Promise<void> {
  const before = area.value.slice(0, area.selectionStart);
  const [ref, own] = [refAtEnd(before), ++turn];
  const found = ref ? await window.BX_Verse?.fetchVerse(ref) : undefined;
  if (own !== turn) return;
  if (!found || 'error' in found || document.activeElement !== area) return hide();
  offer = { area, verse: { ref: found.ref, text: found.text } };
  dropdown ??= document.body.appendChild(
    Object.assign(document.createElement('div'), { className: 'bx-ac' }),
  );
  render(
    html`<div class="bx-ac-item active" @mousedown=${commit}><strong>${found.ref}</strong> <span>${found.text}</span></div>`,
    dropdown,
  );
  const { left, top } = belowCaret(area, before);
  dropdown.style.top = `${top}px`;
  dropdown.style.setProperty('--left', `${Math.min(left, innerWidth - ROOM_AT_RIGHT)}px`);
  dropdown.hidden = false;
}

const COPIED_STYLES = [
  'font-size',
  'font-family',
  'font-weight',
  'font-style',
  'line-height',
  'padding',
  'letter-spacing',
];

/** A text area doesn't tell where its caret is, so a hidden copy of it is measured. */
function belowCaret(area: HTMLTextAreaElement, before: string): { left: number; top: number } {
  const style = getComputedStyle(area);
  const [copy, marker] = [document.createElement('div'), document.createElement('span')];
  copy.className = 'bx-ac-copy';
  for (const name of COPIED_STYLES) copy.style.setProperty(name, style.getPropertyValue(name));
  copy.style.width = `${area.clientWidth}px`;
  marker.textContent = '|';
  copy.append(before, marker);
  document.body.append(copy);
  const { left, top } = area.getBoundingClientRect();
  const line = Number.parseFloat(style.lineHeight) || 20;
  const place = { left: left + marker.offsetLeft, top: top + marker.offsetTop - area.scrollTop + line };
  copy.remove();
  return place;
}
