import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import type { ScriptureWitness } from '../core/deep/replies';
import { readerLink, readKey } from '../core/deep/verse-keys';
import { when } from '../core/deep/views';

const TOAST_MS = 2200;
/** The key of a range, "ACT.2.38-41", leads to its first verse. */
const KEY_START = /^([a-z\d]+)\.(\d+)\.(\d+)/i;

function addressOf(canonical: string): string | undefined {
  const verse = readKey(canonical, KEY_START);
  return verse && readerLink(verse);
}

/** Opens the verse side panel where the key names one verse, and otherwise the reader. */
function verseLink({ ref, canonical }: ScriptureWitness) {
  const verse = readKey(canonical);
  const address = addressOf(canonical);
  const open = (event: Event) => {
    if (!address) event.preventDefault();
    if (!verse || !ref || !window.openVersePanel) return;
    event.preventDefault();
    window.openVersePanel(ref, verse.bid, verse.c, verse.v);
  };
  return html`<a class="pg-verse-link hub-ref" href=${address ?? '#'} data-ref=${ref} data-book=${verse?.bid ?? nothing}
    data-ch=${verse?.c ?? nothing} data-v=${verse?.v ?? nothing} @click=${open}>${ref}</a>`;
}

/** A verse as a chip, which always leads to the reader. */
export function verseChip({ ref, canonical }: Pick<ScriptureWitness, 'ref' | 'canonical'>) {
  const address = addressOf(canonical);
  return html`<a class="pg-chip hub-chip" href=${address ?? '#'}
    @click=${(event: Event) => address || event.preventDefault()}>${ref}</a>`;
}

export const verseChips = (verses: ScriptureWitness[]) =>
  when(verses.length, () => html`<div class="hub-chips">${verses.map(verseChip)}</div>`);

export function verseCard(verse: ScriptureWitness) {
  return html`<div class="pg-verse dr-verse-card">
    <div class="dr-line">${verseLink(verse)}${verseButton(verse, 'Passage Guide verse')}</div>
    ${when(verse.text, () => html`<p class="hub-quote">${verse.text}</p>`)}
  </div>`;
}

export function scriptureRow(verse: ScriptureWitness, source: string) {
  const { ref, canonical, text } = verse;
  return html`<div class="pg-scripture hub-edge dr-line">
    <p>${addressOf(canonical) ? verseLink(verse) : html`<span class="hub-chip">${ref}</span>`}${when(text, () => html`<span class="hub-quote"> — ${text}</span>`)}</p>
    ${verseButton(verse, source)}
  </div>`;
}

function verseButton({ ref, canonical }: ScriptureWitness, source: string) {
  return trayButton(ref, () => (ref ? window.BuilderTray?.pushVerse(ref, { source, canonical }) : null));
}

export function textButton(title: string, text: string) {
  return trayButton(`"${title}"`, () => window.BuilderTray?.pushText(title, text, 'Passage Guide'));
}

function trayButton(name: string, push: () => string | null | undefined) {
  const send = (event: MouseEvent) => {
    event.stopPropagation();
    if (event.detail > 1 || !window.BuilderTray || push() === null) return;
    showNoticeAs('qv-pg-toast', phrase`Added ${name} to Builder Tray`, TOAST_MS);
  };
  return html`<button type="button" class="dr-to-tray hub-btn-text" title="Add to Builder Tray" @click=${send}>+ Tray</button>`;
}
