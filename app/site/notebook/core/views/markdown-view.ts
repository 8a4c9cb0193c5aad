import { html } from '../../../lib/page/page';
import { type Block, parseMarkdown, type Run } from '../text/markdown';

/** A note's text as it reads, to stand in an element of the class `nb-preview`. `wordsView` draws a stretch of text. */
export function markdownView(text: string, wordsView: (words: string) => unknown = (words) => words) {
  function runView({ text, bold, italic }: Run) {
    const words = wordsView(text);
    const inner = italic ? html`<em>${words}</em>` : words;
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
        return html`<ul class="nb-pul" dir="auto">${block.items.map(
          ({ depth, runs }) =>
            html`<li style="--depth: ${depth}" aria-level=${depth + 1}>${runs.map(runView)}</li>`,
        )}</ul>`;
      case 'rule':
        return html`<hr class="nb-phr">`;
      case 'paragraph':
        return html`<p>${block.runs.map(runView)}</p>`;
    }
  }

  return parseMarkdown(text).map(blockView);
}
