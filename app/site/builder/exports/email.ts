import { escapeHtml as esc } from '../../lib/basics/markup';
import { DEFAULT_ACCENT as ACCENT } from '../../lib/page/accent';
import { phrase } from '../../lib/page/translate';
import { linesForReaders } from '../core/blocks';
import type { Doc } from '../core/types';
import { GEORGIA, type Look, markupOf, styled, wrap } from './markup';

const TEXT = `${GEORGIA};font-size:14px;line-height:1.7;color:#1a1a1a;white-space:pre-wrap`;
const LOOK: Look = {
  title: styled('h2', GEORGIA, `color:${ACCENT}`),
  meta: styled('p', 'font-family:Arial,sans-serif;font-size:13px;color:#555'),
  rule: styled('hr', 'border:0;border-top:1px solid #d0bfb9'),
  heading: styled('h3', GEORGIA, `font-size:15px;color:${ACCENT}`),
  text: styled('p', TEXT),
  prayer: styled('p', TEXT, 'font-style:italic'),
  list: styled('', TEXT),
  verse: styled(
    'blockquote',
    GEORGIA,
    `font-size:13px;color:#333;margin:8px 0;padding:8px 12px;border-left:3px solid ${ACCENT};background:#faf6ee`,
  ),
  ref: styled('strong', `color:${ACCENT}`),
  betweenLines: ' &middot; ',
  dash: '&mdash;',
};
const FOOT = styled(
  'p',
  'font-family:Arial,sans-serif;font-size:11px;color:#aaa;border-top:1px solid #eee;padding-top:8px',
);

export function toEmailMarkup(doc: Doc): string {
  // A blank line is a pause, for which a mail has no height of its own.
  const markup = markupOf(doc, LOOK, linesForReaders(doc))
    .replace(/<p><\/p>(?!<\/div>)/g, '<p><br></p>')
    // Mail programs would draw the writer's own headings larger than a section's, and part a list's items like paragraphs.
    .replace(/<h(\d)(?! style)/g, (tag, level) => {
      const look = level > 3 ? `;font-style:italic${level > 4 ? ';font-weight:400' : ''}` : '';
      return `${tag} style="font-size:14px;margin:14px 0 4px${look}"`;
    })
    .replace(/(<li[^>]*>)<p/g, '$1<p style="margin:0 0 4px"')
    // An item that runs against its list keeps beside its sign.
    .replace(/(<li[^>]*><p style="[^"]*)(" dir="(?:(rtl)|ltr)")/g, (_, start, end, isFromRight) => {
      return `${start};text-align:${isFromRight ? 'left' : 'right'}${end}`;
    });
  return markup + wrap(FOOT, esc(phrase('Prepared with Quorvel Builder — KJV (public domain)')));
}
