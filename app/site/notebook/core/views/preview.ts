import { type CitedReference, cutAtLists } from '../../../lib/bible/references';
import { leadOthers } from '../../../lib/links/resource';
import { html } from '../../../lib/page/page';
import { whileBusy } from '../../../lib/ui/while-busy';
import type { FrontEnd } from '../front-end';
import { attachLinked } from '../references/attach';
import { addressesIn, addressHereOf } from '../references/cards';
import { attachedBy } from '../references/parse';
import { indentOf } from '../text/signs';
import type { NotebookNote } from '../types';
import { markdownView } from './markdown-view';

/**
 * A note's text as it reads, to stand in an element of the class `nb-preview`. A click attaches a reference. The name of a word, an
 * event or the like that was inserted leads back to it.
 */
export function renderMarkdown(front: FrontEnd, note: NotebookNote, text = note.body) {
  const isAttached = attachedBy(note.refs);
  const links = addressesIn(note, addressHereOf);

  function linkView(reference: CitedReference) {
    const ref = reference.text;
    if (isAttached(ref)) {
      return html`<span class="nb-vlink nb-vlink-done" title="Already attached">${ref}</span>`;
    }
    return html`<button type="button" class="nb-vlink" title="Click to attach" data-ref=${ref}
      @click=${whileBusy(() => attachLinked(front, note.id, ref))}>${ref}</button>`;
  }

  return markdownView(text, (words) => {
    const address = links(words);
    if (address) return html`${indentOf(words)}<a href=${address}>${words.trimStart()}</a>`;
    return cutAtLists(words).map((part) => (typeof part === 'string' ? part : linkView(part)));
  });
}

/** Gives the links of a text that is copied the addresses by which others find them, if they can: this machine's own lead them nowhere. */
export function copyLinks(event: ClipboardEvent): void {
  const selection = getSelection();
  if (!selection?.rangeCount) return;
  const copied = document.createElement('div');
  copied.append(selection.getRangeAt(0).cloneContents());
  const links = copied.querySelectorAll('a');
  if (links.length === 0) return;
  for (const link of links) {
    if (link.origin === location.origin) leadOthers(link, link.getAttribute('href') ?? '');
  }
  // A letter has no use for them.
  for (const button of copied.querySelectorAll('button')) button.replaceWith(button.textContent);
  // The tabs of an outline would be only layout.
  for (const line of copied.querySelectorAll<HTMLElement>('p, .nb-pnumber'))
    line.style.whiteSpace = 'pre-wrap';
  event.clipboardData?.setData('text/html', copied.innerHTML.replace(/<!--.*?-->/g, ''));
  event.clipboardData?.setData('text/plain', String(selection));
  event.preventDefault();
}
