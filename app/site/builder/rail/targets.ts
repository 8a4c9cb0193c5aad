import { phrase } from '../../lib/page/translate';
import { DEVOTIONAL_FIELDS, field, layoutOf, type RichField } from '../core/contents';
import { DEVOTIONAL_PARTS } from '../core/kinds';
import { isQuoted, isQuotedWhole, versesIn } from '../core/quoted';
import { plainText } from '../core/rich-text/plain';
import {
  isInline,
  paragraph,
  parseInitialContent,
  type RichNode,
  verseParagraph,
  withBlocks,
} from '../core/rich-text/tree';
import type { Doc, RichText, VerseQuote } from '../core/types';
import { currentDoc, state } from '../documents/state';
import { listVerse } from '../writing/verses';

/** A place that the open document shows, and into which things can be put. Good until the next wait. */
export interface Target {
  id: string;
  title: string;
  kind: string;
  /** What is written there. */
  notes: RichText;
  /** Finds the element with the editor in which one goes on writing there. A collapsed section has none. */
  selector: string;
  /** How many verses it has. */
  verses: number;
  /** Those that it needn't be given again. */
  given: VerseQuote[];
  add(blocks: RichNode[]): void;
  /** False where the text has the verse already, so that it is only listed. */
  addVerse(verse: VerseQuote): boolean;
}

export const editorAt = (selector: string) => document.querySelector<HTMLElement>(selector)?._editor;

/** Adds blocks to a field, through its editor where that is on the page: so they can be undone. */
function append(target: RichField, selector: string, blocks: RichNode[]): void {
  const editor = editorAt(selector);
  if (editor) editor.append(blocks);
  else target.write(withBlocks(target.value, blocks));
}

/** Blocks as points: paragraphs are one together, but of what has lists or headings, each line is a point by itself. */
function pointsOf(blocks: RichNode[]): RichNode[] {
  if (!blocks.every(({ type }) => type === 'paragraph')) return linesOf(blocks);
  const lines = blocks.flatMap(({ content = [] }) => [{ type: 'hardBreak' }, ...content]);
  return [{ type: 'paragraph', content: lines.slice(1) }];
}

function linesOf(blocks: RichNode[]): RichNode[] {
  return blocks.flatMap(({ content = [] }) =>
    content.some((child) => !isInline(child)) ? linesOf(content) : { type: 'paragraph', content },
  );
}

/** The target in which the writer is, or was last; the first one for who has been in none. */
export function activeTarget(): Target | undefined {
  const doc = currentDoc();
  if (!doc) return undefined;
  const targets = getDocSections(doc);
  const activeId = layoutOf(doc) === 'sections' ? state.activeSectionId : state.activePartId;
  return targets.find(({ id }) => id === activeId) ?? targets[0];
}

/** The targets of the open document. */
export function getDocSections(doc: Doc): Target[] {
  switch (layoutOf(doc)) {
    case 'sections':
      return doc.sections.map((section) => {
        const { id, title, kind, notes, verses } = section;
        const selector = `#rich_${CSS.escape(id)}`;
        // A verse that is only listed may still come into the text.
        const isThere = (verse: VerseQuote) => !editorAt(selector) || isQuoted(section, verse);
        return {
          id,
          title,
          kind,
          notes,
          selector,
          verses: verses.length,
          given: verses.filter(isThere),
          add: (blocks) => append(field(section, 'notes'), selector, blocks),
          addVerse(verse) {
            const isInText = isQuotedWhole(section, verse);
            listVerse(doc, id, verse);
            if (verse.txt && !isInText)
              editorAt(selector)?.insertBlocks([verseParagraph(verse.ref, verse.txt)], {
                whileWriting: true,
              });
            return !isInText;
          },
        };
      });
    case 'teaching':
      return doc.teachingOutline.points.map((point, index) => {
        const selector = `#tp_${CSS.escape(point.id)} .bx-to-block-editor`;
        return {
          id: point.id,
          title: point.title || phrase(`Teaching Point ${index + 1}`),
          kind: 'point',
          notes: point.body,
          selector,
          verses: point.verses.length,
          given: point.verses,
          add: (blocks) => append(field(point, 'body'), selector, blocks),
          addVerse: (verse) => listVerse(doc, point.id, verse),
        };
      });
    case 'quickpoints':
      return doc.quickPoints.map(({ id, title, bullets, verses }, index) => ({
        id,
        title: title || phrase(`Point ${index + 1}`),
        kind: 'point',
        notes: withBlocks(
          '',
          bullets.flatMap((bullet) => parseInitialContent(bullet).content ?? []),
        ),
        selector: `#qp_${CSS.escape(id)} .bx-line:last-of-type .bx-qp-bullet-editor`,
        verses: verses.length,
        given: verses,
        add(blocks) {
          if (!plainText(bullets.at(-1) ?? '').trim()) bullets.pop();
          // The next point is the writer's own.
          bullets.push(...pointsOf(blocks).map((point) => withBlocks('', [point])), '');
        },
        addVerse: (verse) => listVerse(doc, id, verse),
      }));
    case 'devotional':
      return DEVOTIONAL_FIELDS.map((id) => {
        const selector = `#dev_${id}`;
        const add = (blocks: RichNode[]) => append(field(doc.devotional, id), selector, blocks);
        const verses = versesIn(doc.devotional[id]);
        return {
          id,
          title: phrase(DEVOTIONAL_PARTS[id]),
          kind: 'devotional',
          notes: doc.devotional[id],
          selector,
          verses: verses.length,
          given: verses,
          add,
          addVerse({ ref, txt }) {
            add([txt ? verseParagraph(ref, txt) : paragraph(ref)]);
            return true;
          },
        };
      });
  }
}
