import { render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import { iconOfButton, iconOfEntry } from './choose';
import { drawings, type IconName } from './drawings';

const WATCH_MS = 5000;

function upgrade(): void {
  for (const button of unwired('.hub-icon-btn')) upgradeButton(button);
  for (const glyph of unwired('.rail-tools-nav .tool-glyph, .hub-tools-menu-item .hub-tools-menu-ic')) {
    const entry = glyph.closest('a, button');
    const name = entry && iconOfEntry(entry.textContent, glyph.textContent);
    if (!name) continue;
    draw(glyph, name, 16);
    glyph.classList.add('has-svg');
  }
}

function unwired(selector: string): HTMLElement[] {
  return [...document.querySelectorAll<HTMLElement>(selector)].filter(
    (element) => element.dataset.iconWired !== '1' && !isRedrawn(element),
  );
}

/** Whether a module draws a button again and again. It finds the place by comments, which must stay. */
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
  const name = iconOfButton(button.ariaLabel ?? '', button.title, text);
  if (name) draw(button, name, 20);
}

function draw(element: HTMLElement, name: IconName, size: number): void {
  element.replaceChildren();
  render(icon(drawings[name], size), element);
  element.dataset.iconWired = '1';
}

/**
 * Pages write their icon buttons with text symbols, which work without any script. This puts drawings in their
 * place, and goes on for a while, because the top bar and other modules add their buttons later. The rows of a menu
 * keep their symbols unless they ask for drawings by their class names.
 */
export function drawIcons(): void {
  upgrade();
  const observer = new MutationObserver(upgrade);
  observer.observe(document.body, { childList: true, subtree: true });
  setTimeout(() => observer.disconnect(), WATCH_MS);
}
