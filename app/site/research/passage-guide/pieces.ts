/*
 * Supplies the small parts that guide cards are made of: links and chips for verses, and buttons
 * that send a verse or a text to the Builder Tray. Links get their address from the passage that a
 * verse's ref and canonical name together. Both kinds of button end in trayButton, which confirms
 * a push with a notice only when the tray reports one.
 */
import { linkOf } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import { quotationView } from '../../lib/ui/verses-view';
import type { ScriptureWitness } from '../core/deep/replies';
import { passageNamed, readerLink } from '../core/deep/verse-keys';
import { when } from '../core/deep/views';

const TOAST_MS = 2200;

type Cited = Pick<ScriptureWitness, 'ref' | 'canonical'>;

function addressOf(cited: Cited): string | undefined {
  const passage = passageNamed(cited);
  return passage && readerLink(passage);
}

/** Opens the verse side panel for a single verse, and otherwise the reader. */
function verseLink(cited: Cited) {
  const { ref } = cited;
  const { book, c, v, v2 } = passageNamed(cited) ?? {};
  const address = addressOf(cited);
  const open = (event: Event) => {
    // In the split view, the reader in the other pane has taken the click.
    if (event.defaultPrevented) return;
    // With no address the href is "#", and following it would wipe the passage from the fragment.
    if (!address) event.preventDefault();
    // Acts 2:38 opens in the side panel. A range such as Acts 2:37-39 has a v2, so the click goes
    // on to the reader, as it does where the page has no panel.
    if (!book || !c || !v || v2 || !ref || !window.openVersePanel) return;
    event.preventDefault();
    window.openVersePanel(ref, book.id, c, v);
  };
  return html`<a class="pg-verse-link hub-ref" href=${address ?? '#'} data-ref=${ref} @click=${open}>${ref}</a>`;
}

/** A verse as a chip, which always leads to the reader. */
export function verseChip(cited: Cited) {
  const address = addressOf(cited);
  return html`<a class="pg-chip hub-chip" href=${address ?? '#'}
    @click=${(event: Event) => address || event.preventDefault()}>${cited.ref}</a>`;
}

export const verseChips = (verses: ScriptureWitness[]) =>
  when(verses.length, () => html`<div class="hub-chips">${verses.map(verseChip)}</div>`);

export function verseCard(verse: ScriptureWitness) {
  return html`<div class="pg-verse dr-verse-card">
    <div class="dr-line">${verseLink(verse)}${verseButton(verse, 'Passage Guide verse')}</div>
    ${when(verse.text, () => html`<p class="hub-quote">${quotationView(verse.ref, verse.text)}</p>`)}
  </div>`;
}

/**
 * A reference that can't be resolved to a passage is shown as a plain chip, not as a dead link.
 */
export function scriptureRow(verse: ScriptureWitness, source: string) {
  const { ref, text } = verse;
  return html`<div class="pg-scripture hub-edge dr-line">
    <p>${addressOf(verse) ? verseLink(verse) : html`<span class="hub-chip">${ref}</span>`}${when(text, () => html` — <span class="hub-quote">${quotationView(ref, text)}</span>`)}</p>
    ${verseButton(verse, source)}
  </div>`;
}

function verseButton({ ref, canonical }: ScriptureWitness, source: string) {
  // An empty ref pushes nothing, and the null keeps trayButton from announcing it.
  return trayButton(ref, () => (ref ? window.BuilderTray?.pushVerse(ref, { source, canonical }) : null));
}

/** Sends a piece of the guide to a passage, to which it leads back. */
export function textButton(title: string, text: string, passage: string) {
  // The link leads back to this guide, for instance to /explorer/#pg=Acts%202%3A37-39.
  const origin = {
    source: 'Passage Guide',
    link: linkOf({ type: 'passage', ref: passage }),
    isPiece: true,
  };
  return trayButton(`"${title}"`, () => window.BuilderTray?.pushText(title, text, origin));
}

function trayButton(name: string, push: () => string | null | undefined) {
  const send = (event: MouseEvent) => {
    event.stopPropagation();
    // The second click of a double click has a detail of 2 and is ignored, so the piece is added
    // once. A key press gives 0 and passes.
    if (event.detail > 1 || !push()) return;
    showNoticeAs('qv-pg-toast', phrase`Added ${name} to Builder Tray`, TOAST_MS);
  };
  return html`<button type="button" class="dr-to-tray hub-btn-text" title="Add to Builder Tray" @click=${send}>+ Tray</button>`;
}
