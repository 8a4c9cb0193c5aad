import { type Book, books } from '../../lib/bible/books';
import { readPassage } from '../../lib/bible/passage';
import { findBook, type Reference, readReference } from '../../lib/bible/references';

/** A place in the Bible as the reader understands it. */
export interface Place {
  id: string;
  c: number;
  v: number | null;
}

/** Book names of the pages' other language: places kept under them still open after a change of language. */
const SPANISH_NAMES =
  'Génesis|Éxodo|Levítico|Números|Deuteronomio|Josué|Jueces|Rut|1 Samuel|2 Samuel|1 Reyes|2 Reyes|1 Crónicas|2 Crónicas|Esdras|Nehemías|Ester|Job|Salmos|Proverbios|Eclesiastés|Cantares|Isaías|Jeremías|Lamentaciones|Ezequiel|Daniel|Oseas|Joel|Amós|Abdías|Jonás|Miqueas|Nahúm|Habacuc|Sofonías|Hageo|Zacarías|Malaquías|Mateo|Marcos|Lucas|Juan|Hechos|Romanos|1 Corintios|2 Corintios|Gálatas|Efesios|Filipenses|Colosenses|1 Tesalonicenses|2 Tesalonicenses|1 Timoteo|2 Timoteo|Tito|Filemón|Hebreos|Santiago|1 Pedro|2 Pedro|1 Juan|2 Juan|3 Juan|Judas|Apocalipsis';

/** Without blanks, dots and accents, which are often left out. */
export function unaccentedKey(name: string): string {
  return name
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\s.\p{M}]/gu, '');
}

function findSpanishBook(name: string): Book | undefined {
  const key = unaccentedKey(name);
  return books[SPANISH_NAMES.split('|').findIndex((spanish) => unaccentedKey(spanish) === key)];
}

export function resolveBook(text: string): string | null {
  return findBook(text)?.id ?? null;
}

/** Reads a reference as people write it: "John 3:16", "1 Cor. 13:4-7", "III John". Of a range, its beginning. */
export function parseRef(text: string): Place | null {
  const reference = readReference(text);
  return reference ? placeOf(reference) : null;
}

/** The same, with Spanish book names as well. */
export function parseAnyRef(text: string): Place | null {
  const reference = readAnyReference(text);
  return reference ? placeOf(reference) : null;
}

/** The book of a reference under either name, with all that follows it. */
export function readAnyReference(text: string): Reference | undefined {
  return readReference(text) ?? readReference(text, findSpanishBook);
}

/**
 * A reference as the reader writes it, which every tool can read: "1 Kgs. 5:1–12" is "1 Kings 5:1-12". Empty for what
 * is no reference.
 */
export function spelledOut(text: string): string {
  const { book, spec = '' } = readReference(text) ?? {};
  return book ? `${book.name} ${spec}`.trim() : '';
}

/** A list, piece by piece: "Acts 28:16,30-31" is "Acts 28:16" and "Acts 28:30-31". */
export function listedPassages(text: string): string[] {
  const { book, spec = '' } = readReference(text) ?? {};
  if (!book || !spec.includes(',')) return [text];
  let chapter = '';
  return (spec.match(/[^,]+/g) ?? []).map((piece) => {
    const named = piece.match(/\d+:/g)?.at(-1);
    const passage = `${book.name} ${named ? '' : chapter}${piece}`;
    chapter = named ?? chapter;
    return passage;
  });
}

/** The place of a reference, or its beginning. A book alone is its first chapter. */
export function placeOf({ book, spec }: Reference): Place {
  const { c = 1, v = null } = readPassage(book, spec) ?? {};
  return { id: book.id, c, v };
}
