import { plainText } from '../core/rich-text/plain';
import type { Doc } from '../core/types';
import { blocksOf, headerLines } from './blocks';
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

/** The document for paper. An added verse stands in the text and in the list below it; the pulpit needs it once. */
export function toPrintMarkup(doc: Doc): string {
  const blocks = blocksOf(doc).map((block) => {
    const text = plainText(block.text ?? '');
    return { ...block, verses: block.verses?.filter(({ ref, txt }) => !text.includes(`${ref} — ${txt}`)) };
  });
  return markupOf(doc, LOOK, headerLines(doc), blocks);
}
