import { tellAll } from '../lib/basics/listeners';
import { whenParsed } from '../lib/page/page';
import { writeText } from '../lib/store/storage';
import { LANGUAGE_KEY, LOCALES, type Locale, lang, loadTexts, t } from './i18n/core/texts';
import { translatePage } from './i18n/core/translate-page';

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

declare global {
  interface Window {
    QvI18n?: QvI18n;
    /** The loaded texts by language. */
    __i18nCache?: Record<string, Record<string, string>>;
  }
}

const waiting: (() => void)[] = [];
let isReady = false;

async function start(): Promise<void> {
  await Promise.all([...new Set(['en', lang])].map(loadTexts));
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
      writeText(LANGUAGE_KEY, code);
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
