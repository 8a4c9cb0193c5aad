import { styleMap } from 'lit-html/directives/style-map.js';
import { clamp } from '../../../lib/basics/values';
import { elementById, html, render } from '../../../lib/page/page';
import { createHoverCard, type HoverCard } from '../../../lib/ui/overlays/hover-card';
import { isPageCovered } from '../../../lib/ui/overlays/layers';
import type { EditorHandle } from '../../page-names';
import { selectionIn } from '../caret';
import { coloursToOffer, rememberColour } from './colours';

/** How long the bubble stays away after a press on it: the release that follows must not bring it back. */
const QUIET_MS = 250;
const GAP = 8;

let shown: { card: HoverCard; editor: EditorHandle } | undefined;
let quietUntil = 0;
let coming = 0;

/** Shows a few colours over whatever is selected in any editor. */
export function initBubbleListeners(
  editorOf: (node: Node | null | undefined) => EditorHandle | undefined,
): void {
  const showSoon = () => {
    clearTimeout(coming);
    coming = window.setTimeout(() => showHighlightBubble(editorOf(getSelection()?.anchorNode)));
  };
  const isIn = ({ target }: Event, selector: string) => target instanceof Element && target.closest(selector);
  const isOutside = (event: Event) =>
    !isIn(event, '.bx-hl-bubble') && !shown?.editor.el.contains(event.target as Node);

  document.addEventListener(
    'mouseup',
    (event) => isIn(event, '.bx-hl-palette, .bx-rich-toolbar, .bx-hl-bubble') || showSoon(),
  );
  document.addEventListener('keyup', ({ key }) => key === 'Escape' || showSoon());
  // Words that are dragged stay selected, in another place.
  document.addEventListener('selectionchange', () =>
    getSelection()?.isCollapsed === false ? positionBubble() : hideBubble(),
  );
  window.addEventListener('keydown', ({ key }) => key === 'Escape' && hideBubble(), { capture: true });
  document.addEventListener('mousedown', (event) => isOutside(event) && hideBubble(), { capture: true });
  document.addEventListener(
    'focusin',
    (event) => isOutside(event) && (isPageCovered() || !selectedRange()) && hideBubble(),
  );
  // Words are dragged to the lines on which it lies, too.
  for (const type of ['dragstart', 'dragend'])
    document.addEventListener(type, () => shown?.card.element.toggleAttribute('inert', type === 'dragstart'));
  document.addEventListener('scroll', positionBubble, { capture: true });
  window.addEventListener('resize', positionBubble);
}

export function hideBubble(): void {
  clearTimeout(coming);
  shown?.card.element.remove();
  shown = undefined;
}

/** The selected words. A double click beside a line selects its end alone, which can't be coloured. */
function selectedRange(editor = shown?.editor): Range | undefined {
  const range = editor && selectionIn(editor.el)?.getRangeAt(0);
  return range && String(range) ? range : undefined;
}

function showHighlightBubble(editor: EditorHandle | undefined): void {
  if (Date.now() < quietUntil) return;
  hideBubble();
  if (!editor || !selectedRange(editor) || isPageCovered() || document.querySelector('.bx-hl-palette'))
    return;
  const card = createHoverCard({ className: 'bx-hl-bubble' });
  Object.assign(card.element, { role: 'menu', ariaLabel: 'Quick highlight' });
  render(bubbleView(editor), card.element);
  shown = { card, editor };
  card.show(new DOMRect());
  positionBubble();
}

function bubbleView(editor: EditorHandle) {
  const colours = coloursToOffer();
  const apply = (colour?: string) => (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
    quietUntil = Date.now() + QUIET_MS;
    if (colour) {
      rememberColour(colour);
      editor.applyHighlight(colour);
    } else {
      editor.removeHighlight();
    }
    hideBubble();
  };
  const swatch = (colour: string) =>
    html`<button type="button" role="menuitem" class="bx-hl-swatch" title=${colour} aria-label="Highlight ${colour}"
      tabindex="-1" style=${styleMap({ background: colour })} @mousedown=${apply(colour)}></button>`;
  return html`<button type="button" role="menuitem" class="bx-hl-swatch" title="No highlight"
    aria-label="No highlight" tabindex="-1" @mousedown=${apply()}>∅</button>${colours.map(swatch)}`;
}

/** Places the bubble in the margin beside the selection, where it lies over no line; without a margin, above or below. */
function positionBubble(): void {
  const range = selectedRange();
  if (shown && !range) hideBubble();
  if (!shown || !range) return;
  const { element } = shown.card;
  const whole = range.getBoundingClientRect();
  const text = whole.width || whole.height ? whole : (range.getClientRects()[0] ?? whole);
  const pane = shown.editor.el.closest('#editor');
  const box = pane?.getBoundingClientRect();
  element.hidden = box !== undefined && (text.bottom < box.top || text.top > box.bottom);
  element.classList.add('is-beside');
  const beside = pane && placeInMargin(element, text, pane);
  if (!beside) element.classList.remove('is-beside');
  const { left, top } = beside ?? placeAbove(element, text, shown.editor.el);
  element.style.setProperty('--top', `${clamp(top, GAP, innerHeight - GAP - element.offsetHeight)}px`);
  element.style.setProperty('--left', `${left}px`);
}

interface Place {
  left: number;
  top: number;
}

/** The place in the nearer margin, or beyond it where that is too narrow; none where the window ends there. */
function placeInMargin(element: HTMLElement, text: DOMRect, pane: Element): Place | undefined {
  const margin = Number.parseFloat(getComputedStyle(elementById('editorInner')).paddingLeft);
  const room = margin - element.offsetWidth;
  const paneLeft = pane.getBoundingClientRect().left;
  const isLeft = text.left + text.width / 2 < paneLeft + pane.clientWidth / 2;
  const left = isLeft
    ? paneLeft + Math.min(room, room / 2)
    : paneLeft + pane.clientWidth - margin + Math.max(0, room / 2);
  if (left < 0 || left + element.offsetWidth > innerWidth) return undefined;
  return { left, top: text.top + (text.height - element.offsetHeight) / 2 };
}

/**
 * The place above the text, or below it where the window ends or the toolbar would be covered. The line next to it stays free: that is
 * what one reaches for.
 */
function placeAbove(element: HTMLElement, text: DOMRect, editor: HTMLElement): Place {
  const { offsetWidth: width, offsetHeight: height } = element;
  const left = clamp(text.left + (text.width - width) / 2, GAP, innerWidth - GAP - width);
  const nextLine = Number.parseFloat(getComputedStyle(editor).lineHeight) * 1.5;
  const above = text.top - nextLine - height;
  const toolbar = editor.previousElementSibling?.getBoundingClientRect();
  const coversToolbar =
    toolbar &&
    above < toolbar.bottom &&
    text.top > toolbar.top &&
    left < toolbar.right &&
    left + width > toolbar.left;
  return { left, top: above < GAP || coversToolbar ? text.bottom + nextLine : above };
}
