import { isRecord, recordIn } from '../../../lib/store/storage';
import { headingIn, isReceivedBefore } from '../../../shared/friends/core/earlier-gift';
import { gifted } from '../../../shared/friends/core/gift';
import { layoutOf } from '../contents';
import { recordsOf, textOf } from '../normalise';
import { nodeToPlain, withSingleBlankLines } from '../rich-text/plain';
import { isRichJSON, parseInitialContent, type RichNode, withBlocks } from '../rich-text/tree';
import type { RichText } from '../types';

type Found = Record<string, unknown>;

/**
 * A stored document with what a friend said to its owner beside its text. Those that came earlier had it as their first part, and a
 * devotional in its opening thought. Where a session writes in a document, its text has the say.
 */
export function withGiftBeside<Doc extends Found>(doc: Doc): Doc {
  if (!isReceivedBefore(doc) || doc.live) return doc;
  let gift = '';
  /** Where somebody has written since, or put a verse, it is a part of the document. */
  function isOwn(part: Found): boolean {
    const { id, title, notes, body, bullets, verses } = part;
    const texts = [notes ?? body ?? bullets].flat().map(textOf);
    const isMadeWithDoc = /^(From|De) /.test(textOf(title)) && isMadeAt(textOf(id), Number(doc.created));
    if (!isMadeWithDoc || texts.some(isRichJSON) || recordsOf(verses).length > 0) return true;
    gift = gifted(textOf(title), texts.join('\n'));
    return false;
  }
  const own = (parts: unknown) =>
    Array.isArray(parts) ? parts.filter((part) => !isRecord(part) || isOwn(part)) : parts;
  const [outline, devotional] = [recordIn(doc.teachingOutline), recordIn(doc.devotional)];
  const beside = {
    ...doc,
    sections: own(doc.sections),
    quickPoints: own(doc.quickPoints),
    ...(doc.teachingOutline !== undefined && {
      teachingOutline: { ...outline, points: own(outline.points) },
    }),
  };
  if (layoutOf({ writingStyle: textOf(doc.writingStyle) }) !== 'devotional') return { ...beside, gift };
  const { text, heading } = withoutHeading(textOf(devotional.openingThought), doc.updated === doc.created);
  if (!heading) return { ...beside, gift };
  return { ...beside, devotional: { ...devotional, openingThought: text }, gift: heading };
}

/** Whether a part was made in the moment in which its document came: its id ends with the time. */
function isMadeAt(id: string, time: number): boolean {
  const late = Number.parseInt(id.split('_')[2] ?? '', 36) - time;
  return late >= 0 && late < 2000;
}

/** A text without the gift's heading. What its owner has written before and behind that stays. */
function withoutHeading(text: RichText, asItCame: boolean): { text: RichText; heading: string } {
  const { content = [] } = parseInitialContent(text);
  const plain = content.map(nodeToPlain).join('');
  const heading = headingIn(plain, asItCame);
  if (!heading) return { text, heading };
  const start = plain.indexOf(heading);
  const rest = withoutLetters({ type: 'doc', content }, start, start + heading.length);
  const blocks = rest.content?.filter((block) => content.includes(block) || nodeToPlain(block).trim()) ?? [];
  const isWritten = blocks.some((block) => nodeToPlain(block).trim());
  return { text: isWritten ? withBlocks('', blocks) : '', heading: withSingleBlankLines(heading) };
}

/** A node without its letters from one place to another. */
function withoutLetters(node: RichNode, from: number, to: number): RichNode {
  if (node.text !== undefined) {
    const [before, behind] = [node.text.slice(0, Math.max(from, 0)), node.text.slice(to)];
    return { ...node, text: before + (before ? behind : behind.trimStart()) };
  }
  let end = 0;
  const content = node.content?.flatMap((child) => {
    const start = end;
    end += nodeToPlain(child).length;
    if (end <= from || start >= to) return [child];
    return start >= from && end <= to ? [] : [withoutLetters(child, from - start, to - start)];
  });
  return { ...node, ...(content && { content }) };
}
