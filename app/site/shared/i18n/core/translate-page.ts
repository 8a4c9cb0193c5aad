/*
 * Writes the loaded texts into the elements that carry a key, each kind of key in a pass of its
 * own, and ends with the page's language and the language menu. What the page already says is the
 * fallback, so a missing key changes nothing. Each pass queries the document anew, so markup that
 * the second one brings in still gets its attributes and placeholders, but no plain data-i18n
 * texts.
 */
import { lang, t } from './texts';

export function translatePage(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n]')) {
    element.textContent = t(element.dataset.i18n ?? '', element.textContent ?? '');
  }
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n-html]')) {
    element.innerHTML = t(element.dataset.i18nHtml ?? '', element.innerHTML);
  }
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n-attr]')) {
    for (const pair of element.dataset.i18nAttr?.split(',') ?? []) {
      // "title:find" sets title to the text of "find". Only the first colon separates, so a key
      // may contain more of them, and an entry without one is skipped.
      const [attribute = '', ...rest] = pair.split(':');
      const [name, key] = [attribute.trim(), rest.join(':').trim()];
      if (rest.length > 0) element.setAttribute(name, t(key, element.getAttribute(name) ?? undefined));
    }
  }
  for (const field of document.querySelectorAll<HTMLInputElement>('[data-i18n-ph]')) {
    field.placeholder = t(field.dataset.i18nPh ?? '', field.placeholder);
  }
  // The page's language is set only where it differs: setting it has every element styled anew.
  if (document.documentElement.lang !== lang) document.documentElement.lang = lang;
  markLanguageMenu();
}

function markLanguageMenu(): void {
  for (const item of document.querySelectorAll<HTMLElement>('.qv-lang-item')) {
    const { langCode = '', langName } = item.dataset;
    const isActive = langCode === lang;
    const label = document.createElement('span');
    label.className = 'hub-menu-label hub-tools-item-lbl';
    // The label is built from the data attributes and not from what is shown, so a second run
    // doesn't add another tick.
    label.textContent = (isActive ? '✓ ' : '') + (langName || langCode);
    item.setAttribute('aria-checked', String(isActive));
    item.classList.toggle('is-active', isActive);
    item.replaceChildren(label);
  }
}
