import { headerLines } from '../core/blocks';
import type { Doc } from '../core/types';
import { type Look, markupOf } from './markup';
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

/** How far the work on a sermon has come is nothing to a congregation. */
export function toPrintMarkup(doc: Doc, layout?: PrintLayout): string {
  return markupOf(doc, LOOK, layout === 'handout' ? headerLines(doc, 'Status') : undefined);
}
