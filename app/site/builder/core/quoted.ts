import { holdsRef } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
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
  return versesOf(parseInitialContent(text)).map(quoteOf);
}

/** An added verse, without the reference before its words. */
export function quoteOf(node: RichNode): VerseQuote {
  const ref = attributeOf(node, 'data-ref');
  const words = (node.content ?? []).map(textOf).join('');
  return { ref, txt: words.trim().replace(`${ref} — `, '') };
}

/**
 * Whether words, or the markup of a text, have a verse with its reference before it. So has one that was made a point or a heading, and is no
 * added one any more.
 */
export const areWithVerse = (words: string, ref: string, txt = ''): boolean =>
  [ref, phrase(ref)].some((name) => words.includes(`${name} — ${txt}`));

/** Whether a verse stands in a text: as an added one, which may have been shortened since, or word for word. */
export const isQuotedIn = (text: RichText, { ref, txt }: VerseQuote): boolean =>
  holdsRef(versesIn(text), ref) || areWithVerse(plainText(text), ref, txt);

export const isQuoted = (holder: VerseHolder, verse: VerseQuote): boolean =>
  textsOf(holder).some((text) => isQuotedIn(text, verse));

const lettersOf = (text: string) => text.replace(/\P{L}/gu, '');

/** Whether quotations have no more than parts of a verse: whoever has quoted those may still want the whole. */
function areOnlyParts(quotes: VerseQuote[], { ref, txt }: VerseQuote): boolean {
  const whole = lettersOf(txt);
  const own = quotes.filter((quote) => holdsRef([quote], ref)).map((quote) => lettersOf(quote.txt));
  return own.length > 0 && own.every((part) => part !== '' && part !== whole && whole.includes(part));
}

/** Whether quotations have a verse, and not only a part of it. */
export const haveWhole = (quotes: VerseQuote[], verse: VerseQuote): boolean =>
  holdsRef(quotes, verse.ref) && !areOnlyParts(quotes, verse);

/** Whether a verse needn't be put into a text again. One that was added whole is listed so, however it has been shortened there since. */
export const isQuotedWhole = (holder: VerseHolder, verse: VerseQuote): boolean =>
  isQuoted(holder, verse) && !areOnlyParts([...holder.verses, ...textsOf(holder).flatMap(versesIn)], verse);
