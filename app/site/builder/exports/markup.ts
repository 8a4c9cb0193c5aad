import { directionOf } from '../../lib/basics/direction';
import { escapeHtml as esc } from '../../lib/basics/markup';
import { linkForOthers } from '../../lib/links/resource';
import { type Block, blocksOf, headerLines, titleOf } from '../core/blocks';
import { jsonToHTML, textToHTML } from '../core/rich-text/html';
import { isRichJSON, VERSE_CLASS } from '../core/rich-text/tree';
import type { Doc, RichText } from '../core/types';
import { withBoldRefs } from './verses-in-text';

// Exported markup leaves the application, so it is a string. Every value enters it through `textToHTML`, `esc` or `richHtml`.

type Part = 'title' | 'meta' | 'rule' | 'heading' | 'text' | 'prayer' | 'list' | 'verse' | 'ref';

/** How one format looks: each part's tag with its attributes. */
export type Look = Record<Part, string> & {
  betweenLines: string;
  dash: string;
  /** What becomes of all that stands below a heading. */
  section?(content: string): string;
};

export const GEORGIA = 'font-family:Georgia,serif';
export const styled = (tag: string, ...styles: string[]) => `${tag} style="${styles.join(';')}"`;

export function wrap(tag: string, inner: string): string {
  return `<${tag}>${inner}</${tag.split(' ')[0]}>`;
}

/** The tag of a text without marks, which runs as its words do. */
const turned = (tag: string, text: string) => (directionOf(text) === 'rtl' ? `${tag} dir="rtl"` : tag);

const ADDED_VERSE = new RegExp(`<p class="${VERSE_CLASS}"[^>]*?( dir="rtl")?>(.*?)</p>`, 'g');

/** Whoever gets an export can't follow what leads only to our own tools. */
const addressInExport = (address: string) => linkForOthers(address) || undefined;

/** A rich text as markup, in which added verses look like those of the lists. */
function richHtml(value: RichText, { verse }: Look): string {
  const markup = isRichJSON(value) ? jsonToHTML(withBoldRefs(value), addressInExport) : textToHTML(value);
  return markup
    .replaceAll('\n', '<br>')
    .replace(ADDED_VERSE, (_, turned = '', inner) => wrap(verse + turned, inner));
}

export function markupOf(doc: Doc, look: Look, lines = headerLines(doc)): string {
  const meta = lines
    .map(([label, value]) => `<strong>${label}</strong> ${textToHTML(value)}`)
    .join(look.betweenLines);
  return [
    wrap(turned(look.title, titleOf(doc)), textToHTML(titleOf(doc))),
    meta && wrap(look.meta, meta),
    `<${look.rule}>`,
    ...blocksOf(doc).map((block) => blockMarkup(block, look)),
  ].join('');
}

function blockMarkup(
  { heading, named = '', text, isPrayer, bullets = [], questions = [], verses = [] }: Block,
  look: Look,
): string {
  const list = (tag: string, items: string[]) =>
    items.length > 0 ? wrap(tag + look.list, items.join('')) : '';
  const content = [
    text ? textMarkup(text, isPrayer ? look.prayer : look.text, look) : '',
    list(
      'ul',
      bullets.map((bullet) => wrap('li', richHtml(bullet, look))),
    ),
    list(
      'ol',
      questions.map(({ number, text: question }, index) => {
        const isNext = number === (questions[index - 1]?.number ?? 0) + 1;
        return wrap(isNext ? 'li' : `li value="${number}"`, richHtml(question, look));
      }),
    ),
    ...verses.map(({ ref, txt }) =>
      wrap(look.verse, `${wrap(look.ref, esc(ref))} ${look.dash} ${textToHTML(txt)}`),
    ),
  ].join('');
  return (
    wrap(turned(look.heading, heading + named), textToHTML(heading + named)) +
    (look.section?.(content) ?? content)
  );
}

/** A text in its look. A tree has paragraphs of its own, and a paragraph around them would end at the first. */
function textMarkup(text: RichText, paragraph: string, look: Look): string {
  return wrap(
    isRichJSON(text) ? paragraph.replace(/^p/, 'div') : turned(paragraph, text),
    richHtml(text, look),
  );
}
