import { directionOf } from '../../../lib/basics/direction';
import { html, nothing } from '../../../lib/page/page';
import { asWritten } from '../../../lib/page/translate';
import { type Block, parseMarkdown, type Run } from '../text/markdown';

/** A note's text as it reads, to stand in an element of the class `nb-preview`. `wordsView` draws a stretch of text. */
export function markdownView(text: string, wordsView: (words: string) => unknown = (words) => words) {
  function runView({ text, bold, italic }: Run) {
    const words = wordsView(text);
    const inner = italic ? html`<em>${words}</em>` : words;
    return bold ? html`<strong>${inner}</strong>` : inner;
  }

  const wordsOf = (runs: Run[]) => runs.map((run) => run.text).join('');
  /** Lines and lists run as their words do. */
  const turned = (words: string) => directionOf(words) ?? 'ltr';

  function blockView(block: Block) {
    switch (block.kind) {
      case 'heading':
        return block.level === 1
          ? html`<h3 class="nb-ph3" dir=${turned(block.text)}>${block.text}</h3>`
          : html`<h4 class="nb-ph4" dir=${turned(block.text)}>${asWritten(block.text)}</h4>`;
      case 'quote':
        return html`<blockquote class="nb-pbq" dir=${turned(wordsOf(block.runs))}>${block.runs.map(runView)}</blockquote>`;
      case 'list': {
        const around = turned(block.items.map(({ runs }) => wordsOf(runs)).join(' '));
        const itemView = ({ depth, runs }: (typeof block.items)[number]) => {
          const own = directionOf(wordsOf(runs)) ?? around;
          return html`<li style="--depth: ${depth}" aria-level=${depth + 1}>
            <div dir=${own === around ? nothing : own}>${runs.map(runView)}</div>
          </li>`;
        };
        return html`<ul class="nb-pul" dir=${around}>${block.items.map(itemView)}</ul>`;
      }
      case 'rule':
        return html`<hr class="nb-phr">`;
      case 'paragraph':
        return html`<p class=${block.isNext ? 'nb-pnext' : nothing} dir=${turned(wordsOf(block.runs))}>${block.runs.map(runView)}</p>`;
    }
  }

  return parseMarkdown(text).map(blockView);
}
