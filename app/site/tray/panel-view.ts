/*
 * Draws the panel of a tray from the items it holds at that moment, and turns clicks and typed
 * references into calls on the tray. It keeps no state: the tray draws the panel again after a
 * change, so a handler here changes the tray and leaves the markup alone. Labels, details and
 * links are worked out per item, with a fallback where a field is empty.
 */
import { asText } from '../lib/basics/values';
import { withEllipsis } from '../lib/basics/wording';
import { wordName } from '../lib/links/thing';
import { html, nothing } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { ignoreSecondClick } from '../lib/ui/double-click';
import { isSoonWhole } from '../lib/ui/prepared';
import { stayInText } from '../lib/ui/stay-in-text';
import { whileBusy } from '../lib/ui/while-busy';
import { withoutMarkdown } from '../research/core/text';
import { addressOf, type TrayItem } from './core/items';
import { takeTypedPassages } from './core/typed';
import type { BuilderTray } from './tray';

/**
 * In characters, without the ellipsis: a text of 91 is shown as its first 90 and "…".
 */
const PREVIEW_LENGTH = 90;

export function panelView(tray: BuilderTray) {
  const items = tray.items();
  const isBuilder = /^\/(builder|sermon)\//.test(location.pathname);

  // The passages are pushed in one go, so that the tray can name them in one notice. "jn 14:6;
  // luke 15:1-7, 11" gives two items, and a text that can't be read gives none.
  function addByRef(event: SubmitEvent): void {
    for (const ref of takeTypedPassages(event)) tray.pushVerse(ref, 'Typed');
  }

  // Clear passes no list, so it takes what the tray holds once the wait is over, not what was
  // drawn. The list ignores the second click of a double click, since by then the next item's
  // button may have moved under the pointer. The call to openBuilder is wrapped because it would
  // otherwise take the click event for an item's id.
  return html`<div class="bt-head">
      <h3 class="hub-eyebrow">Builder Tray</h3>
      <span class="bt-count hub-badge">${items.length}</span>
      ${items.length > 0 ? html`<button type="button" class="hub-btn-text" @click=${whileBusy(() => isSoonWhole().then(() => tray.clear()))}>Clear</button>` : nothing}
      <button type="button" class="hub-btn-text hub-accent" @click=${isBuilder ? jumpToBuilder : () => tray.openBuilder()}>
        ${isBuilder ? 'Jump to Builder ↘' : 'Open Builder ↗'}
      </button>
    </div>
    ${
      items.length > 0
        ? html`<ul class="bt-items hub-list" @click=${ignoreSecondClick}>${items.map((item) => itemView(tray, item))}</ul>`
        : html`<p class="bt-hint">
            Collect from any tool with the <strong>＋ Builder</strong> button on a verse, word entry, or atlas stop — then
            open the Builder to drop them into your outline.
          </p>`
    }
    <form class="bt-add hub-field-row" data-adds @mousedown=${stayInText} @submit=${addByRef}>
      <input placeholder="Quick-add a reference: Acts 2:38, John 3…" data-takes="references only" aria-label="Quick-add a reference" autocomplete="off">
      <button class="hub-btn-small">+ Add</button>
    </form>`;
}

function jumpToBuilder(): void {
  window.BibleNotebook?.close();
  document.querySelector('main')?.scrollIntoView();
}

/**
 * An item without an address has a plain label instead of a link. Removal goes by id and not by
 * position, so it finds the right item even if the list has changed since it was drawn.
 */
function itemView(tray: BuilderTray, item: TrayItem) {
  const [label, detail] = linesOf(item);
  const address = addressOf(item);
  return html`<li class="bt-item">
    <div class="bt-names">
      <strong class="bt-label">${address ? html`<a href=${address}>${label}</a>` : label}</strong>
      ${item.source ? html`<span class="bt-source hub-chip">${phrase(item.source)}</span>` : nothing}
    </div>
    <button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove"
      @click=${() => tray.remove(item.id)}>✕</button>
    <small class="bt-detail">${detail}</small>
  </li>`;
}

function linesOf({
  kind,
  ref = '',
  text = '',
  label,
  payload = {},
}: TrayItem): [label: string, detail: string] {
  if (kind === 'verse')
    return [ref, withEllipsis(text, PREVIEW_LENGTH) || phrase('Resolves to KJV text on insert')];
  // Any kind other than "verse" and "word" is shown as a snippet. Markdown is taken out before the
  // cut, so its signs don't use up the 90 characters.
  if (kind !== 'word')
    return [label || phrase('Text snippet'), withEllipsis(withoutMarkdown(text), PREVIEW_LENGTH)];
  // A stored payload is known to be a record and no more, so its fields are turned into text
  // before they are shown. G26 with a lemma and no gloss becomes "G26 · ἀγάπη" above "Strong's
  // Greek entry".
  const { strong, lemma, translit, gloss, lang } = payload;
  return [
    wordName({ strong: asText(strong), lemma: asText(lemma), translit: asText(translit) }) ||
      phrase('Word entry'),
    asText(gloss) || phrase(`Strong's ${lang === 'G' ? 'Greek' : 'Hebrew'} entry`),
  ];
}
