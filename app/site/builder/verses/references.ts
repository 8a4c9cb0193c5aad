import { askedPassages } from '../../lib/bible/asked';
import type { Passage } from '../../lib/bible/passage';
import { type BookPassage, cutAtRefs, readPassages } from '../../lib/bible/references';
import { asWritten } from '../../lib/bible/spoken';

/** A reference as `BX_Verse` answers it. Neither chapter nor verse is checked against the book. */
export interface ParsedRef extends Passage {
  id: string;
  name: string;
  /** The verse, or 1 where none is named. */
  v: number;
}

export interface RefMatch {
  /** The reference as it is written. */
  ref: string;
  index: number;
  len: number;
  parsed: ParsedRef;
}

/** A quotation may be typed with its marks and its translation: “John 3:16.” (KJV) */
function cleanRef(text: string): string {
  return text
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/ ?[([][^)\]]*[)\]]$/, '')
    .replace(/^[ "'“”‘’]+|[ "'“”‘’]+$/g, '')
    .replace(/[.,;:]+$/, '');
}

/** The last word and its numbers, where no other reference may stand before: "See John 3:16", "4 John 1:1", "2) Acts 2:38". */
const LAST_WORD =
  /^(?:\d+[.)]?\s+)?(?:(?!and\b|y\b)[^\d\s,;&]+\s+)*?((?:(?:[1-3]|i{1,3})\s*)?[a-z]+\.?\s*\d[^a-z]*)$/i;

/** What of a typed text is its references: "John 3:16" of "See John 3:16 (KJV)". */
export function quotedIn(text?: string | null): string {
  const clean = cleanRef(text ?? '');
  const last = LAST_WORD.exec(asWritten(clean))?.[1];
  return last && askedPassages(clean).length === 0 ? last : clean;
}

/** Reads "1 Cor. 13:4–7", "1CO.13.4-7" and "Acts 2:38, Romans 8:28". "Saint John 3:16" is John's. */
export const readQuoted = (text?: string | null): BookPassage[] => askedPassages(quotedIn(text));

export function parseRef(text?: string | null): ParsedRef | null {
  const [passage, another] = readQuoted(text);
  return passage && !another ? parsedOf(passage) : null;
}

export function parsedOf({ book, v, ...rest }: BookPassage): ParsedRef {
  return { id: book.id, name: book.name, ...rest, v: v || 1 };
}

const IN_TEXT = /(?:\b\d\s*)?[A-Z][a-z]+(?:\s+[A-Z][a-z]+)?\.?\s+\d+(?::\d+(?:\s*[-–]\s*\d+)?)?/g;

export function findRefsInText(text?: string | null): RefMatch[] {
  return [...(text ?? '').matchAll(IN_TEXT)].flatMap(({ 0: ref, index }) => {
    const parsed = cutAtRefs(ref).length > 1 && parseRef(ref);
    return parsed ? [{ ref, index, len: ref.length, parsed }] : [];
  });
}

/** The reference, with a verse, in which a text ends. */
export function refAtEnd(text: string): string | undefined {
  const [last, after] = cutAtRefs(text.trimEnd()).slice(-2);
  return typeof last === 'object' && !after && last.spec.includes(':') ? last.text : undefined;
}

/** Whether a line is nothing but references to verses. */
export function isReference(line: string): boolean {
  const passages = readPassages(line);
  return passages.length > 0 && passages.every(({ v }) => v);
}
