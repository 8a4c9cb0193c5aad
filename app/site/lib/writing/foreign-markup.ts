import { takeWordsOfPage } from './page-markup';

// What other programs put on the clipboard.

/** Elements that stand on lines of their own, and mean nothing more to a text. */
export const PLAIN_BLOCKS =
  /^(div|section|article|aside|header|footer|main|nav|address|center|figure|figcaption|details|summary|form|fieldset|legend|d[ltd]|table|caption|t[rhd])$/;
export const UNSEEN = /^(script|style|template|title|head|noscript|svg|select|iframe|object)$/;

/** What an element's style says of its letters, where it says anything. Word processors, and the browser too, say much so. */
export function looksByStyle({ localName, style }: HTMLElement): { bold?: boolean; italic?: boolean } {
  const { fontWeight = '', fontStyle = '' } = style ?? {};
  return {
    // A heading is heavy by itself.
    ...(fontWeight &&
      !/^h\d$/.test(localName) && { bold: fontWeight.startsWith('bold') || Number(fontWeight) >= 600 }),
    ...(fontStyle && { italic: /^(italic|oblique)/.test(fontStyle) }),
  };
}

/** Stands after a copied text that ended with its line. It is no line itself. */
export const LINE_END = '<br class="Apple-interchange-newline">';

export function takeLineEnd(body: Element): boolean {
  const ends = body.querySelectorAll('.Apple-interchange-newline');
  for (const end of ends) end.remove();
  return ends.length > 0;
}

/** What readers have said of a text in a word processor: the signs within the text, and their words below it. */
const REMARKS =
  '.MsoCommentReference, .msocomanchor, [style*="mso-special-character:comment"], [style*="mso-element:comment-list"]';
/** A text's footnotes, which word processors put below it: all of them, or each. */
const NOTES =
  '[style*="mso-element:footnote-list"], [style*="mso-element:endnote-list"], [id^="sdfootnote"], [id^="sdendnote"]';
/** A space with which a word processor ends each paragraph. */
const LAST_SPACES = '.EOP';

/** Where the footnotes of a text begin. Whoever goes on to write does so above them. */
export const notesIn = (body: Element): Element | null => body.querySelector(NOTES);

/**
 * Rewrites what other programs say on the clipboard in ways of their own, as the markup that it means. True where the plain
 * text doesn't say the same: it has readers' remarks as well, and no small capitals.
 */
export function readForeignWays(body: Element, plain: string): boolean {
  const hadMoreThanWords = takeWordsOfPage(body, plain);
  for (const line of body.querySelectorAll('p')) {
    const isBlank =
      !line.textContent?.trim() && (line.textContent?.includes('\u00a0') || line.querySelector('br'));
    if (isBlank) line.replaceChildren(document.createElement('br'));
  }
  for (const space of body.querySelectorAll(LAST_SPACES)) space.remove();
  const hadSymbols = writeSymbols(body);
  const remarks = body.querySelectorAll(REMARKS);
  for (const remark of remarks) remark.remove();
  // It only has the rule above the notes stand clear of pictures.
  for (const space of notesIn(body)?.querySelectorAll(':scope > br') ?? []) space.remove();
  keepMarkers(body);
  makeQuotes(body);
  nameSigns(body);
  makeLists([...withinPoints(itemsByStyle(body)), ...itemsByLevel(body), ...itemsOfSlides(body)]);
  nestLists(body);
  explainPoints(body);
  quoteWhatIsSetIn(body);
  keepTabs(body);
  makeLinesOfRows(body);
  keepNumbersRaised(body);
  const hadSmallCapitals = enlargeSmallCapitals(body);
  return hadMoreThanWords || hadSmallCapitals || hadSymbols || remarks.length > 0;
}

/** What word processors make of "-->", ":)" and the like are letters of a font that has signs in their place. */
const SYMBOLS = new Map([
  ['à', '→'],
  ['ß', '←'],
  ['è', '⇒'],
  ['ç', '⇐'],
  ['ó', '⇔'],
  ['J', '☺'],
  ['K', '😐'],
  ['L', '☹'],
  ['ü', '✓'],
]);

/** Bullets of such fonts. */
const BULLETS = new Map([
  ['·', '•'],
  ['§', '▪'],
  ['Ø', '➢'],
]);

/** A text with these signs, where some programs have given the letters numbers of their own, beside those of all alphabets. */
export const withSymbols = (text: string): string =>
  text.replace(/[\uf020-\uf0ff]/g, (own) => {
    const letter = String.fromCharCode(own.charCodeAt(0) - 0xf000);
    return SYMBOLS.get(letter) ?? BULLETS.get(letter) ?? own;
  });

/** The words of a copied text as they are seen, for a title. */
export function wordsSeen(html: string, plain: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  if (!readForeignWays(body, plain)) return withSymbols(plain);
  for (const unseen of body.querySelectorAll('style, script, template')) unseen.remove();
  for (const end of body.querySelectorAll('br, p, li, div, td, h1, h2, h3, h4, h5, h6')) end.after(' ');
  return body.textContent?.trim() || plain;
}

/** A text as the plain one of such a program has it, which knows nothing of fonts. */
export const withLettersForSymbols = (text: string): string =>
  [...SYMBOLS].reduce((all, [letter, symbol]) => all.replaceAll(symbol, letter), text);

/** Writes these as the signs that they are seen as. True where there are any. */
function writeSymbols(body: Element): boolean {
  let isChanged = false;
  for (const sign of body.querySelectorAll('[style*="wingdings" i], font[face="wingdings" i]')) {
    const text = sign.textContent ?? '';
    const letter = text.trim();
    const seen = SYMBOLS.get(letter) ?? withSymbols(letter);
    if (seen === letter || sign.closest('[style*="mso-list"]:not(p)')) continue;
    sign.textContent = text.replace(letter, seen);
    isChanged = true;
  }
  return isChanged;
}

const CAPITALS = '[style*="font-variant:" i], [style*="font-variant-caps" i]';

/** Most Bibles have God's name in small capitals. There are none here, and "Lord" would be another name than "LORD". */
function enlargeSmallCapitals(body: Element): boolean {
  let isChanged = false;
  const texts = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const look = text.parentElement?.closest<HTMLElement>(CAPITALS)?.style.fontVariantCaps;
    const capitals = look?.endsWith('small-caps') ? text.data.toUpperCase() : text.data;
    if (capitals === text.data) continue;
    text.data = capitals;
    isChanged = true;
  }
  return isChanged;
}

/** What a word processor's own style for quotations looks like is only said in its head. */
function makeQuotes(body: Element): void {
  for (const line of body.querySelectorAll('p[class*="MsoQuote"], p[class*="MsoIntenseQuote"]')) quote(line);
}

/** Makes a quotation of a line, or a part of the one above. */
function quote(line: Element): void {
  const above = rightAbove(line);
  const quotation = above?.matches('blockquote') ? above : document.createElement('blockquote');
  if (quotation !== above) line.before(quotation);
  quotation.append(line);
}

/** By how much the red, green and blue of a marker differ at least. Web pages say of many words that they stand on white, or grey. */
const FAINT = 40;

/** In a word processor, what a marker leaves is the background of words. */
function keepMarkers(body: Element): void {
  const paint = document.createElement('canvas').getContext('2d');
  for (const words of body.querySelectorAll<HTMLElement>('span[style*="background"]')) {
    if (!paint) return;
    // It knows all colours by their numbers, and keeps the last where there is none.
    paint.fillStyle = '#fff';
    paint.fillStyle = words.style.backgroundColor;
    const colour = String(paint.fillStyle);
    const parts = /^#(..)(..)(..)$/.exec(colour)?.slice(1) ?? [];
    const lights = parts.map((part) => Number.parseInt(part, 16));
    if (Math.max(...lights) - Math.min(...lights) < FAINT) continue;
    const mark = document.createElement('mark');
    mark.dataset.color = colour;
    mark.append(...words.childNodes);
    words.append(mark);
  }
}

/** An item of a list that stands as a line by itself. */
interface Item {
  line: HTMLElement;
  /** The list that it is in, which may go on behind other paragraphs. */
  list: string;
  level: number;
  /** Its place in the list, where that is numbered. */
  number: number | undefined;
  /** What the numbers look like, by the type that markup names. */
  signs: string;
}

/** What a list's numbers look like, by their style and by the type that markup names. */
const SIGNS = new Map([
  ['decimal', '1'],
  ['lower-alpha', 'a'],
  ['lower-latin', 'a'],
  ['upper-alpha', 'A'],
  ['upper-latin', 'A'],
  ['lower-roman', 'i'],
  ['upper-roman', 'I'],
]);

/** Gives lists that only have a style the type that it means. Some programs write that at each item. */
function nameSigns(body: Element): void {
  for (const list of body.querySelectorAll('ol')) {
    const item = list.querySelector<HTMLElement>(':scope > li');
    const signs = SIGNS.get(item?.style.listStyleType || list.style.listStyleType);
    if (signs) list.type = signs;
  }
}

/**
 * Word processors write a list's items as paragraphs, with a level in their style and the sign or number in their text.
 */
function itemsByStyle(body: Element): Item[] {
  return [...body.querySelectorAll<HTMLElement>('[style*="mso-list"]')].flatMap((line) => {
    const [, list = '', level] = /mso-list:\s*(\w+) level(\d)/.exec(line.getAttribute('style') ?? '') ?? [];
    const sign = line.querySelector('[style*="mso-list"]');
    const number = numberIn(sign);
    if (!level || !sign) return [];
    sign.remove();
    if (line.localName === 'p')
      return {
        line,
        list,
        level: Number(level),
        number: number ? placeOf(number) : undefined,
        signs: signsOf(number),
      };
    // The number of a heading stays with it.
    if (number) line.prepend(`${number} `);
    return [];
  });
}

const numberIn = (sign: Element | null) =>
  /^(\W?[\da-z.]+[.)]|[\d.]+)$/i.exec(sign?.textContent?.trim() ?? '')?.[0];

/** Slides write them as lines that are set in, each with its sign. */
function itemsOfSlides(body: Element): Item[] {
  const found = [...body.querySelectorAll('[style*="mso-special-format"]')].flatMap((sign) => {
    const line = sign.closest<HTMLElement>('p, div');
    return line && /format:\s*["']?(num)?bullet/.test(sign.getAttribute('style') ?? '')
      ? [{ line, sign }]
      : [];
  });
  const margins = [...new Set(found.map(({ line }) => tabsIn(line.style.marginLeft)))].sort((a, b) => a - b);
  return found.map(({ line, sign }) => {
    const number = numberIn(sign);
    sign.remove();
    return {
      line,
      list: 'slide',
      level: margins.indexOf(tabsIn(line.style.marginLeft)) + 1,
      number: number ? placeOf(number) : undefined,
      signs: signsOf(number),
    };
  });
}

/** A list of its own begins at the first level, also where it stands further in than the point above, and belongs to that. */
function withinPoints(items: Item[]): Item[] {
  let above: Item | undefined;
  let deeper = 0;
  return items.map((item) => {
    if (item.list !== above?.list) {
      const isWithin =
        above?.line === item.line.previousElementSibling && marginOf(item.line) > marginOf(above.line);
      deeper = above && isWithin ? Math.max(above.level + 1 - item.level, 0) : 0;
    }
    above = { ...item, level: item.level + deeper };
    return above;
  });
}

/** In the browser, a word processor writes each item as a list of its own, which tells how far in it is. */
function itemsByLevel(body: Element): Item[] {
  // Elsewhere, lists stand within items, and need no help.
  if (body.querySelector('li li')) return [];
  const items = [...body.querySelectorAll<HTMLElement>('li[data-aria-level]')].flatMap((line) => {
    const list = line.closest('ul, ol');
    if (!list) return [];
    const place = [...list.children].indexOf(line);
    const number = list.localName === 'ol' ? Number(list.getAttribute('start') ?? 1) + place : undefined;
    const [level, signs] = [Number(line.dataset.ariaLevel), list.getAttribute('type') ?? ''];
    return { line, list: line.dataset.listid ?? '', level, number, signs };
  });
  for (const { line } of items) {
    const list = line.closest('ul, ol');
    let block = list;
    while (block?.parentElement !== body && block?.parentElement?.children.length === 1)
      block = block.parentElement;
    if (list) block?.replaceWith(...list.children);
  }
  return items;
}

const ROMAN = new Map([
  ['i', 1],
  ['v', 5],
  ['x', 10],
]);

/** The place in its list of which a number tells: "3.", "2.3", "(c)" or "III." */
function placeOf(number: string): number {
  const sign = /([a-z]+|\d+)\W*$/.exec(number.toLowerCase())?.[1] ?? '';
  if (/^\d/.test(sign)) return Number(sign);
  const values = [...sign].map((letter) => ROMAN.get(letter) ?? 0);
  if (values.every(Boolean))
    return values.reduce((sum, value, at) => sum + (value < (values[at + 1] ?? 0) ? -value : value), 0);
  return sign.length === 1 ? sign.charCodeAt(0) - 96 : 1;
}

/** The type that markup would name for such a number. */
function signsOf(number = ''): string {
  const letters = /([a-z]+)\W*$/i.exec(number)?.[1] ?? '';
  const type = [...letters.toLowerCase()].every((letter) => ROMAN.has(letter)) ? 'i' : 'a';
  return letters && (letters === letters.toLowerCase() ? type : type.toUpperCase());
}

function makeLists(items: Item[]): void {
  let open: (Item & { element: Element })[] = [];
  for (const item of items) {
    const { line, level, number, signs } = item;
    const tag = number === undefined ? 'ul' : 'ol';
    const outermost = open[0]?.element;
    if (line.previousElementSibling !== outermost) {
      const between = outermost ? paragraphsBetween(outermost, line) : [];
      open = open.filter((outer) => between.length > 0 && outer.list === item.list && outer.level < level);
      // What parts a point from those below it belongs to that point.
      open.at(-1)?.element.lastElementChild?.append(...between);
    }
    const isAnew = (outer: Item) => number === 1 && outer.list !== item.list;
    const isSame = (outer: (typeof open)[number]) => outer.element.localName === tag && !isAnew(outer);
    open = open.filter((outer) => outer.level < level || (outer.level === level && isSame(outer)));
    const outer = open.at(-1);
    let element = outer?.element;
    if (!element || outer?.level !== level) {
      const inner = document.createElement(tag);
      if (number) inner.setAttribute('start', `${number}`);
      if (signs) inner.setAttribute('type', signs);
      if (element) element.lastElementChild?.append(inner);
      else line.before(inner);
      open.push({ ...item, element: inner });
      element = inner;
    }
    const made = document.createElement('li');
    made.append(...line.childNodes);
    element.append(made);
    line.remove();
  }
}

/**
 * Puts a list that stands beside an item, within the same list, into that item. Where a list begins a level further in, that has no item
 * of its own around it: what it stands below is the list above.
 */
function nestLists(body: Element): void {
  for (const list of body.querySelectorAll('ul, ol')) {
    const above = rightAbove(list);
    if (above?.matches('ul > li, ol > li')) above.append(list);
    const item = above?.matches('ul, ol') && lastIn(above, 'li');
    while (item && list.firstElementChild?.matches('ul, ol')) item.append(list.firstElementChild);
    if (!list.firstElementChild) list.remove();
  }
}

/** The element above another, unless words stand between them. */
function rightAbove(element: Element): Element | undefined {
  const above = element.previousElementSibling;
  return above?.parentElement && !wordsBetween(above.parentElement, above, element) ? above : undefined;
}

/** What an element ends with, if it is such a one. */
function lastIn(element: Element, selector: string): Element | undefined {
  const last = element.lastElementChild;
  return last?.matches(selector) && !wordsBetween(element, last) ? last : undefined;
}

/** What ends a point of an outline, unlike a paragraph. */
const PARTING = 'h1, h2, h3, h4, h5, h6, ul, ol, table, hr';

/** The paragraphs that stand between a list and a line further on; none where there is anything else. */
function paragraphsBetween(list: Element, line: Element): Element[] {
  const between: Element[] = [];
  for (let next = list.nextElementSibling; next !== line; next = next.nextElementSibling) {
    if (!next || next.matches(PARTING) || next.querySelector(PARTING)) return [];
    between.push(next);
  }
  return between;
}

/** A word processor's units in points, of which a tab has 36. */
const POINTS = new Map([
  ['pt', 1],
  ['in', 72],
  ['cm', 28.35],
  ['mm', 2.835],
  ['px', 0.75],
]);
const MOST_TABS = 9;

function tabsIn(length: string): number {
  const [, number, unit = ''] = /^(-?[\d.]+)([a-z]+)$/.exec(length) ?? [];
  return (Number(number) * (POINTS.get(unit) ?? 0)) / 36 || 0;
}

/** How many letters hardly any line on paper has room for, where it is set in. */
const MORE_THAN_A_LINE = 80;

/** The sign of a point that is written by hand: "A.", "2)", "(iv)" or "•". The first letters of a name are none. */
const WRITTEN_SIGN = /^\s*([•◦▪·]|\(?(\d{1,2}|[a-z]|[ivx]+)[.)])\s+(?!\p{L}\.)/iu;

/** Whose words a quotation has, or where they stand: "— Augustine", "C. S. Lewis", "Augustine, Confessions" or "1 John 4:8". */
const SOURCE = /^\s*([—–-]|\(?(\d )?\p{Lu}[\p{L}.'’-]*,? ((of|the|de|van|von) )*[\p{Lu}\d])/u;

/** By how many tabs a paragraph is set in. */
const marginOf = ({ style }: HTMLElement) => Math.round(tabsIn(style.marginLeft));

/**
 * Puts paragraphs that are set in below a list into the point that they explain: the last one so far in. Only one that ends right above
 * such a paragraph can have it, or lines would change their places.
 */
function explainPoints(body: Element): void {
  for (const line of body.querySelectorAll('p')) {
    let list = rightAbove(line);
    let item: Element | undefined;
    if (!list?.matches('ul, ol') || line.closest('li, td, th, blockquote')) continue;
    if (tabsIn(line.style.textIndent)) continue;
    for (let depth = marginOf(line); list && depth > 0; depth--) {
      const last = lastIn(list, 'li');
      item = last ?? item;
      list = last && lastIn(last, 'ul, ol');
    }
    item?.append(line);
  }
}

/**
 * Most writers quote by setting paragraphs in as a whole, be it with a short one that says whose words they are. That may stand
 * further in. Short ones alone are verse. An outline has signs, or is set in by steps.
 */
function quoteWhatIsSetIn(body: Element): void {
  const isLine = (line?: Element | null): line is HTMLElement =>
    line instanceof HTMLElement && line.matches('p:not(li *, td *, th *, blockquote *, :has(br))');
  const isSetIn = (line: Element | null): line is HTMLElement =>
    isLine(line) && marginOf(line) > 0 && !tabsIn(line.style.textIndent);
  const isLong = ({ textContent }: Element) => (textContent ?? '').length > MORE_THAN_A_LINE;
  const isSource = (line?: Element | null): line is HTMLElement =>
    isLine(line) && marginOf(line) > 0 && !isLong(line) && SOURCE.test(line.textContent ?? '');
  for (const first of body.querySelectorAll('p')) {
    const above = first.previousElementSibling;
    if (!isSetIn(first) || isSetIn(above)) continue;
    const lines: HTMLElement[] = [];
    for (let line: Element | null = first; isSetIn(line); line = line.nextElementSibling) lines.push(line);
    const next = lines.at(-1)?.nextElementSibling;
    const source = isSource(next) ? next : isSource(lines.at(-1)) ? lines.pop() : undefined;
    const areSteps = new Set(lines.map(marginOf)).size > 1;
    if (areSteps || lines.some(({ textContent }) => WRITTEN_SIGN.test(textContent ?? ''))) continue;
    if (lines.some(isLong)) for (const line of source ? [...lines, source] : lines) quote(line);
  }
}

function wordsBetween(line: Element, start?: Element, end?: Element): string {
  const range = new Range();
  range.selectNodeContents(line);
  if (start) range.setStartAfter(start);
  if (end) range.setEndBefore(end);
  return String(range).trim();
}

/** Word processors write a tab as spaces, and an indent as a margin, which is a tab here, too. */
function keepTabs(body: Element): void {
  function tabs(count: number): Element {
    const element = document.createElement('span');
    element.style.whiteSpace = 'pre';
    element.textContent = '\t'.repeat(Math.min(count, MOST_TABS));
    return element;
  }
  for (const tab of body.querySelectorAll('[style*="mso-tab-count"]')) {
    const [, count] = /mso-tab-count:\s*(\d+)/.exec(tab.getAttribute('style') ?? '') ?? [];
    tab.replaceWith(tabs(Number(count ?? 1)));
  }
  for (const line of body.querySelectorAll('p')) {
    const margin = tabsIn(line.style.marginLeft);
    const [first, others] = [Math.round(margin + tabsIn(line.style.textIndent)), Math.round(margin)];
    if (line.closest('li, td, th, blockquote')) continue;
    // Verse is mostly one paragraph, with a break behind each of its lines.
    const breaks = [...line.querySelectorAll('br')];
    for (const [index, before] of [undefined, ...breaks].entries()) {
      const indent = before ? others : first;
      if (indent <= 0 || !wordsBetween(line, before, breaks[index])) continue;
      const next = before ? before.nextSibling : line.firstChild;
      // Its markup may have a break there, too, which would now be a space.
      if (next instanceof Text) next.data = next.data.trimStart();
      if (before) before.after(tabs(indent));
      else line.prepend(tabs(indent));
    }
  }
}

/** Says of a line that it was a table's row: nobody goes on with that. */
export const ROW = 'tr > p, tr > p *';

/** There are no tables here, and a column of single words would no longer tell which belong together. */
function makeLinesOfRows(body: Element): void {
  for (const row of body.querySelectorAll('tr')) {
    const cells = [...row.cells].filter((cell) => cell.textContent?.trim()).map(lineWithin);
    // Cells that hold more than a line each are only a page's layout.
    if (cells.length < 2 || cells.some((cell) => cell.querySelector(ANY_LINE))) continue;
    const line = document.createElement('p');
    for (const cell of cells) line.append(...(line.hasChildNodes() ? [' | '] : []), ...cell.childNodes);
    row.replaceChildren(line);
  }
}

const ANY_LINE = 'p, div, h1, h2, h3, h4, h5, h6, li, tr, pre, blockquote, hr, br';

/** The innermost element that holds all of a cell's words. */
function lineWithin(cell: Element): Element {
  const line = [...cell.children].find((child) => child.matches(ANY_LINE));
  return line && line.textContent?.trim() === cell.textContent?.trim() ? lineWithin(line) : cell;
}

/** The numbers of verses and footnotes, which would run into the text: "John 3" and a raised 16 would be "John 316". */
function keepNumbersRaised(body: Element): void {
  for (const sign of body.querySelectorAll<HTMLElement>('sup, .sdfootnotesym, [style*="vertical-align"]')) {
    const text = sign.textContent ?? '';
    const isRaised = sign.matches('sup, .sdfootnotesym') || sign.style.verticalAlign === 'super';
    if (isRaised && /^\s*\d+\s*$/.test(text))
      sign.textContent = text.replace(/\d/g, (digit) => '⁰¹²³⁴⁵⁶⁷⁸⁹'.charAt(Number(digit)));
  }
}
