import { type CitedReference, cutAtLists } from '../../../lib/bible/references';
import { html } from '../../../lib/page/page';
import { whileBusy } from '../../../lib/ui/while-busy';
import type { FrontEnd } from '../front-end';
import { attachLinked } from '../references/attach';
import { attachedBy } from '../references/parse';
import type { NotebookNote } from '../types';
import { markdownView } from './markdown-view';

/** A note's text as it reads, to stand in an element of the class `nb-preview`. A click attaches a reference. */
export function renderMarkdown(front: FrontEnd, note: NotebookNote, text = note.body) {
  const isAttached = attachedBy(note.refs);

  function linkView(reference: CitedReference) {
    const ref = reference.text;
    if (isAttached(ref)) {
      return html`<span class="nb-vlink nb-vlink-done" title="Already attached">${ref}</span>`;
    }
    return html`<button type="button" class="nb-vlink" title="Click to attach" data-ref=${ref}
      @click=${whileBusy(() => attachLinked(front, note.id, ref))}>${ref}</button>`;
  }

  return markdownView(text, (words) =>
    cutAtLists(words).map((part) => (typeof part === 'string' ? part : linkView(part))),
  );
}
