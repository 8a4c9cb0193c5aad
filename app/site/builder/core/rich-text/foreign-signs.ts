import { numberAs, signsWithin } from './tree';

// Numbers that another program's lists have, and none of ours: I., A. or B. Here their look follows from how far in they stand.

const LISTS = 'ul, ol';

/** How many lists are around an element. */
export function listsAround(element: Element, lists = LISTS): number {
  const list = element.parentElement?.closest(lists);
  return list ? listsAround(list, lists) + 1 : 0;
}

const signsOf = (list: Element) => list.getAttribute('type') ?? '';

/** Whether a list has other signs than it would have here, or stands in one that has. */
function isForeign(list: Element): boolean {
  const outer = list.parentElement?.closest('ol');
  const isOther = /^[ai]$/i.test(signsOf(list)) && signsOf(list) !== signsWithin(listsAround(list, 'ol'));
  return isOther || (!!outer && isForeign(outer));
}

/** What stands before an item. The numbers of a list that could be ours are plain ones. */
export function signOfItem(item: Element): string {
  const list = item.closest(LISTS);
  if (list?.localName !== 'ol') return '•';
  const place = [...list.children].filter(({ localName }) => localName === 'li').indexOf(item);
  const number = Number(list.getAttribute('start') ?? 1) + place;
  return `${numberAs(isForeign(list) ? signsOf(list) : '', number)}.`;
}

/** Makes lines of the lists that would have other numbers here, with their signs among the words. */
export function writeForeignSigns(body: Element): void {
  for (const list of [...body.querySelectorAll('ol')].filter(isForeign)) {
    const outermost = listsAround(list) + 1;
    const items = [...list.querySelectorAll('li')];
    const signs = items.map((item) => '\t'.repeat(listsAround(item) - outermost) + signOfItem(item));
    for (const [index, item] of items.entries()) {
      beginWith(signs[index] ?? '', item);
      const line = document.createElement('p');
      line.append(...item.childNodes);
      item.replaceWith(line);
    }
    for (const inner of [...list.querySelectorAll(LISTS), list]) inner.replaceWith(...inner.childNodes);
  }
}

/** Puts a sign before the words of an item. The space behind it tells that it begins no list. */
function beginWith(sign: string, item: Element): void {
  const texts = document.createTreeWalker(item, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    if (!text.data.trim()) continue;
    if (text.parentElement?.closest('li') !== item) return;
    const written = document.createElement('span');
    written.style.whiteSpace = 'pre';
    written.textContent = `${sign}\u00a0`;
    text.data = text.data.trimStart();
    text.before(written);
    return;
  }
}
