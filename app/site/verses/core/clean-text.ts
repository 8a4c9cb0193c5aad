/** A verse's text without the paragraph sign before it and the margin notes after it. */
export function cleanText(text = ''): string {
  return text
    .replace(/\s*\+\s*\d+\.\d+\s[^"]*$/, '')
    .replace(/^¶\s+/, '')
    .replace(/\s{2,}/g, ' ')
    .trim();
}
