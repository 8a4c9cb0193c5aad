import { elementById } from '../../lib/page/page';
import { withTexts } from '../../research/core/deep/verse-texts';
import { queryBox } from '../frame/elements';
import type { Mode } from '../frame/mode-table';
import { verses } from '../study/verses';
import { made, plainMarkup } from './plain-markup';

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
    blocks: '.dr-turn .dr-answer:not(.streaming), .dr-evidence, .dr-sources',
    refs: '.dr-ref, .dr-ev-ref',
  },
  'mode:passage': {
    place: 'pg-panel-host',
    blocks: '.pg-section:has(> .pg-section-body > :not(.pg-empty))',
    refs: '.pg-verse-link, .pg-chip',
  },
  'mode:trace': {
    place: 'qvdt-mount',
    blocks: '.qvdt-summary, .qvdt-stage, .qvdt-sources',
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

/** The same for a document, which has no reader to open a verse in: with the words of those that are only named. */
export async function resultWithVerses(mode: Mode): Promise<Element[]> {
  const blocks = shownResult(mode).map((block) => block.cloneNode(true) as Element);
  const unquoted = blocks.flatMap((block) => [...block.querySelectorAll('.dr-ev-no-text')]);
  const named = unquoted.map((remark) => {
    const card = remark.closest<HTMLElement>('[data-canonical]');
    const ref = card?.querySelector('.dr-ev-ref')?.textContent ?? '';
    return { ref, canonical: card?.dataset.canonical ?? '', text: '' };
  });
  for (const [index, { text }] of (await withTexts(named, verses)).entries())
    if (text) unquoted[index]?.replaceWith(made('p', [text]));
  return blocks;
}

/** What is exported of the present mode's result. */
export function gather(mode: Mode, result = shownResult(mode)): Research {
  const title = askedIn(mode) || 'Explorer Research';
  const { place = 'qanswer', refs = '' } = MARKS[mode] ?? {};
  const cited = refs ? [...elementById(place).querySelectorAll(refs)] : [];
  const distinct = (texts: string[]) => [...new Set(texts.map((text) => text.trim()).filter(Boolean))];
  const content = plainMarkup(result.map((block) => withoutRemarks(block, refs)));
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
  // The answer's marks name its sources by number.
  for (const list of copy.querySelectorAll('ol:has(> [data-cited])')) {
    const sources = [...list.children] as HTMLElement[];
    list.replaceWith(...sources.map(({ dataset }) => made('div', [dataset.cited ?? ''])));
  }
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
