import { html, render, whenParsed } from '../lib/page';
import { iconOfButton, iconOfEntry } from './icons/choose';
import { drawings, type IconName } from './icons/drawings';

/**
 * Pages write their icon buttons with text symbols, which work without any script. This puts drawings in their
 * place, and goes on for a while, because the top bar and other modules add their buttons later. The rows of a menu
 * keep their symbols unless they ask for drawings by their class names.
 */
const WATCH_MS = 5000;

function upgrade(): void {
  for (const button of unwired('.hub-icon-btn')) upgradeButton(button);
  for (const glyph of unwired('.rail-tools-nav .tool-glyph, .hub-tools-menu-item .hub-tools-menu-ic')) {
    const entry = glyph.closest('a, button');
    const icon = entry && iconOfEntry(entry.textContent, glyph.textContent);
    if (!icon) continue;
    draw(glyph, icon, 16);
    glyph.classList.add('has-svg');
  }
}

function unwired(selector: string): HTMLElement[] {
  return [...document.querySelectorAll<HTMLElement>(selector)].filter(
    (element) => element.dataset.iconWired !== '1' && !isRedrawn(element),
  );
}

/** What a module writes there again and again stands between comments, which it needs to find the place. */
function isRedrawn(element: HTMLElement): boolean {
  return [...element.childNodes].some((node) => node instanceof Comment);
}

function upgradeButton(button: HTMLElement): void {
  const text = button.textContent.trim();
  const isBrand = button.classList.contains('hub-brand-glyph') && /^[✦✧]$/.test(text);
  if (isBrand || button.querySelector('svg')) {
    button.dataset.iconWired = '1';
    return;
  }
  const icon = iconOfButton(button.ariaLabel ?? '', button.title, text);
  if (icon) draw(button, icon, 20);
}

function draw(element: HTMLElement, icon: IconName, size: number): void {
  element.replaceChildren();
  render(
    html`<svg width=${size} height=${size} viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="1.75"
      stroke-linecap="round" stroke-linejoin="round" aria-hidden="true"><path d=${drawings[icon]}></path></svg>`,
    element,
  );
  element.dataset.iconWired = '1';
}

whenParsed(() => {
  upgrade();
  const observer = new MutationObserver(upgrade);
  observer.observe(document.body, { childList: true, subtree: true });
  setTimeout(() => observer.disconnect(), WATCH_MS);
});
