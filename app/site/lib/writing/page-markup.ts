import { readPassages } from '../bible/references';

// What our own pages put on the clipboard, where somebody selects more in them than a text.

/** The mark around what a search has found. */
export const FOUND_CLASS = 'hub-found';

const FOUND = `mark.${FOUND_CLASS}, span.hit`;

/** Buttons, and links that look like them. */
const BUTTONS = 'button, a[class*="hub-btn"]';
/** Those that are a page's words as well. */
const WORDS = '.hub-chip, .hub-row, .hub-row-main, .hub-card, .hub-card-link';
/** What stands apart in a page without a sign between: the browser tells how it is laid out. */
const CHIPS = '.hub-chips > *, .hub-chip, .refchip, [style*="display: inline-flex"]';
/** The sign before a row of chips. */
const SIGNS = '[aria-hidden="true"]:has(+ :is(.hub-chip, .refchip))';

/**
 * Leaves the words that a page tells. Signs before chips and buttons that only act are none, unlike those that name a passage, chips are
 * parted from each other, and what a search has marked has no look of its own. True where the plain text says something else.
 */
export function takeWordsOfPage(body: Element): boolean {
  for (const mark of body.querySelectorAll(FOUND)) mark.replaceWith(...mark.childNodes);
  const actions = [...body.querySelectorAll(BUTTONS)].filter(
    (button) => !button.matches(WORDS) && readPassages(button.textContent ?? '').length === 0,
  );
  const unsaid = [...actions, ...body.querySelectorAll(SIGNS)];
  for (const part of unsaid) part.remove();
  const isChip = (node?: Node | null) =>
    node instanceof Element && node.matches(CHIPS) && Boolean(node.textContent?.trim());
  const parted = [...body.querySelectorAll(CHIPS)].filter((chip) => {
    const { previousSibling: previous, previousElementSibling: before } = chip;
    return isChip(chip) && isChip(previous?.textContent?.trim() ? previous : before);
  });
  for (const chip of parted) chip.previousElementSibling?.after('; ');
  return unsaid.length > 0 || parted.length > 0;
}
