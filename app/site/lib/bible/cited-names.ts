import { type AliasTable, aliasPairs } from './book-names';
import { bookById, books } from './books';
import { type Passage, readPassage } from './passage';

/** A reference within a text, as it is written there. */
export interface CitedPassage extends Passage {
  text: string;
  /** The book's code. */
  id: string;
}

const NUMBERS = String.raw`\d{1,3}(?::\d{1,3}(?:\s*[-–]\s*\d{1,3})?)?`;

/**
 * Makes the function that cuts prose into its references and what stands between them. A book is known by its name
 * and by its aliases, in their exact case: "mark 3" and "job 2" are seldom references.
 */
export function createRefCutter(aliases: AliasTable): (text: string) => (string | CitedPassage)[] {
  const ids = new Map([...books.map(({ name, id }) => [name, id] as const), ...aliasPairs(aliases)]);
  const names = [...ids.keys()].sort((a, b) => b.length - a.length).join('|');
  const reference = new RegExp(
    String.raw`\b(${names.replaceAll(' ', String.raw`\s+`)})\s+(${NUMBERS})\b`,
    'g',
  );

  return (text) => {
    const pieces: (string | CitedPassage)[] = [];
    let end = 0;
    for (const { 0: written, 1: name = '', 2: numbers = '', index } of text.matchAll(reference)) {
      const book = bookById(ids.get(name.replace(/\s+/g, ' ')) ?? '');
      const passage = book && readPassage(book, numbers);
      if (!passage) continue;
      pieces.push(text.slice(end, index), { ...passage, text: written, id: book.id });
      end = index + written.length;
    }
    return [...pieces, text.slice(end)];
  };
}
