import { escapeHtml } from '../../lib/basics/markup';
import { BOLD } from '../../lib/basics/pieces';
import { safeLink } from '../../lib/links/safe-link';

interface Line {
  /** The element that it shares with its like before and after it. */
  within?: 'blockquote' | 'ul' | 'ol';
  /** None for a blank line. */
  tag?: 'h2' | 'h3' | 'p' | 'li';
  text: string;
}

const LINE_RULES: [RegExp, Omit<Line, 'text'>][] = [
  [/^## (.*)/s, { tag: 'h2' }],
  [/^### (.*)/s, { tag: 'h3' }],
  [/^\s*(\*\*[^*].*\*\*)\s*$/s, { tag: 'h3' }],
  [/^> (.*)/s, { within: 'blockquote', tag: 'p' }],
  [/^[-*] (.*)/s, { within: 'ul', tag: 'li' }],
  [/^\d+\. (.*)/s, { within: 'ol', tag: 'li' }],
  [/^(.*\S.*)/s, { tag: 'p' }],
];

/** The markup of an answer's small dialect of Markdown. Whatever else the text holds stays text. */
export function renderMarkdown(markdown: string): string {
  let markup = '';
  let open: Line['within'];
  for (const { within, tag, text } of `${markdown}\n`.split('\n').map(readLine)) {
    if (open && open !== within) markup += `</${open}>`;
    if (within && within !== open) markup += `<${within}>`;
    if (tag) markup += `<${tag}>${inlineMarkup(text)}</${tag}>`;
    open = within;
  }
  return markup;
}

function readLine(line: string): Line {
  for (const [pattern, kind] of LINE_RULES) {
    const text = pattern.exec(line)?.[1];
    if (text !== undefined) return { ...kind, text };
  }
  return { text: '' };
}

export function inlineMarkup(text: string): string {
  return escapeHtml(text)
    .replace(BOLD, '<strong>$1</strong>')
    .replace(/\*([^*]+)\*/g, '<em>$1</em>')
    .replace(/`([^`]+)`/g, '<code>$1</code>')
    .replace(/\[([^\]]+)\]\(([^)]+)\)/g, (_, label: string, target: string) => {
      const address = safeLink(target);
      // In a card a link looks like its text, so the Tab key passes over it as the pointer does.
      return address
        ? `<a href="${address}" target="_blank" rel="noopener noreferrer" tabindex="-1">${label}</a>`
        : label;
    });
}
