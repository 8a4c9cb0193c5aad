/** A text in the page's language, with `{name}` places filled in; the English one while no other is there. */
export function t(key: string, fallback: string, values: Record<string, string | number> = {}): string {
  const text = window.QvI18n?.t(key, fallback) ?? fallback;
  return text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place));
}
