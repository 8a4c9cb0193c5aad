/** A text in the page's language, with `{name}` places filled in; the English one while no other is there. */
export function t(key: string, fallback: string, values: Record<string, string | number> = {}): string {
  const early = () => window.__i18nCache?.[document.documentElement.lang]?.[key];
  const text = window.QvI18n?.t(key, fallback) ?? early() ?? fallback;
  return text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place));
}

/**
 * What the code says, in the page's language: for texts that have no key of their own. Templates are looked up by `html`.
 * What the user has written doesn't pass through here. A label may be drawn by a template, too, and then stays as it is.
 */
export function phrase(text: string): string;
export function phrase(label: unknown): unknown;
export function phrase(label: unknown): unknown {
  return typeof label === 'string' ? (globalThis.window?.QvPhrases?.text(label) ?? label) : label;
}

/** For dates and numbers: the page's language, or what the browser chooses on an English page. */
export function pageLanguage(): string | undefined {
  return globalThis.window?.QvPhrases && document.documentElement.lang;
}
