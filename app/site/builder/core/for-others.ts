import { oneLine } from '../../lib/basics/wording';
import { gifted, headingIn, isReceivedBefore } from '../../shared/friends/core/gift';
import { layoutOf } from './contents';
import { nodeToPlain, plainText } from './rich-text/plain';
import { parseInitialContent, withBlocks } from './rich-text/tree';
import type { Doc, RichText, VerseQuote } from './types';

interface Part {
  id: string;
  title: string;
  verses: VerseQuote[];
}

/** A document as others get it: what a friend said to its owner, when they sent it, stays behind. */
export function forOthers(doc: Doc): Doc {
  const isBefore = isReceivedBefore(doc);
  if (!isBefore && !doc.gift) return doc;
  const gift = oneLine(doc.gift ?? '');
  const isGift = ({ id, title, verses }: Part, texts: RichText[]) =>
    verses.length === 0 &&
    (isBefore
      ? /^(From|De) /.test(title) && isMadeAt(id, doc.created)
      : oneLine(gifted(title, texts.map(plainText).join('\n'))) === gift);
  const isInThought = !isBefore || layoutOf(doc) === 'devotional';
  const { gift: _, ...rest } = doc;
  const { teachingOutline: outline, devotional } = doc;
  return {
    ...rest,
    sections: doc.sections.filter((section) => !isGift(section, [section.notes])),
    quickPoints: doc.quickPoints.filter((point) => !isGift(point, point.bullets)),
    teachingOutline: { ...outline, points: outline.points.filter((point) => !isGift(point, [point.body])) },
    ...(isInThought && {
      devotional: { ...devotional, openingThought: withoutHeading(devotional.openingThought, gift) },
    }),
  };
}

/** Whether a part was made in the moment in which its document came: its id ends with the time. */
function isMadeAt(id: string, time: number): boolean {
  const late = Number.parseInt(id.split('_')[2] ?? '', 36) - time;
  return late >= 0 && late < 2000;
}

/** A text without the paragraph that is a gift's heading; where that isn't known, without the one that it begins with. */
function withoutHeading(text: RichText, gift: string): RichText {
  const { content = [] } = parseInitialContent(text);
  const said = content.map((block) => nodeToPlain(block).trim());
  const heading = gift || oneLine(headingIn(said[0] ?? ''));
  const index = heading ? said.findIndex((block) => oneLine(block) === heading) : -1;
  if (index < 0) return text;
  const rest = content.toSpliced(index, 1);
  return rest.some((block) => nodeToPlain(block).trim()) ? withBlocks('', rest) : '';
}
