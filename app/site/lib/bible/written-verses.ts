import { inFull, readPassages } from './references';
import { inOneParagraph, type NumberedVerse, type PassageVerses, textByLines } from './verse-text';

/** "[12]", in another chapter "[4:1]", and in another book "[Acts 2:38]". */
const NUMBER = / ?\[((?:(?:\d )?\p{Lu}[\p{L} ]+ )?[\d:]+)\] /u;

/** The verses of a text that `numberedText` has written. */
export function versesOfText(ref: string, text: string): NumberedVerse[] {
  const [first] = readPassages(ref);
  const pieces = text.split(NUMBER);
  if (!first || pieces.length === 1) return [{ ref, number: '', text }];
  let place = `${first.book.name} ${first.c}:${first.v ?? 1}`;
  return pieces.flatMap((piece, index) => {
    if (index % 2 === 0) return { ref: place, number: pieces[index - 1] ?? '', text: piece };
    const samePart = piece.includes(':') ? /\d+:\d+$/ : /\d+$/;
    place = /\p{L}/u.test(piece) ? inFull(piece) : place.replace(samePart, piece);
    return [];
  });
}

/** The same with their places, whether the text has them in one paragraph or by lines. */
export const rowsOfText = (ref: string, text: string): PassageVerses[] =>
  versesOfText(ref, inOneParagraph(text)).flatMap((verse) =>
    readPassages(verse.ref)
      .slice(0, 1)
      .map(({ book, c, v }) => ({ book: book.name, rows: [[c, v ?? 1, [verse.text]]] })),
  );

/** A passage's text as people hand it on, in whatever form a tool keeps it. */
export function byLines(ref: string, text: string): string {
  const verses = rowsOfText(ref, text);
  return verses.length > 1 ? textByLines(...verses) : text;
}
