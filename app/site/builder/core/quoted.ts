import { holdsRef } from '../../lib/bible/references';
import { plainText } from './rich-text/plain';
import { attributeOf, isVerse, parseInitialContent, type RichNode, textOf } from './rich-text/tree';
import type { DocSection, QuickPoint, RichText, TeachingPoint, VerseQuote } from './types';

/** What has a list of verses beside its text. */
export type VerseHolder = DocSection | QuickPoint | TeachingPoint;

function textsOf(holder: VerseHolder): RichText[] {
  if ('notes' in holder) return [holder.notes];
  return 'bullets' in holder ? holder.bullets : [holder.body];
}

/** The verses that have been put into a text, as they read there. */
export function versesIn(text: RichText): VerseQuote[] {
  const versesOf = (node: RichNode): RichNode[] =>
    isVerse(node) ? [node] : (node.content ?? []).flatMap(versesOf);
  return versesOf(parseInitialContent(text)).map((node) => {
    const ref = attributeOf(node, 'data-ref');
    return { ref, txt: textOf(node).trim().replace(`${ref} — `, '') };
  });
}

/** Whether a verse stands in the text as well: as an added one, which may have been shortened since, or word for word. */
export function isQuoted(holder: VerseHolder, { ref, txt }: VerseQuote): boolean {
  return textsOf(holder).some(
    (text) => holdsRef(versesIn(text), ref) || plainText(text).includes(`${ref} — ${txt}`),
  );
}
