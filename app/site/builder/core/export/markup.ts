/*
 * Turns a document into HTML strings for print, for word processors and for e-mail. All three go
 * through `markupOf`, which sets title, header lines, rule and blocks in one order, while a `Look`
 * supplies the tags, inline styles and separators in which they differ. What a look can't express
 * is done around that call: print filters the blocks first, e-mail filters the header lines and
 * appends a foot, and Word rewrites the finished string.
 */
import { escapeHtml as esc } from '../../../lib/basics/markup';
import { DEFAULT_ACCENT as ACCENT } from '../../../lib/page/accent';
import { jsonToHTML } from '../rich/html';
import { plainText } from '../rich/plain';
import { isRichJSON } from '../rich/tree';
import type { Doc, RichText } from '../types';
import { type Block, blocksOf, headerLines, titleOf } from './model';

// These texts leave the application, so they are strings. Every value enters them through `esc` or `richHtml`.

type Part = 'title' | 'meta' | 'rule' | 'heading' | 'text' | 'prayer' | 'list' | 'verse' | 'ref';

/** Each part's tag with its attributes. */
type Look = Record<Part, string> & { betweenLines: string; dash: string };

const GEORGIA = 'font-family:Georgia,serif';
/**
 * With an empty tag the result begins with a space, as in ` style="color:red"`. The `list` looks
 * need that, since `blockMarkup` appends them to `ul` or `ol`. Styles stand in double quotes, so
 * they can't hold any themselves.
 */
const styled = (tag: string, ...styles: string[]) => `${tag} style="${styles.join(';')}"`;

const PRINT: Look = {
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

const WORD: Look = {
  title: styled('h1', GEORGIA),
  meta: 'p',
  rule: 'hr',
  heading: styled('h2', GEORGIA),
  text: styled('p', GEORGIA, 'line-height:1.6'),
  prayer: styled('p', GEORGIA, 'line-height:1.7;font-style:italic'),
  list: styled('', GEORGIA, 'line-height:1.6'),
  verse: styled('p', GEORGIA, `margin-left:20px;border-left:3px solid ${ACCENT};padding-left:10px`),
  ref: 'strong',
  betweenLines: '<br>',
  dash: '—',
};

/**
 * Has no semicolon at its end, because `styled` puts one before whatever style follows, as in
 * `prayer`.
 */
const EMAIL_TEXT = `${GEORGIA};font-size:14px;line-height:1.7;color:#1a1a1a`;
const EMAIL: Look = {
  title: styled('h2', GEORGIA, `color:${ACCENT}`),
  meta: styled('p', 'font-family:Arial,sans-serif;font-size:13px;color:#555'),
  rule: styled('hr', 'border:0;border-top:1px solid #d0bfb9'),
  heading: styled('h3', GEORGIA, `font-size:15px;color:${ACCENT}`),
  text: styled('p', EMAIL_TEXT),
  prayer: styled('p', EMAIL_TEXT, 'font-style:italic'),
  list: styled('', EMAIL_TEXT),
  verse: styled(
    'blockquote',
    GEORGIA,
    `font-size:13px;color:#333;margin:8px 0;padding:8px 12px;border-left:3px solid ${ACCENT};background:#faf6ee`,
  ),
  ref: styled('strong', `color:${ACCENT}`),
  betweenLines: ' &middot; ',
  dash: '&mdash;',
};
const EMAIL_FOOT = styled(
  'p',
  'font-family:Arial,sans-serif;font-size:11px;color:#aaa;border-top:1px solid #eee;padding-top:8px',
);

/** Adding a verse puts it into the text and into the list below. In the pulpit it must not be met twice. */
export function toPrintMarkup(doc: Doc): string {
  const blocks = blocksOf(doc).map((block) => {
    const text = plainText(block.text ?? '');
    // Only a verse that reads exactly as reference, dash and words in the block's text is dropped.
    // One that was shortened or reworded there stays in the list, and so does one that stands only
    // in a bullet.
    return { ...block, verses: block.verses?.filter(({ ref, txt }) => !text.includes(`${ref} — ${txt}`)) };
  });
  return markupOf(doc, PRINT, headerLines(doc), blocks);
}

/** Word processors don't know `mark`, and would drop the highlights. */
export const toWordMarkup = (doc: Doc) =>
  markupOf(doc, WORD, headerLines(doc)).replace(/<(\/?)mark\b/g, '<$1span');

export function toEmailMarkup(doc: Doc): string {
  // The labels are compared as whole strings, colon included, so they must change together with
  // those that `headerLines` gives.
  const lines = headerLines(doc).filter(([label]) => !['Audience:', 'Series:', 'Status:'].includes(label));
  return (
    markupOf(doc, EMAIL, lines) +
    wrap(EMAIL_FOOT, 'Prepared with Quorvel Builder &mdash; KJV (public domain)')
  );
}

/**
 * Closes with the first word of `tag`: `p class="prayer"` ends in `</p>`. The name must therefore
 * come first, with a space before its attributes. The rule has no end tag, so `markupOf` writes it
 * without this.
 */
function wrap(tag: string, inner: string): string {
  return `<${tag}>${inner}</${tag.split(' ')[0]}>`;
}

function richHtml(value: RichText): string {
  // Line breaks are replaced last: escaping after that would show `<br>` as text.
  return (isRichJSON(value) ? jsonToHTML(value) : esc(value)).replaceAll('\n', '<br>');
}

function markupOf(doc: Doc, look: Look, lines: [string, string][], blocks = blocksOf(doc)): string {
  // Without header lines this is an empty string, which the `&&` below passes on, so that no empty
  // element is written.
  const meta = lines
    .map(([label, value]) => `<strong>${label}</strong> ${esc(value)}`)
    .join(look.betweenLines);
  return [
    wrap(look.title, esc(titleOf(doc))),
    meta && wrap(look.meta, meta),
    `<${look.rule}>`,
    ...blocks.flatMap((block) => blockMarkup(block, look)),
  ].join('');
}

function blockMarkup(
  { heading, named = '', text, isPrayer, bullets = [], questions = [], verses = [] }: Block,
  look: Look,
): string[] {
  const list = (tag: string, items: RichText[]) =>
    items.length > 0 ? wrap(tag + look.list, items.map((item) => wrap('li', richHtml(item))).join('')) : '';
  return [
    wrap(look.heading, esc(heading + named)),
    text ? textMarkup(text, isPrayer ? look.prayer : look.text) : '',
    list('ul', bullets),
    list(
      'ol',
      questions.map((question) => question.text),
    ),
    ...verses.map(({ ref, txt }) => wrap(look.verse, `${wrap(look.ref, esc(ref))} ${look.dash} ${esc(txt)}`)),
  ];
}

/** A tree has paragraphs of its own, and a paragraph around them would end at the first, taking its look along. */
function textMarkup(text: RichText, paragraph: string): string {
  // Only the name at the start changes: `p class="prayer"` becomes `div class="prayer"`, and
  // `wrap` then takes the end tag from the new name.
  return wrap(isRichJSON(text) ? paragraph.replace(/^p/, 'div') : paragraph, richHtml(text));
}
