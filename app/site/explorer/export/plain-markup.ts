/** The elements of a page that other documents don't know, or that mean something else there. */
const NAMES: Record<string, string> = {
  details: 'div',
  figure: 'div',
  figcaption: 'p',
  a: 'span',
  button: 'strong',
};
const HEADINGS = 'h1, h2, h3, h4, h5, h6';

/**
 * Shown elements as any document can hold them: what reads as a heading is one, all is unfolded, and nothing has the page's
 * looks or addresses.
 */
export function plainMarkup(shown: Element[]): HTMLElement {
  const whole = document.createElement('div');
  whole.append(...shown.map(plainElement));
  const headings = [...whole.querySelectorAll(HEADINGS)];
  const levels = [...new Set(headings.map(({ localName }) => localName))].sort();
  // The document's title is the first level.
  for (const heading of headings)
    heading.replaceWith(made(`h${levels.indexOf(heading.localName) + 2}`, [...heading.childNodes]));
  return whole;
}

export function made(name: string, content: (Node | string)[]): HTMLElement {
  const element = document.createElement(name);
  element.append(...content);
  return element;
}

function plainElement(element: Element): HTMLElement {
  const content = element.matches('.hub-typed') ? typedParagraphs(element) : plainContent(element);
  return made(nameOf(element), content);
}

function plainContent(element: Element): (Node | string)[] {
  const areChips = element.matches('.hub-chips');
  return [...element.childNodes].flatMap((node): (Node | string)[] => {
    if (node instanceof Text) return [node.data];
    if (!(node instanceof Element)) return [];
    return [plainElement(node), ...(areChips && node.nextElementSibling ? [' · '] : [])];
  });
}

function nameOf(element: Element): string {
  const { localName } = element;
  if (localName === 'summary') return element.matches('details details > *, h3 ~ details > *') ? 'h4' : 'h3';
  if (element.matches('p.hub-eyebrow')) return 'h5';
  if (element.matches('a.hub-ref')) return 'strong';
  // A list's item stands here by itself.
  if (localName === 'li' && !element.parentElement?.matches('ol, ul')) return 'div';
  return NAMES[localName] ?? localName;
}

/** A text that was shown with its lines as they came. One that is all bold is a heading. */
function typedParagraphs(element: Element): HTMLElement[] {
  const lines: (Node | string)[][] = [[]];
  for (const part of plainContent(element)) {
    const [first = '', ...others] = typeof part === 'string' ? part.split('\n') : [part];
    if (first) lines.at(-1)?.push(first);
    lines.push(...others.map((line) => (line ? [line] : [])));
  }
  const blocks: HTMLElement[] = [];
  let paragraph: HTMLElement | undefined;
  for (const line of lines) {
    const written = line.filter((part) => typeof part !== 'string' || part.trim());
    const [only] = written;
    const isHeading = written.length === 1 && only instanceof Element && only.localName === 'strong';
    if (written.length === 0 || isHeading) paragraph = undefined;
    if (isHeading) blocks.push(made('h3', [...only.childNodes]));
    else if (paragraph) paragraph.append(document.createElement('br'), ...line);
    else if (written.length > 0) {
      paragraph = made('p', line);
      blocks.push(paragraph);
    }
  }
  return blocks;
}
