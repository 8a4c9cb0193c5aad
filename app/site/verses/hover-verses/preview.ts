import { readNumbers, versesOf } from '../../lib/bible/passage';
import type { Reference } from '../../lib/bible/references';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import type { VerseRow } from '../../lib/bible/verse-text';
import { addStyle } from '../../lib/page/page';
import { createHoverCard, type HoverCard } from '../../lib/ui/overlays/hover-card';
import { fillCard, type Preview } from './card';
import css from './hover-verses.css';
import { parseRef } from './references';

/** How long the card stays when the mouse has left the reference, so that it can be reached. */
const HIDE_MS = 180;
const MAX_VERSES = 11;

const verseFiles = createVerseLoader('/sermon/', { keepFailures: true });

let card: HoverCard | undefined;
let shown: Preview | undefined;
let hiding: ReturnType<typeof setTimeout> | undefined;

export async function show(text: string, anchor: Element): Promise<void> {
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

/** The verses that a reference names, as many as a preview shows. */
async function resolveVerses({ book, spec }: Reference): Promise<VerseRow[]> {
  const rows = await verseFiles.load(book.id);
  return (readNumbers(spec) ?? []).flatMap((passage) => versesOf(rows, passage)).slice(0, MAX_VERSES);
}

function draw(preview: Preview, anchor: Element): void {
  card ??= createHoverCard({ className: 'zan-vhover', gap: 8, margin: 12 });
  fillCard(card.element, preview);
  card.show(anchor.getBoundingClientRect());
}

export function hide(): void {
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

/** Shows the card, keeps it or lets it go. The mouse may come off a reference because the page has taken that away. */
function onMouseOver({ target, buttons }: MouseEvent): void {
  // Who selects words across a reference would have the card in their way, and select that.
  if (buttons > 0) {
    hide();
    return;
  }
  const element = target as HTMLElement;
  if (element.dataset.ref && element.matches('.zan-vref')) show(element.dataset.ref, element);
  else if (card?.element.contains(element)) keep();
  else hideSoon();
}

export function followMouse(): void {
  addStyle('zan-vhover-style', css);
  document.addEventListener('mouseover', onMouseOver);
  document.addEventListener('mouseout', hideSoon);
}
