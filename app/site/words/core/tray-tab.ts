/*
 * Draws the Builder Tray as a list with a field for adding references. The items stay in
 * `window.BuilderTray` and are read anew at each drawing; the closure keeps only the verse texts
 * it has looked up. An action changes the tray and then calls `redraw`. A looked-up text arrives
 * later and asks for a drawing of its own, at a limited rate.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { throttled } from '../../lib/basics/timing';
import { textOfPassages, type VerseLoader } from '../../lib/bible/verse-loader';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneHereYet } from '../../lib/ui/none-yet';
import { confirm } from '../../lib/ui/overlays/questions';
import { isSoonWhole } from '../../lib/ui/prepared';
import { quotationView } from '../../lib/ui/verses-view';
import { whileBusy } from '../../lib/ui/while-busy';
import { addressOf, trayStore } from '../../tray/core/items';
import { takeTypedPassages } from '../../tray/core/typed';
import { copyTrayItem, type ShownTrayItem, trayItemTexts } from './tray-item';

export interface TrayTabOptions {
  /** The tool that a typed reference comes from. */
  source: string;
  /** Under "Nothing collected yet.": anything that `render` draws. */
  emptyHint: unknown;
  hint: string;
  /** The field's placeholder once there are items. */
  placeholder?: string;
  addLabel: string;
  newestFirst?: boolean;
  /** A word's line ends in "Greek" or "Hebrew". */
  namesLanguage?: boolean;
  builderButton: 'on each item' | 'below the list';
  /** With it, a verse that was collected without its text is looked up. */
  verses?: VerseLoader;
}

/** While many texts arrive, the list is drawn no more often. */
const DRAWS_MS = 200;
const PLACEHOLDER = 'Add: John 3:16, Acts 2:38…';

/**
 * Without a tray on the page, or before its script has run, the list is empty.
 */
export function trayItems(): ShownTrayItem[] {
  return window.BuilderTray?.items() ?? [];
}

/** Makes the view of the Builder Tray. */
export function createTrayTab(options: TrayTabOptions, redraw: () => void): () => unknown {
  const { source, emptyHint, hint, addLabel, newestFirst, builderButton, verses } = options;
  /** The verse texts that were looked up, by reference; null while one is on its way. */
  const lookedUp = new Map<string, string | null>();
  // All lookups share this one, so that twenty verses arriving together don't cause twenty
  // drawings.
  const showTexts = throttled(DRAWS_MS, redraw);

  // Gives a verse's text as far as it is known: null while it loads, and empty if there is no
  // loader or the loading failed. It is called during drawing, so it must return at once.
  function textOf(ref: string): string | null {
    if (!verses) return '';
    if (!lookedUp.has(ref)) {
      // Set before the loading starts: a drawing in the meantime finds the reference and doesn't
      // ask again. A failure is kept as an empty text, so it isn't retried while this view lives.
      lookedUp.set(ref, null);
      textOfPassages(ref, verses.load)
        .catch(() => '')
        .then((text) => lookedUp.set(ref, text))
        .then(showTexts);
    }
    return lookedUp.get(ref) ?? null;
  }

  function add(event: SubmitEvent): void {
    for (const ref of takeTypedPassages(event)) window.BuilderTray?.pushVerse(ref, source);
    redraw();
  }

  function remove({ id }: ShownTrayItem): void {
    window.BuilderTray?.remove(id);
    redraw();
  }

  async function clear(): Promise<void> {
    await isSoonWhole();
    // Read before the question, so that `clear` is handed the items as they were when the user was
    // asked, not as they are after the answer.
    const asked = window.BuilderTray?.items();
    if (!(await confirm({ message: 'Clear all tray items? This affects every tool.', danger: true }))) return;
    window.BuilderTray?.clear(asked);
    redraw();
  }

  function itemView(item: ShownTrayItem) {
    const isVerse = item.kind === 'verse';
    // Only verses are looked up, and a stored empty text counts as missing. Any other item without
    // a text has `undefined` here, not null.
    const text = isVerse ? item.text || textOf(item.ref ?? '') : item.text;
    const address = addressOf(item);
    // "Copy" gets the looked-up text too. If that is still on its way, the text is empty here and
    // `copyTrayItem` loads it itself.
    const shown = { ...item, text: text ?? '' };
    const { head, body } = trayItemTexts(shown, options);
    // Falsy for anything but a verse with a text; the paragraph then shows the plain body, or else
    // the placeholder.
    const quotation = isVerse && body && quotationView(head, body);
    // Null means that the text may still come; an empty one means that the reference is all there
    // is.
    const placeholder = isVerse ? phrase(text === null ? 'Loading…' : 'Reference saved') : '';
    return html`<li class="tool-rail-item">
      <div class="hub-head">
        <strong class="hub-title">${address ? html`<a href=${address}>${head}</a>` : head}</strong>
        ${item.source ? html`<span class="hub-chip">${phrase(item.source)}</span>` : nothing}
      </div>
      <p class=${quotation ? 'hub-quote hub-excerpt' : 'hub-hint'}>${quotation || body || placeholder}</p>
      <div class="hub-actions">
        ${builderButton === 'on each item' ? textButton('Open in Builder', openBuilder) : nothing}
        ${textButton('Copy', () => copyTrayItem(shown))} ${textButton('Remove', () => remove(item))}
      </div>
    </li>`;
  }

  // Keyed by `id`, so that each line keeps its elements when others are added or removed.
  // `toReversed` makes a new array and leaves the tray's own order alone.
  const listView = (items: ShownTrayItem[]) => html`<ul class="hub-list" @click=${ignoreSecondClick}>
      ${repeat(newestFirst ? items.toReversed() : items, ({ id }) => id, itemView)}
    </ul>
    <div class="hub-actions">
      ${
        builderButton === 'below the list'
          ? html`<button type="button" @click=${openBuilder}>Open Builder ↗</button>`
          : nothing
      }
      <button type="button" @click=${whileBusy(clear)}>Clear all</button>
    </div>`;

  // Drawn from scratch at each call. The form is there in both cases, since an empty tray is
  // filled through it too.
  return () => {
    const items = trayItems();
    const isEmpty = items.length === 0;
    return html`${
      isEmpty
        ? noneHereYet(
            trayStore.key,
            html`<div><p class="hub-title">Nothing collected yet.</p><p class="hub-hint">${emptyHint}</p></div>`,
          )
        : html`<p class="hub-hint">${phrase(hint)}</p>`
    }
      <form class="tool-rail-add hub-field-row" data-adds @submit=${add}>
        <input type="text" autocomplete="off" aria-label="Reference to add" data-takes="references only"
          placeholder=${isEmpty ? PLACEHOLDER : (options.placeholder ?? PLACEHOLDER)}>
        <button>${phrase(addLabel)}</button>
      </form>
      ${isEmpty ? nothing : listView(items)}`;
  };
}

function textButton(label: string, press: () => void) {
  return html`<button type="button" class="hub-btn-text" @click=${press}>${phrase(label)}</button>`;
}

/**
 * Without the tray's script the Builder is opened as an ordinary page.
 */
function openBuilder(): void {
  if (window.BuilderTray) window.BuilderTray.openBuilder();
  else location.assign('/builder/');
}
