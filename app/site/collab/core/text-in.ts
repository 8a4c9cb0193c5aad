import { oneLine } from '../../lib/basics/wording';
import { inFull } from '../../lib/bible/references';

/** The passage that a part of an element names, as everybody knows it: a page names books in its own language. */
export const passageIn = (element: Element | null | undefined, part: string) => inFull(textIn(element, part));

/** What a part of an element says, on one line. */
export function textIn(element: Element | null | undefined, part: string): string {
  return oneLine(element?.querySelector(part)?.textContent ?? '');
}
