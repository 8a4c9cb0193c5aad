import {
  cutAtLists,
  passagesOf,
  type Reference,
  readReference,
  writePassages,
} from '../../lib/bible/references';

export function findRefs(text: string): { ref: string; index: number }[] {
  let end = 0;
  return cutAtLists(text).flatMap((piece) => {
    const index = end;
    const written = typeof piece === 'string' ? piece : piece.text;
    end += written.length;
    return typeof piece === 'string' ? [] : { ref: written, index };
  });
}

/** Chapters or verses: a book alone is too much for a preview. */
export function parseRef(text: string): Reference | null {
  const reference = readReference(text);
  return reference?.spec ? reference : null;
}

/** As every tool understands it, whatever was written: "Song of Solomon 2:1" for "Cant 2:1". */
export const inFull = (reference: Reference): string => writePassages(passagesOf(reference));
