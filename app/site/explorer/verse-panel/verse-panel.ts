/*
 * Shows a verse within its chapter in a drawer over the page and lets the user choose another
 * verse or send it to the notebook or the tray. One object holds what is shown; handlers change it
 * and then draw the whole panel from it. Each opening makes a new object, and closing replaces it
 * with an empty one, so a book that finishes loading can tell by identity whether it is still
 * wanted. References in the answer area are caught by a single click listener and lead to the same
 * opening function.
 */
import { chapterName, englishName } from '../../lib/bible/books';
import { contains } from '../../lib/bible/passage';
import { inFull, readPassages } from '../../lib/bible/references';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';
import { readerLink } from '../../lib/links/resource';
import { elementById, html, nothing, render, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { unlessAdded } from '../../lib/ui/confirm-on-button';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { type ExplorerPage, explorer } from '../frame/page-names';
import { loadBookVerses, verses } from '../study/verses';

interface Shown {
  /** The reference with which the panel was opened, which may be a range; after a choice, that verse. */
  ref: string;
  id: string;
  chapter: number;
  verse: number;
  /** The chapter; of a passage that goes on in others, all of them. */
  rows: VerseRow[];
  /** A message that stands in the place of the chapter. */
  message: string;
  /** The buttons that have just been used. */
  added: Set<Target>;
}

type Target = 'notebook' | 'tray';

interface PanelActions {
  select(row: VerseRow): void;
  send(target: Target): void;
  close(): void;
}

const ADDED_MS = 1600;

/** Whether the panel was opened for a verse, or the user has chosen it. */
const isMeant = (shown: Shown, row: VerseRow) =>
  isChosen(shown, row) ||
  passagesIn(shown).some((passage) => contains(passage, { c: row[0], v: row[1], v2: null }));

/**
 * The single verse that the arrow keys start from. More verses than this one may be marked when
 * the panel was opened with a range.
 */
const isChosen = ({ chapter, verse }: Shown, [c, v]: VerseRow) => c === chapter && v === verse;

/**
 * Passages of other books are left out, since the rows carry just chapter and verse and would
 * match the same numbers there.
 */
const passagesIn = ({ ref, id }: Shown) => readPassages(ref).filter(({ book }) => book.id === id);

function rowsFor(shown: Shown): VerseRow[] {
  const { id, chapter } = shown;
  // Without an end chapter the passage stays in its own. "Ephesians 2:8-9" gives chapter 2, while
  // a passage from 1:31 to 2:3 gives chapters 1 and 2, both in full.
  const last = passagesIn(shown).find(({ c }) => c === chapter)?.c2 ?? chapter;
  return (verses.loaded(id) ?? []).filter(([c]) => chapter <= c && c <= last);
}

const verseRef = ({ id, chapter, verse }: Shown) => `${englishName(id)} ${chapter}:${verse}`;
/**
 * Accepts texts as well as numbers: "12" gives 12. Anything unreadable, and 0 too, becomes 1, so
 * there is always a chapter and a verse to name.
 */
const whole = (number: number | string) => Number.parseInt(String(number), 10) || 1;
/**
 * A function and not a constant, because each state needs its own set of used buttons and its own
 * identity.
 */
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
      // Replacing the object also makes an opening that is still loading give up, since its own
      // object is no longer the one shown.
      shown = closed();
      draw();
    },
  });
  const root = drawer.element.parentElement as HTMLElement;
  const draw = () => render(panelView(shown, { select, send, close: drawer.close }), drawer.element);

  function scrollToVerse(block: ScrollLogicalPosition): void {
    root.querySelector('.exp-vp-verse.sel')?.scrollIntoView({ block, behavior: scrollBehavior() });
  }

  function select([chapter, verse]: VerseRow): void {
    // The chapter and verse have to be set before the reference is made from them. With the
    // reference narrowed to one verse, the marks of an opened range disappear: after 2:8-9,
    // choosing verse 10 leaves 10 alone marked.
    Object.assign(shown, { chapter, verse });
    shown.ref = verseRef(shown);
    // The buttons speak of the verse that was sent, so a newly chosen one has to be ready for
    // sending again.
    shown.added.clear();
    draw();
  }

  function send(target: Target): void {
    // The set is held here, so the timer below works on the state that was sent even if the panel
    // has since been opened for something else.
    const { ref, added } = shown;
    const push = target === 'notebook' ? window.BibleNotebook?.pushRef : window.BuilderTray?.pushVerse;
    // While a button still says that the verse was added, another click does nothing, which keeps
    // a quick second click from adding it twice.
    if (!ref || !push || added.has(target)) return;
    const isRefused = push(ref, 'Explorer') === null;
    if (isRefused) return;
    added.add(target);
    draw();
    // Draws only if the mark was still there. After another verse is chosen the set is already
    // empty, and the timer passes without a redraw.
    const end = () => added.delete(target) && draw();
    setTimeout(end, ADDED_MS);
    // The notebook takes the verse, and a moment later it may turn out to be there already.
    unlessAdded(end, ADDED_MS);
  }

  root.setAttribute('aria-labelledby', 'exp-vp-ref');
  root.addEventListener('keydown', (event) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const { rows } = shown;
    const place = rows.findIndex((row) => isChosen(shown, row));
    // At either end there is no row beyond, and the chosen one is taken again. From place 4, Arrow
    // Down gives 5; if the chosen verse is not among the rows, both arrows start at the first.
    const next = rows[place < 0 ? 0 : place + (step ?? 0)] ?? rows[place];
    if (!step || !next) return;
    // Reached only for an arrow key with rows to move in, so other keys keep their usual effect.
    // Without it the drawer would scroll as well as move the choice.
    event.preventDefault();
    select(next);
    // Follows the redraw in `select`, which moves the mark this looks for. "nearest" scrolls only
    // if the verse is out of sight.
    scrollToVerse('nearest');
  });
  // The listener sits on the container, so references that are drawn into it later work without
  // one of their own.
  elementById('qanswer').addEventListener('click', openClickedRef);
  draw();

  return {
    async openVersePanel(ref, id, chapter, verse) {
      const isNamed = id && chapter && verse;
      const message = isNamed ? 'Loading…' : '(verse reference unavailable)';
      // The fallbacks come first and are overwritten, so no rows or used buttons carry over from
      // what was shown before.
      const own = {
        ...closed(),
        ref: ref || '',
        id: id || '',
        chapter: whole(chapter),
        verse: whole(verse),
        message,
      };
      // Shown before the book is loaded, so the reference and the message appear at once. The load
      // then fills in this same object.
      shown = own;
      draw();
      drawer.open();
      if (!isNamed) return;
      try {
        await loadBookVerses(id);
        own.rows = rowsFor(own);
        own.message = own.rows.length > 0 ? '' : 'No verse data available.';
      } catch {
        own.message = '(could not load verse text)';
      }
      // If another verse was opened or the panel was closed during the load, this result is not
      // drawn and the scroll position is left alone.
      if (shown !== own) return;
      draw();
      // Needs the rows drawn above. For a range, the first marked verse is brought to the middle.
      scrollToVerse('center');
    },
    closeVersePanel: drawer.close,
  };
}

function openClickedRef(event: Event): void {
  // In the split view, the reader in the other pane has taken the click.
  if (event.defaultPrevented) return;
  // The click may land on an element inside the reference, so the link is looked for upwards. One
  // without a book or chapter is left to its usual behaviour.
  const link = (event.target as Element).closest<HTMLElement>('.exp-ref, .dr-ref, .dr-ev-ref');
  const { book, ch, v } = link?.dataset ?? {};
  if (!link || !book || !ch) return;
  event.preventDefault();
  // The page may show it in Spanish, and other tools are to get it as everything is stored.
  const shown = link.textContent.trim();
  explorer.openVersePanel(inFull(shown), book, ch, v || '1');
}

function panelView(shown: Shown, { select, send, close }: PanelActions) {
  const { ref, id, rows, message, added } = shown;
  const title = (chapter: number) =>
    html`<h3 class="hub-eyebrow exp-vp-chapter-title">${chapterName(id, chapter)}</h3>`;
  const verseView = (row: VerseRow, index: number) => {
    const [chapter, verse, tokens] = row;
    // Verses of the first chapter have ids such as exp-vp-v-3, those of later chapters
    // exp-vp-v-2-3. Without the chapter, a passage over two chapters would give the same id twice.
    // A title is drawn wherever the chapter differs from that of the row before, and so before the
    // first row as well.
    const isFirst = chapter === rows[0]?.[0];
    return html`${chapter === rows[index - 1]?.[0] ? nothing : title(chapter)}
      <p id="exp-vp-v-${isFirst ? verse : `${chapter}-${verse}`}" class="exp-vp-verse ${isMeant(shown, row) ? 'sel' : ''}" data-v=${verse}
        data-passage="${englishName(id)} ${chapter}:${verse}" @click=${() => select(row)}><sup>${verse}</sup> ${verseText(tokens)}</p>`;
  };
  const sendButton = (target: Target, label: string) =>
    html`<button type="button" id="exp-vp-${target}" class=${added.has(target) ? 'added' : nothing}
      @click=${() => send(target)}>${added.has(target) ? phrase('Added ✓') : phrase(label)}</button>`;

  // The link at the end keeps a range if the reference can be read as a passage; otherwise it is
  // made from book, chapter and verse.
  return html`<header class="hub-drawer-head">
      <h2 id="exp-vp-ref" class="verses" aria-live="polite">${ref}</h2>
      <button type="button" class="hub-icon-btn" aria-label="Close verse panel" autofocus @click=${close}>×</button>
    </header>
    <div class="hub-drawer-body verses" tabindex="0" role="group" aria-label="Chapter">
      <p id="exp-vp-text" class="hub-hint" role="status" ?hidden=${!message}>${phrase(message)}</p>
      <div id="exp-vp-chapter" ?hidden=${rows.length === 0}>${rows.map(verseView)}</div>
    </div>
    <footer>
      ${sendButton('notebook', 'Add to Notebook')} ${sendButton('tray', 'Add to Builder Tray')}
      <a id="exp-vp-reader-link" class="hub-btn-secondary" href=${readerLink(readPassages(ref).length > 0 ? ref : verseRef(shown))} target="_blank"
        rel="noopener">Open in Reader</a>
    </footer>`;
}
