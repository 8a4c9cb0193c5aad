import { withFingerprint } from '../lib/page/load-script';
import { isRecord, parseJson } from '../lib/store/storage';
import { createPhrases, type Phrases } from './i18n/core/phrases';
import { cache, lang } from './i18n/core/texts';
import { translatePage } from './i18n/core/translate-page';

/**
 * Has the texts of the page's language ready before anything is drawn, so that no script has to draw again when they
 * come. An English page needs none: the code has them.
 */
declare global {
  interface Window {
    /** Only on a page in another language than English. */
    QvPhrases?: Phrases;
  }
}

/** Waits for a file, which the application has on this machine. */
function load(file: string): Record<string, string> | undefined {
  const request = new XMLHttpRequest();
  try {
    request.open('GET', withFingerprint(`/shared/locales/${file}.json`), false);
    request.send();
  } catch {
    return undefined;
  }
  const texts = parseJson(request.responseText);
  return isRecord(texts) ? (texts as Record<string, string>) : undefined;
}

if (lang !== 'en') {
  const [texts, phrases] = [load(lang), load(`${lang}-phrases`)];
  if (texts) cache[lang] = texts;
  if (phrases) {
    const known = createPhrases(phrases);
    document.documentElement.lang = lang;
    window.QvPhrases = {
      ...known,
      page() {
        known.page();
        translatePage();
      },
    };
  }
}
