import { oneLine } from '../../lib/basics/wording';

/** What a part of an element says, on one line. */
export function textIn(element: Element | null | undefined, part: string): string {
  return oneLine(element?.querySelector(part)?.textContent ?? '');
}
