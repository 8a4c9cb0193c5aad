import { ownLink } from '../../lib/links/resource';
import { looksByStyle } from '../../lib/writing/foreign-markup';
import { asHighlight, LINK_CLASS, MARK_TAGS, OWN_ADDRESS, type RichMark } from '../core/rich-text/tree';

const MARK_OF_TAG = new Map([
  ...[...MARK_TAGS].map(([type, tag]) => [tag, type] as const),
  ['b', 'bold'],
  ['i', 'italic'],
  ['strike', 'strike'],
  ['del', 'strike'],
]);

export const markOf = ({ localName, classList }: Element) =>
  localName === 'a' && classList.contains(LINK_CLASS) ? 'link' : MARK_OF_TAG.get(localName);

export function colourOfMark(mark: HTMLElement): string {
  return mark.dataset.color || mark.style.backgroundColor;
}

/** The marks of the text inside an element, outermost first. */
export function marksWithin(element: HTMLElement, outer: RichMark[]): RichMark[] {
  const type = markOf(element);
  let marks = outer;
  const set = (mark: RichMark, isOn = true) => {
    marks = [...marks.filter((other) => other.type !== mark.type), ...(isOn ? [mark] : [])];
  };
  if (type === 'highlight') set({ type, attrs: { color: asHighlight(colourOfMark(element)) } });
  else if (type === 'link') {
    const address = element.getAttribute('href') ?? element.getAttribute(OWN_ADDRESS);
    set({ type, attrs: { href: ownLink(address) } });
  } else if (type) set({ type });
  if (!element.hasAttribute('style') || !element.style) return marks;

  for (const [look, isOn] of Object.entries(looksByStyle(element))) set({ type: look }, isOn);
  const { textDecorationLine: lines, textDecorationStyle, cursor } = element.style;
  // A link is underlined by itself. Dots under a word say that it leads somewhere, and so does its pointer: a copy may lack the dots.
  const isLink = textDecorationStyle === 'dotted' || /^(help|pointer)$/.test(cursor) || element.closest('a');
  if (lines.includes('underline') && !isLink) set({ type: 'underline' });
  if (lines.includes('line-through')) set({ type: 'strike' });
  return marks;
}
