import { BOLD } from '../../lib/basics/pieces';
import { oneLine } from '../../lib/basics/wording';
import { listIn } from '../../lib/store/storage';

const TITLE_MAX = 80;
const TAG_MAX = 40;

/** What came from outside, if it is a text. */
export const textOf = (found: unknown): string => (typeof found === 'string' ? found : '');

/** One line of at most so many characters, the "…" of a cut among them. */
export function clamp(text: string, length: number): string {
  const line = oneLine(text);
  return line.length <= length ? line : `${line.slice(0, length - 1).trimEnd()}…`;
}

export const truncateTitle = (title: unknown): string => clamp(textOf(title), TITLE_MAX);

/** The tags in a list, or in a text with commas. Of two spellings of a tag the first stays. */
export function cleanTags(given: unknown): string[] {
  const byName = new Map<string, string>();
  for (const entry of typeof given === 'string' ? given.split(',') : listIn(given)) {
    const tag = textOf(entry).trim().slice(0, TAG_MAX).trimEnd();
    if (tag && !byName.has(tag.toLowerCase())) byName.set(tag.toLowerCase(), tag);
  }
  return [...byName.values()];
}

/** An answer's text without its marks, to be shown in a line. */
export function withoutMarkdown(text: string): string {
  return text
    .replace(/`{1,3}([^`]*)`{1,3}/g, '$1')
    .replace(BOLD, '$1')
    .replace(/\*([^*\n]+)\*/g, '$1')
    .replace(/^#{1,6} */gm, '')
    .replace(/^[ \t]*[-*>]\s+/gm, '')
    .replace(/\[([^\]]+)\]\([^)]*\)/g, '$1');
}
