import { elementById } from '../../lib/page/page';
import { queryBox } from '../elements';
import type { Mode } from '../modes/table';

export interface Research {
  title: string;
  /** Its blocks are parted by blank lines. */
  body: string;
  /** In the order in which they are first cited. */
  refs: string[];
}

interface Marks {
  place: string;
  blocks: string;
  refs: string;
}

/** How each mode marks its result. Another mode's result may still stand in its hidden place, and isn't gathered. */
const MARKS: Partial<Record<Mode, Marks>> = {
  'mode:standard': { place: 'qanswer', blocks: '.exp-answer .bd', refs: '.exp-ref' },
  'mode:deep': { place: 'qanswer', blocks: '.dr-answer, .dr-evidence', refs: '.dr-ref, .dr-ev-ref' },
  'mode:passage': { place: 'pg-panel-host', blocks: '.pg-section-body', refs: '.pg-verse-link' },
  'mode:trace': {
    place: 'qvdt-mount',
    blocks: '.qvdt-summary, .qvdt-stage-summary',
    refs: '.qvdt-verse-ref',
  },
};

/** The present mode's result, as far as it is on the page. */
export function gather(mode: Mode): Research {
  const title = queryBox().value.trim() || 'Explorer Research';
  const marks = MARKS[mode];
  if (!marks) return { title, body: '(No content)', refs: [] };
  const all = (selector: string) => [...elementById(marks.place).querySelectorAll(selector)];
  const distinct = (texts: string[]) => [...new Set(texts.map((text) => text.trim()).filter(Boolean))];
  return {
    title,
    body:
      distinct(all(marks.blocks).map((block) => shownText(block, marks.refs))).join('\n\n') || '(No content)',
    refs: distinct(all(marks.refs).map(({ textContent }) => textContent)),
  };
}

/** A block's text with its line breaks. What is folded away is there too, but of its buttons only the references. */
export function shownText(block: Element, refs = '[data-book]'): string {
  const copy = block.cloneNode(true) as HTMLElement;
  for (const button of copy.querySelectorAll(`button:not(${refs})`)) button.remove();
  for (const details of copy.querySelectorAll('details')) details.open = true;
  copy.hidden = false;
  document.body.append(copy);
  // biome-ignore lint/performance/useDomNodeTextContent: the line breaks are wanted
  const text = copy.innerText;
  copy.remove();
  return text;
}
