import { cutAtRefs } from '../../../lib/bible/references';
import { html } from '../../../lib/page/page';
import type { FrontEnd } from '../front-end';
import { attachLinked } from '../references/attach';
import { type Block, isAttached, parseMarkdown, type Run } from '../text/markdown';
import type { NotebookNote } from '../types';
import { whileBusy } from './busy';

/** A note's text as it reads, to stand in an element of the class `nb-preview`. A click attaches a reference. */
export function renderMarkdown(front: FrontEnd, note: NotebookNote, text = note.body) {
  const attached = note.refs.map(({ ref }) => ref);

  function linkView(ref: string) {
    if (isAttached(ref, attached)) {
      return html`<span class="nb-vlink nb-vlink-done" title="Already attached">${ref}</span>`;
    }
    return html`<button type="button" class="nb-vlink" title="Click to attach" data-ref=${ref}
      @click=${whileBusy(() => attachLinked(front, note.id, ref))}>${ref}</button>`;
  }

  function runView({ text, bold, italic }: Run) {
    const parts = cutAtRefs(text).map((part) => (typeof part === 'string' ? part : linkView(part.text)));
    const inner = italic ? html`<em>${parts}</em>` : parts;
    return bold ? html`<strong>${inner}</strong>` : inner;
  }

  function blockView(block: Block) {
    switch (block.kind) {
      case 'heading':
        return block.level === 1
          ? html`<h3 class="nb-ph3">${block.text}</h3>`
          : html`<h4 class="nb-ph4">${block.text}</h4>`;
      case 'quote':
        return html`<blockquote class="nb-pbq">${block.runs.map(runView)}</blockquote>`;
      case 'list':
        return html`<ul class="nb-pul">${block.items.map((runs) => html`<li>${runs.map(runView)}</li>`)}</ul>`;
      case 'rule':
        return html`<hr class="nb-phr">`;
      case 'paragraph':
        return html`<p>${block.runs.map(runView)}</p>`;
    }
  }

  return parseMarkdown(text).map(blockView);
}
