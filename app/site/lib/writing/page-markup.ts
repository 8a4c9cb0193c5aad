import { parseStrongsId } from '../bible/lexicon';
import { inFull, readPassages, writePassages } from '../bible/references';
import { phrase } from '../page/translate';
import { asPassages } from './copied-verses';

// What our own pages put on the clipboard, where somebody selects more in them than a text.

/** The mark around what a search has found. */
export const FOUND_CLASS = 'hub-found';

const FOUND = `mark.${FOUND_CLASS}, span.hit`;

/** Buttons, and links that look like them. */
const BUTTONS = 'button, a[class*="hub-btn"]';
/** Those that are a page's words as well. */
const WORDS = '.hub-chip, .hub-row, .hub-row-main, .hub-card, .hub-card-link, .wf-chip';
/** What nobody has seen: the browser writes it down all the same. */
const FOLDED = 'details:not([open]) > :not(summary)';
/** What stands apart in a page without a sign between: the browser tells how it is laid out. */
const CHIPS = '.hub-chips > *, .hub-chip, .refchip, :has(> .sc-num), [style*="display: inline-flex"]';
/** All that stands in these is a box of its own, and needs no space before the next. */
const ROWS = ['flex', 'inline-flex', 'grid'].map((display) => `[style*="display: ${display}"]`).join(', ');
/** What stands in a line, unless its style gives it one of its own. */
const INLINE = ':is(a, b, button, em, i, small, span, strong)';
const LINES = ['block', 'flex', 'grid']
  .map((display) => `${INLINE}[style*="display: ${display}"]`)
  .join(', ');
/** The sign before a row of chips, and what stands at the ends of a row. */
const SIGNS = `[aria-hidden="true"]:has(+ :is(.hub-chip, .refchip)), :is(${ROWS}) > [aria-hidden="true"]:is(:first-child, :last-child)`;

/** Whether a button's words name what it opens, rather than what it does. */
const isName = (words: string) => readPassages(words).length > 0 || parseStrongsId(words) !== undefined;

const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]/gu, '').toLowerCase();

/**
 * Of a selection that begins outside of an open section and ends within it, the browser writes down all the rest of the page. The plain text
 * stops where it ends.
 */
function endWithPlain(body: Element, plain: string): void {
  const [all, own] = [lettersOf(body.textContent ?? ''), lettersOf(plain)];
  if (!own || all.length === own.length || !all.startsWith(own)) return;
  const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  let left = own.length;
  while (left > 0 && texts.nextNode()) {
    const { data } = texts.currentNode as Text;
    const letters = lettersOf(data).length;
    if (letters < left) {
      left -= letters;
      continue;
    }
    let end = 0;
    while (left > 0) left -= lettersOf(data[end++] ?? '').length;
    const rest = document.createRange();
    rest.setStart(texts.currentNode, data.slice(end).search(/[\p{L}\p{N}\s]|$/u) + end);
    rest.setEnd(body, body.childNodes.length);
    if (rest.cloneContents().querySelector('[class*="hub-"]')) rest.deleteContents();
  }
}

/**
 * Leaves the words that a page tells. Signs before chips and buttons that only act are none, unlike those that name a passage or a word,
 * chips are parted from each other, and what a search has marked has no look of its own. True where the plain text says something else.
 */
export function takeWordsOfPage(body: Element, plain: string): boolean {
  for (const part of body.querySelectorAll(FOLDED)) part.remove();
  endWithPlain(body, plain);
  for (const mark of body.querySelectorAll(FOUND)) mark.replaceWith(...mark.childNodes);
  const buttons = [...body.querySelectorAll<HTMLElement>(BUTTONS)].filter((button) => !button.matches(WORDS));
  const actions = buttons.filter((button) => !isName(button.textContent ?? ''));
  // A name stands in its sentence, and isn't stressed there.
  for (const button of buttons) button.style.font = '';
  const signs = [...body.querySelectorAll(SIGNS)].filter(
    (sign) => !/[\p{L}\p{N}]/u.test(sign.textContent ?? ''),
  );
  const unsaid = [...actions, ...signs];
  for (const part of unsaid) part.remove();
  const hasVerses = quoteVerses(body);
  const isChip = (node?: Node | null) =>
    node instanceof Element && node.matches(CHIPS) && Boolean(node.textContent?.trim());
  const parted = [...body.querySelectorAll(CHIPS)].filter((chip) => {
    const { previousSibling: previous, previousElementSibling: before } = chip;
    return isChip(chip) && isChip(previous?.textContent?.trim() ? previous : before);
  });
  partBoxes(body, plain);
  for (const chip of parted) chip.previousElementSibling?.after('; ');
  return unsaid.length > 0 || parted.length > 0 || hasVerses;
}

/** A line that is a passage, or has several. */
const VERSES = 'p[data-passage], p:has(> [data-passage])';

/** Makes quotations of the verses among other words, each with its reference, which may have stood above it. True where there are any. */
function quoteVerses(body: Element): boolean {
  const quoted = [...body.querySelectorAll<HTMLElement>(VERSES)].filter((line) => {
    const verses = line.dataset.passage ? [line] : [...line.querySelectorAll<HTMLElement>('[data-passage]')];
    const words = line.textContent?.replace(/\[[\d:]+\]/g, '') ?? '';
    return lettersOf(words) === lettersOf(verses.map(({ textContent }) => textContent).join(''));
  });
  for (const line of quoted) {
    const verses = [line, ...line.querySelectorAll<HTMLElement>('[data-passage]')];
    const passages = verses.flatMap(({ dataset }) => readPassages(dataset.passage ?? ''));
    const ref = phrase(writePassages(asPassages(passages.map((passage) => ({ ...passage, words: '' })))));
    const above = line.previousElementSibling;
    if (above?.textContent && phrase(inFull(above.textContent.trim())) === ref) above.remove();
    const quotation = document.createElement('blockquote');
    quotation.append(`${ref} — `, ...line.childNodes);
    line.replaceWith(quotation);
  }
  return quoted.length > 0;
}

/** Parts what a page's styles lay out beside or below each other. In its markup nothing may stand between. */
function partBoxes(body: Element, plain: string): void {
  const isRow = isWithinRow(body, plain);
  for (const row of [...(isRow ? [body] : []), ...body.querySelectorAll(ROWS)])
    for (const box of [...row.childNodes]) box.before(' ');
  for (const box of isRow ? [] : body.querySelectorAll(LINES)) {
    if (box.parentElement?.matches('[style*="display: flex"]')) continue;
    const line = document.createElement('div');
    box.before(line);
    line.append(box);
  }
}

/** What is selected within a row comes without that. Then only the plain text tells of it: there, each box has a line. */
function isWithinRow(body: Element, plain: string): boolean {
  const areLines = [...body.children].every((child) => child.matches(LINES));
  const hasLines =
    areLines || body.querySelector(`:not(${INLINE})`) || body.textContent?.trim().includes('\n');
  return !hasLines && plain.trim().includes('\n');
}
