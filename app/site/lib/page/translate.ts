/**
 * A text in the page's language, with `{name}` places filled in; the English one while no other is there. What is put
 * there stays, but for counts and passages.
 */
export function t(key: string, fallback: string, values: Record<string, string | number> = {}): string {
  const page = globalThis.window;
  const early = () => page?.__i18nCache?.[document.documentElement.lang]?.[key];
  const text = page?.QvI18n?.t(key, fallback) ?? early() ?? fallback;
  const phrases = page?.QvPhrases;
  return text.replace(/\{(\w+)\}/g, (place, name: string) => {
    const value = String(values[name] ?? place);
    return phrases?.put(value) ?? value;
  });
}

/** What stands in a title, on a button or in a list: the code's own words, or the user's. */
export type Label = string | Written;

interface Written {
  readonly written: string;
  toString(): string;
}

/**
 * Marks what somebody has written or named, so that it stays as it is in every language, wherever a label may stand: in
 * dialogs, menus and selects, and in a template's tips, buttons and headings. An empty text is still none.
 */
export function asWritten(text: string): Label {
  return text && globalThis.window?.QvPhrases ? { written: text, toString: () => text } : text;
}

/**
 * What the code says, in the page's language: for texts that have no key of their own. Templates are looked up by `html`.
 * What is marked `asWritten`, or drawn by a template, stays as it is, and so does what is put into a text:
 * phrase`Added ${ref} to Builder Tray`.
 */
export function phrase(text: string): string;
export function phrase(strings: TemplateStringsArray, ...values: unknown[]): string;
export function phrase(label: unknown): unknown;
export function phrase(label: unknown, ...values: unknown[]): unknown {
  const phrases = globalThis.window?.QvPhrases;
  if (isTemplate(label)) return phrases?.filled(label, values) ?? String.raw({ raw: label }, ...values);
  return typeof label === 'string' ? (phrases?.text(label) ?? label) : label;
}

/** A name, or what a thing without one is called in the page's language. Some tools store that, in English. */
export const nameOr = (unnamed: string, name: string): string =>
  name && name !== unnamed ? name : phrase(unnamed);

const isTemplate = (label: unknown): label is TemplateStringsArray => Array.isArray(label) && 'raw' in label;

/** For dates and numbers: the page's language, or what the browser chooses on an English page. */
export function pageLanguage(): string | undefined {
  return globalThis.window?.QvPhrases && document.documentElement.lang;
}
