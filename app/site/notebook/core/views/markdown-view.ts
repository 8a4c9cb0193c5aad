import { VERSE_CLASS } from '../../../builder/core/rich-text/tree';
import {
  directionInField,
  directionInList,
  directionOf,
  directionOfLines,
} from '../../../lib/basics/direction';
import { html, nothing } from '../../../lib/page/page';
import { asWritten } from '../../../lib/page/translate';
import { quotationView } from '../../../lib/ui/verses-view';
import { runsView } from '../../../lib/writing/turning';
import { citedIn, withQuotations } from '../references/quotations';
import { type Block, parseMarkdown, type Run } from '../text/markdown';
import { depthOf, isItem, signOf } from '../text/signs';

type Item = Extract<Block, { kind: 'list' }>['items'][number];

/** A note's text as it reads, to stand in an element of the class `nb-preview`. `wordsView` draws a stretch of text. */
export function markdownView(text: string, wordsView: (words: string) => unknown = (words) => words) {
  function runView({ text, bold, italic }: Run) {
    const words = wordsView(text);
    const inner = italic ? html`<em>${words}</em>` : words;
    return bold ? html`<strong>${inner}</strong>` : inner;
  }

  const headingView = (text: string) => runsView([{ text }], (run) => asWritten(run.text));

  const wordsOf = (runs: Run[]) => runs.map((run) => run.text).join('');
  /** Lines and lists run as their words do. */
  const turned = (words: string) => directionOf(words) ?? 'ltr';
  /** But numbers stand below each other, as in the field. */
  const inField = directionInField(text);

  function blockView(block: Block) {
    switch (block.kind) {
      case 'heading':
        return block.level === 1
          ? html`<h3 class="nb-ph3" dir=${turned(block.text)}>${headingView(block.text)}</h3>`
          : html`<h4 class="nb-ph4" dir=${turned(block.text)}>${headingView(block.text)}</h4>`;
      case 'quote': {
        const [run, ...others] = block.runs;
        const ref = run && others.length === 0 ? citedIn(`> ${run.text}`) : undefined;
        const style = block.depth > 0 ? `--depth: ${block.depth}` : nothing;
        if (run && ref) return verseView(ref, run.text, style);
        return html`<blockquote class="nb-pbq" style=${style} dir=${turned(wordsOf(block.runs))}>${runsView(block.runs, runView)}</blockquote>`;
      }
      case 'list': {
        const around = directionOfLines(block.items.map(({ runs }) => wordsOf(runs)).join('\n')) ?? 'ltr';
        const itemView = ({ runs }: Item, within: Item[]) => {
          const own = directionInList(wordsOf(runs), around);
          return html`<li><div dir=${own === around ? nothing : own}>${runsView(runs, runView, own)}</div>${within.length > 0 ? html`<ul>${itemsView(within)}</ul>` : nothing}</li>`;
        };
        /** Items that are further in stand within the one above them, also for whoever copies them. */
        const itemsView = (items: Item[]): unknown[] => {
          const [first, ...others] = items;
          if (!first) return [];
          const next = others.findIndex(({ depth }) => depth <= first.depth);
          const end = next < 0 ? others.length : next;
          return [itemView(first, others.slice(0, end)), ...itemsView(others.slice(end))];
        };
        return html`<ul class="nb-pul" dir=${around}>${itemsView(block.items)}</ul>`;
      }
      case 'rule':
        return html`<hr class="nb-phr">`;
      case 'paragraph': {
        const words = wordsOf(block.runs);
        if (!isItem(words)) return html`<p dir=${turned(words)}>${runsView(block.runs, runView)}</p>`;
        const style = `--depth: ${depthOf(words)}; --sign: ${signOf(words).trim().length}`;
        // Whoever copies numbers gets no empty lines between them.
        return html`<div class=${block.isNext ? 'nb-pnumber nb-pnext' : 'nb-pnumber'} style=${style} dir=${inField(words)}>${runsView(block.runs, runView, inField(words))}</div>`;
      }
    }
  }

  /** A passage, which is one in a sermon, too, when the text is copied. */
  function verseView(ref: string, line: string, style: unknown) {
    const start = line.indexOf(' — ') + 3;
    return html`<p class=${VERSE_CLASS} style=${style} data-ref=${ref} dir=${turned(line)}>${wordsView(line.slice(0, start))}${quotationView(ref, line.slice(start))}</p>`;
  }

  return parseMarkdown(withQuotations(text)).map(blockView);
}
