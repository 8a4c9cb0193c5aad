import { oneLine } from '../../lib/basics/wording';
import { gifted, headingIn, isReceivedBefore } from '../../shared/friends/core/gift';
import { contentsOf, LAYOUTS, layoutOf } from './contents';
import { readDoc } from './normalise';
import { nodeToPlain, plainText } from './rich-text/plain';
import {
  isRichJSON,
  parseInitialContent,
  type RichNode,
  withBlocks,
  withLinksForFriends,
} from './rich-text/tree';
import type { Doc, RichText, VerseQuote } from './types';

interface Part {
  id: string;
  title: string;
  verses: VerseQuote[];
}

/** A document with what a friend said to its owner beside its text. In those that came earlier, it stands in there. */
export function withGiftBeside(doc: Doc): Doc {
  const isBefore = isReceivedBefore(doc);
  // Without words there is nothing to keep back, and a part that is called so is the owner's.
  const known = oneLine(headingIn(doc.gift ?? ''));
  if (!isBefore && !known) return doc;
  let gift = doc.gift ?? '';
  function isOwn({ id, title, verses }: Part, texts: RichText[]): boolean {
    const said = gifted(title, texts.map(plainText).join('\n'));
    // They came as plain text. Where somebody has written since, it is a part of the sermon.
    const isSaid = isBefore
      ? /^(From|De) /.test(title) && isMadeAt(id, doc.created) && !texts.some(isRichJSON)
      : oneLine(said) === known;
    if (!isSaid || verses.length > 0) return true;
    if (isBefore) gift = said;
    return false;
  }
  const { teachingOutline: outline, devotional } = doc;
  const sections = doc.sections.filter((section) => isOwn(section, [section.notes]));
  const quickPoints = doc.quickPoints.filter((point) => isOwn(point, point.bullets));
  const points = outline.points.filter((point) => isOwn(point, [point.body]));
  const beside = { ...doc, sections, quickPoints, teachingOutline: { ...outline, points } };
  if (isBefore && layoutOf(doc) !== 'devotional') return { ...beside, gift };
  const { text, heading } = withoutHeading(devotional.openingThought, known);
  return { ...beside, devotional: { ...devotional, openingThought: text }, gift: gift || heading };
}

/**
 * A document as others get it. What a friend said to its owner, when they sent it, stays behind, and so do links into the
 * owner's own tools.
 */
export function forOthers(doc: Doc): Doc {
  const { gift: _, ...text } = readDoc(withGiftBeside(doc));
  for (const layout of LAYOUTS)
    for (const { value, write } of contentsOf(text, layout).fields) write(withLinksForFriends(value));
  return text;
}

/** Whether a part was made in the moment in which its document came: its id ends with the time. */
function isMadeAt(id: string, time: number): boolean {
  const late = Number.parseInt(id.split('_')[2] ?? '', 36) - time;
  return late >= 0 && late < 2000;
}

/** A text without the gift's heading that it begins with. What its owner has written behind that stays. */
function withoutHeading(text: RichText, gift: string): { text: RichText; heading: string } {
  const [first, ...others] = parseInitialContent(text).content ?? [];
  const heading = first ? headingIn(nodeToPlain(first)) : '';
  if (!first || !heading || (gift && oneLine(heading) !== gift)) return { text, heading: '' };
  const isWritten = (block: RichNode) => nodeToPlain(block).trim() !== '';
  const rest = [withoutStart(first, heading.length)].filter(isWritten).concat(others);
  return { text: rest.some(isWritten) ? withBlocks('', rest) : '', heading };
}

/** A block without so many of its first letters. */
function withoutStart(node: RichNode, count: number): RichNode {
  if (node.text !== undefined) return { ...node, text: node.text.slice(count).trimStart() };
  let left = count;
  const content = node.content?.flatMap((child) => {
    const { length } = nodeToPlain(child);
    const cut = Math.min(left, length);
    left -= cut;
    if (!cut) return [child];
    return cut < length ? [withoutStart(child, cut)] : [];
  });
  return { ...node, ...(content && { content }) };
}
