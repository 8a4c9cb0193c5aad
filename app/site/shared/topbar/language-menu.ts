/*
 * Offers the page's languages in a menu behind a globe button. Everything comes from
 * window.QvI18n: the rows list its locales, and a click on one hands the code back to it.
 */
import { html, render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { createMenu } from '../../lib/ui/overlays/menu';
import { text } from './texts';

/** The languages to choose from, each called as its speakers call it. The translated page marks its own. */
export function languageRows(kind = '') {
  const { QvI18n: pages } = window;
  // Gives undefined, which renders as nothing, as long as the translations are not there.
  return pages?.LOCALES.map(
    ({ code, nativeName }) =>
      html`<button type="button" class="hub-menu-item hub-tools-item qv-lang-item ${kind}" role="menuitemradio" tabindex="-1"
        lang=${code} data-lang-code=${code} data-lang-name=${nativeName} .textContent=${nativeName} @click=${() => pages.setLang(code)}></button>`,
  );
}

/** Puts the choice of the pages' language beside that of their theme. */
export function addLanguageMenu(cluster: HTMLElement): { draw(): void } {
  const element = document.createElement('div');
  element.className = 'hub-lang-wrap';
  const menu = createMenu({ className: 'hub-lang-menu', align: 'end', inPlace: true });
  const toggle = (event: Event) => {
    event.stopPropagation();
    menu.toggle(event.currentTarget as Element);
  };

  function draw(): void {
    // The bar draws again and again at first, so the button appears with the first draw after
    // QvI18n has come.
    if (!window.QvI18n) return;
    const label = text('topbar.language');
    menu.element.ariaLabel = label;
    render(languageRows(), menu.element);
    render(
      html`<button type="button" class="hub-icon-btn" title=${label} aria-label=${label} aria-haspopup="menu"
        aria-expanded="false" @click=${toggle}>${icon(icons.globe)}</button>${menu.element}`,
      element,
    );
    // Placed once, after the theme button. Where there is none yet, the next draw looks again.
    if (!element.isConnected) cluster.querySelector(':scope > #btnTheme')?.after(element);
  }
  return { draw };
}
