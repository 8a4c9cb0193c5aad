import { askedPassages } from '../../lib/bible/asked';
import type { Passage } from '../../lib/bible/passage';
import { type BookPassage, cutAtRefs, readPassages } from '../../lib/bible/references';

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

export function parseRef(text?: string | null): ParsedRef | null {
  const [passage, another] = askedPassages(text ?? '');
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
