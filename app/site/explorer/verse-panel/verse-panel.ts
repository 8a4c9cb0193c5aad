import { englishName } from '../../lib/bible/books';
import { contains } from '../../lib/bible/passage';
import { readPassages } from '../../lib/bible/references';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';
import { readerLink } from '../../lib/links/resource';
import { elementById, html, nothing, render, scrollBehavior } from '../../lib/page/page';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { type ExplorerPage, explorer } from '../frame/page-names';
import { chapterRows, loadBookVerses } from '../study/verses';

interface Shown {
  /** The reference with which the panel was opened, which may be a range; after a choice, that verse. */
  ref: string;
  id: string;
  chapter: number;
  verse: number;
  rows: VerseRow[];
  /** A message that stands in the place of the chapter. */
  message: string;
  /** The buttons that have just been used. */
  added: Set<Target>;
}

type Target = 'notebook' | 'tray';

interface PanelActions {
  select(verse: number): void;
  send(target: Target): void;
  close(): void;
}

const ADDED_MS = 1600;

/** Whether the panel was opened for a verse, or the user has chosen it. */
const isMeant = ({ ref, id, chapter, verse }: Shown, number: number) =>
  number === verse ||
  readPassages(ref).some(
    (passage) => passage.book.id === id && contains(passage, { c: chapter, v: number, v2: null }),
  );

const verseRef = ({ id, chapter, verse }: Shown) => `${englishName(id)} ${chapter}:${verse}`;
const whole = (number: number | string) => Number.parseInt(String(number), 10) || 1;
const closed = (): Shown => ({
  ref: '',
  id: '',
  chapter: 1,
  verse: 1,
  rows: [],
  message: '',
  added: new Set(),
});

/** A verse within its chapter, over the page: any mode's references open here instead of leading away. */
export function createVersePanel(): Pick<ExplorerPage, 'openVersePanel' | 'closeVersePanel'> {
  let shown = closed();
  const drawer = createDrawer({
    className: 'exp-vp',
    scrim: { id: 'exp-verse-panel-root', className: 'exp-vp-backdrop' },
    onClose() {
      shown = closed();
      draw();
    },
  });
  const root = drawer.element.parentElement as HTMLElement;
  const draw = () => render(panelView(shown, { select, send, close: drawer.close }), drawer.element);

  function scrollToVerse(block: ScrollLogicalPosition): void {
    root.querySelector('.exp-vp-verse.sel')?.scrollIntoView({ block, behavior: scrollBehavior() });
  }

  function select(verse: number): void {
    shown.verse = verse;
    shown.ref = verseRef(shown);
    shown.added.clear();
    draw();
  }

  function send(target: Target): void {
    const { ref, added } = shown;
    const push = target === 'notebook' ? window.BibleNotebook?.pushRef : window.BuilderTray?.pushVerse;
    if (!ref || !push || added.has(target)) return;
    const isRefused = push(ref, 'Explorer') === null;
    if (isRefused) return;
    added.add(target);
    draw();
    const end = () => added.delete(target) && draw();
    setTimeout(end, ADDED_MS);
    // The notebook takes the verse, and storage may refuse it a moment later.
    window.addEventListener('qv:storage-full', end, { signal: AbortSignal.timeout(ADDED_MS) });
  }

  root.setAttribute('aria-labelledby', 'exp-vp-ref');
  root.addEventListener('keydown', (event) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const numbers = shown.rows.map(([, verse]) => verse);
    if (!step || numbers.length === 0) return;
    event.preventDefault();
    const place = numbers.indexOf(shown.verse);
    select(numbers[place < 0 ? 0 : place + step] ?? shown.verse);
    scrollToVerse('nearest');
  });
  elementById('qanswer').addEventListener('click', openClickedRef);
  draw();

  return {
    async openVersePanel(ref, id, chapter, verse) {
      const isNamed = id && chapter && verse;
      const message = isNamed ? 'Loading…' : '(verse reference unavailable)';
      const own = {
        ...closed(),
        ref: ref || '',
        id: id || '',
        chapter: whole(chapter),
        verse: whole(verse),
        message,
      };
      shown = own;
      draw();
      drawer.open();
      if (!isNamed) return;
      try {
        await loadBookVerses(id);
        own.rows = chapterRows(id, own.chapter);
        own.message = own.rows.length > 0 ? '' : 'No verse data available.';
      } catch {
        own.message = '(could not load verse text)';
      }
      if (shown !== own) return;
      draw();
      scrollToVerse('center');
    },
    closeVersePanel: drawer.close,
  };
}

function openClickedRef(event: Event): void {
  const link = (event.target as Element).closest<HTMLElement>('.exp-ref, .dr-ref, .dr-ev-ref');
  const { book, ch, v } = link?.dataset ?? {};
  if (!link || !book || !ch) return;
  event.preventDefault();
  explorer.openVersePanel(link.textContent.trim(), book, ch, v || '1');
}

function panelView(shown: Shown, { select, send, close }: PanelActions) {
  const { ref, id, chapter, rows, message, added } = shown;
  const verseView = ([, verse, tokens]: VerseRow) =>
    html`<p id="exp-vp-v-${verse}" class="exp-vp-verse ${isMeant(shown, verse) ? 'sel' : ''}" data-v=${verse}
      @click=${() => select(verse)}><sup>${verse}</sup> ${verseText(tokens)}</p>`;
  const sendButton = (target: Target, label: string) =>
    html`<button type="button" id="exp-vp-${target}" class=${added.has(target) ? 'added' : nothing}
      @click=${() => send(target)}>${added.has(target) ? 'Added ✓' : label}</button>`;
  const title = html`<h3 class="hub-eyebrow exp-vp-chapter-title">${englishName(id)} ${chapter}</h3>`;

  return html`<header class="hub-drawer-head">
      <h2 id="exp-vp-ref" class="verses" aria-live="polite">${ref}</h2>
      <button type="button" class="hub-icon-btn" aria-label="Close verse panel" autofocus @click=${close}>×</button>
    </header>
    <div class="hub-drawer-body verses" tabindex="0" role="group" aria-label="Chapter">
      <p id="exp-vp-text" class="hub-hint" role="status" ?hidden=${!message}>${message}</p>
      <div id="exp-vp-chapter" ?hidden=${rows.length === 0}>${rows.length > 0 ? [title, rows.map(verseView)] : nothing}</div>
    </div>
    <footer>
      ${sendButton('notebook', 'Add to Notebook')} ${sendButton('tray', 'Add to Builder Tray')}
      <a id="exp-vp-reader-link" class="hub-btn-secondary" href=${readerLink(readPassages(ref).length > 0 ? ref : verseRef(shown))} target="_blank"
        rel="noopener">Open in Reader</a>
    </footer>`;
}
