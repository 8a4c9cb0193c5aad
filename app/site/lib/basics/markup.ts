const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Makes a text safe inside markup and inside attribute values. Only for markup that must be a text: pages draw with `html`. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => ENTITIES[character] ?? character);
}

/** Takes back what `escapeHtml` does, and the one more escape that the browser writes: the space that doesn't break. */
export function unescapeHtml(markup: string): string {
  const characterOf = (entity: string) => Object.keys(ENTITIES).find((one) => ENTITIES[one] === entity);
  return markup
    .replaceAll('&nbsp;', '\u00a0')
    .replace(/&[#\w]+;/g, (entity) => characterOf(entity) ?? entity);
}

/** Makes a text stand for itself inside a pattern. */
export function escapeRegExp(text: string): string {
  return text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
}
