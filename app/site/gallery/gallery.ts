/*
 * Fills the boxes of a specimen page with parts of the shared interface: chips, overlays,
 * spinners, states, icons, signs, design tokens, tabs and a map. Each specimen is drawn into the
 * element with its id as the script loads, and most keep no state. The tokens are read from the
 * loaded style sheet itself, so a new one appears without a change here. The map waits for its
 * library and is therefore left to finish on its own.
 */
import { baseLayers, createMap, loadMapLibrary } from '../lib/map/map';
import { html, render } from '../lib/page/page';
import { type Choice, filterChips } from '../lib/ui/choices';
import { icon } from '../lib/ui/icon';
import * as icons from '../lib/ui/icons';
import { emptyState, failedState, loadingState } from '../lib/ui/states';
import { markTab, tabKeys } from '../lib/ui/tabs';
import { overlayButtons } from './overlays';
import { signs } from './signs';

/** The property on which a token is shown, by how its name begins; all others are colours. */
const USES: [prefix: string, property: string][] = [
  ['--font-', 'font-family'],
  ['--t-', 'font-size'],
  ['--lh-', 'line-height'],
  ['--s-', 'width'],
  ['--r-', 'border-radius'],
  ['--focus', 'box-shadow'],
  ['--shadow-', 'box-shadow'],
  ['--dur-', 'transition-duration'],
  ['--ease-', 'transition-timing-function'],
  ['--topbar-h', 'height'],
  ['--control', 'height'],
  ['--measure', 'max-width'],
  ['--tracking', 'letter-spacing'],
  ['--layer-', 'z-index'],
];

/**
 * A box that the markup lacks is skipped, so the other specimens still show.
 */
function draw(id: string, content: unknown): void {
  const box = document.getElementById(id);
  if (box) render(content, box);
}

/**
 * Collects the custom properties of the top-level :root rules; those nested in a media query
 * aren't looked at. The sheet must have loaded before this runs, or the list is empty.
 */
function tokenNames(): string[] {
  const sheets = [...document.styleSheets].filter((sheet) => sheet.href?.includes('/shared/tokens.css'));
  // The sheets are narrowed down by address first, because reading cssRules of a sheet from
  // another origin throws.
  const rules = sheets.flatMap((sheet) => [...sheet.cssRules]);
  const roots = rules.filter((rule) => rule instanceof CSSStyleRule && rule.selectorText === ':root');
  const names = roots.flatMap((rule) => [...(rule as CSSStyleRule).style]);
  // A token that several rules declare is shown once, at its first place.
  return [...new Set(names.filter((name) => name.startsWith('--')))];
}

function token(name: string) {
  // The first prefix that fits wins. The closing dash matters: '--t-' leaves '--topbar-h' and
  // '--tracking' to their own entries, while '--control' without one also takes longer names.
  const property = USES.find(([prefix]) => name.startsWith(prefix))?.[1];
  if (!property) {
    // A colour is shown in two halves with a color-scheme each, so a value that depends on the
    // scheme can be compared side by side.
    return html`<div>
      <div class="gallery-themes" style="--shown: var(${name})">
        <div style="color-scheme: light"></div><div style="color-scheme: dark"></div>
      </div>${name}
    </div>`;
  }
  const value = getComputedStyle(document.documentElement).getPropertyValue(name);
  // An empty box can't show a duration, a layer or a greatest width, so the value is written in
  // it. A '--dur-' token shows its time, a '--t-' token the word “Word” in its size, and a '--r-'
  // token just the box.
  const unseen = /^(transition-duration|z-index|max-width)/.test(property) ? value : '';
  const sample = /^(font|line|letter)/.test(property) ? 'Word' : unseen;
  return html`<div><div class="gallery-token" style="${property}: var(${name})">${sample}</div>${name}</div>`;
}

async function showMap(): Promise<void> {
  const L = await loadMapLibrary();
  const frame = document.getElementById('galleryMap');
  if (!L || !frame) return;
  const tiles = baseLayers(L);
  // The same object that goes into the layer control, not a second one like it, so the control can
  // tell which layer is on the map.
  const layers = [tiles['Terrain (ancient)']];
  // With zooming by wheel turned off, scrolling down the page doesn't get caught by the map.
  const map = createMap(L, frame, { center: [31.5, 35.2], zoom: 7, layers, scrollWheelZoom: false });
  L.control.layers(tiles, {}, { position: 'bottomright' }).addTo(map);
  L.circleMarker([31.78, 35.22], { radius: 5, color: 'var(--accent-ink)' }).bindPopup('Jerusalem').addTo(map);
}

/**
 * Hands itself over as the handler: choosing “Notes” calls it with 'notes', and the chips are
 * drawn again with that one chosen. The choice is kept nowhere else.
 */
function drawFilter(chosen: string): void {
  const kinds: Choice<string>[] = [
    ['all', html`All <small>48</small>`],
    ['notes', html`Notes <small>31</small>`],
    [
      'prophets',
      html`<span class="hub-dot" style="--tone: var(--cat-3)"></span> Prophets`,
      { title: 'Isaiah to Malachi' },
    ],
  ];
  draw('galleryFilter', filterChips('Kind', kinds, chosen, drawFilter));
}

function retry(): void {
  window.Hub?.toast('Trying again');
}

drawFilter('all');
draw('galleryOverlays', overlayButtons());
draw('galleryTrigger', window.QvActions?.trigger({ type: 'verse', ref: 'John 1:1' }));
draw('gallerySpinners', [
  window.QVSpinner?.el({ label: 'Searching' }),
  window.QVSpinner?.el({ size: 40, inline: false, label: 'Reading the passage…' }),
  window.QVSpinner?.el({ tone: 'ink' }),
  window.QVSpinner?.el({ tone: 'muted' }),
]);
draw(
  'galleryStates',
  [
    emptyState('Star a place to keep it here.', {
      mark: icon(icons.mapPin),
      title: 'No saved places yet',
      actions: html`<button type="button">Open the atlas</button>`,
    }),
    loadingState('Searching…'),
    failedState('Could not load the index for G26.', { retry }),
    emptyState('No bookmarks yet.', { compact: true }),
    loadingState('Searching…', { compact: true }),
    failedState('Could not load.', { retry, compact: true }),
  ].map((state) => html`<div class="hub-card">${state}</div>`),
);
draw(
  'galleryIcons',
  Object.entries(icons).map(
    ([name, drawing]) => html`<div class="gallery-icon">${icon(drawing, 20)} ${name}</div>`,
  ),
);
draw('gallerySigns', signs.join(''));
draw('galleryTokens', tokenNames().map(token));

// Called after the drawing above, when the overlay button with a data-qv-resource attribute is
// already in the document.
window.QvActions?.attachAll();

// Tabs in a page's markup.
document.getElementById('galleryTabs')?.addEventListener('keydown', tabKeys);
for (const tab of document.querySelectorAll('#galleryTabs > *'))
  tab.addEventListener('click', () => markTab(tab));

void showMap();
