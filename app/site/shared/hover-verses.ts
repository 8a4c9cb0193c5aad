import { readPassage, versesOf } from '../lib/bible/passage';
import { createVerseLoader } from '../lib/bible/verse-loader';
import type { VerseRow } from '../lib/bible/verse-text';
import { addStyle, whenParsed } from '../lib/page/page';
import { createHoverCard, type HoverCard } from '../lib/ui/overlays/hover-card';
import { fillCard, type Preview } from '../verses/hover-verses/card';
import css from '../verses/hover-verses/hover-verses.css';
import { markRefs, watchPage } from '../verses/hover-verses/marks';
import { parseRef, type Reference } from '../verses/hover-verses/references';

/** Marks the Bible references in a page's text, and shows their verses when the mouse rests on one. */
export interface ZanHoverVerse {
  /** Marks the references in an element's text, or in the whole page's. What the page adds is marked by itself. */
  scan(root?: Element): void;
  /** Shows what a reference names, in a card next to an element. */
  show(refStr: string, anchor: Element): void;
  hide(): void;
}

declare global {
  interface Window {
    ZanHoverVerse?: ZanHoverVerse;
  }
}

/** Time for the mouse to reach the card. */
const HIDE_MS = 180;
const MAX_VERSES = 11;

const verseFiles = createVerseLoader('/sermon/', { keepFailures: true });

let card: HoverCard | undefined;
let shown: Preview | undefined;
let hiding: ReturnType<typeof setTimeout> | undefined;

async function show(text: string, anchor: Element): Promise<void> {
  const ref = text && anchor && parseRef(text);
  if (!ref) return;
  keep();
  const preview: Preview = { text, ref, verses: 'Loading…' };
  shown = preview;
  draw(preview, anchor);
  preview.verses = await resolveVerses(ref).then(
    (verses) => (verses.length > 0 ? verses : 'Could not load verse.'),
    () => 'Failed to load.',
  );
  if (shown === preview) draw(preview, anchor);
}

/** The verses that a reference names, as many as a preview shows. Of several passages, the first. */
async function resolveVerses({ book, spec }: Reference): Promise<VerseRow[]> {
  const passage = readPassage(book, spec);
  return passage ? versesOf(await verseFiles.load(book.id), passage).slice(0, MAX_VERSES) : [];
}

function draw(preview: Preview, anchor: Element): void {
  card ??= createHoverCard({ className: 'zan-vhover', gap: 8, margin: 12 });
  fillCard(card.element, preview);
  card.show(anchor.getBoundingClientRect());
}

function hide(): void {
  keep();
  shown = undefined;
  card?.hide();
}

function hideSoon(): void {
  if (shown) hiding ??= setTimeout(hide, HIDE_MS);
}

function keep(): void {
  clearTimeout(hiding);
  hiding = undefined;
}

/** The mouse may also come off a reference because the page has taken that away. */
function followMouse({ target }: MouseEvent): void {
  const element = target as HTMLElement;
  if (element.dataset.ref && element.matches('.zan-vref')) show(element.dataset.ref, element);
  else if (card?.element.contains(element)) keep();
  else hideSoon();
}

if (!window.ZanHoverVerse) {
  addStyle('zan-vhover-style', css);
  document.addEventListener('mouseover', followMouse);
  document.addEventListener('mouseout', hideSoon);
  whenParsed(() => {
    markRefs(document.body);
    watchPage();
  });
  window.ZanHoverVerse = { scan: (root = document.body) => markRefs(root), show, hide };
}
