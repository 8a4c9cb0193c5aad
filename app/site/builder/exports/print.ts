import type { Doc } from '../core/types';
import { type Look, markupOf } from './markup';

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

export const toPrintMarkup = (doc: Doc) => markupOf(doc, LOOK);
