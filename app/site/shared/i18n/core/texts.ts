import { withFingerprint } from '../../../lib/page/load-script';
import { readText } from '../../../lib/store/storage';

export interface Locale {
  code: string;
  name: string;
  nativeName: string;
}

export const LANGUAGE_KEY = 'zan_lang_v1';

export const LOCALES: Locale[] = [
  { code: 'en', name: 'English', nativeName: 'English' },
  { code: 'es', name: 'Spanish', nativeName: 'Español' },
];

/** The page's language. Any language's tag is taken as it stands; a broken value is none. */
export const lang = readText(LANGUAGE_KEY)?.match(/^[a-z]{2,3}(-\w+)*$/i)?.[0] ?? 'en';
window.__i18nCache ??= {};
export const cache = window.__i18nCache;

export function t(key: string, fallback?: string): string {
  const texts = cache[lang] ?? cache.en ?? {};
  return Object.hasOwn(texts, key) ? (texts[key] as string) : (fallback ?? key);
}

/** Loads a language's texts. Where that fails, the page isn't held up: it shows English, or the texts it came with. */
export async function loadTexts(code: string): Promise<void> {
  if (cache[code]) return;
  try {
    const reply = await fetch(withFingerprint(`/shared/locales/${encodeURIComponent(code)}.json`));
    cache[code] = (await reply.json()) as Record<string, string>;
  } catch {
    cache[code] = cache.en ?? {};
  }
}
