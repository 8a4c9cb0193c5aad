import { spanishName } from '../../lib/bible/book-names';
import { passagesWithout, versesOf } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassages } from '../../lib/bible/references';
import { asColour, type Colour } from './colours';
import type { LibraryItem } from './items';
import { rowsOf } from './joining';

const ONE_VERSE = /^[^,;-]+:\d+$/;

/**
 * Marks as the reader shows them, the newest first: a highlight names its verses without those that lie under a newer one in
 * another colour. One that is hidden whole keeps its name, so that it can be found and removed.
 */
export function withSeenVerses(marks: LibraryItem[]): LibraryItem[] {
  /** Which colour each verse has, by its reference. */
  const seen = new Map<string, Colour>();
  const see = (ref: string, colour: Colour) => {
    if (!seen.has(ref)) seen.set(ref, colour);
  };

  function passagesSeen(passage: BookPassage, colour: Colour): BookPassage[] {
    const { book, c, c2 } = passage;
    const rows = rowsOf(book, c, c2 ?? c);
    const verses = versesOf(rows, passage);
    const inSpanish = spanishName(book);
    const colourAt = (place: string) =>
      seen.get(`${book.name} ${place}`) ?? seen.get(`${inSpanish} ${place}`);
    const hidden = verses.filter(([c, v]) => (colourAt(`${c}:${v}`) ?? colour) !== colour);
    for (const [c, v] of verses) see(`${book.name} ${c}:${v}`, colour);
    if (hidden.length === 0) return [passage];
    const others = hidden.map(([c, v]) => ({ c, v, v2: null }));
    return passagesWithout(rows, [passage], others).map((one) => ({ book, ...one }));
  }

  return marks.map((mark) => {
    const { type, ref } = mark;
    if (type !== 'highlight') return mark;
    const colour = asColour(mark.color);
    if (ONE_VERSE.test(ref)) {
      // There may be thousands, and to read them all would hold up the page.
      see(ref, colour);
      return mark;
    }
    const passages = readPassages(ref);
    const left = passages.flatMap((passage) => passagesSeen(passage, colour));
    const isWhole = left.length === passages.length && left.every((one, index) => one === passages[index]);
    return isWhole || left.length === 0 ? mark : { ...mark, ref: writePassages(left) };
  });
}
