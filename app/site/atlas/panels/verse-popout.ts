import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';

const REFERENCE_LINKS = ':is(a.popup-ref-link, .popup-ref a, .city-ref a)[href*="/read/"]';

/** A reference that was clicked, and the place in whose popup it stood. */
interface Passage {
  ref: string;
  address: string;
  place: string;
  tool: string;
  strong?: string;
}

/** A reference doesn't lead away from the map: it opens this panel, which stays until its button closes it. */
export function addVersePopout(): void {
  const panel = Object.assign(document.createElement('aside'), { className: 'verse-popout', tabIndex: -1 });
  panel.setAttribute('aria-labelledby', 'vpTitle');
  let opener: HTMLElement | undefined;

  function close(): void {
    panel.classList.remove('open');
    (opener?.isConnected ? opener : document.getElementById('map'))?.focus({ preventScroll: true });
  }

  document.addEventListener('click', (event) => {
    const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>(REFERENCE_LINKS);
    // In the split view, a reader beside the map may have taken it.
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    opener = link;
    render(popoutView(passageOf(link), close), panel);
    panel.classList.add('open');
    panel.focus({ preventScroll: true });
  });

  render(popoutView(undefined, close), panel);
  document.body.append(panel);
}

function passageOf(link: HTMLAnchorElement): Passage {
  const place = link.closest('.leaflet-popup')?.querySelector<HTMLElement>('[data-qv-id]')?.dataset;
  return {
    // The link's text may be no more than "15:7".
    ref: new URL(link.href).searchParams.get('ref') ?? link.textContent.trim(),
    address: link.href,
    place: place?.qvId ?? '',
    tool: place?.qvTool ?? '',
    strong: place?.qvStrong,
  };
}

function popoutView(passage: Passage | undefined, close: () => void) {
  const hint = html`<p class="hub-hint">Click a scripture reference in a map popup to read it here.</p>`;
  return html`<div class="atlas-panel-head">
      <h2 id="vpTitle">${passage?.ref ?? phrase('Passage')}</h2>
      ${closeButtonView(close, { id: 'vpClose', label: 'Close' })}
    </div>
    <div id="vpBody" class="atlas-panel-body">${passage ? passageView(passage) : hint}</div>`;
}

function passageView({ ref, address, place, tool, strong }: Passage) {
  const placeButton = html`<button type="button" class="atlas-qv-btn" data-qv-type="place" data-qv-id=${place}
    data-qv-ref=${ref} data-qv-tool=${tool} data-qv-strong=${strong || nothing} aria-haspopup="menu"
    aria-expanded="false" aria-label="Place actions" title="Place actions">⋯ Place</button>`;
  return html`<p class="verse-popout-ref hub-title large">${ref}</p>
    <p>Open the full passage in the Bible reader to study this text in context.</p>
    <a class="verse-popout-open-btn hub-btn-primary" href=${address} target="_blank" rel="noopener">Open in Reader ↗</a>
    <div class="verse-popout-actions hub-actions">
      <button type="button" class="atlas-qv-btn" data-qv-type="verse" data-qv-ref=${ref} data-qv-tool=${tool}
        aria-haspopup="menu" aria-expanded="false" aria-label="Verse actions" title="Verse actions">⋯ Verse</button>
      ${place ? placeButton : nothing}
    </div>`;
}
