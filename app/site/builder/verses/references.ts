import { cutAtRefs, readBookPassage } from '../../lib/bible/references';

/** A reference that was read. Neither chapter nor verse is checked against the book. */
export interface ParsedRef {
  id: string;
  name: string;
  c: number;
  /** The verse, or 1 where none is named. */
  v: number;
  v2: number | null;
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

const LAST_WORD = /\b(?:(?:[1-3]|i{1,3})\s*)?[a-z]+\.?\s*\d[^a-z]*$/i;

/** Reads "1 Cor. 13:4–7" and "1CO.13.4-7": one verse, or verses of one chapter. "Saint John 3:16" is John's. */
export function parseRef(text?: string | null): ParsedRef | null {
  const clean = cleanRef(text ?? '');
  const passage = readBookPassage(clean) ?? readBookPassage(LAST_WORD.exec(clean)?.[0] ?? '');
  if (!passage || passage.c2) return null;
  const { book, c, v, v2 } = passage;
  return { id: book.id, name: book.name, c, v: v || 1, v2: v2 || null };
}

export function displayRef({ name, c, v, v2 }: ParsedRef): string {
  return `${name} ${c}:${v}${v2 ? `-${v2}` : ''}`;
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
