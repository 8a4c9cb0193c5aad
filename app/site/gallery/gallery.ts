import { html, render } from '../lib/page';

/** What tokens of a kind are for, by how their names begin; the others are colours. */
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
];

/** The labels by which the icon module knows its drawings. */
const ICON_LABELS = [
  ['Reader', "Strong's", 'Atlas', 'Gatherwell', 'Tray', 'Menu', 'Search', 'Theme', 'Sign in'],
  ['Toggle right rail', 'Bookmark this verse', 'Notebook', 'Statistics', 'Pin to top', 'Lock note'],
  ['Unlock note', 'Version history', 'Focus mode', 'Copy note', 'Word study ✎', 'Download ↓'],
].flat();

function draw(id: string, content: unknown): void {
  const box = document.getElementById(id);
  if (box) render(content, box);
}

function tokenNames(): string[] {
  const sheets = [...document.styleSheets].filter((sheet) => sheet.href?.includes('/shared/tokens.css'));
  const rules = sheets.flatMap((sheet) => [...sheet.cssRules]);
  const roots = rules.filter((rule) => rule instanceof CSSStyleRule && rule.selectorText === ':root');
  const names = roots.flatMap((rule) => [...(rule as CSSStyleRule).style]);
  return [...new Set(names.filter((name) => name.startsWith('--')))];
}

function token(name: string) {
  const property = USES.find(([prefix]) => name.startsWith(prefix))?.[1] ?? 'background';
  const sample = property.startsWith('font') || property === 'line-height' ? 'Word' : '';
  return html`<div><div class="gallery-token" style="${property}: var(${name})">${sample}</div>${name}</div>`;
}

function openDialog(): void {
  window.Hub?.modal({
    title: 'Delete this note?',
    body: '<p>“The true vine” and its three versions will be gone from all your devices.</p>',
    foot: [{ label: 'Keep it' }, { label: 'Delete', danger: true }, { label: 'Archive', primary: true }],
  });
}

draw(
  'galleryActions',
  html`
    <button type="button" @click=${() => window.Hub?.toast('Saved to My Library')}>Notice</button>
    <button type="button" @click=${openDialog}>Dialog</button>
    <button type="button" data-qv-resource="verse: John 3:16">Actions for John 3:16</button>
    <button type="button" @click=${() => window.ZanShortcuts?.open()}>Shortcuts</button>`,
);
draw('galleryTrigger', window.QvActions?.trigger({ type: 'verse', ref: 'John 1:1' }));
draw('gallerySpinners', [
  window.QVSpinner?.el({ label: 'Searching' }),
  window.QVSpinner?.el({ size: 40, inline: false, label: 'Reading the passage…' }),
  window.QVSpinner?.el({ tone: 'ink' }),
  window.QVSpinner?.el({ tone: 'muted' }),
]);
draw(
  'galleryIcons',
  ICON_LABELS.map(
    (label) =>
      html`<button type="button" class="hub-icon-btn" title=${label} aria-label=${label}
        .textContent=${label.at(-1)}></button>`,
  ),
);
draw(
  'gallerySmallIcons',
  ICON_LABELS.map(
    (label) => html`<a href="#"><span class="tool-glyph" .textContent=${label.at(-1)}></span> ${label}</a>`,
  ),
);
draw('galleryTokens', tokenNames().map(token));

window.QvActions?.attachAll();

const tools = document.querySelector('.hub-tools-btn');
tools?.addEventListener('click', () => tools.nextElementSibling?.classList.toggle('open'));
