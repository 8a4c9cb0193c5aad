import { wordPage } from '../../lib/export/word-page';
import { DEFAULT_ACCENT } from '../../lib/page/accent';
import { titleOf } from '../core/blocks';
import type { Doc } from '../core/types';
import { GEORGIA, type Look, markupOf, styled } from './markup';

const LOOK: Look = {
  title: styled('h1', GEORGIA),
  meta: 'p',
  rule: 'hr',
  heading: styled('h2', GEORGIA),
  text: styled('p', GEORGIA, 'line-height:1.6'),
  prayer: styled('p', GEORGIA, 'line-height:1.7;font-style:italic'),
  list: styled('', GEORGIA, 'line-height:1.6'),
  verse: styled('p', GEORGIA, `margin-left:20px;border-left:3px solid ${DEFAULT_ACCENT};padding-left:10px`),
  ref: 'strong',
  betweenLines: '<br>',
  dash: '—',
};

/** The document's Word file: a page for word processors. They don't know `mark`, and would drop the highlights. */
export function toWordFile(doc: Doc): string {
  return wordPage(titleOf(doc), markupOf(doc, LOOK).replace(/<(\/?)mark\b/g, '<$1span'));
}
