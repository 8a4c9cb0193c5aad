import { until } from 'lit-html/directives/until.js';
import { createVerseLoader, versesOfPassages } from '../../lib/bible/verse-loader';
import { numberedVerses } from '../../lib/bible/verse-text';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createOverlay, focusInside } from '../../lib/ui/overlays/layers';

const REFERENCE_LINKS = ':is(a.popup-ref-link, .popup-ref a, .city-ref a)[href*="/read/"]';

/** Of whole chapters, the reader has the rest. */
const MAX_VERSES = 12;

const books = createVerseLoader('/strongs/');

/** A reference that was clicked, and the menu of the place or event in whose popup it stood. */
interface Passage {
  ref: string;
  address: string;
  menu?: HTMLElement;
}

/**
 * A reference doesn't lead away from the map: it opens this panel, which stays beside whatever one does there until its
 * button or Escape closes it.
 */
export function addVersePopout(): void {
  const panel = Object.assign(document.createElement('aside'), { className: 'verse-popout', tabIndex: -1 });
  panel.setAttribute('aria-labelledby', 'vpTitle');
  const { open, close } = createOverlay(
    panel,
    { onClose: () => document.activeElement === document.body && elementById('map').focus() },
    {
      kind: 'beside',
      show() {
        panel.classList.add('open');
        focusInside(panel);
      },
      hide() {},
    },
  );

  document.addEventListener('click', (event) => {
    const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>(REFERENCE_LINKS);
    // In the split view, a reader beside the map may have taken it.
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    // It lies over a tool that was opened since, so Escape has to take it for the latest.
    close();
    render(popoutView(passageOf(link), close), panel);
    open(link);
  });

  render(popoutView(undefined, close), panel);
  document.body.append(panel);
}

function passageOf(link: HTMLAnchorElement): Passage {
  return {
    // The link's text may be no more than "15:7".
    ref: new URL(link.href).searchParams.get('ref') ?? link.textContent.trim(),
    address: link.href,
    menu: link.closest('.leaflet-popup')?.querySelector<HTMLElement>('.atlas-qv-btn') ?? undefined,
  };
}

/** The same menu again, with all that the popup hands on: its name, its text and every passage. */
function menuAgain(menu: HTMLElement): Node {
  const isEvent = menu.dataset.qvType === 'event';
  const label = phrase(isEvent ? 'Event actions' : 'Place actions');
  const textContent = phrase(isEvent ? '⋯ Event' : '⋯ Place');
  return Object.assign(menu.cloneNode() as HTMLElement, { textContent, ariaLabel: label, title: label });
}

function popoutView(passage: Passage | undefined, close: () => void) {
  const hint = html`<p class="hub-hint">Click a scripture reference in a map popup to read it here.</p>`;
  return html`<div class="atlas-panel-head">
      <h2 id="vpTitle">${passage?.ref ?? phrase('Passage')}</h2>
      ${closeButtonView(close, { id: 'vpClose', label: 'Close' })}
    </div>
    <div id="vpBody" class="atlas-panel-body">${passage ? passageView(passage) : hint}</div>`;
}

function passageView({ ref, address, menu }: Passage) {
  return html`${until(wordsView(ref), nothing)}
    <p>Open the full passage in the Bible reader to study this text in context.</p>
    <a class="verse-popout-open-btn hub-btn-primary" href=${address} target="_blank" rel="noopener">Open in Reader ↗</a>
    <div class="verse-popout-actions hub-actions">
      <button type="button" class="atlas-qv-btn" data-qv-type="verse" data-qv-ref=${ref} data-qv-tool=${menu?.dataset.qvTool ?? ''}
        aria-haspopup="menu" aria-expanded="false" aria-label="Verse actions" title="Verse actions">⋯ Verse</button>
      ${menu ? menuAgain(menu) : nothing}
    </div>`;
}

/** What stands there. Without it, the reader is still one press away. */
async function wordsView(ref: string) {
  const verses = numberedVerses(...(await versesOfPassages(ref, books.load).catch(() => [])));
  if (verses.length === 0) return nothing;
  const words = verses
    .slice(0, MAX_VERSES)
    .map(
      ({ ref, number, text }) =>
        html`${verses.length > 1 ? html`<sup>${number}</sup>` : nothing}<span data-passage=${ref}>${text}</span> `,
    );
  return html`<p class="verse-popout-text hub-quote">${words}${verses.length > MAX_VERSES ? '…' : nothing}</p>`;
}
