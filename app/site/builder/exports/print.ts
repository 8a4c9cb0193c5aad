import { headerLines } from '../core/blocks';
import type { Doc } from '../core/types';
import { type Look, markupOf, wrap } from './markup';
import type { PrintLayout } from './print-layouts';

const LOOK: Look = {
  title: 'h1',
  meta: 'div class="meta"',
  rule: 'hr',
  heading: 'h2',
  text: 'p',
  prayer: 'p class="prayer"',
  list: '',
  verse: 'div class="verse"',
  ref: 'strong',
  betweenLines: ' &middot; ',
  dash: '—',
};

const FEW_LINES = 5;
const LETTERS_OF_LINE = 38;

/** A few lines stay together: else the browser would part them between the columns. */
function keepShort(content: string): string {
  const lines = content
    .split(/<br>|<\/(?:p|li|div)>/)
    .map((line) => Math.ceil(line.replace(/<[^>]*>/g, '').length / LETTERS_OF_LINE));
  const count = lines.reduce((sum, own) => sum + own, 0);
  return count > 0 && count <= FEW_LINES ? wrap('div class="short"', content) : content;
}

/** How far the work on a sermon has come is nothing to a congregation. */
export function toPrintMarkup(doc: Doc, layout?: PrintLayout): string {
  return layout === 'handout'
    ? markupOf(doc, { ...LOOK, section: keepShort }, headerLines(doc, 'Status'))
    : markupOf(doc, LOOK);
}
