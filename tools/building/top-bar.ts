import { escapeHtml } from '../../app/site/lib/basics/markup';
import type { TopBar } from '../../app/site/page-parts';

/** A text of the bar, and its key in the locale files where it is the usual one. */
type Label = [text: string, key?: string];

/** The shell opens its menu bar at a press on what has this attribute. */
const MENU_BUTTON =
  '<button type="button" class="hub-icon-btn hub-menu-btn" data-opens-menu title="Menu (Alt)" aria-haspopup="menu">Menu</button>';

/** The header as it stands before any script has run. shared/topbar.ts and others add their controls to it. */
export function topBarHtml({
  brand = ['✦', 'Quorvel'],
  brandKey,
  left,
  right,
  search,
  buttons,
  skip = ['Skip to content', 'topbar.skip'],
}: TopBar): string {
  const [glyph, name] = brand.map(escapeHtml);
  const translated = brandKey ? ` data-i18n="${brandKey}"` : '';
  const searchButton =
    '<button type="button" class="hub-icon-btn" id="btnQuickJump" data-quickjump title="Search (⌘K)" ' +
    'aria-label="Search" data-i18n-attr="aria-label:topbar.search">⌕</button>';
  const [skipText, skipKey] = skip;
  return `<header class="hub-topbar">
<button type="button" class="hub-skip hub-btn-secondary" data-i18n="${skipKey}">${escapeHtml(skipText)}</button>
<div class="hub-tb-l">
${railToggle('left', '☰', left === true ? ['Toggle navigation', 'topbar.toggleNav'] : left && [left])}
<a class="hub-brand" href="/" title="Home"><span class="hub-brand-glyph" aria-hidden="true">${glyph}</span> <span${translated}>${name}</span></a>
${MENU_BUTTON}
</div>
${search === false ? '' : `<div class="hub-tb-c">${searchButton}</div>`}
<div class="hub-tb-r">
${buttons ?? ''}
<button type="button" class="hub-icon-btn" id="btnTheme" ${labelled(['Toggle theme', 'topbar.toggleTheme'])}>◐</button>
<span id="acctSlot"></span>
${railToggle('right', '☷', right === true ? ['Toggle study panel', 'topbar.toggleStudy'] : right && [right])}
</div>
</header>`;
}

function railToggle(side: string, sign: string, label: Label | '' | undefined): string {
  if (!label) return '';
  return `<button type="button" class="hub-icon-btn hub-mobile-menu" data-rail-toggle="${side}" ${labelled(label)}>${sign}</button>`;
}

function labelled([text, key]: Label): string {
  const translated = key ? ` data-i18n-attr="title:${key},aria-label:${key}"` : '';
  return `title="${escapeHtml(text)}" aria-label="${escapeHtml(text)}"${translated}`;
}
