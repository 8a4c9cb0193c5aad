import { tellAll } from '../lib/basics/listeners';
import { withFingerprint } from '../lib/page/load-script';
import { whenParsed } from '../lib/page/page';
import { readText, writeText } from '../lib/store/storage';

export interface QvI18n {
  /** The text of a key in the page's language. A key that the language lacks gives the fallback, else itself. */
  t(key: string, fallback?: string): string;
  /** The code of the page's language; it stays as long as the page does. */
  readonly lang: string;
  /** Chooses another language and loads the page again in it. */
  setLang(code: string): void;
  /** Calls back once the page is translated; at once when it is. */
  onReady(callback: () => void): void;
  LOCALES: Locale[];
}

interface Locale {
  code: string;
  name: string;
  nativeName: string;
}

type Texts = Record<string, string>;

declare global {
  interface Window {
    QvI18n?: QvI18n;
    /** The loaded texts by language. */
    __i18nCache?: Record<string, Texts>;
  }
}

const STORAGE_KEY = 'zan_lang_v1';
const LOCALES: Locale[] = [
  { code: 'en', name: 'English', nativeName: 'English' },
  { code: 'es', name: 'Spanish', nativeName: 'Español' },
];

/** Any language's tag is taken as it stands; a broken value is none. */
const lang = readText(STORAGE_KEY)?.match(/^[a-z]{2,3}(-\w+)*$/i)?.[0] ?? 'en';
window.__i18nCache ??= {};
const cache = window.__i18nCache;
const waiting: (() => void)[] = [];
let isReady = false;

function t(key: string, fallback?: string): string {
  const texts = cache[lang] ?? cache.en ?? {};
  return Object.hasOwn(texts, key) ? (texts[key] as string) : (fallback ?? key);
}

/** A language that can't be loaded never holds up the page: it shows English, or the texts it came with. */
async function load(code: string): Promise<void> {
  if (cache[code]) return;
  try {
    const reply = await fetch(withFingerprint(`/shared/locales/${encodeURIComponent(code)}.json`));
    cache[code] = (await reply.json()) as Texts;
  } catch {
    cache[code] = cache.en ?? {};
  }
}

function translatePage(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n]')) {
    element.textContent = t(element.dataset.i18n ?? '', element.textContent ?? '');
  }
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n-html]')) {
    element.innerHTML = t(element.dataset.i18nHtml ?? '', element.innerHTML);
  }
  for (const element of document.querySelectorAll<HTMLElement>('[data-i18n-attr]')) {
    for (const pair of element.dataset.i18nAttr?.split(',') ?? []) {
      const [attribute = '', ...rest] = pair.split(':');
      const [name, key] = [attribute.trim(), rest.join(':').trim()];
      if (rest.length > 0) element.setAttribute(name, t(key, element.getAttribute(name) ?? undefined));
    }
  }
  for (const field of document.querySelectorAll<HTMLInputElement>('[data-i18n-ph]')) {
    field.placeholder = t(field.dataset.i18nPh ?? '', field.placeholder);
  }
  // Setting it, even to what it is, has every element styled anew.
  if (document.documentElement.lang !== lang) document.documentElement.lang = lang;
  document.title = cache[lang]?.['site.title'] ?? document.title;
  markLanguageMenu();
}

function markLanguageMenu(): void {
  for (const item of document.querySelectorAll<HTMLElement>('.qv-lang-item')) {
    const { langCode = '', langName } = item.dataset;
    const isActive = langCode === lang;
    const label = document.createElement('span');
    label.className = 'hub-tools-item-lbl';
    label.textContent = (isActive ? '✓ ' : '') + (langName || langCode);
    item.setAttribute('aria-checked', String(isActive));
    item.classList.toggle('is-active', isActive);
    item.replaceChildren(label);
  }
}

async function start(): Promise<void> {
  await Promise.all([...new Set(['en', lang])].map(load));
  isReady = true;
  translatePage();
  tellAll(waiting.splice(0));
  setTimeout(() => document.dispatchEvent(new CustomEvent('i18n:changed', { detail: { lang } })));
}

if (!window.QvI18n) {
  window.QvI18n = {
    t,
    lang,
    setLang(code) {
      if (code === lang || !LOCALES.some((locale) => locale.code === code)) return;
      writeText(STORAGE_KEY, code);
      location.reload();
    },
    onReady(callback) {
      if (isReady) callback();
      else waiting.push(callback);
    },
    LOCALES,
  };
  whenParsed(start);
}
