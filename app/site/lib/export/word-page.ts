import { cutAtHebrew, cutWithinHebrew } from '../basics/hebrew';
import { romanOf } from '../basics/roman';

export const WORD_PAGE_TYPE = 'application/vnd.ms-word';

/** The gap below an item that another follows. */
const CLOSE = '\\sa60';
/** How a paragraph of each kind is set. Lengths are in twentieths of a point, letters in halves. */
const BLOCKS: Record<string, string> = {
  h1: '\\s1\\outlinelevel0\\sa160\\keepn\\b\\fs44',
  h2: '\\s2\\outlinelevel1\\sb320\\sa80\\keepn\\b\\fs30',
  h3: '\\s3\\outlinelevel2\\sb240\\sa80\\keepn\\b\\fs26',
  h4: '\\s4\\outlinelevel3\\sb200\\sa60\\keepn\\b',
  h5: '\\s5\\outlinelevel4\\sb200\\sa60\\keepn\\b\\i',
  li: CLOSE,
  tr: CLOSE,
  blockquote: '\\ri500\\sa140',
};
const PLAIN = '\\sa140';
const AROUND = 'body, div, section, article, header, footer, main, p, pre, ul, ol, table, thead, tbody';
/** The last one is only where the caret stood. */
const BLANK_LINE = 'div > p:empty:not(:last-child)';
const IS_BLOCK = `${AROUND}, hr, ${Object.keys(BLOCKS)}`;

const LETTERS: Record<string, string> = {
  small: '\\fs20',
  ...{ b: '\\b', strong: '\\b', i: '\\i', em: '\\i', cite: '\\i', u: '\\ul', s: '\\strike', del: '\\strike' },
  ...{ th: '\\b', sup: '\\super', sub: '\\sub' },
};

/** Where a highlighted element has its look, and a list its number. */
const COLOUR = 'data-word-colour';
const LIST = 'data-word-list';
/** As many as a list can have. */
const LEVELS = 9;
/** How far each level stands in, and a quotation, and what has a margin of its own. */
const INDENT = 360;
const QUOTE_INDENT = 500;
const MARGIN = 400;
/** Of such a paragraph, no single line stands alone on a page. */
const UNBROKEN = '\\widctlpar';
const FROM_THE_RIGHT = '\\rtlpar\\qr';

/** What a block hands on to the paragraphs in it. */
interface Around {
  settings: string;
  /** How far in it stands, with all that is around it. */
  indent: number;
  /** How deep in lists it stands. */
  depth: number;
  /** Whether the outermost of them has its signs at the right. */
  isFromRight: boolean;
  /** An item's sign, which the first paragraph in it takes. */
  sign: { text: string };
  /** Whether spaces, tabs and blank lines are the writer's own. */
  isAsWritten: boolean;
}

/**
 * A page's markup as a document that word processors take for one of their own. They open a page as well, but some as a
 * web page, without its first line.
 */
export function wordPage(title: string, markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  splitAtNumbers(body);
  const tables = numberColours(body) + STYLES + numberLists(body);
  const text = paragraphsIn(body, {
    settings: PLAIN,
    indent: 0,
    depth: 0,
    isFromRight: false,
    sign: { text: '' },
    isAsWritten: false,
  }).join('\n');
  const fonts = '{\\fonttbl{\\f0\\froman Georgia;}}';
  const paper = '\\paperw12240\\paperh15840\\margl1440\\margr1440\\margt1440\\margb1440';
  return `{\\rtf1\\ansi\\deff0\\uc1${fonts}${tables}{\\info{\\title ${written(title)}}}${paper}\\fs24\n${text}\n}`;
}

/** The names by which a word processor knows headings, for its outline. */
const STYLES = `{\\stylesheet{\\s0 Normal;}${[1, 2, 3, 4, 5].map((rank) => `{${BLOCKS[`h${rank}`]} heading ${rank};}`).join('')}}`;

/** Word processors count a list's items themselves. One with a number of its own begins another list. */
function splitAtNumbers(body: HTMLElement): void {
  for (const item of body.querySelectorAll<HTMLLIElement>('ol > li[value]')) {
    const list = item.parentElement as HTMLOListElement;
    const rest = Object.assign(document.createElement('ol'), { start: item.value });
    rest.append(...[...list.children].slice([...list.children].indexOf(item)));
    list.after(rest);
  }
}

/** The tables of the lists, so that a word processor goes on with them; each learns its place there. */
function numberLists(body: HTMLElement): string {
  const lists = [...body.querySelectorAll('ul, ol')];
  if (lists.length === 0) return '';
  const entries = lists.map((list, index) => {
    const id = index + 1;
    list.setAttribute(LIST, `${id}`);
    return `{\\list\\listtemplateid${id}${levelsOf(list)}\\listid${id}}`;
  });
  const uses = lists.map((_, index) => {
    const id = index + 1;
    return `{\\listoverride\\listid${id}\\listoverridecount0\\ls${id}}`;
  });
  return `{\\*\\listtable${entries.join('')}}{\\*\\listoverridetable${uses.join('')}}`;
}

/** What a list's numbers look like, by the type that markup names: how a word processor calls that, and one of them. */
const NUMBERS: Record<string, [name: number, write: (number: number) => string]> = {
  a: [4, (number) => String.fromCharCode(97 + ((number - 1) % 26)).repeat(Math.ceil(number / 26))],
  i: [2, romanOf],
};
const numbersOf = (list: Element | null) => NUMBERS[list?.getAttribute('type') ?? ''] ?? [0, String];

/** What stands before an item so deep in lists, as on a page. */
const bulletAt = (level: number) => written('•◦▪'.charAt(Math.min(level, 2)));

const firstNumberOf = (list: Element | null) => Number(list?.getAttribute('start') ?? 1);

function levelsOf(list: Element): string {
  const isNumbered = list.localName === 'ol';
  const kind = isNumbered
    ? `\\levelnfc${numbersOf(list)[0]}\\levelstartat${firstNumberOf(list)}`
    : '\\levelnfc23\\levelstartat1';
  return Array.from({ length: LEVELS }, (_, level) => {
    // First comes the sign's length. In a number's, the level stands for the number.
    const sign = isNumbered
      ? `{\\leveltext\\'02\\'0${level}.;}{\\levelnumbers\\'01;}`
      : `{\\leveltext\\'01${bulletAt(level)};}{\\levelnumbers;}`;
    return `{\\listlevel${kind}\\leveljc0\\levelfollow0${sign}\\fi-${INDENT}\\li${INDENT * (level + 1)}}`;
  }).join('');
}

/** The table of what the text is highlighted with; each such element learns its place there. */
function numberColours(body: HTMLElement): string {
  const marks = [...body.querySelectorAll('mark')];
  const colours = [...new Set(marks.map(({ style }) => style.backgroundColor))];
  for (const mark of marks) {
    const place = colours.indexOf(mark.style.backgroundColor) + 1;
    mark.setAttribute(COLOUR, `\\chshdng0\\chcbpat${place}\\cb${place}`);
  }
  const entry = (colour: string) => {
    const [red = 255, green = 255, blue = 0] = colour.match(/\d+/g) ?? [];
    return `\\red${red}\\green${green}\\blue${blue};`;
  };
  return `{\\colortbl;${colours.map(entry).join('')}}`;
}

function paragraphsIn(block: Element, around: Around): string[] {
  const { isAsWritten } = around;
  const settings = `${around.settings}${around.indent > 0 ? `\\li${around.indent}` : ''}${UNBROKEN}`;
  const isFromRight = settings.includes(FROM_THE_RIGHT);
  const paragraphs: string[] = [];
  let line = '';
  const end = () => {
    const text = isAsWritten ? line : line.trim();
    line = '';
    if (!text && !(isAsWritten && block.matches(BLANK_LINE))) return;
    paragraphs.push(`{\\pard${settings}${around.sign.text} ${text}\\par}`);
    around.sign.text = '';
  };
  for (const node of block.childNodes) {
    if (!(node instanceof Element) || !node.matches(IS_BLOCK)) {
      line += lettersOf(node, isAsWritten, isFromRight);
      continue;
    }
    end();
    if (node.localName === 'hr') paragraphs.push('{\\pard\\sa200\\brdrb\\brdrs\\brdrw10\\fs8 \\par}');
    else paragraphs.push(...paragraphsIn(node, within(node as HTMLElement, around)));
    // What follows a list or a table is parted from it as from a paragraph, but for a numbered list's own rest.
    const isEnd = node.matches('ul, table, ol:not(:has(+ ol))');
    const last = isEnd && around.depth === 0 && paragraphs.pop();
    if (last) paragraphs.push(last.replace(`{\\pard${CLOSE}`, `{\\pard${PLAIN}`));
  }
  end();
  return paragraphs;
}

function within(element: HTMLElement, around: Around): Around {
  const { localName, dir, style } = element;
  const isInList = around.depth > 0;
  if (localName === 'ul' || localName === 'ol') {
    const isFromRight = isInList ? around.isFromRight : dir === 'rtl';
    return { ...around, depth: around.depth + 1, isFromRight };
  }
  const isAsWritten = around.isAsWritten || style.whiteSpace === 'pre-wrap';
  const settings = [
    BLOCKS[localName] ?? around.settings,
    style.fontStyle === 'italic' ? '\\i' : '',
    // An item that runs against its list keeps beside its sign.
    dir === 'rtl' && !isInList ? FROM_THE_RIGHT : '',
  ].join('');
  const own = localName === 'blockquote' ? QUOTE_INDENT : style.marginLeft ? MARGIN : 0;
  if (localName !== 'li') return { ...around, settings, indent: around.indent + own, isAsWritten };
  const list = element.parentElement;
  const number = [...(list?.children ?? [])].indexOf(element) + firstNumberOf(list);
  const level = Math.min(around.depth, LEVELS) - 1;
  const sign = list?.localName === 'ol' ? `${numbersOf(list)[1](number)}.` : bulletAt(level);
  const text = `\\fi-${INDENT} {\\listtext ${sign}\\tab}\\ls${list?.getAttribute(LIST)}\\ilvl${level}`;
  // Some word processors set the signs at the right a little further out.
  const indent = around.indent + (around.isFromRight && around.depth === 1 ? 2 * INDENT : INDENT);
  const side = around.isFromRight ? FROM_THE_RIGHT : '';
  return { ...around, settings: `${settings}${side}\\tx${indent}`, indent, sign: { text } };
}

function lettersOf(node: Node, isAsWritten: boolean, isFromRight: boolean): string {
  if (node instanceof Text)
    return written(isAsWritten ? node.data : node.data.replace(/\s+/g, ' '), isFromRight);
  if (!(node instanceof Element) || node.matches('style, script')) return '';
  if (node.localName === 'br') return '\\line ';
  const inner = [...node.childNodes].map((child) => lettersOf(child, isAsWritten, isFromRight)).join('');
  if (node instanceof HTMLAnchorElement && node.href) return linkTo(node.href, inner);
  const look = LETTERS[node.localName] ?? node.getAttribute(COLOUR);
  return (look ? `{${look} ${inner}}` : inner) + (node.matches('td, th') ? '\\tab ' : '');
}

const linkTo = (address: string, words: string) =>
  `{\\field{\\*\\fldinst HYPERLINK "${written(address)}"}{\\fldrslt{\\ul ${words}}}}`;

/** Letters beyond ASCII by their numbers. Several Hebrew words keep their order only where they are marked as such. */
function written(text: string, isFromRight = false): string {
  return (isFromRight ? cutWithinHebrew : cutAtHebrew)(text)
    .map((part, place) => {
      const letters = part
        .replace(/[\\{}]/g, '\\$&')
        .replaceAll('\t', '\\tab ')
        .replace(/[^ -~]/g, (unit) => `\\u${(unit.charCodeAt(0) << 16) >> 16}?`);
      return place % 2 ? `{\\rtlch ${letters}}` : letters;
    })
    .join('');
}
