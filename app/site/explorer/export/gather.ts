import { elementById } from '../../lib/page/page';
import { queryBox } from '../frame/elements';
import type { Mode } from '../frame/mode-table';
import { plainMarkup } from './plain-markup';

export interface Research {
  title: string;
  /** With its headings, paragraphs and lists. */
  content: HTMLElement;
  /** The same as a text. Its blocks are parted by blank lines. */
  body: string;
  /** In the order in which they are first cited. */
  refs: string[];
}

interface Marks {
  place: string;
  blocks: string;
  refs: string;
}

/**
 * How each mode marks its result. Another mode's result may still stand in its hidden place, and isn't gathered; an
 * answer that is still coming or has failed is none, and has no such marks.
 */
const MARKS: Partial<Record<Mode, Marks>> = {
  'mode:standard': { place: 'qanswer', blocks: '.exp-answer .bd[data-whole]', refs: '.exp-ref' },
  'mode:deep': {
    place: 'qanswer',
    blocks: '.dr-turn .dr-answer:not(.streaming), .dr-evidence',
    refs: '.dr-ref, .dr-ev-ref',
  },
  'mode:passage': {
    place: 'pg-panel-host',
    blocks: '.pg-section:has(> .pg-section-body > :not(.pg-empty))',
    refs: '.pg-verse-link',
  },
  'mode:trace': {
    place: 'qvdt-mount',
    blocks: '.qvdt-summary, .qvdt-stage',
    refs: '.qvdt-verse-ref',
  },
};

/** What a result says only on the screen. */
const REMARKS = '.dr-ev-no-text, .pg-empty, .dr-to-tray';

/** The question of the present mode's result, whatever stands in the command bar by now; failing that, the bar's. */
export function askedIn(mode: Mode): string {
  const { place = 'qanswer' } = MARKS[mode] ?? {};
  const results = elementById(place).querySelectorAll<HTMLElement>('[data-asked]');
  return [...results].at(-1)?.dataset.asked || queryBox().value.trim();
}

/** The present mode's result, as far as it is on the page; nothing where there is none to export or to share. */
export function shownResult(mode: Mode): Element[] {
  const marks = MARKS[mode];
  if (!marks) return [];
  const place = elementById(marks.place);
  const blocks = place.hidden ? [] : [...place.querySelectorAll(marks.blocks)];
  return blocks.filter(({ textContent }) => textContent?.trim());
}

/** What is exported of the present mode's result. */
export function gather(mode: Mode): Research {
  const title = askedIn(mode) || 'Explorer Research';
  const { place = 'qanswer', refs = '' } = MARKS[mode] ?? {};
  const cited = refs ? [...elementById(place).querySelectorAll(refs)] : [];
  const distinct = (texts: string[]) => [...new Set(texts.map((text) => text.trim()).filter(Boolean))];
  const content = plainMarkup(shownResult(mode).map((block) => withoutRemarks(block, refs)));
  return {
    title,
    content,
    body: distinct(textsOf(content)).join('\n\n'),
    refs: distinct(cited.map(({ textContent }) => textContent)),
  };
}

/** A copy of a block. What is folded away is there too, but of its buttons only the references. */
function withoutRemarks(block: Element, refs: string): Element {
  const copy = block.cloneNode(true) as HTMLElement;
  for (const part of copy.querySelectorAll(`button:not(${refs}), ${REMARKS}`)) part.remove();
  return copy;
}

/** The texts of an element's parts, with the line breaks that the browser gives them. */
function textsOf(content: HTMLElement): string[] {
  document.body.append(content);
  // biome-ignore lint/performance/useDomNodeTextContent: the line breaks are wanted
  const texts = [...content.children].map((block) => (block as HTMLElement).innerText);
  content.remove();
  return texts;
}
