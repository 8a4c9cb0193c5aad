import { inFull, readPassages } from '../../lib/bible/references';
import { addressHere } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { lettersOf } from '../../lib/writing/copied-verses';
import { positionName, readAddress } from './address';

/**
 * On the whole page, a link to a passage that is dragged, or copied by itself, says which one. It may show no more than "3:16", and others
 * can't open its address.
 */
export function nameCopiedLinks(): void {
  for (const type of ['copy', 'dragstart'] as const) window.addEventListener(type, takeReference);
}

function takeReference(event: ClipboardEvent | DragEvent): void {
  const isCopied = event instanceof ClipboardEvent;
  const data = isCopied ? event.clipboardData : event.dataTransfer;
  const isLink = !isCopied && event.target instanceof Element;
  const link = isLink ? event.target.closest<HTMLAnchorElement>('a[href]') : selectedReference();
  const ref = link && !link.isContentEditable && phrase(passageOf(link));
  if (!ref || !data || event.defaultPrevented) return;
  const named = Object.assign(document.createElement('a'), { href: link.href, textContent: ref });
  data.setData('text/plain', ref);
  data.setData('text/html', named.outerHTML);
  if (isCopied) event.preventDefault();
}

/** The link that is all of what is selected, if it shows a reference, or the end of one. Other words are meant as such. */
function selectedReference(): HTMLAnchorElement | undefined {
  const selection = getSelection();
  const words = String(selection).trim();
  if (!selection || selection.isCollapsed || (lettersOf(words) && readPassages(words).length === 0))
    return undefined;
  const range = selection.getRangeAt(0);
  return [...document.querySelectorAll<HTMLAnchorElement>('a[href]')].find(
    (link) => range.intersectsNode(link) && link.textContent.trim() === words,
  );
}

/** The passage that a link opens in the reader, written out. */
function passageOf({ href, hash, search }: HTMLAnchorElement): string {
  if (!addressHere(href)?.startsWith('/read/')) return '';
  const fields = new URLSearchParams(`${search}&${hash.slice(1)}`);
  if (fields.has('b')) return positionName(readAddress(hash, search));
  return inFull(fields.get('ref') ?? '');
}
